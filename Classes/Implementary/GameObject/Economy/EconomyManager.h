// Spends and grants currencies and items, delivers purchases, pays rewards.
//
// Even if the game is killed, what was paid for or earned arrives exactly once: a price is saved together
// with what it buys, a grant with its mark. Panels and flying icons only show what is stored. Of two
// callbacks at most one runs, once. An operation that returns false runs none, unless its comment says
// otherwise. `from` is where icons start to fly; it may be null.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/Economy/PurchaseOrder.h"
#include "engine/base/Object.h"

class ActivityInfo;
class AmazonItemInfo;
class ChapterInfo;
class CouponItemInfo;
class DayWorkInfo;
class EconomyInfo;
class FunctionPropInfo;
class HeadFrameInfo;
class HeadInfo;
class LevelInfo;

class RoleClothInfo;
class RoleInfo;
class ShopItemInfo;
class StaticGambling;
class SurpriseChestInfo;
struct MissedPurchase;
struct Transaction;

// Icons that fly to the home screen's counters and buttons, all at once.
struct RewardFlight {
    int coins = 0, gems = 0, coupons = 0, exp = 0;
    int city = 0;  // the city of the coins; 0: the city shown
    Node* from = nullptr;
    bool gems_to_piggy = false;
    // Things of events.
    bool photo = false;
    int badges = 0, chests = 0, tools = 0, endless = 0;
    bool dial_prize = false;  // the prize of the dial's last turn, if it hasn't flown yet
};

class EconomyManager : public Object {
public:
    // --- The three functions that all others use
    // Grants all goods and runs `mark` in one write. If the panel is busy, they are paid without it.
    void PayReward(Payout payout);
    // `give` runs in one write with the price. False: too few gems; the player is told so and led to a shop.
    bool ForGems(int price, int source, const Callback& give, const Callback& done, const Callback& failed);
    // A video that still starts after `failed` has run pays nevertheless: through `give`, or if that's empty,
    // through `done`.
    void ForVideo(int position, Callback give, Callback done, Callback failed);

    // --- Spending
    bool ConsumeGem(int gems, bool animate);  // false: too few, and the small shop for gems opens
    bool ConsumeCoin(int coins, bool show_tip);
    bool IsShopItemUnlock(EShopItemId id) const;
    // Asks the player first. True: the item was unlocked already. `burst`: the node on which the unlocking
    // sparkles, or null.
    bool ConsumeEconomyForShop(EShopItemId id, Callback done, Callback failed, Node* burst = nullptr);
    bool ConsumeTokenForItem(EShopItemId id, int count, Callback done, Callback failed,
                             Node* burst = nullptr);
    void RefreshUIEconomy();

    // --- Granting, with flying icons. False: there's nothing to grant, and `nothing` runs.
    bool ProduceEconomy(const WealthPackage& grant, Callback done, const Callback& nothing = {},
                        Node* from = nullptr, bool coins_to_city = false, bool flies = true);
    bool ProduceEconomy(EGameEconomyId id, Callback done, const Callback& nothing = {}, Node* from = nullptr);
    bool ProduceShopItem(EShopItemId id, const Callback& done, int count);

    // --- Only the flying icons; `done` runs when they have landed, also if none flies.
    // All icons at once, as after a level. Returns how many seconds they fly.
    float GetGameRewardProgress(const RewardFlight& flight, Callback done = {});
    void GetTokenRewardTips(const WealthPackage& money, Callback done, Node* from);
    static void GetPropRewardTips(int prop, int count, Callback done, Node* from, float delay = 0);
    void ProduceEconomyAni(Callback done, Node* from);  // the money of the purchase delivered last

    // --- Things to collect, and props. Too few gems: false, no callback runs, and a shop opens.
    bool BuyRoleCloth(RoleClothInfo* cloth, const Callback& done, const Callback& failed);
    bool BuyRole(RoleInfo* role, const Callback& done, const Callback& failed);
    bool BuyHead(HeadInfo* head, const Callback& done, const Callback& failed);
    bool BuyHeadFrame(HeadFrameInfo* frame, const Callback& done, const Callback& failed);
    bool BuyFunctionProp(FunctionPropInfo* prop, Callback done, const Callback& failed, Node* from);
    bool BuyFunctionProp(int prop, Callback done, const Callback& failed, Node* from);
    bool GetFreeFunctionProp(FunctionPropInfo* prop, Callback done, const Callback& failed, Node* from);
    bool ExchangeAmazonItem(AmazonItemInfo* item, std::function<void(bool, const std::string&)> answered,
                            const Callback& failed);
    bool ExchangeCouponItem(CouponItemInfo* item, Callback done, const Callback& failed, Node* from);

    // --- Upgrades. True: done, or gems are offered for missing coins; `closed` runs when that offer closes.
    bool LevelUpBaseFood(int food, Callback done, Callback failed, Callback closed, Node* from);
    bool LevelUpMachine(int machine, Callback done, Callback failed, Callback closed, Node* from);
    bool LevelUpDecorate(int decoration, const Callback& done, const Callback& failed, Node* from);
    bool LevelUpDirectDecorate(int decoration, Callback done, const Callback& failed, Node* from);
    bool LevelUpCake(const Callback& done, const Callback& failed);

    // --- For a video or for gems
    void GetEnergyForFree(Callback done, Callback failed, bool activity_energy = false);
    void GetActivityEnergyForFree(Callback done, Callback failed);
    bool GetEnergyForBuy(const Callback& done, const Callback& failed);
    bool GetActivityEnergyForBuy(const Callback& done, const Callback& failed);
    // The caller gives the chance, in one write with its price.
    void GetExtraPartyLevelChanceForFree(Callback done, Callback failed);
    bool GetExtraPartyLevelChanceForBuy(const Callback& done, const Callback& failed);
    bool ResetHardLevelCoollingDownForBuy(ChapterInfo* chapter, const Callback& done, const Callback& failed);
    void LevelReviveForFree(const Callback& done, const Callback& failed);
    void LevelReviveForBuy(const Callback& done, const Callback& failed);  // for a booster in stock, or gems
    void skipCakeFreeTimeBuy(const Callback& done, const Callback& failed);
    void ChangeCurDayworkForVip(const Callback& done);
    void ChangeCurDayworkForFree(Callback done, Callback failed);
    bool ChangeCurDayworkForBuy(const Callback& done, const Callback& failed);
    DayWorkInfo* GetCurDayWorkGift() const;

    // --- Purchases for real money. Views start them through StorePurchase.
    void PurchaseForShopItem(PurchaseOrder order);
    // Makes a mail of each purchase that was paid and never handed out. True: there's a new mail.
    bool MailMissedPurchases();
    // Hands out the goods and books the offer that sold them. False: no such product, or a season pass whose
    // road is closed; the player is told so.
    bool DeliverLate(LateDelivery delivery);
    // Books, hands out and finishes a missed purchase at once, without a mail.
    bool HandleMissPurchaseResult(const MissedPurchase& missed, Callback done, Node* from);
    bool CheckLostOrder(Callback done);
    // `result`: 0 paid, 1 cancelled, 2 failed, 4 paid in an earlier run.
    static void CollectPurchaseFeature(const PurchaseInfo& purchase, const Transaction& transaction,
                                       int result, int value);
    static void CollectPurchaseWorkflowFinish(const PurchaseInfo& purchase, bool was_missed);

    // --- Gift codes. These grant what a code holds before they return, so that the caller can spend the code
    // in the same write. Panels then show the goods, the last id first. False: the code holds nothing.
    bool CheckRewardsIdsByCDKey(const std::vector<int>& rewards, Callback done);
    bool CheckPurchaseIdsByCDKey(const std::vector<int>& purchases, Callback done);
    bool CheckRedeemGiftByCDKey(const std::vector<int>& rewards, Callback done);
    bool CheckCustomRewardsByCDKey(const std::string& json, Callback done);
    bool CheckRedeemGift(Callback done);  // gifts for the player's e-mail address
    bool GetCDKeyReward(int reward, Callback done, Node* from);
    bool GetInviteRewardWithID(int reward, Callback done, Node* from, Callback mark = {});

    // --- Levels and chapters
    // Grants the gems and props of the grade just won. Call it inside the batch that stores the win.
    void GrantLevelReward(const LevelInfo& level, int grade);
    // Shows on the map what the last play earned. False: it earned nothing.
    bool ShowLevelIncome(Callback done, Node* from);
    bool GetLevelsGiftReward(Callback done);
    bool GetChapterCompleteReward(ChapterInfo* chapter, Callback done, Callback taken = {});
    bool GetChapterWorkReward(int id, Callback done, Node* from);
    bool GetChapterWorkAllRewad(Callback done, Node* from);  // false: no reward was due; `done` runs anyway
    bool GetPlayerGradeUpReward(Callback done, Node* from);
    bool GetSurpriseChestReward(const SurpriseChestInfo* chest, const RewardInfo* reward, Callback done,
                                Callback mark = {});

    // --- Rewards of the day
    bool GetDaySubReward(Callback done);
    // Runs `done` and returns false if the week has no current day. So does GetDaySignLongTermReward if
    // `reward` is null.
    bool GetDaySignReward(Callback done, Callback mark = {});
    static Payout TodaysSignIn();  // call it only if the week has a current day
    bool GetDaySignLongTermReward(const RewardInfo* reward, Callback done, Callback mark = {});
    bool GetDayworkReward(Callback done);
    static void ReportDayWork(int feature);
    bool GetMonthCardGiftReward(int card_type, Callback done, Callback mark = {});
    bool GetFreeCoins(Callback done, Node* from);
    bool GetFreeGems(Callback done);
    bool GetFreeGift(Callback done);

    // --- Rewards that come once
    bool GetVersionReward(Callback done, Node* from);
    bool GetGameOnlineAgainReward(Callback done, Node* from);
    bool GetUserThanksReward(Callback done, Node* from);
    bool GetSpacialDayReward(Callback done, Node* from);
    bool GetActiveReward(Callback done, Node* from);
    bool GetChurnGiftReward(Callback done, Node* from);
    void SharedGetReward();
    static constexpr EGameEconomyId kFollowReward = 40000;
    // `done` only runs when the player stayed on the page for a while, for the first time.
    void LinkFBGetReward(Callback done, Node* from);
    void LinkWeiboGetReward(Callback done, Node* from);

    // --- Any reward
    bool GetSystemReward(const RewardInfo* reward, Callback done, Node* from, bool panel, Callback mark = {});
    bool GetSystemRewardWithStorePromotePurchase(const RewardInfo* reward, Callback done, Callback mark);
    // Without a reward it runs `done` and answers false.
    bool GetRewardPop(const RewardInfo* reward, Callback done, int source, Callback mark = {});
    bool GetAllReward(const RewardInfo* reward, const GrowthParamIndexPackage& sources, Node* from);
    // For mails and other mixed lists. False: `items` holds nothing to grant.
    bool Receive(const std::vector<EasyRewards::Data>& items, const GrowthParamIndexPackage& sources,
                 Callback done, Callback mark = {});
    void CheckOfferReward(Callback none);
    bool GetOfferReward(Callback none);
    bool GetGiftReward() const;  // whether an ad with a gift is ready

    // --- Rewards of events. Functions with an `event` mark its reward as taken. Contests pass a `mark` of
    // their own instead, which runs even if there is no reward.
    bool GetCurrencyReward(ActivityInfo* event, const RewardInfo* reward,
                           const GrowthParamIndexPackage& sources, Callback done, bool flies = true,
                           Callback mark = {});
    bool GetAllReward(ActivityInfo* event, const RewardInfo* reward, const GrowthParamIndexPackage& sources,
                      Callback done, bool flies = true, Callback taken = {});
    bool GetSingleReward(ActivityInfo* event, const RewardInfo* reward,
                         const GrowthParamIndexPackage& sources, Callback done, bool flies, Node* from);
    bool GetLevelsActivityProgressRewardWithRewardLayer(ActivityInfo* event, Callback done, int prop_source);
    bool GetLevelsActivityProgressReward(ActivityInfo* event, Callback done, Node* from);
    static GrowthParamIndexPackage GetGrowthSourcesByActivity(const ActivityInfo* event);
    // What the magic boxes and the drive-in pay for these rewards: gems, or else coins at the player's rate.
    static Goods GemsOrCoins(const std::vector<int>& rewards);
    bool GetMagicRewardOneByOne(int reward, Callback done, Node* from);
    bool GetMagicRewardAllByOnce(const std::vector<int>& rewards, Callback done, Node* from,
                                 Callback mark = {});
    bool GetMagicRewardAllByView(const std::vector<int>& rewards, Callback done);
    bool GetDriveInFinalReward(int reward, Callback done, Node* from);  // if `from` is null, no icons fly
    // Pays a turn of the prize dial that stopped at `place` in the list of its rewards.
    void ProductPropReward(ActivityInfo& dial, int place);
    void CheckCityTeaReward(const RewardInfo* reward);

    // --- The prize machine, of kinds 0 to 2, and achievements
    bool CanPLayGambling(int kind) const;
    bool PlayGambling(int kind, const std::function<void(const StaticGambling*)>& drawn);
    bool GetGamblingReward(int kind, int prize, Callback done, Node* from);
    void GetAchievementReward(int kind, const Callback& unlocked);

private:
    struct Sale;
    static void AskStore(const std::shared_ptr<Sale>& sale);
    void OnStoreAnswer(Sale& sale, int result, Transaction transaction);
    void Deliver(const Sale& sale, PurchaseInfo& purchase, const Transaction& transaction);
    void PayLate(Payout payout, Callback done);
    bool PayWithoutPanel(int reward, const GrowthParamIndexPackage& sources, Callback done, Node* from,
                         const Callback& mark);
    // `done` runs when the last icon has landed.
    static void FlyProps(const Goods::Amounts& props, Node* from, float delay, Callback done);
    void FlyMoney(WealthPackage money, Node* from, Callback done);
    void FlyGoods(const Goods& goods, Node* from, Callback done);

    // Goods that were granted, kept only to be shown.
    Goods unshown_level_reward_, last_bought_;
};
