// The pause menu, and leaving a level from it.
#include "Implementary/Screen/Play/Game/GameMenu.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/DetainmentMenuView.h"
#include "Implementary/Screen/Play/Game/GameContent.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// The values 0, 1 and 2 go into the report as they are, so a new choice belongs at the end.
enum EPauseChoice { kContinued, kLeft, kContinuedWithBooster };

// Both flags are negative: an ordinary level played while an event runs sends true for
// kNotActivityLevel and false for kNoActivity.
void ReportPause(EPauseChoice choice) {
    const bool any_event = Events().GetProgressActivity(ActivityType::kAny);
    Growth().Report(FeatureId::kPauseMenu,
                    LevelFlow::PlayValues({{ParamId::kPauseAction, choice},
                                           {ParamId::kNotActivityLevel, !Level().IsActivityLevel()},
                                           {ParamId::kNoActivity, !any_event}}));
}

// Shows the streak that leaving would end.
void ShowStreak() {
    if (ActivityManager::CheckPropLevelsActivityLevelTips(true) || !GamePropMenu::IsStreakAtStake()) return;
    if (GamePropMenu* menu = Views().GetGamePropMenu()) menu->EnterContinousTips(true);
}

// While this is true, CanPause refuses, and ViewResume leaves a paused level as it is.
bool IsTaught() { return Tutors().IsTutorRunning(TutorId::kNone) || Tutors().IsNewFoodTutorRunning(); }

// Restarts the helpers that match and serve by themselves: they stood still during the pause.
void WakeHelpers() {
    // If a tutorial for new food takes over, the helpers stay still so as not to act during it.
    if (!Level().level_info() || Orders().CheckNewFoodTutor()) return;
    Machines().CheckHelperMatch();
    // Serving follows the matching by 0.2 s, and the delay hangs on no node of this menu.
    ViewDelays::DelayTimeFunc(0.2f, [] { Slots().CheckHelperSubmit(); });
}

}  // namespace

// Worked out anew on each call, so the kind of level mustn't change between opening and closing
// the panel, or the wrong one would be closed.
GameMenu::Id GameMenu::PauseKind() const { return Level().IsMiniGameLevel() ? kMinigamePause : kPause; }

// The pause button shows only once the play runs: before that there is nothing to pause, and the start card
// would start the level behind the menu.
bool GameMenu::CanPause() const {
    // Covers a play that hasn't begun, one already left, an open pause, a finished level and a
    // tutorial.
    if (!pause_button_->Visible() || has_left_ || IsPauseShown() || IsLevelOver() || IsTaught()) return false;
    const GamePropMenu* revive = Views().GetExistGamePropMenu();
    // The lock also keeps the pause away while GameFaild, GiveUp or an ad holds the screen.
    return !(revive && revive->IsShown()) && !Runtime().IsGamePlayMenuShow() && !IsTutorTipShown() &&
           !CurrentScreen()->IsLock();
}

void GameMenu::GamePause(Callback entered) {
    if (!CanPause()) return;
    sugar_button()->Pause();
    EnterGamePause(std::move(entered));
    // Sets the state that GameResume asks for: a panel opened through EnterGamePause alone can't
    // resume the level.
    Level().LevelPause();
    Sounds().PauseAll();
}

void GameMenu::EnterGamePause(Callback entered) {
    const Id id = PauseKind();
    // If the popup doesn't open, nothing further happens and the callback isn't run.
    if (!ShowPopup("", {}, id)) return;
    Button *leave = nullptr, *go_on = nullptr, *reject = nullptr;
    Bind(panel(id),
         {{"Button_back", leave}, {"Button_continue", go_on}, {"Image_reject_bg/Button_reject", reject}});
    OnClick(leave, [this] { AskToQuit(); });
    OnClick(go_on, [this, go_on] {
        LevelFlow::AfterClick(go_on, LevelFlow::WhileAlive(this, [this] { GameResume(); }));
    });
    OnClick(reject, [] { OpenThrowAwaySetting(); });
    PopIn({leave, go_on});
    RefreshLevelPause();
    if (entered) DelayTimeFunc(0.2f, std::move(entered), editor_root());
    // With unlimited energy leaving may need no question, so the streak is shown now. With limited
    // energy AskToQuit shows it.
    if (id == kPause && Player().IsEnergyNoLimit()) ShowStreak();
    TellOverlay("panel", true);
}

void GameMenu::RefreshLevelPause() {
    const LevelInfo* level = Level().level_info();
    if (!level) return;
    const ChapterInfo* chapter = level->GetChapterInfo();
    Widget* board = panel(PauseKind());
    Text* name = board->ChildAs<Text>("Text_level_name");
    SetText(name, LevelFlow::LevelName(*level));
    // The panel for mini games has only its names to fill; what follows belongs to the common
    // panel.
    if (PauseKind() == kMinigamePause)
        return SetText(GetChild<Text>(board, "Image_title/Text_title"), chapter->GetChapterName());

    for (const char* element : {"Image_element1", "Image_element2"})
        RefreshImageRes(board->ChildAs<ImageView>(element), chapter->GetChapterElementRes());
    // The panel is chosen by IsMiniGameLevel, but is_mini_game decides what the common one shows:
    // the boosters or the mini kitchen.
    SetShown(board, {"Node_props"}, !Level().is_mini_game());
    Find(board, "Image_mini_kitchen")->SetVisible(Level().is_mini_game());
    constexpr EStringId kMiniGame = 30336;
    // Replaces the level name set above.
    if (Level().is_mini_game()) return SetTexts(board, {{"Text_level_name", kMiniGame}});
    using namespace BoosterId;
    Node* slots = Find(board, "Node_props/Panel_slots");
    int number = 0;
    // The order here is the order on the panel: kNoBurn goes into Panel_prop1 and kCandy into
    // Panel_prop6. The count ends at 6, which Arrange then uses.
    for (int booster : {kNoBurn, kDoubleIncome, kInstantCook, kSlowCombo, kAutoServe, kCandy})
        Boosters().RefreshProp(booster, GetChild<Widget>(slots, "Panel_prop" + std::to_string(++number)),
                               true, false);
    Arrange(slots, number, 1);
    Boosters().EffectAttachPropsUIEnter();
}

void GameMenu::ExitGamePause(Callback closed) {
    HidePopup(std::move(closed), PauseKind());
    TellOverlay("panel", false);
    // Boosters may have changed during the pause, so their buttons and icons are drawn again.
    if (!LevelFlow::IsMiniPlay()) {
        RefreshCakeProp();
        RefreshSugarProp();
        RefreshLevelUsePropIcon();
    }
    ActivityManager::ExitPropLevelsActivityInfo({});
    if (GamePropMenu* menu = Views().GetExistGamePropMenu()) menu->ExitContinousTips();
}

void GameMenu::GameResume() {
    // A click that arrives after leaving, or while the level isn't paused, does nothing.
    if (has_left_ || !Level().is_level_pause()) return;
    sugar_button()->Resume();
    Level().LevelResume();
    // The helpers wake through the popup's closing callback, after the level has been resumed.
    ExitGamePause(WakeHelpers);
    // Boosters picked during the pause take effect now, and the answer decides which choice is
    // reported.
    const bool used_booster = Boosters().UseAttachProps(false);
    Sounds().ResumeAll();
    GameContent* kitchen = Views().GetCurGameContent();
    if (kitchen && Sounds().IsMusicOn()) kitchen->PlayBgm();
    ReportPause(used_booster ? kContinuedWithBooster : kContinued);
}

// Resumes a level that was paused without the pause panel. With the panel open, the player has to
// continue from there.
void GameMenu::ViewResume() {
    if (!Level().is_level_pause() || IsPauseShown() || IsLevelOver() || IsTaught()) return;
    Level().LevelResume();
    Orders().CheckNewFoodTutor();
}

// An open popup gets the key first. Otherwise it presses the pause button and so passes the checks
// of CanPause. Once the level is over, the key is left to others.
bool GameMenu::OnBackKeyPressed() {
    if (IsLevelOver()) return false;
    if (!PopupView::OnBackKeyPressed()) pause_button_->Press();
    return true;
}

// Asks about the chest first, then about the events, then about the energy. Mini games leave
// without a question.
void GameMenu::AskToQuit() {
    if (LevelFlow::IsMiniPlay()) return ExitGame();
    const LevelInfo* level = Level().level_info();
    if (!level) return;
    const Callback leave = LevelFlow::WhileAlive(this, [this] { ExitGame(); });
    const bool unlimited = Player().IsEnergyNoLimit();
    const bool of_party = ActivityManager::IsCurPlayActivityEnergyParty();  // its energy is never unlimited
    // The chest is lost only when the player has agreed to what their events lose, too.
    const Callback leave_chest = LevelFlow::WhileAlive(this, [leave] {
        const Callback lose_all = [leave] {
            Chests().Reset(Level().level_info()->surprise_chest_type);
            Run(leave);
        };
        // True means that the event's question is open and will call lose_all on consent. If there
        // is none, the chest is lost right away.
        if (!ActivityManager::CheckActivityQuit({}, lose_all, false, true)) lose_all();
    });
    // If the chest's question opens, the event check is skipped here, as leave_chest makes it
    // later. Its second argument tells whether leaving costs energy.
    const bool asked =
        (level->TriggerSurpriseChest() && OpenChestQuit(leave_chest, !unlimited || of_party)) ||
        ActivityManager::CheckActivityQuit({}, leave, false, true);
    // Leaves unasked only if nothing is at stake. Unlimited energy in a hard level still leads to
    // the question below.
    if (!asked && unlimited && !level->IsHardLevel() && !of_party) return ExitGame();
    if (!asked) EnterEnergyLost();
    if (!unlimited) ShowStreak();
    TellOverlay("panel", false);
}

// The answer either resumes the level or leaves it. Without the view, the player leaves directly.
void GameMenu::EnterEnergyLost() {
    DetainmentMenuView* question = Views().GetDetainmentMenuView();
    if (!question) return ExitGame();
    question->EnterEnergyLost(LevelFlow::WhileAlive(this, [this] { GameResume(); }),
                              LevelFlow::WhileAlive(this, [this] { ExitGame(); }));
}

void GameMenu::ExitEnergyLost() {
    if (DetainmentMenuView* question = Views().GetExistDetainmentMenuView()) question->ExitEnergyLost();
}

void GameMenu::ExitGame() {
    LevelInfo* level = Level().level_info();
    const bool in_level =
        Screens().IsCurSceneGamePlay() || Screens().cur_screen_id() == EGameScreenID_MinCookingGame;
    // The exchange has to stay last: it marks the level as left only when the other checks have
    // passed. A second call finds the mark and returns; RefreshData clears it for the next level.
    if (!in_level || !level || std::exchange(has_left_, true)) return;
    ReportPause(kLeft);
    {
        // Groups the changes of quitting into one write of the settings.
        Settings::Batch one_write;
        PlayerLists::GetLevelList()->QuitLevel(level->id(), Level().GetCurLevelPlayProgressType());
        Level().HandleLevelResultFeature(kLevelQuit, Level().IsLevelNeedRevive(), level->replay_mark);
        // Quitting costs the same play energy as giving up after a loss.
        LevelFlow::SpendPlayEnergy();
        // Lent boosters are lost with any level that isn't won.
        ActivityManager::CheckFlowerMasterActivityLevelFailed({});
        ActivityManager::CheckPropLevelsActivityLevelFailed({});
    }
    level->quit_this_play = true;
    // Keeps Tick from redrawing the limit while the screen changes.
    limit_runs_ = false;
    LevelFlow::LeaveFor(EScreenAppointStateType_PausedQuit, Runtime().enter_level_id_);
}
