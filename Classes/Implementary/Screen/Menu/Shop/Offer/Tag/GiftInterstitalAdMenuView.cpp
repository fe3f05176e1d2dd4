/*
 * Offers two packs side by side, either of which ends the ads. OfferView sells them, while this
 * view sends its own opening report, picks pictures by language and says so when the ads have
 * stopped. IsBought ties the two cards together.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Tag/GiftInterstitalAdMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"

REGISTER_VIEW(GiftInterstitalAdMenuView)

bool GiftInterstitalAdMenuView::EnterGiftMenu(GiftInfo* gift, Callback on_close, bool by_player) {
    // The gift is tested before its two purchases are read. If either purchase is null, the offer
    // doesn't open.
    if (!gift ||
        !OpenOffer("EnterGiftMenu", {nullptr, gift, on_close, by_player},
                   {.purchases = {gift->GetStrategyGiftPurchase(0, 2), gift->GetStrategyGiftPurchase(1, 2)},
                    .bought = Offer::Again,
                    .closes = false,
                    .strategies = {StrategyId::kNoAdsGift},
                    .reports_opening = false,
                    .end_report = Offer::None}))
        return false;
    // Takes the place of the opening report switched off above, and is sent only once the offer
    // has really opened. 0 means opened by the player, 1 opened otherwise.
    Growth().Report(FeatureId::kNoAdsGiftPop, {{ParamId::kOpenedBy, by_player ? 0 : 1}});
    return true;
}

void GiftInterstitalAdMenuView::Dress() {
    constexpr int kSign = 24002, kWordlessSign = 24003, kCheeringHost = 20266, kCheeringHostInChina = 20267,
                  kChinese = 1;
    RefreshNpcImg(Find<ImageView>(mask(), "Image_npc"), kCheeringHost, kCheeringHostInChina);
    // Players with Chinese set get the sign without words, on both cards.
    for (int slot = 0; slot < slots(); ++slot)
        RefreshImageResId(Find<ImageView>(card(slot), "Image_icon"),
                          User().GetCurLangue() == kChinese ? kWordlessSign : kSign);
}

// Either pack stops the ads, so both count as bought.
bool GiftInterstitalAdMenuView::IsBought(int) const {
    // The slot is ignored: with two cards this asks for slots 0 and 1. The calls must name
    // OfferView, or the method would call itself without end.
    return OfferView::IsBought(0) || OfferView::IsBought(slots() - 1);
}

void GiftInterstitalAdMenuView::Delivered(int slot) {
    // The base refills the cards first, then the message appears; the offer stays open, since
    // `closes` is false.
    OfferView::Delivered(slot);
    EconomyScreens::Say(TextId::kNoMoreAds);
}

bool OpenNoAdsGift(GiftInfo* gift, bool by_player, Callback closed) {
    GiftInterstitalAdMenuView* view = Views().GetGiftInterstitalAdMenuView();
    return view && view->EnterGiftMenu(gift, std::move(closed), by_player);
}
