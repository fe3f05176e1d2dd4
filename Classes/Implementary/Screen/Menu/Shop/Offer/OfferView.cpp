/*
 * Runs a pop-up that sells one purchase on each card. OpenOffer checks the offer, shows the
 * pop-up, pairs purchases with cards and fills them; Buy starts a payment, whose callbacks lead to
 * Delivered, to Refill and, when nothing is left to buy, perhaps to Leave. `way_on_` holds the
 * callback that follows the offer and also marks the current opening: Leave empties it, and
 * WhileOpen compares it, so late answers can't touch a later offer. `is_busy_` holds back buying
 * and the close button. Derived views add their part in Dress, Delivered and OnCloseButton.
 */
#include "Implementary/Screen/Menu/Shop/Offer/OfferView.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Shared/Tools/ShaderCollection.h"
#include "Shared/Tools/UtilsNumber.h"

namespace {

constexpr EStringId kBought = 30355, kReallyLeave = 30211;

int IdOf(const PurchaseInfo& purchase) { return purchase.static_purchase()->id(); }

// The order of the list decides: the first strategy that has a gift wins. An empty list gives
// null.
const StrategyTag* FirstActive(const std::vector<int>& strategies) {
    for (int strategy : strategies)
        if (GiftList::ExistGift(strategy)) return GiftList::GetGiftStrategyTag(strategy);
    return nullptr;
}

// The picture id of a gift's own board, or 0. Its "Image_title" and "Image_hero" have the next ids.
int SkinOf(int gift) {
    // Gifts may share a board, as 18 and 26 do. A new board also needs the two ids after its own
    // for its title and hero.
    constexpr std::pair<int, int> kSkins[] = {
        {0, 334100},  {1, 334110},  {2, 334120},  {15, 334130}, {34, 334140}, {36, 334150},
        {18, 334160}, {26, 334160}, {21, 334170}, {27, 334170}, {41, 334120}, {19, 334180},
        {25, 334180}, {20, 334190}, {22, 334190}, {28, 334200}, {29, 334210}};
    const auto* skin = std::ranges::find(kSkins, gift, &std::pair<int, int>::first);
    return skin == std::end(kSkins) ? 0 : skin->second;
}

}  // namespace

OfferView::OfferView(EViewId id) : PopupView(id) {}
OfferView::~OfferView() = default;

void OfferView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_gift"});
    Bind(panel(), {{"Image_close", close_},
                   {"Image_title/Text_title", title_},
                   {"Image_time", clock_},
                   {"Image_time/Text_time", time_},
                   {"Panel_cell", cell_}});
    Bind(mask(), {{"Image_gem/Text_gem", gems_}});
    // Found by its type, so the layout may give it any name. SetBusy stops it from scrolling.
    for (const Ref<Node>& child : panel()->Children())
        if (auto* list = dynamic_cast<ScrollView*>(child.get())) strip_ = list;
    // WearSkin gives out picture ids in this order. The files are noted now so that a later gift
    // without a board of its own can get the layout's pictures back.
    for (ImageView* image : {dynamic_cast<ImageView*>(panel()), panel()->ChildAs<ImageView>("Image_title"),
                             panel()->ChildAs<ImageView>("Image_hero")})
        own_pictures_.emplace_back(image, image ? image->File() : "");
}

void OfferView::RefreshData() {
    // Ends the opening for WhileOpen before the base acts, so pending answers of the store or of
    // animations do nothing. CloseAllUI does the same.
    way_on_ = nullptr;
    PopupView::RefreshData();
}

bool OfferView::CloseAllUI() {
    way_on_ = nullptr;
    return PopupView::CloseAllUI();
}

void OfferView::ViewResume() {
    if (way_on_) RunClock();
}

// --- Opening

std::vector<PurchaseInfo*> OfferView::Listed(const GiftCall& call, int count) {
    std::vector<PurchaseInfo*> purchases =
        call.gift ? call.gift->GetVecGiftPurchase() : std::vector<PurchaseInfo*>();
    // Shortens but never lengthens: resizing 2 purchases to 5 would add nulls, and OpenOffer
    // refuses a list that holds one.
    purchases.resize(std::min<size_t>(purchases.size(), count));
    return purchases;
}

std::vector<PurchaseInfo*> OfferView::OfTier(const GiftCall& call, int count) {
    std::vector<PurchaseInfo*> purchases;
    // Missing purchases are skipped and the later ones move up. If slot 0 has none, the purchase
    // of slot 1 lands on the first card.
    for (int slot = 0; call.gift && slot < count; ++slot)
        if (PurchaseInfo* purchase = call.gift->GetStrategyPurchase(slot)) purchases.push_back(purchase);
    return purchases;
}

std::vector<Node*> OfferView::CardsOn(Node* parent) {
    std::vector<Node*> cards;
    // The cards must be numbered from 1 without a gap, as the first missing number ends the
    // search.
    while (Node* next = parent->Child("Image_gift_" + std::to_string(cards.size() + 1)))
        cards.push_back(next);
    return cards;
}

std::vector<Node*> OfferView::Cards() { return CardsOn(panel()); }

bool OfferView::OpenOffer(const char* operation, const GiftCall& call, Offer offer) {
    // A single missing purchase refuses the whole offer, so no card shows without something to
    // sell.
    if (offer.sells && (offer.purchases.empty() || std::ranges::count(offer.purchases, nullptr) > 0))
        return false;
    if (offer.ends_with_clock && !FirstActive(offer.strategies)) return false;
    // Shared, because the pop-up takes its closing callback now while Leave may still replace what
    // it runs. The pointer itself tells this opening from others.
    const auto way_on = std::make_shared<Callback>(call.on_close);
    // Keeps the event alive while the offer shows: its next run forgets what was bought in this one.
    const auto held = std::make_shared<HeldEvent>(call.activity);
    if (!ShowPopup(
            operation, [way_on, held] { Run(*way_on); }, 0, !offer.over_others))
        return false;

    // The members change only after the pop-up has accepted, so a refused call leaves an offer
    // that is already showing as it was.
    way_on_ = way_on;
    offer_ = std::move(offer);
    activity_ = call.activity;
    gift_ = call.gift;
    by_player_ = call.by_player;
    // The last opening may have ended in the middle of a payment or an animation.
    SetBusy(false);

    slots_.clear();
    for (Node* each : Cards()) {
        // The next free slot. With 5 cards and 3 purchases the first three cards get slots 0 to 2,
        // and the other two are hidden because the count stays at 3.
        const int slot = slots();
        each->SetVisible(slot < std::ssize(offer_.purchases));
        if (!each->Visible()) continue;
        slots_.push_back({offer_.purchases[slot], each});
        ShowGoods(each, purchase(slot).GetRewardInfo());
        OnClick(buy_button(slot), [this, slot] { Buy(slot); });
    }
    OnPress(close_, [this] {
        if (!is_busy_) OnCloseButton();
    });
    if (gift_) SetText(title_, gift_->GetGiftName());
    // Needs the cells that ShowGoods has just made, because it colours their numbers too.
    WearSkin();
    Refill();
    RunClock();

    RunStarsEffect(panel()->Child("Node_stars"));
    Animations().NodeRotate(panel()->Child("Image_rays"), 24);
    for (int slot = 0; slot < slots(); ++slot) {
        if (IsOnSale(slot)) PopIn({buy_button(slot)});
        if (Node* badge = card(slot)->Child("Image_discount"); IsShown(badge))
            Animations().UICloseBtnEaseIn(badge);
    }
    PopIn({}, close_);
    ResetTriggerFeature();
    if (offer_.reports_opening) TriggerFeatureGiftPop(by_player_, activity_id(), gift_->id(), offer_.kind);
    // Comes last, so that a derived view finds the cards filled and can change what was shown or
    // animated above.
    Dress();
    return true;
}

void OfferView::Colour(Node* parent, std::string_view name, const FontStyle& style) {
    colours_.Wear(parent ? parent->ChildAs<Text>(name) : nullptr, style);
}

void OfferView::WearSkin() {
    int skin = SkinOf(gift_ ? gift_->id() : 0);
    // The id moves on even where an image is missing, so the others keep theirs. Board 334110 has
    // its title at 334111 and its hero at 334112, with or without a title in the layout.
    for (const auto& [image, own] : own_pictures_)
        skin ? RefreshImageResId(image, skin++) : RefreshImageResFromFile(image, own);
    constexpr int kHost = 20264, kHostInChina = 20265;
    RefreshNpcImg(mask()->ChildAs<ImageView>("Image_npc"), kHost, kHostInChina);
    // The order is the index that the gift's font colours are looked up by, so it must not change
    // on its own.
    enum { kTitle, kDiscounts, kCounts, kPrices, kBonus };
    const auto style = [this](int group) {
        return gift_ ? gift_->static_gift()->font_color_index(group) : FontStyle();
    };
    Colour(title_->Parent(), "Text_title", style(kTitle));
    Colour(panel()->Child("Image_reward"), "Text_words", style(kBonus));
    for (int slot = 0; slot < slots(); ++slot) {
        Colour(card(slot)->Child("Image_discount"), "Text_words", style(kDiscounts));
        Colour(buy_button(slot), "Text_pay", style(kPrices));
        if (Node* goods = card(slot)->Child("Node_prop"))
            for (const Ref<Node>& cell : goods->Children()) Colour(cell.get(), "Text_num", style(kCounts));
    }
}

// --- Cards

Button* OfferView::buy_button(int slot) const { return card(slot)->ChildAs<Button>("Button_buy"); }

int OfferView::SlotOf(int purchase) const {
    const auto slot =
        std::ranges::find(slots_, purchase, [](const Slot& each) { return IdOf(*each.purchase); });
    // An unknown purchase and a slot without a card both give -1, which the two lookups below turn
    // into null.
    return slot == slots_.end() || !slot->card ? -1 : static_cast<int>(slot - slots_.begin());
}

Button* OfferView::GetPurchaseBtn(int purchase) const {
    const int slot = SlotOf(purchase);
    return slot < 0 ? nullptr : buy_button(slot);
}

Node* OfferView::GetPurchaseIcon(int purchase) const {
    const int slot = SlotOf(purchase);
    if (slot < 0) return nullptr;
    Node* goods = card(slot)->Child("Node_prop");
    return goods ? goods : card(slot);
}

bool OfferView::IsBought(int slot) const {
    // `is_paid` covers this opening, and the gift's own record the earlier ones. With Again the
    // record is ignored, so a pack can be bought once more after the offer is opened anew.
    return slots_[slot].is_paid ||
           (offer_.bought != Offer::Again && gift_ && gift_->HasPurchasedGift(IdOf(purchase(slot))));
}

bool OfferView::AreAllBought() const {
    // Also true when there are no slots at all, which is why ShowTimeLeft checks the count first.
    for (int slot = 0; slot < slots(); ++slot)
        if (!IsBought(slot)) return false;
    return true;
}

bool OfferView::IsOnSale(int slot) const {
    // In an ordered offer a pack waits for the one before it: slot 2 opens once slot 1 is bought.
    return !IsBought(slot) && (!offer_.in_order || slot == 0 || IsBought(slot - 1));
}

void OfferView::ShowGoods(Node* card, const RewardInfo* reward) const {
    FillGoods(card, cell_, Goods(reward, offer_.coins));
}

void OfferView::Refill() {
    for (int slot = 0; slot < slots(); ++slot)
        if (card(slot)) Refill(slot);
    RefreshGem();
}

void OfferView::Refill(int slot) {
    Node* shown = card(slot);
    Button* button = buy_button(slot);
    const bool is_bought = IsBought(slot);
    // Price and discount are written as if the pack were unsold. MarkBought has to come after
    // them, or its text would be overwritten and the badge would show again.
    FillPrice(button, purchase(slot));
    FillDiscount(shown, purchase(slot));
    shown->SetVisible(!is_bought || offer_.bought != Offer::Hide);
    SetShown(shown->Child("Image_get"), is_bought && offer_.bought == Offer::Stamp);
    if (Node* light = shown->Child("Image_light")) {
        light->SetVisible(IsOnSale(slot));
        Animations().NodeRotate(light, 5);
    }
    if (!button) return;
    button->SetEnabled(IsOnSale(slot));
    if (IsOnSale(slot)) return Shine(button);
    // Takes away the band of light that an earlier Shine may have left on the button.
    Shaders().SetSpriteShader(button);
    // A pack that only waits for its turn keeps its price.
    if (is_bought) MarkBought(slot);
}

// Runs as soon as the payment is noted and again in each Refill, so the button reads as bought
// even before the goods have arrived.
void OfferView::MarkBought(int slot) {
    Button* button = card(slot) ? buy_button(slot) : nullptr;
    if (!button) return;
    Text* price = button->ChildAs<Text>("Text_pay");
    SetShown({card(slot)->Child("Image_discount"), card(slot)->Child("Text_price_old")}, false);
    RemoveBtnCNMoneySymbol(price);
    AddAmazonCost(button, 0);
    SetText(price, kBought);
}

void OfferView::RefreshGem() {
    // Also brings back what Buy hid while the goods were flying.
    SetShown({mask()->Child("Image_gem"), close_}, true);
    SetText(gems_, Utils::toStringFromIntForDigits(Wallet().gem(), 3));
}

// --- The clock

void OfferView::RunClock() {
    Countdown(time_, [this] { return ShowTimeLeft(); });
}

float OfferView::ShowTimeLeft() {
    // With Hide, a sold-out offer has no cards left, so its clock goes too.
    const bool is_sold = slots() > 0 && offer_.bought == Offer::Hide && AreAllBought();
    const StrategyTag* tag = FirstActive(offer_.strategies);
    SetShown(clock_, !is_sold && (tag || activity_));
    // The time of a running strategy goes before that of the event. The returned value is the wait
    // until the next update.
    if (tag) {
        SetText(time_, tag->GetActiveTimeStr());
        return tag->GetActiveTimeUpdateDelta();
    }
    if (activity_ && activity_->HasGift()) {
        SetText(time_, activity_->GetCurLeftTimeStr());
        return activity_->GetGiftTimeUpdateDelta();
    }
    // The time is up from here on. An offer that doesn't end with its clock, or is bought out,
    // stays open without a countdown.
    if (!offer_.ends_with_clock || AreAllBought()) return kCountdownOver;
    if (is_busy_) return 1;  // the store's answer comes first
    Leave(Way::Quiet);
    return kCountdownOver;
}

// --- Buying

Callback OfferView::WhileOpen(Callback run) {
    return [view = Weak<OfferView>(this), opening = std::weak_ptr(way_on_), run = std::move(run)] {
        // Runs only if the view exists, is open and is still in the same opening. Checking merely
        // that it is open would let an answer to a closed offer act on the next one.
        if (view && view->way_on_ && view->way_on_ == opening.lock()) Run(run);
    };
}

void OfferView::SetBusy(bool busy) {
    is_busy_ = busy;
    if (close_) close_->SetEnabled(!busy);
    if (strip_) strip_->SetTouchOn(!busy);
}

void OfferView::Buy(int slot) {
    // The button is disabled for a pack not on sale, but the check also stops a second tap while a
    // payment is under way.
    if (is_busy_ || !IsOnSale(slot)) return;
    const int id = IdOf(purchase(slot));
    const Callback note = WhileOpen([this, slot] {
        slots_[slot].is_paid = true;
        SetTriggerFeature(kGiftBought);
        MarkBought(slot);
        // While the goods fly, the HUD shows its own gem counter, which lies over the close button.
        if (Views().ExistFrameMenuView()) SetShown({mask()->Child("Image_gem"), close_}, false);
    });
    // The view stays busy from `lock` until `shown` or `failed`, and both release it before they
    // call Delivered or Failed, so that those may close the offer or let the player buy again.
    StorePurchase::Start({.purchase = &purchase(slot),
                          .offer = gift_,
                          .from = GetPurchaseIcon(id),
                          .lock = [this] { SetBusy(true); },
                          .paid = note,
                          .shown = WhileOpen([this, slot] {
                              SetBusy(false);
                              Delivered(slot);
                          }),
                          .failed = WhileOpen([this] {
                              SetBusy(false);
                              SetTriggerFeature(kGiftFailed);
                              Failed();
                          }),
                          .fails_with_store = !gift_,
                          .coins = offer_.coins});
}

void OfferView::Delivered(int slot) {
    // Has to run first, as it makes the stamp visible that is animated next.
    Refill();
    if (Node* stamp = card(slot)->Child("Image_get"); IsShown(stamp))
        Animations().EaseBackOutScaleTo(stamp, 0, 1, 0, 0.2f);
    if (offer_.closes && AreAllBought()) return Leave(Way::BoughtOut);
    // Starts the clock again, since the purchase can change what it shows, for instance hide it.
    RunClock();
}

// --- Closing

void OfferView::OnCloseButton() {
    // Without a message box the offer closes unasked, so the player isn't stuck in it.
    MsgBoxView* box = offer_.asks ? Views().GetMsgBoxView() : nullptr;
    if (!box) return Leave(Way::Button);
    // The offer may end by its clock while the question is open; WhileOpen then ignores the
    // answer.
    box->EnterMsgWithYN(kReallyLeave, {.yes = WhileOpen([this] { Leave(Way::Button); })});
}

int OfferView::activity_id() const { return activity_ ? activity_->GetActivityID() : 0; }

void OfferView::Leave(Way way, std::function<void(Callback on_close)> hand_over) {
    // Emptying the member first makes a second call return at once, so an opening is reported and
    // handed over no more than once.
    const std::shared_ptr<Callback> way_on = std::exchange(way_on_, nullptr);
    if (!way_on) return;
    // The pop-up's closing callback reads this pointer when it runs, so replacing the content here
    // still takes effect. From then on `hand_over` is responsible for running `on_close`.
    if (hand_over) *way_on = [hand_over, on_close = *way_on] { hand_over(on_close); };
    // The close button reports unless the setting is None, and a bought-out offer only with
    // Always. Quiet sends nothing.
    if ((way == Way::Button && offer_.end_report != Offer::None) ||
        (way == Way::BoughtOut && offer_.end_report == Offer::Always))
        SendTriggerFeature(by_player_, activity_id(), gift_->id(), offer_.kind);
    HidePopup();
}

void OfferView::ExitGiftMenu(Callback then) {
    // With no offer open there is no closing to wait for, so `then` runs at once. Otherwise it
    // runs when the pop-up closes, ahead of the callback that the offer was opened with.
    if (!way_on_) return Run(then);
    Leave(Way::Quiet, [then](const Callback& on_close) {
        Run(then);
        Run(on_close);
    });
}
