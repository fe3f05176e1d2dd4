/*
 * Offers a level in one of three forms: play, replay, or a further chance for gems or a video. The
 * Enter methods first call Enter, which shows the popup and stores form_, level_ and grade_, then
 * Offer, which lays out one or two buttons, and then bind the presses. In the play and replay
 * forms a press passes EndsWithParty and CheckEnergy before the level starts; the form for cost
 * goes to the economy instead. The presses share the lock buttons_, so a path that ends with the
 * menu still open has to unlock it. Report reads form_ and which buttons are visible, so it needs
 * Enter and Offer to have run.
 */
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentServices.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelRules.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/PopupView.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(GamePlayMenu)

namespace {

constexpr EIncentiveAdPosType kChanceVideo = 11;
constexpr int kCookAni = 26;
constexpr EStringId kPlayWord = 30041, kAgainWord = 30068;

void Caption(Button* button, const std::string& words) {
    ViewTexts::SetText(Find<Text>(button, "Text_words"), words);
}

}  // namespace

void GamePlayMenu::InitView(Node* root) {
    // BindPopup comes first because the later lookups go through panel(). The spin is bound from
    // the root instead, since it is not looked up in the panel.
    BindPopup(root, {.mask = "Panel_play_menu", .closable = false, .gives_up = false});
    Bind(root, {{"Panel_prop", spin_}});
    Bind(panel(), {{"Button_play", play_},
                   {"Button_prop_play", prop_play_},
                   {"Button_prop_play/Image_prop/Image_icon", offer_icon_},
                   {"Button_levelup", level_up_},
                   {"Button_gem_play", gem_play_},
                   {"Button_free_play", free_play_},
                   {"Image_close", close_},
                   {"Image_zillionaire", party_}});
    boosters_ = BoosterRow(GetChild<Node>(panel(), "Image_prop"));
    cook_ = RefreshNpcAni(Find(panel(), "Node_npc"), nullptr, kCookAni);
    // The tag is an index into the timed boosters. The spin reads it to choose its first picture,
    // even if the idle effect has never run on this icon.
    offer_icon_->SetTag(0);
}

void GamePlayMenu::RefreshData() {
    PopupView::RefreshData();
    // A draw that ends in a started level leaves the spin visible. If it stayed so,
    // OnBackKeyPressed would go on swallowing the back key.
    spin_->Hide();
}

void GamePlayMenu::Close() {
    PopupView::Close();
    Boosters().ClearPropsRes();
}

// While the spin shows, the key counts as handled and does nothing, so the menu cannot be closed
// between the draw and the start of the level.
bool GamePlayMenu::OnBackKeyPressed() { return spin_->Visible() || PopupView::OnBackKeyPressed(); }

// --- The three forms

bool GamePlayMenu::Enter(EForm form, LevelInfo* level, int grade, bool reset_boosters, Callback on_close) {
    // Indexed by EForm, so the order has to follow the enum: kReplay, kPropPlay, kForCost.
    static constexpr const char* kOperations[] = {"EnterReplayMenu", "EnterPropPlayMenu",
                                                  "EnterPlayMenuForCost"};
    // Nothing is changed before this test, so a refused call leaves a menu that is already open
    // with its level, form and presses.
    if (!level || IsPopupShown()) return false;
    // A replay leaves the other UI open, and so does kPropPlay during a party. The closing comes
    // before ShowPopup, or it could take this menu down as well.
    if (form == kForCost || (form == kPropPlay && !ActivityManager::IsCurPlayParty()))
        CurrentScreen()->CloseAllUI();
    if (!ShowPopup(kOperations[form])) return false;
    // Stored before any press is bound, because Report and Start read these members and not the
    // arguments.
    form_ = form;
    level_ = level;
    grade_ = grade;
    // The cook made in InitView is passed back in, so its animation is set again on the same
    // skeleton.
    RefreshNpcAni(nullptr, cook_, kCookAni);
    RefreshPlayMenu(level, grade, reset_boosters);
    for (Button* play : {play_, prop_play_})
        Caption(play, Texts().str(form == kReplay ? kAgainWord : kPlayWord));
    Caption(gem_play_, LevelList::GetExtraLevelChanceCostStr());
    buttons_.Unlock();
    buttons_.OnPress(close_, [this, on_close = std::move(on_close)] {
        Report(kClose);
        ExitPlayMenu(on_close);
    });
    return true;
}

// Shows one button in the middle, or two side by side.
void GamePlayMenu::Offer(Button* first, Button* second) {
    // `first` must not be null, but `second` may be: a null matches none of the five buttons.
    // Offer(play_, nullptr) thus leaves play_ alone in the middle, while Offer(play_, prop_play_)
    // puts them left and right.
    for (Button* button : {play_, prop_play_, level_up_, gem_play_, free_play_})
        button->SetVisible(button == first || button == second);
    first->SetPosition(Find(panel(), second ? "Node_btn_left_pos" : "Node_btn_middle_pos")->Position());
    if (second) second->SetPosition(Find(panel(), "Node_btn_right_pos")->Position());
    PopIn({first, second}, close_);
    if (second == prop_play_ || second == free_play_) Animations().UIBtnIdle(Find(second, "Image_icon"));
    if (second == prop_play_) EffectRandomPropLevelIdle(offer_icon_);
}

bool GamePlayMenu::EnterPropPlayMenu(LevelInfo* level, int grade, Callback on_close, bool reset_boosters,
                                     bool skip_energy) {
    if (!Enter(kPropPlay, level, grade, reset_boosters, std::move(on_close))) return false;
    // Without a video to offer, prop_play_ stays hidden. Its press is bound all the same, which
    // does no harm to a hidden button.
    Offer(play_, User().CheckLevelPropVideo(false) ? prop_play_ : nullptr);
    buttons_.OnPress(play_, [=, this] {
        // When EndsWithParty returns true it has taken over the press and unlocks the buttons
        // itself, so nothing more may happen here.
        if (!EndsWithParty()) CheckEnergy([this] { Start(kPlay, play_); }, Unlocking(), skip_energy);
    });
    buttons_.OnPress(prop_play_, [=, this] {
        if (EndsWithParty()) return;
        // The level is passed by reference and kept as a pointer until the spin is over, so it has
        // to outlive the video. The report waits until then too, and is not sent if the player
        // gives up the video.
        StartWithVideoBooster(
            *level, [this] { Report(kPlayWithBooster); }, skip_energy);
    });
    return true;
}

bool GamePlayMenu::EnterReplayMenu(LevelInfo* level, int grade, Callback shown) {
    if (!Enter(kReplay, level, grade, true, GameResult::FailedBack)) return false;
    const bool with_video = Runtime().CanFreePropLevel(level);
    // With a promotion and a video on offer there is no room for play_, so the video button takes
    // its place for 3 or 15 seconds and then gives way to it. That is why play_ is bound below
    // even when it starts hidden.
    if (GameResult::CanPromote()) {
        Offer(level_up_, with_video ? prop_play_ : play_);
        if (with_video) CountOfferDown(Channel().IsChinaChannel() ? 3 : 15);
    } else {
        Offer(play_, with_video ? prop_play_ : nullptr);
    }
    // The delay hangs on the menu's root node and not on a button, so stopping the countdown does
    // not cancel `shown`.
    if (shown) DelayTimeFunc(0.2f, std::move(shown), editor_root());

    // The offer of energy lies over the menu, which the player sees again when the offer is closed.
    buttons_.OnPress(play_, [this] {
        if (!EndsWithParty()) CheckEnergy([this] { Report(kPlay), GameResult::Replay(); }, Unlocking());
    });
    buttons_.OnPress(prop_play_, [this] {
        if (EndsWithParty()) return;
        DrawBoosterForVideo([this] { Report(kPlayWithBooster), GameResult::Replay(); });
    });
    buttons_.OnPress(level_up_, [this] {
        Report(kLevelUp);
        LevelFlow::AfterClick(level_up_,
                              LevelFlow::WhileAlive(this, [this] { ExitPlayMenu(GameResult::Promote); }));
    });
    return true;
}

// Calls itself once a second: from 3 the caption shows 3, 2 and 1, and the call with 0 puts play_
// where prop_play_ stood. Zero or less makes the swap at once.
void GamePlayMenu::CountOfferDown(int secs) {
    if (secs <= 0) {
        play_->SetPosition(prop_play_->Position());
        play_->Show();
        prop_play_->Hide();
        Animations().UIBtnEaseIn(play_, 0);
        return;
    }
    Caption(prop_play_, Texts().str(kAgainWord) + "\n( " + std::to_string(secs) +
                            Texts().str(TextId::kSecondsSign) + " )");
    Node* words = Find(prop_play_, "Text_words");
    // The timer lives on the caption's node. Stopping it first keeps a single countdown running,
    // and ExitPlayMenu uses the same node to end it.
    words->StopAllActions();
    DelayTimeFunc(
        1, [this, secs] { CountOfferDown(secs - 1); }, words);
}

bool GamePlayMenu::EnterPlayMenuForCost(LevelInfo* level, int grade, Callback on_close) {
    if (!Enter(kForCost, level, grade, true, std::move(on_close))) return false;
    Offer(gem_play_, User().CheckLevelChanceVideo(false) ? free_play_ : nullptr);
    buttons_.OnPress(gem_play_, [this] {
        // False means that the purchase did not get under way, so the buttons are unlocked here.
        if (!Economy().GetExtraPartyLevelChanceForBuy([this] { Start(kPlayForGems, gem_play_); }, {}))
            buttons_.Unlock();
    });
    buttons_.OnPress(free_play_, [this] {
        // WhileOpen ties the start to this menu, as the video may end after it has closed. No
        // button is passed on, so StartLevel does not lock the UI.
        Economy().GetExtraPartyLevelChanceForFree(WhileOpen([this] { Start(kPlayForVideo, nullptr); }),
                                                  Unlocking());
    });
    return true;
}

void GamePlayMenu::ExitPlayMenu(Callback done) {
    BoosterRow::Release();
    // Ends the countdown of a replay, which would otherwise swap the buttons while the menu is
    // hiding.
    Find(prop_play_, "Text_words")->StopAllActions();
    HidePopup([done = std::move(done)] {
        // `done` runs first once the popup is hidden, before the chapter UI is handled.
        Run(done);
        Runtime().HandleAllChapterUIShow();
        ShowWaitingJigsaw();
    });
}

// --- What it tells

void GamePlayMenu::RefreshPlayMenu(LevelInfo* level, int grade, bool reset_boosters) {
    SetText(GetChild<Text>(panel(), "Image_title/Text_words"), LevelFlow::LevelName(*level));
    ShowLevelRules(Find(panel(), "Node_level"), *level, grade);
    boosters_.Refresh(reset_boosters);
    RefreshPartyBox();
}

void GamePlayMenu::RefreshPartyBox() {
    const ActivityInfo* party = ActivityManager::GetCurPlayParty(ActivityKinds::kOwnScreenParties);
    const bool dice = party && party->Is(ActivityType::kDiceParty);
    // No party means no box. A dice party also loses its box once the final reward is taken,
    // whereas other parties keep theirs.
    party_->SetVisible(party && !(dice && party->IsGotFinalReward()));
    if (!party_->Visible()) return;
    const StaticActivity& row = *party->static_activity();
    auto* bar = Find<LoadingBar>(party_, "LoadingBar_zillionaire");
    SetText(Find<Text>(party_, "Text_process"), party->GetCurProgressStr());
    bar->SetPercent(party->GetProgressRealPercent());
    constexpr EActivityResIndex kBox = 42, kFill = 43;
    RefreshImageResId(party_, row.get_activity_ui_res(kBox));
    RefreshBarResId(bar, row.get_activity_ui_res(kFill));
    for (const auto& [name, picture] :
         {std::pair{"Image_icon", 31}, {"Image_icon2", 13}, {"Image_icon3", 19}})
        RefreshImageResId(Find<ImageView>(party_, name), row.get_activity_ui_res(picture));
    // These two pictures belong to the dice party, so they are hidden again in case an earlier one
    // left them visible.
    for (const char* name : {"Image_icon2", "Image_icon3"}) Find(party_, name)->SetVisible(dice);
}

// --- Into the level

Callback GamePlayMenu::Unlocking() {
    return LevelFlow::WhileAlive(this, [this] { buttons_.Unlock(); });
}

// With energy, or with `skip`, `go_on` runs before this returns. Without it the matching offer
// opens, and if that fails `cancelled` runs at once, so callers must be ready for either callback
// during the call. No energy is taken here.
bool GamePlayMenu::CheckEnergy(Callback go_on, Callback cancelled, bool skip) {
    const PlayerInfo& player = Player();
    const bool of_party = ActivityManager::IsCurPlayActivityEnergyParty();
    const bool has_energy = skip || (of_party ? player.HasActivityEnergy() : player.HasEnergy());
    if (has_energy)
        Run(go_on);
    else if (!(of_party ? OpenPartyEnergy : OpenEnergy)(LevelFlow::WhileAlive(this, go_on),
                                                        LevelFlow::WhileAlive(this, cancelled)))
        Run(cancelled);
    return has_energy;
}

bool GamePlayMenu::EndsWithParty() {
    const ActivityInfo* party = ActivityManager::GetCurPlayParty();
    // A party counts as over when it is not running or its time is out. An extra chance is exempt,
    // since it is played after the end.
    if (!party || ActivityManager::IsCurPlayPartyExtraChance() || (party->IsRunning() && !party->IsTimeOut()))
        return false;
    EconomyScreens::Say(TextId::kPartyIsOver, LevelFlow::WhileAlive(this, [this] {
                            // Unlocked first so that the press on close_ gets through. Using the
                            // button keeps one way out: the closing is reported and the form's
                            // `on_close` runs.
                            buttons_.Unlock();
                            close_->Press();
                        }));
    return true;
}

void GamePlayMenu::Start(EChoice choice, Button* pressed) {
    Report(choice);
    buttons_.Unlock();  // the level may refuse to start
    StartLevel(level_, pressed);
}

void GamePlayMenu::StartLevel(const LevelInfo* level, Widget* pressed) {
    // GoToLevel takes no argument, so the level has to be selected beforehand.
    Runtime().SelectLevel(level);
    // Locked from the press until the level is entered, so no second press can come in between.
    // The name must match the one in UnlockUi.
    if (pressed) CurrentScreen()->LockUi("GamePlayMenu::StartLevel");
    LevelFlow::AfterClick(pressed, [] {
        CurrentScreen()->UnlockUi("GamePlayMenu::StartLevel");
        Runtime().GoToLevel();
    });
}

void GamePlayMenu::StartWithVideoBooster(const LevelInfo& level, Callback before_start, bool skip_energy) {
    // Asked before the video, so the player does not watch one for a level that cannot be opened
    // yet.
    if (!ContentServices::Get().HaveBundleOrFetch(level.static_level()->chapter_id(), true))
        return buttons_.Unlock();
    const auto start = [level = &level, before_start = std::move(before_start)] {
        Run(before_start);
        StartLevel(level, nullptr);
    };
    DrawBoosterForVideo(start, skip_energy);
}

void GamePlayMenu::Report(EChoice choice) const {
    Growth().Report(FeatureId::kFreeProp, {{ParamId::kChapter, level_->static_level()->chapter_id()},
                                           {ParamId::kLevel, level_->GetLevelId()},
                                           {ParamId::kGrade, LevelInfo::LevelGrade2FeatureParamIndex(grade_)},
                                           {ParamId::kFreePropAction, choice},
                                           {ParamId::kFreePropMenu, form_}});
    // After these two choices a video was watched. After any other, a visible video button counts
    // as passed over: pressing play_ beside prop_play_ reports kBoosterVideo, and closing the form
    // for cost with free_play_ visible reports kChanceVideo. Call this while the buttons are still
    // as offered.
    if (choice == kPlayWithBooster || choice == kPlayForVideo) return;
    if (prop_play_->Visible()) ReportVideoPassedOver(kBoosterVideo);
    if (free_play_->Visible()) ReportVideoPassedOver(kChanceVideo);
}
