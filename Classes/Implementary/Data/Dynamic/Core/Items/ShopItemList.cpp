/*
 * Owns the shop items and decides how each is paid for, unlocked and remembered. `unlocked_ids_`
 * and `stacks_` hold the lasting state, and `items_` holds the state in play, which Reset rebuilds
 * from the table and those two. The unlocking methods that cost something take the payment first
 * and change the item only if it succeeds. Unlocks for good then go into the record; those for the
 * current run stay out of it, so that Reset or ResetTempUnlock can take them back.
 */
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(ShopItemList)

namespace {

// The values of `limit_type` in the shop table, which decide in Unlock what a payment brings and
// whether it is remembered.
enum ELimitType { kForGood = 1, kForThisRun = 2, kPaidEachTime = 3 };

// Takes the price `times` times in the given currency. What was taken isn't passed on; callers
// learn only whether it worked.
bool Pay(EWealthType wealth, EGameEconomyId price, int times) {
    EconomyList& wallet = Wallet();
    WealthPackage taken;
    switch (wealth) {
        case kWealthCoin:
            return wallet.EconomyConsumeForCoin(price, times, taken);
        case kWealthGem:
            return wallet.EconomyConsumeForGem(price, times, taken);
        case kWealthCrystal:
            return wallet.EconomyConsumeForCrystal(price, times, taken);
        case kWealthCostumeCoupon:
            return wallet.EconomyConsumeFoCostumeCoupon(price, times, taken);
    }
    // No other kind of wealth can buy items, so the purchase fails with nothing taken.
    return false;
}

bool PayAsListed(EGameEconomyId price) {
    // Here the price itself settles the currency, which Pay is told by its caller.
    WealthPackage taken;
    return Wallet().EconomyConsume(price, taken);
}

// Items of the sources 7 to 12 come as a part of something else: nothing to pay.
bool PayBySource(const StaticShopItem& row, int num) {
    const int source = row.unlock_type();
    // `num` becomes the number of times the price is taken: 3 items cost three times the price.
    if (source == 1) return Pay(kWealthCoin, row.economy_id(), num);
    if (source == 2) return Pay(kWealthGem, row.economy_id(), num);
    // Source 0 is free too. Other sources, such as 3, are refused, and the item stays as it was.
    return source == 0 || (source >= 7 && source <= 12);
}

}  // namespace

void ShopItemList::Initialize() {
    Clear();
    // Records are read after Clear, which empties `unlocked_ids_` and `stacks_`, and before Reset,
    // which applies them to the items.
    ReadRecords();
    ReadItemStack();
    for (const auto& [id, row] : StaticShopTbl::SharedStaticShopTbl()->static_shop_tbl())
        items_.Put(id, Make<ShopItemInfo>(row.get()));
    Reset();
    Logger::Dev("ShopItemList", "----cpp-----ShopItemList::Initialize");
}

void ShopItemList::Clear() {
    items_.Clear();
    unlocked_ids_.clear();
    stacks_.clear();
}

void ShopItemList::Reset() {
    // Every item first returns to its state from the table, then the recorded unlocks and stacks
    // go on top. The other way round, this loop would wipe them out.
    for (const auto& [id, item] : items_) item->Reset();
    for (const int id : unlocked_ids_)
        if (ShopItemInfo* item = items_.Find(id)) item->SetUnlocked(true);
    for (const auto& [id, num] : stacks_)
        if (ShopItemInfo* item = items_.Find(id)) item->SetStack(num);
}

// --- Items

ShopItemInfo* ShopItemList::Item(EShopItemId id, const char* caller) const {
    ShopItemInfo* item = items_.Find(id);
    // `caller` only serves the log, to tell which method got the unknown id.
    if (!item) LogFault("ShopItemList %s: no shop item %d", caller, id);
    return item;
}

ShopItemInfo* ShopItemList::shopitem_info_for_index(int index) const {
    // `index` is a position in `items_`, not an item id.
    if (index >= 0 && index < static_cast<int>(items_.size())) return (items_.begin() + index)->second;
    LogFault("shopitem_info_for_index: asked for item %d of %zu", index, items_.size());
    return nullptr;
}

template <class Check>
void ShopItemList::Collect(EGameObjectType type, std::vector<ShopItemInfo*>& out, Check check) const {
    // Matches are appended and `out` isn't cleared, so one vector can gather several types; a
    // caller that wants a single type must pass an empty one.
    for (const auto& [id, item] : items_)
        if (item->static_shop_item()->object_type() == type && check(*item)) out.push_back(item);
}
void ShopItemList::GetObjShopItems(EGameObjectType type, std::vector<ShopItemInfo*>& out) const {
    Collect(type, out, [](const ShopItemInfo&) { return true; });
}
void ShopItemList::GetObjUnlockShopItems(EGameObjectType type, std::vector<ShopItemInfo*>& out) const {
    Collect(type, out, [](const ShopItemInfo& item) { return item.is_unlocked(); });
}
void ShopItemList::GetObjStackShopItems(EGameObjectType type, std::vector<ShopItemInfo*>& out) const {
    Collect(type, out, [](const ShopItemInfo& item) { return item.HasStack(); });
}
ShopItemInfo* ShopItemList::GetObjLockShopItem(EGameObjectType type) const {
    std::vector<ShopItemInfo*> locked;
    Collect(type, locked, [](const ShopItemInfo& item) { return !item.is_unlocked(); });
    // The first in the order of `items_`; null when all of the type are unlocked.
    return locked.empty() ? nullptr : locked.front();
}
int ShopItemList::GetUnlockShopItemNum(EGameObjectType type) const {
    std::vector<ShopItemInfo*> unlocked;
    GetObjUnlockShopItems(type, unlocked);
    return static_cast<int>(unlocked.size());
}

// --- Unlocking

bool ShopItemList::IsLock(EShopItemId id) const {
    const ShopItemInfo* item = Item(id, "IsLock");
    // An unknown id counts as locked.
    return !item || !item->is_unlocked();
}

void ShopItemList::UnlockForGood(ShopItemInfo& item, int num) {
    // Unlock also returns true when only the stack grew. UpdateRecord is then called for an id
    // that it may already hold, and doesn't add it twice.
    if (item.Unlock(num)) UpdateRecord(item.static_shop_item()->id());
}

bool ShopItemList::Unlock(EShopItemId id, int num) {
    ShopItemInfo* item = Item(id, "Unlock");
    // With `num` 0 only the unlocking is wanted, so an item already unlocked is turned down before
    // anything is paid.
    if (!item || (num == 0 && item->is_unlocked())) return false;
    const StaticShopItem& row = *item->static_shop_item();
    // Spans the payment and what it buys, so that the saves of both belong to one batch.
    const Settings::Batch together;
    switch (row.limit_type()) {
        case kPaidEachTime:
            // The item itself isn't touched: true means only that the price was paid, and the next
            // call pays again.
            return PayAsListed(row.economy_id());
        case kForThisRun:
            if (!PayAsListed(row.economy_id())) return false;
            // Without UpdateRecord the unlocking isn't remembered, and ResetTempUnlock ends it.
            item->Unlock(num);
            return true;
        case kForGood:
            if (!PayBySource(row, num)) return false;
            UnlockForGood(*item, num);
            return true;
    }
    return false;
}

bool ShopItemList::UnlockFor(EWealthType wealth, EShopItemId id, int num, int times) {
    ShopItemInfo* item = Item(id, "UnlockFor...");
    // A full stack is refused before the payment, so the player doesn't pay for items that can't
    // be added.
    if (!item || (num == 0 && item->is_unlocked()) || item->IsStackMax()) return false;
    const Settings::Batch together;
    // `times` is separate from `num`: with 5 and 1, five items are had for a single price.
    if (!Pay(wealth, item->static_shop_item()->economy_id(), times)) return false;
    UnlockForGood(*item, num);
    return true;
}

bool ShopItemList::PayToCollect(EWealthType wealth, const ShopItemInfo* item) {
    constexpr int kForGems = 2;
    // 2 is the unlock type that PayBySource charges in gems. Only such items can be collected, for
    // gems or for costume coupons; other kinds of wealth return false.
    if (!item || item->static_shop_item()->unlock_type() != kForGems) return false;
    const int id = item->static_shop_item()->id();
    if (wealth == kWealthGem) return UnlockForGem(id, 1, false);
    return wealth == kWealthCostumeCoupon && UnlockForCostumeCoupon(id, 1, false);
}

bool ShopItemList::ForceUnlock(EShopItemId id, bool record) {
    ShopItemInfo* item = Item(id, "ForceUnlock");
    const Settings::Batch together;
    // Takes no payment. One is added to the stack even if the item was unlocked before; false
    // means that it was unlocked and its stack was full.
    if (!item || !item->Unlock(1)) return false;
    // Without a record the unlocking lasts only until the next Reset, though the grown stack has
    // been saved by the item.
    if (record) UpdateRecord(id);
    return true;
}

void ShopItemList::Relock(EShopItemId id) {
    // Only the unlocking is taken back; the stack stays.
    if (ShopItemInfo* item = Item(id, "Relock")) item->SetUnlocked(false);
    RemoveRecord(id);
}

void ShopItemList::ResetTempUnlock() {
    for (const auto& [id, item] : items_)
        if (item->static_shop_item()->limit_type() == kForThisRun) item->SetUnlocked(false);
}

bool ShopItemList::IsRecordExistId(EShopItemId id) const {
    return Utils::ExistVectorElement(unlocked_ids_, id);
}
void ShopItemList::UpdateRecord(EShopItemId id) {
    if (!IsRecordExistId(id)) unlocked_ids_.push_back(id);
    // Saves even when the id was there already, while RemoveRecord saves only if it has removed
    // something.
    SaveRecords();
}
void ShopItemList::RemoveRecord(EShopItemId id) {
    if (Utils::RemoveVectorElement(unlocked_ids_, id)) SaveRecords();
}

void ShopItemList::CollectItemLevelUpFeature(const ShopItemInfo* item, int value) {
    // 0 is a food, 1 a machine and -1 any other item. `item` must not be null.
    const int kind = item->IsObjBaseFood() ? 0 : item->IsObjMachine() ? 1 : -1;
    Growth().Report(FeatureId::kItemLevelUp, {{ParamId::kShopItem, item->static_shop_item()->id()},
                                              {ParamId::kShopItemKind, kind},
                                              {ParamId::kShopItemLevel, value}});
}
