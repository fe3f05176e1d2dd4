/*
 * Keeps the endless level that follows a ranked party, and a count of levels, both in one stored
 * record. Initialize() takes the rows, reads the record over the defaults and mends the offer
 * last. A party then sets the offer through ResetInitData().
 */
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

REGISTER_BUILT(SingleEndlessList)

void SingleEndlessList::Initialize() {
    // The count is set before the record is read, so it stays 1 if nothing is stored.
    Clear();
    level_count_ = 1;
    TakeRows(true);
    ReadLevelsEndless();
    MendOffer();
}

void SingleEndlessList::Fields(RecordFields& fields) {
    fields.Flag(record_flag_).Int(chapter_id_).Int(level_id_).Int(level_index_).Int(level_count_);
}

void SingleEndlessList::ReadLevelsEndless() {
    ReadFields(RecordId::kSingleEndless, [this](RecordFields& fields) { Fields(fields); });
}

void SingleEndlessList::SaveLevelsEndless(bool remove) {
    // Without rows, the stored record is neither overwritten nor deleted.
    if (rows_.empty()) return;
    if (remove)
        Records().DeleteRecordForKey(RecordId::kSingleEndless);
    else
        StoreFields(RecordId::kSingleEndless, [this](RecordFields& fields) { Fields(fields); });
}

void SingleEndlessList::ResetInitData(const ActivityInfo* party) {
    // For a party without a subsidiary rank, offer and record stay as they are.
    if (!party->IsCanShowSubsidiaryRank()) return;
    Offer(FirstRowOf(party->static_activity()->custom_record()[0]));
    Save();
}

void SingleEndlessList::Reset() {
    level_count_ = 1;
    SaveLevelsEndless(true);
}

void SingleEndlessList::AddLevelCount() {
    ++level_count_;
    Save();
}

// In free play a developer walks through the chapter's rows in their order.
void SingleEndlessList::ExChangeNextLevel() {
    // With rows 4, 5 and 6 in the chapter and 5 played, free play offers 6, and after 6 the
    // chapter's first row again.
    if (!User().is_economy_free_) return EndlessRotation::ExChangeNextLevel();
    const LevelsEndless* played = GetEndlessLevelInfo();
    for (const LevelsEndless* row : rows_)
        if (played && row->chapter_id() == chapter_id_ && row->id() > played->id()) return Offer(row);
    Offer(FirstRowOf(chapter_id_));
}
