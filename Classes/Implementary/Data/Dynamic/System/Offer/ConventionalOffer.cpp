/*
 * Closes surplus kinds of the offer and finds the product that the remaining one sells. PurchaseOf
 * accepts what KeepOldest returns, including 0, for which it gives null.
 */
#include "Implementary/Data/Dynamic/System/Offer/ConventionalOffer.h"

#include <utility>

#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Shared/Tools/UtilsTime.h"

using namespace StrategyId;

namespace {

// The lowest active price wins. With no price active the result is 0, the same as for the low
// price.
int PriceLevel() {
    for (int strategy = kConventionalPriceLow; strategy <= kConventionalPriceHigh; ++strategy)
        if (GiftList::ExistGift(strategy)) return strategy - kConventionalPriceLow;
    return 0;
}

}  // namespace

int ConventionalOffer::KeepOldest() {
    int kept = 0;
    for (int other = kConventionalGift1; other <= kConventionalGift6; ++other) {
        if (!GiftList::ExistGift(other)) continue;
        if (kept == 0) {
            kept = other;
            continue;
        }
        const StrategyTag *a = GiftList::GetGiftStrategyTag(kept), *b = GiftList::GetGiftStrategyTag(other);
        // Without both start times the two can't be compared, so both stay open and `kept` doesn't
        // change.
        if (!a || !b || a->active_start().empty() || b->active_start().empty()) continue;
        const bool is_younger = Utils::compareTwoSystemTime(b->active_start(), a->active_start());
        // std::exchange passes the old `kept` on to be finished and puts `other` in its place.
        GiftList::FinishGiftStrategyTag(is_younger ? other : std::exchange(kept, other));
    }
    return kept;
}

PurchaseInfo* ConventionalOffer::PurchaseOf(int strategy) {
    constexpr int kPriceLevels = 3;
    GiftInfo* gift = Gifts().gift(GiftList::kConventional);
    if (!gift || strategy == 0) return nullptr;
    // The products lie kind by kind, three prices each: the third kind at level 1 has slot 1 + 3 *
    // 2 = 7.
    return gift->GetStrategyGiftPurchase(PriceLevel() + kPriceLevels * (strategy - kConventionalGift1), 2);
}
