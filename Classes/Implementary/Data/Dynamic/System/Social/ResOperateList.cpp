/*
 * Applies the corrections that a static table lists for the account, and remembers how far it got.
 * Two ids serve as marks: Process() handles the rows beyond processed_id_, GetAllUnreadedItems()
 * gives those between read_id_ and processed_id_ for mailing, and MarkAllReaded() closes that gap.
 * read_id_ must not pass processed_id_.
 */
#include "Implementary/Data/Dynamic/System/Social/ResOperateList.h"

#include <algorithm>
#include <utility>

#include "Core/Built.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/ResOperateTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(ResOperateList)

namespace {

std::vector<const ResOperate*> RowsAfter(int id) {
    std::vector<const ResOperate*> rows;
    ResOperateTbl::SharedResOperateTbl()->GetItemsByUid(Accounts().GetUIDArchiveID(), rows);
    std::erase_if(rows, [id](const ResOperate* row) { return row->id() <= id; });
    return rows;
}

// Reported as the numbers 0, 1 and 2, so reordering changes what the reports mean.
enum Kind { kSendsGems, kSendsCoins, kSendsProp };

void Report(const ResOperate& row, Kind kind, int prop, int amount) {
    using namespace BoosterId;
    constexpr std::pair<int, int> kHeld[] = {
        {ParamId::kStockOfSlot3, kNoBurn},         {ParamId::kStockOfSlot4, kDoubleIncome},
        {ParamId::kStockOfSlot2, kInstantCook},    {ParamId::kStockOfSlot12, kSlowCombo},
        {ParamId::kStockOfSlot13, kAutoServe},     {ParamId::kStockOfSlot0, kMoreGuests},
        {ParamId::kStockOfSlot1, kMoreTime},       {ParamId::kStockOfSlot6, kSecondChance},
        {ParamId::kStockOfSlot5, kCandy},          {ParamId::kStockOfSlot7, kCake},
        {ParamId::kStockOfSlot27, kBronzeVoucher}, {ParamId::kStockOfSlot28, kSilverVoucher},
        {ParamId::kStockOfSlot29, kGoldVoucher}};
    GrowthValues values{{ParamId::kOperation, row.id()},
                        {ParamId::kOperationResult, 0},
                        {ParamId::kOperationKind, kind},
                        {ParamId::kOperationProp, prop},
                        {ParamId::kOperationAmount, amount}};
    // The stock is asked for with the BoosterId less one.
    for (const auto& [param, id] : kHeld)
        values[param] = PlayerLists::GetFunctionPropList()->GetPropsLeftNum(id - 1);
    Growth().Report(FeatureId::kResOperation, values);
}

}  // namespace

void ResOperateList::Initialize() {
    Clear();
    RecordFields fields(Records().GetStringRecord(RecordId::kResOperate));
    // Without exactly two fields both marks stay at -1, so rows count as new from id 0 on.
    if (fields.Left() != 2) return;
    fields.Int(processed_id_).Int(read_id_);
    // A stored pair of 5 and 9 becomes 5 and 5; otherwise rows 6 to 9 could be applied without a
    // mail.
    read_id_ = std::min(read_id_, processed_id_);
}

void ResOperateList::Save() const {
    Records().SetStringRecord(RecordId::kResOperate, Utils::ToStringFromIntArray({processed_id_, read_id_}),
                              true);
}

void ResOperateList::Process() {
    const Settings::Batch together;
    for (const ResOperate* row : RowsAfter(processed_id_)) {
        // The mark follows the rows and ends at the last one, so the table must give them in
        // rising id order, or a higher id would be applied again.
        processed_id_ = row->id();
        Save();
        if (row->gem() > 0) {
            Wallet().EconomyForceConsumeWithoutCheck({.gems = row->gem()}, true);
            Report(*row, kSendsGems, 0, row->gem());
        }
        if (row->coin() > 0) Report(*row, kSendsCoins, 0, row->coin());
        // Kinds and props are reported separately: a row with gems, no coins and two props sends
        // three reports.
        for (const auto& [prop, count] : row->props()) Report(*row, kSendsProp, prop, count);
    }
}

// Leaves out rows that Process() hasn't applied yet: otherwise they would be mailed twice.
std::vector<const ResOperate*> ResOperateList::GetAllUnreadedItems() const {
    std::vector<const ResOperate*> rows = RowsAfter(read_id_);
    // With read_id_ 3 and processed_id_ 5, rows 4 and 5 are left.
    std::erase_if(rows, [this](const ResOperate* row) { return row->id() > processed_id_; });
    return rows;
}

void ResOperateList::MarkAllReaded() {
    // exchange() returns the old read_id_, so this saves only if the mark moved up. Don't run
    // Process() between GetAllUnreadedItems() and this call, or its new rows would be marked
    // without a mail.
    if (std::exchange(read_id_, processed_id_) < processed_id_) Save();
}
