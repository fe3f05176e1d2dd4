/*
 * Takes dishes for an order, pays for it, and lets boosters change or serve it. A dish goes from
 * waiting to serving in Accept or BingoMissionFood, and to served in ShowServed after the panel
 * has shrunk. When the last one is served, MissionComplete pays and sends the guest away. The
 * payment is fixed at that moment, but it counts only when its effect arrives or CollectNow is
 * called. A dish served by a booster enters at BingoMissionFood and takes the same path from
 * there.
 */
#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Level/StaticChapter.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/DailyCounts.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Role/GameGuest.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

void RefreshObjective() {
    if (Hud()) Hud()->RefreshCurObjective();
}

void CountWork(EChapterSubType kind, int key) { ChapterWorks().UpdateChapterWorkInfo(kind, key, 1, true); }

}  // namespace

// --- Taking a dish

int GameFoodMission::Accept(int food_id) {
    const int index = is_mission_state_running() && !Level().IsResultRunning() ? FindWaiting(food_id) : -1;
    // The place is taken at once, not when the animation ends. Otherwise a second dish of the same
    // kind could be given to the same place in the meantime.
    if (index >= 0) signs_[index] = kServing;
    return index;
}

int GameFoodMission::BingoFood(GameMakingFood* slot, int food_id, const OnFoodServed& begin,
                               const OnFoodServed& complete) {
    const int index = Accept(food_id);
    if (index < 0) return -1;
    // Counting starts after Accept, so a refused dish leaves no trace in the level's numbers.
    Level().CountFoods();
    LevelStage::Current().BingoMissionFood(slot, pos_type_, index, RefreshObjective);
    BingoMissionFood(index, begin, complete);
    CountWork(ChapterWorkKind::kDish, GetAdjustMissionFood(index)->static_mainfood()->type());
    Level().CountTotalFoods(this, index);
    Level().CountTotalDrink(slot, this, index);
    return index;
}

// Takes the same path as BingoFood but without its counts for the level and the chapter's work,
// and it hands the stage no callback to refresh the objective.
int GameFoodMission::BingoMiniFood(Widget* dish, int food_id, const OnFoodServed& begin,
                                   const OnFoodServed& complete, float delay) {
    const int index = Accept(food_id);
    if (index < 0) return -1;
    LevelStage::Current().BingoMiniFood(dish, index, {}, delay);
    BingoMissionFood(index, begin, complete);
    return index;
}

void GameFoodMission::BingoMissionFood(int index, const OnFoodServed& begin, const OnFoodServed& complete) {
    constexpr float kShrinkSecs = 0.3f;
    // Repeats what Accept did for dishes from the kitchen; AutoFinishMissionFood comes here
    // without Accept and needs it.
    signs_[index] = kServing;
    if (begin) begin(this, index);
    // Patience is refilled only while another dish still waits; the last dish brings none.
    if (IsMissionWaiting())
        RecoverMissionTime(
            Level().level_info()->static_level()->recover_time(Level().GetCurLevelPlayProgressType()));
    if (Node* panel = GetMissionTipsDetail(index)) {
        panel->StopAllActions();
        panel->Run(ScaleTo(0, kShrinkSecs));
    }
    // `complete` runs later: after this call the slot resets itself, which would undo changes by `complete`.
    RunLater(0, [=, this] {
        if (complete) complete(this, index);
    });
    // Waits exactly as long as the panel shrinks, so the check mark appears when the dish is gone.
    RunLater(kShrinkSecs, [=, this] { ShowServed(index); });
}

void GameFoodMission::ShowServed(int index) {
    constexpr float kCheckSecs = 0.35f, kCheckShrinkSecs = 0.1f;
    // Has to come first: the chest's effect and the tests below ask whether all dishes are served,
    // and this one must count.
    signs_[index] = kServed;
    ShowSurpriseChestComplete();
    if (Node* check = GetMissionTipsDetailRight(index)) {
        Animations().NodeCuteAppear(check);
        check->Run(Sequence({Wait(kCheckSecs), ScaleTo(0, kCheckShrinkSecs), Vanish(), Call(WhileHere([this] {
                                 // Decided when the check mark has vanished, about 0.45 seconds
                                 // later, as other dishes may have been served by then. If one is
                                 // still on its way, nothing is done here, because its own
                                 // ShowServed will restack or hide the board.
                                 if (IsMissionSuccess())
                                     HideMissionTips();
                                 else if (!IsMissiongBingoNow())
                                     LayoutMissionTips(true);
                             }))}));
    }
    if (IsMissionSuccess()) {
        // The chest counts even if the time has run out meanwhile: the player has seen it open.
        if (surprise_chest_type != 0 && !Level().is_level_state_success())
            Level().level_info()->SetSurpriseChestGet(surprise_chest_type);
        MissionComplete();
    } else if (guest_ && IsMissionWaiting()) {
        guest()->MissionBingo(this);
    }
}

// --- Paying

void GameFoodMission::MissionComplete() {
    constexpr float kSecsToPay = 1;
    // The time may have run out while the last dish was shrinking. Such an order is no longer
    // running, so it isn't paid or counted.
    if (!is_mission_state_running() || Level().IsResultRunning()) return;
    // Lives until the method returns and so spans all the counting below.
    const Settings::Batch counts;
    state_ = State::Complete;
    PayCompleted();
    // Given up only after PayCompleted, which needs the position to know where the payment starts.
    pos_type_ = kNoMissionPos;
    Orders().MissionFinished();
    Orders().CheckCompleteMission();
    RunLater(kSecsToPay, [] { Level().CheckLevelOver(); });

    CountWork(ChapterWorkKind::kOrder, Level().level_info()->static_level()->chapter_id());
    Level().CountTotalGuest(this);
    if (!IsFeeTimeOut()) Level().CountTotalSmile(this);
    if (is_drive_in) Level().CountTotalDriveIn(this, 1);
    CountDailyTask(DayWorkKind::kOrder);

    const Callback leave = WhileHere([this] { MissionComeOut(false); });
    // A guest with a node gets the callback along with its completion. Without one, the order
    // leaves by itself after a second; otherwise it would stay in Complete and never be used
    // again.
    if (guest_ && guest()->node())
        guest()->MissionComplete(leave);
    else
        RunLater(kSecsToPay, leave);
}

void GameFoodMission::PayCompleted() {
    const GameLevel& level = Level();
    LevelStage& stage = LevelStage::Current();
    // Taken now and copied into the callback, so patience or boosters that change during the
    // flight don't alter the amount.
    const OrderPayment payment = GetPayment();
    // The stage's effect and collect_ share this callback. Once makes the first of them count and
    // the other do nothing.
    const Callback collect = Once(level.WhileThisPlay([payment] { Collect(payment); }));
    // On purpose: on a level of hearts, a late order pays nothing at all.
    const bool pays = level.IsLevelObjectiveLove() ? !IsFeeTimeOut() : payment.turnover > 0;
    collect_ = pays ? collect : Callback();
    if (payment.turnover > 0) {
        if (level.IsLevelObjectiveTurover() && payment.tip > 0) stage.GetFee(pos_type_, payment.tip);
        // On a level of hearts the reward carries no callback, because there the heart below
        // brings the payment.
        stage.GetReward(pos_type_, payment.turnover, level.IsLevelObjectiveLove() ? Callback() : collect,
                        level.IsLevelObjectiveTurover());
    }
    if (level.IsLevelObjectiveLove() && pays) stage.GetLove(node(), 1, collect);
}

// collect_ is emptied before the callback runs, so a second call finds nothing to collect.
void GameFoodMission::CollectNow() { Run(std::exchange(collect_, {})); }

void GameFoodMission::Collect(const OrderPayment& payment) {
    if (Level().is_level_state_success()) return;  // the level's result is already counted
    Level().UpdateCurObjective(payment);
    if (Level().IsLevelObjectiveTurover() || Level().IsLevelObjectiveLove()) RefreshObjective();
}

int GameFoodMission::GetMissionTurnover() const {
    const GameLevel& level = Level();
    const StaticChapter* chapter =
        level.level_info() ? level.level_info()->static_level()->GetStaticChapter() : nullptr;
    // The base value applies to levels of turnover; other levels start at 0 and get a value only
    // from a completed order. With a dish value of 5, an order of three dishes is worth 15, while
    // the value for hearts doesn't depend on the number of dishes.
    int worth = level.IsLevelObjectiveTurover() ? GetMissionFoodsTurnover(true, level.is_mini_game()) : 0;
    if (chapter && IsMissionSuccess()) {
        if (level.IsLevelObjectiveDish()) worth = chapter->dish_value() * GetMissionFoodsSize();
        if (level.IsLevelObjectiveLove()) worth = chapter->love_value();
    }
    return Boosters().IsDoubleFoodIncome() ? 2 * worth : worth;
}

// Only negative arguments stand for the order's own value; 0 is taken as given. The percentage is
// cut to a whole number, so 79.9 counts as 79.
int GameFoodMission::GetMissionFee(int turnover, int percent) const {
    if (Level().GetFeeRatio() <= 0) return 0;
    return Level().GetFee(turnover < 0 ? GetMissionFoodsTurnover(true) : turnover,
                          percent < 0 ? static_cast<int>(GetTimePercent()) : percent);
}

OrderPayment GameFoodMission::GetPayment() const {
    OrderPayment payment{.is_success = IsMissionSuccess(), .turnover = GetMissionTurnover()};
    // GetMissionTurnover has already doubled the value, so half of it is the booster's share: 30
    // becomes 60, of which 30 are by the booster.
    if (Boosters().IsDoubleFoodIncome()) payment.by_booster = payment.turnover / 2;
    // On other levels the turnover is a count of hearts or dish values, no base for a tip. There
    // -1 makes GetMissionFee use the turnover of the dishes.
    if (payment.is_success && Level().AllowFee())
        payment.tip = GetMissionFee(Level().IsLevelObjectiveTurover() ? payment.turnover : -1);
    return payment;
}

// --- Replacing the dishes of an order

void GameFoodMission::GetAdjustMissionFoods(Foods& out, int base_food, bool waiting_only) const {
    Foods foods;
    if (Level().is_mini_game())
        GetMissionFoods(foods, waiting_only);
    else
        foods = OfferedFoods(waiting_only);
    // Appends to `out` without clearing it, so the caller has to pass an empty list to get just
    // this order's dishes.
    for (MainFoodInfo* food : foods)
        if (base_food == 0 || food->ExistBaseFood(base_food)) out.push_back(food);
}

bool GameFoodMission::GetAdjustHardMissionFoods(Foods& out) {
    Foods scarce;
    // During the dustbin tutorial a single dish is asked for, otherwise up to one for each place.
    Level().GetScarceMainFoods(scarce, Tutors().IsTutorRunning(TutorId::kDustbin) ? 1 : kPlaces,
                               Level().difficulty());
    if (scarce.empty()) return false;
    SetMissionFoods(scarce);
    // `out` is read back from the order and not copied from `scarce`, so the board shows what the
    // order really holds.
    GetMissionFoods(out, false);
    return true;
}

void GameFoodMission::TranslateMissionDifficulty() {
    // If no dishes were found, the board and its marks stay untouched. Otherwise the reset makes
    // all the new dishes wait.
    if (Foods foods; GetAdjustHardMissionFoods(foods)) RefreshMission(foods, true);
}

void GameFoodMission::ExchangeMission(GameFoodMission* other) {
    // Just the dishes change hands; each order keeps its guest and its patience.
    std::swap(foods_, other->foods_);
    for (GameFoodMission* order : {this, other}) {
        // The old marks belong to the dishes that were given away. Orders that aren't coming in
        // get this but no redraw here.
        order->ResetMissionsFoodSign();
        if (!order->IsMissionComing()) continue;
        order->RefreshMissionFoods(true);
        order->LayoutMissionTips(true);
    }
}

// --- Boosters

void GameFoodMission::PlanMissionBegin(Vec2 world, float scale, EPlannedMissionType type) {
    constexpr int kLanding = 51, kOrder = 100;
    // Set before the board is looked up, so the plan holds even if the effect can't be shown.
    // PlanMissionEnd clears this flag but not the type.
    is_planning_ = true;
    planned_type_ = type;
    ImageView* board = GetMissionBoard();
    if (Node* effect =
            board ? EffectNodes::PlayEffectNode(board, kLanding, board->FromWorld(world), kOrder) : nullptr)
        effect->SetScale(scale);
}

int GameFoodMission::FindAutoFinishMissionFood(EGameFoodMissionPlannedFoodType kind) const {
    const Foods waiting = OfferedFoods(true);
    // Has to come before the picks below, each of which reads an element of the list.
    if (waiting.empty()) return -1;
    const auto cheaper = [](const MainFoodInfo* a, const MainFoodInfo* b) {
        return a->income() < b->income();
    };
    // Of equal incomes the earlier dish wins: with 10, 25 and 25 the dearest is the second, the
    // cheapest the first.
    const MainFoodInfo* pick =
        kind == kPlanDearestFood    ? *std::max_element(waiting.begin(), waiting.end(), cheaper)
        : kind == kPlanCheapestFood ? *std::min_element(waiting.begin(), waiting.end(), cheaper)
                                    : waiting[Random::Get().Int(0, static_cast<int>(waiting.size()) - 1)];
    // The index in `waiting` isn't the place on the board, as served dishes are missing from that
    // list; the dish's id leads back to the place.
    return FindWaiting(pick->static_mainfood()->id());
}

// The first plan wins: later ones are refused, and CanAutoFinishMissionFood is false from then on.
bool GameFoodMission::PlanMissionFood(int index) {
    if (IsPlannedMissionFood()) return false;
    planned_food_index_ = index;
    return true;
}

Node* GameFoodMission::GetPlannedMissionFoodNode() const {
    return IsPlannedMissionFood() ? GetMissionTipsDetail(planned_food_index_) : nullptr;
}

bool GameFoodMission::AutoFinishMissionFood(const OnFoodServed& begin, const OnFoodServed& complete) {
    // The player may have served the planned dish by hand before the booster arrived. Then nothing
    // is served, and neither callback runs.
    if (!is_mission_state_running() || !IsMissionWaiting(planned_food_index_)) return false;
    BingoMissionFood(planned_food_index_, begin, complete);
    return true;
}
