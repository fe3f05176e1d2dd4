// Offers that come by themselves. A growth strategy opens each, and a second one says when it may pop up.
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Offer/ConventionalOffer.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

using namespace StrategyId;

// Closing the offer tells its strategy that it has popped up.
Callback Triggering(int pop_strategy, const Callback& close) {
    // Works on copies, as it runs when the view closes. The trigger comes before close, so the
    // checks that follow already see the strategy as triggered.
    return [pop_strategy, close] {
        GiftList::TriggerGift(pop_strategy);
        Run(close);
    };
}

// Coins buy upgrades only in their own city, and offers sell the coins of the last open city.
bool CoinsAreOfUse() {
    // Without a city the loop doesn't start and the answer is false, so the offers that depend on
    // it stay away.
    const MapInfo* city = PlayerLists::GetMapList()->GetLastMap();
    for (int index = 0; city && index < city->GetChapterSize(); ++index) {
        const ChapterInfo* chapter = city->GetChapter(index);
        // One open chapter with something left to upgrade is enough. If its food is all at the top
        // level but one machine is not, the chapter still counts.
        if (chapter && !chapter->IsComingSoon() &&
            !(chapter->IsAllBaseFoodLevelMax() && chapter->IsAllMachineLevelMax()))
            return true;
    }
    return false;
}

// An offer that opens if this store sells it and its two strategies allow it.
struct PlainOffer {
    int strategy, pop_strategy;
    // A plain function pointer, which lambdas without captures convert to. That lets the offers
    // below be constexpr.
    bool (*open)(const Callback& close);

    bool Check(bool is_sold, const Callback& close) const {
        // The order matters: opening is the step the player sees, so it comes last, and where the
        // offer isn't sold the strategies aren't even asked.
        return is_sold && GiftList::ExistGift(strategy) && GiftList::CanTriggerGift(pop_strategy) &&
               open(Triggering(pop_strategy, close));
    }
};
constexpr PlainOffer kBeginner{kNewUserGift, kNewUserGiftPop,
                               [](const Callback& close) { return OpenBeginnerGift(false, close); }};
// Same offer and view as kBeginner, but with a pop strategy of its own, so the two occasions are
// timed apart.
constexpr PlainOffer kBeginnerAfterShop{kNewUserGift, kNewUserGiftShopPop,
                                        [](const Callback& close) { return OpenBeginnerGift(false, close); }};
constexpr PlainOffer kPrivate{kPrivateGift, kPrivateGiftPop,
                              [](const Callback& close) { return OpenPrivateGift(close); }};
constexpr PlainOffer kCustomize{kCustomizeGift, kCustomizeGiftPop,
                                [](const Callback& close) { return OpenCustomizeGift(false, close); }};
constexpr PlainOffer kBreakIce{kBreakIceGift, kBreakIceGiftPop, [](const Callback& close) {
                                   return OpenBreakIceGift(GiftList::kBreakIce, nullptr, false, close);
                               }};

// Not used for all offers: the break-ice ones go by CanShowGiftBreakIceMenu, and the customized
// one has no store test.
bool SellsPacks() { return !User().IsNoPurchaseVersionInCN(); }

// Some offers pop up only a few times in a run.
template <class Open>
bool WithinLimit(EGiftID gift, Open open) {
    // The limit is tested before open runs, and the count rises only after it succeeds. A view
    // that fails to open uses up no pop-up.
    if (Gifts().hasReachPopLimit(gift) || !open()) return false;
    Gifts().increasePopCount(gift);
    return true;
}

bool IsPiggyDue() {
    constexpr int kMostPops = 2;
    const GiftInfo* gift = Gifts().gift(GiftList::kPiggy);
    const PlayerInfo& player = Player();
    // Returning here on a null gift is what allows CanShowPiggyMenu to use the gift without a test
    // of its own.
    if (!gift || !player.IsCurPiggyProgressFulfil() || !player.CheckPiggyActive()) return false;
    const int pops = gift->piggy_fail_count();
    // The losses needed grow with the pop-ups so far. If the constant were 3, the first would need
    // a streak of 3, the second one of 6, and after two pops the answer stays false whatever the
    // streak.
    return pops < kMostPops && User().IsPassTutor(TutorId::kPiggyWalkthrough) &&
           PlayerLists::GetLevelList()->fail_streak >=
               (pops + 1) * ConstantValue(ConstantId::kFailuresBeforePiggy);
}

bool IsInPartyChapter() {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // No selected chapter counts as not being in a party.
    return chapter && chapter->IsPartyChapter();
}

}  // namespace

// --- For a video

bool MenuPopManager::CheckFreeCoins(const Callback& close, bool in_chain) {
    // The check and the opening both get in_chain, since a chain sets stricter terms than a direct
    // request.
    return AreFreeCoinsDue(in_chain) && OpenFreeCoins(in_chain, close);
}

bool MenuPopManager::AreFreeCoinsDue(bool in_chain) {
    // In a chain the game screen must have been entered before. The video check gets the opposite
    // of in_chain.
    if (IsInPartyChapter() || (in_chain && !Views().entered_game_screen_) ||
        !User().CheckFreeCoinVideo(!in_chain))
        return false;
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // Inside a chapter the coins are due if they don't suffice for a machine or a food upgrade
    // there. Without a chapter the wallet as a whole decides.
    return chapter ? chapter->CanNotLevelUpMachineForCoin() || chapter->CanNotLevelUpBaseFoodForCoin()
                   : Wallet().IsUserCoinLow();
}

bool MenuPopManager::CheckFreeGift(const Callback& close) {
    return !IsInPartyChapter() && PlayerLists::GetLevelList()->HasAdGift() &&
           User().IsVideoAdEnable(true, false) && OpenFreeGift(close);
}

bool MenuPopManager::CanShowAdReward() const {
    // Only asks whether a video reward exists. Unlike the checks above, it looks at neither the
    // party chapter nor the player's need for coins.
    return User().CheckFreeCoinVideo(false) || PlayerLists::GetLevelList()->HasAdGift();
}

// --- For money

bool MenuPopManager::CheckNewUserGiftMenu(const Callback& close) {
    return kBeginner.Check(SellsPacks(), close);
}
bool MenuPopManager::CheckNewUserGiftMenuForShopStay(const Callback& close) {
    return kBeginnerAfterShop.Check(SellsPacks(), close);
}
bool MenuPopManager::CheckPrivateGiftMenu(const Callback& close) {
    return kPrivate.Check(SellsPacks(), close);
}
bool MenuPopManager::CheckSpecialCustomizeGiftMenu(const Callback& close) {
    // Passes true, so the two strategies alone decide.
    return kCustomize.Check(true, close);
}
bool MenuPopManager::CheckBreakIceGiftMenu(const Callback& close) {
    return kBreakIce.Check(CanShowGiftBreakIceMenu(), close);
}

bool MenuPopManager::CheckNewBreakIceGiftMenu(const Callback& close) {
    // home_gift_pop_ stands in for the pop strategy only; the gift must still exist and the limit
    // still holds.
    return CanShowGiftBreakIceMenu() && (GiftList::CanTriggerGift(kNewBreakIceGiftPop) || home_gift_pop_) &&
           GiftList::ExistGift(kNewBreakIceGift) && WithinLimit(GiftList::kNewBreakIce, [&] {
               // The pop-up is counted when the view opens, while the strategy is triggered only
               // when it closes.
               return OpenBreakIceGift(GiftList::kNewBreakIce, nullptr, false,
                                       Triggering(kNewBreakIceGiftPop, close));
           });
}

bool MenuPopManager::CheckContinuousLoginGiftMenu(const Callback& close) {
    GiftInfo* gift = Gifts().gift(GiftList::kLogin);
    if (!gift || Gifts().GetContinuousLoginRewardAvailableNum() < 1) return false;
    // Captures by reference because it runs before this method returns. The inner call-back
    // outlives the method, so it copies close.
    const auto open = [&] {
        return OpenLoginGift(gift, [close] {
            // The HUD may be gone by the time the view closes, so it is looked up then and not
            // kept.
            if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->updateContinuousLoginCountdown();
            Run(close);
        });
    };
    // A reward that is ready to collect skips the strategies and the pop limit, and isn't counted
    // as a pop-up.
    if (HasLoginGiftReward(gift)) return open();

    if (!GiftList::CanTriggerGift(kLoginGiftPop) && !home_gift_pop_) return false;
    // A player who has bought all the gifts may still see the view after the strategy has ended.
    if (!GiftList::ExistGift(kLoginGift) && !gift->IsGiftsAllPurchased()) return false;
    // Makes sure of the view first, because the strategy is triggered below before anything opens.
    if (!Views().GetGiftContinuousLoginMenuView()) return false;
    GiftList::TriggerGift(kLoginGiftPop);
    return WithinLimit(GiftList::kLogin, open);
}

bool MenuPopManager::CheckGiftEconomyMenuView(const Callback& close) {
    // The result is a strategy's number, or 0 if no economy gift runs. The same number serves as
    // the pop strategy and for the tag that is finished on closing.
    const int strategy = Gifts().ExistEconomyGift(true);
    return strategy != 0 && CoinsAreOfUse() && GiftList::CanTriggerGift(strategy) &&
           OpenEconomyGift([strategy, close] {
               // On closing, the tag is finished first, then the strategy is triggered and close
               // runs. The last pair of brackets calls the call-back that Triggering has just
               // made.
               Strategies().FinishStrategyTag(strategy);
               Triggering(strategy, close)();
           });
}

bool MenuPopManager::CheckGiftDontPopInterstitialMenuView(const Callback& close) {
    GiftInfo* gift = Gifts().gift(GiftList::kNoAds);
    // Goes by the player's own check instead of a strategy's, but still reports to kNoAdsGiftPop
    // on closing.
    return gift && User().CheckDonotPopAdGiftPop() &&
           OpenNoAdsGift(gift, false, Triggering(kNoAdsGiftPop, close));
}

bool MenuPopManager::CheckConventionalGiftMenu(const Callback& close) {
    bool any_open = false;
    // Relies on the six strategies having consecutive numbers. The |= doesn't stop at the first
    // hit, so ExistGift is called for each of them.
    for (int strategy = kConventionalGift1; strategy <= kConventionalGift6; ++strategy)
        any_open |= GiftList::ExistGift(strategy);
    if (!any_open || (!GiftList::CanTriggerGift(kConventionalGiftPop) && !home_gift_pop_)) return false;
    if (!Views().GetGiftBreakIceMenuView()) return false;
    if (Strategies().CheckStrategyTagInCD(kConventionalCoolDown, false)) {
        // During the cool-down all six strategies are finished, not only those that run, and
        // nothing opens.
        for (int strategy = kConventionalGift1; strategy <= kConventionalGift6; ++strategy)
            GiftList::FinishGiftStrategyTag(strategy);
        return false;
    }
    PurchaseInfo* purchase = ConventionalOffer::PurchaseOf(ConventionalOffer::KeepOldest());
    // The purchase is known to exist here. Opening counts against the limit, and closing triggers
    // the shared pop strategy.
    return purchase && WithinLimit(GiftList::kConventional, [&] {
               return OpenBreakIceGift(GiftList::kConventional, purchase, true,
                                       Triggering(kConventionalGiftPop, close));
           });
}

bool MenuPopManager::CheckGoldGiftMenu(const Callback& close) {
    GiftInfo* gift = Gifts().gift(GiftList::kGold);
    // HasGiftPop is asked early and TriggerGiftPop called only after the view has opened, so a
    // failed opening doesn't use up the pop-up.
    if (!gift || gift->HasGiftPop() || !CanShowGiftGold() || !OpenGoldGift(gift, false, close)) return false;
    gift->TriggerGiftPop();
    return true;
}

bool MenuPopManager::CheckPiggyMenu(const Callback& close) {
    // CanShowPiggyMenu counts a pop-up when it says yes, so the due test and the view come before
    // it. Otherwise a missing view would use up one of the two. The comma ignores the tutor's
    // result and keeps the answer true.
    return IsPiggyDue() && Views().GetPiggyMenuView() && CanShowPiggyMenu() && OpenPiggyBank(false, close) &&
           (Tutors().CheckPropTutor({}), true);
}

// Returns true after kFailuresBeforePiggy losses in a row, and again after twice as many. On purpose, each
// true answer counts as a pop-up.
bool MenuPopManager::CanShowPiggyMenu() const {
    if (!IsPiggyDue()) return false;
    // Changes the gift although the method is const, so asking twice isn't the same as asking
    // once.
    Gifts().gift(GiftList::kPiggy)->SetPiggyLevelContinueFailPod();
    return true;
}

bool MenuPopManager::CheckMysticShopMenu(const Callback& close) {
    // Adds the once-a-day rule, which CanShowMysticShopMenu leaves out.
    return CanShowMysticShopMenu() && !MysticShopInfo::IsAlreadyDayPop() && OpenMysticShopOffer(close);
}

bool MenuPopManager::CanShowMysticShopMenu() const {
    MysticShopInfo& shop = MysticShopNow();
    // Called before the cost is read, so the answer rests on the shop's state after this check.
    shop.CheckLife();
    return shop.CostOfRest() > 0;
}

bool MenuPopManager::CheckLevelsGiftMenu(const Continuations& ways) {
    // Passes on both continuations, since this view can also lead elsewhere. The flag is tested
    // first and set only after the opening succeeds.
    if (levels_gift_shown_ || !CanShowLevelsGiftMenu() || !OpenLevelsGift(ways)) return false;
    levels_gift_shown_ = true;
    PlayerLists::GetLevelsGiftInfo()->TriggerLevelsGift();
    return true;
}

bool MenuPopManager::CanShowLevelsGiftMenu() const {
    LevelsGiftInfo* gift = PlayerLists::GetLevelsGiftInfo();
    return gift->HasLevelGift() && gift->CanTriggeLevelsGift(false);
}

// --- For the HUD's buttons

bool MenuPopManager::CanShowGiftMenu() const {
    // A running gift activity is enough by itself, even where packs aren't sold.
    return CanShowNewUserGiftMenu() || ActivityManager::GetGiftRunningActivity();
}
bool MenuPopManager::CanShowNewUserGiftMenu() const { return SellsPacks() && GiftList::ExistNewUserGift(); }
bool MenuPopManager::CanShowPrivateGiftMenu() const { return SellsPacks() && GiftList::ExistPrivateGift(); }
bool MenuPopManager::CanShowGiftEnergy() const {
    return IsOnline(OnlineId::kEnergyGift) && GiftList::ExistEnergyGift();
}
bool MenuPopManager::CanShowGiftGold() const {
    // Disappears once nothing in the last open city can be upgraded any more, even while the gift
    // itself still runs.
    return IsOnline(OnlineId::kGoldGift) && GiftList::ExistGoldGift() && CoinsAreOfUse();
}

bool MenuPopManager::CanShowGiftBreakIceMenu() const {
    // On iOS the player's area decides as well; the other three channels are enough by themselves.
    return (ChannelInterface::IsIosChannel() && !User().IsCnAndCNYArea()) || Channel().IsAmazonChannel() ||
           Channel().IsGooglePlayChannel() || Channel().IsGooglePCChannel();
}

// Besides answering, it picks the purchase by the chapter's place in the online list. If the list
// holds 12, 15 and 20, chapter 15 selects purchase 1, while 13 returns false and changes nothing.
// If a chapter is listed twice, its first place counts.
bool MenuPopManager::CanChapterOpenGiftGold(int chapter) const {
    std::vector<int> chapters;
    Utils::SplitStringToInt(OnlineText(OnlineId::kGoldGiftChapters).value_or(""), chapters);
    const auto found = std::find(chapters.begin(), chapters.end(), chapter);
    GiftInfo* gift = Gifts().gift(GiftList::kGold);
    if (found == chapters.end() || !gift) return false;
    gift->SetGoldPurchase(static_cast<int>(found - chapters.begin()));
    return true;
}
