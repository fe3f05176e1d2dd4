// Decides what pops up by itself when the player arrives on the map, and in which order.
//
// A check (Check...) returns true if it has opened its view, which then runs `close`. If it returns false, it
// has marked nothing as shown. A stage (Handle...) runs its continuation once. The chain itself is a table in
// Popups/MapChain.cpp, and Screen/Doors.h opens the views.
#pragma once

#include "Implementary/GameObject/Popups/PopChain.h"
#include "engine/base/Object.h"

class MenuPopManager : public Object, public PopCap {
public:
    // --- Chains
    void HandleMapEnter(const Callback& next);
    void HandleGameGift(const Callback& next);
    void HandleResultSelect(const Callback& next);                   // opens what the player came for
    void HandleSystemTips(const Callback& next, bool with_promote);  // skips `next` if a save must be chosen

    bool IsPoping() const { return pop_state_; }
    void ResetPopState() { pop_state_ = false; }
    bool home_gift_pop_ = false;  // set while the HUD asks for offers: they need no trigger then

    // --- After a level
    void HandleLevelResult(const Callback& next);  // shows the income, then takes the energy
    bool ConsumeEnergy(const Callback& next);
    bool CanConsumeEnergy() const;
    bool HandleLevelsEndlessResult(const Callback& close);
    bool CanOpenLevelsEndlessMenu(bool& started);
    bool HandleMinigamePlay(const Callback& next);

    // --- The chapter screen
    bool IsShowLevelSelectMenu() const;

    // --- Rewards and vouchers that wait for the player
    bool CheckSurpriseChestReward(const Callback& close);
    bool CheckLevelsGiftReward(const Callback& close);
    bool CheckDailyTaskMenu(const Continuations& ways);
    bool CheckPokeBallMenu(const Callback& close);

    // --- Offers
    bool CheckFreeCoins(const Callback& close, bool in_chain = true);
    static bool AreFreeCoinsDue(bool in_chain);
    bool CheckFreeGift(const Callback& close);
    bool CheckNewUserGiftMenu(const Callback& close);
    bool CheckNewUserGiftMenuForShopStay(const Callback& close);
    bool CheckContinuousLoginGiftMenu(const Callback& close);
    bool CheckNewBreakIceGiftMenu(const Callback& close);
    bool CheckPrivateGiftMenu(const Callback& close);
    bool CheckBreakIceGiftMenu(const Callback& close);
    bool CheckSpecialCustomizeGiftMenu(const Callback& close);
    bool CheckGiftEconomyMenuView(const Callback& close);
    bool CheckGiftDontPopInterstitialMenuView(const Callback& close);
    bool CheckConventionalGiftMenu(const Callback& close);
    bool CheckGoldGiftMenu(const Callback& close);
    bool CheckPiggyMenu(const Callback& close);
    bool CheckMysticShopMenu(const Callback& close);
    bool CheckLevelsGiftMenu(const Continuations& ways);

    bool CanShowNewUserGiftMenu() const;
    bool CanShowGiftBreakIceMenu() const;
    bool CanShowGiftEnergy() const;
    bool CanShowGiftGold() const;
    bool CanChapterOpenGiftGold(int chapter) const;  // also chooses what the offer sells
    bool CanShowPiggyMenu() const;                   // each true answer uses up one of the day's two pop-ups
    bool CanShowMysticShopMenu() const;
    bool CanShowLevelsGiftMenu() const;

    // --- Notices and prompts
    bool CheckUnsavedProgress(const Callback& close);
    bool CheckNewVersion(const Callback& close);
    bool CheckWelcomeMenu(const Callback& close, bool with_pc_tips = true);
    bool CheckEmailMenu(const Callback& close);
    bool CheckChurnGiftMenu(const Callback& close);
    bool CheckDaySignPop(const Callback& close);
    bool CheckPlayerLevelUp(const Callback& close);
    bool CheckChapterWorkTips(const Callback& close);
    bool CheckPushMenu(const Callback& close);
    bool CheckFacebookFollowMenu(const Callback& close);
    bool CheckFeedbackTipsMenu(const Callback& close);
    bool CheckSocialMenuPop(const Callback& close);
    bool CheckNewMiniChapter(const Callback& close);
    bool CheckNewMiniEscape(const Callback& close);
    bool CheckDatabaseDiscoverResult();
    bool CheckFirstLevelTaskkillerMenu(const Callback& close);

    bool CanShowDaySign(bool pop_is_due) const;
    bool IsPlayerFulfilLevelUp() const;
    bool CanShowRate() const;
    bool CanShowPush() const;
    bool CanShowFacebookFollow() const;
    bool HasWelcome() const;
    bool HasActiveRewardWelcome() const;
    bool HasChurnGift() const;
    bool HasWin32GooglePCTips() const;

    // --- Purchases begun on the store's own page. Those begun in the game come by mail if they went missing.
    bool CheckIosStorePromotePurchaseResult(const Callback& on_done, const Callback& on_none);
    bool ProcessIosStorePromotePurchaseResult(const Callback& next);
    static void DeliverPromotedPurchases(const Callback& next);  // one after the other

    // --- Not called by the game
    bool IsPopOver() const { return !pop_state_; }
    void SetPopState(bool on) { pop_state_ = on; }
    bool CheckLevelsEndlessMenu(const Callback& close);
    bool CheckChapterUnlock(const Callback& close);
    bool CanShowGiftMenu() const;
    bool CanShowPrivateGiftMenu() const;
    bool CanShowAdReward() const;
    bool CheckRateMenu(const Callback& close);
    bool CheckSharePhotoInfo(const Callback& close);
    bool CanShowSharePhotoMenu() const;
    bool CheckGuildPopMenu(const Callback& close);
    bool CanShowMenuGuildPopView() const;
    bool CheckClipboardContent(const Callback& close);
    bool CanShowVipDayInfo() const;
    bool CanPopSubcribeMenu() const;
    bool CheckIsNewSubcribeUser() const;
    bool CanShowSubcribeMenuForBtn() const;
    // The chains ask EventRules instead of these.
    bool CheckZillionaireActivityReward(const Callback& close);
    bool CheckSinglePhotoActivityReward(const Callback& close);
    bool CheckSingleAdventureActivityReward(const Callback& close);
    bool CheckWinningStreakActivityMenu(const Continuations& ways);
    bool CheckPerfectColoringActivityMenu(const Continuations& ways);
    bool CheckCookingSkillActivityMenu(const Callback& close);
    bool CheckFlowerMasterActivityMenu(const Continuations& ways);
    bool CheckLotteryActivityMenu(const Callback& close);
    bool CheckChefRoadActivityMenu(const Callback& close);
    bool CheckPondTreasureActivityMenu(const Continuations& ways);
    bool CheckMotorBoatRaceActivityMenu(const Continuations& ways);

private:
    std::vector<PopStage> MapStages();
    std::vector<PopStage> GiftStages();
    void HandleHotUpdateInitFailResult();
    void HandleMapEnterNormal(const Callback& next);
    void HandleLevelQuit(const Callback& next);
    void ThenJump(const Callback& next, Callback jump);

    bool pop_state_ = false;  // true from an arrival until its last pop-up has closed
    bool levels_gift_shown_ = false, new_version_shown_ = false,
         unsaved_shown_ = false;  // in this run
    bool promote_purchase_busy_ = false;
};
