/*
 * Opens the pop-up views and reports whether one came up. Most functions follow one path: fetch
 * the view from Views(), return false if there is none, and otherwise hand it the continuation and
 * return its own answer. True means that the view now holds the continuation; after false the
 * caller has to go on by itself. Nothing is remembered here, so limits, flags and the question
 * whether a pop-up is due belong to the callers.
 */
#include "Implementary/GameObject/Popups/PopOpeners.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Gift/SurpriseChestMenuView.h"
#include "Implementary/Screen/Menu/Map/Endless/LevelsEndlessMenuView.h"
#include "Implementary/Screen/Menu/Map/LevelsGiftMenuView.h"
#include "Implementary/Screen/Menu/Player/Diary/ObjectiveMenuView.h"
#include "Implementary/Screen/Menu/Player/Energy/AdRewardMenuView.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinGameTipView.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinigameMenuView.h"
#include "Implementary/Screen/Menu/Player/Prompts/FeedbackTipsMenuView.h"
#include "Implementary/Screen/Menu/Player/Prompts/NoticeMenuView.h"
#include "Implementary/Screen/Menu/Player/Prompts/PlayerLevelUpView.h"
#include "Implementary/Screen/Menu/Player/Prompts/RateMenuView.h"
#include "Implementary/Screen/Menu/Player/Prompts/WelcomeView.h"
#include "Implementary/Screen/Menu/Player/Tasks/DailyTaskMenuView.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"
#include "Implementary/Screen/Menu/Player/Works/AchievementMenuView.h"
#include "Implementary/Screen/Menu/Shop/Mystic/MysticShopMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/PiggyMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftBreakIceMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftContinuousLoginMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftEconomyMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftGoldMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftInterstitalAdMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftPrivateMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftSpecialCustomizeMenuView.h"
#include "Implementary/Screen/Menu/Shop/SignIn/SevenDaySignView.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallMenuView.h"
#include "Implementary/Screen/Menu/Social/EmailMenuView.h"
#include "Implementary/Screen/Menu/Social/FacebookMenuView.h"
#include "Implementary/Screen/Menu/Social/SocialMenuView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "engine/base/Log.h"

namespace PopOpeners {

// The cast carries the number over unchanged, so the values of EWelcome must match those of
// EUIWelcomeType.
bool Welcome(EWelcome kind, const Callback& close) {
    WelcomeView* view = Views().GetWelcomeView();
    return view && view->EnterWelcomeMenu(static_cast<EUIWelcomeType>(kind), close);
}

bool Mail(const Callback& close) {
    EmailMenuView* view = Views().GetEmailMenuView();
    return view && view->EnterInfo(close);
}

bool Notice(int notice, const Callback& close) {
    NoticeMenuView* view = Views().GetNoticeMenuView();
    return view && view->EnterNotice(notice, close);
}

// The view decides for itself whether there is a new level to show, so false can also mean that
// there was nothing to tell.
bool PlayerLevelUp(const Callback& close) {
    PlayerLevelUpView* view = Views().GetPlayerLevelUpView();
    return view && view->CheckPlayerLevelUp(close);
}

bool ChapterWorkTips(const Callback& close) {
    // Asked before the view is fetched, so without finished works no view is requested.
    const bool has_news = PlayerLists::GetChapterWorkList()->GetCompleteTipsChapterWork();
    AchievementMenuView* view = has_news ? Views().GetAchievementMenuView() : nullptr;
    return view && view->CheckChapterWorkTips(close);
}

bool SignIn(const Callback& close) {
    SevenDaySignView* view = Views().GetSevenDaySignView();
    return view && view->EnterDaysSign(close);
}

bool SurpriseChest(const Callback& close) {
    SurpriseChestMenuView* view = Views().GetSurpriseChestMenuView();
    return view && view->EnterSurpriseChestMenu(close);
}

// Passes both continuations, as the player can go on from the tasks or leave for somewhere else,
// which ends the caller's chain.
bool DailyTasks(const Continuations& ways) {
    DailyTaskMenuView* view = Views().GetDailyTaskMenuView();
    return view && view->EnterDailyTask(ways.next, ways.finish);
}

bool VoucherMachine(const Callback& close) {
    PokeBallMenuView* view = Views().GetPokeBallMenuView();
    return view && view->EnterPokeBall(close, true);
}

// With only_if_it_can set, the view must first agree that it can be entered. Without it that
// question is skipped, and EnterFreeCoinsMenu alone decides.
bool FreeCoins(bool only_if_it_can, const Callback& close) {
    AdRewardMenuView* view = Views().GetAdRewardMenuView();
    return view && (!only_if_it_can || view->CanEnterFreeCoinView()) && view->EnterFreeCoinsMenu(close);
}

// Uses the same view as FreeCoins. Its menu takes two call-backs, and both get close, so the
// caller goes on in the same way whichever one runs.
bool FreeGift(const Callback& close) {
    AdRewardMenuView* view = Views().GetAdRewardMenuView();
    return view && view->EnterFreeGiftMenu(close, close);
}

// Unlike FreeGift, it keeps the two ways apart: next goes on with the chain and finish ends it.
bool LevelsGift(const Continuations& ways) {
    LevelsGiftMenuView* view = Views().GetLevelsGiftMenuView();
    return view && view->EnterGiftMenu(ways.next, ways.finish);
}

bool BeginnerGift(const Callback& close) {
    GiftMenuView* view = Views().GetGiftMenuView();
    return view && view->EnterBeginnerGiftMenu(close, false);
}

bool PrivateGift(const Callback& close) {
    GiftPrivateMenuView* view = Views().GetGiftPrivateMenuView();
    return view && view->EnterGiftMenu(close, false);
}

// One view serves several offers, told apart by gift. The flag is derived from the pointer: a null
// purchase gives false, and a given one gives true and is passed along with it.
bool BreakIceGift(int gift, PurchaseInfo* purchase, const Callback& close) {
    GiftBreakIceMenuView* view = Views().GetGiftBreakIceMenuView();
    return view && view->EnterGiftMenu(close, gift, purchase != nullptr, purchase);
}

bool CustomizeGift(const Callback& close) {
    GiftSpecialCustomizeMenuView* view = Views().GetGiftSpecialCustomizeMenuView();
    return view && view->EnterGiftMenu(close, false);
}

bool EconomyGift(const Callback& close) {
    GiftEconomyMenuView* view = Views().GetGiftEconomyMenuView();
    return view && view->EnterGiftMenu(close, false);
}

// The gift is handed on without a null test here, as in GoldGift and LoginGift, so callers should
// look it up and test it first.
bool NoAdsGift(GiftInfo* gift, const Callback& close) {
    GiftInterstitalAdMenuView* view = Views().GetGiftInterstitalAdMenuView();
    return view && view->EnterGiftMenu(gift, close, false);
}

bool GoldGift(GiftInfo* gift, const Callback& close) {
    GiftGoldMenuView* view = Views().GetGiftGoldMenuView();
    return view && view->EnterGiftMenu(gift, close, false);
}

// A static question to the view's class, so it can be asked without fetching or opening a view.
bool LoginGiftHasReward(GiftInfo* gift) { return GiftContinuousLoginMenuView::CheckGiftCanGetReward(gift); }

bool LoginGift(GiftInfo* gift, const Callback& close) {
    GiftContinuousLoginMenuView* view = Views().GetGiftContinuousLoginMenuView();
    return view && view->EnterGiftMenu(gift, close, true);
}

bool PiggyBank(const Callback& close) {
    PiggyMenuView* view = Views().GetPiggyMenuView();
    // Returns early so that the tutor below runs only when the bank is really open. Its result has
    // no influence on the answer.
    if (!view || !view->EnterPiggyMenu(false, close)) return false;
    Tutors().CheckPropTutor({});
    return true;
}

bool MysticShop(const Callback& close) {
    MysticShopMenuView* view = Views().GetMysticShopMenuView();
    return view && view->EnterMySticShopMenu(close, false);
}

bool Follow(const Callback& close) {
    FacebookMenuView* view = Views().GetFacebookMenuView();
    return view && view->EnterFacebookMenu(close);
}

// A view of its own, separate from the rating in Rate, so a caller can choose either one.
bool Feedback(const Callback& close) {
    FeedbackTipsMenuView* view = Views().GetFeedbackTipsMenuView();
    return view && view->EnterLoveFeedbackMenu(close);
}

bool Rate(const Callback& close) {
    RateMenuView* view = Views().GetRateMenuView();
    return view && view->EnterRateMenu(close);
}

// The hours travel inside the share data, together with the kind of share and its scene, and the
// view gets them as one value.
bool SharePhoto(int hours, const Callback& close) {
    GameShareView* view = Views().GetGameShareView();
    return view && view->EnterShareMenu({kShareStreak, hours, ShareScene::Streak}, close);
}

bool Guild(const Callback& close) {
    NOT_BUILT("GuildPopMenuView::EnterGuildMenu(close)");
    return false;
}

// Opens the social menu directly on the page for requests instead of leaving the choice of page to
// the view.
bool Friends(const Callback& close) {
    SocialMenuView* view = Views().GetSocialMenuView();
    return view && view->EnterView(SocialMenuView::kAskPage, false, close);
}

// The kind arrives as a plain number and is cast twice, so it must be a valid value of
// EMinGameTipType.
bool MiniGameTip(int kind, const Callback& play, const Callback& close) {
    MinGameTipView* view = Views().GetMinGameTipView();
    if (!view) return false;
    // Set before EnterInfo, so the view knows its feature by the time it is entered.
    view->SetFeature(EMinGameTipType(kind), true);
    // play and close are separate ways out: the first is for a player who takes up the tip, the
    // second for one who leaves it.
    return view->EnterInfo(EMinGameTipType(kind), play, close);
}

// The view takes these two in the opposite order, with the call-back first.
bool EndlessLevels(bool has_started, const Callback& close) {
    LevelsEndlessMenuView* view = Views().GetLevelsEndlessMenuView();
    return view && view->EnterInfo(close, has_started);
}

bool MiniGames(const Callback& close) {
    MinigameMenuView* view = Views().GetMinigameMenuView();
    return view && view->EnterInfo(close);
}

// Takes no continuation, so the caller learns whether the diary has opened but isn't told when it
// closes. It goes straight to the achievements page.
bool ChapterWorks() {
    ObjectiveMenuView* view = Views().GetObjectiveMenuView();
    return view && view->EnterObjective(kDiaryAchievements);
}

// Like ChapterWorks, it has no call-back, so a chain can't wait for it to close.
bool Wardrobe() {
    DressUpMenuView* view = Views().GetDressUpMenuView();
    return view && view->EnterInfo();
}

bool TellPartyMenus(PartyMenus what) {
    NOT_BUILT("the parties' menus: their flag, CheckChapterUIShow, HandleChapterUIShow and CloseAllUI");
    return false;
}

}  // namespace PopOpeners
