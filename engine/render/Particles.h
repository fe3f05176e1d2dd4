// A particle fountain, described by a JSON file in content/particles (ParticleRecipe.h lists the keys).
//
// Tables and code leave out the folder and write another ending: "TouchEffect/TouchEffect.plist" finds
// particles/TouchEffect/TouchEffect.json.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/Node.h"

class Particles : public Node {
public:
    explicit Particles(const std::string& file = {});
    ~Particles() override;

    const std::string& File() const { return file_; }
    void SetFile(const std::string& file);
    void Restart();       // also after a stop, and on a node that was hidden
    void StopEmission();  // particles that are born already fly on
    bool Emitting() const;
    int Alive() const;
    // Free particles stay where they were born when the node moves; relative ones move with it.
    void SetFree(bool free);
    void SetRemovesItself(bool removes);  // when the last particle has gone after the end of emission

    void OnEnter() override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Particles>(); }
    void CopyFrom(const Node& from) override;

private:
    struct State;
    void Tick(float dt);
    void Emit();

    std::string file_;
    std::unique_ptr<State> state_;
};
