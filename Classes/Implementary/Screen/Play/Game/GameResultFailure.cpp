// The panel of a lost level, and its four ways on.
#include "Implementary/Screen/Play/Game/GameResult.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/GameItemEntry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/FunctionProp/GameFunctionProp.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"

namespace {

// A kind above gold is reset as 0. FailedBack and Promote call this before they leave the level.
void LoseChest() {
    const LevelInfo* level = Level().level_info();
    if (!level || !level->TriggerSurpriseChest()) return;
    const int kind = level->surprise_chest_type;
    Chests().Reset(kind <= ESurpriseChestType_Gold ? kind : 0);
}

// Passed to the replay menu as its `shown` callback, because the booster needs a widget before it
// can be attached. Nothing happens if no booster is recommended, if it has no widget or if it is
// attached already.
void AttachRecommendedBooster() {
    const GameItemEntry advice = PlayerLists::GetLevelList()->GetRecommendObj();
    GameFunctionProp* booster =
        advice.IsObjProp() ? Boosters().GetGamePropWithCheckKeepProp(advice.id) : nullptr;
    if (!booster || !booster->widget_node() || booster->IsAttach()) return;
    // A purchase may finish after the booster or its widget has gone, so both are checked again
    // when this runs.
    const auto attach = [booster = Weak<GameFunctionProp>(booster)] {
        if (booster && booster->widget_node()) booster->HandleAttachPropTouchListener(booster->widget_node());
    };
    // With `has_any` the booster is attached at once. Otherwise the sale opens and attaches it
    // after a purchase; if the sale cannot open, attaching is tried all the same.
    const bool has_any = booster->HasProp() || booster->prop_info()->IsAttachKeepTime();
    GamePropMenu* sale = has_any ? nullptr : Views().GetGamePropMenu();
    if (!sale || !sale->EnterLevelProp(advice.id, attach)) attach();
}

// The kind of thing that the player is led to upgrade; kLevel: nothing.
int KindToUpgrade() {
    // The recommendation wins. If it is none of these three kinds, the selected chapter decides,
    // machines before ingredients; without a chapter the result is kLevel.
    const int advised = PlayerLists::GetLevelList()->GetRecommendObj().type;
    if (advised == GameObject::kBaseFood || advised == GameObject::kMachine ||
        advised == GameObject::kDecoration)
        return advised;
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    return chapter && chapter->NeedLevelUpMachine()    ? GameObject::kMachine
           : chapter && chapter->NeedLevelUpBaseFood() ? GameObject::kBaseFood
                                                       : GameObject::kLevel;
}

}  // namespace

bool GameResult::CanPromote() { return KindToUpgrade() != GameObject::kLevel; }

void GameResult::EnterResultFaild() {
    // Without level data or an open popup the method stops here, so the failure is not recorded
    // and no task is reset.
    if (!Level().level_info() || !ShowPopup("EnterResultFaild", {}, kLost)) return;
    const bool hard = Level().IsHardLevel();
    failure_.Show(!hard && !Player().IsEnergyNoLimit());
    ShowAdvice();

    buttons_.Unlock();
    // Both buttons mean the same. FailedBack is passed to HidePopup, so the level is left only
    // when the panel has gone.
    for (Widget* back : std::initializer_list<Widget*>{failure_.close(), back_})
        buttons_.OnPress(back, [this] { HidePopup(FailedBack, kLost); });
    buttons_.OnPress(replay_, [this] { OpenReplayMenu(); });
    buttons_.OnPress(prop_, [this] {
        LevelFlow::AfterClick(
            prop_, LevelFlow::WhileAlive(this, [this] { OpenReplayMenu(AttachRecommendedBooster); }));
    });
    buttons_.OnPress(level_up_, [this] {
        LevelFlow::AfterClick(level_up_, LevelFlow::WhileAlive(this, [this] { HidePopup(Promote, kLost); }));
    });
    PopIn({back_, replay_, level_up_, prop_});

    if (hard)
        Growth().Report(FeatureId::kLevelResult,
                        {{ParamId::kLevelProgress, Level().GetLevelProgressForParamValue()},
                         {ParamId::kChapter, Runtime().select_chapter_id_}});
    LevelFlow::RecordFailure();
    DailyTaskList& tasks = DailyTasks();
    tasks.ResetDailyTaskInfo(DayWorkKind::kWinInARow);
    tasks.DiscardTaskInfoTemporaryProgress();
    // The player may leave within this second, so AchieventAction checks again that a result
    // shows.
    DelayTimeFunc(
        1, [this] { AchieventAction(); }, editor_root());
}

// A hard level gets an empty advice and keeps only `back_`. An ordinary one shows `replay_` and at
// most one of `prop_` and `level_up_`, since `level_up_` requires that no booster is recommended.
void GameResult::ShowAdvice() {
    const bool hard = Level().IsHardLevel();
    const GameItemEntry advice = hard ? GameItemEntry() : PlayerLists::GetLevelList()->GetRecommendObj();
    back_->SetVisible(hard);
    replay_->SetVisible(!hard);
    prop_->SetVisible(advice.IsObjProp());
    level_up_->SetVisible(!hard && !advice.IsObjProp() && CanPromote());
    Find(panel(kLost), "Node_ani_finger")->SetVisible(level_up_->Visible());
    const float middle = replay_->Parent()->Size().x / 2;
    const bool is_alone = !level_up_->Visible() && !prop_->Visible();
    // Alone, `replay_` stands in the middle. Otherwise it mirrors the place of `level_up_`, also
    // when `prop_` is the one that shows: with the middle at 300 and `level_up_` at 420 it goes to
    // 600 - 420 = 180.
    replay_->SetX(is_alone ? middle : 2 * middle - level_up_->Position().x);

    constexpr EStringId kBetterIngredient = 803, kBetterMachine = 804, kBoosterHelps = 806;
    // 0 means no tip. That is also the case when the upgrade comes from the chapter and not from
    // the advice, so `level_up_` can show without words.
    const EStringId words = advice.IsObjBasefood()  ? kBetterIngredient
                            : advice.IsObjMachine() ? kBetterMachine
                            : advice.IsObjProp()    ? kBoosterHelps
                                                    : 0;
    Node* tip = Find(panel(kLost), "Image_tips");
    tip->SetVisible(words != 0);
    if (words == 0) return;
    SetText(tip, "Text_tips", words);
    Animations().FadeInScaleNode(
        tip, 0, 1, 0.2f, [tip] { Animations().ScaleAvgNode(tip, 0.07f, 1.2f, true); }, 0.7f);
}

// The menu opens once the panel has gone. If it cannot open, FailedBack leaves the level, as the
// player would otherwise be left with neither panel nor menu.
void GameResult::OpenReplayMenu(Callback shown) {
    const auto open = [shown = std::move(shown)] {
        GamePlayMenu* menu = Views().GetGamePlayMenu();
        if (!menu ||
            !menu->EnterReplayMenu(Level().level_info(), Level().GetCurLevelPlayProgressType(), shown))
            FailedBack();
    };
    HidePopup(open, kLost);
}

void GameResult::Replay() { LevelFlow::Replay(); }

void GameResult::FailedBack() {
    LoseChest();
    // `leave` is handed to the share card and also called below when there is no card; Once holds
    // it to a single run.
    const Callback leave = Once([] { LevelFlow::LeaveFor(EScreenAppointStateType_LostQuit); });
    // ShareCard has to stand last: it is the step that asks the player, so it may run only if both
    // checks before it hold. If it returns false, the level is left at once.
    const bool asks = PlayerLists::GetLevelList()->IsContinuousFailedShare() &&
                      SocialShares().IsOpenChinaShare() && ShareCard(kLossCard, [leave] {
                          SocialShares().ResetFailShareTime();
                          leave();
                      });
    if (!asks) leave();
}

void GameResult::Promote() {
    const int kind = KindToUpgrade();
    LoseChest();
    Runtime().upgrade_tips_on_return_ = true;
    // A decoration leads to the decorating screen, any other kind to the map. ShowAdvice hides
    // `level_up_` when CanPromote is false, so the button is not offered while there is nothing to
    // upgrade.
    LevelFlow::LeaveFor(EScreenAppointStateType_LostPromotion, kind, Runtime().enter_level_id_,
                        kind == GameObject::kDecoration ? EGameScreenID_GameDecorate : EGameScreenID_GameMap);
}
