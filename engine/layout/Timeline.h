// Moves the nodes below a root by keyframes, 60 a second, with named ranges and events. Runs as an action of
// the root: it never ends by itself, but stopping all the root's actions ends it. A callback may clear or
// replace itself, or destroy the tree.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/animation/KeyChannel.h"
#include "engine/scene/Action.h"

class Timeline : public Action {
public:
    struct Data;  // shared by all timelines of one file
    explicit Timeline(std::shared_ptr<const Data> data = {});
    ~Timeline() override;

    // Runs on this node, and moves the tree below it. Running on a node again is fine.
    void RunOn(Node* root);
    // Only finds the nodes to move, without running: enough for PoseAt().
    void Bind(Node* root);

    void PlayFrom(int frame, bool loop = false);  // to the end
    void PoseAt(int frame);                       // shows `frame` and pauses
    void Play(int first, int last, bool loop);
    bool Play(const std::string& range, bool loop = false);  // false: no such range
    bool HasRange(const std::string& range) const { return FirstFrame(range) >= 0; }
    int FirstFrame(const std::string& range) const;  // -1 when unknown
    int LastFrame(const std::string& range) const;
    void SetSpeed(float speed) { speed_ = speed; }
    float Speed() const { return speed_; }
    void Pause() { playing_ = false; }
    void Resume() { playing_ = !done_; }
    void StopPlaying();  // the pose stays
    bool Playing() const { return playing_; }
    bool Done() const { return done_; }  // true from its end until the next Play() or PoseAt()
    int Frame() const { return static_cast<int>(head_.Frame() + Playhead::kTolerance); }
    int Frames() const;  // of the whole file

    void OnLastFrame(std::function<void()> run) { on_last_ = std::move(run); }  // also after each loop
    void OnEvent(std::function<void(const std::string&)> run) { on_event_ = std::move(run); }

    void Start(Node* target) override;
    bool Step(float dt) override;
    void Update(float t) override {}
    Ref<Action> Clone() const override { return Make<Timeline>(data_); }

private:
    void Go(int frame);
    void Pose();

    std::shared_ptr<const Data> data_;
    struct Bound;
    std::vector<Bound> bound_;
    Weak<Node> root_;
    Playhead head_;
    float speed_ = 1;
    int first_ = 0, last_ = 0;
    int run_ = 0;  // counts calls to play and stop, so that Step() notices one made by a callback
    bool playing_ = false, loop_ = false, done_ = false;
    std::function<void()> on_last_;
    std::function<void(const std::string&)> on_event_;
};
