// Two packs of the player's tier; buying the first opens the lock on the second.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "Implementary/Screen/SpineTools.h"
#include "engine/animation/Skeleton.h"

class GiftSpecialDiscountDessertMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return OpenOffer("EnterActivityGiftMenu", call, {.purchases = OfTier(call, 2), .in_order = true});
    }

private:
    static constexpr int kUnlocking = 29002;

    void Dress() override {
        // Dressing again must not leave a second lock on the card.
        if (lock_) lock_->Remove();
        // A lock is needed only if there is a second pack and the first isn't bought yet.
        lock_ = slots() > 1 && !IsBought(0) ? Figures().AddAnimation(kUnlocking, Find(card(1), "Node_lock"))
                                            : nullptr;
        if (lock_) {
            // Started and paused at once, the animation shows a closed lock at its beginning.
            // Delivered lets it run on.
            Figures().PlayAnimation(lock_.get(), kUnlocking, {}, false);
            Figures().PauseAnimation(lock_.get());
        }
        ShowSparkles(false);
        Animations().UICloseBtnEaseIn2(Find(panel(), "Image_gift_1"), 0.2f);
        Animations().UICloseBtnEaseIn2(Find(panel(), "Image_arrow"), 0.4f);
        // The sparkles stay hidden until the second pack, the last to come in, has arrived.
        Animations().UICloseBtnEaseIn2(Find(panel(), "Image_gift_2"), 0.6f, true, false,
                                       [this] { ShowSparkles(true); });
    }

    void ShowSparkles(bool shown) {
        for (int slot = 0; slot < slots(); ++slot) SetShown(card(slot), {"Particle_add"}, shown);
    }

    void Delivered(int slot) override {
        // There is no lock if the first pack was bought before the offer was dressed.
        if (lock_) Figures().ResumeAnimation(lock_.get());
        OfferView::Delivered(slot);
    }

    // Held weakly, because the card's node keeps the figure and may drop it first.
    Weak<Skeleton> lock_;
};

REGISTER_EVENT_OFFER(GiftSpecialDiscountDessertMenuView, kDiscountDessert)
