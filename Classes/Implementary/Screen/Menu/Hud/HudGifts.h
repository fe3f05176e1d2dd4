// The home HUD's right list: an entry for each gift that can be bought now. HudOffers adds the entries that
// aren't gifts.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Hud/HudPart.h"
#include "Implementary/Screen/Menu/Hud/HudSideList.h"

class GiftInfo;

class HudGifts : public HudPart {
public:
    explicit HudGifts(HudParts& hud);

    void RefreshGiftsList();
    void LayOut();
    void SetCovered(bool covered);  // by the open drop-down menu
    HudSideList& list() { return list_; }
    void updateContinuousLoginCountdown();

    // --- While entries are highlighted, only they show, and none takes touches
    void HighlightOnGift(int tag);
    void HighlightOffGift(int tag);
    bool IsGiftNeedAni(int tag) const;

    // Returns the id of a purchase to offer. GetGiftIdCanPurchased then returns the listed gift that it
    // belongs to, or 0.
    int GetGiftCanPurchasedId();
    int GetGiftIdCanPurchased() const { return purchasable_gift_; }

    // Removes the entry if its gift's event is over. Returns the seconds until the time shown changes.
    float RefreshTime(Widget* entry, const GiftInfo& gift);
    static void ShowDiscount(Node* entry, const std::string& discount);

private:
    Widget* AddGiftNode(GiftInfo& gift);
    void RefreshActivityGifts();
    float RefreshActivityGift(Widget* entry, GiftInfo& gift);  // returns the same as RefreshTime
    void MarkReward(Widget* entry, bool waits);  // swaps the count-down and the mark of a waiting reward
    void RefreshFixedGift(const struct FixedGift& kind);
    void Leave(int tag);  // removes the entry

    HudSideList list_;
    Widget* template_;
    std::vector<int> highlighted_;
    bool holds_list_ = false, is_covered_ = false;
    int purchasable_gift_ = 0;
};
