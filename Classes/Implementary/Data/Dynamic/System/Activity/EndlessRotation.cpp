/*
 * Keeps one endless level on offer and, after it was played, replaces it with one of the next sub
 * type in the same chapter. TakeRows collects the rows, MendOffer finds an offer among them, and
 * ExChangeNextLevel moves on from it. Both hand their row to Offer, which sets the current ids and
 * the level's progress. The lookups take these ids wherever an argument is 0, so their results
 * change with each offer.
 */
#include "Implementary/Data/Dynamic/System/Activity/EndlessRotation.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Random.h"

void EndlessRotation::Clear() {
    rows_.clear();
    levels_record_.clear();
    chapter_id_ = level_id_ = 0;
    level_index_ = 1;
}

void EndlessRotation::TakeRows(bool of_parties) {
    for (const auto& [id, row] : LevelsEndlessTbl::SharedLevelsEndlessTbl()->levels_endless_tbl()) {
        if (row->is_of_party() != of_parties) continue;
        // Has to come before the reset, which looks for the row in rows_.
        rows_.emplace_back(row.get());
        ResetLevelsProgress(row->chapter_id(), row->level_id(), row->level_index());
    }
}

ChapterInfo* EndlessRotation::GetChapterInfo() const {
    return PlayerLists::GetChapterList()->chapter(chapter_id_);
}

LevelInfo* EndlessRotation::GetCurLevelInfo(int chapter, int level) const {
    return PlayerLists::GetLevelList()->level(chapter != 0 ? chapter : chapter_id_,
                                              level != 0 ? level : level_id_);
}

// The first row that fits wins. A 0 in a row fits every chapter or level, but a 0 as an argument
// means the current one. The grade has no such wildcard in the rows.
const LevelsEndless* EndlessRotation::GetEndlessLevelInfo(int chapter, int level, int grade) const {
    const auto names = [](int cell, int wanted, int current) {
        return cell == 0 || cell == (wanted != 0 ? wanted : current);
    };
    for (const LevelsEndless* row : rows_)
        if (names(row->chapter_id(), chapter, chapter_id_) && names(row->level_id(), level, level_id_) &&
            row->level_index() == (grade != 0 ? grade : level_index_))
            return row;
    return nullptr;
}

const LevelsEndless* EndlessRotation::FirstRowOf(int chapter) const {
    for (const LevelsEndless* row : rows_)
        if (row->chapter_id() == chapter) return row;
    return nullptr;
}

void EndlessRotation::ResetLevelsProgress(int chapter, int level, int grade) {
    const LevelsEndless* row = GetEndlessLevelInfo(chapter, level, grade);
    LevelInfo* info = row ? GetCurLevelInfo(chapter, level) : nullptr;
    if (!info) return;
    // Foods come with the levels of the chapter, so the levels before this one must count as passed.
    if (const ChapterInfo* owner = info->GetChapterInfo())
        for (int index = 0; index < std::min(info->GetLevelId() - 1, owner->GetLevelSize()); ++index)
            if (LevelInfo* earlier = owner->GetLevel(index))
                earlier->progress = std::max<int>(earlier->progress, 1);
    // A row for grade 3 sets the progress to 2, even if the player had got further.
    info->progress = row->level_index() - 1;
}

// The ids are set first, because ResetLevelsProgress without arguments works on the current ones.
void EndlessRotation::Offer(const LevelsEndless* row) {
    if (!row) return;
    if (row->chapter_id() != 0) chapter_id_ = row->chapter_id();  // 0: stays in this chapter
    if (row->level_id() != 0) level_id_ = row->level_id();
    level_index_ = row->level_index();
    ResetLevelsProgress();
}

// Tries the row of the current ids, then the first of the current chapter, then the first that
// names a chapter, and at last the first of all.
void EndlessRotation::MendOffer() {
    if (rows_.empty()) return;
    const LevelsEndless* row = GetEndlessLevelInfo();
    if (!row) row = FirstRowOf(chapter_id_);
    // A row with chapter 0 fits every chapter, so it can't choose one for a player who has none yet.
    const auto named =
        std::ranges::find_if(rows_, [](const LevelsEndless* each) { return each->chapter_id() != 0; });
    Offer(row ? row : named != rows_.end() ? named->get() : rows_.front().get());
}

void EndlessRotation::ExChangeNextLevel() {
    const LevelsEndless* played = GetEndlessLevelInfo();
    if (!played) return;
    // Comes before the draw, so that the level just played counts as played lately.
    AddLevelsRecord();
    // After the last sub type, the round starts again at 1.
    const int sub_type = played->sub_type() >= LevelsEndless::kSubTypes ? 1 : played->sub_type() + 1;
    std::vector<const LevelsEndless*> choices;
    for (const LevelsEndless* row : rows_)
        if (row->chapter_id() == chapter_id_ && row->sub_type() == sub_type) choices.push_back(row);
    // If the chapter has no row of that sub type, the same level is offered again.
    if (choices.empty()) choices = {played};

    // If choice 2 of 3 is rejected, (2 + 1) % 3 leads back to choice 0; a single choice leads to
    // itself.
    const int count = static_cast<int>(choices.size()), drawn = Random::Get().Int(0, count - 1);
    // If the level drawn was played lately, offers the next choice, even if that was played lately, too.
    Offer(choices[IsInLevelsRecord(choices[drawn]->level_id()) ? (drawn + 1) % count : drawn]);
    Save();
}

bool EndlessRotation::IsInLevelsRecord(int level) const {
    return Utils::ExistVectorElement(levels_record_, level);
}

// A level already in the record keeps its place. With room for three, level 2 turns 4, 7, 9 into
// 7, 9, 2, while level 7 changes nothing.
void EndlessRotation::AddLevelsRecord() {
    if (IsInLevelsRecord(level_id_)) return;
    levels_record_.push_back(level_id_);
    if (levels_record_.size() > remembered_) levels_record_.erase(levels_record_.begin());
}
