// Offers that advertise the doubled packs of gems, and lead to the shop that sells them.
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

namespace {

class GemAdvertView : public OfferView {
public:
    using OfferView::OfferView;

protected:
    bool Advertise(const GiftCall& call, EGiftType kind, ShopPage page) {
        if (!OpenOffer("EnterActivityGiftMenu", call, {.sells = false, .kind = kind})) return false;
        SetText(Find<Text>(panel(), "Text_discount2"),
                "+" + std::to_string(gift()->GetDoubleGemLowestDiscount()) + "%");
        Button* go = Find<Button>(panel(), "Button_go");
        OnClick(go, [this, page] { GoToShop(page); });
        Shine(go);
        PopIn({go});
        return true;
    }

private:
    // Reports what happens in the shop as the offer's outcome. This view may be gone when `report` runs.
    void GoToShop(ShopPage page) {
        const auto report = [by_player = by_player(), activity = activity_id(), gift = gift()->id(),
                             kind = offer().kind](int result) {
            GiftTriggerFeatureBase outcome;
            outcome.SetTriggerFeature(result);
            outcome.SendTriggerFeature(by_player, activity, gift, kind);
        };
        Leave(Way::Quiet, [page, report, by_player = by_player()](const Callback& on_close) {
            ShopView* shop = Views().GetShopView();
            if (shop &&
                shop->EnterShop(
                    {.page = page, .by_player = by_player, .on_close = on_close, .on_result = report}))
                return;
            report(kGiftUntouched);
            Run(on_close);
        });
    }
};

}  // namespace

// Advertises packs of gems that are doubled once each.
class GiftDoubleGemMenuView final : public GemAdvertView {
public:
    using GemAdvertView::GemAdvertView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return Advertise(call, EGiftType_DoubleGem, ShopPage::DoubleGems);
    }

private:
    void Dress() override {
        constexpr int kLamps = 25742, kOtherLamps = 25741;
        constexpr EStringId kDoubleGems = 30614;
        SetTexts(panel(), {{"Image_title/Text_title", kDoubleGems}});
        Twinkle(Find<ImageView>(panel(), "Image_lamps"), kLamps, kOtherLamps);
    }
};

// Advertises packs of gems that are doubled as long as the event lasts.
class GiftContinueDoubleGemMenuView final : public GemAdvertView {
public:
    using GemAdvertView::GemAdvertView;

    bool EnterActivityGiftMenu(const GiftCall& call) {
        return Advertise(call, EGiftType_ContinueDoubleGem, ShopPage::Gems);
    }

private:
    void Dress() override {
        constexpr EStringId kDoubleGemDays = 30319;
        SetTexts(panel(), {{"Image_title/Text_title", kDoubleGemDays}});
        Animations().UIRewardBtnEaseIn(Find(panel(), "Text_discount2"), 0.5f);
    }
};

REGISTER_EVENT_OFFER(GiftDoubleGemMenuView, kOnceDoubleGem)
REGISTER_EVENT_OFFER(GiftContinueDoubleGemMenuView, kContinueDoubleGem)
