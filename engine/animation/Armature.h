// A figure whose bones hold displays: pictures, other armatures, particles or any node. Plays "movements"
// from the same files as Skeleton.
//
// Its size covers what it shows at rest, and is the area that can be touched. The figure's origin lies at the
// anchor.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/animation/SkeletonData.h"
#include "engine/scene/Node.h"

class Armature : public Node {
public:
    enum class Event { Start, Complete, LoopComplete };
    enum class DisplayKind { Sprite, Armature, Particles, Other };

    // Reads a file once. Create then makes armatures by the file's stem, such as "chest", or "chest/gold" for
    // the skin "gold". An atlas is optional: regions may be picture files.
    static bool Register(const std::string& data_file);
    static void Unregister(const std::string& data_file);
    static Ref<Armature> Create(const std::string& name);  // null for an unknown name

    explicit Armature(Ref<SkeletonData> data = {}, int skin = 0);  // without data it shows nothing
    ~Armature() override;

    bool Play(const std::string& movement, int loop = -1);  // `loop` -1: as in the file, 0: once, 1: for ever
    void SetSpeed(float speed);
    void Stop();  // stays at the current frame
    void PausePlaying();
    void ResumePlaying();
    bool Playing() const;
    bool Paused() const;
    void GoTo(int frame, bool play);  // of the current movement
    int Frame() const;
    int Frames(const std::string& movement) const;
    const std::string& Movement() const;
    bool HasMovement(const std::string& movement) const;
    std::vector<std::string> Movements() const;

    std::function<void(Armature*, Event, const std::string& movement)> on_movement;
    std::function<void(const std::string& bone, const std::string& name, int frame, int shown_frame)>
        on_frame;

    // --- Displays of a bone, by number or name. They are children of the armature while they show. A
    // display that code has moved to another parent goes on following its bone.
    bool HasBone(const std::string& bone) const;
    Node* Display(const std::string& bone) const;  // the display shown now, or null
    DisplayKind KindOf(const std::string& bone) const;
    void ShowDisplay(const std::string& bone, int index);
    void ShowDisplay(const std::string& bone, const std::string& name);
    void SetDisplay(const std::string& bone, Ref<Node> display, int index);  // null removes the old display
    Vec2 BonePlace(const std::string& bone) const;                           // in the armature's space
    void MoveBone(const std::string& bone, Vec2 place);                      // until a movement moves it

    void SetAnchor(Vec2 anchor) override;
    void OnEnter() override;
    Ref<Node> Clone() const override;  // plays the same movement

protected:
    void OnSizeChanged(Vec2 old_size) override;

private:
    struct State;
    void Tick(float dt);
    void Advance(float frames);
    void Tell(Event event);
    void Switch(size_t slot, int display);
    void MoveDisplays();
    void TakeSize();

    Ref<SkeletonData> data_;
    std::unique_ptr<State> state_;
};
