/*
 * Holds the changing state of one shop item (unlocked, new, stack) beside its static row, and
 * finds the objects that the row points to. Unlock is the one method here that also has a grown
 * stack saved, through ShopItemList. The other stack methods change only the number in memory, so
 * their callers must see to the saving.
 */
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Shared/Tools/UtilsNumber.h"

EconomyInfo* ShopItemInfo::GetEconomyInfo() const {
    // An economy id of 0 means that the item has no price.
    return row_->economy_id() == 0 ? nullptr : Wallet().GetEconomyInfo(row_->economy_id());
}
const StaticRes* ShopItemInfo::GetIconStaticRes() const { return row_->icon_static_res(); }
std::string ShopItemInfo::GetItemName() const { return row_->name_str(); }

void ShopItemInfo::Reset() {
    // Items of unlock type 0 are open from the start.
    is_unlocked_ = row_->unlock_type() == 0;
    is_new_ = false;
    stack_ = 0;
}

bool ShopItemInfo::Unlock(int num) {
    // Noted before the flag changes. An item already unlocked whose stack is full returns false,
    // since nothing changes.
    const bool unlocks = !is_unlocked_;
    if (unlocks) is_unlocked_ = is_new_ = true;
    if (num <= 0 || !AddStack(num)) return unlocks;
    // The list is told of the new stack before it saves.
    ShopItems().UpdateItemStack(this);
    ShopItems().SaveItemStack();
    return true;
}

bool ShopItemInfo::CanGet() const { return !is_unlocked_ || row_->is_overlap(); }

// --- The stack

bool ShopItemInfo::HasStackLimit() const { return row_->id() != 21023; }
bool ShopItemInfo::IsStackMax() const { return HasStackLimit() && stack_ >= row_->object_overlap(); }

bool ShopItemInfo::AddStack(int num, bool is_paid) {
    const bool has_limit = HasStackLimit() && !is_paid;
    // Leaving here also protects a stack that paid items have taken over the limit: with 120 held
    // and a limit of 99, the cut below would lower it to 99.
    if (has_limit && IsStackMax()) return false;
    const int before = stack_;
    // The sum is made in 64 bits, so it can't overflow before ToAmount turns it back into a stack.
    stack_ = Utils::ToAmount(int64_t{stack_} + num);
    if (!has_limit) return true;
    // With a limit of 99 and 98 held, adding 5 gives 103, cut to 99. One was added, so the result
    // is true.
    stack_ = std::min(stack_, row_->object_overlap());
    return stack_ > before;
}

bool ShopItemInfo::ConsumeStack(int num) {
    if (stack_ < num) return false;
    stack_ -= num;
    return true;
}

void ShopItemInfo::RecoverStack(int num) { stack_ = std::min(num, row_->object_overlap()); }

bool ShopItemInfo::ResetStack() {
    // False tells the caller that nothing changed.
    if (stack_ == 0) return false;
    stack_ = 0;
    return true;
}

// --- The object

bool ShopItemInfo::IsObjBaseFood() const { return row_->is_basefood(); }
bool ShopItemInfo::IsObjMachine() const { return row_->is_machine(); }
bool ShopItemInfo::IsObjGuest() const { return row_->is_guest(); }

BaseFoodInfo* ShopItemInfo::GetObjBaseFood() const {
    // `object_id` is an id within its own type, so the type is checked before the lookup.
    return IsObjBaseFood() ? PlayerLists::GetBaseFoodList()->basefood_info(row_->object_id()) : nullptr;
}
MachineInfo* ShopItemInfo::GetObjMachine() const {
    return IsObjMachine() ? PlayerLists::GetMachineList()->machine_info(row_->object_id()) : nullptr;
}
DecorateInfo* ShopItemInfo::GetObjDecorate() const {
    constexpr int kDecoration = 11;
    return row_->object_type() == kDecoration
               ? PlayerLists::GetDecorateList()->decorate_info(row_->object_id())
               : nullptr;
}
