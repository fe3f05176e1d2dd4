// One product sold for real money: what the player's store asks for it, and what they have spent on it.
// PurchaseList owns one for each row of the purchase table, and stores them.
#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "engine/base/Object.h"

class RecordFields;
class RewardInfo;
class ShopItemInfo;
class StaticPurchase;

class PurchaseInfo : public Object {
public:
    explicit PurchaseInfo(const StaticPurchase* row);
    ~PurchaseInfo() override;
    const StaticPurchase* static_purchase() const { return row_.get(); }
    void Fields(RecordFields& fields);  // the fields of the stored row

    // --- Products that the game treats in a special way
    bool IsHotPurchase() const { return Is(3, 3); }
    bool IsDiscountPurchase() const { return Is(6, 6); }
    bool IsBeginnerGift() const { return Is(11, 11); }
    bool IsDoubleGemPurchase() const { return Is(36, 41); }
    bool IsBreakIceGift() const { return Is(46, 46); }
    bool IsEconomyGift() const { return Is(49, 49) || Is(51, 52); }
    bool IsSpecialCustomizeGift() const { return Is(53, 53); }
    bool IsActivityGift() const;

    // --- Buying. Changes are stored at once. SavePurchaseRecordInfos, RenewPurchase and UnSubPurchase return
    // the table's price.
    float SavePurchaseRecordInfos(const std::string& order);
    float RenewPurchase();
    float UnSubPurchase();
    bool HadPurchased() const { return count_ > 0; }  // subscriptions don't count
    bool isValidSubscription() const;
    float amount_spent() const { return amount_spent_; }
    int count() const { return count_; }
    int64_t last_time() const { return last_time_; }  // seconds since 1970; 0: not bought, or no longer valid
    bool is_never_bought() const { return is_never_bought_; }
    void SetNeverBought(bool never) { is_never_bought_ = never; }
    void PatchPurchase() const;  // pays out the product's reward without showing it
    const Transaction& transaction() const { return transaction_; }  // the last one of this run
    void SetTransaction(Transaction transaction) { transaction_ = std::move(transaction); }
    // The offer through which the player last tried to buy the product. It's stored until a payment arrives:
    // that may be in a later run of the game, or after the store has refused a second try.
    const Seller& seller() const { return seller_; }
    void SetSeller(const Seller& seller);

    // --- Reports to the growth engine
    enum Result { kPaid, kCancelled, kFailed, kPaidEarlier = 4 };
    enum class Step {
        Started,
        Cancelled,
        Failed,
        Paid,
        Valid,
        NotValid,
        Delivered,
        DeliveredLate,
        SubscriptionRestored,
        Restored
    };
    int GetPurchaseFeatureID() const;  // the feature under which a payment is reported
    void ReportStep(Step step) const;
    void ReportPayment(int feature, int result, const std::string& token, const std::string& order,
                       int value) const;
    void SendValidFeature(int result, const std::string& token, const std::string& order) const;
    // The transaction's `order` or `channel_order`, whichever the reports for this store use.
    static const std::string& ReportedOrder(const Transaction& transaction);
    static void CollectPurchaseFailed(const PurchaseInfo* item, int code);

    // --- Prices: the store's own once it is known, or else the table's; in China always the table's
    void SetLocalPrice(float price, bool save);
    float local_price() const { return local_price_; }
    bool IsExsitLocalPrice() const;
    float GetPurchasePrice() const;
    int GetPurchaseLocalPrice() const;  // rounded; 0: unknown
    int GetPruchasePriceCents() const;
    int GetStaticPruchasePriceCents() const;
    float GetPurchaseOldPrice() const;
    float GetPurchaseChinaOldPrice() const;  // worked out from the discount

    // --- As texts
    std::string GetPruchasePriceStr() const;
    std::string GetChinaPruchasePriceStr() const;  // without the currency
    std::string GetPruchaseOldPriceStr(bool cut) const;
    std::string GetPruchaseDiscountStr() const;               // empty for 100 percent
    std::string GetPruchaseDiscountStrNum(bool plain) const;  // empty for 0; `plain`: only the number

    // --- What the product holds
    ShopItemInfo* GetShopItemInfo() const;
    int GetProductGem() const { return Yield(kWealthGem); }
    int GetProductCoin() const { return Yield(kWealthCoin); }
    std::string GetProductGemStr() const;
    std::string GetProductCoinStr() const;
    int GetDoubleGemOldProductGem() const;  // the gems without the bonus
    RewardInfo* GetRewardInfo() const;

private:
    bool Is(int first, int last) const;
    int Yield(EWealthType wealth) const;
    static void RecordPurchase(int before, int after);

    Ref<const StaticPurchase> row_;  // stays valid when the table is read anew
    float local_price_ = 0, amount_spent_ = 0;
    int count_ = 0;
    int64_t last_time_ = 0;
    bool is_never_bought_ = true;
    Transaction transaction_;
    Seller seller_;
    // The tokens of the payments of this run that the analytics have already counted.
    mutable std::set<std::string> counted_payments_;
};
