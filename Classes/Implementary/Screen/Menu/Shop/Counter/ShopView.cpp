// Opens and closes the shop, and shows its tabs and tips.
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"

#include <utility>

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Menu/Shop/ChestVideo.h"
#include "Implementary/Screen/Menu/Shop/Counter/PropInfoView.h"
#include "Implementary/Screen/Menu/Shop/Counter/QuickSureView.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/RedDot/RedDotComponent.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/View/MenuTransitions.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"

REGISTER_VIEW(ShopView)

void ShopView::InitView(Node* root) {
    BindPopup(root,
              {.mask = "Panel_shop", .back_keys = {"Image_back"}, .closable = false, .gives_up = false});
    Bind(panel(), {{"Image_title_prop", prop_tab_},
                   {"Image_title_gem", gem_tab_},
                   {"Image_back", back_},
                   {"Image_monthcard_bg", month_card_},
                   {"Panel_bg", shelves_},
                   {"Panel_bg/ScrollView_props", props_},
                   {"Panel_bg/ScrollView_gems", gems_},
                   {"Image_gem/Text_gem", wallet_},
                   {"Text_words", minors_tip_},
                   {"Text_ad_free_tips", ad_free_tip_}});
    RedDotComponent::AddTo(prop_tab_, red_dot::kShopProps, {.offset = {-20, 0}});
}

void ShopView::AddListeners() {
    AddListener(QuickSureView::kSucceeded, [this](auto&&...) { RefreshCakeBtn(); });
}

void ShopView::RefreshData() {
    PopupView::RefreshData();
    // Drops the callbacks of a visit without running them.
    visit_ = {};
    is_open_ = shows_all_gems_ = is_tab_resting_ = false;
    for (ScrollView* list : {props_, gems_})
        if (list) list->Clear();
}

// --- Coming

bool ShopView::EnterShop(ShopVisit visit) {
    // Both lists are used without checks further on, so a layout that lacks one is refused here,
    // before any callback is stored.
    if (!props_ || !gems_) return false;
    // Copied now, because `visit` may be moved from below, before TurnTo needs them.
    const ShopPage page = visit.page;
    const int free_prop = visit.free_prop;
    if (is_open_) {
        // The shop is open already, so the new caller joins the visit. Both callbacks are kept and
        // run in the order of the calls, while by_player stays that of the first caller.
        visit_.on_close = [first = visit_.on_close, second = visit.on_close] { Run(first), Run(second); };
        if (visit.on_result)
            visit_.on_result = [first = visit_.on_result, second = visit.on_result](int result) {
                if (first) first(result);
                second(result);
            };
        visit_.group = visit.group;
        Sounds().PlayEffect(MenuEntry().sound);
    } else {
        if (!ShowPopup("")) return false;
        // Has to come before OpenBoard, which reports who opened the shop from visit_.
        visit_ = std::move(visit);
        OpenBoard();
    }
    TurnTo(page, free_prop);
    return true;
}

void ShopView::OpenBoard() {
    constexpr float kTabRest = 0.6f;
    is_open_ = true;
    result_ = kNothing;
    // ShowPopup hides no HUD during a chain of pop-ups, but the shop needs its room.
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->MenuUIHideAction(HudBlock::kAll);

    for (Widget* tab : {prop_tab_, gem_tab_})
        OnPress(tab, [this, tab] {
            // The first press sets the flag and goes on; further presses within 0.6 seconds find
            // it set and are ignored. The flag is shared, so pressing one tab rests the other too.
            if (std::exchange(is_tab_resting_, true)) return;
            DelayTimeFunc(
                kTabRest, [this] { is_tab_resting_ = false; }, editor_root());
            Sounds().PlayEffect(MenuEntry().sound);
            TurnTo(tab == prop_tab_ ? ShopPage::Props : ShopPage::Gems);
        });
    SetShown({prop_tab_, gem_tab_}, !User().IsNoPurchaseVersionInCN());
    SetShown(month_card_, Channel().IsChinaChannel() && User().HoldsMonthCard());
    OnPress(month_card_, [this] { OpenMonthCard(); });
    OnPress(back_, [this] { CloseByPlayer(); });
    PopIn({}, back_);

    GrowthValues values = LastLevelAndEvents();
    // The report holds the opposite of by_player: 0 if the player opened the shop, 1 if something
    // else did.
    values[ParamId::kShopFrom] = !visit_.by_player;
    Growth().Report(FeatureId::kShopOpen, values);
    // Leave ends this measurement and sends the closing report only if that succeeds.
    User().StartCurStayTime();
}

void ShopView::TurnTo(ShopPage page, int free_prop) {
    // Callers ask just for gems; a running offer of doubled gems changes the page here, so it
    // applies to tabs and to calls from outside alike.
    if (page == ShopPage::Gems && DoubleGemOffer()) page = ShopPage::DoubleGems;
    // Not reset when the player turns back to props, so the full list stays in force until Leave
    // clears it.
    if (page == ShopPage::DoubleGems || visit_.group != ShopGroup::None) shows_all_gems_ = true;
    SetLocked(false);
    RefreshShop(page, free_prop);
    (page == ShopPage::Props ? props_ : gems_)->JumpTo({0, 0});
}

void ShopView::RefreshShop(ShopPage page, int free_prop) {
    if (!is_open_) return;
    page_ = page;
    // The list of gems gets its width before it is filled, as the cut-out can make it narrower.
    RefreshScrollView();
    if (page == ShopPage::Props)
        RefreshPropShop(free_prop);
    else
        RefreshGemShop();
    RefreshWallet();
}

// Null matches neither list, so ShowList(nullptr) empties and hides both; Leave uses that once the
// shop is hidden. Clearing is_filled_ keeps a change of the screen's size from centring an empty
// list.
void ShopView::ShowList(ScrollView* list) {
    is_filled_ = false;
    for (ScrollView* each : {props_, gems_}) {
        each->Clear();
        each->SetVisible(each == list);
    }
    SetShown(prop_tab_, {"Image_select"}, list == props_);
    SetShown(gem_tab_, {"Image_select"}, list == gems_);
}

// A page that is narrower than its list stands in the middle.
static void CentreCards(ScrollView* list) {
    constexpr float kMargin = 14;
    std::vector<std::pair<Node*, Vec2>> cards;  // noted first, since resizing the container moves them
    // The bounds start at the opposite ends, so that the first card replaces both.
    float left = list->ContainerSize().x, right = 0;
    for (const Ref<Node>& card : list->Container()->Children()) {
        cards.emplace_back(card.get(), card->Position());
        left = std::min(left, card->Position().x - card->Size().x / 2);
        right = std::max(right, card->Position().x + card->Size().x / 2);
    }
    // In a list 800 wide, cards from 14 to 614 need 628, so the width stays 800 and they shift by
    // (800 - 14 - 614) / 2 = 86, to 100 and 700. Cards from 14 to 1014 widen the container to 1028
    // and don't shift.
    const float width = std::max(list->Size().x, right - left + 2 * kMargin);
    list->SetContainerSize({width, list->ContainerSize().y});
    for (const auto& [card, place] : cards) card->SetX(place.x + (width - left - right) / 2);
    list->JumpTo({0, 0});
}

// The long list keeps clear of the screen's cut-out.
void ShopView::RefreshScrollView() {
    constexpr float kCutOut = 50;
    if (!gems_) return;
    const float lost = shows_all_gems_ && Platform().IsNotchFullScreen() ? kCutOut : 0;
    const float width = shelves_->Size().x;
    gems_->SetSize({width - lost, gems_->Size().y});
    // The lost strip is left free at one side: with shelves 1000 wide the list is 950 wide, and
    // its middle lies at 475 if the screen is landscape left, otherwise at 525.
    gems_->SetX(width / 2 + (Platform().IsScreenLandscapeLeft() ? -lost : lost) / 2);
}

void ShopView::RefreshDataOnScreenSizeChanged(Vec2) {
    RefreshScrollView();
    if (!is_filled_) return;
    ScrollView* list = page_ == ShopPage::Props ? props_ : gems_;
    // CentreCards jumps to the start, so the place is noted first and put back after, limited to
    // the ends of the resized list. The player doesn't lose their place when the screen changes.
    const Vec2 place = list->ContainerPosition();
    CentreCards(list);
    list->SetContainerPosition(list->WithinEnds(place));
}

void ShopView::RefreshWallet() {
    constexpr EStringId kSpentThisMonth = 700016;
    SetShown(panel(), {"Image_gem"}, true);
    ShowGems(wallet_);
    SetShown(ad_free_tip_, page_ != ShopPage::Props && MayPromiseNoAds() &&
                               !Channel().IsWin32GooglePlayChannel() && !Channel().IsGooglePCChannel());
    const bool is_minor = RuntimeManagers::SharedAntiAddictionManager()->LoggedInSuccessfulWithChild();
    SetShown(minors_tip_, is_minor);
    if (is_minor)
        SetText(minors_tip_, Texts().sign2_str(kSpentThisMonth, static_cast<int>(User().month_pay_total_),
                                               Platform().LeftAmountOnAntiAddiction()));
}

void ShopView::SetLocked(bool locked) {
    // Refilled pages leave dead references behind. Removing them first lets the next loop use each
    // button without a check.
    std::erase_if(pay_buttons_, [](const Weak<Widget>& button) { return !button; });
    for (const Weak<Widget>& button : pay_buttons_) button->SetEnabled(!locked);
    for (Widget* tab : {prop_tab_, gem_tab_})
        if (tab) tab->SetEnabled(!locked);
}

// --- Going

void ShopView::CloseByPlayer() {
    // Has to be asked before ExitShop, since Leave resets is_chest_placed_.
    if (is_chest_placed_ && !was_chest_video_seen_ && User().CheckFreeGemVideo(false))
        ReportChestVideoPassedOver();
    ExitShop();
    MapGuides::StartBoosterTutor({});
}

void ShopView::ExitShop() { Leave(visit_.by_player); }

void ShopView::Leave(bool by_player, HandOver next) {
    // A second call finds the shop closed and stops here, so callbacks and the closing report
    // aren't repeated.
    if (!std::exchange(is_open_, false)) return;
    // Taken out before anything is called: a callback that opens the shop again then writes to an
    // empty visit_ instead of mixing with the old one.
    const ShopVisit visit = std::exchange(visit_, {});
    marked_prop_ = 0;
    shows_all_gems_ = is_chest_placed_ = false;
    HidePopup([this, next, on_close = visit.on_close] {
        ShowList(nullptr);
        if (next) {
            // When another menu follows, the mark is cleared before it opens. On the ordinary way
            // it has to outlast on_close, which may read it.
            bought_in_visit_ = false;
            // The next menu receives the visit's callback together with the return of the
            // chapter's screen, so it has to run it when it is done, or that screen stays away.
            return next(Once([on_close] {
                Run(on_close);
                Runtime().HandleAllChapterUIShow();
            }));
        }
        Run(on_close);  // may ask WasPurchaseTriedInShop
        Runtime().HandleAllChapterUIShow();
        Runtime().CheckNewUserGiftMenuForShopStay({});
        bought_in_visit_ = false;
    });
    if (User().EndCurStayTime())
        Growth().Report(FeatureId::kShopClose,
                        {{ParamId::kShopResult, User().GetFeatureParamIndexFromCurStaySec()},
                         {ParamId::kShopFrom, !by_player}});
    // Runs without waiting for the callback of HidePopup. A visit in which nothing set a result is
    // reported as kClosed.
    if (visit.on_result) visit.on_result(result_ == kNothing ? kClosed : result_);
}

void ShopView::OpenMonthCard() {
    if (!HasMonthCard()) return;
    Leave(true, [](const Callback& on_close) {
        // The month card can't open over the restaurant's screen, which comes back when the shop closes.
        Runtime().CheckAllChapterUIShow();
        CurrentScreen()->CloseAllUI();
        // Opens the shop again with the old on_close, which then runs when that second visit ends.
        // If the shop can't open, it runs at once, so the first caller isn't left waiting.
        const Callback come_back = [on_close] {
            ShopView* shop = Views().GetShopView();
            if (!shop || !shop->EnterShop({.on_close = on_close})) Run(on_close);
        };
        // The scope operator picks the free function, not this method of the same name. If the
        // month card refuses, the shop returns immediately.
        if (!::OpenMonthCard(come_back)) come_back();
    });
}

// --- Doors

bool OpenShop(ShopVisit visit) {
    ShopView* shop = Views().GetShopView();
    return shop && shop->EnterShop(std::move(visit));
}

bool IsShopShown() {
    ShopView* shop = Views().GetExistShopView();
    return shop && shop->IsCurUIShow();
}

bool WasPurchaseTriedInShop() {
    const ShopView* shop = Views().GetExistShopView();
    return shop && shop->bought_in_visit();
}

void RefreshShop() {
    // Refreshes just the wallet and the tips. The cards of the open page and its scroll position
    // stay as they are.
    if (ShopView* shop = Views().GetExistShopView()) shop->RefreshWallet();
}

Node* PropInShop(int prop) {
    const ShopView* shop = Views().GetExistShopView();
    // The view outlives a visit, so being there isn't enough: outside a visit the answer is null.
    return shop && shop->IsOpen() ? shop->GetPropTarget(prop) : nullptr;
}
