/*
 * Holds a work for each row of the static table and passes game events on to them. Load first
 * builds the works, then fills them from the stored record, and only then lets the chapter, map
 * and login checks catch up on what was reached meanwhile. Events go through ChangeAll, which
 * offers them to all works and stores the list if one of them changed. The lists for the views are
 * built afresh on each call from the same works, so the pointers in them stay good only until
 * Forget.
 */
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"

#include <algorithm>
#include <tuple>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(ChapterWorkList)

namespace {

using Works = ChapterWorkList::Works;

int ChapterOf(const ChapterWorkInfo& work) { return work.static_chapter_work()->chapter_id(); }

// The ID of the city whose grade the work asks for; 0: it's another kind of work.
int MapOf(const ChapterWorkInfo& work) {
    // The first step's ID stands for the whole work. Works tied to a chapter give 0 here, even if
    // they ask for a city's grade.
    const StaticChapterWork& row = *work.static_chapter_work();
    return row.chapter_id() == 0 && row.type() == ChapterWorkKind::kMapGrade ? row.progress_id(0) : 0;
}

bool IsReleased(int chapter_id) {
    // An ID without a chapter counts as not released, so its works stay hidden.
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(chapter_id);
    return chapter && !chapter->IsComingSoon();
}

// Newer players have a shorter first city.
bool IsDropped(int chapter) {
    return User().IsNewMap1Version() && StaticMapTbl::SharedStaticMapTbl()->WasChapterDropped(chapter);
}

// Works under way are sorted by `rank`, the lowest first.
template <class Rank>
void SortForView(Works& works, int first_id, Rank rank) {
    // The callback answers whether `later` has to move ahead of `earlier`. Two works that both
    // have a reward, or are both done, give false and so ask for no change.
    Utils::SortVector(works, [&](int, const ChapterWorkInfo* earlier, const ChapterWorkInfo* later) {
        const auto is_first = [&](const ChapterWorkInfo* work) {
            return work->static_chapter_work()->id() == first_id;
        };
        if (is_first(later)) return true;
        if (earlier->CanGetCurReward() || later->CanGetCurReward()) return !earlier->CanGetCurReward();
        // Complete but with nothing to collect means the work is finished, so it sinks below those
        // under way.
        if (earlier->IsProgressComplete() || later->IsProgressComplete()) return !later->IsProgressComplete();
        return rank(*later) < rank(*earlier);
    });
}

int RewardIndex(const Works& works) {
    const auto found = std::ranges::find_if(works, &ChapterWorkInfo::CanGetCurReward);
    return found == works.end() ? -1 : static_cast<int>(found - works.begin());
}

}  // namespace

ChapterWorkList::ChapterWorkList() : StoredList(RecordId::kChapterWork) {}

// With `save` false the change stays in memory, and the caller has to store the list.
template <class Change>
bool ChapterWorkList::ChangeAll(Change change, bool save) {
    bool changed = false;
    // `change` must stand before `||`: the other way round, the first work that changed would keep
    // the event from all works after it.
    for (const auto& work : works_) changed = change(*work) || changed;
    if (changed && save) SaveChapterWorkInfo();
    return changed;
}

template <class Test>
ChapterWorkInfo* ChapterWorkList::First(Test test) const {
    for (const auto& work : works_)
        if (test(*work)) return work.get();
    return nullptr;
}

void ChapterWorkList::Load() {
    // Works are made in the table's order, which is also the order of the rows in the record. They
    // keep bare pointers to the table's rows, so the table has to outlive them.
    for (const auto& [id, row] : StaticChapterWorkTbl::SharedStaticChapterWorkTbl()->static_chapter_works())
        works_.push_back(Make<ChapterWorkInfo>(row.get()));
    // Needs the works to exist already, and has to come before the checks below, which build on
    // the progress read here.
    ReadChapterWorkInfo();
    PlayerLists::GetChapterList()->CheckAllChapterAchievement();
    PlayerLists::GetMapList()->CheckMapsAchievement();
    PlayerLists::GetChapterList()->CheckChapterItemLvAchievement();
    // The day's login is counted before this list exists.
    CheckLoginDays();
    if (User().is_new_login_day_) NextDayLogin();
}

// Row 0 of the record belongs to the first work, row 1 to the second and so on; no ID is compared.
// Surplus rows are ignored, and works without a row stay as they were made.
void ChapterWorkList::ReadChapterWorkInfo() {
    constexpr int kFields = 4;
    size_t next = 0;
    RecordFields::ReadRows(Stored(), [&](RecordFields& fields) {
        if (next >= works_.size()) return;
        // Measured before Fields takes the values out. A row with fewer than four is still read,
        // but ends the reading: if row 1 of three is short, `next` becomes 3 and row 2 is skipped.
        const bool is_whole = fields.Left() >= kFields;
        works_[next]->Fields(fields);
        next = is_whole ? next + 1 : works_.size();
    });
}

void ChapterWorkList::SaveChapterWorkInfo() {
    // There are no works before Load and after Forget; storing then would replace the player's
    // progress with an empty record.
    if (works_.empty()) return;
    Store(RecordFields::WriteRows(works_, [](RecordFields& fields, auto& work) { work->Fields(fields); }));
}

void ChapterWorkList::Reset(int) {
    for (const auto& work : works_) work->Reset();
}

// --- Events

bool ChapterWorkList::UpdateChapterWorkInfo(EChapterSubType kind, int key, int amount, bool save) {
    if (kind == ChapterWorkKind::kWinWithBooster) amount = 1;  // reported once for each booster
    return ChangeAll([=](ChapterWorkInfo& work) { return work.UpdateProgress(kind, key, amount); }, save);
}

void ChapterWorkList::ResetChapterWorkInfo(EChapterSubType kind, int key, int amount) {
    ChangeAll([=](ChapterWorkInfo& work) { return work.ResetProgress(kind, key, amount); });
}

void ChapterWorkList::NextDayLogin() {
    User().is_new_login_day_ = false;  // the lists may load again in this run
    ChangeAll([](ChapterWorkInfo& work) { return work.CheckCurProgress(); });
}

void ChapterWorkList::CheckLoginDays() {
    ChangeAll([](ChapterWorkInfo& work) {
        // Passes on just the difference: with 5 days in a row and a progress of 3, the work gets
        // 2. The kind goes along because this runs for all works, whatever they count. A shorter
        // row of days lowers nothing here.
        const int missing = User().continuous_login_days_ - work.GetCurProgress();
        return missing > 0 && work.UpdateProgress(ChapterWorkKind::kLoginDays, 0, missing);
    });
}

void ChapterWorkList::ForceFinishLevelProgressChaterWorks(const LevelInfo* level) {
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    if (!chapter) return;
    // A chapter counts as done once its last level is reached: the last level of chapter 5 closes
    // the works of chapters 1 to 5, an earlier level of it those of 1 to 4.
    const int last_done = chapter->IsChapterLastLevel(level->id()) ? chapter->id() : chapter->id() - 1;
    ChangeAll([=](ChapterWorkInfo& work) {
        // Works of no chapter stay open, as a level says nothing about them.
        if (ChapterOf(work) == 0 || ChapterOf(work) > last_done) return false;
        work.ForceFulfill();
        return true;
    });
}

// --- Single works

ChapterWorkInfo* ChapterWorkList::chapter_work_info(int index) const {
    return index >= 0 && index < std::ssize(works_) ? works_[index].get() : nullptr;
}

ChapterWorkInfo* ChapterWorkList::GetChapterWorkReward(int id) const {
    return First([=](const ChapterWorkInfo& work) {
        return work.static_chapter_work()->id() == id && work.CanGetCurReward();
    });
}

ChapterWorkInfo* ChapterWorkList::GetChapterWorkInfoForKey(EChapterSubType kind, int key) const {
    return First([=](const ChapterWorkInfo& work) { return work.CheckKey(kind, key); });
}

ChapterWorkInfo* ChapterWorkList::GetCanGetRewardChapterWork() const {
    return First([](const ChapterWorkInfo& work) { return work.CanGetCurReward(); });
}

ChapterWorkInfo* ChapterWorkList::GetCompleteTipsChapterWork() const {
    return First([](const ChapterWorkInfo& work) { return work.has_tip(); });
}

int ChapterWorkList::GetNewCompleteTipsChapterWorkNums() const {
    return static_cast<int>(std::ranges::count_if(works_, [](const auto& work) { return work->has_tip(); }));
}

bool ChapterWorkList::HasMoreCompleteTipsCjapterWork(int but_id) const {
    return std::ranges::any_of(works_, [=](const auto& work) {
        return work->has_tip() && work->static_chapter_work()->id() != but_id;
    });
}

// --- As the views list them

void ChapterWorkList::GetChapterWorks(int chapter, Works& out) const {
    // Appends to `out` without clearing it, as the other two lists do.
    for (const auto& work : works_)
        if (ChapterOf(*work) == chapter) out.push_back(work.get());
}

void ChapterWorkList::GetAllWorks(Works& out, int first_id) const {
    const auto is_shown = [](const ChapterWorkInfo& work) {
        if (ChapterOf(work) != 0) return IsReleased(ChapterOf(work));
        const MapInfo* map = PlayerLists::GetMapList()->map(MapOf(work));
        // Works of neither chapter nor city are shown from the start; those of a city appear once
        // it is open and complete.
        return MapOf(work) == 0 || (map && map->is_open && map->IsComplete());
    };
    for (const auto& work : works_)
        if (is_shown(*work)) out.push_back(work.get());
    SortForView(out, first_id, [](const ChapterWorkInfo& work) {
        // The lowest rank comes first, so the minus signs put the higher step and percentage
        // ahead: within one chapter, step 2 at 40% stands before step 1 at 90%.
        return std::tuple(ChapterOf(work), -work.step(), -work.GetProgressPercent());
    });
}

void ChapterWorkList::GetIndexWorks(Works& out, int map_id, int first_id) const {
    const MapInfo* map = PlayerLists::GetMapList()->map(map_id);
    // An unknown city leaves `out` untouched, whereas ID 0 is a valid request and goes on without
    // a map.
    if (map_id != 0 && !map) return;
    const auto is_shown = [&](const ChapterWorkInfo& work) {
        const int chapter = ChapterOf(work);
        if (chapter == 0) return MapOf(work) == map_id && (!map || map->IsComplete());
        return map && map->GetChapterIndex(chapter) >= 0 && IsReleased(chapter) && !IsDropped(chapter);
    };
    for (const auto& work : works_)
        if (is_shown(*work)) out.push_back(work.get());
    SortForView(out, first_id, [](const ChapterWorkInfo& work) {
        // Here the percentage decides first, then the chapter; the step only settles what is still
        // equal.
        return std::tuple(-work.GetProgressPercent(), ChapterOf(work), -work.step());
    });
}

int ChapterWorkList::GetChapterWorkGetRewardIndex(int chapter) const {
    Works works;
    GetChapterWorks(chapter, works);
    return RewardIndex(works);
}

// The index fits a list built with `first_id` 0; a work moved to the front would shift the others.
int ChapterWorkList::GetAllWorksGetRewardIndex() const {
    Works works;
    GetAllWorks(works, 0);
    return RewardIndex(works);
}

int ChapterWorkList::GetIndexWorksGetRewardIndex(int map) const {
    Works works;
    GetIndexWorks(works, map, 0);
    return RewardIndex(works);
}

int ChapterWorkList::GetAllWorksCurProcess(int step) const {
    Works works;
    GetAllWorks(works, 0);
    // Steps count from 0, so `step` 0 counts the works that have left their first step.
    return static_cast<int>(
        std::ranges::count_if(works, [=](const ChapterWorkInfo* work) { return work->step() > step; }));
}

// --- For developers

void ChapterWorkList::SetWorksPrograss(int step) {
    // Changes memory only, unlike SetChapterProcessById, which stores the list at once.
    for (const auto& work : works_) work->SetStep(step);
}

void ChapterWorkList::SetChapterProcessById(int id, int progress) {
    for (const auto& work : works_)
        if (work->static_chapter_work()->id() == id) work->SetProgress(progress);
    SaveChapterWorkInfo();
}
