// Chooses the product that an offer sells.
#include <algorithm>
#include <cmath>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

PurchaseInfo* Product(int id) { return Purchases().GetPurchaseInfo(id); }
// Null counts as no discount, so BestBargain can start from a null `best` and skip missing
// products.
int Discount(const PurchaseInfo* purchase) { return purchase ? purchase->static_purchase()->discounts() : 0; }

// The first one with the largest discount; null if there is no discount.
PurchaseInfo* BestBargain(const std::vector<PurchaseInfo*>& purchases) {
    PurchaseInfo* best = nullptr;
    for (PurchaseInfo* purchase : purchases)
        if (Discount(purchase) > Discount(best)) best = purchase;
    return best;
}

}  // namespace

// Reads purchase_ids, while GetGiftPurchaseForIndex asks gift_purchase_id, which is 0 for the
// energy offer. The two aren't interchangeable.
PurchaseInfo* GiftInfo::Listed(int index) const { return Product(EntryOr0(row_->purchase_ids(), index)); }
PurchaseInfo* GiftInfo::GetGiftPurchaseForIndex(int index) const {
    return Product(row_->gift_purchase_id(index));
}

// Keeps the table's positions, so a missing product leaves a null entry that callers must expect.
std::vector<PurchaseInfo*> GiftInfo::GetVecGiftPurchase() const {
    std::vector<PurchaseInfo*> purchases;
    for (int index = 0; index < row_->gift_purchase_ids_size(); ++index)
        purchases.push_back(GetGiftPurchaseForIndex(index));
    return purchases;
}

// A product still in the mailbox counts as bought, so it isn't offered twice. Null counts as not
// bought.
bool GiftInfo::IsBought(const PurchaseInfo* purchase) const {
    return purchase && IsPaid(purchase->static_purchase()->id());
}

// --- Tiers

int GiftInfo::TierWidth() const {
    // The products of a tier lie side by side, with equally many for each tier: 6 products and 3
    // strategies make a width of 2.
    return HasTiers() ? row_->gift_purchase_ids_size() / static_cast<int>(row_->strategy_ids().size()) : 0;
}

// Tiers count from 1 but the entries from 0, hence the - 1.
bool GiftInfo::CanTriggerTier(int tier) const {
    const int strategy = EntryOr0(row_->strategy_ids(), tier - 1);
    return strategy > 0 && GiftList::CanTriggerGift(strategy);
}

// Once a tier is stored, neither the rest of the loop nor later calls change it, so the player
// keeps seeing the same products even if other strategies become possible.
int GiftInfo::Tier(const std::vector<int>& by_preference) {
    for (int tier : by_preference)
        if (variant_ <= 0 && CanTriggerTier(tier)) SetVariant(tier);
    return std::max(variant_, 0);
}

// Slot 1 of tier 3 with width 2 is product 1 + 2 * 2 = 5. While no tier is known, the slot counts
// from the first product, as in tier 1. Unlike GetStrategyPurchase, this prefers tier 3 and tries
// tier 4 last.
PurchaseInfo* GiftInfo::GetStrategyGiftPurchase(int slot, int width) {
    if (!HasTiers()) return GetGiftPurchaseForIndex(slot);
    const int tier = Tier({3, 2, 1, 4});
    const bool is_known = tier >= 1 && tier <= 4;
    return GetGiftPurchaseForIndex(is_known ? slot + (tier - 1) * width : slot);
}

PurchaseInfo* GiftInfo::GetStrategyPurchase(int slot) {
    if (!HasTiers()) return GetGiftPurchaseForIndex(slot);
    std::vector<int> from_the_top(row_->strategy_ids().size());
    // Filling through reverse iterators puts the highest tier first: three strategies give {3, 2,
    // 1}.
    std::iota(from_the_top.rbegin(), from_the_top.rend(), 1);
    const int tier = Tier(from_the_top);
    // A stored variant may exceed the number of tiers; then the first tier's products are used
    // rather than an index past the end.
    const bool is_known = tier >= 1 && tier <= std::ssize(from_the_top);
    return GetGiftPurchaseForIndex(is_known ? slot + (tier - 1) * TierWidth() : slot);
}

// --- What to offer

PurchaseInfo* GiftInfo::GetCanPurchaseGift() {
    if (OffersOwnedCloth()) return nullptr;
    if (!row_->is_only_once_gift()) return GetGiftPurchase();
    // Has to come before GetLowPurchaseGift, which finds nothing once all is bought and would hide
    // the offer before the bonus is taken.
    if (row_->is(StaticGift::kTemplateA) && CanGetAddReward()) return GetGiftPurchase();  // bonus is due
    if (row_->is(StaticGift::kTreble)) return HasGift() ? GetGiftPurchase() : nullptr;
    // These two kinds sell their products in the table's order, the first unpaid one next,
    // whatever the discounts.
    if (!row_->is(StaticGift::kDayGot, StaticGift::kOnceDoubleGem)) return GetLowPurchaseGift();
    for (PurchaseInfo* purchase : GetVecGiftPurchase())
        if (!IsBought(purchase)) return purchase;
    return nullptr;
}

PurchaseInfo* GiftInfo::GetLowPurchaseGift() {
    if (IsStrategyGift() && row_->is_gift_template()) {
        PurchaseInfo *first = GetStrategyGiftPurchase(0, 2), *second = GetStrategyGiftPurchase(1, 2);
        // The pair stays on offer until both are paid. With equal discounts the second is chosen.
        if (!first || !second || (IsBought(first) && IsBought(second))) return nullptr;
        return Discount(first) > Discount(second) ? first : second;
    }
    std::vector<PurchaseInfo*> choice;
    if (IsStrategyGift()) {
        // A missing product gets into `choice`, since IsBought(nullptr) is false, but BestBargain
        // passes over it.
        for (int slot = 0; slot < TierWidth(); ++slot)
            if (PurchaseInfo* purchase = GetStrategyPurchase(slot); !IsBought(purchase))
                choice.push_back(purchase);
        return BestBargain(choice);
    }
    choice = GetVecGiftPurchase();
    // Packs of doubled gems stay in the choice even when bought. For other offers, products with a
    // discount of 100 are left out too.
    if (!row_->is_gift_double_gem())
        std::erase_if(choice, [this](PurchaseInfo* each) { return IsBought(each) || Discount(each) == 100; });
    return BestBargain(choice);
}

// Returns 0 also for strategy offers that aren't templates, because `choice` stays empty for them.
int GiftInfo::GetNotPrucasedGiftID() {
    std::vector<PurchaseInfo*> choice;
    if (!IsStrategyGift())
        choice = GetVecGiftPurchase();
    else if (row_->is_gift_template())
        choice = {GetStrategyGiftPurchase(0, 2), GetStrategyGiftPurchase(1, 2)};
    for (const PurchaseInfo* purchase : choice)
        if (purchase && !IsBought(purchase)) return purchase->static_purchase()->id();
    return 0;
}

// --- Packs of doubled gems

int GiftInfo::GetDoubleGemDiscount(int purchase) const {
    return Utils::ExistVectorElement(row_->purchase_ids(), purchase) ? Discount(Product(purchase)) : 0;
}

// In spite of the name this is the largest discount among the packs, or 0 if none has one.
int GiftInfo::GetDoubleGemLowestDiscount() const { return Discount(BestBargain(GetVecGiftPurchase())); }

// The largest discount on a gem in the offer's packs. The full price is the first pack's without bonus gems.
std::string GiftInfo::GetDoubleGemIconLowestDiscount() const {
    constexpr int kChinese = 1;
    // The part of the full price that the cheapest gems cost; 1 means no discount. If the first
    // pack has 100 plain gems for 2, then 600 gems are worth 12. Sold for 6, they give a share of
    // 0.5, shown as 5 tenths in Chinese and as "-50%" elsewhere.
    float share = 1;
    if (const PurchaseInfo* first = GetGiftPurchase(); first && first->GetDoubleGemOldProductGem() > 0) {
        const auto plain_gems = static_cast<float>(first->GetDoubleGemOldProductGem());
        for (const PurchaseInfo* pack : GetVecGiftPurchase()) {
            if (!pack) continue;
            const float worth =
                static_cast<float>(pack->GetProductGem()) / plain_gems * first->static_purchase()->price();
            if (worth > 0) share = std::min(share, pack->static_purchase()->price() / worth);
        }
    }
    // Rounds to whole tenths, so a share of 0.46 also shows as "-50%".
    const int tenths = static_cast<int>(std::lround(share * 10));
    if (User().GetCurLangue() == kChinese) return Texts().sign_str(TextId::kTenthsOfPrice, tenths);
    return "-" + std::to_string((10 - tenths) * 10) + "%";
}
