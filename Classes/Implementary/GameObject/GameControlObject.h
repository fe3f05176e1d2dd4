// A level object that can be touched. Lock switches its touches off, and UnLock on. Foods, slots and boosters
// take their touches through their widget's own handler; the listeners here serve objects that are dragged,
// or touched at a bone or a slot of their figure.
#pragma once

#include <map>
#include <memory>

#include "Implementary/GameObject/GameAniObject.h"
#include "engine/input/Touches.h"

struct ObjTouchListenerInfo {
    // True: the object follows the finger.
    using TouchCallback = std::function<bool(Node* touched, TouchPhase phase, const Touch& touch)>;
    class Listening;  // a listener, registered as long as any copy holds it

    std::shared_ptr<Listening> one, many;
    TouchCallback callback;
};

class GameControlObject : public GameAniObject {
public:
    using GameAniObject::GameAniObject;
    using TouchCallback = ObjTouchListenerInfo::TouchCallback;

    // --- Switching touches on and off
    bool touchable() const { return touchable_; }
    void set_touchable(bool on);
    bool touching() const { return touching_; }
    void set_touching(bool on) { touching_ = on; }
    void Lock() override;
    void UnLock() override;

    // --- Listeners; adding one switches touches on
    void AddWidgetTouchListener(TouchCallback callback);
    void AddWidgetTouchesListener(TouchCallback callback);  // gets all fingers' touches, and swallows none
    void AddBoneTouchListener(const std::string& bone, TouchCallback callback);
    void AddSlotTouchListener(const std::string& slot, TouchCallback callback);
    void RegisterSpineTouchListener();  // one listener for all slots that have a callback
    // These call the UserTouch... functions below.
    void RegisterTouchListener() { AddWidgetTouchListener(UserTouchCallback()); }
    void RegisterTouchListener(const std::string& bone) { AddBoneTouchListener(bone, UserTouchCallback()); }
    virtual bool UserTouchBegin(int finger, Vec2 place) { return true; }
    virtual bool UserTouchMove(int finger, Vec2 place) { return true; }
    virtual bool UserTouchEnd(int finger, Vec2 place) { return true; }
    virtual bool UserTouchCancelled(int finger, Vec2 place) { return true; }

    void AddBoneSkinTouchInfo(const std::string& name, const ObjTouchListenerInfo& info) {
        bones_[name] = info;
    }
    void RemoveBoneSkinTouchInfo(const std::string& name);  // removes the listener; the callback stays
    ObjTouchListenerInfo& GetBoneSkinTouchInfo(const std::string& name) { return bones_[name]; }
    void ClearWidgetTouchInfo() { widget_ = {}; }
    void ClearBonesTouchInfo() { bones_.clear(); }

    // --- Hit tests, in the scene's space
    bool IsConsist(Vec2 place, const Node* sprite) const;
    bool IsSlotConsit(Vec2 place, const std::string& slot) const;
    static bool IsAncestorsVisible(const Node* node);

    void Clear() override;
    void CopyFrom(const Object* other) override;

private:
    TouchCallback UserTouchCallback();
    // Listens for touches on the bone; if `bone` is empty, on the widget or the skeleton's slots.
    std::shared_ptr<ObjTouchListenerInfo::Listening> Listen(const std::string& bone, bool many = false);
    bool OnTouch(const Touch& touch, TouchPhase phase, const std::string& bone);
    bool onTouchBegan(const Touch& touch, const std::string& bone);
    bool IsHit(Vec2 place, const std::string& bone) const;
    void Tell(const Touch& touch, TouchPhase phase, const std::string& bone);
    void OnTouchEvent(const Touch& touch);

    bool touchable_ = false, touching_ = false;
    ObjTouchListenerInfo widget_;
    std::map<std::string, ObjTouchListenerInfo> bones_;  // by bone or slot; the first one hit gets the touch
    Vec2 touch_offset_;
    std::string touched_slot_;
};
