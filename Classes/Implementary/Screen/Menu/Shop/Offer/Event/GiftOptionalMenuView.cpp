// An event's packs to leaf through, one on each page. A page disappears once its pack is bought.
#include <algorithm>

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "engine/widgets/ScrollView.h"

// Slots keep their numbers while pages disappear, so a page's index equals its slot only until the
// first page is removed.
class GiftOptionalMenuView final : public OfferView {
public:
    using OfferView::OfferView;

    // Doesn't open if every pack is bought, or if there is no activity, which leaves the list
    // empty.
    bool EnterActivityGiftMenu(const GiftCall& call) {
        Offer offer{.end_report = Offer::Always};
        if (call.activity) call.activity->GetVecGiftPurchase(offer.purchases);
        const auto is_left = [&](const PurchaseInfo* each) {
            return each && !call.gift->HasPurchasedGift(each->static_purchase()->id());
        };
        return std::ranges::any_of(offer.purchases, is_left) &&
               OpenOffer("EnterActivityGiftMenu", call, std::move(offer));
    }

    void InitView(Node* root) override {
        OfferView::InitView(root);
        Bind(panel(), {{"PageView_ctrl", pages_}, {"Panel_page", blank_page_}});
    }

private:
    // Builds a page for each pack, bought ones too, so that slot and page agree when Dress starts
    // to remove pages.
    std::vector<Node*> Cards() override {
        std::vector<Node*> cards;
        pages_->RemovePages();
        while (cards.size() < offer().purchases.size()) {
            const Ref<Node> page = blank_page_->Clone();
            page->Show();
            pages_->AddPage(dynamic_cast<Widget*>(page.get()));
            cards.push_back(Find(page.get(), "Image_item_template"));
        }
        return cards;
    }

    void Dress() override {
        constexpr EStringId kPickAndMix = 30208;
        SetTexts(panel(), {{"Image_title/Text_title", kPickAndMix}});
        // Goes from the end, so that a removal doesn't shift pages still to be checked. With slots
        // 1 and 2 bought, removing page 1 first would put slot 2 at index 1.
        for (int slot = slots() - 1; slot >= 0; --slot)
            if (IsBought(slot)) pages_->RemovePage(slot);
        pages_->LayOutNow();
        // Opens in the middle: page 2 of 5, counted from 0.
        pages_->JumpToPage(pages_->Pages() / 2);
        ShowCount();
        Widget *left = Find<Widget>(panel(), "Image_left"), *right = Find<Widget>(panel(), "Image_right");
        OnPress(left, [this] { Turn(-1); });
        OnPress(right, [this] { Turn(1); });
        PopIn({left, right});
    }

    void Turn(int by) {
        // Delivered holds page indexes during its animation, so the player can't turn pages then.
        if (!is_busy()) pages_->ScrollToPage(pages_->CurrentPage() + by);
    }

    // Counts the packs still for sale: with 2 of 5 bought, it shows "3 / 5".
    void ShowCount() {
        int left = 0;
        for (int slot = 0; slot < slots(); ++slot) left += !IsBought(slot);
        SetText(Find<Text>(panel(), "Text_num"), std::to_string(left) + " / " + std::to_string(slots()));
    }

    void Delivered(int slot) override {
        constexpr float kRises = 0.6f, kSlides = 0.6f;
        ShowCount();
        OfferView::Delivered(slot);
        if (AreAllBought()) return;
        // Looked up by the card's page, since earlier removals may have shifted it away from its
        // slot.
        const int page = pages_->IndexOf(dynamic_cast<Widget*>(card(slot)->Parent()));
        // The right neighbour comes next, or the left one if this page is the last.
        const int next = page + 1 < pages_->Pages() ? page + 1 : page - 1;
        SetBusy(true);
        Animations().FadeOutEaseSineInMoveNode(card(slot), {0, 2 * pages_->Size().y}, kRises);
        // The slide starts at 0.3 s, while the card still rises, and takes 0.6 s. The page is
        // removed at 0.9 s, when the neighbour has taken its place.
        DelayTimeFunc(kRises / 2, WhileOpen([=, this] { pages_->ScrollToPage(next, kSlides); }));
        DelayTimeFunc(kRises / 2 + kSlides, WhileOpen([=, this] {
                          pages_->RemovePage(page);
                          pages_->LayOutNow();
                          // Removing a page shifts those to its right. With page 1 of three
                          // removed, the neighbour goes from 2 to 1; if page 2 was removed, the
                          // neighbour 1 stays. The smaller index fits both.
                          pages_->JumpToPage(std::min(page, next));
                          SetBusy(false);
                      }));
    }

    PageView* pages_ = nullptr;
    Node* blank_page_ = nullptr;
};

REGISTER_EVENT_OFFER(GiftOptionalMenuView, kOptional)
