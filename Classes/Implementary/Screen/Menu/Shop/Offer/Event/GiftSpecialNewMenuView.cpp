// One pack whose button first shows the old price, and then strikes it out.
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

// Ignores taps while it reveals the price. Doesn't lock the screen for that: it would stay locked if the view
// closed.
class GiftSpecialNewMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        // If the player's tier has no purchase, OfTier returns an empty list and OpenOffer
        // refuses.
        return OpenOffer("EnterActivityGiftMenu", call, {.purchases = OfTier(call, 1)});
    }

    void InitView(Node* root) override {
        OfferView::InitView(root);
        Bind(Find(panel(), "Image_gift_1"), {{"Text_price_old", old_},
                                             {"Text_price_old/Image_line", line_},
                                             {"Text_tips", tips_},
                                             {"Button_buy/Text_pay", price_}});
        // Must be read here, before Dress first moves the label over the buy button; StepAside
        // brings it back to this spot.
        rest_ = old_->Position();
    }

private:
    void Dress() override {
        constexpr int kLamps = 25599, kOtherLamps = 25598;
        constexpr float kUntilReveal = 0.7f, kLarge = 1.6f;
        Twinkle(Find<ImageView>(panel(), "Image_lamps"), kLamps, kOtherLamps);
        // Actions left from an earlier opening would go on changing the scales and places set
        // below.
        for (Node* node : std::initializer_list<Node*>{old_, line_, tips_, price_}) node->StopAllActions();
        // Refill has already run, and it shows the old price only for a discounted pack. Without a
        // discount the price stands at full size and the close button stays, while the tips keep
        // scale 0.
        const bool reveals = old_->Visible();
        tips_->SetScale(0);
        price_->SetScale(reveals ? 0 : 1);
        SetShown(panel(), {"Image_close"}, !reveals);
        if (!reveals) return;
        // Makes Buy and the close button do nothing until StepAside clears it. If the view closes
        // first, WhileOpen drops the rest, and the next OpenOffer clears it.
        SetBusy(true);
        line_->SetOpacity(0);
        old_->SetRotation(0);
        old_->SetScale(kLarge);
        old_->SetPosition(buy_button(0)->Position() + Vec2{0, 5});
        DelayTimeFunc(kUntilReveal, WhileOpen([this] {
                          Animations().RockNode(old_, 4, false, 0.1f, true,
                                                WhileOpen([this] { StepAside(); }));
                      }));
    }

    void StepAside() {
        const auto pop = [](float peak) { return Sequence({ScaleTo(peak, 0.1f), ScaleTo(1, 0.1f)}); };
        // The new price and the close button wait until the label has landed, because it starts on
        // top of the buy button.
        old_->Run(Sequence({Together({MoveTo(rest_, 0.2f), ScaleTo(1, 0.2f)}), Call(WhileOpen([=, this] {
                                line_->Run(FadeIn(0.2f));
                                tips_->Run(pop(1.05f));
                                price_->Run(pop(1.2f));
                                SetBusy(false);
                                SetShown(panel(), {"Image_close"}, true);
                                PopIn({}, Find<Widget>(panel(), "Image_close"));
                            }))}));
    }

    Node *old_ = nullptr, *line_ = nullptr, *tips_ = nullptr, *price_ = nullptr;  // owned by the layout
    Vec2 rest_;  // where the old price comes to rest
};

REGISTER_EVENT_OFFER(GiftSpecialNewMenuView, kSpecialNew)
