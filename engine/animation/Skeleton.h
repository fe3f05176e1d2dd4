// One figure on the screen, drawn from shared data.
//
// Code may write bones and slots while an animation plays, which overwrites only the channels that it keys.
// Listeners run inside Update, never inside Play or ClearTracks, and may start other animations. Clearing
// tracks sends no "complete".
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/KeyChannel.h"
#include "engine/animation/SkeletonData.h"
#include "engine/render/Picture.h"
#include "engine/scene/Node.h"

struct Bone {
    std::string name;
    Vec2 place;  // in the parent bone's space
    float rotation = 0;
    Vec2 scale{1, 1};
    Vec2 world;  // in the node's space, after the last update
};

struct BoneSlot {
    std::string name;
    Color color() const;
    float r = 1, g = 1, b = 1, a = 1;  // 0..1
    std::string attachment;            // empty: the slot shows nothing
    Bone* bone = nullptr;
};

class Skeleton : public Node {
public:
    enum class Event { Start, End, Complete, Named };
    using Listener = std::function<void(Event, const std::string& animation, const std::string& name)>;

    // An animation that plays or is queued.
    class Track : public Object {
    public:
        std::string animation;
        bool loop = false;
        Listener listener;  // hears this entry only, before the skeleton's own listeners
        // Seconds into the animation or its loop.
        float Time() const { return head_.Frame() / kFramesASecond; }
        void SetTime(float secs) { head_.Go(secs * kFramesASecond); }

    protected:
        Playhead head_;
    };

    explicit Skeleton(Ref<SkeletonData> data = {});  // without data it shows nothing
    ~Skeleton() override;
    SkeletonData* Data() const { return data_.get(); }

    // Returns null for an unknown name, and changes nothing. The track may be used while it plays or waits.
    Track* Play(const std::string& animation, bool loop);
    // `delay` counts from the beginning of the entry before this one; 0 or less waits for that entry's end,
    // or the end of its loop.
    Track* Queue(const std::string& animation, bool loop, float delay = 0);
    Track* Current() const;
    void ClearTracks();
    void SetMix(const std::string& from, const std::string& to, float secs);  // how long blending takes
    void SetTimeScale(float scale) { time_scale_ = scale; }
    float TimeScale() const { return time_scale_; }
    void ToSetupPose();
    void Update(float dt);                            // 0 applies the pose at once
    void SetListener(Event kind, Listener listener);  // one for each kind of event
    void SetListener(const Listener& listener);       // for all kinds

    bool SetSkin(const std::string& name);
    Bone* FindBone(const std::string& name) const;
    BoneSlot* FindSlot(const std::string& name) const;
    bool SetAttachment(const std::string& slot, const std::string& attachment);  // empty: shows nothing
    // Draws another picture in the slot, or only in place of `attachment`; null undoes it. Returns the
    // picture set before.
    Ref<Picture> SetSlotPicture(const std::string& slot, Ref<Picture> picture,
                                const std::string& attachment = {});

    // The corners of the slot's polygon, which is named like the slot, as posed and in the node's space.
    // Empty if there is no such polygon.
    std::vector<Vec2> Polygon(const std::string& slot) const;
    Rect PictureBounds() const;  // of everything drawn now, in the node's space

    void OnEnter() override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override;
    void CopyFrom(const Node& from) override;

private:
    struct Entry;
    struct State;
    Ref<Entry> NewEntry(const std::string& animation, bool loop) const;
    void Begin(Ref<Entry> entry);
    void Leave();
    void Advance(float frames);
    bool Tell(const Ref<Entry>& entry, Event event, const std::string& name = {});
    void ApplyPose() const;

    Ref<SkeletonData> data_;
    std::unique_ptr<State> state_;
    float time_scale_ = 1;
};
