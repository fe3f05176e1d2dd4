/*
 * Shows six treat cards as a moving ladder on which the front card alone offers a button to take
 * its treat. The activity's progress decides what the cards show: TreatAt asks the event for the
 * treat at each place. Take pays a free treat or hands a sold one to the store. Both ways add one
 * to the progress, Stamp the card and let MoveOn rotate cards_ and move the ladder up to match.
 * shown_ holds the progress that is already drawn, and is_taking_ keeps further taps out until the
 * cards have settled.
 */
#include "Implementary/Screen/Menu/Activity/Luck/CityTeaActivityMenuView.h"

#include <algorithm>
#include <string>

#include "Core/GameAudioManager.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_EVENT_MENU(CityTeaActivityMenuView, 221, EnterInfo)

namespace {

constexpr int kPlaces = 6;
// This is also the number of entries in Fill's kCellScales, which is indexed by the icon count
// clamped to this value. Raising it without adding a scale would read past that array.
constexpr size_t kMostInSight = 3;  // rewards of one treat; more are shown as a gift
constexpr float kNextScale = 1.08f, kScale = 0.94f;
enum : int {
    kPours = 20042,
    kServes = 20043,
    kWaits = 20044,
    kOffers = 20045,
    kLockOpens = 20047,
    kStamps = 20048
};
constexpr EAudioId kStampSound = 4009;

std::string PriceText(const PurchaseInfo& purchase) {
    return Channel().IsChinaChannel() ? Texts().sign_str(TextId::kInYuan, purchase.GetChinaPruchasePriceStr())
                                      : purchase.GetPruchasePriceStr();
}

}  // namespace

// Fills cards_ and places_ side by side, so places_[0] is the home of Panel_treat0. Later only
// cards_ changes its order; places_ must keep this one, because cards are moved to its positions.
// The lists are appended to and not cleared, so a second call on the same view would leave twelve
// cards.
void CityTeaActivityMenuView::InitView(Node* root) {
    BindPanel(root, {.mask = "Panel_info"});
    Bind(panel(), {{"Node_preview", preview_}, {"Node_host/Skeleton_host", host_}, {"Node_ladder", ladder_}});
    for (int place = 0; place < kPlaces; ++place) {
        cards_.push_back(Find(ladder_, "Panel_treat" + std::to_string(place)));
        places_.push_back(cards_.back()->Position());
    }
}

// --- The ladder

CityTeaActivityMenuView::Treat CityTeaActivityMenuView::TreatAt(int place) const {
    const StaticActivity& row = *event()->static_activity();
    // Place 0 is the next treat. The row's objective is the product, and 0 means that the treat is
    // free. An unknown product gives a null purchase as well, so is_known is what keeps Take from
    // paying out a sold treat as if it were free.
    const int index = event()->GetCityTeaStartRewardId(place), product = row.objective(index);
    const PurchaseInfo* purchase = Purchases().GetPurchaseInfo(product);
    return {row.reward_id(index), purchase, product == 0 || purchase != nullptr};
}

// What a sold treat contains comes from its product and not from the activity's row, so the cards
// and the preview show the product's own reward.
Goods CityTeaActivityMenuView::GoodsOf(const Treat& treat) {
    return Goods(treat.purchase ? treat.purchase->GetRewardInfo() : FindReward(treat.reward), Goods::AtRate);
}

bool CityTeaActivityMenuView::EnterInfo(const ActivityCall& call) {
    if (!call.activity || !OpenPanel("EnterInfo", call)) return false;
    ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(), false);
    shown_ = event()->progress();
    is_taking_ = false;
    preview_->Hide();
    // The names end in one digit, 0 to 5, so the order of the text is the order of the places.
    // With more than ten cards Panel_treat10 would come before Panel_treat2.
    std::ranges::sort(cards_, {}, &Node::Name);  // the last visit has changed their order
    for (int place = 0; place < kPlaces; ++place) {
        Node* card = cards_[static_cast<size_t>(place)];
        // The last visit may have ended in the middle of MoveOn. An action still running would
        // pull the card away again after it has been put back.
        card->StopAllActions();
        card->SetPosition(places_[static_cast<size_t>(place)]);
        Fill(place);
        OnClick(Find<Button>(card, "Button_free"), [this] { Take(); });
        OnClick(Find<Button>(card, "Button_buy"), [this] { Take(); });
        // Bound to the card and not to its place, because MoveOn gives the same card another
        // place. TogglePreview looks up the current one.
        OnClick(Find<Button>(card, "Button_preview"), [this, card] { TogglePreview(card); });
    }
    Play(event()->IsLastGroupProgress() ? kOffers : kWaits, 0);
    LightArrows(0);
    return true;
}

// Redraws a card entirely from the current progress, including its scale and its stamp. Whoever
// animates the scale has to set the starting value after this call.
void CityTeaActivityMenuView::Fill(int place) {
    constexpr float kCellScales[] = {1.4f, 1.15f, 0.95f};
    Node* card = cards_[static_cast<size_t>(place)];
    const Treat treat = TreatAt(place);
    const RewardIcons icons = IconsOf(GoodsOf(treat));
    const bool is_gift = icons.size() > kMostInSight;
    Node* cells = Find(card, "Panel_reward");
    // One icon gives 1.4, two give 1.15 and three 0.95. An empty reward counts as one icon so that
    // the index can't drop below 0. Above three the last scale is used, but then the cells are
    // empty and the gift picture stands in for them.
    cells->SetScale(kCellScales[std::clamp<size_t>(icons.size(), 1, kMostInSight) - 1]);
    ShowRewardCells(cells, is_gift ? RewardIcons() : icons);
    SetShown(card, {"Image_gift", "Button_preview"}, is_gift);

    const bool is_sold = treat.purchase != nullptr;
    const std::string price = is_sold ? PriceText(*treat.purchase) : Texts().str(TextId::kOnTheHouse);
    // All three labels get the text, also the hidden ones, because UnlockNext later only switches
    // between them through ShowAsNext.
    for (const char* text : {"Button_free/Text_words", "Button_buy/Text_words", "Image_locked/Text_words"})
        SetText(Find<Text>(card, text), price);
    SetShown(card, {"Image_paid"}, is_sold);
    HideAll(card, {"Image_taken"});
    card->SetScale(place == 0 ? kNextScale : kScale);
    ShowAsNext(place, place == 0);
}

void CityTeaActivityMenuView::ShowAsNext(int place, bool is_next) {
    Node* card = cards_[static_cast<size_t>(place)];
    const bool is_sold = TreatAt(place).purchase != nullptr;
    card->SetOrder(is_next ? 1 : 0);
    SetShown(card, {"Image_now", "Image_glow"}, is_next);
    SetShown(card, {"Button_free"}, is_next && !is_sold);
    SetShown(card, {"Button_buy"}, is_next && is_sold);
    SetShown(card, {"Image_locked"}, !is_next);
}

// --- Taking the next treat

void CityTeaActivityMenuView::SetTaking(bool is_taking) {
    // Works on the card that is in front at the moment of the call. After MoveOn has rotated
    // cards_, freeing therefore reaches the new next card and no longer the taken one.
    is_taking_ = is_taking;
    Find<Widget>(panel(), "Image_close")->SetEnabled(!is_taking);
    for (const char* button : {"Button_free", "Button_buy"})
        Find<Widget>(cards_.front(), button)->SetEnabled(!is_taking);
}

void CityTeaActivityMenuView::Take() {
    if (is_taking_) return;
    const Treat treat = TreatAt(0);
    if (!treat.is_known) return;
    if (treat.purchase) return Buy(*treat.purchase);

    const Goods goods = GoodsOf(treat);
    const bool is_gift = IconsOf(goods).size() > kMostInSight;
    SetTaking(true);
    // The mark holds its own reference to the event and isn't bound to the open panel, while the
    // stamp and the move are. The progress has to be added before MoveOn runs, which compares it
    // with shown_ and otherwise leaves the ladder where it is.
    Economy().PayReward({.goods = goods,
                         .sources = RewardSource::kCityTea,
                         .context = event()->GetActivityID(),
                         .way = is_gift ? Payout::Panel : Payout::AtOnce,
                         .from = cards_.front(),
                         .mark = [event = Ref(event())] { event->AddProgress(0, 1, false); },
                         .taken = WhileOpen([this] { Stamp(); }),
                         .done = WhileOpen([this] { MoveOn(); })});
}

void CityTeaActivityMenuView::Buy(const PurchaseInfo& purchase) {
    // The button stays live in one store, which never answers a cancelled purchase. So a treat may be bought
    // twice: only the first purchase leads on to the next treat.
    const auto book = [event = Ref(event()), at = event()->progress()] {
        // Two purchases begun at progress 7 both carry 7. The first raises it to 8; the second
        // finds 8 and adds nothing.
        if (event->progress() == at) event->AddProgress(0, 1, false);
    };
    // Stamp has to come before MoveOn, which rotates cards_: after that the front card is the next
    // treat and not the one just bought.
    const auto shown = [this] {
        SetTaking(true);
        Stamp();
        MoveOn();
    };
    StorePurchase::Start({.purchase = &purchase,
                          .offer = event()->GetGift(0),
                          .from = cards_.front(),
                          .lock = [this] { SetTaking(true); },
                          .paid = book,
                          .shown = WhileOpen(shown),
                          .failed = WhileOpen([this] { SetTaking(false); }),
                          .coins = Goods::AtRate});
}

void CityTeaActivityMenuView::Stamp() {
    Node* card = cards_.front();
    HideAll(card, {"Button_free", "Button_buy", "Button_preview"});
    ShowAll(card, {"Image_taken"});
    Animations().EaseBackOutScaleTo(Find(card, "Image_taken"), 2, 1, 0, 0.2f);
    SpineTools::SharedSpineTools()->PlayAndRemoveAnimation(kStamps, card, card->Size() / 2, 1);
    Sounds().PlayEffect(kStampSound);
    Play(kPours, kOffers);
}

// The taken card shrinks, the others move up one after the other, and the taken one comes back as the last.
void CityTeaActivityMenuView::MoveOn() {
    constexpr float kShrink = 0.2f, kFirst = 0.3f, kBetween = 0.1f, kMove = 0.4f, kUnlocks = 1;
    preview_->Hide();
    // The cards already show this progress, for example after a second purchase of the same treat,
    // so nothing moves and only the buttons are freed.
    if (event()->progress() == shown_) return SetTaking(false);
    shown_ = event()->progress();
    Node* taken = cards_.front();
    // A B C D E F becomes B C D E F A. B is the front card from here on, though it looks locked
    // until UnlockNext.
    std::rotate(cards_.begin(), cards_.begin() + 1, cards_.end());
    Animations().EaseBackInScaleTo(taken, kNextScale, 0, 0, kShrink);
    // Places 0 to 4 start after 0.3 to 0.7 seconds and take 0.4 each, so place 0 rests from 0.7 on
    // and is unlocked at 1.0. The taken card comes back at 0.9 and arrives at 1.3. Settling at 1.5
    // is later than all of these; a change to one time has to keep that order.
    for (int place = 0; place < kPlaces - 1; ++place)
        Animations().ScaleToMove(cards_[static_cast<size_t>(place)], places_[static_cast<size_t>(place)],
                                 kFirst + kBetween * static_cast<float>(place), kMove,
                                 place == 0 ? kNextScale : kScale);
    const auto come_back = [this, taken] {
        const Vec2 last = places_.back();
        // Fill comes first because it sets the full scale of 0.94, and the card has to grow from
        // 0. It also removes the stamp and locks the card.
        Fill(kPlaces - 1);
        taken->SetScale(0);
        taken->SetPosition(last + Vec2{100, 0});
        Animations().ScaleToMove(taken, last, 0, kMove, kScale);
    };
    const auto settle = [this] {
        for (int place = 0; place < kPlaces; ++place) Fill(place);
        SetTaking(false);
        Play(kServes, kWaits);
    };
    DelayTimeFunc(kUnlocks, WhileOpen([this] { UnlockNext(); }), panel());
    DelayTimeFunc(kFirst + kBetween * kPlaces, WhileOpen(come_back), panel());
    DelayTimeFunc(kUnlocks + kMove + 0.1f, WhileOpen(settle), panel());
}

void CityTeaActivityMenuView::UnlockNext() {
    Node* card = cards_.front();
    ShowAsNext(0, true);
    // SetTaking(true) reached the card that was in front before the rotation, so this one's
    // buttons are still live and would show up ready to be pressed. The settling step in MoveOn
    // enables them.
    for (const char* button : {"Button_free", "Button_buy"})
        Find<Widget>(card, button)->SetEnabled(false);  // until the other cards stand still
    SpineTools::SharedSpineTools()->PlayAndRemoveAnimation(kLockOpens, card, card->Size() / 2, 1);
}

// --- The preview, the arrows and the host

void CityTeaActivityMenuView::TogglePreview(Node* card) {
    constexpr int kMiddle = 2;
    const Node* button = Find(card, "Button_preview");
    if (!OpenTip::Toggle(preview_, button)) return;
    const auto place = static_cast<int>(std::ranges::find(cards_, card) - cards_.begin());
    RefreshRewardTips(
        GoodsOf(TreatAt(place)),
        {preview_, Find<ImageView>(preview_, "Image_info"), Find<ImageView>(preview_, "Image_template")},
        panel()->FromWorld(button->ToWorld(Vec2{36, 70})), kMiddle);
    Animations().ScaleToNode(preview_, 0.4f, 1, 0.12f);
}

// Draws one step of an endless cycle and schedules the next. Steps 0 to 5 light that many arrows
// from the first on, so step 3 has arrows 0 to 2 in orange. Steps 6 to 9 flash them all together:
// off, on, off, on. Five waits of 0.6 and five of 0.4 seconds make a round of 5 seconds.
void CityTeaActivityMenuView::LightArrows(int step) {
    constexpr int kArrows = 5, kSteps = 10, kRed = 20505, kOrange = 20506;
    constexpr float kOneByOne = 0.6f, kTogether = 0.4f;
    for (int arrow = 0; arrow < kArrows; ++arrow)
        RefreshImageResId(Find<ImageView>(ladder_, "Image_arrow" + std::to_string(arrow)),
                          (step <= kArrows ? arrow < step : step % 2 != 0) ? kOrange : kRed);
    DelayTimeFunc(step < kArrows ? kOneByOne : kTogether,
                  WhileOpen([=, this] { LightArrows((step + 1) % kSteps); }), ladder_);
}

void CityTeaActivityMenuView::Play(int animation, int then) {
    SpineTools* tools = SpineTools::SharedSpineTools();
    if (then == 0)
        tools->PlayAnimation(host_, animation);
    else
        tools->PlayAnimation(host_, animation, then, -1);
}
