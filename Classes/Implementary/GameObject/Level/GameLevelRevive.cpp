/*
 * Handles broken rules of a grade and brings a stopped play back to life. CheckCondition records
 * the broken rule in failed_condition_, holds the play and shows a tip, after which LevelFaild
 * follows. The revive methods refill the limit or clean up after the broken rule, then go through
 * RunAgain, which clears failed_condition_. The same field decides which revive booster, video and
 * menu texts apply, and a broken rule takes precedence over the time or guest limit.
 */
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/ProcessMachine.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"

namespace {

struct RuleTexts {
    ELevelConditionType rule;
    EStringId tip, revive_title;
};
// A rule without a row here can't be broken, because CanConditionTrigger asks TextsOf for it.
constexpr RuleTexts kRuleTexts[] = {{kConditionGuestGone, 30050, 30054},
                                    {kConditionDustbin, 30048, 30052},
                                    {kConditionFoodFailed, 30049, 30053},
                                    {kConditionSubmitError, 30132, 30057}};

const RuleTexts* TextsOf(int rule) {
    for (const RuleTexts& texts : kRuleTexts)
        if (texts.rule == rule) return &texts;
    return nullptr;
}

int ReviveAmount(bool of_time, bool by_video) {
    using namespace ConstantId;
    if (of_time) return ConstantValue(by_video ? kVideoReviveSecs : kReviveSecs);
    return ConstantValue(by_video ? kVideoReviveGuests : kReviveGuests);
}

// The result is in world coordinates: a middle of (300, 400) and a side of 240 give a corner at
// (180, 280).
Rect SquareAround(const Node& node, float side) {
    const Vec2 middle = node.ToWorld(node.Size() / 2);
    return {middle.x - side / 2, middle.y - side / 2, side, side};
}

void CookOn() {
    // The scorched food is dropped before the machines go back to work.
    if (GameMakingFood* burnt = Slots().GetScorchedMakingFood()) burnt->DropFood();
    Machines().ReprocessFood();
}

void PointAtMistake(Rect place, Rect bin, EStringId tip, float secs) {
    if (TutorView* overlay = Views().GetTutorView())
        overlay->AutoForceTips({.text = Texts().str(tip),
                                .hole = Hole::At(place),
                                .second_hole = Hole::At(bin),
                                .cook_waves = false},
                               secs);
}

}  // namespace

// --- Rules

int GameLevel::GetLevelConditionType() const { return played() ? played()->GetConditionType(grade()) : 0; }
bool GameLevel::Forbids(int condition) const {
    return played() && played()->CheckCondition(grade(), condition);
}

const StaticRes* GameLevel::GetLevelConditionIconRes() const {
    return played() ? played()->GetConditionIconRes(grade()) : nullptr;
}
const StaticRes* GameLevel::GetLevelConditionIconResBig() const {
    return played() ? played()->GetConditionIconResBig(grade()) : nullptr;
}

// After a rule is broken running_ is false, so the failed state is accepted too; otherwise
// CheckCondition would answer false for a play that has already failed.
bool GameLevel::CanConditionTrigger(int condition) const {
    // When the time is up or the last guest served, the play runs on for a second, in which no rule can be
    // broken.
    const bool is_on = running_ && !IsFullfilLevelLimit();
    return (is_on || IsConditionFailed()) && TextsOf(condition) && Forbids(condition);
}

// Returns true if the rule is broken, was broken before, or waits for the end of a pause. A false
// means the play goes on as if nothing had happened.
bool GameLevel::CheckCondition(int condition, Node* node, Callback after_tip) {
    if (!CanConditionTrigger(condition)) return false;
    if (IsConditionFailed()) return true;
    if (paused_) {  // a tap just before the pause broke the rule: the tip would cover the pause menu
        constexpr float kLookSecs = 0.1f;
        // Looks again every 0.1 seconds until the pause ends, and each look repeats all checks. If
        // place.get() gives null by then, the level fails without a tip.
        Later(kLookSecs,
              [=, this, place = Weak<Node>(node)] { CheckCondition(condition, place.get(), after_tip); });
        return true;
    }
    // Set before the calls below, since ShowBrokenRule picks the bin and the tip text by it.
    failed_condition_ = static_cast<ELevelConditionType>(condition);
    PlayerLists::GetLevelList()->last_broken_condition = condition;
    HandleConditonTrigger();
    // Without a node there is nothing to point at, so the level fails at once and after_tip isn't
    // run.
    if (node)
        ShowBrokenRule(*node, std::move(after_tip));
    else
        LevelFaild(true);
    return true;
}

// The counterpart is RunAgain, which sets running_ again and releases the play.
void GameLevel::HandleConditonTrigger() {
    running_ = false;
    Boosters().PauseSugarDuration();
    HoldPlay();
}

// The level times the tip itself: a tip that can't be shown must not leave the play stopped.
void GameLevel::ShowBrokenRule(const Node& node, Callback after_tip) {
    constexpr float kSecs = 3, kGrowth = 1.5f, kBinSide = 240;
    // A node of 80 by 100 gets a square with a side of 150.
    const Rect place = SquareAround(node, kGrowth * std::max(node.Size().x, node.Size().y));
    const Node* bin = IsConditionFailedForDusbin() ? LevelStage::Current().trash_node() : nullptr;
    // The text lookup needs no null check: CheckCondition lets only rules with a row in kRuleTexts
    // get this far.
    PointAtMistake(place, bin ? SquareAround(*bin, kBinSide) : Rect{}, TextsOf(failed_condition_)->tip,
                   kSecs);
    if (Hud()) Hud()->EffectConditionFailed(failed_condition_, place, kSecs, {});
    // Whether after_tip is kept is decided now, while failed_condition_ still names the rule. For
    // rules other than a wrong submit it is replaced by an empty callback.
    Later(kSecs, [this, after_tip = IsConditionFailedForSubmit() ? std::move(after_tip) : Callback()] {
        LevelFaild(true);
        Run(after_tip);
    });
}

// --- Revives

bool GameLevel::IsLevelNeedRevive() const { return played() && played()->IsLevelNeedRevive(grade()); }

// Tells whether a revive by video can be offered; a play that was already revived gets none. With
// 2 revives in stock and the lesson not passed the answer is false, while with 0 in stock only the
// video check counts.
bool GameLevel::NeedFreeRevive() const {
    if (!level_ || level_info()->IsCurPlayingRevived()) return false;
    // With a revive in stock, the lesson about revives comes before the video. Without one there's no lesson,
    // so the video doesn't wait for it.
    const GameFunctionProp* revive = GetLevelReviveProp();
    const bool has_stock = revive && revive->prop_info()->GetProp() > 0;
    const auto knows = [has_stock](int lesson) { return !has_stock || User().IsPassTutor(lesson); };
    if (IsConditionFailed()) return knows(TutorId::kReviveCondition) && User().CheckLevelReplayVideo(false);
    return knows(IsLevelDurationLimit() ? TutorId::kReviveTime : TutorId::kReviveGuests) &&
           User().CheckLevelReviveVideo(false);
}

GameFunctionProp* GameLevel::GetLevelReviveProp() const {
    if (IsConditionFailed()) return Boosters().GetConditionReviveProp();
    return IsLevelDurationLimit() ? Boosters().GetDurationReviveProp() : Boosters().GetGuestReviveProp();
}

// 0 stands for the time limit, 1 for the guest limit and 2 for a broken rule, which is tested
// first.
int GameLevel::GetLevelReviveFailReasonIndex() const {
    return IsConditionFailed() ? 2 : IsLevelDurationLimit() ? 0 : 1;
}

// Callers must do whatever depends on failed_condition_ before this call, because it is cleared
// here.
void GameLevel::RunAgain() {
    state_ = State::Run;
    running_ = true;
    failed_condition_ = kConditionNone;
    // During a pause the play stays held, so a revive doesn't start it behind the pause.
    if (!paused_) ReleasePlay();
    level_info()->ReviveLevel();
}

void GameLevel::ReviveLimit() {
    Slots().DropAllNegativeMakingFood();  // on purpose, the stoves start empty
    limit_held_ = true;
    RunAgain();
    Orders().ReviveLevel();
}

void GameLevel::LevelAddTime(bool by_video, bool second) {
    if (!played()) return;
    // The amount replaces time_left_ instead of being added to it, and is set before ReviveLimit
    // so that the play doesn't restart with its limit used up. A second revive gets the ordinary
    // amount even if a video was watched.
    if (IsLevelDurationLimit()) time_left_ = static_cast<float>(ReviveAmount(true, by_video && !second));
    ReviveLimit();
    LevelStage::Current().GameAddTime();
}

void GameLevel::LevelAddGuest(bool by_video, bool second) {
    if (!played()) return;
    // Set before the restart, as in LevelAddTime; the HUD is refreshed afterwards and shows the
    // new number.
    if (IsLevelGuestLimit()) guests_left_ = ReviveAmount(false, by_video && !second);
    ReviveLimit();
    if (Hud()) Hud()->UpdateLevelLimitInfo(false);
    LevelStage::Current().GameAddGuests();
}

// The three repairs test which rule was broken, so they must come before RunAgain. Orders are sent
// on only after the play runs again.
void GameLevel::LevelConditionRevive() {
    if (!played()) return;
    if (IsConditionFailedForGuest()) Orders().RecoverPosMissionTime();
    if (IsConditionFailedForCooking()) CookOn();
    if (IsConditionFailedForDusbin()) Slots().DropAllScorchedMakingFood();
    RunAgain();
    Orders().RunNextMissions(true);
    CheckLevelOver();  // the last guest may have been served as the rule broke
}

// Takes up the orders and HUD timers again without setting running_, and ends the orders last.
void GameLevel::HandleConditionReviveFailed() {
    running_ = false;
    failed_condition_ = kConditionNone;
    Orders().ResumeLevel(false);
    if (Hud()) {
        Hud()->ResumeComboTimer();
        Hud()->ResumePropTimer();
    }
    Orders().EndLevel();
}

// --- What the revive menu says

std::string GameLevel::GetLevelReviveTitleStr() const {
    return IsConditionFailed() ? GetLevelReviveConditionTitleStr() : GetLevelReviveLimitTitleStr();
}

std::string GameLevel::GetLevelReviveInfoStr(bool by_video) const {
    return IsConditionFailed() ? GetLevelReviveConditionInfoStr() : GetLevelReviveLimitInfoStr(by_video);
}

std::string GameLevel::GetLevelReviveLimitTitleStr() const {
    constexpr EStringId kOutOfTime = 30055, kOutOfGuests = 30056;
    return Texts().str(IsLevelDurationLimit() ? kOutOfTime : kOutOfGuests);
}

std::string GameLevel::GetLevelReviveLimitInfoStr(bool by_video) const {
    constexpr EStringId kMoreTime = 30060, kMoreGuests = 30059;
    return Texts().sign_str(IsLevelDurationLimit() ? kMoreTime : kMoreGuests,
                            ReviveAmount(IsLevelDurationLimit(), by_video));
}

std::string GameLevel::GetLevelReviveLimitStr() const {
    // An amount of 20 reads "+20" on a timed level, and 3 guests read "x3". The amount without a
    // video is used here.
    return (IsLevelDurationLimit() ? "+" : "x") + std::to_string(ReviveAmount(IsLevelDurationLimit(), false));
}

std::string GameLevel::GetLevelReviveConditionTitleStr() const {
    // With no broken rule there is no row, and the title is empty.
    const RuleTexts* texts = TextsOf(failed_condition_);
    return texts ? Texts().str(texts->revive_title) : std::string();
}

std::string GameLevel::GetLevelReviveConditionInfoStr() const {
    constexpr EStringId kSecondChance = 30058;
    return Texts().str(kSecondChance);
}
