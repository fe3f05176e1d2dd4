// The keys of a city, and which of its levels to send the player to.
#include <algorithm>

#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

// --- Keys

int MapInfo::GetAllKeysNum() const {
    // The city's total is what its last released chapter reports; nothing is added up here. A
    // closed city has a total of 0.
    const ChapterInfo* last = is_open ? GetLastChapter() : nullptr;
    return last ? last->GetTotalKeysNum() : 0;
}

LevelInfo* MapInfo::GetCanGetKeyLevel(bool from_first) const {
    // Both ways ask the same question of each open chapter. They differ only in direction: from
    // the last chapter back, or from the first one on.
    if (!from_first) return GetLastBlueLevel();
    for (const ChapterInfo* chapter : OpenChapters())
        if (LevelInfo* level = chapter->FindKeyLevel(false)) return level;
    return nullptr;
}

// The chapters hold the truth and keys is a sum kept beside them. Only open chapters count, the
// argument is ignored, and an unchanged sum costs no save.
void MapInfo::CheckCurKeys(int) {
    if (!is_open) return;
    int sum = 0;
    for (const ChapterInfo* chapter : OpenChapters()) sum += chapter->GetChapterCurKeysNum();
    if (sum == keys) return;
    keys = sum;
    Save();
}

// Raises the count before the other calls, so that whatever they read from this city includes the
// new key. It doesn't ask the chapters; CheckCurKeys can bring the count back in line with them.
void MapInfo::AddKey() {
    ++keys;
    RuntimeInfo::SharedRuntimeInfo()->HanldeDayWork(DayWorkKind::kKey, 0, 1);
    PlayerLists::GetMapList()->CheckNewMiniChapter();
    Save();
    UserInfo::SharedUserInfo()->UpdateGameLevelKeys();
}

void MapInfo::PassChapterProgress() {
    if (!is_open) return;
    if (id() == 1 && !UserInfo::SharedUserInfo()->IsNewMap1Version())
        for (int i = 0; i < GetChapterSize(); ++i) PassDroppedChapter(i);
    // Needed for every open city, since levels passed by force change the keys of the chapters
    // without going through AddKey.
    CheckCurKeys();
}

// Players who began with an early version still have chapters 5 to 7 in the first city. Passes one of these
// chapters as far as the player has come.
void MapInfo::PassDroppedChapter(int index) {
    ChapterInfo* chapter = GetChapter(index);
    const LevelInfo* progress = PlayerLists::GetLevelList()->GetCurProgressLevel();
    if (!chapter || !progress || chapter->id() < 5 || chapter->id() > 7 || chapter->GetLevelSize() == 0)
        return;
    // The chapter before marks where this one begins. If it is missing or has no levels, the
    // chapter with number 1 on the map stands in for it.
    const ChapterInfo* before = index > 0 ? GetChapter(index - 1) : nullptr;
    if (!before || before->GetLevelSize() == 0) before = GetChapterForChapterID(1);
    const auto last_level = [](const ChapterInfo& of) { return of.GetLevelClsId(of.GetLevelSize() - 1); };
    const int reached = progress->id(), last = last_level(*chapter);
    // Level ids are compared as a measure of progress, so they must rise from chapter to chapter.
    // A player who hasn't got beyond the chapter before keeps this one as it is.
    if (!before || reached <= last_level(*before)) return;
    // Chapters 5 and 6 are passed whole as soon as they are reached; only chapter 7 can be passed
    // in part.
    if (reached > last || chapter->id() != 7) {
        chapter->is_open = true;
        chapter->ForcePassAllLevels(false, false, true);
    } else {
        // Assumes that the ids within the chapter are consecutive. With 40 levels numbered 241 to
        // 280 and progress at 250, 40 - 280 + 250 gives 10, which covers 241 to 250 including the
        // level reached.
        chapter->ForcePassLevels(chapter->GetLevelClsId(0), chapter->GetLevelSize() - last + reached, true,
                                 false, true);
    }
}

// --- Levels

template <class Find>
LevelInfo* MapInfo::FromLast(Find find) const {
    const std::vector<ChapterInfo*> chapters = OpenChapters();
    for (auto at = chapters.rbegin(); at != chapters.rend(); ++at)
        if (LevelInfo* level = find(**at)) return level;
    return nullptr;
}

// Needs two rounds: a level not yet passed in a later chapter must win over a replay in an earlier
// one. A single loop asking both would send the player back too soon.
LevelInfo* MapInfo::GetCanPlayLevel() const {
    for (const ChapterInfo* chapter : OpenChapters())
        if (LevelInfo* level = chapter->GetUnProgressMaxLevel()) return level;
    for (const ChapterInfo* chapter : OpenChapters())
        if (LevelInfo* level = chapter->GetReplayLevel()) return level;
    return nullptr;
}

LevelInfo* MapInfo::GetNewPlayLevel() const {
    return FromLast([](const ChapterInfo& chapter) { return chapter.GetOneHighGradeLevel(); });
}
LevelInfo* MapInfo::GetLastDishLevel() const {
    return FromLast([](const ChapterInfo& chapter) { return chapter.GetLastDishLevel(); });
}
LevelInfo* MapInfo::GetLastBlueLevel() const {
    return FromLast([](const ChapterInfo& chapter) { return chapter.FindKeyLevel(false); });
}
LevelInfo* MapInfo::GetLastLoveLevel() const {
    return FromLast([](const ChapterInfo& chapter) { return chapter.GetLastLoveLevel(); });
}
LevelInfo* MapInfo::GetLastPlayLevel() const {
    return FromLast([](const ChapterInfo& chapter) { return chapter.GetLastPlayLevel(); });
}
LevelInfo* MapInfo::GetLastReplayLevel() const {
    return FromLast([](const ChapterInfo& chapter) { return chapter.GetLastReplayLevel(); });
}

// Prefers a hard level that can be entered now. During the pause no chapter qualifies, so the last
// released chapter's hard level is returned if that chapter is open. A result is therefore no
// promise that the level can be entered.
LevelInfo* MapInfo::GetLastHardLevel() const {
    LevelInfo* ready = FromLast([](const ChapterInfo& chapter) -> LevelInfo* {
        const MapInfo* map = chapter.GetMapInfo();
        return chapter.IsHardLevelActive() && map && !map->IsHardLevelCoollingDown() ? chapter.GetHardLevel()
                                                                                     : nullptr;
    });
    const ChapterInfo* last = GetLastChapter();
    return ready || !last || !last->is_open ? ready : last->GetHardLevel();
}

// Closed chapters are asked too, unlike in GetCanPlayLevel, which looks for replays in open ones
// only.
int MapInfo::GetReplayLevelNum() const {
    int count = 0;
    for (const ChapterInfo* chapter : Chapters()) count += chapter->GetReplayLevelNum();
    return count;
}

bool MapInfo::IsAllMachineUpGrade() const {
    const std::vector<ChapterInfo*> chapters = OpenChapters();
    // One open chapter with a machine to upgrade is enough; a closed city is false whatever its
    // chapters say.
    return is_open && std::any_of(chapters.begin(), chapters.end(), [](const ChapterInfo* chapter) {
               return chapter->GetNeedLevelUpMachine();
           });
}

bool MapInfo::IsAllBaseFoodUpGrade() const {
    const std::vector<ChapterInfo*> chapters = OpenChapters();
    return is_open && std::any_of(chapters.begin(), chapters.end(), [](const ChapterInfo* chapter) {
               return chapter->GetNeedLevelUpBaseFood();
           });
}

// --- Mini chapters

ChapterInfo* MapInfo::GetNewMiniChapter() const {
    // Goes through closed chapters as well and leaves the decision to CanPlayMiniChapter.
    for (ChapterInfo* chapter : Chapters())
        if (chapter->CanPlayMiniChapter(true)) return chapter;
    return nullptr;
}

// Appends without clearing, so one vector can gather the chapters of several cities.
void MapInfo::GetCanPlayMapMiniChapters(std::vector<ChapterInfo*>& out) const {
    for (ChapterInfo* chapter : Chapters())
        if (chapter->CanPlayMiniChapter(false)) out.push_back(chapter);
}

// One chapter with a passed mini level is enough; a city without chapters gives false.
bool MapInfo::HasPassedMiniChapter() const {
    const std::vector<ChapterInfo*> chapters = Chapters();
    return std::any_of(chapters.begin(), chapters.end(),
                       [](const ChapterInfo* chapter) { return chapter->HasPassedMiniLevel(); });
}
