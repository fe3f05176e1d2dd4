/*
 * Turns taps and served dishes into score, combos, daily counts and event goods. SubmitFood and
 * SubmitMiniFood hand a dish to the orders, and the completion callback leads through
 * SubmitFoodComplete to AddToCombo, or just to a sound in minigames. The combo lives in score_ and
 * runs down in TickCombo; CloseScore ends it early so that its coins are in before a play is
 * judged. Goods for events are kept by kind in goods_, and hard levels and minigames add nothing
 * to them.
 */
#include <numeric>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/DailyCounts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "engine/base/Settings.h"

namespace {

constexpr EAudioId kServedSound = 302, kMiniServedSound = 101;

}  // namespace

// --- Taps

void GameLevel::TriggerValidOperation() {
    // The wait before the first tap isn't an interval, so three taps leave two entries.
    if (valid_operations_++ > 0) intervals_.push_back(idle_secs_);
    idle_secs_ = 0;
    Orders().CheckGameMissionsChanged();
    Tutors().ClearCurMissionTutor();
}

void GameLevel::ClearValidOperationData() {
    intervals_.clear();
    valid_operations_ = 0;
    idle_secs_ = 0;
}

// Gives the mean of the last intervals in hundredths of a second, cut to a whole number. For 0.5,
// 1 and 2 seconds, a last of 2 gives 150, and a last of 5 is out of range, takes all three and
// gives 116.
int GameLevel::GetValidOperationDeltaAvg(int last) const {
    // Also keeps the division below from having a count of 0.
    if (intervals_.empty()) return 0;
    if (last <= 0 || last > std::ssize(intervals_)) last = static_cast<int>(intervals_.size());
    return static_cast<int>(std::accumulate(intervals_.end() - last, intervals_.end(), 0.f) * 100 /
                            static_cast<float>(last));
}

bool GameLevel::CheckValidOperationTime() {
    constexpr float kMiniShare = 0.6f;
    const int chapter = level_ ? level_info()->static_level()->chapter_id() : 0;
    // Chapters 1 and 2 have their own waiting time, which a minigame doesn't shorten. Elsewhere a
    // minigame waits 0.6 of the usual time, so 10 seconds become 6. Without a level the chapter is
    // 0 and the usual time applies.
    const float patience =
        chapter == 1 || chapter == 2
            ? Constants().constant_value_float(ConstantId::kEarlyIdleHintSecs)
            : Constants().constant_value_float(ConstantId::kIdleHintSecs) * (mini_game_ ? kMiniShare : 1);
    // The order matters: the mission tutor is asked only after the wait is over and the tutor
    // check before it has passed.
    return idle_secs_ > patience && !Tutors().IsTutorRunning(TutorId::kNone) &&
           Tutors().CheckCurMissionTutor();
}

// --- Dishes

OnFoodServed GameLevel::AfterCombo(OnFoodServed completed) {
    return [this, completed = std::move(completed)](GameFoodMission* order, int index) {
        SubmitFoodComplete(order, index);
        if (completed) completed(order, index);
    };
}

GameFoodMission* GameLevel::SubmitFood(GameMakingFood* slot, int food_id, OnFoodServed accepted,
                                       OnFoodServed completed) {
    // Opened before FinishFood, so that counts made during that call share a batch with the one
    // below.
    const Settings::Batch counts;
    GameFoodMission* order = Orders().FinishFood(slot, food_id, accepted, AfterCombo(std::move(completed)));
    // No order took the dish, so nothing is counted and no sound is played.
    if (!order) return nullptr;
    CountDaily(DayWorkKind::kMainFood, food_id);
    Sounds().PlayEffect(kServedSound);
    return order;
}

GameFoodMission* GameLevel::SubmitMiniFood(Widget* dish, int food_id, OnFoodServed accepted,
                                           OnFoodServed completed, float delay) {
    GameFoodMission* order =
        Orders().FinishMiniFood(dish, food_id, accepted, AfterCombo(std::move(completed)), delay);
    if (order) Sounds().PlayEffect(kServedSound);
    return order;
}

void GameLevel::UpdateCurObjective(const OrderPayment& payment) {
    // The score gets failed payments too; the love counts below need a successful one.
    score_.AddOrder(payment);
    if (!payment.is_success) return;
    const Settings::Batch counts;
    CountDaily(DayWorkKind::kLove);
    if (IsLevelObjectiveLove())
        ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kLove,
                                             level_info()->static_level()->chapter_id(), 1, true);
}

void GameLevel::UpdateGuestGone() {
    // Keeps the number from going below 0, also on a level where no guests were set.
    if (guests_left_ <= 0) return;
    --guests_left_;
    if (Hud()) Hud()->UpdateLevelLimitInfo(false);
    // Fires on the step from 2 to 1, when one guest is left.
    if (guests_left_ == 1) LevelStage::Current().LevelClose();
}

std::string GameLevel::GetLoveRewardStr() const {
    constexpr EStringId kHearts = 30018;
    return "+" + std::to_string(score_.love) + " " + Texts().str(kHearts);
}

// --- Combos

float GameLevel::GetComboTime() {
    return Constants().constant_value_float(Boosters().IsComboSlowly() ? ConstantId::kSlowComboSecs
                                                                       : ConstantId::kComboSecs);
}

int GameLevel::GetCurComboDurationPrecent() const {
    // With 3 of 4 seconds left the result is 75. A combo time of 0 gives 0 instead of a division
    // by zero.
    return GetComboTime() > 0 ? static_cast<int>(score_.combo_secs / GetComboTime() * 100) : 0;
}

// Runs when a served dish is completed. The combo is raised first, so the HUD is refreshed with
// the new values.
void GameLevel::SubmitFoodComplete(GameFoodMission* order, int index) {
    if (mini_game_ || IsMiniGameLevel())
        Sounds().PlayEffect(kMiniServedSound);
    else
        AddToCombo(order->GetMissionTipsDetail(index));
    if (!Hud()) return;
    if (IsLevelObjectiveTurover()) Hud()->RefreshCurObjective();
    Hud()->UpdateComboDuration(GetComboTime());
}

void GameLevel::AddToCombo(const Node* dish) {
    // Must come before combo_count() is read, since the count below has to include this dish. The
    // result is empty if no coins were paid.
    const std::optional<int> paid = score_.AddToCombo(GetComboTime(), Boosters().IsDoubleFoodIncome());
    const int count = combo_count();
    const bool counts_for_events = IsWorthOfComboNum() && !IsHardLevel();
    if (IsShowComboTips()) {
        const Settings::Batch counts;
        PlayerLists::GetDayWorkList()->UpdateDayWorkInfo(DayWorkKind::kCombo, 0, 1);
        CountDailyTask(DayWorkKind::kCombo, count);
        ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kCombo, count, 1, true);
    }
    GameMenu* hud = Hud();
    if (counts_for_events) CountGoods(kCombos, hud ? hud->combo_node() : nullptr);
    // The counts above are made even without a HUD; only the effects below need one.
    if (!hud) return;

    constexpr float kWordsBelowTop = 35;
    // For a dish 100 high the words sit at 50 - 35 = 15 from its anchor. Without a dish there is
    // no place for the effect, and just the combo tips are refreshed.
    if (IsShowComboTips() && dish)
        hud->RefreshComboEffect(count, dish->AnchorToWorld() + Vec2{0, dish->Size().y / 2 - kWordsBelowTop});
    else
        hud->RefreshComboTips(count);
    if (paid) hud->RefreshComboValue(*paid);
    if (IsWorthOfComboNum() && IsLevelObjectiveCombo()) hud->RefreshCurObjective();
}

void GameLevel::TickCombo(float dt) {
    // A won level pays no more combos, which is why CloseScore has to run before the state
    // changes.
    if (combo_count() == 0 || is_level_state_success()) return;
    const std::optional<int> paid = score_.TickCombo(dt, Boosters().IsDoubleFoodIncome());
    if (!paid || !Hud()) return;
    if (IsLevelObjectiveCombo()) Hud()->EffectObjectiveIcon();
    Hud()->RefreshComboValue(*paid);
    Hud()->RefreshCurObjective();
}

// Ends the last combo before a play is judged or paid. Its coins may reach another mark of a hard level.
void GameLevel::CloseScore() {
    // Passing all the remaining seconds as one tick makes the combo run out now.
    TickCombo(score_.combo_secs);
    while (CheckHardLevelReward()) continue;
}

// --- What events collect

int GameLevel::Goods(int kind) const {
    // Uses find because operator[] would add an entry for a kind that was never collected.
    const auto at = goods_.find(kind);
    return at == goods_.end() ? 0 : at->second;
}

// A null node still counts the goods, but nothing flies on the stage.
void GameLevel::CountGoods(EGoods kind, Node* from) {
    if (IsHardLevel() || IsMiniGameLevel()) return;
    ++goods_[kind];
    if (from) LevelStage::Current().AddActivityGoods(kind, from);
}

void GameLevel::CountFoods() {
    ++score_.dishes;
    CountDaily(DayWorkKind::kDish);
}

void GameLevel::CountTotalFoods(GameFoodMission* order, int index) {
    CountGoods(kDishes, order->GetMissionTipsDetail(index));
}

void GameLevel::CountTotalDrink(GameMakingFood* slot, GameFoodMission* order, int index) {
    // The level checks of CountGoods are repeated here because the daily task at the end must be
    // skipped as well.
    if (IsHardLevel() || IsMiniGameLevel() || !slot || !slot->machine_info()->row().pours()) return;
    const ActivityInfo* event = Events().GetProgressGoodsActivity(false);
    // The drink is counted in either case; this decides only whether it is seen flying.
    const bool flies = event && event->IsRunning() && !event->Is(ActivityType::kDriveIn);
    CountGoods(kDrinks, flies ? order->GetMissionTipsDetail(index) : nullptr);
    CountDailyTask(DayWorkKind::kDrink);
}

void GameLevel::CountTotalDriveIn(GameFoodMission* order, int index) {
    CountGoods(kDriveIns, order->GetMissionTipsDetail(index));
}
void GameLevel::CountTotalSmile(GameFoodMission* order) { CountGoods(kSmiles, order->guest_node()); }
void GameLevel::CountTotalGuest(GameFoodMission* order) { CountGoods(kCustomers, order->guest_node()); }

int GameLevel::GetCurActivityGoodsNum(int activity_type) const {
    // Other activity types keep their own count. For kGoods the running event's sub type picks the
    // kind: with 4 of that kind in goods_ the result is 4, and without a running event it is 0.
    if (activity_type != ActivityType::kGoods) return EventRules::Of(activity_type).CollectedGoods();
    const ActivityInfo* event = Events().GetProgressGoodsActivity(false);
    return event && event->IsRunning() ? Goods(event->static_activity()->sub_type()) : 0;
}

bool GameLevel::ExsitActivityGoodsNum() const { return GetCurActivityGoodsNum(ActivityType::kGoods) > 0; }
bool GameLevel::ExsitActivityFastCookingNum() const {
    return GetCurActivityGoodsNum(ActivityType::kFastCooking) > 0;
}
