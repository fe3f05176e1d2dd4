// A pop-up that sells the purchases of one gift, with the ready layout "offer" (layout/kit/offer.json). It
// handles title, clock, gem counter, cards, purchases and reports; a view says in an Offer how it differs:
//
//     bool EnterActivityGiftMenu(const GiftCall& call) {
//         return OpenOffer("EnterActivityGiftMenu", call, {.purchases = Listed(call, 2), .in_order = true});
//     }
//
// The opener's callback runs once for each opening, however the pop-up closes.
#pragma once

#include <memory>
#include <vector>

#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/Menu/Shop/GiftTriggerFeatureBase.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/View/TextColours.h"

class ImageView;
class PurchaseInfo;
class RewardInfo;
class ScrollView;

struct Offer {
    std::vector<PurchaseInfo*> purchases = {};  // one for each card; if one is null, the offer doesn't open
    bool sells = true;                          // false: no purchases; the offer leads elsewhere

    // How a card looks once it's bought. Again: unchanged, since the card can be bought again.
    enum Bought { Grey, Stamp, Hide, Again } bought = Grey;
    bool in_order = false;  // a card sells once the cards before it are bought
    bool closes = true;     // closes when all cards are bought
    bool asks = false;      // asks before the close button closes the offer
    bool over_others = false;
    Goods::Coins coins = Goods::OfCityShown;

    // The clock shows the time left of the first active strategy in this list, or else of the event.
    std::vector<int> strategies = {};
    bool ends_with_clock = false;

    int kind = EGiftType_Event;
    bool reports_opening = true;
    enum EndReport { ByButton, Always, None } end_report = ByButton;  // Always: also when all is bought
};

class OfferView : public PopupView, protected GiftTriggerFeatureBase {
public:
    explicit OfferView(EViewId id);
    ~OfferView() override;

    void ExitGiftMenu(Callback then = {});  // without a report
    // Parts of the card that sells `purchase`; null if no card does.
    Button* GetPurchaseBtn(int purchase) const;
    Node* GetPurchaseIcon(int purchase) const;

    void InitView(Node* root) override;
    void RefreshData() override;
    bool CloseAllUI() override;
    void ViewResume() override;

protected:
    // Returns false if another pop-up shows or there is nothing to sell; `call.on_close` doesn't run then.
    bool OpenOffer(const char* operation, const GiftCall& call, Offer offer);
    // The first `count` purchases in the gift's row, or in the player's tier.
    static std::vector<PurchaseInfo*> Listed(const GiftCall& call, int count);
    static std::vector<PurchaseInfo*> OfTier(const GiftCall& call, int count);
    static std::vector<Node*> CardsOn(Node* parent);  // "Image_gift_1" and on

    // --- What views override
    virtual std::vector<Node*> Cards();
    virtual void Dress() {}            // adds texts and effects after the cards are filled
    virtual void Delivered(int slot);  // the slot's goods have arrived: refills, and closes if due
    virtual void Failed() {}
    virtual void OnCloseButton();
    virtual bool IsBought(int slot) const;

    // --- The one way out. `hand_over` gets the opener's callback, and runs in its place.
    enum class Way { Button, BoughtOut, Quiet };
    void Leave(Way way, std::function<void(Callback on_close)> hand_over = {});

    void Refill();
    void Buy(int slot);
    void SetBusy(bool busy);  // while busy, neither cards nor the close button answer, and no list scrolls
    // The returned callback runs `run` only while this opening lasts.
    Callback WhileOpen(Callback run);
    void ShowGoods(Node* card, const RewardInfo* reward) const;
    bool AreAllBought() const;

    const Offer& offer() const { return offer_; }
    GiftInfo* gift() const { return gift_.get(); }  // null: sells a purchase without a gift
    int activity_id() const;
    bool by_player() const { return by_player_; }
    bool is_busy() const { return is_busy_; }
    int slots() const { return static_cast<int>(slots_.size()); }
    Node* card(int slot) const { return slots_[slot].card.get(); }
    PurchaseInfo& purchase(int slot) const { return *slots_[slot].purchase; }
    Button* buy_button(int slot) const;

private:
    struct Slot {
        Ref<PurchaseInfo> purchase;
        Weak<Node> card;
        bool is_paid = false;  // since the offer was opened
    };

    bool IsOnSale(int slot) const;
    int SlotOf(int purchase) const;  // -1: no card sells it
    void Refill(int slot);
    void MarkBought(int slot);  // "bought" takes the place of the price
    void WearSkin();
    void Colour(Node* parent, std::string_view name, const FontStyle& style);
    void RunClock();
    float ShowTimeLeft();
    void RefreshGem();

    Offer offer_;
    std::vector<Slot> slots_;
    Ref<ActivityInfo> activity_;
    Ref<GiftInfo> gift_;
    // The opener's callback, which the pop-up runs when it has gone. Null: the pop-up is closed, or closing.
    std::shared_ptr<Callback> way_on_;
    bool by_player_ = false, is_busy_ = false;

    TextColours colours_;
    std::vector<std::pair<ImageView*, std::string>> own_pictures_;  // of the layout, for gifts without any

    // Owned by the layout.
    ScrollView* strip_ = nullptr;
    ImageView* close_ = nullptr;
    Node *clock_ = nullptr, *cell_ = nullptr;
    Text *title_ = nullptr, *time_ = nullptr, *gems_ = nullptr;
};
