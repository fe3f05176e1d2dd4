/*
 * Swaps the pictures and caption outlines of buttons, and adds two extras to purchase widgets: a
 * currency sign and a token badge. Each skin call ends in one helper that takes picture numbers,
 * an outline colour and a width. The extras need no stored pointers: each is a child with a fixed
 * tag, so later calls find it again, reuse it or remove it. The badge also carries its own
 * count-down, which takes it away once the mystic shop has no use for tokens.
 */
#include "Implementary/Screen/View/ButtonSkins.h"

#include "Core/Common.h"
#include "Core/Names/PictureIds.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Log.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// Each pair is a picture number and the tag its child is found by. A different child with the same
// tag would be taken for it.
constexpr int kMoneySign = 20136, kMoneySignTag = 23204935;
constexpr int kTokenBadge = 20099, kTokenBadgeTag = 7236343;

struct Skin {
    int normal, pressed;
    Color outline;
    float width;
};
constexpr Color kGreen{15, 141, 1, 255};
constexpr Skin kMoreObvious{20069, 20070, kGreen, 3};
constexpr Skin kLessObvious{20071, 20072, {234, 151, 16, 255}, 2};
constexpr Skin kBlue{20073, 20074, {0, 108, 193, 255}, 3};

const StaticRes* Res(int id) {
    const StaticRes* res = FindRes(id);
    if (!res) LogFault("buttons: no picture has the number %d", id);
    return res;
}

// A disabled button looks like a resting one; views grey it by themselves.
void Dress(Button* button, const Skin& skin, std::string_view label1, std::string_view label2) {
    if (!button) return;
    const StaticRes *normal = Res(skin.normal), *pressed = Res(skin.pressed);
    // The pictures change only when both are known, so a button doesn't end up with half a skin.
    // The outlines below change in either case.
    if (normal && pressed) button->SetFiles(normal->file(), pressed->file(), normal->file());
    for (const std::string_view label : {label1, label2})
        if (Text* text = button->ChildAs<Text>(label)) text->SetOutline(skin.outline, skin.width);
}

// The currency's sign on this widget, made at the first call; null outside of China.
Sprite* MoneySign(Node* parent) {
    if (!parent || !Common::SharedChannel()->IsChinaChannel()) return nullptr;
    // If the tagged child isn't a sprite, the cast gives null and no second sign is added.
    if (Node* sign = parent->ChildByTag(kMoneySignTag)) return dynamic_cast<Sprite*>(sign);
    const StaticRes* res = Res(kMoneySign);
    if (!res) return nullptr;
    auto sign = Make<Sprite>(res->file());
    sign->SetTag(kMoneySignTag);
    parent->AddChild(sign);
    return sign;
}

// Where a text in the middle of its box begins.
float StartOf(const Text* text) { return (text->Size().x - text->NaturalSize().x) / 2; }

// The badge stands where the layout has a place for it, or else hangs on the button.
ImageView* NewTokenBadge(Button* button) {
    auto badge = Make<ImageView>();
    ViewImages::RefreshImageResId(badge, kTokenBadge);
    badge->SetSize({180, 56});
    badge->SetScale(0.8f);
    if (const Node* place = button->Child("Node_tokens")) {
        badge->SetPosition(place->Position());
    } else {
        badge->SetAnchor({0.5f, 1});
        // On a button of 200 by 100 the badge's anchor point lands at (100, 30).
        badge->SetPosition(button->Size() * Vec2{0.5f, 0.3f});
    }
    badge->SetTag(kTokenBadgeTag);
    ViewImages::AddSpriteForResId(badge, PictureId::kToken, {128, 30});
    auto count = Make<Text>("", "fonts/num.ttf", 30.f);
    // Anchored at its right edge, so a longer number grows to the left and its end stays at 102.
    count->SetAnchor({1, 0.5f});
    count->SetPosition(102, 30);
    badge->AddChild(count, 0, "Text_num");
    button->AddChild(badge);
    return badge;
}

}  // namespace

void ButtonSkins::RefreshBtnMoreObviousSkin(Button* button, std::string_view label1,
                                            std::string_view label2) {
    Dress(button, kMoreObvious, label1, label2);
}
void ButtonSkins::RefreshBtnLessObviousSkin(Button* button, std::string_view label1,
                                            std::string_view label2) {
    Dress(button, kLessObvious, label1, label2);
}
void ButtonSkins::RefreshBtnBlueSkin(Button* button, std::string_view label1, std::string_view label2) {
    Dress(button, kBlue, label1, label2);
}
void ButtonSkins::RefreshBtnAllSkins(Button* button, int res_id, std::string_view label1,
                                     std::string_view label2) {
    // The same picture serves resting and pressed, so a press doesn't change it.
    Dress(button, {res_id, res_id, kGreen, 3}, label1, label2);
}

void ButtonSkins::RefreshBtnCNMoneySymbol(Button* button, Text* price) {
    // Without a price no sign is made, since its height is taken from the price.
    Sprite* sign = price ? MoneySign(button) : nullptr;
    if (!sign) return;
    sign->SetPosition(button->Size().x * 0.25f, price->Position().y);
    // Makes the sign 0.45 of the button's height: for a button 100 high and a picture 60 high the
    // scale is 0.45 * 100 / 60 = 0.75. A picture without height would divide by zero and keeps its
    // scale.
    if (sign->Size().y > 0) sign->SetScale(0.45f * button->Size().y / sign->Size().y);
}
void ButtonSkins::RefreshBtnCNMoneySymbol(Text* price) {
    Sprite* sign = MoneySign(price);
    if (!sign) return;
    // The sign's right edge meets the first digit. In a box 200 wide with a text 120 wide that is
    // at (200 - 120) / 2 = 40. It isn't moved when the text changes, so call this again after
    // that.
    sign->SetAnchor({1, price->Anchor().y});
    sign->SetPosition(StartOf(price), price->Position().y / 2);
}
void ButtonSkins::RefreshBtnCNMoneySymbolNew(Text* price) {
    Sprite* sign = MoneySign(price);
    if (!sign) return;
    sign->SetAnchor({1, 0.5f});
    sign->SetPosition(StartOf(price), price->Size().y / 2);
}
void ButtonSkins::RemoveBtnCNMoneySymbol(Text* price) {
    if (Node* sign = price ? price->ChildByTag(kMoneySignTag) : nullptr) sign->Remove();
}

bool ButtonSkins::AddAmazonCost(Button* button, int tokens) {
    if (!button) return false;
    ImageView* badge = GetAmazonCostItem(button);
    // This also clears a badge from an earlier call, so passing 0 tokens removes it.
    if (tokens < 1 || !MysticShopNow().HasUseForTokens()) {
        if (badge) badge->Remove();
        return false;
    }
    if (!badge) badge = NewTokenBadge(button);
    badge->ChildAs<Text>("Text_num")->SetString("+" + std::to_string(tokens));
    // The count-down is an action of the badge and ends with it, so the plain pointer stays valid.
    // A repeated call replaces the count-down instead of adding a second one.
    RunCountdown(badge, [badge] {
        constexpr float kLookAgainSecs = 1;
        if (MysticShopNow().HasUseForTokens()) return kLookAgainSecs;
        badge->Remove();
        // The badge is gone by now, and this value keeps RunCountdown from starting another wait
        // on it.
        return kCountdownOver;
    });
    return true;
}

ImageView* ButtonSkins::GetAmazonCostItem(Button* button) {
    return button ? dynamic_cast<ImageView*>(button->ChildByTag(kTokenBadgeTag)) : nullptr;
}
