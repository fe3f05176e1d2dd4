// The gifts that are on sale during an event's life.
#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Shared/Tools/UtilsSort.h"

// Finds the gifts listed in an event's row and handles them as a group: which ones to offer, what
// was bought, and what to reset or settle when a life begins or ends. The group methods loop over
// Gifts(), which leaves out places without a gift, so they need no null check. GetActivityVipGot()
// goes by index instead, because a gift's place decides its bit.
GiftInfo* ActivityInfo::GetGift(int index) const {
    const int id = row_->gift_id(index);
    // The `::` is needed: inside the class, a plain Gifts() would mean the member, which itself
    // calls GetGift().
    return id == 0 ? nullptr : ::Gifts().gift(id);
}

std::vector<GiftInfo*> ActivityInfo::Gifts() const {
    std::vector<GiftInfo*> gifts;
    for (int index = 0; index < row_->gift_size(); ++index)
        if (GiftInfo* gift = GetGift(index)) gifts.push_back(gift);
    return gifts;
}

GiftInfo* ActivityInfo::GetTypeGift(int gift_type) const {
    for (GiftInfo* gift : Gifts())
        if (gift->static_gift()->is(gift_type)) return gift;
    return nullptr;
}

void ActivityInfo::GetGifts(std::vector<GiftInfo*>& out, bool bind, bool no_chef_road, bool not_shown) {
    for (GiftInfo* gift : Gifts()) {
        const StaticGift& row = *gift->static_gift();
        if (!gift->GetCanPurchaseGift() || (not_shown && gift->HasGiftPop())) continue;
        if (no_chef_road && row.is(StaticGift::kChefRoad, StaticGift::kChefRoadGift)) continue;
        // This check comes before SetActivity(), so when several events fill the same list, a gift
        // already in it keeps the event it was bound to.
        if (Utils::ExistVectorElement(out, gift)) continue;
        if (bind) gift->SetActivity(this);
        if (!row.is(StaticGift::kCityTea)) out.push_back(gift);  // kCityTea is sold only in its own menu
    }
}

bool ActivityInfo::HasGift(int gift_type) const {
    if (!IsAlive() || row_->gift_size() == 0) return false;
    // For -1 it is enough that the row lists gifts; for a given type, a gift must also report
    // HasGift().
    return gift_type == -1 || std::ranges::any_of(Gifts(), [gift_type](const GiftInfo* gift) {
               return gift->static_gift()->is(gift_type) && gift->HasGift();
           });
}

bool ActivityInfo::IsGiftsAllPurchased() const {
    // all_of() is true for an empty list, so HasGift() must come first, or an event without gifts
    // would count as sold out.
    return HasGift() &&
           std::ranges::all_of(Gifts(), [](const GiftInfo* gift) { return gift->IsGiftsAllPurchased(); });
}

void ActivityInfo::GetVecGiftPurchase(std::vector<PurchaseInfo*>& out) const {
    for (const GiftInfo* gift : Gifts())
        if (gift->static_gift()->is(StaticGift::kOptional, StaticGift::kCarnival))
            std::ranges::copy(gift->GetVecGiftPurchase(), std::back_inserter(out));
}

void ActivityInfo::GetVecGiftAddReward(std::vector<RewardInfo*>& out) const {
    for (const GiftInfo* gift : Gifts())
        if (gift->static_gift()->is(StaticGift::kDayGot))
            std::ranges::copy(gift->GetVecGiftAddReward(), std::back_inserter(out));
}

void ActivityInfo::ResetGifts() {
    for (GiftInfo* gift : Gifts()) gift->ResetGift();
}

// Purchases are forgotten only when the next life begins: a payment may still be on its way.
void ActivityInfo::EndGifts() {
    for (GiftInfo* gift : Gifts()) {
        if (gift->IsStrategyGift()) gift->SetVariant(0);
        gift->MailUntakenBonus();
    }
}

int ActivityInfo::GetActivityVipGot() const {
    // For kChefRoad3 each listed gift is a pass, for another chef road only the first; other
    // events have none and get 0.
    const int passes = Is(ActivityType::kChefRoad3) ? row_->gift_size() : IsChefRoadActivity() ? 1 : 0;
    int bought = 0;
    for (int index = 0; index < passes; ++index) {
        const GiftInfo* gift = GetGift(index);
        const PurchaseInfo* pass = gift ? gift->GetGiftPurchase() : nullptr;
        // Each bought pass sets the bit of its index: passes 0 and 2 give 1 + 4 = 5.
        if (pass && gift->HasPurchasedGift(pass->static_purchase()->id())) bought |= 1 << index;
    }
    return bought;
}
