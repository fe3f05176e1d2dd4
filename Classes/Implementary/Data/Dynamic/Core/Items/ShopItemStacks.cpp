// Changes how many of each item the player holds, and stores these numbers and the unlocked items.
#include <algorithm>

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Log.h"

namespace {

// Reads rows of an id and a count. A row with an id alone is skipped, and if an id comes twice,
// the later count wins.
std::map<int, int> StacksIn(const std::string& record) {
    std::map<int, int> stacks;
    RecordFields::ReadRows(record, [&stacks](RecordFields& row) {
        const int id = row.NextInt();
        if (row.HasMore()) stacks[id] = row.NextInt();
    });
    return stacks;
}

}  // namespace

int ShopItemList::GetItemStack(EShopItemId id) const {
    const auto at = stacks_.find(id);
    return at == stacks_.end() ? 0 : at->second;
}

void ShopItemList::UpdateItemStack(const ShopItemInfo* item) {
    const int id = item->static_shop_item()->id();
    if (item->HasStack() || !IsItemStackExistId(id))
        stacks_[id] = item->stack();
    else
        stacks_.erase(id);
}

// The common last step after a change to one item. ConsumeItemsStack calls the two halves itself,
// so that a whole list costs one write.
void ShopItemList::StoreStack(const ShopItemInfo* item) {
    UpdateItemStack(item);
    SaveItemStack();
}

bool ShopItemList::AddStackOnly(EShopItemId id, int num, bool is_paid) {
    ShopItemInfo* item = Item(id, "AddStackOnly");
    if (!item || !item->AddStack(num, is_paid)) return false;
    StoreStack(item);
    return true;
}

bool ShopItemList::ConsumeStack(EShopItemId id, int num) {
    // An unknown id arrives in the other overload as null, which returns false there.
    return ConsumeStack(Item(id, "ConsumeStack"), num);
}
bool ShopItemList::ConsumeStack(ShopItemInfo* item, int num) {
    if (!item || !item->ConsumeStack(num)) return false;
    StoreStack(item);
    return true;
}

// Works in two passes, so that a shortage found late in the list leaves the earlier items
// untouched.
bool ShopItemList::ConsumeItemsStack(const std::vector<GameItemInfo>& items) {
    std::map<ShopItemInfo*, int> wanted;  // an item may be listed twice
    for (const GameItemInfo& entry : items) {
        if (!entry.item) {
            LogFault("ConsumeItemsStack: an entry without an item");
            return false;
        }
        // Compares the stack with the running sum for this item, not with the single entry. With 3
        // held and two entries of 2, the first passes (2) and the second fails (4), though each
        // alone would fit.
        if (entry.item->stack() < (wanted[entry.item] += entry.num)) return false;
    }
    for (const auto& [item, num] : wanted) {
        // The sums were checked above, so the result isn't looked at again.
        item->ConsumeStack(num);
        UpdateItemStack(item);
    }
    SaveItemStack();
    return true;
}

void ShopItemList::RecoverStack(EShopItemId id, int num) {
    ShopItemInfo* item = Item(id, "RecoverStack");
    // A negative number would take items away, so it is refused before anything is changed or
    // saved.
    if (!item || num < 0) return;
    item->RecoverStack(num);
    StoreStack(item);
}

void ShopItemList::ResetStack(EShopItemId id) {
    if (ShopItemInfo* item = Item(id, "ResetStack"); item && item->ResetStack()) StoreStack(item);
}

void ShopItemList::RemoveItemStack(EShopItemId id) {
    // Drops the noted number and leaves the ShopItemInfo's own stack as it is. Without an entry
    // there is nothing to write.
    if (stacks_.erase(id) != 0) SaveItemStack();
}

// --- Records. A cleared list has no items and saves nothing: the records may already be another save's.

void ShopItemList::SaveRecords() const {
    if (items_.empty()) return;
    Records().SetStringRecord(RecordId::kUnlockedShopItems, Utils::ToStringFromIntArray(unlocked_ids_));
}

// Some old saves hold rows that begin with the id, instead of a list of ids.
void ShopItemList::ReadRecords() {
    // The row branch below appends, so a second read would double the ids without this.
    unlocked_ids_.clear();
    const std::string text = Records().GetStringRecord(RecordId::kUnlockedShopItems);
    // A bracket marks the row format, of which the first number in each row is kept.
    if (text.find('[') == std::string::npos)
        Utils::SplitStringToInt(text, unlocked_ids_);
    else
        RecordFields::ReadRows(text, [this](RecordFields& row) { unlocked_ids_.push_back(row.NextInt()); });
}

void ShopItemList::SaveItemStack() const {
    if (items_.empty()) return;
    Records().SetStringRecord(RecordId::kShopItemStack,
                              RecordFields::WriteRows(stacks_, [](RecordFields& fields, const auto& stack) {
                                  fields.AddInt(stack.first).AddInt(stack.second);
                              }));
}

void ShopItemList::ReadItemStack() {
    stacks_ = StacksIn(Records().GetStringRecord(RecordId::kShopItemStack));
}

// Compares the saved texts, not the stacks in memory, and looks one way: with 2 of an item here, 3
// in the other save give true, 1 gives false.
bool ShopItemList::CheckItemsNeedDiscover(const std::string& other) const {
    if (other.empty()) return false;
    const std::string local = Records().GetStringRecord(RecordId::kShopItemStack);
    if (local.empty() || local == "{}") return true;  // never written
    std::map<int, int> ours = StacksIn(local);
    // The lookup adds a missing id with 0, so an item unknown here counts as lacking once the
    // other save holds at least 1. This is why `ours` is a local copy that can change.
    return std::ranges::any_of(StacksIn(other),
                               [&ours](const auto& stack) { return ours[stack.first] < stack.second; });
}
