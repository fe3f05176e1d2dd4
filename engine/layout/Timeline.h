// Keyframes at 60 a second on the nodes below a root, with named ranges and events. Runs as an action of
// the root: stopping all its actions ends it. Callbacks may be cleared, replaced, or destroy the tree,
// inside themselves.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Action.h"

class Timeline : public Action {
public:
    struct Data;  // shared by all timelines of one file
    explicit Timeline(std::shared_ptr<const Data> data = {});
    ~Timeline() override;

    // Binds to the tree below this node; Run on the same node makes it advance.
    void Bind(Node* root);

    void PlayFrom(int frame, bool loop = false);  // to the end
    void PoseAt(int frame);                       // go there and pause
    void Play(int first, int last, bool loop);
    bool Play(const std::string& range, bool loop = false);  // false: no such range
    bool HasRange(const std::string& range) const;
    int FirstFrame(const std::string& range) const;  // -1 when unknown
    int LastFrame(const std::string& range) const;
    void SetSpeed(float speed) { speed_ = speed; }
    float Speed() const { return speed_; }
    void Pause() { playing_ = false; }
    void Resume() { playing_ = true; }
    void StopPlaying();
    bool Playing() const { return playing_; }
    bool Done() const { return done_; }
    int Frame() const { return static_cast<int>(frame_); }
    int Frames() const;  // of the whole file

    void OnLastFrame(std::function<void()> run) { on_last_ = std::move(run); }  // in each loop
    void OnEvent(std::function<void(const std::string&)> run) { on_event_ = std::move(run); }

    void Start(Node* target) override;
    bool Step(float dt) override;
    void Update(float t) override {}
    Ref<Action> Clone() const override;

private:
    void Pose(float frame);

    std::shared_ptr<const Data> data_;
    struct Bound;
    std::unique_ptr<Bound> bound_;
    float frame_ = 0, speed_ = 1;
    int first_ = 0, last_ = 0;
    bool playing_ = false, loop_ = false, done_ = false;
    std::function<void()> on_last_;
    std::function<void(const std::string&)> on_event_;
};
