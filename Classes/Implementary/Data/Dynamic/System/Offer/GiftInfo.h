// One offer as the player has it: what was bought of it, and what it sells now. GiftList owns one for each
// row of the gift table. Every change is saved at once.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "engine/base/Object.h"

class ActivityInfo;
class PurchaseInfo;
class RecordFields;
class RewardInfo;
class RoleClothInfo;
class StaticRes;

class GiftInfo : public Object {
public:
    explicit GiftInfo(const StaticGift* row) : row_(row) {}

    const StaticGift* static_gift() const { return row_.get(); }
    EGiftID id() const { return row_->id(); }
    bool IsStrategyGift() const { return row_->is_strategy_purchase_gift(); }
    std::string GetGiftName() const;
    const StaticRes* GetGiftIconRes() const;
    void Fields(RecordFields& fields);  // what the offer's record stores after its id

    // The event that last listed the offer.
    ActivityInfo* activity() const;
    void SetActivity(const ActivityInfo* event);

    // --- What was bought. An offer begins a new life with each life of its event; the life before is kept
    // for payments that arrive late.
    bool HasGift() const;  // something is left to sell or to give
    bool HasPurchasedGift(int purchase) const { return HasPurchasedGift(purchase, life_); }
    bool HasPurchasedGift(int purchase, int life) const;
    bool IsPaid(int purchase) const { return IsPaid(purchase, life_); }
    bool IsPaid(int purchase, int life) const;  // bought, or in the mailbox
    bool WaitsInMail(int purchase) const;       // `purchase` isn't sold again before the mail is collected
    bool IsGiftsAllPurchased() const { return IsGiftsAllPurchased(life_); }
    bool IsGiftsAllPurchased(int life) const;
    const std::vector<int>& purchased_ids() const { return now_.bought; }
    // True if only `purchase` is missing for the bonus or outfit. `with_mail` counts the mailbox too.
    bool IsCompletedBy(int purchase, int life, bool with_mail) const;
    Seller seller() const { return {id(), life_}; }
    bool BooksPurchases() const;  // false: purchases aren't noted, since the offer may come again
    void AddPurchaseGiftID(int purchase) { AddPurchaseGiftID(purchase, life_); }
    void AddPurchaseGiftID(int purchase, int life);
    void ClearPurchaseGiftIds();  // does nothing while a paid run of daily rewards lasts
    void ResetGift();             // begins its next life; the variant stays

    // --- What it sells; null: no such product
    PurchaseInfo* GetGiftPurchase() const { return Listed(0); }
    PurchaseInfo* GetGiftPurchase2() const { return Listed(1); }
    PurchaseInfo* GetGiftPurchase3() const { return Listed(2); }
    PurchaseInfo* GetGiftPurchase4() const { return Listed(3); }
    PurchaseInfo* GetGiftPurchase5() const { return Listed(4); }
    PurchaseInfo* GetGiftPurchaseForIndex(int index) const;
    std::vector<PurchaseInfo*> GetVecGiftPurchase() const;
    PurchaseInfo* GetBreakIcePurchase() const { return Listed(variant_ == 0 ? 0 : 1); }
    PurchaseInfo* GetNewBreakIcePurchase() const {
        return Listed(variant_ == 0 || variant_ == 1 ? variant_ : 2);
    }
    // The product for the player's tier. The first call fixes the tier.
    PurchaseInfo* GetStrategyGiftPurchase(int slot, int width);
    PurchaseInfo* GetStrategyPurchase(int slot);
    PurchaseInfo* GetCanPurchaseGift();
    PurchaseInfo* GetLowPurchaseGift();  // the best bargain
    int GetNotPrucasedGiftID();          // 0: none

    // --- The variant. What it means depends on the offer: the tier (from 1), the step of its price, or the
    // strategy that opened it.
    int variant() const { return variant_; }
    void SetVariant(int variant);
    void SetGoldPurchase(int variant) { SetVariant(variant); }
    void SetEconomyGiftCustom(int variant) { SetVariant(variant); }
    void ChangeBreakIcePurchase() { SetVariant(variant_ == 0 ? 1 : 0); }
    // Keeps the first strategy as the variant, until called with 0. With `trigger` it returns the strategy
    // that lets the offer pop up.
    int CheckEconomyGiftStrategyID(int strategy, bool trigger);

    // --- The reward for buying everything. The caller grants it.
    RewardInfo* GetAddRewardInfo() const;
    std::vector<RewardInfo*> GetVecGiftAddReward() const;
    bool CanGetAddReward() const { return CanGetAddReward(life_); }
    bool CanGetAddReward(int life) const;
    bool GetAddReward() { return GetAddReward(life_); }
    bool GetAddReward(int life);
    void MailUntakenBonus();  // at the end of its event
    bool is_add_reward_got() const { return now_.is_bonus_got; }
    void SetAddRewardGot(bool got);
    RoleClothInfo* GetBonusCloth() const;  // null: the offer brings no clothes

    // --- Packs of doubled gems
    int GetDoubleGemDiscount(int purchase) const;
    int GetDoubleGemLowestDiscount() const;
    std::string GetDoubleGemIconLowestDiscount() const;

    // --- The piggy bank
    bool IsPiggyFirstOpen() const { return piggy_opens_ == 0; }
    void SetPiggyFirstOpen();
    int piggy_fail_count() const { return piggy_failures_; }  // today's pop-ups after lost levels
    void SetPiggyLevelContinueFailPod();
    void ResetPiggyGiftData() { piggy_failures_ = 0; }  // saved with the next change
    void InitPiggyStageFromStrategy() const;

    // --- Whether it has popped up in this run of the game
    bool HasGiftPop() const { return has_popped_; }
    void TriggerGiftPop() { has_popped_ = true; }
    void ResetGiftPop() { has_popped_ = false; }

private:
    struct Life {
        std::vector<int> bought = {};
        bool is_bonus_got = false;
    };
    Life& In(int life) { return life == life_ - 1 ? last_ : now_; }
    const Life& In(int life) const { return life == life_ - 1 ? last_ : now_; }
    bool OffersOwnedCloth() const;
    PurchaseInfo* Listed(int index) const;
    bool IsBought(const PurchaseInfo* purchase) const;
    bool HasTiers() const { return IsStrategyGift() && !row_->strategy_ids().empty(); }
    int TierWidth() const;
    bool CanTriggerTier(int tier) const;
    int Tier(const std::vector<int>& by_preference);  // 0: no tier can trigger

    Ref<const StaticGift> row_;  // stays valid when the table is read again
    Life now_, last_;
    int life_ = 0;  // the number of the current life
    bool has_popped_ = false;
    int variant_ = 0;
    int piggy_opens_ = 0, piggy_failures_ = 0;
    int activity_id_ = 0;
};
