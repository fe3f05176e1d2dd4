// Two packs, and a bonus for whoever buys both.
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

namespace {

// Shows and pays the bonus for both offers below, which differ in when they call TakeBonus.
class BonusOfferView : public OfferView {
public:
    using OfferView::OfferView;

protected:
    // Buying doesn't close the offer, since the bonus has to be paid from it; TakeBonus closes it
    // afterwards.
    bool OpenWithBonus(const GiftCall& call, Offer::EndReport end_report) {
        return OpenOffer("EnterActivityGiftMenu", call,
                         {.purchases = Listed(call, 2),
                          .bought = Offer::Stamp,
                          .closes = false,
                          .end_report = end_report});
    }
    Widget* box() const { return Find<Widget>(panel(), "Image_reward"); }

    // Reads the bonus's state anew, so it has to run after each purchase. The light marks a bonus
    // that can be taken, the other picture one that was.
    void ShowBonus() {
        box()->SetVisible(gift()->GetAddRewardInfo() != nullptr);
        ShowGoods(box(), gift()->GetAddRewardInfo());
        SetShown(box(), {"Image_light"}, gift()->CanGetAddReward());
        SetShown(box(), {"Image_get"}, gift()->is_add_reward_got());
        Animations().NodeRotate(Find(box(), "Image_light"), 5);
    }

    // Pays the bonus, and then closes the offer. False: no bonus is due.
    bool TakeBonus() {
        if (is_busy() || !gift()->CanGetAddReward()) return false;
        SetBusy(true);
        // Holds the gift's id and looks it up when it runs, so it depends neither on this view nor
        // on a pointer that may have gone stale.
        const auto mark = [id = gift()->id()] {
            if (GiftInfo* bought = Gifts().gift(id)) bought->GetAddReward();
        };
        if (Economy().GetSystemReward(gift()->GetAddRewardInfo(),
                                      WhileOpen([this] { Leave(Way::BoughtOut); }), box(),
                                      !Runtime().IsGamePlayScreen(), mark))
            return true;
        // Nothing was paid, so nothing will call Leave: without this the offer would stay busy.
        SetBusy(false);
        return false;
    }
};

}  // namespace

// An offer that pays the bonus when the player taps its box or closes the offer.
class GiftTrebleMenuView final : public BonusOfferView {
public:
    using BonusOfferView::BonusOfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) { return OpenWithBonus(call, Offer::ByButton); }

private:
    void Dress() override {
        ShowBonus();
        // A tap before the bonus is due does nothing.
        OnPress(box(), [this] { TakeBonus(); });
    }
    void Delivered(int slot) override {
        OfferView::Delivered(slot);
        ShowBonus();
    }
    void OnCloseButton() override {
        // A due bonus is paid first, and its payment closes the offer. The usual closing is for
        // when there is none to pay.
        if (!TakeBonus()) OfferView::OnCloseButton();
    }
};

// An offer that pays the bonus as soon as it's due.
class GiftTemplateAMenuView final : public BonusOfferView {
public:
    using BonusOfferView::BonusOfferView;

    bool EnterActivityGiftMenu(const GiftCall& call) { return OpenWithBonus(call, Offer::Always); }

private:
    void Dress() override {
        ShowBonus();
        // Pays a bonus that was due already when the offer opened.
        TakeBonus();
    }
    void Delivered(int slot) override {
        OfferView::Delivered(slot);
        ShowBonus();
        // When the last pack is bought and no bonus gets paid, nothing else would close the offer.
        if (!TakeBonus() && AreAllBought()) Leave(Way::BoughtOut);
    }
};

REGISTER_EVENT_OFFER(GiftTrebleMenuView, kTreble)
REGISTER_EVENT_OFFER(GiftTemplateAMenuView, kTemplateA)
