/*
 * Binds a prop to its record and lets the numbered events of its table row decide what it may do.
 * InitProp() comes first, since row() and so every event depend on the record; Ready() then builds
 * the target list, and Active() raises the opening events. Touches pass the shop lock, the
 * condition of event 56 and the row's permissions before the base class moves the phases on. Each
 * phase adds its sound and drawing order, and reaching kDone raises event 0, which shows the sign
 * if the monsters are cleared.
 */
#include "Implementary/GameObject/Prop/GameProp.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Data/Dynamic/Core/Items/PropList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Monster/GameMonster.h"
#include "Implementary/GameObject/Monster/MonsterCollection.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/base/Log.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ImageView.h"

namespace {

constexpr int kOnTop = 100000;

}  // namespace

void GameProp::InitProp(int type, Node* node, Node* lock, bool record) {
    constexpr int kLockOrder = 200, kFrontOrder = 100;
    type_ = type;
    info_ = PlayerLists::GetItemList()->item(type);
    if (!info_) LogFault("GameProp InitProp: no record of prop %d", type);
    StopAll();
    lock_ = lock;
    if (lock) lock->SetOrder(kLockOrder);
    // The front picture beside the prop gets order 100 and the lock 200; a prop that is taken up
    // goes to kOnTop, above both numbers.
    if (node && node->Parent())
        if (Node* front = node->Parent()->Child("Image_fg")) front->SetOrder(kFrontOrder);
    Bind(node, record);
    HideFuulfilSign();
}

void GameProp::Ready() {
    GamePositiveObject::Ready();
    targets_.clear();
    if (!info_) return;
    info_->Reset();
    // Monsters come before other targets, and searches find the first match. New entries start
    // with `hit` and `clear` false.
    for (const int kind : {PropTargetInfo::kMonsterTarget, PropTargetInfo::kOtherTarget}) {
        IntList ids;
        row()->GetTargets(kind, ids);
        for (const int id : ids) targets_.push_back({kind, id});
    }
    HideFuulfilSign();
}

void GameProp::Active() {
    GamePositiveObject::Active();
    HandleFsmEvents({52, 62});
    SetLockInfo();
}

void GameProp::Clear() {
    // Leaving the hit stops its looping sound. This must come before info_ is dropped, because
    // SoundOf() reads the sound from the row.
    if (IsOnHit()) LeaveState(kOnHit);
    GamePositiveObject::Clear();
    type_ = -1;
    info_ = {};
}

void GameProp::Awake() {
    SetVisible(true);
    GoInitialPos();
}

// --- The lock

void GameProp::SetLockInfo() {
    if (row() && lock_ && Economy().IsShopItemUnlock(row()->shop_item_id())) lock_->Hide();
}

void GameProp::RefreshUnlockInfo() {
    constexpr float kSecs = 0.2f;
    // Only a lock that is still showing fades out; SetLockInfo() hides it at once instead.
    if (row() && IsShown(lock_.get()) && Economy().IsShopItemUnlock(row()->shop_item_id()))
        Animations().FadeOutNode(lock_.get(), kSecs, {}, true, 0, true);
}

bool GameProp::CheckPropLock() {
    if (!row() || !IsShown(lock_.get())) return false;
    // The lock disappears only when the economy calls back. Until then each touch ends here with
    // true, which UserTouchBegin() takes as a refusal.
    Economy().ConsumeEconomyForShop(row()->shop_item_id(),
                                    WhileAlive(this, [this] { SetShown(lock_.get(), false); }), {}, node());
    return true;
}

void GameProp::LockProp() {
    GameProp* linked = row() && row()->ExistEventId(57)
                           ? LevelProps().Named(row()->GetEventParm(57, 1), "GameProp LockProp")
                           : nullptr;
    if (!linked) return;
    linked->Lock();
    Shaders().SetGreyShader(linked->node());
}

void GameProp::UnlockProp() {
    GameProp* linked = row() && row()->ExistEventId(57)
                           ? LevelProps().Named(row()->GetEventParm(57, 1), "GameProp UnlockProp")
                           : nullptr;
    if (!linked) return;
    Animations().JeteNode2Angle(linked->node());
    linked->UnLock();
    Shaders().SetSpriteShader(linked->node());
}

bool GameProp::IsConditionPropComplete() {
    constexpr float kHopSecs = 1;
    if (!ExistFsmEvent(56)) return true;
    GameProp* first = LevelProps().Named(row()->GetEventParm(56, 1), "GameProp IsConditionPropComplete");
    // A named prop that can't be found doesn't hold this one up.
    if (!first || first->IsClearMonsterComplete()) return true;
    Animations().JeteNode2Angle(first->node());
    // Unlocks after a fixed time, not at the hop's end: other props may make `first` hop again.
    Lock();
    RunLater(kHopSecs, [this] { UnLock(); });
    return false;
}

// --- The sign

ImageView* GameProp::GetFulfilSign(const Node* node) {
    const Node* frame = node && node->Parent() ? node->Parent()->Child("Image_fufil") : nullptr;
    return frame ? frame->ChildAs<ImageView>("Image_right") : nullptr;
}

void GameProp::ShowFulfilSign() {
    ImageView* sign = GetFulfilSign();
    if (!sign) return;
    sign->SetOrder(kOnTop);
    // Ends a pulse still running from an earlier call, so that the new one starts cleanly from
    // scale 0.8.
    sign->StopAllActions();
    sign->Show();
    sign->SetScale(0.8f);
    Animations().PulseNode(sign, 1.2f, 1, 0.4f);
}

void GameProp::HideFuulfilSign() { SetShown(GetFulfilSign(), false); }

// --- Touches

bool GameProp::UserTouchBegin(int finger, Vec2 place) {
    // The order counts, as the first two tests act as well as ask: a locked prop offers its shop
    // item and doesn't make the prop of event 56 hop. Both happen even if the row lacks event 53.
    if (CheckPropLock() || !IsConditionPropComplete() || !ExistFsmEvent(53) ||
        !GamePositiveObject::UserTouchBegin(finger, place))
        return false;
    // The base also accepts a touch while the prop is triggering; that doesn't make it the current
    // prop.
    if (state() == kControl) LevelProps().SetCurGameProp(this);
    return true;
}

bool GameProp::UserTouchMove(int finger, Vec2 place) {
    return ExistFsmEvent(54) && GamePositiveObject::UserTouchMove(finger, place);
}

bool GameProp::UserTouchEnd(int finger, Vec2 place) {
    return ExistFsmEvent(55) && GamePositiveObject::UserTouchEnd(finger, place);
}

bool GameProp::UserTouchCancelled(int finger, Vec2 place) {
    // The base hands a cancelled touch to the virtual UserTouchEnd(), and the one in this class
    // asks for event 55 as well.
    return ExistFsmEvent(53) && GamePositiveObject::UserTouchCancelled(finger, place);
}

// --- Phases

EAudioId GameProp::SoundOf(Sound sound) const { return row() ? EntryOr0(row()->sound_ids(), sound) : 0; }

void GameProp::PlaySound(Sound sound) const {
    const EAudioId id = SoundOf(sound);
    if (id <= 0) return;
    if (sound == kHitSound) {
        // Stopped first, so that quick hits in a row don't leave several loops of the same sound
        // running.
        Sounds().StopLoopEffect(id);
        Sounds().PlayEffectAutoSaveLoop(id);
    } else {
        Sounds().PlayEffect(id, sound == kTouchSound);
    }
}

bool GameProp::OnTouchMoment() {
    if (!GamePositiveObject::OnTouchMoment()) return false;
    PlaySound(kTouchSound);
    GoZOrder(kOnTop);
    // The parent's order is saved only on the first touch. With an order of 5, a second touch
    // before the release would otherwise save 100000, and the release would never bring back the
    // 5.
    if (Node* parent = node() ? node()->Parent() : nullptr; parent && !std::exchange(raised_, true)) {
        parent_order_ = parent->Order();
        parent->SetOrder(kOnTop);
    }
    return true;
}

bool GameProp::OnTriggerMoment() {
    if (!GamePositiveObject::OnTriggerMoment()) return false;
    PlaySound(kTriggerSound);
    return true;
}

bool GameProp::OnHitMoment() {
    if (!GamePositiveObject::OnHitMoment()) return false;
    PlaySound(kHitSound);
    return true;
}

bool GameProp::OnReleaseMoment() {
    if (!GamePositiveObject::OnReleaseMoment()) return false;
    // Only `hit` is reset; `clear` stays, so finished targets remain finished.
    for (PropTargetInfo& target : targets_) target.hit = false;
    for (const Sound sound : {kTouchSound, kHitSound, kTriggerSound}) Sounds().StopLoopEffect(SoundOf(sound));
    PlaySound(kReleaseSound);
    GoInitialZOrder();
    if (Node* parent = node() ? node()->Parent() : nullptr; parent && std::exchange(raised_, false))
        parent->SetOrder(parent_order_);
    return true;
}

void GameProp::EnterState(int state) {
    GamePositiveObject::EnterState(state);
    if (state == kDone) HandleFsmEvent(0);
}

void GameProp::LeaveState(int state) {
    GamePositiveObject::LeaveState(state);
    // Covers each way out of a hit, not just the release.
    if (state == kOnHit) Sounds().StopLoopEffect(SoundOf(kHitSound));
}

// --- Reactions

void GameProp::AddReactions() {
    GamePositiveObject::AddReactions();
    React<GameProp>(this, {{52, &GameProp::event_prop_ani_on_touch},
                           {60, &GameProp::event_prop_enter_window},
                           {61, &GameProp::event_prop_exit_window},
                           {62, &GameProp::event_prop_initial_hide}});
    React(0, [this] { event_prop_complete_logic(); });
}

void GameProp::event_prop_complete_logic() {
    if (IsClearMonsterComplete()) ShowFulfilSign();
}

void GameProp::event_prop_ani_on_touch() { RegisterTouchListener(Texts().str(row()->GetEventParm(52, 1))); }

Vec2 GameProp::BesideWindow() const {
    constexpr float kBeside = 400;
    // The side depends on where the prop is now, the distance on its initial place. In a window
    // 1000 wide, a prop at x 300 counts as left, and an initial x of 250 gives -150.
    const bool is_left = GetWorldPosAR().x < Stage::Get().VisibleSize().x / 2;
    return initial_pos() + Vec2{is_left ? -kBeside : kBeside, 0};
}

void GameProp::event_prop_enter_window() {
    constexpr float kDelay = 0.5f;
    SetVisible(true);
    // Worked out before GoPos(), because the side is judged by the present place.
    const Vec2 from = BesideWindow();
    GoPos(from);
    Animations().NodeIn(node(), from, initial_pos(), kDelay);
}

void GameProp::event_prop_exit_window() { Animations().NodeOut(node(), BesideWindow()); }

void GameProp::event_prop_initial_hide() {
    // Hides the prop only when it comes straight from kReady, so later returns to the active state
    // leave it visible.
    if (previous_state() == kReady) SetVisible(false);
}
