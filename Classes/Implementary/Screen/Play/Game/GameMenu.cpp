/*
 * Sets up the HUD over a level, resets it for each new one and keeps the limit display up to date.
 * InitView binds the nodes that the other methods use unchecked, so it has to run first.
 * RefreshData then clears the last level and leads into the tutorial or the start card, after
 * which StartGame takes over. EnterLevelInfo and ExitLevelInfo open and close the strip and share
 * limit_runs_, by which Tick knows whether to redraw the limit.
 */
#include "Implementary/Screen/Play/Game/GameMenu.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/base/Log.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GameMenu)

void GameMenu::InitView(Node* root) {
    Bind(root, {{"Image_info", strip_},
                {"Image_info/Image_pause", pause_button_},
                {"Image_fee_template", fee_},
                {"Node_ad", ad_wait_}});
    // These need strip_, which the Bind above has just filled.
    BindGoal(strip_);
    BindLimit(strip_);
    BindCombo(root, strip_);
    BindBoosters(root, strip_);
    card_.Bind(root);
    // The names stand in the same order as kPause and kMinigamePause in the header.
    for (const char* name : {"pause", "pause_minigame"})
        BindPopup(root, {.mask = name,
                         .back_keys = {"Button_continue"},
                         .counts = false,
                         .closable = false,
                         .gives_up = false});
    AddTouchListener(pause_button_, [this] { GamePause(); });
    InitBigPartyUI();
}

void GameMenu::InitBigPartyUI() {
    constexpr int kStripTrim = 37, kPauseTrim = 36, kBigPartyLevels = 15;
    const ActivityInfo* party = ActivityManager::GetCurPlayParty();
    if (!party || !party->IsBigParty(kBigPartyLevels) || party->IsSingleRankActivity()) return;
    const StaticActivity* row = party->static_activity();
    // The second round uses a horizontal factor of -1, so one picture trims both sides of the
    // strip as mirror images.
    for (float side : {1.f, -1.f})
        AddSpriteForResId(strip_, row->get_activity_ui_res(kStripTrim), strip_->Size() * Vec2{0.5f, 1},
                          {1.9f, 1}, {side, 1});
    AddSpriteForResId(pause_button_, row->get_activity_ui_res(kPauseTrim), pause_button_->Size() * 0.53f);
}

void GameMenu::RefreshData() {
    PopupView::RefreshData();
    card_.Reset();
    // Left set, this would keep the new level from being paused or left.
    has_left_ = false;
    // CanPause goes by this button's visibility, so hiding it also blocks pausing until GameStart.
    pause_button_->Hide();
    ExitLevelInfo();
    if (!Level().level_info()) return;
    ResetGoal();
    ResetCombo();
    ResetBoosters();
    // The booster icons wait for StartGame, which calls this again with true.
    EnterLevelInfo(false);
    RefreshCurObjective();
    if (Tutors().CheckPlayTutor()) return;  // the tutorial starts the game itself

    // The start card is given these icons to bring in, so they mustn't show before it.
    for (Node* icon : {objective_icon(), limit_icon(), condition_icon()}) icon->Hide();
    DelayTimeFunc(
        Screens().transition_secs(), [this] { StartGameTips([this] { StartGame(false); }); }, editor_root());
}

void GameMenu::StartGameTips(Callback done) {
    // If the level has gone during the delay, the callback is dropped and no game starts.
    if (Level().level_info()) card_.Play({objective_icon(), limit_icon(), condition_icon()}, std::move(done));
}

void GameMenu::AdjustUI() {
    const Vec2 window = Stage::Get().DesignSize();
    const float half = window.x / 2, strip = strip_->Size().x;
    // Counted in the strip's space, taking the strip as centred. A window of 1280 by 720 is wider
    // than 1.55, so its margin is (640 - 490) / 2 = 75, and a strip of 1000 gives 640 + 500 - 75 =
    // 1065. A window of 1024 by 768 keeps a margin of 10.
    const float right = half + strip / 2 - (window.x / window.y > 1.55f ? (half - 490) / 2 : 10);
    pause_button_->SetScale(Level().IsMiniGameLevel() ? 1.2f : 1);
    pause_button_->SetX(right - pause_button_->Size().x / 2);

    // Candy and cake keep to the top, clear of the last guest and their order.
    const Vec2 pause = pause_button_->Position();
    // A width of exactly 1400 counts as one row. With the pause button at (900, 40), candy goes to
    // (808, 40) and cake to (992, 40); in narrower windows they go to (812, -44) and (900, -44).
    const bool in_one_row = window.x >= kOneRowFrom;
    sugar_button()->SetPosition(pause + (in_one_row ? Vec2{-92, 0} : Vec2{-88, -84}));
    cake_button()->SetPosition(pause + (in_one_row ? Vec2{92, 0} : Vec2{0, -84}));
    cakes_node()->SetPosition(cake_button()->Position());
}

void GameMenu::RefreshDataOnScreenSizeChanged(Vec2) {
    AdjustUI();
    // A visible pause button means that the play runs; before that the booster icons aren't due.
    if (Level().level_info() && pause_button_->Visible()) RefreshLevelUsePropIcon();
}

// Steps 4 to 13 are the start and end of each of the first five levels. Open and Close try all of them: only
// the step after the last one reported counts.
void GameMenu::Open() {
    // If step 7 was reported last, 8 counts here and the others are ignored; Close then reports 9.
    for (int step : {12, 10, 8, 6, 4}) User().StepCurGameProgress(step);
}

void GameMenu::Close() {
    for (int step : {13, 11, 9, 7, 5}) User().StepCurGameProgress(step);
    CloseBoosters();
    ExitLevelInfo();
    // Stops the time-out of an interstitial, which would otherwise still fire after closing.
    ad_wait_->StopAllActions();
    PopupView::Close();
}

void GameMenu::Tick(float) {
    if (limit_runs_) UpdateLevelLimitInfo(true);
}

void GameMenu::RefreshLeveInfo() {
    EmptyComboRing();
    HidePropTimer();
    ResetLimit();
    ShowGoal();
}

void GameMenu::UpdateLevelLimitInfo(bool every_frame) {
    if (!Level().level_info()) return;
    const bool timed = Level().GetLevelLimitType() == kLimitDuration;
    // True starts the redrawing in each frame. False keeps it as it was in a timed level and ends
    // it in others, so a single refresh doesn't stop a running clock.
    limit_runs_ = every_frame || (limit_runs_ && timed);
    ShowLimit();
    // Candy is switched off in the last second of a timed level.
    if (timed) EnableCandy(Level().time_left() >= 1);
}

void GameMenu::EnterLevelInfo(bool with_props) {
    strip_->Show();
    RefreshLeveInfo();
    if (with_props) RefreshLevelUsePropIcon();
    UpdateLevelLimitInfo(Level().GetLevelLimitType() == kLimitDuration);
}

void GameMenu::ExitLevelInfo() {
    limit_runs_ = false;
    strip_->Hide();
    StopPropTimer();
}

ImageView* GameMenu::CloneFeeNum(Vec2 place, int amount) {
    // The reference ends with this method. The HUD's root then keeps the copy alive, so the
    // returned pointer is good until the copy is removed.
    const Ref<Node> label = fee_->Clone();
    label->SetName("Image_fee");
    label->SetPosition(place);
    label->Show();
    editor_root()->AddChild(label, 10000);
    auto* image = static_cast<ImageView*>(label.get());
    RefreshImageRes(image, Level().GetLevelCoinRes());
    SetText(Find<Text>(label, "Text_fee"), "+" + std::to_string(amount));
    return image;
}

void GameMenu::TellOverlay(const char* what, int value) {
    if (User().is_dev_) ShowDeveloperCounter(what, value);
}

// Asks only for an existing menu, so it never creates one and gives null without it.
Node* PauseButton() {
    const GameMenu* signs = Views().GetExistGameMenu();
    return signs ? signs->pause_button() : nullptr;
}
