/*
 * Turns touches on a level object into calls of the callbacks kept in widget_ and bones_. A
 * listener made by Listen passes touches to OnTouch, which checks the object's state, tracks the
 * gesture in touching_ and hands it to Tell. Tell runs the callback and, if that returns true,
 * lets the object follow the touch. What counts as a hit depends on the node: a widget, a
 * skeleton's slot or an armature's bone.
 */
#include "Implementary/GameObject/GameControlObject.h"

#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/Widget.h"

// Ties the registration to a lifetime: the constructor adds the listener to the node and the
// destructor removes it, so dropping the last shared pointer ends the listening.
class ObjTouchListenerInfo::Listening {
public:
    Listening(Node* node, Ref<TouchListener> listener) : listener_(std::move(listener)) {
        Touches::Get().Add(node, listener_);
    }
    ~Listening() { Touches::Get().Remove(listener_.get()); }

private:
    Ref<TouchListener> listener_;
};

// Switching touch off also drops the touch in progress. Its later moves and end stay ignored even
// if touch is switched on again, until a new Began hits.
void GameControlObject::set_touchable(bool on) {
    touchable_ = on;
    if (!on) touching_ = false;
}

void GameControlObject::Lock() {
    GameAniObject::Lock();
    set_touchable(false);
}

void GameControlObject::UnLock() {
    GameAniObject::UnLock();
    set_touchable(true);
}

void GameControlObject::Clear() {
    GameAniObject::Clear();
    ClearWidgetTouchInfo();
    ClearBonesTouchInfo();
}

// Takes over the bone entries but not widget_, so a widget's callback has to be set on the copy
// itself.
void GameControlObject::CopyFrom(const Object* other) {
    GameAniObject::CopyFrom(other);
    const auto* from = dynamic_cast<const GameControlObject*>(other);
    if (!from) return;
    touchable_ = from->touchable_;
    bones_ = from->bones_;
}

// --- Listeners

std::shared_ptr<ObjTouchListenerInfo::Listening> GameControlObject::Listen(const std::string& bone,
                                                                           bool many) {
    const auto hear = [self = Weak<GameControlObject>(this), bone](const Touch& touch, TouchPhase phase) {
        return self && self->OnTouch(touch, phase, bone);
    };
    const Ref<TouchListener> listener = Make<TouchListener>();
    if (many) {
        listener->many = [hear](const std::vector<Touch>& touches, TouchPhase phase) {
            for (const Touch& touch : touches) hear(touch, phase);
        };
    } else {
        listener->swallow = true;
        listener->began = [hear](const Touch& touch) { return hear(touch, TouchPhase::Began); };
        listener->moved = [hear](const Touch& touch) { hear(touch, TouchPhase::Moved); };
        listener->ended = [hear](const Touch& touch) { hear(touch, TouchPhase::Ended); };
        listener->cancelled = [hear](const Touch& touch) { hear(touch, TouchPhase::Cancelled); };
    }
    // Adding a listener switches touch on, even after an earlier set_touchable(false).
    touchable_ = true;
    return std::make_shared<ObjTouchListenerInfo::Listening>(node(), listener);
}

void GameControlObject::AddWidgetTouchListener(TouchCallback callback) {
    if (!widget_node()) return;
    widget_.one = Listen({});
    widget_.callback = std::move(callback);
}

void GameControlObject::AddWidgetTouchesListener(TouchCallback callback) {
    if (!widget_node()) return;
    widget_node()->SetTouchOn(false);
    widget_.many = Listen({}, true);
    widget_.callback = std::move(callback);
}

void GameControlObject::AddBoneTouchListener(const std::string& bone, TouchCallback callback) {
    const Armature* figure = armature();
    if (!figure) return;
    if (!figure->HasBone(bone)) return LogFault("%s: no bone \"%s\"", figure->Name().c_str(), bone.c_str());
    const Armature::DisplayKind kind = figure->KindOf(bone);
    if (kind == Armature::DisplayKind::Armature || kind == Armature::DisplayKind::Particles) return;
    AddBoneSkinTouchInfo(bone, {.one = Listen(bone), .callback = std::move(callback)});
}

// Listens without the slot's name: onTouchBegan finds the touched slot by searching bones_, and
// Tell picks the callback by it.
void GameControlObject::AddSlotTouchListener(const std::string& slot, TouchCallback callback) {
    if (spine_ani()) AddBoneSkinTouchInfo(slot, {.one = Listen({}), .callback = std::move(callback)});
}

// Replaces the node's listeners by a single one. That is enough for several slots, because
// onTouchBegan searches bones_ itself.
void GameControlObject::RegisterSpineTouchListener() {
    if (!spine_ani()) return;
    Touches::Get().Remove(node());
    widget_.one = Listen({});
}

void GameControlObject::RemoveBoneSkinTouchInfo(const std::string& name) {
    if (const auto at = bones_.find(name); at != bones_.end()) at->second.one = nullptr;
}

GameControlObject::TouchCallback GameControlObject::UserTouchCallback() {
    return [self = Weak<GameControlObject>(this)](Node*, TouchPhase phase, const Touch& touch) {
        if (!self) return false;
        switch (phase) {
            case TouchPhase::Began:
                return self->UserTouchBegin(touch.id, touch.now);
            case TouchPhase::Moved:
                return self->UserTouchMove(touch.id, touch.now);
            case TouchPhase::Ended:
                return self->UserTouchEnd(touch.id, touch.now);
            default:
                return self->UserTouchCancelled(touch.id, touch.now);
        }
    };
}

// --- Touches

bool GameControlObject::OnTouch(const Touch& touch, TouchPhase phase, const std::string& bone) {
    if (is_locked() || !touchable_ || !node()) return false;
    if (phase == TouchPhase::Began) return onTouchBegan(touch, bone);
    if (!touching_) return false;

    // Cleared before Tell, since the callback may end this object.
    if (phase != TouchPhase::Moved) touching_ = false;
    if (phase == TouchPhase::Ended) {
        // A widget that lost its highlight takes the release without a callback. For other nodes,
        // pressing a bone or slot, sliding off and letting go is told as Cancelled, not as Ended.
        if (const Widget* widget = widget_node(); widget && !widget->Highlighted()) return true;
        if (!widget_node() && !IsHit(touch.now, bone)) phase = TouchPhase::Cancelled;
    }
    Tell(touch, phase, bone);
    return true;
}

bool GameControlObject::onTouchBegan(const Touch& touch, const std::string& bone) {
    if (!IsVisible() || !IsAncestorsVisible(node())) return false;
    if (spine_ani()) {
        // The slot is remembered for the whole gesture, so the release has to be on the same one.
        // Where slots overlap, the first match in bones_ wins.
        const auto hit = std::find_if(bones_.begin(), bones_.end(), [&](const auto& entry) {
            return IsSlotConsit(touch.now, entry.first);
        });
        touched_slot_ = hit == bones_.end() ? std::string() : hit->first;
    }
    if (!IsHit(touch.now, bone)) return false;

    touching_ = true;
    Widget* widget = widget_node();
    if (widget) widget->SetHighlighted(true);
    // Keeps the object from jumping to the finger. With the object at (100, 50) and the touch at
    // (110, 55) the offset is (10, 5); under an unscaled parent at the world's origin, a move to
    // (210, 155) then puts the object at (200, 150).
    touch_offset_ = touch.now - (widget ? GetWorldPosAR() : GetWorldPos());
    Tell(touch, TouchPhase::Began, bone);
    return true;
}

bool GameControlObject::IsHit(Vec2 place, const std::string& bone) const {
    if (const Widget* widget = widget_node()) return widget->HitThroughClips(place);
    if (spine_ani()) return !touched_slot_.empty() && IsSlotConsit(place, touched_slot_);
    return IsConsist(place, GetBone(bone));
}

void GameControlObject::Tell(const Touch& touch, TouchPhase phase, const std::string& bone) {
    Widget* widget = widget_node();
    if (widget && widget->Forwards())
        for (Node* above = widget->Parent(); above; above = above->Parent())
            if (auto* ancestor = dynamic_cast<Widget*>(above)) ancestor->OnForwarded(widget, touch, phase);

    // A copy: the callback may replace itself, or end this object.
    const TouchCallback callback =
        widget ? widget_.callback : bones_[armature() ? bone : touched_slot_].callback;
    // Tells after the callback whether the object still exists; only then may OnTouchEvent use it.
    const Weak<GameControlObject> self = this;
    if (callback && callback(armature() ? GetBone(bone) : node(), phase, touch) && self) OnTouchEvent(touch);
}

void GameControlObject::OnTouchEvent(const Touch& touch) {
    if (node() && node()->Parent()) GoPos(node()->Parent()->FromWorld(touch.now) - touch_offset_);
}

// --- Hit tests

bool GameControlObject::IsConsist(Vec2 place, const Node* sprite) const {
    // These two kinds are hit anywhere in the object's area, whatever the bone shows.
    if (object_kind() == kMonster || object_kind() == kScenery) return GetObjAreaInWorld().Contains(place);
    if (!sprite) return false;
    // The box is centred on the anchor: a 40 by 20 sprite at scale 2 is 80 by 40, and an anchor at
    // (100, 100) puts the corner at (60, 80).
    const Vec2 size = sprite->Size() * sprite->Scale(), corner = sprite->AnchorToWorld() - size / 2;
    return Rect{corner.x, corner.y, size.x, size.y}.Contains(place);
}

bool GameControlObject::IsSlotConsit(Vec2 place, const std::string& slot) const {
    return spine_ani() && SpineTools::SharedSpineTools()->IsPosInBoundingBox(spine_ani(), slot, place);
}

// The node's own visibility isn't tested, which is why onTouchBegan also asks IsVisible. A null
// node gives true.
bool GameControlObject::IsAncestorsVisible(const Node* node) {
    for (const Node* above = node ? node->Parent() : nullptr; above; above = above->Parent())
        if (!above->Visible()) return false;
    return true;
}
