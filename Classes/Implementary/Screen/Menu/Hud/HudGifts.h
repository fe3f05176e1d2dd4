// The home HUD's right list: an entry for each gift that can be bought now. HudOffers adds those that aren't
// gifts.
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

    // --- One entry alone is seen, and none takes touches
    void HighlightOnGift(int tag);
    void HighlightOffGift(int tag);
    bool IsGiftNeedAni(int tag) const;

    // A purchase to offer, of the first listed gift that has one; that gift is remembered.
    int GetGiftCanPurchasedId();
    int GetGiftIdCanPurchased() const { return purchasable_gift_; }

    // An entry leaves with the event that its gift belongs to. Answers the seconds until its time changes.
    float RefreshTime(Widget* entry, const GiftInfo& gift);
    static void ShowDiscount(Node* entry, const std::string& discount);

private:
    Widget* AddGiftNode(GiftInfo& gift);
    void RefreshActivityGifts();
    float RefreshActivityGift(Widget* entry, GiftInfo& gift);  // answers as RefreshTime does
    void MarkReward(Widget* entry, bool waits);                // in place of the time until the next one
    void RefreshFixedGift(const struct FixedGift& kind);
    void Leave(int tag);  // its time is over

    HudSideList list_;
    Widget* template_;
    std::vector<int> highlighted_;
    bool holds_list_ = false, is_covered_ = false;
    int purchasable_gift_ = 0;
};
