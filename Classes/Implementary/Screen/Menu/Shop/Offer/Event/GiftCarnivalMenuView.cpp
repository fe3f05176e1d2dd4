// Five packs of the player's tier on a strip that scrolls. Bought packs go to the strip's end.
#include <algorithm>
#include <numeric>

#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "engine/widgets/ScrollView.h"

// Cards are numbered by slot, positions by place, and order_ links the two: order_[place] is the
// slot shown there. Moving a card changes order_ but never its slot.
class GiftCarnivalMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return OpenOffer("EnterActivityGiftMenu", call,
                         {.purchases = OfTier(call, 5), .end_report = Offer::Always});
    }

    void InitView(Node* root) override {
        OfferView::InitView(root);
        strip_ = Find<ScrollView>(panel(), "ScrollView_gift");
        cards_ = CardsOn(strip_);
        // Read once, before a card has moved. Dress needs at least as many places as there are
        // slots.
        for (const Node* each : cards_) places_.push_back(each->Position());
    }

private:
    std::vector<Node*> Cards() override { return cards_; }

    void Dress() override {
        constexpr int kLamps = 25603, kOtherLamps = 25602;
        order_.resize(slots());
        std::iota(order_.begin(), order_.end(), 0);
        // Keeps the order within both groups: with slots 1 and 3 of five bought, the order is 0,
        // 2, 4, 1, 3.
        std::stable_partition(order_.begin(), order_.end(), [this](int slot) { return !IsBought(slot); });
        for (int place = 0; place < slots(); ++place) {
            Node* each = card(order_[place]);
            // A card may still be moving or shrunk from an earlier purchase.
            each->StopAllActions();
            each->SetScale(1);
            each->SetPosition(places_[place]);
        }
        strip_->JumpTo({0, 0});
        Twinkle(Find<ImageView>(panel(), "Image_lamps"), kLamps, kOtherLamps);
        for (const auto& [arrow, end] : {std::pair("Image_left", 0.f), {"Image_right", 100.f}})
            OnPress(Find<Widget>(panel(), arrow), [this, end = end] {
                // The strip holds still while cards change places.
                if (!is_busy()) strip_->ScrollTo({end, 0}, 0.5f);
            });
    }

    void Delivered(int slot) override {
        constexpr float kShrinks = 0.2f, kMoves = 0.2f, kBetween = 0.1f;
        const int from = static_cast<int>(std::ranges::find(order_, slot) - order_.begin()),
                  last = slots() - 1;
        // No card has to move up if the bought one is last already, or if all are bought.
        if (from == last || AreAllBought()) return OfferView::Delivered(slot);
        // If slot 1 of 0, 1, 2, 3, 4 is bought, the order becomes 0, 2, 3, 4, 1.
        std::rotate(order_.begin() + from, order_.begin() + from + 1, order_.end());
        SetBusy(true);
        for (int place = from; place < last; ++place)
            card(order_[place])
                ->Run(Sequence({Wait(kShrinks + kBetween * (place - from)), MoveTo(places_[place], kMoves)}));
        // The bought card stays shrunk until the gap is closed. In the example, the others start
        // after 0.2, 0.3 and 0.4 s and the last arrives at 0.6 s; this card shrinks for 0.2 s and
        // waits 0.1 * 2 + 0.2 = 0.4 s.
        card(slot)->Run(Sequence({ScaleTo(0, kShrinks), Wait(kBetween * (last - from - 1) + kMoves),
                                  Place(places_[last]), Call(WhileOpen([this] { Refill(); })),
                                  ScaleTo(1, 0.1f), Call(WhileOpen([this] { SetBusy(false); }))}));
    }

    ScrollView* strip_ = nullptr;
    std::vector<Node*> cards_;  // owned by the layout
    std::vector<Vec2> places_;  // from the left
    std::vector<int> order_;    // the slot at each place
};

REGISTER_EVENT_OFFER(GiftCarnivalMenuView, kCarnival)
