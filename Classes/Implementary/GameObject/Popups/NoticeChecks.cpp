// Opens notices and questions that are due, such as mail, a new version or the request for a rating.
#include "Core/Names/TextIds.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"

#include "Core/Once.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Social/EmailList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"
#include "Implementary/Data/Dynamic/System/Social/ResOperateList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Player/PushMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/StorageInterface.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/base/Settings.h"

namespace {

// Puts all news into the mailbox. Returns whether it should open: not for the letters that greet a new
// player, which would come between the first tutorials.
bool GatherMail() {
    // Stays alive until the function returns, so it spans both lists being marked as read and the
    // reward check.
    Settings::Batch one_write;
    MailManager& box = *MailManager::SharedMailManager();
    // Fetched before the marking below. The return value asks this result again, not the list,
    // which has no unread items left by then.
    const auto corrections = PlayerLists::GetResOperateList()->GetAllUnreadedItems();
    box.SetOperateEmailInfos(corrections);
    if (!corrections.empty()) PlayerLists::GetResOperateList()->MarkAllReaded();
    // Taken before the letters are fetched and marked, so it describes the player's state before
    // this call.
    const bool greets = !PlayerLists::GetEmailList()->HasDeliveredAny();
    std::vector<const StaticEmail*> letters;
    PlayerLists::GetEmailList()->GetAllUnreaded(letters);
    box.SetLocalEmailInfos(letters);
    if (!letters.empty()) PlayerLists::GetEmailList()->MarkAllReaded();
    // Copied before CheckRewards runs, so the mailbox and the return value both work with the
    // rewards as they stood here.
    const auto rewards = OperationRewards().rewards();
    box.SetOperationRewardEmailInfos(rewards);
    OperationRewards().CheckRewards();
    // The HUD may not exist yet. The mailbox is filled all the same, and only the button's refresh
    // is skipped.
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshEmailBtn();
    // With two first letters and nothing else this is false, though both letters are already in
    // the box and marked. One correction or reward beside them makes it true.
    return !corrections.empty() || (!letters.empty() && !greets) || !rewards.empty();
}

// Shared by the subscription pop-up and the HUD button's question. CanShowVipDayInfo has its own
// shorter test, which doesn't leave out the Amazon channel.
bool SellsSubscriptions() {
    return !User().IsWin10Channel() && !User().IsNoPurchaseVersionInCN() && !Channel().IsAmazonChannel();
}

}  // namespace

// Tells the player about a settings fault. Once unsaved_shown_ is set, later calls return false
// without fetching a view.
bool MenuPopManager::CheckUnsavedProgress(const Callback& close) {
    constexpr EStringId kNotSaved = 94;
    MsgBoxView* box = unsaved_shown_ || Settings::Get().fault() == Settings::Fault::None
                          ? nullptr
                          : Views().GetMsgBoxView();
    // The flag is still unset here, so a missing view leaves the message due for the next call.
    if (!box) return false;
    unsaved_shown_ = true;
    // Both answers run the same continuation, so the caller goes on whichever way the box is left.
    box->EnterMsgWithOk(kNotSaved, {.ok = close, .close = close});
    return true;
}

// Offers the update. Unlike CheckUnsavedProgress, it sets its flag before testing the box, so a
// store with its own prompt is asked about once and then left alone.
bool MenuPopManager::CheckNewVersion(const Callback& close) {
    if (new_version_shown_ || !User().HasNewVersion()) return false;
    MsgBoxView* box =
        Channel().IsTaptapChannel() ? nullptr : Views().GetMsgBoxView();  // that store shows its own prompt
    new_version_shown_ = true;
    if (!box) return false;
    // Holds its own copy of close because it runs after this method has returned. The update is
    // started first, then the caller goes on.
    const auto update = [close] {
        Platform().UpdateAppVersion();
        Run(close);
    };
    const ChannelInterface& store = Channel();
    // For these channels the text depends on the download: while CheckDownloadSuccess is false the
    // message is kUpdateInStore, afterwards kNewVersion. Other channels get kNewVersion without
    // that question.
    const bool downloads = store.IsDouyinChannel() || store.IsToutiaoChannel() ||
                           store.IsToutiaoReyunChannel() || store.IsKuaishouChannel();
    // A big version takes precedence and opens the update menu, which gets no text from here.
    if (User().HasNewBigVersion())
        box->EnterUpdateMenu(update, close);
    else
        box->EnterMsgWithOk(
            downloads && !Platform().CheckDownloadSuccess() ? TextId::kUpdateInStore : TextId::kNewVersion,
            {.ok = update, .close = close, .npc = MsgNpc::Waves, .mask_is_ok = false});
    return true;
}

// Shows the welcomes that are due, one after the other, in a fixed order. With a new version and a
// comeback reward both due, the first call opens NewVersion, its closing asks again and opens
// Comeback, and the closing after that tries the churn gift or runs close.
bool MenuPopManager::CheckWelcomeMenu(const Callback& close, bool with_pc_tips) {
    // Asks this method again from the top, so a welcome must no longer be due by the time it
    // closes, or it would open again. It captures this, so the manager has to outlive the open
    // view.
    const auto then_the_next = [=, this] {
        if (!CheckWelcomeMenu(close, with_pc_tips)) Run(close);
    };
    if (User().HasVersionUpdateWelcome()) return OpenWelcome(EUIWelcomeType::NewVersion, then_the_next);
    // Gets close itself rather than then_the_next, so no further welcome follows the note in this
    // round.
    if (with_pc_tips && HasWin32GooglePCTips()) return OpenWelcome(EUIWelcomeType::PcNote, close);
    if (HasActiveRewardWelcome()) return OpenWelcome(EUIWelcomeType::Comeback, then_the_next);
    // The churn gift comes last and ends the round. If it isn't due either, false tells
    // then_the_next to run close.
    return CheckChurnGiftMenu(close);
}

bool MenuPopManager::CheckChurnGiftMenu(const Callback& close) {
    return HasChurnGift() && OpenWelcome(EUIWelcomeType::Churn, close);
}

// Covers the welcomes that depend on the player's data. The PC note isn't among them, so
// CheckWelcomeMenu may open something even when this is false.
bool MenuPopManager::HasWelcome() const {
    return User().HasVersionUpdateWelcome() || HasActiveRewardWelcome() || HasChurnGift();
}
bool MenuPopManager::HasActiveRewardWelcome() const { return User().GetCurActiveRewardData() != nullptr; }
bool MenuPopManager::HasChurnGift() const { return User().CanGetChurnGift(); }

bool MenuPopManager::HasWin32GooglePCTips() const {
    // A missing record reads as false, so the tips count as due until true is stored under this
    // key. Nothing is written here.
    return Channel().IsWin32GooglePlayChannel() &&
           !RecordInterface::SharedRecordInterface()->GetBool("googlePCTips", false);
}

bool MenuPopManager::CheckEmailMenu(const Callback& close) {
    // Runs before HasNewPurchase is asked below, so that purchases mailed here can be taken into
    // account.
    Economy().MailMissedPurchases();
    // GatherMail stands on the left so that it runs on each call. Its news is in the mailbox even
    // if the menu then stays closed.
    return (GatherMail() || MailManager::SharedMailManager()->HasNewPurchase()) && OpenMail(close);
}

bool MenuPopManager::CanShowDaySign(bool pop_is_due) const {
    // With pop_is_due false this only asks whether a sign-in is open today; with true,
    // CheckDaySignPop must agree as well.
    return SignInWeek().CheckCurDaySign() && (!pop_is_due || DaySignList::CheckDaySignPop());
}

bool MenuPopManager::CheckDaySignPop(const Callback& close) {
    // Either reason is enough: the daily sign-in, or what the long-term list reports.
    const bool due = CanShowDaySign(true) || SignInMilestones().noGetRewardInfo();
    if (!due || !OpenSignIn(close)) return false;
    // Reached only after the view has opened, so a failed opening isn't recorded as a pop-up.
    DaySignList::HandleDaySignPop();
    return true;
}

bool MenuPopManager::CanShowVipDayInfo() const {
    return !User().IsWin10Channel() && !User().IsNoPurchaseVersionInCN() &&
           PlayerLists::GetVipDaySignInfo()->GetCurSubActive();
}

bool MenuPopManager::IsPlayerFulfilLevelUp() const {
    // The feature switch comes first; while it is off, the runtime isn't asked.
    return User().is_enable_player_level_ && Runtime().IsPlayerFulfilLevelUp();
}
bool MenuPopManager::CheckPlayerLevelUp(const Callback& close) {
    return IsPlayerFulfilLevelUp() && OpenPlayerLevelUp(close);
}
bool MenuPopManager::CheckChapterWorkTips(const Callback& close) { return OpenChapterWorkTips(close); }

// --- Prompts

bool MenuPopManager::CanShowPush() const {
    return !Platform().IsUserNotificationEnable() && User().CanPopPush();
}

bool MenuPopManager::CheckPushMenu(const Callback& close) {
    // The view is fetched only if the request is due. A missing view and a refusal by
    // EnterPushMenu both give false.
    PushMenuView* view = CanShowPush() ? Views().GetPushMenuView() : nullptr;
    return view && view->EnterPushMenu(close);
}

bool MenuPopManager::CanShowFacebookFollow() const {
    return User().CheckFacebookFollowMenu() && User().CanTriggeFacebookMenu(false);
}

bool MenuPopManager::CheckFacebookFollowMenu(const Callback& close) {
    // The trigger and the flag below are set only once the menu is open, so a failed opening
    // leaves the question as it was.
    if (!CanShowFacebookFollow() || !OpenFollow(close)) return false;
    User().TriggerFacebookMenu();
    User().is_facebook_follow_shown_ = true;
    return true;
}

bool MenuPopManager::CanShowRate() const {
    if (!User().CanPopRate()) return false;
    // Outside Amazon the guide switch decides alone. On Amazon that switch is ignored and one of
    // the two purchase conditions must hold instead.
    if (!Channel().IsAmazonChannel()) return User().is_enable_app_rate_guide_;
    return User().CanPopRateAfter48HourFristPurchase() || User().CanPopRateAfter50DollarPurchase();
}

bool MenuPopManager::CheckFeedbackTipsMenu(const Callback& close) {
    // Rests on the same condition as CheckRateMenu, so both are due at the same time and the
    // caller's choice decides which view opens.
    return CanShowRate() && OpenFeedback(close);
}
bool MenuPopManager::CheckRateMenu(const Callback& close) { return CanShowRate() && OpenRating(close); }

bool MenuPopManager::CanShowSharePhotoMenu() const {
    UserInfo& user = User();
    // The || binds before the ?:, so a China channel or a player from that area is enough for the
    // first branch. There one of the two switches suffices; for others only the global switch
    // counts.
    const bool can_share = Channel().IsChinaChannel() || user.IsCnAreaUser()
                               ? user.is_enable_share_to_wechat_ || user.is_enable_share_to_weibo_
                               : user.is_enable_global_share_;
    return can_share && !Channel().IsGooglePCChannel() && !Channel().IsWin32GooglePlayChannel() &&
           user.IsTimeToSharePhoto();
}

bool MenuPopManager::CheckSharePhotoInfo(const Callback& close) {
    // The share time is reset when the view is left, not when it opens, and before close runs, so
    // whatever close asks next sees the new time.
    return CanShowSharePhotoMenu() && ShareStreak(User().GetGamePlayingHour(), false, Once([close] {
                                                      User().ResetSharePhototTime();
                                                      Run(close);
                                                  }));
}

bool MenuPopManager::CanShowMenuGuildPopView() const {
    // The plain switches and the connection come before the level check. A player without an
    // account ID or with a guild is turned away before Guilds() is asked.
    return User().IsEnableGuild() && Platform().IsInternetConnected() &&
           !Accounts().GetOstrelUserID().empty() && !User().is_guild_joined_ &&
           Guilds().CanOpenGuildByCheckLevel();
}

bool MenuPopManager::CheckGuildPopMenu(const Callback& close) {
    return CanShowMenuGuildPopView() && OpenGuildInvitation(close);
}

bool MenuPopManager::CheckSocialMenuPop(const Callback& close) {
    return Friends().CheckSendRequestToFriend() && OpenFriends(close);
}

bool MenuPopManager::CanPopSubcribeMenu() const {
    // Stricter about channels than the button's question below, which has no test for China
    // channels.
    return SellsSubscriptions() && !Channel().IsChinaChannel() &&
           PlayerInfo::CanTriggerSubscribeMenuPop(true);
}

bool MenuPopManager::CheckIsNewSubcribeUser() const {
    // The limit itself is excluded: with a limit of 3 days, counts 0 to 2 are new and 3 is not.
    return User().subscribe_menu_show_days_ < User().GetNewSubcriptionUserShowDay();
}

bool MenuPopManager::CanShowSubcribeMenuForBtn() const {
    const PurchaseList& purchases = Purchases();
    return SellsSubscriptions() && !purchases.IsVip() && purchases.IsNewUserForSub() &&
           !purchases.IsSubscribePoped();
}

// --- Mini games

bool MenuPopManager::CheckNewMiniChapter(const Callback& close) {
    if (!PlayerLists::GetMapList()->CheckNewMiniChapter()) return false;
    // Looks the chapter up again when the player answers, instead of keeping a pointer from when
    // the tip opened. It marks the level and returns it, or null if there is no such chapter or
    // level by then.
    const auto seen = [] {
        const ChapterInfo* chapter = PlayerLists::GetMapList()->GetNewMiniChapter();
        LevelInfo* level = chapter ? chapter->GetMiniChapterLevel(true) : nullptr;
        if (level) level->TriggerNewGrade();
        return level;
    };
    const auto play = [seen, close] {
        const LevelInfo* level = seen();
        // Without a level there is nowhere to go, so the caller goes on. Otherwise the game leaves
        // for the level and close isn't run.
        if (!level) return Run(close);
        Runtime().SelectLevel(level);
        Runtime().GoToMiniLevel();
    };
    // Closing the tip marks the level too, so both answers count as having seen it. The comma
    // keeps the marking ahead of close.
    return OpenMinigameTip(kMiniCookingTip, false, play, [seen, close] { seen(), Run(close); });
}

bool MenuPopManager::CheckNewMiniEscape(const Callback& close) {
    MiniEscapeList& puzzles = EscapeStages();
    // Whether tips may be shown is asked first; if not, the puzzle list isn't searched.
    const auto* puzzle = Runtime().CanShowMinGameTip() ? puzzles.GetNewEscapeChapter() : nullptr;
    if (!puzzle || !OpenMinigameTip(
                       kMiniEscapeTip, false, [] { Runtime().GoToMiniEscapeLevel(); }, close))
        return false;
    // Noted as soon as the tip is open, whereas the mini chapter above is marked only when the
    // player answers.
    puzzles.SetTiped(puzzle->static_mini_escape()->id());
    return true;
}

// --- What happened outside this run

bool MenuPopManager::CheckDatabaseDiscoverResult() {
    // Has no close to run: the result is whatever the selector returns, and its second call-back
    // leads back to the homepage.
    return Records().is_database_state_discoverdata() && StorageInterface::IsOstrelCloudEnabled() &&
           GameRecordSelector::SharedInstance()->SelectSDKOnlineAndLocal({},
                                                                         [] { Accounts().BackToHomepage(); });
}

bool MenuPopManager::CheckFirstLevelTaskkillerMenu(const Callback& close) {
    enum { kInterrupted = 1, kTold = 2 };
    MsgBoxView* box = User().level_task_killer_ == kInterrupted ? Views().GetMsgBoxView() : nullptr;
    if (!box) return false;
    // Moves the state from 1 to 2, so the next call finds no kInterrupted and stays silent.
    // Without a box the state remains 1 and the message is still due.
    User().UpdateLevelTaskkiller(kTold);
    box->EnterLevelTaskkillerMenu(close);
    return true;
}

// Always false: the answers come later, and the next pop-up doesn't wait for them.
bool MenuPopManager::CheckClipboardContent(const Callback& close) {
    if (!ChannelInterface::IsIosChannel()) return false;
    Platform().GetStringFromClipboard([close](std::string code) {
        // Both comparisons use the text as copied, before its spaces go. These early exits leave
        // close alone, as the caller has already gone on.
        if (code.empty() || code == Accounts().GetOstrelUserID()) return;
        // Only the space character goes: "AB 12" is queried as "AB12".
        std::erase(code, ' ');
        const auto known = [close](const std::string& first, const std::string& second,
                                   const std::string& third) {
            // Fetched when the answer arrives, which may be long after this check has returned.
            MsgBoxView* box = Views().GetMsgBoxView();
            box ? box->EnterCodeMenu(first, second, third, close) : Run(close);
        };
        Platform().QueryCdKey(code, known, [close](auto&&...) { Run(close); });
        Platform().CopyToClipboard("");
    });
    return false;
}
