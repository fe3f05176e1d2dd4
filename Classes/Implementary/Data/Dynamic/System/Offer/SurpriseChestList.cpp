/*
 * Keeps the state of an ordinary and a gold chest and stores it as rows of one text record.
 * Initialize reads the record, the in-level calls mark chests as won or reset them, and TakeOpened
 * counts, resets and reports a chest that the player opened. Changes go back to the record through
 * SaveSurpriseChestList, which writes nothing before Initialize has finished.
 */
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

REGISTER_BUILT(SurpriseChestList)

void SurpriseChestList::Initialize() {
    Clear();
    ReadSurpriseChestList();
    is_initialized_ = true;
}

void SurpriseChestList::Clear() {
    ordinary_.ResetChest();
    gold_.ResetChest();
    is_gold_pop_shown_ = is_initialized_ = false;
    chapter_ = 0;
    opened_.clear();
}

// The record's rows: the list's own values, the two chests, then a count for each chapter.
void SurpriseChestList::ReadSurpriseChestList() {
    int row = 0;
    const auto read = [&](RecordFields& fields) {
        if (row == 0) {
            fields.Flag(is_gold_pop_shown_).Int(chapter_);
        } else if (row <= 2) {
            (row == 1 ? ordinary_ : gold_).Fields(fields);
        } else if (fields.Left() >= 2) {
            // The chapter needs its own statement: an assignment evaluates its right side first,
            // so two NextInt calls in one line would swap chapter and count.
            const int chapter = fields.NextInt();
            opened_[chapter] = fields.NextInt();
        }
        ++row;
    };
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kSurpriseChests), read, kRowsBySemicolon);
}

void SurpriseChestList::SaveSurpriseChestList() {
    if (!is_initialized_) return;
    // Rows must keep the order that ReadSurpriseChestList expects, since it tells them apart by
    // position alone.
    std::vector<std::string> rows{RecordFields().Flag(is_gold_pop_shown_).Int(chapter_).Finish()};
    for (SurpriseChestInfo* chest : {&ordinary_, &gold_})
        rows.push_back(RecordFields::Write([chest](RecordFields& fields) { chest->Fields(fields); }));
    for (const auto& [chapter, count] : opened_)
        rows.push_back(RecordFields().AddInt(chapter).AddInt(count).Finish());
    Records().SetStringRecord(RecordId::kSurpriseChests, Utils::ToStringFromStringArray(rows, "[", "]", ";"));
}

// --- In a level

void SurpriseChestList::CheckSurpriseChest() {
    if (gold_.CheckSurpriseChest()) SaveSurpriseChestList();
}

// A type that is neither chest's own, such as 3, passes both tests and wins both chests.
void SurpriseChestList::GetChestSuccess(int type) {
    if (type != ESurpriseChestType_Ordinary) {
        gold_.GetChestSuccess();
        gold_.CheckStartLife();
    }
    if (type != ESurpriseChestType_Gold) {
        // Noted at the win, because the last chapter may have moved on by the time the chest is
        // opened.
        chapter_ = PlayerLists::GetLevelList()->last_chapter_id;
        ordinary_.GetChestSuccess();
    }
    SaveSurpriseChestList();
}

void SurpriseChestList::Reset(int type) {
    if (type != ESurpriseChestType_Ordinary) gold_.ResetChest();
    if (type == ESurpriseChestType_Gold) {
        is_gold_pop_shown_ = false;
    } else {
        ordinary_.ResetChest();
        // Belongs to the ordinary chest alone, so resetting only the gold one keeps it for an
        // ordinary chest still waiting to be opened.
        chapter_ = 0;
    }
    SaveSurpriseChestList();
}

// --- Won

const StaticRes* SurpriseChestList::GetChestIcon(bool open, int type) const {
    // With type 3 the gold icon wins if the gold chest was got; otherwise the ordinary one is
    // shown.
    const bool is_gold =
        type == ESurpriseChestType_Gold || (type != ESurpriseChestType_Ordinary && gold_.is_got());
    return (is_gold ? gold_ : ordinary_).GetChestIcon(open);
}

void SurpriseChestList::SetGoldPopShown() {
    is_gold_pop_shown_ = true;
    SaveSurpriseChestList();
}

void SurpriseChestList::TakeOpened(ESurpriseChestType type) {
    // Must come before Reset, which sets chapter_ to 0 and whose save also stores the new count.
    if (type == ESurpriseChestType_Ordinary) ++opened_[chapter_];
    Reset(type);
    Growth().Report(FeatureId::kSurpriseChest, {{ParamId::kChestKind, type == ESurpriseChestType_Gold}});
}

int SurpriseChestList::GetChapterOrdinaryChestCount(int chapter) const {
    // A lookup with find adds no empty row for a chapter without opened chests.
    const auto count = opened_.find(chapter);
    return count == opened_.end() ? 0 : count->second;
}

bool SurpriseChestList::CanPopSurpriseChest(bool log) {
    return Strategies().CanHandleStrategyTag(StrategyId::kSurpriseChestPop, log, false);
}
bool SurpriseChestList::TriggerLevelsGift() {
    return Strategies().HandleStrategyTag(StrategyId::kSurpriseChestPop, {});
}
