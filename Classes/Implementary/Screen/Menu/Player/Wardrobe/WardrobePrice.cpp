/*
 * Works out what a shop item costs and draws the cost on a button. The constructor settles on one
 * currency, Show paints its picture and number, and HasUseForCoupons applies the same rule to the
 * player's clothes, so prices and the coupon shop's button agree.
 */
#include "Implementary/Screen/Menu/Player/Wardrobe/WardrobePrice.h"

#include <algorithm>

#include "Core/Names/PictureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

WardrobePrice::WardrobePrice(const ShopItemInfo* item) {
    const EconomyInfo* price = item ? item->GetEconomyInfo() : nullptr;
    if (!price) return;
    // Coupons win if both prices exist: 20 coupons and 300 gems give 20 coupons. Without an item
    // or its price, the early return leaves the amount at 0.
    in_coupons = price->GetConsume(kWealthCostumeCoupon) > 0;
    amount = price->GetConsume(in_coupons ? kWealthCostumeCoupon : kWealthGem);
}

void WardrobePrice::Show(Node* button, std::string_view text) const {
    ViewImages::RefreshImageResId(Find<ImageView>(button, "Image_gem"),
                                  in_coupons ? PictureId::kCoupon : PictureId::kGemItem);
    ViewTexts::SetText(Find<Text>(button, text), std::to_string(amount));
}

bool HasUseForCoupons() {
    return std::ranges::any_of(Clothes().role_cloth_infos(), [](const auto& entry) {
        const RoleClothInfo& cloth = *entry.second;
        const RoleInfo* guest = cloth.GetRoleInfo();
        // The guest is tested for null before it is asked anything, and the price is worked out
        // last, only for clothes that pass the other tests.
        return !cloth.is_status_purchase() && cloth.IsShowCloth() && guest && guest->IsOpenDressUp() &&
               guest->IsPurchase() && WardrobePrice(cloth.GetShopItemInfo()).in_coupons;
    });
}
