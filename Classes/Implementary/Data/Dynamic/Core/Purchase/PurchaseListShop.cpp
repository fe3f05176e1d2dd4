// Finding products: by their ids, and as the shop offers them.
#include <algorithm>
#include <cmath>

#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Platform/ChannelInterface.h"

namespace {

// Also the pack that GetExpectantPurchase falls back to.
constexpr int kLargestGemPack = 6;
// Purchase ids in shop order: a shop index is a place in these lists. GemsFor also needs the gem
// packs to go from cheap to expensive.
const std::vector<int> kGemPacks{1, 2, 3, 4, 5, kLargestGemPack}, kGiftPacks{7, 8, 9, 10};

// Goes by the type in the table, not by kGemPacks, so a shop item outside that list counts as
// well.
bool IsGemPack(const PurchaseInfo& item) {
    return item.static_purchase()->is_shop_type() && !item.IsDoubleGemPurchase();
}

}  // namespace

PurchaseInfo* PurchaseList::GetPurchaseInfo(int id) const {
    // 0 stands for "no purchase", so it is never searched for.
    if (id == 0) return nullptr;
    const auto at =
        std::ranges::find(items_, id, [](const auto& item) { return item->static_purchase()->id(); });
    // The list keeps ownership. Don't hold the pointer across a rebuild of the list.
    return at == items_.end() ? nullptr : at->get();
}

// An id that equals `sku` comes before one that only contains it: "gem1" isn't "gem10".
PurchaseInfo* PurchaseList::GetPurchaseInfoForSku(const std::string& sku) const {
    // An empty text is contained in every id, so without this check the first item would be
    // returned.
    if (sku.empty()) return nullptr;
    PurchaseInfo* part = nullptr;
    for (const auto& item : items_) {
        const std::string& id = item->static_purchase()->product_id();
        if (id == sku) return item.get();
        // Only the first partial match is kept, and the search goes on for an equal id. With
        // "gem10" before "gem1", the sku "gem1" first keeps "gem10" here and then returns "gem1".
        if (!part && id.find(sku) != std::string::npos) part = item.get();
    }
    return part;
}

PurchaseInfo* PurchaseList::GetPurchaseInfoForIndex(int index) const {
    return EntryAt(items_, index, "GetPurchaseInfoForIndex").get();
}

bool PurchaseList::IsPurchasePriceLessThan(int id, float price) const {
    const PurchaseInfo* item = GetPurchaseInfo(id);
    // An unknown id gives false, just like a price that is equal or higher.
    return item && item->static_purchase()->price() < price;
}

// `test` is a plain function pointer, so the lambdas passed in can't capture anything. Rows
// without a product id are left out, as the store couldn't look them up.
std::vector<std::string> PurchaseList::ProductIds(bool (*test)(const StaticPurchase&)) const {
    std::vector<std::string> ids;
    for (const auto& item : items_)
        if (const StaticPurchase& row = *item->static_purchase(); test(row) && !row.product_id().empty())
            ids.push_back(row.product_id());
    return ids;
}
std::vector<std::string> PurchaseList::GetNoAdPurchaseItems() const {
    return ProductIds([](const StaticPurchase& row) { return row.is_non_consumables_type(); });
}
std::vector<std::string> PurchaseList::GetSubscribePurchaseItems() const {
    return ProductIds([](const StaticPurchase& row) { return row.is_subscription_type(); });
}

int PurchaseList::GetRewardId(int purchase) const {
    const PurchaseInfo* item = GetPurchaseInfo(purchase);
    return item ? item->static_purchase()->reward_id() : 0;
}

// --- Packs

PurchaseList::Items PurchaseList::Packs(const std::vector<int>& ids) const {
    Items packs;
    // An id that isn't in the list leaves a null in its place, which keeps the indexes in step
    // with `ids`. Callers must expect nulls.
    for (int id : ids) packs.push_back(GetPurchaseInfo(id));
    return packs;
}

// Appends to `out` and keeps what it already holds.
void PurchaseList::GetShopGemsPurchase(Items& out) const {
    const Items packs = Packs(kGemPacks);
    out.insert(out.end(), packs.begin(), packs.end());
}
int PurchaseList::GetShopGemsPurchaseNum() const { return static_cast<int>(kGemPacks.size()); }
PurchaseInfo* PurchaseList::GetShopGemPurchase(int index) const { return EntryOr0(Packs(kGemPacks), index); }

void PurchaseList::GetShopGiftsPurchase(Items& out) const {
    Items packs = Packs(kGiftPacks);
    // In China two more packs follow the usual four, so the shop shows six gifts there.
    if (ChannelInterface::SharedChannelInterface()->IsChinaChannel())
        for (int id : {80, 81}) packs.push_back(GetPurchaseInfo(id));
    out.insert(out.end(), packs.begin(), packs.end());
}
// Counted from the real list rather than from kGiftPacks, so that the extra packs in China are
// included.
int PurchaseList::GetShopGiftsPurchaseNum() const {
    Items packs;
    GetShopGiftsPurchase(packs);
    return static_cast<int>(packs.size());
}
PurchaseInfo* PurchaseList::GetShopGiftPurchase(int index) const {
    Items packs;
    GetShopGiftsPurchase(packs);
    return EntryOr0(packs, index);
}

void PurchaseList::GetUsrShopGiftIds(std::vector<int>& out) const {
    out = kGiftPacks;
    // Packs with a higher count come first, and equal ones keep their shop order. Counts of 0, 2,
    // 0 and 1 for the packs 7 to 10 give 8, 10, 7, 9.
    std::ranges::stable_sort(out, std::greater{}, [this](int id) {
        const PurchaseInfo* item = GetPurchaseInfo(id);
        return item ? item->count() : 0;
    });
}

int PurchaseList::GetGiftPurchaseIndex(int id) const {
    int index = 0;
    for (const auto& item : items_) {
        if (!item->static_purchase()->is_gift_type()) continue;
        if (item->static_purchase()->id() == id) break;
        ++index;
    }
    // The place among the gift items only. For an id that isn't a gift this is the number of
    // gifts, one past the last index.
    return index;
}

// --- What to offer

PurchaseInfo* PurchaseList::GetAccuratePurchase(int gems) const {
    // Finds the smallest pack with strictly more than `gems`. With packs of 100, 500 and 1200, a
    // need of 500 gives the 1200 pack; a need of 1200 gives null.
    PurchaseInfo* best = nullptr;
    for (const auto& item : items_)
        if (IsGemPack(*item) && item->GetProductGem() > gems &&
            (!best || item->GetProductGem() < best->GetProductGem()))
            best = item.get();
    return best;
}

// Uses the rate of the most expensive pack that costs `price` or less.
int PurchaseList::GemsFor(float price) const {
    float gems = 0;
    // Each affordable pack overwrites the result, so the last one sets the rate. If it has 500
    // gems for 5, a price of 8 gives 500 * 8 / 5 = 800. A price below every pack gives 0.
    for (const PurchaseInfo* pack : Packs(kGemPacks))
        if (pack && pack->static_purchase()->price() <= price)
            gems = static_cast<float>(pack->GetProductGem()) * price / pack->static_purchase()->price();
    return static_cast<int>(std::lround(gems));
}

PurchaseInfo* PurchaseList::GetExpectantPurchase(int gems) const {
    const PurchaseInfo* enough = GetAccuratePurchase(gems);
    // `enough` only sets the bar: the first hot or discounted pack in list order that holds more
    // gems is offered. If there is none, or no pack is big enough, the largest pack is offered.
    if (enough)
        for (const auto& item : items_)
            if (IsGemPack(*item) && (item->IsHotPurchase() || item->IsDiscountPurchase()) &&
                item->GetProductGem() > enough->GetProductGem())
                return item.get();
    return GetPurchaseInfo(kLargestGemPack);
}
