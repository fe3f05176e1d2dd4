// How levels and their history are stored, and mended after reading.
#include "Core/Names/RecordIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// One level's row: its ID and its state. Rows of old saves have at most the first seven values, and no ID:
// the first row is that of level 1, and so on.
struct LevelRow {
    enum { kOldValues = 7 };
    // Positions of the values after the ID, in the order in which SaveLeveslInfo() writes them. A
    // new value belongs at the end, or stored rows would be read wrongly.
    enum EValue {
        kProgress,
        kFailed,
        kRevived,
        kIncome,
        kReplay,
        kDegree,
        kNearMiss,
        kBranchKey,
        kQuit,
        kKey
    };

    // `place` is the row's index from 0 and serves only rows without an ID. A row of 11 values
    // starting with 205 is level 205 with offset 1; a row of 7 values at place 4 is level 5 with
    // offset 0.
    LevelRow(const std::vector<int>& values, size_t place)
        : values(values),
          offset(values.size() > kOldValues ? 1 : 0),
          id(offset ? values[0] : static_cast<int>(place) + 1) {}
    // Rows end early in older saves. With an ID, kKey needs 11 values: offset 1 plus position 9 is
    // index 10. Without one, 7 values reach just as far as kNearMiss.
    bool Has(EValue value) const { return values.size() > offset + value; }
    int Get(EValue value, int fallback) const { return Has(value) ? values[offset + value] : fallback; }

    // Refers to the row without copying it, so the rows must outlive each LevelRow made from them.
    const std::vector<int>& values;
    // Has to be declared before `id`: members are set in the order of their declaration, and `id`
    // is worked out from the offset.
    size_t offset;
    int id;
};

Utils::Rows<int> SplitLevels(const std::string& text) {
    Utils::Rows<int> rows;
    Utils::SplitStringTo2dInt(text, rows);
    return rows;
}

// Such a level gets no row at all. Reading then leaves it as Initialize() made it.
bool IsUntouched(const LevelInfo& level) {
    return level.IsLevelClose() && level.cur_grade_failed_num == 0 && level.cur_grade_revive_num == 0 &&
           level.best_income == 0 && level.cur_grade_difficulty_degree == 0 &&
           level.cur_grade_near_miss_num == 0 && level.branch_key_got == 0 && level.cur_grade_quit_num == 0 &&
           !level.replay_mark;
}

}  // namespace

// A list that is empty, before Initialize() or after Clear(), would overwrite the player's stored
// levels with nothing, so it doesn't write.
void LevelList::SaveLeveslInfo() {
    if (levels_.empty()) return;
    const std::string text = RecordFields::WriteRows(levels_, [](RecordFields& fields, const auto& entry) {
        const LevelInfo& level = *entry.second;
        if (IsUntouched(level)) return;
        fields.AddInt(entry.first)
            .AddInt(level.progress)
            .AddInt(level.cur_grade_failed_num)
            .AddInt(level.cur_grade_revive_num)
            .AddInt(level.best_income)
            .AddFlag(level.replay_mark)
            .AddInt(level.cur_grade_difficulty_degree)
            .AddInt(level.cur_grade_near_miss_num)
            .AddInt(level.branch_key_got)
            .AddInt(level.cur_grade_quit_num)
            .AddInt(level.key_got ? 1 : 0);
    });
    Records().SetStringRecord(RecordId::kLevel, text);
}

// Lays the stored rows over the levels made from the table. Values that a row lacks take
// fallbacks, so rows of different lengths can be read side by side.
void LevelList::ReadLevelsInfo() {
    const Utils::Rows<int> rows = SplitLevels(Records().GetStringRecord(RecordId::kLevel));
    bool mended = false, lacks_keys = false;
    for (size_t place = 0; place < rows.size(); ++place) {
        const LevelRow row(rows[place], place);
        LevelInfo* level = this->level(row.id);
        // Rows for IDs that the table doesn't have are dropped, and so are rows without a
        // progress.
        if (!level || !row.Has(LevelRow::kProgress)) continue;
        level->progress = row.Get(LevelRow::kProgress, 0);
        mended |= level->CheckCurProgress();
        level->cur_grade_failed_num = row.Get(LevelRow::kFailed, 0);
        level->cur_grade_revive_num = row.Get(LevelRow::kRevived, 0);
        level->best_income = row.Get(LevelRow::kIncome, 0);
        // Stored the other way round from key_got: 0 means marked. The fallback 1 therefore leaves
        // the mark off where the value is missing.
        level->replay_mark = row.Get(LevelRow::kReplay, 1) == 0;
        level->cur_grade_difficulty_degree = row.Get(LevelRow::kDegree, 0);
        level->cur_grade_near_miss_num = row.Get(LevelRow::kNearMiss, 0);
        level->branch_key_got = row.Get(LevelRow::kBranchKey, 0);
        level->cur_grade_quit_num = row.Get(LevelRow::kQuit, 0);
        level->key_got = row.Get(LevelRow::kKey, 0) != 0;
        // Spots a row that reaches kQuit but stops before kKey, which is one of exactly 10 values.
        // Its keys were never stored and have to be worked out from the progress.
        lacks_keys |= row.Has(LevelRow::kQuit) && !row.Has(LevelRow::kKey);
    }
    // Both wait until all rows are read, since each writes the whole record and would otherwise
    // store levels that still lack their state.
    if (mended) SaveLeveslInfo();
    if (lacks_keys) RefreshLevelKeyFromeStatic();
}

// Serves both writing and reading, so the two can't drift apart. The order of the calls is the
// stored format.
void LevelList::HistoryFields(RecordFields& fields) {
    fields.Int(levels_flow)
        .Int(win_streak)
        .Int(fail_streak)
        .Int(quit_streak)
        .Int(pass_num)
        .Int(mainline_win_streak)
        .Int(last_chapter_id)
        .Int(last_level_id)
        .Int(last_grade);
}

void LevelList::SaveLevelsGlobalInfo() {
    if (levels_.empty()) return;
    Records().SetStringRecord(RecordId::kLevelsGlobal,
                              RecordFields::Write([this](RecordFields& fields) { HistoryFields(fields); }));
}

void LevelList::ReadLevelsGlobalInfo() {
    RecordFields fields(Records().GetStringRecord(RecordId::kLevelsGlobal));
    HistoryFields(fields);
}

// --- Repairs

void LevelList::CorrectLevelsInfo() {
    for (const auto& [id, chapter] : PlayerLists::GetChapterList()->chapters()) {
        if (!chapter->IsMainLineChapter()) continue;
        // Groups are numbered from -1, one for each entry of the chapter's open_levels_num: three
        // entries give -1, 0 and 1.
        for (int group = -1; group + 1 < chapter->static_chapter()->open_levels_num_size(); ++group) {
            std::vector<LevelInfo*> levels;
            chapter->GetChapterGroupLevels(group, levels);
            const bool is_reached = std::any_of(levels.begin(), levels.end(), [](const LevelInfo* level) {
                // A null level also makes its group count as reached. This keeps nulls out of the
                // loop below, which calls each level without a test.
                return !level || level->IsLevelUnlock();
            });
            if (is_reached) continue;
            for (LevelInfo* level : levels) level->LevelClose();
        }
    }
}

namespace {

// The levels in which the player has passed the grade that brings a key, up to the first locked level.
std::vector<LevelInfo*> LevelsWithKey(const ChapterInfo& chapter) {
    std::vector<LevelInfo*> levels;
    for (int i = 0; i < chapter.GetLevelSize(); ++i) {
        LevelInfo* level = chapter.GetLevel(i);
        if (!level) continue;
        if (!level->IsLevelUnlock()) break;
        // With a key_progress of 2, a progress of 2 or 3 has the key and 1 doesn't. A level at its
        // maximum has it whatever the table asks for.
        if (level->IsLevelProgressMax() || level->progress >= level->static_level()->key_progress())
            levels.push_back(level);
    }
    return levels;
}

}  // namespace

// A single key that was earned but not marked is enough to work out the keys of all chapters, so
// the search ends there.
void LevelList::checkLevelKeyStatus() {
    for (const auto& [id, chapter] : PlayerLists::GetChapterList()->chapters()) {
        if (!chapter->IsMainLineChapter() || !chapter->is_open) continue;
        for (const LevelInfo* level : LevelsWithKey(*chapter)) {
            if (level->key_got) continue;
            RefreshLevelKeyFromeStatic();
            return;
        }
    }
}

// Marks keys but never takes one away, then saves. An open chapter gets all its keys if the player
// has gone on to the next one or the city's keys are complete, otherwise only those that its
// levels have earned.
void LevelList::RefreshLevelKeyFromeStatic() {
    const auto& chapters = PlayerLists::GetChapterList()->chapters();
    const MapInfo* last_map = nullptr;
    int count = 0;  // levels in this city's chapters so far
    for (auto at = chapters.begin(); at != chapters.end(); ++at) {
        const ChapterInfo& chapter = *at->second;
        if (!chapter.IsMainLineChapter()) continue;
        const MapInfo* map = chapter.GetMapInfo();
        // Two chapters without a map would both have null here and must not pass for the same
        // city.
        const bool same_map = map && map == last_map;
        // Done for closed chapters too, so that the sum stays right for the city's later ones.
        // With chapters of 10 and 8 levels in one city it goes from 10 to 18, and the second
        // chapter then needs 18 keys for map_full.
        count = chapter.GetLevelSize() + (same_map ? count : 0);
        const bool map_full = same_map && map->keys >= count;
        last_map = map;
        if (!chapter.is_open) continue;
        const auto next = std::next(at);
        // The comparison with end() has to come first, since the last chapter has no next one to
        // look at.
        if (next != chapters.end() && (map_full || next->second->is_open)) {
            for (int i = 0; i < chapter.GetLevelSize(); ++i)
                if (LevelInfo* level = chapter.GetLevel(i)) level->key_got = true;
        } else {
            for (LevelInfo* level : LevelsWithKey(chapter)) level->key_got = true;
        }
    }
    SaveLeveslInfo();
}

// Opens the chapter of any main level that has been passed once. The result tells only whether the
// list holds levels, not whether a chapter was opened. Nothing is saved here.
bool LevelList::CheckChapterIsOpen() {
    for (const auto& [id, level] : levels_)
        if (level->IsLevelOncePass() && level->IsMainlineLevel()) level->GetChapterInfo()->is_open = true;
    return !levels_.empty();
}

// --- Saves of other devices

bool LevelList::CheckLevelsNeedDiscover(const std::string& cloud) const {
    // Text that is empty or contains '|' is never taken to be ahead, even if there is no local
    // save.
    if (cloud.empty() || cloud.find('|') != std::string::npos) return false;
    const std::string local = Records().GetStringRecord(RecordId::kLevel);
    if (local.empty()) return true;
    const Utils::Rows<int> ours = SplitLevels(local), theirs = SplitLevels(cloud);
    // Levels that weren't touched have no row, so that a level's place differs between saves.
    std::map<int, LevelRow> by_id;
    for (size_t place = 0; place < ours.size(); ++place) {
        const LevelRow our(ours[place], place);
        // The entries refer to the rows in `ours`, which must stay unchanged while by_id is in
        // use. If an ID occurs twice, the first row stays.
        by_id.emplace(our.id, our);
    }
    for (size_t place = 0; place < theirs.size(); ++place) {
        const LevelRow their(theirs[place], place);
        const auto found = by_id.find(their.id);
        if (found == by_id.end()) {  // an event on the other device may have opened the level
            // A row alone proves nothing, as an untouched success or income of 0 isn't worth
            // fetching; only a positive progress or income puts the other save ahead.
            if (their.Get(LevelRow::kProgress, 0) > 0 || their.Get(LevelRow::kIncome, 0) > 0) return true;
            continue;
        }
        const LevelRow& our = found->second;
        // A longer row holds values that ours doesn't have yet, so 11 against 10 counts as ahead
        // whatever the progress.
        if (our.values.size() < their.values.size()) return true;
        // Rows too short to reach kNearMiss are not compared.
        if (!our.Has(LevelRow::kNearMiss) || !their.Has(LevelRow::kNearMiss)) continue;
        // One value in one level is enough: progress 2 with income 500 here against 2 with 600
        // there gives true, even if other levels are further on here.
        if (our.Get(LevelRow::kProgress, 0) < their.Get(LevelRow::kProgress, 0) ||
            our.Get(LevelRow::kIncome, 0) < their.Get(LevelRow::kIncome, 0))
            return true;
    }
    return false;
}

// Shows the first main level that isn't passed yet, or else the furthest one.
void LevelList::GetLevelsSnapshot(RecordSnapshot& snapshot, const std::string& levels,
                                  int start_version) const {
    const StaticChapterTbl& chapters = *StaticChapterTbl::SharedStaticChapterTbl();
    const StaticMap* last_map = StaticMapTbl::SharedStaticMapTbl()->static_last_main_map();
    const StaticChapter* last_chapter =
        last_map ? chapters.static_chapter(last_map->last_chapter_id()) : nullptr;
    const int last_level = last_chapter ? last_chapter->last_level_cls_id() : 0;

    // Gives the chapter of a level only if both are in the tables and the main chapter lists the
    // level; null makes the loops below pass over the row.
    const auto main_chapter = [&chapters](int id) -> const StaticChapter* {
        const StaticLevel* level = StaticLevelTbl::SharedStaticLevelTbl()->static_level(id);
        const StaticChapter* chapter = level ? chapters.static_chapter(level->chapter_id()) : nullptr;
        return chapter && chapter->is_main_chapter() && chapter->level_index(id) != -1 ? chapter : nullptr;
    };
    const Utils::Rows<int> rows = SplitLevels(levels);
    // Found in a pass of its own, because the rows need not end with the highest ID and the choice
    // below has to know it beforehand.
    int furthest = 0;
    for (size_t place = 0; place < rows.size(); ++place)
        if (const int id = LevelRow(rows[place], place).id; main_chapter(id))
            furthest = std::max(furthest, id);

    for (size_t place = 0; place < rows.size(); ++place) {
        const LevelRow row(rows[place], place);
        const StaticChapter* chapter = main_chapter(row.id);
        if (!row.Has(LevelRow::kNearMiss) || !chapter) continue;
        // A `start_version` of 0 switches this test off.
        if (start_version != 0 && UserInfo::IsNewMap1Version(start_version) &&
            StaticMapTbl::SharedStaticMapTbl()->WasChapterDropped(chapter->id()))
            continue;
        // Passed levels are skipped, except the last level of the main line and the furthest one
        // stored, which stand in when nothing is left to pass. With levels 1 and 2 passed and 3
        // not, 3 is shown; once 3 is passed as well, it is still shown as the furthest.
        if (row.Get(LevelRow::kProgress, 0) >= 1 && row.id != last_level && row.id != furthest) continue;
        GameStringTbl& texts = *GameStringTbl::SharedGameStringTbl();
        // Can't be null, since main_chapter() has already found this level in the same table.
        const StaticLevel* level = StaticLevelTbl::SharedStaticLevelTbl()->static_level(row.id);
        snapshot.map_id_ = chapter->map_id();
        snapshot.level_id_ = row.id;
        snapshot.level_name_ = texts.str(chapter->chapter_name_id()) + " " +
                               texts.sign_str(TextId::kLevelNumber, level->level_id());
        // The first row that fits wins. If none does, the snapshot is left as the caller gave it.
        return;
    }
}
