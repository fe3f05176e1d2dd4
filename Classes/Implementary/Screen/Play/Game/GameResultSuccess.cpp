// Shows the result of a won level, and leads from there to the map.
#include "Implementary/Screen/Play/Game/GameResult.h"

#include "Core/Names/TutorIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/Play/Result/ResultEvents.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// Stars up to `count` are full and the rest empty: a count of 2 fills stars 1 and 2, and a count
// of 0 leaves the whole row empty.
void ShowStars(Node* board, int count) {
    for (int star = 1; star <= LevelState::kTopGrade; ++star)
        WidgetLookup::GetChild<ImageView>(board, "Image_title/Node_stars/Image_star" + std::to_string(star))
            ->SetFile(star <= count ? "ui/star-full.png" : "ui/star-empty.png");
}

// The dial, if this level's key has earned a turn of it, else null.
ActivityInfo* DialToTurn() {
    // `dial` is tested first because the later conditions call methods on it. The key must come
    // from this very play, so a turn left over from an earlier level doesn't bring up the dial
    // here. The last test keeps a dial without a menu from being returned.
    ActivityInfo* dial = Events().GetProgressActivity(ActivityType::kOvercomeDial);
    const bool due = dial && Level().level_info()->key_got_this_play && dial->HasDialTurn();
    return due && ActivityMenus::Has(dial) ? dial : nullptr;
}

}  // namespace

// May run before the level has booked the win: what depends on that is read in the later stages.
void GameResult::EnterResultSuccess() {
    const LevelInfo* level = Level().level_info();
    // If a result shows already, a second call stops here, before it could bind the buttons again
    // or report the win twice.
    if (!level || IsShowResult()) return;
    Widget* board = panel(kWon);
    Platform().SetCrashlyStringValue("EnterView", "GameResult EnterResultSuccess");
    constexpr float kUntilBonusesShow = 2;
    Tutors().CheckTutor(TutorId::kChinaComboResult, {.delay = kUntilBonusesShow});

    shows_streak_ = is_leaving_ = false;
    streak_unshared_ = true;
    // These start hidden because they come in later or only under conditions: the name plate after
    // one second, the buttons in ShowButtons.
    for (Node* node : std::initializer_list<Node*>{continue_, double_, share_, streak_,
                                                   Find(board, "Node_gift"), Find(board, "Image_name")})
        node->Hide();
    GetChild<Node>(board, "Panel_activity_btn_container/Node_dynamic_gift")->Hide();
    SetText(GetChild<Text>(board, "Image_name/Text_name"), level->GetLevelTitle());
    // Hard levels are graded by the marks reached, others by the type of progress in this play.
    ShowStars(board, level->IsHardLevel() ? Level().marks_reached() : Level().GetCurLevelPlayProgressType());
    sums_.Begin();
    show_.Play();

    buttons_.Unlock();
    buttons_.OnPress(continue_, [this] { AskToContinue(); });
    buttons_.OnPress(double_, [this] { DoubleReward(); });
    buttons_.OnPress(share_, [this] { ShareReward(); });
    // The streak counts as shared from the press on, whatever comes of it, so LeaveAfterShares
    // won't ask for it again. If ShareStreak returns false, `unlock` is run here, so that the
    // buttons can be used again in that case too.
    buttons_.OnPress(streak_, [this] {
        streak_unshared_ = false;
        const Callback unlock = LevelFlow::WhileAlive(this, [this] { buttons_.Unlock(); });
        if (!ShareStreak(PlayerLists::GetLevelList()->mainline_win_streak, true, unlock)) unlock();
    });
    // A tap beside the board stands for the continue button, but only while RefreshSuccessBtn has
    // enabled it.
    AddTouchListenerNormal(
        mask(kWon), [this] { takes_taps_ && continue_->Press(); }, false, kNoSound);

    LevelFlow::ReportWin();

    // All delays count from this call, not from the stage before: the event progress comes at 2
    // seconds and the buttons at 2.5, so half a second lies between them.
    const auto at = [this](float secs, Callback stage) {
        DelayTimeFunc(secs, std::move(stage), editor_root());
    };
    at(1, [this, board] {
        Find(board, "Image_name")->Show();
        AchieventAction();
    });
    at(1.2f, [board] { ShowCollectedItems(board); });
    at(1.3f, [this] { sums_.ShowBonuses(); });
    at(2, [board] { ShowEventProgress(board, Level().flowers_before_win()); });
    at(2.5f, [this] { ShowButtons(); });
}

// On purpose: after an interstitial ad this runs before EnterResultSuccess, which hides the streak's bubble.
void GameResult::RefreshResultData() {
    constexpr EStringId kWinsInARow = 30434;
    const LevelList& levels = *PlayerLists::GetLevelList();
    SetText(GetChild<Text>(streak_, "Image_qipao_bg/Text_qipao_tips"),
            Texts().sign_str(kWinsInARow, levels.mainline_win_streak));
    const bool in_china = Channel().IsChinaChannel() || User().IsCnAreaUser();
    // Within China, by channel or by the user's area, the sharing flag must be set as well;
    // elsewhere the open streak is enough. ShowButtons reads the result, and EnterResultSuccess
    // clears it, so a refresh counts for the streak button only if it runs between the two.
    shows_streak_ = levels.IsOpenStreakSuccessShare() && (!in_china || User().is_enable_share_to_wechat_);
}

void GameResult::ShowButtons() {
    if (shows_streak_) {
        streak_->Show();
        Animations().UIRewardBtnEaseIn(streak_, 0.3f);
    }
    EndDoubling();
    // Hard levels get no offer. Whether `double_` is visible serves later as the record of an open
    // offer: AskToContinue and ReportDeclinedDoubling both go by it.
    if (!Level().IsHardLevel() && User().CheckLevelRewardVideo(true)) OfferDoubling(double_);
    PopIn({continue_, double_});
}

// Sets the button and the flag for taps on the mask together; otherwise a tap beside the board
// could press a disabled button.
void GameResult::RefreshSuccessBtn(bool enabled) {
    takes_taps_ = enabled;
    continue_->SetEnabled(enabled);
}

void GameResult::AskToContinue() {
    sums_.Skip();
    // The usual way out. It is used if no dial is due, and also if the dial's menu can't be
    // opened.
    const Callback leave = LevelFlow::WhileAlive(this, [this] { Continue(); });
    if (ActivityInfo* dial = DialToTurn()) {
        if (dial->progress_shown() != dial->progress()) dial->OvercomeDialSynData();
        // If the doubling is still on offer, the player comes back to this board.
        const Callback closed =
            LevelFlow::WhileAlive(this, [this] { double_->Visible() ? buttons_.Unlock() : Continue(); });
        // Once the menu is open, `closed` decides how things go on, so the click effect and
        // `leave` are skipped. If it doesn't open, control falls through to them and the player
        // isn't stuck.
        if (ActivityMenus::Open({.reason = ActivityReason::Won, .activity = dial, .then = {closed}})) return;
    }
    LevelFlow::AfterClick(continue_, leave);
}

// Locks the buttons first, so that no further press interferes while the board goes. The questions
// about sharing wait until the popup is hidden.
void GameResult::Continue() {
    is_leaving_ = true;
    buttons_.Lock();
    ReportDeclinedDoubling();
    HidePopup([this] { LeaveAfterShares(); }, kWon);
    ActivityManager::ExitPropLevelsActivityInfo({});
}

void GameResult::LeaveAfterShares() {
    const LevelList& levels = *PlayerLists::GetLevelList();
    // The same callback may be handed to a share and also be run at the end of this method. Once
    // keeps LeaveFor, which exits the level and loads the map, from running twice.
    const Callback leave =
        Once([] { LevelFlow::LeaveFor(EScreenAppointStateType_WonContinue, Runtime().enter_level_id_); });
    bool asks = false;
    // At most one share is asked for, and the streak takes precedence. If the streak was shared by
    // its button already, the first branch fails and the card for a close call still gets its
    // chance.
    if (SocialShares().IsOpenChinaShare() && levels.IsContinuousSuccessShare() && streak_unshared_)
        asks = ShareStreak(levels.mainline_win_streak, false, leave);
    else if (SocialShares().IsOpenChinaShare() && levels.IsSuccessTimeLevelShare())
        asks = ShareCard(kCloseCallCard, [leave] {
            SocialShares().ResetTimeLevelShareTime();
            leave();
        });
    // No share has taken over the callback, so the player leaves straight away.
    if (!asks) leave();
}

// The short way out: it asks for no share, doesn't wait for the board to hide, and arrives with
// WonQuit and no level id, where Continue ends in WonContinue with the id.
void GameResult::SuccessBack() {
    ReportDeclinedDoubling();
    LevelFlow::LeaveFor(EScreenAppointStateType_WonQuit);
}

// Both ways out, Continue and SuccessBack, call this. A doubling that is still visible then was
// offered but not taken; a hidden one is not reported.
void GameResult::ReportDeclinedDoubling() const {
    if (double_->Visible()) ReportVideoPassedOver(kDoublingVideo);
}
