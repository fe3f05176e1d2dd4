// What a product costs, as numbers and as the shops show it.
#include <cmath>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// Works out what a product costs from two sources, the local price set on the product and the
// price in its table row. IsExsitLocalPrice makes the choice for the numbers: the local price
// counts only outside China and only above zero. The functions for cents and texts build on those
// numbers, so a change to that choice reaches the shops' texts as well as the reported amounts.
// Texts of discounts come from the table row alone and depend on the player's language instead of
// the channel.
bool SpeaksChinese() { return UserInfo::SharedUserInfo()->GetCurLangue() == 1; }
// Rounds to the nearest cent, since a float can't hold a price such as 4.99 exactly and a plain
// cast could lose a cent.
int Cents(float price) { return static_cast<int>(std::lround(price * 100)); }
std::string WithCurrency(const std::string& price) { return Purchases().GetCurrenyCode() + " " + price; }
// A discount of 30 leaves 70 percent of the price, which is 7 tenths.
std::string TenthsLeft(int discount) { return Utils::ToText(static_cast<float>(100 - discount) / 10.f); }

}  // namespace

void PurchaseInfo::SetLocalPrice(float price, bool save) {
    // SavePurchaseInfos writes all products at once, so a caller that sets many prices can pass
    // false and store them together at the end.
    local_price_ = price;
    if (save) Purchases().SavePurchaseInfos();
}

bool PurchaseInfo::IsExsitLocalPrice() const { return !Channel().IsChinaChannel() && local_price_ > 0; }
float PurchaseInfo::GetPurchasePrice() const { return IsExsitLocalPrice() ? local_price_ : row_->price(); }
int PurchaseInfo::GetPurchaseLocalPrice() const {
    return IsExsitLocalPrice() ? static_cast<int>(std::lround(local_price_)) : 0;
}
int PurchaseInfo::GetPruchasePriceCents() const { return Cents(GetPurchasePrice()); }
int PurchaseInfo::GetStaticPruchasePriceCents() const { return Cents(row_->price()); }

float PurchaseInfo::GetPurchaseOldPrice() const {
    // The table's old price is used as it is when there is nothing to scale by; the second test
    // also keeps the division below from dividing by zero.
    if (!IsExsitLocalPrice() || row_->price() <= 0) return row_->old_price();
    constexpr float kLostInRounding = 0.01f;  // or 4.99 would become 4.98
    // Scales the table's old price by the ratio of local to table price: 6 locally against 5 in
    // the table turns an old price of 10 into 12.
    return std::trunc(local_price_ / row_->price() * row_->old_price() * 100 + kLostInRounding) / 100;
}

float PurchaseInfo::GetPurchaseChinaOldPrice() const {
    const int discount = row_->discounts();
    // A discount of 100 or more counts as none here, which keeps the divisor above zero.
    const float left = discount >= 100 ? 1 : static_cast<float>(100 - discount) / 100.f;
    // A price of 30.25 with a discount of 50 gives 60.5, which is cut to 60.
    return std::trunc(GetPurchasePrice() / left);
}

// --- Texts

// In China the symbol of the currency is a picture, for which the blanks leave room.
std::string PurchaseInfo::GetPruchasePriceStr() const {
    return Channel().IsChinaChannel() ? "   " + Utils::ToText(row_->price())
                                      : WithCurrency(GetChinaPruchasePriceStr());
}
std::string PurchaseInfo::GetChinaPruchasePriceStr() const {
    return Utils::toStringFromFloat(GetPurchasePrice(), false);
}

std::string PurchaseInfo::GetPruchaseOldPriceStr(bool cut) const {
    // The two branches use different sources: the discount in China, the table's old price
    // elsewhere. The parameter `cut` matters only outside China.
    return Channel().IsChinaChannel() ? Utils::ToText(GetPurchaseChinaOldPrice())
                                      : WithCurrency(Utils::toStringFromFloat(GetPurchaseOldPrice(), cut));
}

std::string PurchaseInfo::GetPruchaseDiscountStr() const {
    const int discount = row_->discounts();
    if (discount == 100) return {};
    return SpeaksChinese()
               ? GameStringTbl::SharedGameStringTbl()->sign_str(TextId::kTenthsOfPrice, TenthsLeft(discount))
               : "-" + std::to_string(discount) + "%";
}

std::string PurchaseInfo::GetPruchaseDiscountStrNum(bool plain) const {
    const int discount = row_->discounts();
    // The empty text stands for 0 here, but for 100 in GetPruchaseDiscountStr, so the two can't
    // replace each other.
    if (discount == 0) return {};
    // A plain 30 still keeps its minus sign: "-30" instead of "-30%".
    if (!SpeaksChinese()) return "-" + std::to_string(discount) + (plain ? "" : "%");
    return plain
               ? TenthsLeft(discount)
               : GameStringTbl::SharedGameStringTbl()->sign_str(TextId::kTenthsOfPrice, TenthsLeft(discount));
}
