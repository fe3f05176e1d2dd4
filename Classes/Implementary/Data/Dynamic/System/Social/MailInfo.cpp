/*
 * Turns one mail into record fields and back, and works out what it shows, holds and pays. Lists
 * and free texts are encoded before they go into a field, and decoded each time they are asked
 * for. Until the mail is collected, its goods are computed from its lists, its reward or its
 * purchase. From then on, GetGoods reads the payment that KeepAsPaid wrote down. create_time
 * starts the expiry period, which RestartLife begins anew.
 */
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"

#include <algorithm>
#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/TextIds.h"
#include "Core/SafeBase64.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/Delivery.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"

namespace {

constexpr float kMinute = 60, kHour = 3600, kDay = 86400;

float Now() { return static_cast<float>(Clock::Get().Seconds()); }

// Also true for empty text, so the callers of DecodeText test for that first.
bool IsNumber(const std::string& text) { return text.find_first_not_of("0123456789") == std::string::npos; }

// Digits are a text's number and are looked up. Anything else goes through EncodeText's steps in
// reverse, '#' back to '_' before decoding, and may itself turn out to be such a number. Text that
// does not decode comes back empty.
std::string DecodeText(std::string stored) {
    if (IsNumber(stored)) return Texts().str(Utils::ToInt(stored));
    std::ranges::replace(stored, '#', '_');
    std::string text;
    if (!SafeBase64::Decode(stored, text)) return {};
    return IsNumber(text) ? Texts().str(Utils::ToInt(text)) : text;
}

std::string EncodeRows(const Utils::Rows<int>& rows) {
    return Utils::ToStringFromInt2dArray(rows, "<", ">", "|", "(", ")", "_");
}

Utils::Rows<int> DecodeRows(const std::string& stored, size_t width) {
    Utils::Rows<int> rows;
    Utils::SplitStringTo2dInt(stored, rows, "<", ">", "|", "(", ")", "_");
    // Dropping rows of another width lets callers index every column without a check.
    std::erase_if(rows, [width](const auto& row) { return row.size() != width; });
    return rows;
}

MailInfo::Pairs DecodePairs(const std::string& stored) {
    MailInfo::Pairs pairs;
    for (const auto& row : DecodeRows(stored, 2)) pairs.emplace_back(row[0], row[1]);
    return pairs;
}

using Goods = EasyRewards::CombineData;
// These numbers are stored.
enum PaidKind { kPaidGems, kPaidCoupons, kPaidCoins, kPaidProp, kPaidPurchase, kPaidThing };

}  // namespace

MailInfo::MailInfo() : create_time(Now()) {}

// One method serves both directions, which keeps the order of fields the same. Writing gives 6 + 8
// = 14 fields, and up to 17 with the optional ones at the end.
void MailInfo::Fields(RecordFields& fields) {
    fields.Int(purchase_id).Text(order_id).Flag(is_new).Flag(is_read).Flag(is_reward_got).Float(create_time);
    // The kind of a purchase follows from purchase_id. The eight fields that the other branch
    // wrote are skipped, to reach the seller behind them.
    if (fields.IsReading() && purchase_id != 0) {
        constexpr int kOthersFields = 8;
        kind = EMailType_Purchase;
        for (int field = 0; field < kOthersFields; ++field) fields.NextText();
    } else {
        fields.Enumerator(kind).Text(title).Text(content).Int(gems).Text(coins).Text(props).Int(mail_id).Text(
            rewards);
    }
    // The seller is also written whenever `paid` follows, even with its default value: the reader
    // of a purchase expects two seller fields first and would otherwise take `paid` for one of
    // them.
    if (purchase_id != 0 && (fields.IsReading() || seller != Seller() || !paid.empty()))
        fields.Int(seller.offer).Int(seller.life);
    if (fields.IsReading() || !paid.empty()) fields.Text(paid);
}

std::string MailInfo::EncodeText(const std::string& text) {
    std::string stored;
    SafeBase64::Encode(text, stored);
    std::ranges::replace(stored, '_', '#');
    return stored;
}

std::string MailInfo::EncodePairs(const Pairs& pairs) {
    Utils::Rows<int> rows;
    for (const auto& [id, amount] : pairs) rows.push_back({id, amount});
    return EncodeRows(rows);
}

// --- Texts

std::string MailInfo::GetMailTitleStr() const {
    // A purchase's mail is created without a title and borrows the name of its shop item.
    if (!title.empty()) return DecodeText(title);
    const PurchaseInfo* purchase = Purchases().GetPurchaseInfo(purchase_id);
    const ShopItemInfo* item = purchase ? purchase->GetShopItemInfo() : nullptr;
    return item ? item->static_shop_item()->name_str() : "";
}

std::string MailInfo::GetContentStr() const {
    constexpr EStringId kPurchaseArrived = 30643;
    if (kind == EMailType_Operation) return Texts().sign_str(Utils::ToInt(content), TakenList());
    if (!content.empty()) return DecodeText(content);
    return purchase_id != 0 ? Texts().str(kPurchaseArrived) : "";
}

// Zero amounts and props unknown to the list are left out; with nothing to name, the result is a
// lone slash.
std::string MailInfo::TakenList() const {
    constexpr EStringId kEntry = 30665, kGems = 30009;
    std::string list;
    const auto add = [&](const std::string& name, int amount) {
        if (amount > 0) list += "  " + Texts().sign2_str(kEntry, name, amount, "#1", "#2");
    };
    add(Texts().str(kGems), gems);
    add(Texts().str(TextId::kCoins), Utils::ToInt(coins));
    for (const auto& [id, count] : GetProps())
        if (const FunctionPropInfo* prop = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id))
            add(prop->GetPropName(), count);
    return list + "/";
}

// --- What it holds

// A purchase's mail counts as a reward even while the tables don't know its product: it must not expire
// unpaid.
bool MailInfo::IsRewardEmail() const {
    return kind == EMailType_Purchase || kind == EMailType_LocalReward || kind == EMailType_OperationReward;
}

RewardInfo* MailInfo::GetRewardInfo() const {
    if (kind == EMailType_LocalReward) return PlayerLists::GetRewardList()->reward(mail_id);
    const PurchaseInfo* purchase = Purchases().GetPurchaseInfo(purchase_id);
    return purchase ? purchase->GetRewardInfo() : nullptr;
}

MailInfo::Pairs MailInfo::GetCoins() const {
    // Operation mails store one plain number, which becomes the amount for city 0: 500 gives the
    // pair 0 and 500.
    return kind == EMailType_Operation ? Pairs{{0, Utils::ToInt(coins)}} : DecodePairs(coins);
}
MailInfo::Pairs MailInfo::GetProps() const { return DecodePairs(props); }
MailInfo::Pairs MailInfo::GetRewards() const { return DecodePairs(rewards); }

std::vector<EasyRewards::Data> MailInfo::GetItems() const {
    using EasyRewards::Data;
    std::vector<Data> items;
    if (const RewardInfo* reward = GetRewardInfo()) items.emplace_back(reward);
    if (purchase_id != 0) items.emplace_back(Data::Purchase, 1, purchase_id);
    if (gems > 0) items.emplace_back(Data::Gems, gems);
    for (const auto& [city, amount] : GetCoins()) items.emplace_back(Data::Coins, amount, city);
    for (const auto& [prop, count] : GetProps()) items.emplace_back(Data::Prop, count, prop);
    for (const auto& [reward, count] : GetRewards()) items.emplace_back(Data::Reward, count, reward);
    return items;
}

Goods MailInfo::GetGoods() const {
    if (paid.empty()) {
        // A purchase brings more than its row says: what an offer promised, or what a piggy bank holds.
        const PurchaseInfo* purchase = purchase_id != 0 ? Purchases().GetPurchaseInfo(purchase_id) : nullptr;
        return purchase ? Delivery::LatePayoutOf(*purchase, seller).goods : Goods(GetItems());
    }
    Goods goods;
    // Each row is kind, id and amount: 2, 3, 100 adds 100 coins for city 3. Props, purchases and
    // rewards that their lists don't know are skipped.
    for (const auto& row : DecodeRows(paid, 3)) {
        const int kind = row[0], id = row[1], amount = row[2];
        if (kind == kPaidGems) goods.gems = amount;
        if (kind == kPaidCoupons) goods.coupons = amount;
        if (kind == kPaidCoins) goods.coins.emplace_back(id, amount);
        if (kind == kPaidProp && PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id))
            goods.props.emplace_back(id, amount);
        if (kind == kPaidPurchase && Purchases().GetPurchaseInfo(id))
            goods.purchases.emplace_back(id, amount);
        if (const RewardInfo* reward =
                kind == kPaidThing ? PlayerLists::GetRewardList()->reward(id) : nullptr)
            goods.rewards.emplace_back(reward);
    }
    return goods;
}

void MailInfo::KeepAsPaid(const Goods& goods) {
    // Gems and coupons get a row even at zero, so `paid` is not empty after a collection and
    // GetGoods won't compute the goods again.
    Utils::Rows<int> rows{{kPaidGems, 0, goods.gems}, {kPaidCoupons, 0, goods.coupons}};
    for (const auto& [kind, amounts] :
         {std::pair{kPaidCoins, &goods.coins}, {kPaidProp, &goods.props}, {kPaidPurchase, &goods.purchases}})
        for (const auto& [id, amount] : *amounts) rows.push_back({kind, id, amount});
    // A reward takes one row each time it occurs; the amount of 1 fills the width that DecodeRows
    // demands, and GetGoods ignores it.
    for (const auto& reward : goods.rewards) rows.push_back({kPaidThing, reward->static_reward()->id(), 1});
    paid = EncodeRows(rows);
}

// --- Its life

void MailInfo::RestartLife() { create_time = Now(); }

float MailInfo::LeftSecs() const {
    // Subtracting the two times first leaves a small float to add the days to. With a limit of 30
    // days, a mail 10 days old has 20 * 86400 = 1728000 seconds left.
    return create_time - Now() + static_cast<float>(ConstantValue(ConstantId::kMailLifeDays)) * kDay;
}

std::string MailInfo::GetCurLeftTimeStr() const {
    const float left = std::max(LeftSecs(), 0.f);
    const auto [unit, name] = left < kHour  ? std::pair{kMinute, TextId::kMinutesSign}
                              : left < kDay ? std::pair{kHour, TextId::kHoursSign}
                                            : std::pair{kDay, TextId::kDaysSign};
    // The cast rounds down: 5400 seconds are 1.5 hours and show as 1, and less than a minute shows
    // as 0.
    return std::to_string(static_cast<int>(left / unit)) + Texts().str(name);
}
