/*
 * Fills the cards of gems and packs from purchase data, and decides when doubled packs replace
 * plain ones. A Fill function hides the card if there is no purchase; otherwise it sets texts,
 * icon and energy badge, then the pay button, and last the signs, which depend on that button.
 * Nothing is kept between calls, so a card can be refilled with another purchase, and what a
 * former filling showed is set again or hidden. The offer of doubled gems is looked up afresh by
 * the cards and by DoubledTwin. Handlers are left to the callers, who get the button back.
 */
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"

#include <algorithm>

#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/ButtonSkins.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/RewardProps.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/animation/Skeleton.h"

namespace {

constexpr int kPackSparkle = 20078, kGemSparkle = 20079;
constexpr float kUntilSign = 0.5f;
constexpr EStringId kPopular = 30116, kBestValue = 30117;

void Sparkle(Node* icon, int animation) {
    constexpr char kName[] = "Skeleton_sparkle";
    // The name marks an icon that sparkles already, so refilling a card doesn't stack a second
    // animation on it.
    if (!icon || icon->Child(kName)) return;
    if (Skeleton* sparkle = SpineTools::SharedSpineTools()->AddAnimationAndPlay(animation, icon, {}, true)) {
        sparkle->SetName(kName);
        sparkle->SetPosition(icon->Size().x / 2, 0);
    }
}

ImageView* ShowIcon(Node* card, std::string_view path, const PurchaseInfo& purchase) {
    auto* icon = Find<ImageView>(card, path);
    // Without an item the icon keeps the picture it has, and it is still returned for the sparkle.
    if (const ShopItemInfo* item = purchase.GetShopItemInfo())
        ViewImages::RefreshImageRes(icon, item->GetIconStaticRes());
    return icon;
}

void ShowEnergy(Node* badge, const Goods& goods) {
    // The list is a local one, so taking the energy out of it leaves the caller's goods as they
    // were.
    std::vector<RewardProp> props = RewardProps(goods);
    const RewardProp energy = TakeEnergy(props);
    SetShown(badge, energy.prop != nullptr);
    if (energy.prop)
        ViewTexts::SetText(Find<Text>(badge, "Text_time"), energy.prop->GetEnergyTimeStr(energy.num));
}

// Hides the sign if the button shows tokens of the mystic shop: they draw the eye enough.
void ShowSign(Node* card, const char* name, EStringId words, bool applies, Button* pay) {
    Node* sign = Find(card, name);
    SetShown(sign, applies && !ButtonSkins::GetAmazonCostItem(pay));
    if (!IsShown(sign)) return;
    ViewTexts::SetText(sign, "Text_words", words);
    Animations().UIRewardBtnEaseIn(sign, kUntilSign, true);
}

// Lays the things out in one centred row or two, as large as the panel has room for.
void ShowThings(Node* panel, const RewardIcons& things) {
    constexpr int kSlots = 8, kOneRow = 3;
    if (!panel) return;
    const int count = std::min(kSlots, static_cast<int>(things.size()));
    // Up to three things stand in one row; more are split in two, rounded up. Five give (5 + 1) /
    // 2 = 3 columns, eight give 4. With none, the lower bound of 1 keeps the divisions below
    // valid.
    const int rows = count > kOneRow ? 2 : 1, columns = std::max(1, (count + rows - 1) / rows);
    // The width is shared by at least three columns, so one or two things don't get oversized
    // cells: in a panel 300 wide, a single thing has a cell of 100.
    const Vec2 cell = {panel->Size().x / static_cast<float>(std::max(columns, kOneRow)),
                       panel->Size().y / static_cast<float>(rows)};
    for (int i = 0; i < kSlots; ++i) {
        auto* slot = Find<ImageView>(panel, "Image_prop" + std::to_string(i + 1));
        SetShown(slot, i < count);
        // Slots beyond the count were hidden just above, which clears things left by a fuller
        // pack.
        if (!slot || i >= count) continue;
        // The last row is centred by its own length. With five things in three columns, the second
        // row holds min(3, 5 - 3) = 2, which stand half a cell left and right of the middle.
        const int row = i / columns, in_row = std::min(columns, count - row * columns);
        slot->SetPosition(panel->Size().x / 2 +
                              cell.x * (static_cast<float>(i % columns) - static_cast<float>(in_row - 1) / 2),
                          panel->Size().y - cell.y * (static_cast<float>(row) + 0.5f));
        // The cap of 1 means that pictures are shrunk to fit their cell but not enlarged.
        slot->SetScale(std::min({1.f, cell.x / slot->Size().x, cell.y / slot->Size().y}));
        const RewardIcon& thing = things[static_cast<size_t>(i)];
        ViewImages::RefreshImageRes(slot, thing.res);
        ViewTexts::SetText(Find<Text>(slot, "Text_get"), thing.text);
    }
}

}  // namespace

PurchaseInfo* ShopPurchase(int id) { return Purchases().GetPurchaseInfo(id); }

Button* FillPayButton(Node* card, const PurchaseInfo& purchase) {
    auto* pay = Find<Button>(card, "Button_pay");
    auto* price = Find<Text>(pay, "Text_pay");
    SetShown(pay, true);
    ViewTexts::SetText(price, purchase.GetPruchasePriceStr());
    ButtonSkins::RefreshBtnCNMoneySymbol(pay, price);
    // ShowSign asks the button about these tokens, so a card's signs have to be set after this
    // call.
    ButtonSkins::AddAmazonCost(pay, purchase.static_purchase()->token_reward());
    Shine(pay);
    return pay;
}

// The `More` form is filled like the others, but its pay button is hidden and null is returned, so
// that callers attach no purchase to it.
Button* FillGemCard(Widget* card, const PurchaseInfo* purchase, GemCard form) {
    SetShown(card, purchase != nullptr);
    if (!card || !purchase) return nullptr;
    const bool is_doubled = form == GemCard::Doubled, is_more = form == GemCard::More;
    card->SetTag(purchase->static_purchase()->id());
    SetShown(card, {"Image_bg_more"}, is_more);
    SetShown(card, {"Image_double_icon", "Text_old"}, is_doubled);
    ViewTexts::SetText(Find<Text>(card, "Text_get"), purchase->GetProductGemStr());
    if (auto* old = Find<Text>(card, "Text_old"); old && is_doubled) {
        constexpr float kBeyondDigits = 20;
        ViewTexts::SetText(old, Utils::toStringFromIntForDigits(purchase->GetDoubleGemOldProductGem(), 3));
        if (Node* stroke = Find(old, "Img_discount")) {
            // The line through the old amount is sized after the text is set, since its length
            // follows the digits: a text 80 wide gets a line of 100, centred on it.
            stroke->SetSize({old->Size().x + kBeyondDigits, stroke->Size().y});
            stroke->SetPosition(old->Size() / 2);
        }
        ViewTexts::SetText(Find<Text>(card, "Image_double_icon/Text_double"),
                           "+" + std::to_string(purchase->static_purchase()->discounts()) + "%");
    }
    ShowEnergy(Find(card, "Image_base/Image_energy"), Goods(purchase->GetRewardInfo()));
    ImageView* icon = ShowIcon(card, "Image_base/Image_icon", *purchase);
    if (!is_more) Sparkle(icon, kGemSparkle);

    Button* pay = FillPayButton(card, *purchase);
    SetShown(pay, !is_more);
    ShowSign(card, "Image_hot", kPopular, !is_more && purchase->IsHotPurchase(), pay);
    // While doubled gems are on offer, no card claims to be the best value, not even one that is
    // marked as discounted.
    ShowSign(card, "Image_discounts", kBestValue,
             !is_more && purchase->IsDiscountPurchase() && !DoubleGemOffer(), pay);
    return is_more ? nullptr : pay;
}

Button* FillPackCard(Widget* card, const PurchaseInfo* purchase, bool with_caption) {
    SetShown(card, purchase != nullptr);
    if (!card || !purchase) return nullptr;
    card->SetTag(purchase->static_purchase()->id());
    Node* body = Find(card, "Image_bg");
    SetShown(body, {"Text_name"}, with_caption);
    if (const ShopItemInfo* item = purchase->GetShopItemInfo())
        ViewTexts::SetText(Find<Text>(body, "Image_name/Text_name"), item->GetItemName());
    Sparkle(ShowIcon(body, "Image_icon", *purchase), kPackSparkle);

    Node* plate = Find(body, "Panel_goods");
    ViewTexts::SetText(Find<Text>(plate, "Image_gem/Text_get"), purchase->GetProductGemStr());
    Node *energy = Find(plate, "Image_energy"), *things = Find(plate, "Panel_props");
    // A copy to cut down. Gems and energy have places of their own on the plate, so both are taken
    // out before the rest is laid out. The badge has to be filled before the energy is erased.
    Goods goods(purchase->GetRewardInfo());
    ShowEnergy(energy, goods);
    goods.gems = 0;
    std::erase_if(goods.props, [](const auto& prop) { return FindProp(prop.first)->IsEnergyProp(); });
    ShowThings(things, IconsOf(goods));
    // The things move up into the free room if the badge was hidden, so this has to follow
    // ShowEnergy.
    PlaceAt(things, IsShown(energy) ? "Node_below_energy" : "Node_without_energy");

    Button* pay = FillPayButton(body, *purchase);
    // The last pack of the shop's gift list gets the sign. The comparison is by address, so
    // `purchase` has to come from the same list of purchases.
    const PurchaseInfo* dearest = Purchases().GetShopGiftPurchase(Purchases().GetShopGiftsPurchaseNum() - 1);
    ShowSign(body, "Image_discounts", kBestValue, purchase == dearest && !DoubleGemOffer(), pay);
    return pay;
}

// --- Doubled gems

GiftInfo* DoubleGemOffer() {
    const ActivityList& events = Events();
    // A continued offer goes before a plain one if both are running.
    GiftInfo* continued = events.GetContinueDoubleGemGift();
    return continued ? continued : events.GetDoubleGemGift();
}

int DoubledTwin(int plain) {
    constexpr int kOffset = 35;
    const GiftInfo* offer = DoubleGemOffer();
    // Twins are found by a fixed distance in their ids: pack 1 has twin 36. If no purchase has
    // that id, the plain pack stays on sale.
    const int twin = plain + kOffset;
    if (!offer || !ShopPurchase(twin)) return 0;
    // A continued offer sells a twin again and again; the other kind sells it until it has been
    // paid for once.
    const bool is_sold = offer->static_gift()->is(StaticGift::kContinueDoubleGem) || !offer->IsPaid(twin);
    return is_sold ? twin : 0;
}

// --- Small things

void SetUsable(Widget* button, bool usable) {
    if (!button) return;
    button->SetEnabled(usable);
    Shaders().SetSpriteShader(button);
    // Only direct children that are images change their shader. Texts on the button keep their
    // look.
    for (const Ref<Node>& part : button->Children())
        if (dynamic_cast<ImageView*>(part.get()))
            usable ? Shaders().SetSpriteShader(part.get()) : Shaders().SetGreyShader(part.get());
}

void TurnLights(Node* holder) {
    constexpr float kTurnSecs = 5;
    for (const float way : {-1.f, 1.f})
        if (Node* light = Find(holder, way < 0 ? "light1" : "light2")) {
            // Without stopping the old turn, a second call would add another endless rotation to
            // the same light.
            light->StopAllActions();
            light->SetRotation(0);
            light->Run(RepeatForever(RotateBy(way * 360, kTurnSecs)));
        }
}

void ShowGems(Text* text) { ViewTexts::SetText(text, Utils::toStringFromIntForDigits(Wallet().gem(), 3)); }

bool MayPromiseNoAds() {
    const SampleInfo* sample = GrowthSamples().GetRevenueSample();
    const LabelInfo* label = sample ? sample->GetCurLabel() : nullptr;
    // Each link may be absent: without a sample, a current label or its static row, nothing is
    // promised.
    return !User().isNoInterstitialAds() && label && label->growth_label() &&
           !label->growth_label()->is_no_ad_free_tips();
}

GrowthValues LastLevelAndEvents() {
    GrowthValues values = PlayerLists::GetLevelList()->LastLevelValues();
    // Stored the other way round: true means that no activity of any type is in progress.
    values[ParamId::kNoActivity] = !Events().GetProgressActivity(ActivityType::kAny);
    return values;
}
