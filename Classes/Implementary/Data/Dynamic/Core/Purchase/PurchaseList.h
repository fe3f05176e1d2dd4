// The player's book of purchases for real money: every product, what was bought, and what the store is told.
#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LostOrder;
class RecordFields;

// The result of asking the store what the player owns.
enum class CheckPurchaseRetType { Restored, NothingOwned, Unreadable, Subscribed, NotSubscribed };
enum ESubPurchaseType { ESubPurchaseType_Week, ESubPurchaseType_Month, ESubPurchaseType_Year };

class PurchaseList : public RuntimeList {
public:
    // The reward that only ends interstitial ads, and the one that also has goods.
    static constexpr int kNoAdsReward = 1300, kNoAdsPackReward = 62;

    void Initialize() override;
    void Clear() override;

    // --- The currency of the player's store
    void ReadPurchaseCurrencyCode();
    void SavePurchaseCurrencyCode() const;
    bool HasLacalCode() const { return !currency_code_.empty(); }
    std::string GetCurrenyCode() const { return HasLacalCode() ? currency_code_ : "USD"; }
    std::string GetLocalCurrenyCode() const;  // empty until it was read or the store told it
    std::string GetCurPriceSymbol() const;
    bool IsCurPriceSymbolFront() const;

    // --- Records. Products are stored by their places in the table.
    void ReadPurchaseInfos();
    void SavePurchaseInfos();

    // --- Products; null if there is no such product
    PurchaseInfo* GetPurchaseInfo(int id) const;
    PurchaseInfo* GetPurchaseInfoForSku(const std::string& sku) const;  // by the store's id or a part of it
    PurchaseInfo* GetPurchaseInfoForIndex(int index) const;
    const std::vector<Ref<PurchaseInfo>>& GetVecPurchaseInfo() const { return items_; }
    bool IsPurchasePriceLessThan(int id, float price) const;
    std::vector<std::string> GetNoAdPurchaseItems() const;  // the store's ids of the products that end ads
    std::vector<std::string> GetSubscribePurchaseItems() const;
    int GetRewardId(int purchase) const;

    // --- Packs, in the shop's order; null for a product that the table lacks
    using Items = std::vector<PurchaseInfo*>;
    void GetShopGemsPurchase(Items& out) const;
    int GetShopGemsPurchaseNum() const;
    PurchaseInfo* GetShopGemPurchase(int index) const;
    void GetShopGiftsPurchase(Items& out) const;
    int GetShopGiftsPurchaseNum() const;
    PurchaseInfo* GetShopGiftPurchase(int index) const;
    void GetUsrShopGiftIds(std::vector<int>& out) const;  // the player's most frequent purchases first
    int GetGiftPurchaseIndex(int id) const;
    // For a player who lacks `gems` gems: the smallest pack with more, and the pack to recommend.
    PurchaseInfo* GetAccuratePurchase(int gems) const;
    PurchaseInfo* GetExpectantPurchase(int gems) const;
    int GemsFor(float price) const;  // how many gems the shop's packs give for this price

    // --- What was spent
    bool IsNeverPurchase() const;
    bool IsNewUserForSub() const;
    bool haveSubPurchaseHistory() const;
    float TotalPurchaseSum() const;
    int GetAllPruchaseSum() const;  // cents are dropped at each product
    int64_t EarliestPurchaseTime() const;
    int GetPurchaseTotalCount() const;

    // --- Subscriptions that are valid now
    bool IsWeekVip() const { return HasSubscription(7); }
    bool IsMonthVip() const { return HasSubscription(8); }
    bool IsYearVip() const { return HasSubscription(9); }
    bool haveVaildSubPurchase() const { return IsWeekVip() || IsMonthVip() || IsYearVip(); }
    // For reports: 0 without a subscription, 1 with a week's, 2 with a month's, 3 with a year's.
    int GetVipTypeFeatureParamValueIndex() const { return IsYearVip() ? 3 : IsMonthVip() ? 2 : IsWeekVip(); }
    bool IsVip() const { return haveVaildSubPurchase(); }
    int getPurchaseIdByType(ESubPurchaseType period) const;  // 0: none is sold
    void PopSubscribe() { has_subscribe_popped_ = true; }
    bool IsSubscribePoped() const { return has_subscribe_popped_; }  // the offer has popped up in this run

    // --- Asking the store what the player owns. A callback gets one result, if the store answers.
    using OnRestore = std::function<void(CheckPurchaseRetType)>;
    void RestorePurchases(OnRestore owned, OnRestore subscriptions);
    void RestoreNoAdsPurchaseItemsForAndroid(OnRestore done);
    void RestoreSubscribePurchaseItemsForAndroid(OnRestore done);

    // --- What the store says of its products
    void CheckPurchaseInfo();
    void RecordLocalPrice(const std::string& sku, const std::string& price, bool save);
    void UpdatePricesToTrackingIo() const;
    void CheckLocaleCurrencyCodeInIOS();  // for the time before Initialize; doesn't store the answer
    static void CollectRequestValidateProductsForIOS();
    static void CollectResponseValidateProductsForIOS(int a, int b);

    // --- Transactions whose goods were handed out, which must not happen twice
    void PushToFinishTransctionInfos(const std::string& transaction, const std::string& product);
    bool IsExistFinishTranscationInfo(const std::string& transaction);
    // Reads the record of any save: the transactions and their products, the latest last.
    static std::vector<std::pair<std::string, std::string>> FinishedTransactionsIn(const std::string& record);
    void ReadFinishTranscationInfos();
    void SaveFinishTranscationInfos();

    // --- The history of purchases, only of the products that kPurchasesInHistory names
    struct HistoryPurchaseInfo {
        int id = 0;
        std::string product;
        float price = 0;  // the table's
        std::string transaction;
        int64_t time = 0;  // seconds since 1970
        int local_price = 0;
        std::string currency;
    };
    void PushToHistoryPurchaseInfos(const HistoryPurchaseInfo& purchase);
    void ReadHistoryPurchaseInfos();
    void SaveHistoryPurchaseInfos();
    int GetLastNPurchaseRecordPriceAvgSum() const;  // cents

    // --- Purchases that the store itself started and whose goods wait to be handed out, by transaction. The
    // store names them again after a restart.
    void AddStorPromotePurchaseID(const std::string& product, const std::string& transaction);
    bool HasStorPromotePurchaseIds() const { return !promoted_.empty(); }
    int GetStorPromotePurchaseIdsSize() const { return static_cast<int>(promoted_.size()); }
    std::string GetStorPromotePurchaseTranscationId() const;  // the first with a known product; empty: none
    PurchaseInfo* GetStorePromotePurchaseInfo(const std::string& transaction) const;
    bool RemoveStorePromotePurchaseInfo(const std::string& transaction);  // the caller hands out the goods

    // --- Purchases that were paid but not handed out. They outlast Clear; the store names them again after a
    // restart.
    void SetMissPurchase(const std::string& token, const std::string& product, const std::string& order);
    void SetMissPurchase(const Transaction& transaction);
    void DeleteMissPurchaseInfo(const std::string& token_or_order);
    bool IsMissed(const std::string& transaction) const { return missed_.contains(transaction); }
    // Purchases whose goods were handed out are left out: they're finished at the store again.
    std::vector<MissedPurchase> GetAllMissPurchaseInfo();
    // Tells the store that a payment is done. Call it outside any batch, after the goods have been saved.
    void FinishAtStore(const Transaction& transaction, bool was_missed);

    // --- The store's check of a payment. On purpose, goods don't wait for it.
    void SetUnverifiedPurchase(const std::string& token, const std::string& product, bool start);
    bool IsExistVerifiedTranscationInfo(const std::string& token) const { return verified_.contains(token); }
    void VerifyNextPurchase(int result, const std::string& token, const std::string& product);

    // --- Lost orders: support gives their purchases again, to the owner of an e-mail address
    const LostOrder* CheckLostOrder();  // an order with a purchase left for this player
    PurchaseInfo* CheckRecoverOrderPurchase(int order);
    bool FulfilRecoverOrderPurchase(int order, int purchase);  // false: it isn't the order's next purchase
    void SaveRecoverOrderInfos();

    std::string currency_code_;  // empty until it is known

private:
    struct TranscationInfo {
        std::string transaction, product;
    };
    struct OrderInfo {
        int order = 0;
        int last = -1;  // the position of the purchase given last
    };
    OrderInfo* GetRecoverOrder(int order);
    void ReadRecoverOrderInfos();
    static void Fields(RecordFields& fields, TranscationInfo& info);
    static void Fields(RecordFields& fields, HistoryPurchaseInfo& info);

    void ReadLedgers();  // does nothing if they have been read since Clear
    bool HasSubscription(int type) const;
    template <class Test>
    bool Any(Test test) const;
    std::vector<std::string> ProductIds(bool (*test)(const StaticPurchase&)) const;  // sold in this store
    Items Packs(const std::vector<int>& ids) const;

    std::vector<Ref<PurchaseInfo>> items_;
    std::vector<TranscationInfo> finished_;
    std::vector<HistoryPurchaseInfo> history_;
    std::map<std::string, std::string> promoted_;  // products by transaction
    bool are_ledgers_read_ = false;  // false after Clear: the next records may be another save's
    bool is_currency_known_ = false, has_subscribe_popped_ = false;
    std::vector<OrderInfo> orders_;
    std::map<std::string, Transaction> missed_;      // by Transaction::key()
    std::map<std::string, std::string> unverified_;  // products by token
    std::set<std::string> verified_, asked_;
};
