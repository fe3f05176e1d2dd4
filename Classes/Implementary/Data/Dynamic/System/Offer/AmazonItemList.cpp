/*
 * Holds the shop's items in the order of the static table, and reads and writes their state as one
 * record. Stock is asked for one item at a time: each UpdateDataFromAmazon call takes the first
 * item not asked yet, and the answer saves the whole list.
 */
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(AmazonItemList)

AmazonItemList::AmazonItemList() : StoredList(RecordId::kAmazonItems) {}

void AmazonItemList::Load() {
    for (const auto& [id, row] :
         StaticAmazonShopTbl::SharedStaticAmazonShopTbl()->static_amazon_shop_items_tbl())
        items_.push_back(Make<AmazonItemInfo>(row.get()));
    ReadAmazonItemsInfo();
}

// Stored rows carry no id and are matched by position. Reordering the table, or inserting an item
// before others, would give items the counts and links of their neighbours.
void AmazonItemList::ReadAmazonItemsInfo() {
    int index = 0;
    const auto read = [&](RecordFields& fields) {
        // The index moves on with each row; rows beyond the last item are ignored.
        if (AmazonItemInfo* item = amazon_item_for_index(index++)) item->Fields(fields);
    };
    RecordFields::ReadRows(Stored(), read, kRowsByBar);
}

void AmazonItemList::SaveAmazonItemsInfo() {
    // An empty list would otherwise overwrite the stored record.
    if (items_.empty()) return;
    Store(RecordFields::WriteRows(
        items_, [](RecordFields& fields, auto& item) { item->Fields(fields); }, kRowsByBar));
}

void AmazonItemList::ClearAmazonItemsInfos() {
    // Also forgets which items were asked about, so their stock will be requested again.
    for (const auto& item : items_) item->ClearItemInfo();
    SaveAmazonItemsInfo();
}

AmazonItemInfo* AmazonItemList::amazon_item_for_index(int index) const {
    return index >= 0 && index < amazon_items_size() ? items_[index].get() : nullptr;
}

AmazonItemInfo* AmazonItemList::amazon_item(int id) const {
    for (const auto& item : items_)
        if (item->static_amazon_item()->id() == id) return item.get();
    return nullptr;
}

// Adds to `out` the items whose ids are in `ids`, then sorts the whole vector, including what the
// caller had in it. Items owned more often come first: counts of 0, 3 and 1 become 3, 1, 0.
void AmazonItemList::GetSortAmazonItemsInfos(std::vector<AmazonItemInfo*>& out,
                                             const std::vector<int>& ids) const {
    for (const auto& item : items_)
        if (Utils::ExistVectorElement(ids, item->static_amazon_item()->id())) out.push_back(item.get());
    Utils::SortVector(
        out, [](int, const auto* earlier, const auto* later) { return earlier->owned() > later->owned(); });
}

AmazonItemInfo* AmazonItemList::NextToRequest() const {
    for (const auto& item : items_)
        if (!item->is_requested()) return item.get();
    return nullptr;
}

// Call it repeatedly to cover the list; once every item has been asked about, it does nothing.
void AmazonItemList::UpdateDataFromAmazon() {
    if (AmazonItemInfo* item = NextToRequest()) item->RequestStock();
}

bool AmazonItemList::CanShowRewardMessage() {
    const MsgList& messages = Messages();
    // Guild task messages count only while the guild is enabled; shop messages count regardless.
    return messages.isExistAmazonShopMsg() || (User().IsEnableGuild() && messages.isExistGuildTaskMsg());
}
