// The gifts that belong to no event: when each is in the home HUD's list, and what its entry shows and opens.
#pragma once

#include <optional>
#include <span>

#include "Core/Callback.h"

class GiftInfo;
class PurchaseInfo;
class StaticRes;

struct FixedGift {
    struct Entry {
        PurchaseInfo* purchase = nullptr;  // gives picture and discount
        int strategy = 0;                  // its time is shown; 0: the gift is bought and pays daily
        Callback open = {};
        const StaticRes* icon = nullptr;  // null: the purchase's icon
    };

    int id;
    bool has_caption;
    std::optional<Entry> (*offer)(GiftInfo& gift);  // empty: it isn't offered now
};

// In the order of the HUD's list, which has other entries between the first gift and the second.
std::span<const FixedGift> FixedGifts();
