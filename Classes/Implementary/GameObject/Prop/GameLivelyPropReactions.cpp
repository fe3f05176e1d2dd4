// What a lively prop does at each of the numbered events that its table rows list.
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Monster/GameMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/GameLivelyProp.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Log.h"
#include "engine/input/Keys.h"
#include "engine/widgets/ImageView.h"

void GameLivelyProp::AddReactions() {
    // The base classes register their own events before this table adds the lively prop's numbers.
    GameHandlerProp::AddReactions();
    using P = GameLivelyProp;
    // 111, 136 and 143 share one method because each turns a running trigger into a hit; they
    // differ only in the moment at which they are raised. Numbers without an entry switch
    // behaviour on, as 147 does for IsSelectSkinProp().
    React<P>(this, {{100, &P::prop_onidle_touchbegin_direct_hit},
                    {101, &P::HitAllTargets},
                    {102, &P::prop_onidle_touchbegin_cause_prop_sleep},
                    {103, &P::prop_onidle_touchbegin_cause_prop_awake},
                    {104, &P::prop_clone_one_keep_in_situ},
                    {107, &P::prop_ontrigger_cause_monster_trigger},
                    {109, &P::prop_ontrigger_disappear_self},
                    {111, &P::prop_ontriggercomplete_cause_onhit},
                    {113, &P::prop_ontrigger_touchend_cause_hit},
                    {115, &P::prop_ontrigger_shake_device_cause_hit},
                    {116, &P::prop_ontrigger_refresh_ani_bone},
                    {118, &P::prop_onhit_disappear_self},
                    {120, &P::prop_onhitcomplete_cause_prop_in},
                    {121, &P::prop_onhitcomplete_cause_prop_out},
                    {123, &P::prop_touchbegin_cause_nodein},
                    {124, &P::prop_touchend_cause_nodeout},
                    {125, &P::prop_onhit_cause_prop_onhit},
                    {126, &P::prop_ondone_cause_prop_ondone},
                    {127, &P::prop_touch_begin_cause_onhit_or_ondone},
                    {128, &P::prop_ontrigger_cause_prop_ontrigger},
                    {129, &P::prop_onhit_moveover_target_range},
                    {130, &P::prop_ontrigger_touchend_cause_onrelease},
                    {131, &P::prop_ontrigger_cause_prop_onhit},
                    {132, &P::prop_onhitcomplete_cause_prop_onrelease},
                    {133, &P::prop_onrelease_cause_prop_onrelease},
                    {134, &P::prop_onhitani_refreshfrom_prop_onhitmonsterani},
                    {136, &P::prop_ontriggercomplete_cause_onhit},
                    {138, &P::prop_ontrigger_cause_prop_show},
                    {139, &P::prop_oncollision_complete_checkall_cause_prop_hide},
                    {140, &P::prop_oncollision_complete_checkall_cause_prop_onrelease},
                    {141, &P::prop_oncollision_complete_cause_monster_ondone},
                    {142, &P::prop_oncollision_complete_cause_prop_onrelease},
                    {143, &P::prop_ontriggercomplete_cause_onhit},
                    {145, &P::prop_oncollision_complete_cause_nodeout}});
}

// Without a handler Parm() gives -1, which is looked up like any other number. The result may be
// null, so each caller tests it; the text names the event in that lookup.
GameProp* GameLivelyProp::Other(int event) const {
    return LevelProps().Named(Parm(event, 1), "GameLivelyProp event " + std::to_string(event));
}

// Null unless the target is a GameMonster, is listed among this prop's targets and is marked
// clear. The cast is there because GetTargetInfo() isn't const; the record is only read here.
GameMonster* GameLivelyProp::TargetIfClear() const {
    auto* monster = dynamic_cast<GameMonster*>(target());
    const PropTargetInfo* info =
        monster ? const_cast<GameLivelyProp*>(this)->GetTargetInfo(*monster) : nullptr;
    return info && info->clear ? monster : nullptr;
}

// --- Touched

void GameLivelyProp::HitAllTargets() {
    // Runs over a copy, since a hit may lead to code that adds or removes targets, which would
    // break a loop over the prop's own list. The copied flags are those from before the first hit.
    for (const PropTargetInfo& target : std::vector(targets())) HandleCheckTarget(target);
}

void GameLivelyProp::prop_onidle_touchbegin_direct_hit() {
    Animations().RockNode(node(), 7, false, 0.1f);
    HitAllTargets();
}

void GameLivelyProp::prop_onidle_touchbegin_cause_prop_sleep() {
    // One event can name several props here, whereas Other() yields just one. Sleep() only hides a
    // prop and leaves it where it is.
    for (const int id : handler()->GetEventsParm(102, 1))
        if (GameProp* prop = LevelProps().Named(id, "GameLivelyProp event 102")) prop->Sleep();
}

void GameLivelyProp::prop_onidle_touchbegin_cause_prop_awake() {
    // Awake() also puts the prop back in its initial place, so one that was moved before it was
    // hidden doesn't reappear there.
    for (const int id : handler()->GetEventsParm(103, 1))
        if (GameProp* prop = LevelProps().Named(id, "GameLivelyProp event 103")) prop->Awake();
}

void GameLivelyProp::prop_touchbegin_cause_nodein() {
    // With every target cleared there is nothing left to bring the other prop in for.
    if (IsTargetsAllClear()) return;
    GameProp* other = Other(123);
    if (!other) return;
    other->SetVisible(true);
    // Parameter 2 is how far to the left it starts: with an initial x of 300 and a parameter of
    // 200 it is put at 100, then glides to 300.
    other->GoPos(other->initial_pos() - Vec2{static_cast<float>(Parm(123, 2)), 0});
    other->TurnInitialPos();
}

void GameLivelyProp::prop_touch_begin_cause_onhit_or_ondone() {
    // A touch that follows a hit finishes the prop; any other starts a hit without a target.
    previous_state() == kOnHit ? OnDone() : OnHit(nullptr);
}

// Leaves a copy of the picture at the prop's initial place.
void GameLivelyProp::prop_clone_one_keep_in_situ() {
    constexpr int kTag = 70002;
    const ImageView* image = image_node();
    if (!image || !image->Parent()) return LogFault("GameLivelyProp event 104: the prop is no image");
    // The tag finds the copy made by an earlier event, so repeated events show that one again and
    // don't pile up more.
    Node* copy = image->Parent()->ChildByTag(kTag);
    if (!copy) {
        const Ref<Node> made = image->Clone();
        made->SetTag(kTag);
        made->SetPosition(initial_pos());
        // The clone takes over the picture as it is now, so its place and opacity are set afresh;
        // the order one below the original keeps the prop drawn above its copy.
        made->SetOpacity(255);
        image->Parent()->AddChild(made, image->Order() - 1);
        copy = made.get();
    }
    copy->Show();
}

// --- On trigger

void GameLivelyProp::prop_ontrigger_cause_monster_trigger() { OnTrigger(); }

// Jumps at once, whereas event 118 puts the jump off until the start of the hit is over.
void GameLivelyProp::prop_ontrigger_disappear_self() { JumpHome(); }

void GameLivelyProp::prop_ontriggercomplete_cause_onhit() {
    // OnHit() without an argument keeps the trigger's target for the hit. The test matters for
    // delayed calls, which may come after the trigger has ended.
    if (IsOnTrigger()) OnHit();
}

void GameLivelyProp::prop_ontrigger_touchend_cause_hit() {
    constexpr float kBelow = 300;
    // The height is measured from the initial place, not from where the prop was let go: an
    // initial y of 500 always leads to 200. The hit begins on arrival, if the prop still exists.
    TurnPos({node()->Position().x, initial_pos().y - kBelow}, WhileAlive(this, [this] { OnHit(); }));
}

void GameLivelyProp::prop_ontrigger_shake_device_cause_hit() {
    // Remembers that the accelerometer was switched on for this prop; StopListening(), which the
    // destructor calls, is the counterpart.
    listens_ = true;
    // The accelerometer may keep this callback longer than the prop lives, hence the weak
    // reference. Each sample goes to use_acc() before is_shake() judges it, and a shake hits
    // whatever target the prop has by then.
    Accelerometer::Get().SwitchOn([self = Weak<GameLivelyProp>(this)](const Shake& sample) {
        if (!self) return;
        Runtime().use_acc(sample);
        if (Runtime().is_shake(sample)) self->OnHit();
    });
}

void GameLivelyProp::prop_ontrigger_refresh_ani_bone() {
    const ImageView* image = target() ? target()->image_node() : nullptr;
    if (!image) return LogFault("GameLivelyProp event 116: the target has no picture");
    // Parameter 1 is the number of the text that names the bone; that bone of this prop takes on
    // the target's picture.
    AnimationTools::SharedAnimationTools()->ChangeBoneSkin(armature(), Texts().str(Parm(116, 1)), image);
}

void GameLivelyProp::prop_ontrigger_cause_prop_ontrigger() {
    if (GameProp* other = Other(128)) other->OnTrigger(nullptr);
}

void GameLivelyProp::prop_ontrigger_cause_prop_onhit() {
    GameProp* other = Other(131);
    // The other prop must be one that triggers what it meets and must be doing so now. It then
    // hits its own target, not this prop's.
    if (other && other->ExistFsmEvent(51) && other->IsOnTrigger()) other->OnHit();
}

void GameLivelyProp::prop_ontrigger_touchend_cause_onrelease() {
    GameNegativeObject* met = target();
    if (!met) return;
    GameProp::CollisionTargetComplete(met);  // not the override, which would end the touch once more
    // While triggering, the prop glides home and OnHitStop() merely stops the animation and tells
    // the target, because OnHitComplete() returns at once outside a hit. During a hit there is no
    // glide from here, and OnHitComplete() does its work.
    if (IsOnTrigger()) GoHome();
    OnHitStop();
}

void GameLivelyProp::prop_ontrigger_touchend_cause_reset_monster() {
    if (target()) target()->SetVisible(true);
}

void GameLivelyProp::prop_ontrigger_delay_cause_onhit() {
    // Parameter 1 of event 144 is the delay in seconds. The state is tested when the time is up,
    // so a trigger that has ended meanwhile causes no hit.
    RunLater(static_cast<float>(Parm(144, 1)), [this] { prop_ontriggercomplete_cause_onhit(); });
}

// --- On hit

void GameLivelyProp::prop_onhit_disappear_self() {
    // The event comes at the start of the hit, and JumpHome() releases the prop, so the jump waits
    // until that start has run through. Until then no touch may take the prop up.
    set_touchable(false);
    RunLater(0, [this] { JumpHome(); });
}

void GameLivelyProp::prop_onhit_cause_prop_onhit() {
    // Without the IsOnHit() test, a hit already under way would lose its target, since
    // OnHit(nullptr) overwrites it before the phase begins.
    if (GameProp* other = Other(125); other && !other->IsOnHit()) other->OnHit(nullptr);
}

void GameLivelyProp::prop_onhit_moveover_target_range() {
    GameNegativeObject* met = target();
    if (!met) return;
    const GameMonster* cleared = TargetIfClear();
    // As long as the two areas overlap, the prop is still at work on the target; only leaving it
    // completes the collision.
    if (!GetObjAreaInWorld().Overlaps(met->GetObjAreaInWorld())) {
        GameProp::CollisionTargetComplete(met);
        // Asked again because the completed collision may have cleared the target, and asked
        // before OnHitStop(), which can make the prop forget its target.
        cleared = TargetIfClear();
        OnHitStop();
    }
    // This looks at event 123, not 129: once the target is clear, the prop that slid in at the
    // touch goes idle.
    if (!cleared || !ExistFsmEvent(123)) return;
    if (GameProp* other = Other(123)) other->OnIdle();
}

// This prop's animation runs in step with that of the monster that the other prop hits.
void GameLivelyProp::prop_onhitani_refreshfrom_prop_onhitmonsterani() {
    AnimationTools& tools = *AnimationTools::SharedAnimationTools();
    const GameProp* other = Other(134);
    const GameNegativeObject* met = other ? other->target() : nullptr;
    if (!met || !met->IsOnHit()) return;
    // Frame 0 needs no catching up. If the monster is already at frame 12, this prop's hit
    // animation jumps to frame 12 too.
    if (const int frame = tools.GetAnimationCurrentIndex(met->armature()); frame > 0)
        tools.GoToPlayAnimation(armature(), ani_id(kHitPhase), frame);
}

void GameLivelyProp::prop_onhitcomplete_cause_prop_in() {
    GameProp* other = Other(120);
    if (!other) return;
    // Starts 500 to the right, so an initial x of 200 means a glide from 700 to 200. Visibility is
    // left alone, unlike in event 123.
    other->GoPos(other->initial_pos() + Vec2{500, 0});
    other->TurnInitialPos();
}

void GameLivelyProp::prop_onhitcomplete_cause_prop_out() {
    GameProp* other = Other(121);
    if (!other) return;
    // Starting from the initial place gives the glide its full length of 500, wherever the prop
    // was before.
    other->GoInitialPos();
    other->TurnPos(other->initial_pos() + Vec2{500, 0});
}

void GameLivelyProp::prop_onhitcomplete_cause_prop_onrelease() {
    GameProp* other = Other(132);
    if (!other) return;
    // A lively prop in the middle of a hit must first be told that the hit is over; then it glides
    // home like any other.
    if (auto* lively = dynamic_cast<GameLivelyProp*>(other); lively && lively->IsOnHit())
        lively->PropOnHitComplete(kHitForcedEnd);
    other->GoHome();
}

// --- Let go

void GameLivelyProp::SlideOut(int event) {
    GameProp* other = Other(event);
    if (!other || !other->IsVisible()) return;
    // The prop is hidden only on arrival: with an initial x of 300 and a parameter of 200 it
    // vanishes at 500. It stays there, so event 123 sets both its place and its visibility anew.
    other->TurnPos(other->initial_pos() + Vec2{static_cast<float>(Parm(event, 2)), 0},
                   WhileAlive(other, [other] { other->SetVisible(false); }));
}

void GameLivelyProp::prop_touchend_cause_nodeout() { SlideOut(124); }
void GameLivelyProp::prop_oncollision_complete_cause_nodeout() { SlideOut(145); }

void GameLivelyProp::prop_onrelease_cause_prop_onrelease() {
    GameProp* other = Other(133);
    // Only a prop at work is released, and it is released on the spot, without the glide of
    // GoHome().
    if (!other || (!other->IsOnHit() && !other->IsOnTrigger())) return;
    other->StopAll();
    other->OnRelease();
}

void GameLivelyProp::prop_ondone_cause_prop_ondone() {
    if (GameProp* other = Other(126)) other->OnDone();
}

// --- The target has been dealt with

// Flies a prop's board in from `to`, or out to it.
void GameLivelyProp::FlyBackground(GameProp* prop, const Node* to, bool in) {
    constexpr float kSmall = 0.2f, kInSecs = 0.4f, kOutSecs = 0.36f;
    Node* board = prop->node() ? prop->node()->Child("Image_bg") : nullptr;
    if (!board || !to) return LogFault("GameLivelyProp: a prop without Image_bg");
    // The board's place is counted within the prop's node, so the origin of `to` is carried over
    // by way of world coordinates.
    const Vec2 there = prop->node()->FromWorld(to->ToWorld(Vec2{}));
    // Coming in, the board grows from a fifth of its size and ends in the middle of the node, at
    // 200, 150 for a node of 400 by 300. Going out, it shrinks from wherever it is now.
    if (in)
        Animations().MenuIn(board, {kSmall, kSmall}, there, {1, 1}, prop->node()->Size() / 2, {}, 0, kInSecs);
    else
        Animations().MenuOut(board, {1, 1}, board->Position(), {kSmall, kSmall}, there, {}, 0, true,
                             kOutSecs);
}

void GameLivelyProp::prop_ontrigger_cause_prop_show() {
    GameProp* other = Other(138);
    if (!other) return;
    // The timer is the other prop's own, while this prop may be gone when it fires, hence the weak
    // reference. The board is sent on its way before the prop is shown.
    other->RunLater(static_cast<float>(Parm(138, 2)), [self = Weak<GameLivelyProp>(this), other] {
        if (!self) return;
        other->PlaySound(kTouchSound);
        self->FlyBackground(other, self->node(), true);
        other->SetVisible(true);
    });
}

void GameLivelyProp::prop_oncollision_complete_checkall_cause_prop_hide() {
    // Must equal the kOutSecs of FlyBackground(): a shorter time would hide the prop before its
    // board has arrived.
    constexpr float kOutSecs = 0.36f;
    GameProp* other = IsTargetsAllClear() ? Other(139) : nullptr;
    if (!other) return;
    PlaySound(kReleaseSound);
    FlyBackground(this, other->node(), false);
    RunLater(kOutSecs, [this] { SetVisible(false); });
}

void GameLivelyProp::prop_oncollision_complete_checkall_cause_prop_onrelease() {
    if (GameProp* other = IsTargetsAllClear() ? Other(140) : nullptr) other->GoHome();
}

void GameLivelyProp::prop_oncollision_complete_cause_monster_ondone() {
    if (!IsTargetsAllClear()) return;
    // Parameter 1 names a monster here, so the lookup goes to the level's monsters and not through
    // Other().
    if (GameMonster* monster = LevelMonsters().Named(Parm(141, 1), "GameLivelyProp event 141"))
        monster->OnDone();
}

void GameLivelyProp::prop_oncollision_complete_cause_prop_onrelease() {
    // Only the present target has to be clear, where events 139 to 141 wait for all of them.
    GameProp* other = TargetIfClear() ? Other(142) : nullptr;
    if (!other) return;
    // Ends the other prop's hit before sending it home; outside a hit this call does nothing.
    other->OnHitComplete();
    other->GoHome();
}
