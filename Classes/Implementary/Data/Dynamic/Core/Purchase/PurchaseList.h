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

// What a restore found.
enum class CheckPurchaseRetType { Restored, NothingOwned, Unreadable, Subscribed, NotSubscribed };
enum ESubPurchaseType { ESubPurchaseType_Week, ESubPurchaseType_Month, ESubPurchaseType_Year };

class PurchaseList : public RuntimeList {
public:
    // The rewards that end interstitials: alone, and with goods.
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

    // --- Products; none when there is no such one
    PurchaseInfo* GetPurchaseInfo(int id) const;
    PurchaseInfo* GetPurchaseInfoForSku(const std::string& sku) const;  // by the store's id or a part of it
    PurchaseInfo* GetPurchaseInfoForIndex(int index) const;
    const std::vector<Ref<PurchaseInfo>>& GetVecPurchaseInfo() const { return items_; }
    bool IsPurchasePriceLessThan(int id, float price) const;
    std::vector<std::string> GetNoAdPurchaseItems() const;  // the store's ids of them
    std::vector<std::string> GetSubscribePurchaseItems() const;
    int GetRewardId(int purchase) const;

    // --- The shop's packs, in its order. A product that the table lacks leaves a gap.
    using Items = std::vector<PurchaseInfo*>;
    void GetShopGemsPurchase(Items& out) const;
    int GetShopGemsPurchaseNum() const;
    PurchaseInfo* GetShopGemPurchase(int index) const;
    void GetShopGiftsPurchase(Items& out) const;
    int GetShopGiftsPurchaseNum() const;
    PurchaseInfo* GetShopGiftPurchase(int index) const;
    void GetUsrShopGiftIds(std::vector<int>& out) const;  // what the player bought most often first
    int GetGiftPurchaseIndex(int id) const;
    // For who lacks so many gems: the smallest pack with more, and the one to recommend.
    PurchaseInfo* GetAccuratePurchase(int gems) const;
    PurchaseInfo* GetExpectantPurchase(int gems) const;
    int GemsFor(float price) const;  // as many as the shop's packs sell for it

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
    // For reports: 1 for a week's, 2, 3 for a year's, 0 none.
    int GetVipTypeFeatureParamValueIndex() const { return IsYearVip() ? 3 : IsMonthVip() ? 2 : IsWeekVip(); }
    bool IsVip() const { return haveVaildSubPurchase(); }
    int getPurchaseIdByType(ESubPurchaseType period) const;  // 0: none is sold
    void PopSubscribe() { has_subscribe_popped_ = true; }
    bool IsSubscribePoped() const { return has_subscribe_popped_; }  // its offer, in this run

    // --- Asking the store what the player owns. Each callback hears of one result, if the store answers.
    using OnRestore = std::function<void(CheckPurchaseRetType)>;
    void RestorePurchases(OnRestore owned, OnRestore subscriptions);
    void RestoreNoAdsPurchaseItemsForAndroid(OnRestore done);
    void RestoreSubscribePurchaseItemsForAndroid(OnRestore done);

    // --- What the store says of its products
    void CheckPurchaseInfo();
    void RecordLocalPrice(const std::string& sku, const std::string& price, bool save);
    void UpdatePricesToTrackingIo() const;
    void CheckLocaleCurrencyCodeInIOS();  // before the book is built; it lasts for this run
    static void CollectRequestValidateProductsForIOS();
    static void CollectResponseValidateProductsForIOS(int a, int b);

    // --- Transactions whose goods were handed out, which must not happen twice
    void PushToFinishTransctionInfos(const std::string& transaction, const std::string& product);
    bool IsExistFinishTranscationInfo(const std::string& transaction);
    // Of any save's record: the transactions and their products, the latest last.
    static std::vector<std::pair<std::string, std::string>> FinishedTransactionsIn(const std::string& record);
    void ReadFinishTranscationInfos();
    void SaveFinishTranscationInfos();

    // --- The history of the products that a constant names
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
    std::string GetStorPromotePurchaseTranscationId() const;  // the first of a known product; empty: none
    PurchaseInfo* GetStorePromotePurchaseInfo(const std::string& transaction) const;
    bool RemoveStorePromotePurchaseInfo(const std::string& transaction);  // handed out

    // --- Purchases that were paid but not handed out. They outlast Clear; the store names them again after a
    // restart.
    void SetMissPurchase(const std::string& token, const std::string& product, const std::string& order);
    void SetMissPurchase(const Transaction& transaction);
    void DeleteMissPurchaseInfo(const std::string& token_or_order);
    bool IsMissed(const std::string& transaction) const { return missed_.contains(transaction); }
    std::vector<MissedPurchase> GetAllMissPurchaseInfo();  // finishes those again that were handed out
    // Outside any batch, after the write that holds the goods.
    void FinishAtStore(const Transaction& transaction, bool was_missed);

    // --- The store's check of a payment. Meant: goods don't wait for it.
    void SetUnverifiedPurchase(const std::string& token, const std::string& product, bool start);
    bool IsExistVerifiedTranscationInfo(const std::string& token) const { return verified_.contains(token); }
    void VerifyNextPurchase(int result, const std::string& token, const std::string& product);

    // --- Lost orders, which support makes good to an e-mail address
    const LostOrder* CheckLostOrder();  // that has a purchase left for this player
    PurchaseInfo* CheckRecoverOrderPurchase(int order);
    bool FulfilRecoverOrderPurchase(int order, int purchase);  // false: it isn't the next one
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

    void ReadLedgers();  // unless they are read
    bool HasSubscription(int type) const;
    template <class Test>
    bool Any(Test test) const;
    std::vector<std::string> ProductIds(bool (*test)(const StaticPurchase&)) const;  // sold in this store
    Items Packs(const std::vector<int>& ids) const;

    std::vector<Ref<PurchaseInfo>> items_;
    std::vector<TranscationInfo> finished_;
    std::vector<HistoryPurchaseInfo> history_;
    std::map<std::string, std::string> promoted_;  // products by transaction
    bool are_ledgers_read_ = false;                // false: the records may be another save's by now
    bool is_currency_known_ = false, has_subscribe_popped_ = false;
    std::vector<OrderInfo> orders_;
    std::map<std::string, Transaction> missed_;      // by their keys
    std::map<std::string, std::string> unverified_;  // products by token
    std::set<std::string> verified_, asked_;
};
