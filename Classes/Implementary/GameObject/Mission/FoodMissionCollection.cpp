/*
 * Runs a level's orders from their arrival to the end of the level. GetNextMissions picks the
 * orders that may come, and RunNextMissions lets them set off one interval apart through delays on
 * the lane node, while DirectAppearNextMission brings them at once. Finished dishes are offered to
 * the running orders through Offer. Pausing the lane holds back arrivals, whereas the orders
 * themselves are paused one by one. StartLevel must run before arrivals, because it resets the
 * plan that times them.
 */
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Role/RoleCollection.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

REGISTER_BUILT(FoodMissionCollection)

namespace {

bool IsAnyTutorRunning(std::initializer_list<int> tutors) {
    return std::any_of(tutors.begin(), tutors.end(), [](int id) { return Tutors().IsTutorRunning(id); });
}

}  // namespace

FoodMissionCollection::FoodMissionCollection() = default;
FoodMissionCollection::~FoodMissionCollection() = default;

// --- Entering

void FoodMissionCollection::EnterLevel() {
    const LevelInfo* level = Level().level_info();
    // Without level data the size is 0, so the placing of chests and drive-ins, which needs orders
    // and level data, is skipped.
    InitFoodMissions(level ? level->GetMissionSize(Level().GetCurLevelPlayProgressType()) : 0, false);
    if (!missions_.empty()) {
        PlaceChests();
        PlaceDriveIns();
    }
    Guests().EnterLevel();
}

void FoodMissionCollection::PlaceChests() {
    SurpriseChestList& chests = Chests();
    Missions bare;
    GetGameMissions(bare);
    // Both chests draw from the same list, the gold one first. A chest that can't be got now draws
    // no order.
    for (const SurpriseChestInfo* chest : {chests.gold_chest(), chests.ordinary_chest()})
        if (GameFoodMission* order = chest->CanGetChest() ? TakeRandom(bare) : nullptr)
            order->surprise_chest_type = chest->type();
    Level().level_info()->offered_chest_type = chests.GetLevelChestType();
}

void FoodMissionCollection::PlaceDriveIns() {
    constexpr int kOneIn = 5;
    const ActivityInfo* event = Events().GetProgressActivity(ActivityType::kDriveIn);
    if (Level().IsHardLevel() || !event || !event->IsRunning()) return;
    const int missing = event->GetDisCountFoodNums();
    // With 30 orders and 4 foods missing, min(6, 4) gives 4 drive-ins. With fewer than 5 orders
    // the count is 0, unless nothing is missing, which gives 1.
    int count = missing == 0 ? 1 : std::min(game_mission_size() / kOneIn, missing);
    Missions plain;
    GetGameMissions(plain);
    // Stops once the draws exceed twice the orders still to mark: long levels get fewer drive-ins.
    for (int draws = 0; count > 0; ++draws) {
        TakeRandom(plain)->is_drive_in = true;
        // A count of up to 4 is marked in full. From 7, the sixth draw has draws at 5 and count at
        // 1, and 5 > 2 ends the loop with six marked.
        if (draws > 2 * --count) break;
    }
}

void FoodMissionCollection::StartLevel() {
    // Arrivals may still be paused: by a candy that outlasted the level before, or because the view was kept.
    ResumeRunNext();
    // A fresh plan starts with the first order and no delay, so this must come before the first
    // arrivals below.
    plan_ = {};
    finished_num_ = 0;
    mission_time_info_.clear();
    const ChapterInfo* chapter = Level().chapter_info();
    if (!chapter) return;
    const bool is_party = chapter->IsMainLinePartyChapter();
    // A main-line party chapter either teaches new dishes or follows the tutorials, never both.
    // Other chapters do both, except mini chapters, which do neither.
    const bool teaches_dishes = is_party ? chapter->CanOpenChapterNewFoodTutor() : !chapter->IsMiniChapter();
    const bool follows_tutors = is_party ? !teaches_dishes : teaches_dishes;

    // In a tutorial the first guests stand at the counter at once.
    using namespace TutorId;
    if (follows_tutors) {
        if (IsAnyTutorRunning({kCakePlay})) return StartHalfPatient(1);
        if (IsAnyTutorRunning({kCandyPlay})) return StartHalfPatient(3);
    }
    const bool has_lesson =
        follows_tutors && (IsAnyTutorRunning({kLoveObjective}) ||
                           (!is_party && IsAnyTutorRunning({kCombo, kDustbin, kChinaPatience})));
    // In a party chapter a new dish counts only while the level is at its lowest progress.
    const bool has_new_dish = teaches_dishes && (!is_party || Level().level_info()->IsLevelProgressMin()) &&
                              LevelContent()->IsSrcExistNewFood(true, 0);
    // For a lesson or a new dish a single guest appears without walking in, and no others are
    // scheduled here.
    if (has_lesson || has_new_dish)
        DirectAppearNextMission(1, false);
    else
        RunNextMissions(true);
}

void FoodMissionCollection::StartHalfPatient(int count) {
    DirectAppearNextMission(count, false);
    // Halves the time of every order at the counter, not just of those that have just come.
    for (GameFoodMission* order : GetPosMissions()) order->SetMissionTime(order->mission_time() / 2);
}

// --- Arrivals

FoodMissionCollection::Missions FoodMissionCollection::GetNextMissions(int wanted, bool first) {
    const GameLevel& level = Level();
    if (!level.is_level_running() || level.IsFullfilLevelLimit()) return {};
    // No more orders are picked than there are free places at the counter.
    wanted = std::min(wanted, GetFreePosTypeMissionsNum());
    // guests_left() goes down when a guest begins to wait, so guests on their way are subtracted here.
    if (level.IsLevelGuestLimit())
        wanted = std::min(wanted, level.guests_left() - GetNotRunningPosTypeMissionsNum());

    const int index_before = plan_.coming_index();
    Missions next;
    // The first order refused ends the search, so an order that isn't free yet holds up those
    // behind it and none is skipped. Take has already moved the plan past the orders returned, so
    // the caller must bring every one of them in.
    for (const int index :
         plan_.Take(game_mission_size(), wanted, level.GetLevelMissionAppearTime(), [&](int at, float delay) {
             return missions_[at]->IsFree() && !level.IsLevelDurationLimitSoon(first ? 0 : delay, false);
         }))
        next.push_back(missions_[index]);

    if (GameMenu* hud = User().is_debug_ ? Hud() : nullptr) {
        hud->RefreshDebugMissionNum(game_mission_size());
        hud->RefreshDebugRunState(!next.empty());
        hud->RefreshDebugFreeNum(wanted);
        hud->RefreshDebugComingIndex(index_before);
        hud->RefreshDebugComingNum(static_cast<int>(next.size()));
        hud->RefreshDebugUpdateIndex(plan_.coming_index());
    }
    return next;
}

bool FoodMissionCollection::RunNextMissions(bool first) {
    Node* lane = LevelStage::Current().mission_node();
    // Without a lane no orders are picked, so the plan doesn't move past orders that couldn't set
    // off.
    const Missions next = lane ? GetNextMissions(GetGameMissionsNumMax(), first) : Missions();
    for (GameFoodMission* order : next) {
        order->MissionActive();
        // Only the first order of a first run sets off at once. With an interval of 5, three
        // orders then leave after 0, 5 and 10 seconds; on later runs the first of them also waits
        // for what is left of the interval.
        const float delay =
            plan_.Schedule(Level().GetLevelMissionAppearTime(), first && order == next.front());
        ViewDelays::DelayTimeFunc(delay, order->WhileHere([this, order] { Arrive(order, true); }), lane);
    }
    // The delays just added must also stand still if a candy or a pause already holds the level.
    if (Boosters().IsSugarDuration() || Level().is_level_pause()) PauseRunNext();
    return !next.empty();
}

bool FoodMissionCollection::DirectAppearNextMission(int count, bool walk) {
    const Missions next = GetNextMissions(count, true);
    for (GameFoodMission* order : next) {
        order->MissionActive();
        // These orders skip the schedule, so the delay returns to 0 and the next scheduled order
        // is timed from now.
        plan_.ForgetDelay();
        Arrive(order, walk);
    }
    return !next.empty();
}

void FoodMissionCollection::Arrive(GameFoodMission* order, bool walk) {
    // The level can stop, or the order lose its node, during the delay. The order is then given up
    // instead of walking in.
    if (!Level().is_level_running() || !order->node()) return order->DestroyMission();
    const float secs = order->MissionComeIn(walk);
    if (!User().is_debug_) return;
    char line[64];
    // The second number is the level time that will be left when the guest reaches the counter.
    std::snprintf(line, sizeof line, "appear : %g, move : %g\n", Level().time_left(),
                  Level().time_left() - secs);
    mission_time_info_ += line;
}

EFoodMissionPosType FoodMissionCollection::GetRandomFreePosType() const {
    std::vector<EFoodMissionPosType> free;
    for (EFoodMissionPosType pos = 0; pos < GetGameMissionsNumMax(); ++pos)
        if (!GetPosMission(pos)) free.push_back(pos);
    // With every place taken the result is kNoMissionPos, and no random number is drawn from an
    // empty list.
    return free.empty() ? kNoMissionPos : free[Random::Get().Int(0, static_cast<int>(free.size()) - 1)];
}

void FoodMissionCollection::CheckCompleteMission() {
    // While the result, the combo tutorial or a new-food tutorial runs, a completed order brings
    // no new guests.
    if (!Level().IsResultRunning() && !Tutors().IsTutorRunning(TutorId::kCombo) &&
        !Tutors().IsNewFoodTutorRunning())
        RunNextMissions(false);
}

bool FoodMissionCollection::MissionTick(float dt) {
    // If an order breaks the level's rule, the level stops, and the orders after it don't tick.
    for (size_t i = 0; i < missions_.size() && Level().is_level_running(); ++i) missions_[i]->Tick(dt);
    // The plan ticks after the orders, with the interval that applies at this moment.
    plan_.Tick(dt, Level().GetLevelMissionAppearTime());
    return true;
}

// --- Dishes

GameFoodMission* FoodMissionCollection::Offer(const std::function<int(GameFoodMission*)>& take) const {
    Missions running;
    GetRunningMissionsForWaitingTime(running, false, 0);
    // A negative result means that the order refused. The first order that accepts ends the
    // search, so one dish serves at most one order.
    for (GameFoodMission* order : running)
        if (take(order) >= 0) return order;
    return nullptr;
}

GameFoodMission* FoodMissionCollection::FinishFood(GameMakingFood* slot, int food_id,
                                                   const OnFoodServed& begin, const OnFoodServed& complete) {
    return Offer([&](GameFoodMission* order) { return order->BingoFood(slot, food_id, begin, complete); });
}

GameFoodMission* FoodMissionCollection::FinishMiniFood(Widget* dish, int food_id, const OnFoodServed& begin,
                                                       const OnFoodServed& complete, float delay) {
    return Offer(
        [&](GameFoodMission* order) { return order->BingoMiniFood(dish, food_id, begin, complete, delay); });
}

void FoodMissionCollection::RandomSortMission(bool regenerate) {
    if (!LevelContent()) return;
    LevelContent()->RandomSortMissionsFood(regenerate, true);
    LevelContent()->RandomSortMissionsFoodNum(regenerate, true);
}

void FoodMissionCollection::CheckGameMissionsChanged() {
    using namespace ConstantId;
    // Adapts only in level editing, and only after enough valid operations to give a useful
    // average.
    if (!User().is_level_edit_ || Level().valid_operations() <= ConstantValue(kOperationsBeforeAdapting))
        return;
    const int pace = Level().GetValidOperationDeltaAvg(ConstantValue(kOperationsAveraged));
    // A short average time between operations asks for harder orders and a long one for easier
    // orders. Between the two limits nothing changes.
    if (pace < ConstantValue(kFastOperationSecs))
        ChangeGameMissions(kMissionsHarder);
    else if (pace > ConstantValue(kSlowOperationSecs))
        ChangeGameMissions(kMissionsEasier);
}

void FoodMissionCollection::ChangeGameMissions(GameMissionChangedType type) {
    // Only orders whose guests are still coming and whose tips aren't shown take part, so an order
    // the player can already read keeps its dishes.
    Missions unseen = GetPosMissions();
    std::erase_if(unseen, [](const GameFoodMission* order) {
        return !order->IsMissionComing() || order->IsShowMissionTips();
    });
    std::vector<int> base_foods;
    if (type == kMissionsByBusyFoods) Slots().GetExistMakingBaseFoods(base_foods);
    if (type == kMissionsByFreeFoods) Slots().GetEmptyMakingBaseFoods(base_foods);
    // The types from kMissionsByBusyFoods on weigh an order by its base foods found in the list,
    // the others by its income.
    const auto weight = [&](const GameFoodMission* order) {
        return type >= kMissionsByBusyFoods ? order->GetMissionBaseFoodsNum(base_foods)
                                            : order->GetMissionIncome();
    };
    Missions sorted = unseen;
    Utils::SortVector(sorted, [&](int, auto* a, auto* b) { return weight(a) > weight(b); });
    for (size_t i = 0; i < unseen.size(); ++i) unseen[i]->ExchangeMission(sorted[i]);
}

void FoodMissionCollection::RecoverPosMissionTime() {
    for (GameFoodMission* order : GetPosMissions()) order->RecoverMissionFullTime();
}

bool FoodMissionCollection::CheckNewFoodTutor() {
    if (!Level().chapter_info() || Level().chapter_info()->IsMainLinePartyChapter()) return false;
    // Stops at the first running, unfinished order that reports a new-food tutorial, so later
    // orders aren't asked.
    for (GameFoodMission* order : GetPosMissions())
        if (order->is_mission_state_running() && !order->IsMissiongBingoNow() && order->CheckNewFoodTutor())
            return true;
    return false;
}

// --- Pauses

void FoodMissionCollection::MarkSugarMissions() {
    // Marks the orders that are already running or show their tips while coming in. PauseLevel and
    // ResumeLevel read these marks, so they must be set before a pause for a candy.
    for (const auto& order : missions_)
        order->is_sugar_mark = order->is_mission_state_running() ||
                               (order->is_mission_state_comein() && order->IsShowMissionTips());
}

void FoodMissionCollection::RelieveSugarMissions() {
    for (const auto& order : missions_) order->is_sugar_mark = false;
}

// With sugar, the marked orders keep going while the rest and all new arrivals stand still.
// Without it, every order stops.
void FoodMissionCollection::PauseLevel(bool sugar) {
    for (const auto& order : missions_)
        if (!sugar || !order->is_sugar_mark) order->Pause();
    PauseRunNext();
}

// With sugar, only the marked orders resume, and arrivals stay held. A call without sugar resumes
// every order and asks for arrivals to go on, which ResumeRunNext refuses while a candy lasts.
void FoodMissionCollection::ResumeLevel(bool sugar) {
    for (const auto& order : missions_)
        if (!sugar || order->is_sugar_mark) order->Resume();
    if (!sugar) ResumeRunNext();
}

void FoodMissionCollection::PauseRunNext() {
    // Arrivals wait as actions on this node, so pausing its actions freezes the time they have
    // left.
    if (Node* lane = LevelStage::Current().mission_node()) lane->PauseActions();
}

// Works even while the level doesn't run: a guest who arrives at that time returns to the queue.
void FoodMissionCollection::ResumeRunNext() {
    if (Node* lane = LevelStage::Current().mission_node(); lane && !Boosters().IsSugarDuration())
        lane->ResumeActions();
}

// --- Ends

void FoodMissionCollection::StopAllMissions() {
    for (GameFoodMission* order : GetPosMissions()) {
        // An order that is only active, with its guest not yet come in, is destroyed; the others
        // at the counter end by timing out.
        if (order->is_mission_state_active())
            order->DestroyMission();
        else
            order->MissionTimeOut();
    }
}

void FoodMissionCollection::EndLevel() {
    StopAllMissions();
    if (Node* cakes = Hud() ? Hud()->cakes_node() : nullptr) cakes->RemoveAllChildren();
    if (User().is_debug_) LogLine("arrivals:\n%s", mission_time_info_.c_str());
}

void FoodMissionCollection::ReviveLevel() {
    // Only the delay is cleared. The place in the ring stays, so arrivals go on with the order
    // that was due.
    plan_.ForgetDelay();
    RunNextMissions(true);
}

// Arrivals aren't started here, and the plan and finished_num_ keep their values until StartLevel
// resets them.
void FoodMissionCollection::ReplayLevel() {
    ResetFoodMissions();
    ResumeRunNext();
    if (User().IsLevelRandomSort()) RandomSortMission(true);
    Guests().ResetGameRoles();
}

void FoodMissionCollection::ExitLevel() {
    ClearFoodMissions();
    // Lifts a pause that would otherwise stay on the lane, though not while a candy lasts;
    // StartLevel tries again for that case.
    ResumeRunNext();
    Guests().ExitLevel();
}
