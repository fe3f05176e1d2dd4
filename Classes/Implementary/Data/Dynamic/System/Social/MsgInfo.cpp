/*
 * Ties one inbox message to the list that stores it and to the Amazon item its key may name.
 * Reading and deleting go through MsgList, which saves the inbox, while the item getters look the
 * item up at each call.
 */
#include "Implementary/Data/Dynamic/System/Social/MsgInfo.h"

#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

// Serves both loading and saving, so this order is the stored format; MsgList::ReadMsgsInfo()
// counts on three fields.
void MsgInfo::Fields(RecordFields& fields) { fields.Int(id_).Flag(is_read_).Text(key_); }

int MsgInfo::GetIdData() const { return Utils::ToInt(key_); }

void MsgInfo::ReadMsg() {
    is_read_ = true;
    Messages().SaveMsgsInfo();
}

// If the list held the only Ref, this object is gone on return.
void MsgInfo::DeleteMsg() { Messages().DeleteMsg(this); }

void MsgInfo::FinishMsg() {
    if (!IsAmazonType()) DeleteMsg();
}

AmazonItemInfo* MsgInfo::GetAmazonItemInfo() const {
    return IsAmazonType() ? PlayerLists::GetAmazonItemList()->amazon_item(GetIdData()) : nullptr;
}

const StaticRes* MsgInfo::GetIconRes() const {
    const AmazonItemInfo* item = GetAmazonItemInfo();
    return item ? item->GetIconRes() : nullptr;
}

std::string MsgInfo::GetName() const {
    const AmazonItemInfo* item = GetAmazonItemInfo();
    return item ? item->GetName() : "";
}

std::string MsgInfo::GetDescribe() const {
    const AmazonItemInfo* item = GetAmazonItemInfo();
    return item ? item->GetDescribe() : "";
}
