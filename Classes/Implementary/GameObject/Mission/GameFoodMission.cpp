/*
 * Takes one order through a guest's visit: ready in the queue, placed unseen at a free position,
 * walking in, served against falling patience, and walking out, after which the same object is
 * reset for another guest. The state decides which calls take effect; patience falls only while
 * the order is running. MissionReady, MissionActive and MissionComeIn have to come in this
 * sequence, and arrivals, ticks and timeouts drive the rest. Walks, refills and rewards end in
 * callbacks bound to the visit by WhileHere, so Clear makes them void.
 */
#include "Implementary/GameObject/Mission/GameFoodMission.h"

#include <cmath>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Role/GameGuest.h"
#include "Implementary/GameObject/Role/RoleCollection.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "engine/base/Random.h"
#include "engine/layout/Layout.h"
#include "engine/render/Effects.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

enum EOrder { kLeaving = 1, kComing, kStanding };  // standing guests are drawn over walking ones
constexpr int kRefillTag = 1;
constexpr float kRefillSpeed = 20;  // seconds of patience a second

// Goes down through the children too, so animations anywhere on the board stop and go on together.
void HoldTree(Node& node, bool paused) {
    paused ? node.PauseActions() : node.ResumeActions();
    for (const Ref<Node>& child : node.Children()) HoldTree(*child, paused);
}

}  // namespace

// The cast isn't checked, so guest_ must hold nothing but a GameGuest. Null stays null, which
// MissionComeOut relies on.
GameGuest* GameFoodMission::guest() const { return static_cast<GameGuest*>(guest_.get()); }
Node* GameFoodMission::guest_node() const { return guest_ ? guest()->role_node().node() : nullptr; }

// Wraps a callback so that it runs only if the order still exists and is on the same visit. The
// visit number is copied now: if it is 3 here and Clear has since made it 4, the callback does
// nothing. Otherwise a late animation could act on the next guest.
Callback GameFoodMission::WhileHere(Callback run) {
    return [self = Weak<GameFoodMission>(this), visit = visit_, run = std::move(run)] {
        if (self && self->visit_ == visit) Run(run);
    };
}

// --- In the queue

void GameFoodMission::MissionReady() {
    state_ = State::Ready;
    mission_time_ = Level().GetFullWaitingTime();
    ResetMissionsFoodSign();
}

// Clear comes first, while the guest and board are still known; MissionReady comes last and makes
// the order usable again.
void GameFoodMission::Reset() {
    Clear();
    pos_type_ = kNoMissionPos;
    is_left_side_ = true;
    is_sugar_mark = is_planning_ = false;
    surprise_chest_type = 0;
    MissionReady();
}

void GameFoodMission::Clear() {
    // Voids the callbacks that WhileHere handed out for this visit.
    ++visit_;
    // A waiting refill callback is dropped here without being run, unlike in Refill, which runs
    // the one it replaces.
    on_refilled_ = nullptr;
    // The guest is handed back before the reference is released.
    if (guest_) Guests().RevocationActiveGuest(guest());
    guest_ = {};
    if (node()) node()->Remove();
    GameAniEventObject::Clear();
}

void GameFoodMission::MissionActive() {
    const EFoodMissionPosType pos = Orders().GetRandomFreePosType();
    // Without a free position nothing has been changed yet, so the order keeps its state and can
    // be tried again.
    if (pos == kNoMissionPos) return;
    state_ = State::Active;
    pos_type_ = pos;
    LevelStage& stage = LevelStage::Current();
    guest_ = Guests().FindRandomGuest(stage.CloneGuestLayout(pos));
    InitObj(stage.CloneMissionLayout(pos));
    PrepareBoard();
    HideMissionTips();
    // Board and guest are prepared but stay hidden until MissionComeIn shows them.
    SetVisible(false);
    if (guest_node()) guest_node()->Hide();
}

// --- Coming

Vec2 GameFoodMission::WayIn() const { return {is_left_side_ ? kEditorSize.x : -kEditorSize.x, 0}; }
Vec2 GameFoodMission::GetGuestInnerPos() const {
    return guest_ ? guest()->role_node().initial_pos() : Vec2{};
}

void GameFoodMission::SetOrders(int order) {
    GoZOrder(order);
    if (guest_node()) guest_node()->SetOrder(order);
}

// Moves board and guest in the same time, but only the board reports the arrival, so it is
// reported once. Earlier walks are stopped first, which lets a new call replace a walk that is
// under way.
void GameFoodMission::Walk(Vec2 board_to, Vec2 guest_to, float secs, Callback arrived) {
    StopAll();
    RunAction(Sequence({MoveTo(board_to, secs), Call(WhileHere(std::move(arrived)))}));
    if (Node* panel = guest_node()) {
        panel->StopAllActions();
        panel->Run(MoveTo(guest_to, secs));
    }
    // Newly started actions would run during a pause, so they are held at once.
    if (Level().is_level_pause()) Pause();
}

float GameFoodMission::MissionComeIn(bool walk) {
    const float secs = Level().GetMissionComeInDuration();
    state_ = State::ComeIn;
    // The side is drawn before the guest is turned, since CheckMirror needs it.
    is_left_side_ = Random::Get().Int(0, 1) == 1;
    if (guest_) {
        guest()->GuestCome();
        guest()->CheckMirror(is_left_side_);
        guest()->role_node().SetVisible(true);
        if (walk) guest()->role_node().GoPos(GetGuestComeInPos());
    }
    SetVisible(true);
    SetOrders(kComing);
    if (!walk) {
        // Without a walk the order arrives right away, yet the caller still gets the usual walking
        // time.
        Arrive();
        return secs;
    }
    GoPos(GetMissionConmeInPos());
    Walk(GetMissionInnerPos(), GetGuestInnerPos(), secs, [this] { Arrive(); });
    return secs;
}

// Time left for the rest of the way: 300 units at a speed of 150 give 2 s. It is 0 when the order
// isn't walking in, or has no board.
float GameFoodMission::GetMissionComeInDuration() const {
    if (!is_mission_state_comein() || IsShowMissionTips() || !node()) return 0;
    return std::abs(GetMissionInnerPos().x - node()->Position().x) /
           LevelContent()->GetMissionEnterSpeedNative();
}

// Starts the walk again from where the order stands, at the speed that applies now. The state is
// still ComeIn for a moment after the arrival, so the tips are tested too; otherwise the order
// would arrive twice.
void GameFoodMission::UpdateMissionComeIn() {
    if (!is_mission_state_comein() || IsShowMissionTips()) return;
    Walk(GetMissionInnerPos(), GetGuestInnerPos(), GetMissionComeInDuration(), [this] { Arrive(); });
}

// If the level stopped running while the guest was on the way, the order isn't opened and the
// guest leaves quietly.
void GameFoodMission::Arrive() {
    if (Level().is_level_running())
        MissionRun();
    else
        MissionComeOut(true);
}

void GameFoodMission::MissionRun() {
    constexpr EAudioId kOrderSound = 100;
    constexpr float kSecsToRead = 0.1f;
    // Done before the board is laid out, so that the layout starts from the translated order.
    if (!Level().IsDefaultDifficulty()) TranslateMissionDifficulty();
    if (guest_) guest()->MissionStart();
    LayoutMissionTipsEx();
    ShowMissionTips();
    Sounds().PlayEffect(kOrderSound);
    Level().ReleaseLimitHold();
    SetOrders(kStanding);
    // The order isn't running yet: patience starts to fall only when BeginService changes the
    // state.
    RunLater(kSecsToRead, [this] { BeginService(); });
}

void GameFoodMission::BeginService() {
    constexpr float kHelperDelay = 0.2f;
    Level().UpdateGuestGone();
    ShowSurpriseChest();
    state_ = State::Running;
    Level().ReleaseStartLock();
    // In a mini game, or when a tutorial for a new dish starts, the helpers and the prop timer are
    // left alone.
    if (Level().is_mini_game() || CheckNewFoodTutor()) return;
    Machines().CheckHelperMatch();
    RunLater(kHelperDelay, [] { Slots().CheckHelperSubmit(); });
    if (Hud()) Hud()->ActivePropLevelsTimer();
}

bool GameFoodMission::CheckNewFoodTutor() {
    const ChapterInfo* chapter = Level().chapter_info();
    if (!chapter || !chapter->CanOpenChapterNewFoodTutor() || chapter->IsSingleEndlessChapter() ||
        Level().is_level_pause())
        return false;
    const Foods waiting = OfferedFoods(true);
    // Stops at the first dish for which a tutorial starts, so one call starts no more than one.
    return std::any_of(waiting.begin(), waiting.end(),
                       [this](MainFoodInfo* food) { return Tutors().CheckNewFoodTutor(this, food); });
}

// --- Patience

float GameFoodMission::GetLeftTime() const { return Level().GetFullWaitingTime() - mission_time_; }
// GetLeftTime is the patience missing from full, not what remains: with 30 s of 40 s left it
// returns 10, and at 0 the order is full.
bool GameFoodMission::IsTimeFull() const { return GetLeftTime() <= 0; }
bool GameFoodMission::IsFeeTimeOut() const { return mission_time_ <= Level().GetNoFeeDuration(); }
bool GameFoodMission::IsTimerChanging() const { return timer_ && timer_->ActionByTag(kRefillTag); }

// The limit is a share of the full time: with a share of 0.3 and 40 s in full, patience is low
// below 12 s.
bool GameFoodMission::IsTimeLow() const {
    return mission_time_ <
           Level().GetFullWaitingTime() * Constants().constant_value_float(ConstantId::kLowPatience);
}

// Percentage of patience that would remain after taking off `less`: 30 s of 40 s less 10 s gives
// 50. A full time of 0 gives 0 instead of a division by zero.
float GameFoodMission::GetTimePercent(float less) const {
    const float full = Level().GetFullWaitingTime();
    return full > 0 ? std::clamp((mission_time_ - less) / full * 100, 0.f, 100.f) : 0;
}

// Limited below but not above; callers that add time apply the upper limit themselves.
void GameFoodMission::SetMissionTime(float secs) {
    mission_time_ = std::max(secs, 0.f);
    if (timer_) GetMissionTimer()->SetPercent(GetTimePercent());
}

bool GameFoodMission::Tick(float dt) {
    if (!is_mission_state_running()) return true;
    const bool is_sweetened = Boosters().IsSugarDuration();
    // While a refill animates, the value stays put and the bar isn't set, or the two would fight
    // over it. During the candy booster or planning, 0 is taken off, so the bar is still updated.
    if (!IsTimerChanging()) SetMissionTime(mission_time_ - (is_sweetened || is_planning_ ? 0 : dt));
    ShowMood();
    // These conditions are tested again on later ticks, so a timeout held back by one of them
    // follows once it no longer applies.
    if (IsTimeOut() && !Level().IsNoLimit() && IsMissionWaiting() && !IsMissiongBingoNow() && !is_sweetened)
        MissionTimeOut();
    return true;
}

void GameFoodMission::ShowMood() {
    // Low patience shows only once the fee is lost as well, even if the low limit is reached
    // earlier.
    const bool is_late = IsFeeTimeOut(), is_low = is_late && IsTimeLow();
    RefreshProgress(is_low ? kBarLow : is_late ? kBarNoTip : kBarCalm);
    if (!is_late) return;
    if (GetMissionWaitingFoodsSize() == 1 && Hud()) Hud()->CheckCakeTips();
    if (guest_ && !IsMissiongBingoNow()) is_low ? guest()->MissionTimeLow() : guest()->MissionNoFee();
}

// Animates the bar towards mission_time_, which the caller must have raised already, and returns
// the duration: 10 s of patience take 0.5 s. A callback still waiting from an earlier refill is
// run now, so whoever waits for it isn't forgotten.
float GameFoodMission::Refill(float secs, Callback on_full) {
    Run(std::exchange(on_refilled_, std::move(on_full)));
    // The callback is taken out before it runs, so it can't run twice and may itself begin another
    // refill.
    const Callback full = [this] { Run(std::exchange(on_refilled_, {})); };
    Progress* bar = GetMissionTimer();
    if (!bar) {
        // Without a bar there is nothing to wait for, so the callback runs at once.
        full();
        return 0;
    }
    ViewBars::RunProgressTimer(bar, bar->Percent(), GetTimePercent(), secs / kRefillSpeed, WhileHere(full),
                               kRefillTag);
    return secs / kRefillSpeed;
}

// The time is credited immediately, up to the full time: 35 s plus 20 s with 40 s in full gives 40
// s. The animation is left out if one is running or a cake is meant for this order.
float GameFoodMission::RecoverMissionTime(float secs) {
    mission_time_ = std::min(mission_time_ + secs, Level().GetFullWaitingTime());
    return IsTimerChanging() || Orders().IsMissionUseCake(this) ? 0 : Refill(secs, {});
}

float GameFoodMission::RecoverMissionFullTime(Callback on_full) {
    // Read before the patience is raised; afterwards it would be 0 and the bar would have no time
    // to move.
    const float missing = GetLeftTime();
    mission_time_ = Level().GetFullWaitingTime();
    if (is_mission_state_running() && guest_) guest()->MissionStart();
    return Refill(missing, std::move(on_full));
}

// --- Leaving

void GameFoodMission::MissionTimeOut() {
    GameLevel& level = Level();
    // Once the result is running, an order that isn't being served yet can be ended too; otherwise
    // only a running one can.
    if (IsMissionLeave() || IsFree() || (!level.IsResultRunning() && !is_mission_state_running())) return;
    // Not dropped but tried again later, until this no longer holds.
    if (IsMissiongBingoNow()) return RunLater(0, [this] { MissionTimeOut(); });
    if (level.CheckCondition(kConditionGuestGone, guest_node())) return;

    // Leaving Running also stops Tick from counting patience and from calling this again.
    state_ = State::TimeOut;
    Resume();  // the candy booster may have paused it
    StopAll();
    if (guest_) {
        guest()->role_node().StopAll();
        level.IsResultRunning() ? guest()->RoleIdleAniLoop() : guest()->MissionTimeout();
    }
    HideMissionTips();

    constexpr float kSulkSecs = 1;
    // Kept by value, so what is collected after the reward animation is the amount worked out
    // here.
    const OrderPayment payment = GetPayment();
    // With nothing to pay, or after a failed level that isn't hard, the guest only sulks for a
    // moment and leaves.
    if (payment.turnover < 1 || (level.is_level_state_faild() && !level.IsHardLevel()))
        return RunLater(kSulkSecs, [this] { LeaveUnserved(); });
    LevelStage::Current().GetReward(pos_type_, payment.turnover, WhileHere([this, payment] {
                                        // Once the result is running, the money still counts only
                                        // if turnover is the level's goal. The guest leaves in
                                        // either case.
                                        if (!Level().IsResultRunning() || Level().IsLevelObjectiveTurover())
                                            Collect(payment);
                                        LeaveUnserved();
                                    }),
                                    level.IsLevelObjectiveTurover());
}

// The walk out gives up the position first; only then can the queue fill it and the level see
// whether it is over.
void GameFoodMission::LeaveUnserved() {
    MissionComeOut(Level().IsResultRunning());
    Orders().CheckCompleteMission();
    Level().CheckLevelOver();
}

float GameFoodMission::GetMissionExitDur() const {
    if (!node()) return 0;
    return std::abs(GetMissionComeOutPos().x - node()->Position().x) /
           LevelContent()->GetMissionEnterSpeedNative() * CustomLevelData::GetMissionExitDurationRadio();
}

void GameFoodMission::MissionComeOut(bool quiet) {
    constexpr float kHurry = 0.95f;
    // A second call would turn the guest round again and restart the walk.
    if (is_mission_state_comeout() || IsFree()) return;
    // With no board there is nothing to walk, so the order is reset at once.
    if (!node()) return MissionGone();
    // A guest who got nothing goes back the way they came.
    if (GetMissionTurnover() == 0) is_left_side_ = !is_left_side_;
    state_ = State::ComeOut;
    // The position is given up at the start of the walk, so the next guest can come while this one
    // is still leaving.
    pos_type_ = kNoMissionPos;
    HideMissionTips();
    SetOrders(kLeaving);
    if (GameGuest* leaver = guest()) {
        leaver->CheckMirror(is_left_side_);
        quiet                ? leaver->GuestLeave()
        : IsMissionSuccess() ? leaver->GuestSuccessLeave()
                             : leaver->GuestFailedLeave();
    }
    // The walk takes as long as the guest needs to the door: the order's board isn't visible any more.
    const Vec2 door = LevelStage::Current().GuestExit(is_left_side_);
    // With no guest the way is 0 and the walk ends at once. Otherwise 600 units at a speed of 200
    // take 3 s, shortened by kHurry to 2.85 s.
    const float way = guest_node() ? std::abs(door.x - guest_node()->Position().x) : 0;
    // The lower limit of 1 keeps a constant of 0 from causing a division by zero.
    const auto speed = static_cast<float>(std::max(ConstantValue(ConstantId::kGuestWalkSpeed), 1));
    Walk(GetMissionComeOutPos(), door, way / speed * kHurry, [this] { MissionGone(); });
}

// The queue may have been waiting for this very order to become free.
void GameFoodMission::MissionGone() {
    // Must come first: the two checks below have to find the order ready again, not still leaving.
    Reset();
    Orders().CheckCompleteMission();
    Level().CheckLevelOver();
}

void GameFoodMission::SetPaused(bool paused) {
    if (node()) HoldTree(*node(), paused);
    // The guest is paused through its own object, apart from the board's tree.
    if (guest_) paused ? guest()->Pause() : guest()->Resume();
}
