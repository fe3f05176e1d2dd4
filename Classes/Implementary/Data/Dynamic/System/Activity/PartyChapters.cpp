// A party's chapters and levels. The branches of a branch party have a file of their own.
#include "Implementary/Data/Dynamic/System/Activity/PartyChapters.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"

using namespace ActivityKinds;

namespace {

// The unfinished chapter with the fewest levels won; the first of equals.
ChapterInfo* Lagging(const PartyChapters::Chapters& chapters) {
    // Chapters with a negative cur_level_index are passed over, and the strict < keeps the earlier
    // chapter on a tie: indexes 2, -1, 1, 1 give the third chapter. The result is null if the list
    // is empty or no chapter has an index of 0 or more.
    ChapterInfo* lagging = nullptr;
    for (ChapterInfo* chapter : chapters)
        if (chapter->cur_level_index >= 0 &&
            (!lagging || chapter->cur_level_index < lagging->cur_level_index))
            lagging = chapter;
    return lagging;
}

// Takes the first level that GetChapterGradeUpLevel reports, in the order of the list. The chapter
// of `played` is passed over; with a null `played`, none is.
LevelInfo* UnfinishedLevelElsewhere(const PartyChapters::Chapters& chapters, const LevelInfo* played) {
    for (const ChapterInfo* chapter : chapters) {
        if (played && played->GetChapterInfo() == chapter) continue;
        if (LevelInfo* level = chapter->GetChapterGradeUpLevel()) return level;
    }
    return nullptr;
}

// A level that is its own next counts as having none, so that callers go on to their fallback
// instead of repeating the same level.
LevelInfo* Following(const LevelInfo* level) {
    LevelInfo* next = level ? level->GetNextLevel() : nullptr;
    return next != level ? next : nullptr;
}

}  // namespace

// The downcast holds only while this object is the base part of an ActivityInfo. On a
// PartyChapters that stands alone it would be undefined behaviour.
ActivityInfo& PartyChapters::Event() { return static_cast<ActivityInfo&>(*this); }
const ActivityInfo& PartyChapters::Event() const { return static_cast<const ActivityInfo&>(*this); }

// The sub type in the event's static row is the key of the map. Everything here that needs
// chapters passes through this test, so an event of another kind has no chapters at all.
MapInfo* PartyChapters::GetPartyMap() const {
    return Event().IsParty() ? PlayerLists::GetMapList()->map(Event().static_activity()->sub_type())
                             : nullptr;
}

// Both ends are checked, so callers may pass any index. MapChapters depends on the null past the
// end.
ChapterInfo* PartyChapters::PartyChapter(int index) const {
    const MapInfo* map = GetPartyMap();
    return map && index >= 0 && index < map->GetChapterSize() ? map->GetChapter(index) : nullptr;
}

// The growing size is also the next index: with three chapters it asks for 0, 1 and 2 and stops at
// the null for 3. The list therefore holds no nulls.
PartyChapters::Chapters PartyChapters::MapChapters() const {
    Chapters chapters;
    while (ChapterInfo* chapter = PartyChapter(static_cast<int>(chapters.size())))
        chapters.push_back(chapter);
    return chapters;
}

// The map of a single party may have more chapters than the party plays, so its list is cut to the
// first.
PartyChapters::Chapters PartyChapters::GetPartyInfos() const {
    Chapters chapters = MapChapters();
    if (Event().IsSingleParty() && chapters.size() > 1) chapters.resize(1);
    return chapters;
}

int PartyChapters::GetPartyTotalLevelsSize() const {
    int levels = 0;
    for (const ChapterInfo* chapter : MapChapters()) levels += chapter->GetLevelSize();
    return levels;
}

LevelInfo* PartyChapters::GetPartyProgressLevel(const ChapterInfo* chapter) const {
    // This test also turns away a null chapter, because the list holds none, so the calls below
    // need no check of their own. A multiple party reads the position kept in the chapter; the
    // others work it out from the event.
    if (std::ranges::count(GetPartyInfos(), chapter) == 0) return nullptr;
    return Event().Is(kMultipleParty) ? chapter->GetCurLevel()
                                      : chapter->GetPartyChapterProgressLevel(&Event());
}

// Only the first chapter counts: with 10 levels there, a progress of 10 completes the party,
// whatever the state of its other chapters. Without a first chapter the answer is false.
bool PartyChapters::IsCompleteParty() const {
    return PartyChapter(0) && Event().progress() >= PartyChapter(0)->GetLevelSize();
}

bool PartyChapters::IsNeedUseChapterCurIndexParty() const {
    return Event().Is({kBranchParty, kMultipleParty});
}

void PartyChapters::CheckPartyChapterLevelsInfo(bool full_reset, ChapterInfo* only) {
    for (ChapterInfo* chapter : MapChapters()) {
        if (only && chapter != only) continue;
        chapter->CheckPartyChapterLevelsInfo(&Event(), full_reset);
        // A pass over all chapters stops here for each of them. Only the reset of a single chapter
        // also rewinds its index, makes its gift available again and saves the chapters.
        if (!only) continue;
        chapter->cur_level_index = 0;
        chapter->is_reward_got = false;
        PlayerLists::GetChapterList()->SaveChapterInfo();
    }
}

// --- Single parties

LevelInfo* PartyChapters::GetSinglePartyCurLevel() const {
    return PartyChapter(0) ? PartyChapter(0)->GetPartyChapterProgressLevel(&Event()) : nullptr;
}

// The static row of the party's first chapter names another chapter by id. That one is looked up
// among the player's chapters and dropped unless it belongs to the main line.
ChapterInfo* PartyChapters::GetSinglePartyMainLineChapter() const {
    const ChapterInfo* own = PartyChapter(0);
    ChapterInfo* kitchen =
        own ? PlayerLists::GetChapterList()->chapter(own->static_chapter()->main_chapter_id()) : nullptr;
    return kitchen && kitchen->IsMainLineChapter() ? kitchen : nullptr;
}

bool PartyChapters::IsMainLineParty() const {
    if (!Event().IsOpen()) return false;
    return Event().Is(kMultipleParty) || (Event().IsSingleParty() && GetSinglePartyMainLineChapter());
}

// --- The next level of a branch party

ChapterInfo* PartyChapters::GetBranchPartyCanPlaySubChapter() const {
    Chapters open = GetBranchPartySubChapters();
    // Lagging doesn't look at is_open, so closed chapters must go first: a closed one at index 0
    // would otherwise win over an open one at 3.
    std::erase_if(open, [](const ChapterInfo* chapter) { return !chapter->is_open; });
    return Lagging(open);
}

LevelInfo* PartyChapters::GetBranchPartySubChaptersFinishLevel(const LevelInfo* level) const {
    return UnfinishedLevelElsewhere(GetBranchPartySubChapters(), level);
}

LevelInfo* PartyChapters::GetBranchPartySubChapterNextLevel(const LevelInfo* level) {
    if (LevelInfo* next = Following(level)) return next;
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    return chapter ? chapter->GetCurLevel() : nullptr;
}

// --- Multiple parties

ChapterInfo* PartyChapters::GetMultiplePartyCanPlayChapter() const { return Lagging(MapChapters()); }

// A level reported by another chapter comes first. Otherwise the chapter with the lowest index
// decides, and that may be the chapter of `played` again. The result is null once no chapter has
// an index left.
LevelInfo* PartyChapters::GetMultiplePartyCurLevel(const LevelInfo* played) const {
    if (LevelInfo* level = UnfinishedLevelElsewhere(MapChapters(), played)) return level;
    const ChapterInfo* chapter = GetMultiplePartyCanPlayChapter();
    return chapter ? chapter->GetCurLevel() : nullptr;
}

LevelInfo* PartyChapters::GetMultiplePartyNextLevel(const LevelInfo* played) const {
    LevelInfo* next = Following(played);
    return next ? next : GetMultiplePartyCurLevel(played);
}

// With 3 chapters, position 7 is chapter 7 % 3 = 1 and level 7 / 3 = 2. The test for 0 prevents a
// division by zero.
ChapterInfo* PartyChapters::GetMultiplePartyChapterForProgressIndex(int position) const {
    const int chapters = GetMultiplePartyChapterNum();
    return chapters == 0 ? nullptr : PartyChapter(position % chapters);
}

int PartyChapters::GetMultiplePartyLevelIndexForProgressIndex(int position) const {
    const int chapters = GetMultiplePartyChapterNum();
    return chapters == 0 ? 0 : position / chapters;
}

LevelInfo* PartyChapters::GetMultiplePartyLevelForProgressIndex(int position) const {
    const ChapterInfo* chapter = GetMultiplePartyChapterForProgressIndex(position);
    return chapter ? chapter->GetLevel(GetMultiplePartyLevelIndexForProgressIndex(position)) : nullptr;
}

// Reverses the mapping from positions: chapter 1, level 2 of 3 chapters gives 1 + 2 * 3 = 7. The
// -1 for a missing map or level also keeps the last line from using a null pointer.
int PartyChapters::GetMultiplePartyLevelProgressIndex(const LevelInfo* level) const {
    const MapInfo* map = GetPartyMap();
    const int chapter = map && level ? map->GetChapterIndex(level->static_level()->chapter_id()) : -1;
    return chapter < 0 ? -1 : chapter + level->GetChapterLevelIndex() * map->GetChapterSize();
}
