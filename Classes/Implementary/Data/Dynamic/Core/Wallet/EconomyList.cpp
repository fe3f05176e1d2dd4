// The balances, how they are stored, and every way in which they change.
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"

#include <algorithm>
#include <cstdint>

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(EconomyList)

namespace {

struct Currency {
    ERecordId record;
    int most;  // grants fill the balance up to this
};
// Indexed by EWealthType: a currency that is added or moved there needs its entry at the same
// place here, or balances go to the wrong record.
constexpr Currency kCurrencies[] = {{6, 99'999'999}, {7, 999'999}, {8, 9'999'999}, {137, 9'999'999}};

// How much of a grant fits in below the limit. A balance above the limit isn't lowered.
int Fitting(int amount, int held, EWealthType wealth, bool is_paid) {
    // With a limit of 999'999 and 999'990 held, a grant of 50 adds 9. For paid goods the limit is
    // the largest int, so they may pass the currency's limit but can't overflow. The difference
    // needs 64 bits because `held` can be negative. A negative grant adds nothing.
    const int most = is_paid ? std::numeric_limits<int>::max() : kCurrencies[wealth].most;
    return static_cast<int>(std::clamp<int64_t>(int64_t{most} - held, 0, std::max(amount, 0)));
}

}  // namespace

// --- Records

void EconomyList::ReadRecordUserEconomy() {
    const bool is_dev = UserInfo::SharedUserInfo()->is_dev_;
    bool store = false;
    for (EWealthType wealth : kWealthTypes) {
        int& held = held_[wealth];
        // Only coins start with an amount if there is no record yet.
        const int fallback = wealth == kWealthCoin ? GetUserCoinDefault() : 0;
        held = Records().GetIntRecord(kCurrencies[wealth].record, fallback);
        // With is_dev_ set, coins and gems may stay below 0; otherwise a negative balance is read
        // as 0.
        const bool may_owe = is_dev && (wealth == kWealthCoin || wealth == kWealthGem);
        if (held < 0 && !may_owe) held = 0;
        // A corrected balance is 0 as well, so this also gets the correction written back.
        store |= held == 0;
    }
    // Must come before the save below, which does nothing while is_read_ is false.
    is_read_ = true;
    on_coin_change_ = nullptr;  // Held() then enters the shown city anew: the stored coins may be another's
    if (store) SaveRecordUserEconomy(false);
}

void EconomyList::SaveRecordUserEconomy(bool at_once) {
    // Before the records are read, held_ isn't the player's balance, and writing it would
    // overwrite the stored one.
    if (!is_read_) return;
    const Settings::Batch together;
    for (EWealthType wealth : kWealthTypes)
        Records().SetIntRecord(kCurrencies[wealth].record, held_[wealth], at_once);
}

// Reads the record and not held_, so CheckUserGemNeedDiscover compares with what is stored.
int EconomyList::GetRecordUserEconomy(EWealthType wealth) {
    return Records().GetIntRecord(kCurrencies[wealth].record, wealth == kWealthCoin ? 100 : 0);
}

bool EconomyList::CheckUserGemNeedDiscover(int gems) { return gems != GetRecordUserEconomy(kWealthGem); }

int EconomyList::GetUserCoinDefault() {
    return ChannelInterface::SharedChannelInterface()->IsChinaChannel() ? 200 : 100;
}

// The access to the balances for grants and payments. It reads the records on first use and, while
// no callback is set, enters the shown city. ReadRecordUserEconomy and AddCoins drop the callback
// to bring this about. Without a shown city, the balances are returned as they are.
WealthPackage& EconomyList::Held() {
    if (!is_read_) ReadRecordUserEconomy();
    if (!on_coin_change_)
        if (MapInfo* shown = PlayerLists::GetMapList()->GetCurMap()) shown->EnterMap();
    return held_;
}

// --- The city shown

void EconomyList::UpdateUserCoin(int coins, std::function<void(int)> on_change) {
    // The records must be read before `coins` is set, since a later read would replace it and drop
    // the callback. Held() isn't used for this: it could enter the city from here, while
    // on_coin_change_ is still empty.
    if (!is_read_) ReadRecordUserEconomy();
    held_.coins = coins;
    on_coin_change_ = std::move(on_change);
}

void EconomyList::HandleUserCoinChangeFunc() {
    if (on_coin_change_) on_coin_change_(held_.coins);
}

// --- Grants

bool EconomyList::IsFull(EWealthType wealth) { return Held()[wealth] >= kCurrencies[wealth].most; }

// Returns what was really added, which near the limit is less than `amount`. Saving is left to the
// caller.
int EconomyList::Add(EWealthType wealth, int amount, bool is_paid) {
    int& held = Held()[wealth];
    const int added = Fitting(amount, held, wealth, is_paid);
    held += added;
    return added;
}

// Coins go to the wallet, unless `to_city_store` is set and `city` isn't the one shown: then they
// go to that city's own store, and the limit applies to its balance. With `to_city_store` but no
// city, nothing is given. The result is what fitted in.
int EconomyList::AddCoins(int coins, MapInfo* city, bool to_city_store, bool is_paid) {
    if (coins <= 0) return 0;
    if (!to_city_store || (city && PlayerLists::GetMapList()->IsInCurMap(city))) {
        const int added = Add(kWealthCoin, coins, is_paid);
        HandleUserCoinChangeFunc();
        return added;
    }
    if (!city) return 0;
    const int added = Fitting(coins, city->GetMapCoin(), kWealthCoin, is_paid);
    city->ResetMapCoin(added);
    // The wallet may still hold this city's old balance, and must not write it back.
    on_coin_change_ = nullptr;
    return added;
}

WealthPackage EconomyList::Produce(const WealthPackage& grant, MapInfo* city, bool to_city_store,
                                   bool is_paid) {
    const Settings::Batch together;
    WealthPackage added;
    // Coins come first: if AddCoins drops the callback, the next Add goes through Held(), which
    // enters the shown city again before the wallet is saved.
    added.coins = AddCoins(grant.coins, city, to_city_store, is_paid);
    for (EWealthType wealth : {kWealthGem, kWealthCrystal, kWealthCostumeCoupon})
        added[wealth] = Add(wealth, grant[wealth], is_paid);
    SaveRecordUserEconomy(false);
    return added;
}

WealthPackage EconomyList::EconomyProduce(EGameEconomyId id) {
    if (!GetEconomyInfo(id)) LogFault("EconomyProduce: there is no economy %d", id);
    // The coins are meant for the last city, so they reach the wallet only if that city is the one
    // shown.
    return Produce(GetEconomyProducePackage(id), PlayerLists::GetMapList()->GetLastMap(), true, false);
}

void EconomyList::EconomyForceProduce(const WealthPackage& grant, bool to_city_store, bool is_paid) {
    MapInfo* city = PlayerLists::GetMapList()->map(grant.map_id);
    // A map_id of an unknown or closed city sends the coins to the last city.
    if (!city || !city->is_open) city = PlayerLists::GetMapList()->GetLastMap();
    Produce(grant, city, to_city_store, is_paid);
}

// --- Payments

bool EconomyList::Covers(const WealthPackage& cost) {
    const WealthPackage& held = Held();
    return std::ranges::all_of(
        kWealthTypes, [&](EWealthType wealth) { return cost[wealth] <= 0 || held[wealth] >= cost[wealth]; });
}

// `taken` gets the change of each balance, so its amounts are 0 or negative; currencies without a
// cost keep what it held before. No more is taken than is there: with 30 held and a cost of 50, it
// is -30 and 0 remains. A balance below 0 is left alone.
void EconomyList::Take(const WealthPackage& cost, bool at_once, WealthPackage& taken) {
    const Settings::Batch together;
    WealthPackage& held = Held();
    for (EWealthType wealth : kWealthTypes) {
        if (cost[wealth] <= 0) continue;
        taken[wealth] = -std::clamp(held[wealth], 0, cost[wealth]);
        held[wealth] += taken[wealth];
    }
    if (cost.coins > 0) HandleUserCoinChangeFunc();
    SaveRecordUserEconomy(at_once);
}

bool EconomyList::EconomyConsume(EGameEconomyId id, WealthPackage& taken) {
    if (!GetEconomyInfo(id)) {
        LogFault("EconomyConsume: there is no economy %d", id);
        return false;
    }
    const WealthPackage cost = GetEconomyConsumePackage(id);
    // Checked for all currencies before the first is touched, so a refused payment takes nothing.
    if (!Covers(cost)) return false;
    Take(cost, false, taken);
    return true;
}

bool EconomyList::ConsumeFor(EWealthType wealth, EGameEconomyId id, int count, WealthPackage& taken) {
    const EconomyInfo* price = GetEconomyInfo(id);
    if (!price) {
        LogFault("EconomyConsumeFor: there is no economy %d", id);
        return false;
    }
    // Price times count may not fit into an int. A total that passes the check below is at most
    // the balance, which is an int, so the later cast loses nothing.
    const int64_t total = int64_t{price->GetConsume(wealth)} * count;
    // A total of 0 is accepted for coins and crystals, but refused for gems and costume coupons.
    // Crystals need this, because GetConsume gives 0 for them. A negative total is refused for
    // each currency.
    const bool may_be_free = wealth == kWealthCoin || wealth == kWealthCrystal;
    if (total < (may_be_free ? 0 : 1) || Held()[wealth] < total) return false;
    WealthPackage cost;
    cost[wealth] = static_cast<int>(total);
    Take(cost, false, taken);
    return true;
}

bool EconomyList::EconomyConsumeForCoin(EGameEconomyId id, int count, WealthPackage& taken) {
    return ConsumeFor(kWealthCoin, id, count, taken);
}
bool EconomyList::EconomyConsumeForGem(EGameEconomyId id, int count, WealthPackage& taken) {
    return ConsumeFor(kWealthGem, id, count, taken);
}
bool EconomyList::EconomyConsumeForCrystal(EGameEconomyId id, int count, WealthPackage& taken) {
    return ConsumeFor(kWealthCrystal, id, count, taken);
}
bool EconomyList::EconomyConsumeFoCostumeCoupon(EGameEconomyId id, int count, WealthPackage& taken) {
    return ConsumeFor(kWealthCostumeCoupon, id, count, taken);
}

bool EconomyList::EconomyForceConsume(const WealthPackage& cost, bool at_once) {
    // Only coins and gems are checked and taken; crystals and costume coupons in `cost` are
    // ignored.
    if (!Covers({.coins = cost.coins, .gems = cost.gems})) return false;
    EconomyForceConsumeWithoutCheck(cost, at_once);
    return true;
}

void EconomyList::EconomyForceConsumeWithoutCheck(const WealthPackage& cost, bool at_once) {
    WealthPackage taken;
    // Can take less than the cost, because Take stops at a balance of 0.
    if (cost.coins > 0 || cost.gems > 0) Take({.coins = cost.coins, .gems = cost.gems}, at_once, taken);
}

// --- Plain changes

void EconomyList::SetCoin(int coins) {
    const Settings::Batch together;
    // Sets the balance as it is: the limits in kCurrencies apply to grants, not here.
    Held().coins = coins;
    HandleUserCoinChangeFunc();
    SaveRecordUserEconomy(false);
}

void EconomyList::AddCoin(int coins) { SetCoin(Utils::ToAmount(int64_t{coin()} + coins)); }
void EconomyList::ResetUserCoin() { SetCoin(GetUserCoinDefault()); }

// Needs no callback, unlike AddCoin: on_coin_change_ is only told about coins.
void EconomyList::AddGem(int gems) { RecoverGem(Utils::ToAmount(int64_t{gem()} + gems)); }
void EconomyList::ResetUserGem() { RecoverGem(0); }

// Unlike SetCoin, this doesn't call on_coin_change_, so whoever registered it isn't told about the
// new amount.
void EconomyList::RecoverCoin(int coins) {
    Held().coins = coins;
    SaveRecordUserEconomy(false);
}
void EconomyList::RecoverGem(int gems) {
    Held().gems = gems;
    SaveRecordUserEconomy(false);
}
void EconomyList::ResetUserCrystal() {
    Held().crystals = 0;
    // Writes the other balances along with the crystals, as a save covers each currency in
    // kWealthTypes.
    SaveRecordUserEconomy(false);
}
