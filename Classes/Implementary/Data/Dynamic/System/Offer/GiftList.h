// All offers. Two of them pay a reward a day once they are bought.
//
// Offers have no clocks of their own: one is open while its growth strategy is active, and a second strategy
// may say when it pops up.
#pragma once

#include <map>
#include <string>

#include "Core/Names/StrategyIds.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

struct StrategyTag;

class GiftList : public RuntimeList {
public:
    // The offers that the code singles out.
    enum : EGiftID {
        kNewUser = 1,
        kPrivate = 6,
        kDayGot = 10,
        kBreakIce = 15,
        kCustomize = 16,
        kGold = 23,
        kEnergy = 24,
        kEconomy = 30,
        kNoAds = 33,
        kNewBreakIce = 34,
        kLogin = 35,
        kConventional = 36,
        kPiggy = 42,
        kRevive = 43
    };

    GiftList();
    ~GiftList() override;
    void Initialize() override;
    void Clear() override;
    void ReadGifts();
    void SaveGifts();

    GiftInfo* gift(EGiftID id) const { return gifts_.Find(id); }
    const IdMap<GiftInfo>& gifts() const { return gifts_; }
    GiftInfo* GetPrivateGift() const { return gift(kPrivate); }
    GiftInfo* GetDayGotGift() const { return gift(kDayGot); }

    // Notes the purchase in the life of the offer that sold it, and does what follows: ends the offer, starts
    // daily rewards, unlocks an outfit. Call it in the Settings::Batch that gives the goods.
    void FollowPurchase(const Seller& seller, int purchase);

    // --- Pop-ups in this run of the game
    void ResetAllGiftsPop();
    bool hasReachPopLimit(EGiftID id) const;
    void increasePopCount(EGiftID id) { ++pop_counts_[id]; }

    // --- Any offer, by its strategy
    static bool ExistGift(int strategy, bool log = false);
    static bool CanTriggerGift(int strategy, bool log = false);
    static bool TriggerGift(int strategy);
    static StrategyTag* GetGiftStrategyTag(int strategy);
    static void FinishGiftStrategyTag(int strategy);

    // --- Offers by name: ExistGoldGift, CanTriggerGoldGift, TriggerGoldGift, GetGoldGiftStrategyTag...
#define OFFER(Name, open, pop)                                                                      \
    static bool Exist##Name(bool log = false) { return ExistGift(StrategyId::open, log); }          \
    static bool CanTrigger##Name(bool log = false) { return CanTriggerGift(StrategyId::pop, log); } \
    static bool Trigger##Name() { return TriggerGift(StrategyId::pop); }                            \
    static StrategyTag* Get##Name##StrategyTag() { return GetGiftStrategyTag(StrategyId::open); }   \
    static void Finish##Name##StrategyTag() { FinishGiftStrategyTag(StrategyId::open); }
    OFFER(GoldGift, kGoldGift, kGoldGift)
    OFFER(BreakIceGift, kBreakIceGift, kBreakIceGiftPop)
    OFFER(SpecialCustomizeGift, kCustomizeGift, kCustomizeGiftPop)
    OFFER(NewUserGift, kNewUserGift, kNewUserGiftPop)
    OFFER(PrivateGift, kPrivateGift, kPrivateGiftPop)
    OFFER(EnergyGift, kEnergyGift, kEnergyGift)
    OFFER(RetryGift, kRetryGift, kRetryGift)
#undef OFFER
    static bool CanTriggerNewUserGiftForShopStay(bool log = false) {
        return CanTriggerGift(StrategyId::kNewUserGiftShopPop, log);
    }
    static bool TriggerNewUserGiftForShopStay() { return TriggerGift(StrategyId::kNewUserGiftShopPop); }

    // What these offers sell; null while they aren't open.
    PurchaseInfo* GetGoldGiftPurchase() const;
    PurchaseInfo* GetBreakIceGiftPurchase() const;
    PurchaseInfo* GetSpecialCustomizeGiftPurchase() const;
    PurchaseInfo* GetNewUserGiftPurchase() const;
    PurchaseInfo* GetPrivateGiftPurchase() const;

    // The coin offer has five strategies. Returns the one that opened it, see CheckEconomyGiftStrategyID.
    int ExistEconomyGift(bool trigger, bool log = false);
    PurchaseInfo* GetEconomyGiftPurchase(int strategy) const;

    // --- Two offers pay seven rewards, one each calendar day. A second purchase adds another seven. The list
    // counts them; the caller grants them, in the same Settings::Batch.
    void ReadDailyRuns();  // dates far ahead of the clock become today
    void StartDayGotGift();
    void EndDayGotGift();
    bool ExistDayGotGiftReward() const { return !day_got_.date.empty() && day_got_.Left() > 0; }
    int GetDayGotGiftGotNum() const { return ExistDayGotGiftReward() ? day_got_.Got() : 0; }
    int GetCanGetDayGotGiftRewardNum() const { return ExistDayGotGiftReward() ? day_got_.Left() : 0; }
    bool CanGetDayGotGiftReward() const;  // a reward is due, on a later day than the last
    bool IsDayGotGiftRewardDue() const;   // true also for the first reward on the day of the purchase
    bool GetDayGotGiftReward();
    void SaveDayGotGiftInfo();

    int GetContinuousLoginRewardAvailableNum() const { return login_.Left(); }
    int GetContinuousLoginGotNum() const { return login_.Got(); }
    bool CanGetContinuousLoginGiftReward() const;
    bool GetContinuousLoginGiftReward();
    // The number of weeks still to be paid, including the current one. `run` is the record of either offer,
    // from any save.
    static int WeeksLeft(const std::string& run);

private:
    static constexpr int kDays = 7;
    struct DailyRun {
        std::string date;    // of its start or its last reward
        int count = 0;       // rewards taken in this week
        int more_weeks = 0;  // paid for, and not begun

        int Left() const { return kDays - count + kDays * more_weeks; }
        int Got() const { return count == kDays && more_weeks > 0 ? 0 : count; }
        void Take();
        void AddWeek(ERecordId record);
        void Fields(RecordFields& fields);
        void Read(ERecordId record);
        void Save(ERecordId record);
        bool IsNewDay() const;
    };

    PurchaseInfo* FirstPurchase(EGiftID id, bool is_open) const;
    void OnStrategyEnd(int strategy);

    IdMap<GiftInfo> gifts_;
    DailyRun day_got_, login_;
    std::map<EGiftID, int> pop_counts_;
    EventDispatcher::Handle strategy_end_;
};
