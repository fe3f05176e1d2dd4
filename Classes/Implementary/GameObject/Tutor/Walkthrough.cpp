/*
 * Runs the tutorial for one dish as a loop over the steps that DishWay reads from the kitchen.
 * Start checks that the dish is due, pauses the level and shows the first tip. A tap on the target
 * goes to Act, and a timer on runner_ then calls Choose, which hands the next step to
 * HandleNewFoodTutor; that shows another tip or goes into Wait. The loop ends through Complete,
 * EndWithLevel or Cancel. They clear dish_, so whatever still needs the dish, such as NoteShown,
 * has to run before them.
 */
#include "Implementary/GameObject/Tutor/Walkthrough.h"

#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MatchMachine.h"
#include "Implementary/GameObject/Machine/ProductMachine.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/DishWay.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/GameObject/Tutor/TutorRunner.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

using Step = DishStep;

// Limits, so that a walkthrough that gets stuck doesn't hold the player.
constexpr int kMostTips = 24;
// In seconds, and for one wait step: Wait counts from 0 again when the step changes.
constexpr float kLongestWait = 15;

bool IsOneOf(Step step, std::initializer_list<Step> steps) { return std::ranges::count(steps, step) > 0; }

bool IsWait(Step step) {
    return IsOneOf(
        step, {Step::WaitForStove, Step::WaitForProduct, Step::WaitForSideProduct, Step::WaitForSideStove});
}

// The steps after whose tap Act lets the level run, apart from the exception made there for Cook.
// After other taps the level stays as it is until the next step or Complete.
bool StartsClock(Step step) {
    return IsOneOf(step, {Step::Cook, Step::CookSide, Step::Bake, Step::SecondStage, Step::AddSideProduct,
                          Step::Produce, Step::ProduceSide, Step::TakeProduct});
}

Hole HoleAround(const GameObject* target) {
    if (!target || !target->node()) return {};
    return Hole::Around(target->touch_node(), target->object_kind() == GameObject::kMachine ? 1.2f : 1.6f);
}

// In a borrowed kitchen nothing is new to players who have won the same level in the restaurant that owns it.
bool IsKnownFromHome(const ChapterInfo& chapter, int level) {
    // A kitchen_id of 0 means there is no home to look in. Otherwise levels_before shifts the
    // number: with 10 levels before, level 3 here is looked up as level 13 there. A level that
    // isn't found there counts as not known.
    const StaticChapter& row = *chapter.static_chapter();
    const LevelInfo* home = row.kitchen_id() == 0 ? nullptr
                                                  : PlayerLists::GetLevelList()->level(
                                                        row.kitchen_id(), level + row.levels_before());
    return home && home->IsLevelOncePass();
}

// True if nothing has been won yet in the restaurant or event to which the dish belongs.
bool IsFirstDish(const ChapterInfo& chapter) {
    if (chapter.IsMainLineChapter()) return chapter.GetChapterCurStars() < 1;
    if (chapter.IsPartyChapter()) {
        const ActivityInfo* party = ActivityManager::GetCurPlayParty();
        return party && party->progress() < 1;
    }
    // Minigames count as first until IsOneLevelPass holds; the kinds of chapter not handled above
    // always do.
    return !chapter.IsMinigameChapter() || !chapter.IsOneLevelPass();
}

// --- The stores of China explain more in the diner

int ChinaLevel() {
    // The result 0 stands for everywhere else. It matches no row of kTexts and none of the level
    // numbers compared in this file, so callers need no check of their own.
    const bool is_there = Channel().IsChinaChannel() && Runtime().select_chapter_id_ == 1;
    return is_there ? PlayerLists::GetLevelList()->last_level_id : 0;
}

bool IsChinaToppingLevel() {
    return ChinaLevel() == 2 || ChinaLevel() == 5 || ChinaLevel() == 8 || ChinaLevel() == 11;
}

// Returns 0 if the step has no special text; TipFor then leaves the text of the tip unset.
EStringId ChinaText(Step step, bool is_drink, int toppings) {
    constexpr EStringId kServeDrink = 30378, kAnotherTopping = 30406;
    constexpr struct {
        int level;
        Step step;
        EStringId text;
    } kTexts[] = {{1, Step::Cook, 30375},
                  {1, Step::TakeCooked, 30376},
                  {1, Step::TakeCookedSide, 30376},
                  {1, Step::Serve, 30377},
                  {2, Step::AddTopping, 30381},
                  {5, Step::AddTopping, 30396},
                  {8, Step::AddTopping, kAnotherTopping},
                  {8, Step::Serve, 30407}};
    // Drinks are settled before the table is read, so the rows for Serve apply to other dishes
    // only: a drink served in level 8 gets no text, not 30407.
    if (step == Step::Serve && is_drink) return ChinaLevel() == 1 ? kServeDrink : 0;
    // FindTarget counts a topping before the text is chosen. In level 8 the first topping
    // therefore arrives with toppings == 1 and gets no text, and from the second on 30406 is
    // shown.
    for (const auto& row : kTexts)
        if (row.level == ChinaLevel() && row.step == step)
            return row.text == kAnotherTopping && toppings < 2 ? 0 : row.text;
    return 0;
}

void ExplainSigns() {
    const TutorRun run{
        .on_end = [] { Level().LevelResume(); }, .delay = Screens().transition_secs(), .allow_outside = true};
    // The level is paused only for a tutor that CheckTutor accepts, since it is the on_end of that
    // run that resumes it.
    for (const int tutor : {TutorId::kChinaObjective, TutorId::kChinaLimit, TutorId::kChinaSecondObjective})
        if (Tutors().CheckTutor(tutor, run)) Level().LevelPause();
}

}  // namespace

// Tests the runner as well as the pointer, so a dish whose run is no longer active isn't reported.
MainFoodInfo* Walkthrough::dish() const { return runner_.IsActive() ? dish_ : nullptr; }

// --- Beginning

bool Walkthrough::IsDue(MainFoodInfo& dish, int level) const {
    // Besides checking, this can mark the dish as taught or switch its producer to random, so it
    // should be called only when a walkthrough would really start. The level passed in is the
    // newest one the player has reached, not necessarily the one being played.
    const ChapterInfo& chapter = *Runtime().GetSelectChapterInfo();
    const int id = dish.static_mainfood()->id();
    if (std::ranges::count(shown_dishes_, id) > 0) return false;
    // A dish on the chapter's tutor list is due again while the chapter's flag is unset. It skips
    // the tests below: otherwise the newest level must be the one entered, so with level 7
    // reached, replaying level 3 teaches nothing.
    const bool is_forgotten = !chapter.is_pass_food_tutor &&
                              std::ranges::count(chapter.static_chapter()->main_food_tutor_id(), id) > 0;
    if (!is_forgotten && (level != Runtime().enter_level_id_ || !dish.CheckLevelNewFood(level, true) ||
                          IsKnownFromHome(chapter, level)))
        return false;

    const DishWay way(dish, true);
    if (GameMachine* plates = way.MatchMachine(false)) {
        // If all plates are in use, the player has found out without help, unless the plates fill themselves.
        if (plates->match_machine() &&
            !plates->match_machine()->GetCanMatchFood(&dish, plates->row().is_auto_fill_match_machine()))
            return dish.CompleteTutor(), false;
        // Here the dish is only put off, not marked as taught, so a later order can still start
        // the walkthrough.
        if (plates->product_machine() && !plates->product_machine()->GetCanMatchFood(&dish, false))
            return false;
    }
    if (const BaseFoodInfo* food = dish.GetProductBaseFood();
        food && way.Producer() && way.Producer()->row().is_product_multiple_onebyone_machine() &&
        food->row().is_product_multiple() && !food->row().is_same_level_mul_product())
        way.Producer()->SetIsRandom(true);
    return !dish.IsNoNeedTutor(level);
}

// True means that the walkthrough took over, even if its first step already ended it. In that case
// dish() is null again when this returns.
bool Walkthrough::Start(GameFoodMission& order, MainFoodInfo& dish) {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    const LevelInfo* newest = chapter ? chapter->GetProgressLevel() : nullptr;
    if (!newest || !CurrentScreen() || Level().IsPlayOver() || !IsDue(dish, newest->GetLevelId()))
        return false;

    dish_ = &dish;
    order_ = &order;
    // With None as the last step, the first real step counts as new in HandleNewFoodTutor.
    step_ = Step::None;
    tips_ = 0;
    toppings_ = 0;
    runner_.Begin();
    Level().LevelPause();
    // The very first dish begins with its order, and Choose takes over after the tap. A dish that
    // needs the forced tutor goes straight to the kitchen steps. Any other is merely introduced,
    // and Act ends the walkthrough after that one tip, except in China's lessons on toppings.
    if (dish.IsVectorFood() && IsFirstDish(*chapter))
        HandleNewFoodTutor(Step::ShowOrder);
    else if (dish.IsNeedForceTutor(newest->GetLevelId()))
        Choose();
    else
        HandleNewFoodTutor(Step::ShowNewFood);
    return true;
}

// --- From step to step

void Walkthrough::Choose() {
    // Choose is called from timers, so the level may have ended since the last tap.
    if (EndWithLevel()) return;
    // The order is held weakly and may be gone, finished or changed by now. The step is then None,
    // whatever the kitchen looks like.
    const bool is_wanted = order_ && order_->is_mission_state_running() &&
                           std::ranges::count(order_->OfferedFoods(true), dish_) > 0;
    HandleNewFoodTutor(is_wanted ? DishWay(*dish_, true).GetNewFoodCurTutorID() : Step::None);
}

void Walkthrough::HandleNewFoodTutor(DishStep step) {
    // The same step twice in a row isn't new. Wait relies on this to tell its first look from the
    // later ones.
    const bool is_new = std::exchange(step_, step) != step;
    if (is_new) Platform().SetCrashlyIntValue("NewFoodTutor", static_cast<int>(step));
    // Waits leave before the tip is counted, so however often Wait looks, it uses up none of
    // kMostTips.
    if (IsWait(step)) return Wait(is_new);

    GameObject* target = FindTarget();
    // ShowOrder points at the order and needs no target, and ShowNewFood needs the target only for
    // its name. Every other step needs a node to point at.
    const bool can_point =
        step == Step::ShowOrder || (target && (target->node() || step == Step::ShowNewFood));
    // Tips 1 to 24 are shown; the 25th, or a step with nothing to point at, ends the walkthrough
    // with the dish counted as taught.
    if (!can_point || ++tips_ > kMostTips) {
        NoteShown();
        return Complete();
    }
    Logger::Dev("TutorManager", "dish %d, step %d", dish_->static_mainfood()->id(), static_cast<int>(step));
    Level().LevelPause();
    // The target is held weakly because it may disappear while the tip is open. Act copes with
    // null: its casts then give null, nothing is touched and the next step is still chosen.
    runner_.Ask(TipFor(target), [this, target = Weak<GameObject>(target)](TipAnswer answer) {
        if (answer == TipAnswer::Target) return Act(target.get());
        NoteShown();
        Complete();
        // Comes after Complete, which has cleared dish_, so that this dish is no longer in the way
        // of another one.
        Orders().CheckNewFoodTutor();
    });
}

void Walkthrough::Wait(bool is_new) {
    constexpr float kLookSecs = 0.1f;
    // The level has to run or nothing would get cooked. HandleNewFoodTutor pauses it again as soon
    // as a step with a tip follows.
    if (is_new) Level().LevelResume();
    waited_secs_ = is_new ? 0 : waited_secs_ + kLookSecs;
    // None is not a wait step, so this can't lead back here. It goes the way of any step without a
    // wait.
    if (waited_secs_ > kLongestWait) return HandleNewFoodTutor(Step::None);
    runner_.After(kLookSecs, [this] { Choose(); });
}

GameObject* Walkthrough::FindTarget() {
    // The count goes up each time this step is reached, also where no special tile exists. Only
    // the first topping asks for a fixed tile; if there is none, DishWay chooses the target as for
    // other steps.
    if (step_ == Step::AddTopping && ++toppings_ == 1)
        if (GameBaseFood* tile = Kitchen::Tile(ChinaLevel() == 8 ? 24 : ChinaLevel() == 11 ? 22 : 0))
            return tile;
    return DishWay(*dish_, true).GetFoodTutorTarget(step_);
}

TutorTip Walkthrough::TipFor(const GameObject* target) const {
    constexpr EStringId kNewDish = 20100, kNewFood = 20101;
    const int index = order_ ? order_->GetAdjustMissionFoodIndex(dish_->static_mainfood()->id()) : -1;
    const Hole order = Hole::Around(index >= 0 ? order_->GetMissionTipsDetail(index) : nullptr, 2.2f);

    TutorTip tip{.hole = HoleAround(target), .allow_outside = true};
    if (step_ == Step::Serve || step_ == Step::ShowNewFood) tip.second_hole = order;
    if (step_ == Step::ShowOrder) {
        tip.text = Texts().sign_str(kNewDish, dish_->GetSubTypeName());
        tip.hole = order;
        tip.has_hand = false;
        tip.slash_breaks = true;
    } else if (step_ == Step::ShowNewFood) {
        // The cast is unchecked: it relies on FindTarget giving a food tile for this step.
        // HandleNewFoodTutor has already ruled out null.
        const std::string food = static_cast<const GameBaseFood*>(target)->info()->GetName();
        tip.text = Texts().sign2_str(kNewFood, dish_->GetSubTypeName(), food, "#", "^");
        tip.has_hand = false;
    } else if (const EStringId text = ChinaText(step_, dish_->IsProductFood(), toppings_)) {
        tip.text = Texts().str(text);
    }
    return tip;
}

void Walkthrough::Act(GameObject* target) {
    constexpr float kUntilNextStep = 0.5f, kUntilServed = 1.2f, kUntilRead = 0.2f;
    if (step_ == Step::ShowNewFood) {
        if (IsChinaToppingLevel()) return runner_.After(0, [this] { Choose(); });
        NoteShown();
        return runner_.After(kUntilRead, [this] { Complete(); });
    }

    // The dish is noted at once, but completed only after 1.2 seconds. Whether signs follow is
    // worked out now, because Complete clears dish_. They come after Complete, as it resumes the
    // level that ExplainSigns pauses.
    if (step_ == Step::Serve) {
        NoteShown();
        runner_.After(kUntilServed,
                      [this, explains = dish_->IsProductFood() ? ChinaLevel() == 1 : IsChinaToppingLevel()] {
                          Complete();
                          if (explains && !Level().IsPlayOver()) ExplainSigns();
                      });
    } else {
        runner_.After(kUntilNextStep, [this] { Choose(); });
    }
    // In China's lessons on toppings the next step follows Cook at once, so the level stays paused.
    if (StartsClock(step_) && !(step_ == Step::Cook && IsChinaToppingLevel())) Level().LevelResume();
    if (auto* tile = dynamic_cast<GameBaseFood*>(target)) tile->TouchFood();
    if (auto* slot = dynamic_cast<GameMakingFood*>(target)) slot->TouchFood();
    // A machine that is already working isn't touched again.
    if (auto* machine = dynamic_cast<ProductMachine*>(target); machine && machine->is_state_idle())
        machine->TouchMachine();
}

// --- Ending

void Walkthrough::NoteShown() {
    // Needs dish_, so it must run before Complete or Cancel. IsDue reads this list and won't start
    // the same dish again until ForgetDishes.
    shown_dishes_.push_back(dish_->static_mainfood()->id());
    ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (chapter && !chapter->is_pass_food_tutor && chapter->IsPassAllMainFoodResetTutor(shown_dishes_))
        chapter->SetIsPassFoodTutor(true);
}

void Walkthrough::Complete() {
    // Comes before the check for the end of the level, so the dish counts as taught even if play
    // is over. In that case no further orders are sent for.
    dish_->CompleteTutor();
    if (EndWithLevel()) return;
    Cancel();
    Level().LevelResume();
    if (LevelContent() && LevelContent()->IsSrcExistNewFood(true))
        Orders().DirectAppearNextMission(1, true);
    else
        Orders().RunNextMissions(true);
    Machines().CheckHelperMatch();
}

bool Walkthrough::EndWithLevel() {
    // Without a walkthrough of its own this does nothing and returns false. After true, dish_ is
    // null and the caller must stop.
    if (!dish() || (!Level().IsPlayOver() && !Level().IsConditionFailed())) return false;
    Cancel();
    if (Level().is_level_pause()) Level().LevelResume();  // a revived level must run
    return true;
}

void Walkthrough::Cancel() {
    // The runner is passed in from outside, so it is ended only while this walkthrough has a dish
    // on it. The level isn't resumed here; callers that need it running do so themselves.
    if (dish()) runner_.End();
    dish_ = nullptr;
    step_ = Step::None;
}
