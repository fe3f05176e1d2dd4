// The shop: a page of boosters for gems, and a page of gems, packs and special items for real money. The HUD
// opens the shop, and so does everything that the player lacks gems for.
#pragma once

#include <functional>
#include <vector>

#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/PopupView.h"

class FunctionPropInfo;
class ScrollView;

// The gem page begins with a choice of packs. ShopPage::DoubleGems shows all of them, and scrolls to the
// doubled ones.
class ShopView final : public PopupView {
public:
    using PopupView::PopupView;

    // If the shop is open, only turns its page. Every visit's callbacks run once, when the shop closes.
    // Returns false if the shop can't open; no callback runs then.
    bool EnterShop(ShopVisit visit);
    void ExitShop();
    bool IsOpen() const { return is_open_; }
    void RefreshShop(ShopPage page, int free_prop = 0);  // does nothing while the shop is closed
    void RefreshWallet();                                // with the tips that depend on what was bought
    bool bought_in_visit() const { return bought_in_visit_; }

    // --- Boosters (ShopViewProps.cpp). A marked booster hops when the page is next built.
    void MarkProp(int prop) { marked_prop_ = prop; }
    Widget* GetPropItem(int prop) const;
    Node* GetPropTarget(int prop) const;  // where a booster flies to
    void RefreshCakeBtn();

    // --- Cards of the gem page have their purchase's id as tag; special cards have one of these.
    enum { kPiggyItem = 24769384, kChestItem = 24769385, kFreeGemItem = 53985738 };
    Widget* GetGemItem(int tag) const;
    void RefreshPiggyGemItem(Widget* item);  // `item` copies the special items' template; no page shows it

    // --- For the sign-in strip, which no page has room for
    void RefreshGiftShop();
    static void RefreshDaySignItem();
    static void AddDaySign(Node* strip);
    static bool CheckSubsState();

    void InitView(Node* root) override;
    void AddListeners() override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;

private:
    enum Result { kNothing, kBoughtDoubled, kFailed, kClosed };
    // Takes over the opener's callback, and runs it or hands it on.
    using HandOver = std::function<void(const Callback& on_close)>;

    void OpenBoard();
    void TurnTo(ShopPage page, int free_prop = 0);
    void CloseByPlayer();
    void Leave(bool by_player, HandOver next = {});
    void OpenMonthCard();
    void ShowList(ScrollView* list);  // also marks the list's tab; null: hides both lists
    void RefreshScrollView();
    void SetLocked(bool locked);  // tabs and purchases

    // --- ShopViewProps.cpp
    void RefreshPropShop(int free_prop);
    void RefreshPropItem(Widget* item, int prop, int free_prop);
    static bool ShowProp(Widget* item, const FunctionPropInfo& prop);  // whether the booster is unlocked
    void RefreshCakeBtn(Widget* item);
    void OnCakeTapped();

    // --- ShopViewGems.cpp
    void RefreshGemShop();
    void ScrollToWantedItem();
    void RefreshGemItem(Widget* card, int plain_purchase, bool is_more);
    void RefreshGiftItem(Widget* card, int purchase);
    void RefreshDayGiftItem(Widget* card);
    void RefreshBadgeItem(Widget* card, int purchase);
    void RefreshCostumeCouponItem(Widget* card, int purchase);
    void RefreshNoAdItem(Widget* card);
    struct Sale {
        StorePurchase store;
        bool counts = true;          // sets bought_in_visit_
        bool notes_failure = false;  // a failure sets result_
        bool needs_room_for_gems = false;
    };
    void Sell(Button* pay, Sale sale);

    // --- ShopViewSpecials.cpp
    void RefreshChestItem(Widget* item);
    void RefreshFreeGemItem(Widget* item);

    ShopVisit visit_;
    ShopPage page_ = ShopPage::Gems;
    Result result_ = kNothing;
    int marked_prop_ = 0;
    bool is_open_ = false, bought_in_visit_ = false;
    bool shows_all_gems_ = false;  // all packs, not only a choice, until the visit ends
    bool is_tab_resting_ = false;
    bool is_filled_ = false;  // all cards of the page are there
    bool is_chest_placed_ = false, was_chest_video_seen_ = false;
    std::vector<Weak<Widget>> pay_buttons_;

    // Owned by the layout.
    Widget *prop_tab_ = nullptr, *gem_tab_ = nullptr, *back_ = nullptr, *month_card_ = nullptr;
    Node* shelves_ = nullptr;  // holds both lists and their templates
    ScrollView *props_ = nullptr, *gems_ = nullptr;
    Text *wallet_ = nullptr, *minors_tip_ = nullptr, *ad_free_tip_ = nullptr;
};
