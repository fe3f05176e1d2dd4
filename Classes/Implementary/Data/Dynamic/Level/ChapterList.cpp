/*
 * Builds one ChapterInfo for each usable row of the static chapter table, lays the saved state
 * over it and writes that state back as text records. Most methods pass a question or a command on
 * to the chapters and combine the answers, so the rules for a single chapter stay in ChapterInfo.
 * The chapters sit in a map ordered by ID, and several walks rely on that order to stop at the
 * right one. Entering a level also stores the kind of chapter being played, which the getters in
 * the header report until the level is left. Initialize has to run before lookups find anything or
 * saves write anything.
 */
#include "Implementary/Data/Dynamic/Level/ChapterList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(ChapterList)

namespace {

constexpr int kOldChapterValues = 4;  // rows of old saves have 4 values and no ID: the row's place is the ID

}  // namespace

// The chapters must exist before the records are read, because reading looks up each row's chapter
// and skips rows that have none. Further calls return at once until Clear resets the flag.
void ChapterList::Initialize() {
    if (is_initialized_) return;
    Clear();
    const bool is_new_map = UserInfo::SharedUserInfo()->IsNewMap1Version();
    for (const auto& [id, row] : StaticChapterTbl::SharedStaticChapterTbl()->static_chapters()) {
        if (is_new_map && row->is_dropped()) continue;
        // On the new map, a main chapter also needs a place in the map table. Other kinds of
        // chapters are kept without one.
        if (is_new_map && row->is_main_chapter() &&
            !StaticMapTbl::SharedStaticMapTbl()->IsHasMainChapterId(id))
            continue;
        // The hint affects only speed: the map orders its entries by ID wherever they are
        // inserted.
        chapters_.emplace_hint(chapters_.end(), id, Make<ChapterInfo>(row.get()));
    }
    ReadChapterInfo();
    ReadPhotoInfo();
    // Comes after both reads, so that it checks the saved state and not the defaults.
    CheckChaptersLevelsVerify();
    is_initialized_ = true;
}

void ChapterList::Clear() {
    chapters_.clear();
    is_initialized_ = false;
}

// --- Records

void ChapterList::ReadChapterInfo() {
    // Saving writes all chapters, so nothing may be saved before the last one is read.
    std::vector<ChapterInfo*> read;
    // Counts the rows from 1, including those whose chapter isn't found. Otherwise one skipped row
    // would shift all old rows after it to the wrong chapter.
    int place = 0;
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kChapter), [&](RecordFields& fields) {
        ++place;
        // A row with more than 4 values starts with its ID. A row with 4 values in third place
        // belongs to chapter 3.
        ChapterInfo* info = chapter(fields.Left() > kOldChapterValues ? fields.NextInt() : place);
        // A row without a chapter is dropped for good at the next save, which writes only the
        // chapters in the list.
        if (!info) return;
        info->Fields(fields);
        read.push_back(info);
    });
    bool changed = false;
    for (ChapterInfo* info : read) changed |= info->CheckLifeDateOut();
    if (changed) SaveChapterInfo();
}

void ChapterList::SaveChapterInfo() {
    // An empty list would replace the player's record with nothing, for example after Clear.
    if (chapters_.empty()) return;
    // Ends as the highest ID among the main chapters that were touched, since the map is walked in
    // ID order. With main chapters 1 to 3 touched, and a party chapter of a higher ID, it's 3;
    // with none touched it stays 1.
    int last_progress = 1;
    const std::string text = RecordFields::WriteRows(chapters_, [&](RecordFields& fields, const auto& entry) {
        ChapterInfo& info = *entry.second;
        // Leaves before any value is added, so an untouched chapter doesn't count as progress
        // either.
        if (info.IsUntouched()) return;
        fields.AddInt(entry.first);
        info.Fields(fields);
        if (info.IsMainLineChapter()) last_progress = entry.first;
    });
    Records().SetStringRecord(RecordId::kChapter, text);
    // Both calls need the final last_progress, which the lambda sets while the text is built, so
    // they can't move above WriteRows.
    UserInfo::SharedUserInfo()->UpdateLastChapterProgressId(last_progress);
    ABTestGroupTbl::SharedABTestGroupTbl()->CollectABTestGroupInfos(last_progress);
}

void ChapterList::ReadPhotoInfo() {
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kPhotos), [this](RecordFields& fields) {
        // The qualified call handles the photo's values alone; a plain Fields call would expect
        // the values of the chapter record.
        if (ChapterInfo* info = chapter(fields.NextInt())) info->ChapterPhoto::Fields(fields);
    });
}

void ChapterList::SavePhotoInfo() {
    if (chapters_.empty()) return;
    Records().SetStringRecord(
        RecordId::kPhotos,
        RecordFields::WriteRows(PhotoChapters(), [](RecordFields& fields, ChapterInfo* info) {
            fields.AddInt(info->id());
            info->ChapterPhoto::Fields(fields);
        }));
}

// --- Chapters

ChapterInfo* ChapterList::chapter(int id) const {
    // Gives null for an ID that isn't in the list, including chapters that Initialize left out, so
    // callers have to check.
    const auto at = chapters_.find(id);
    return at == chapters_.end() ? nullptr : at->second.get();
}

// The result is in ID order. GetCanOpenChapter, GetAllPassLevelsExp and ForcePassTilLevel depend
// on it, as they stop at the first chapter that fits.
std::vector<ChapterInfo*> ChapterList::MainChapters() const {
    std::vector<ChapterInfo*> main;
    for (const auto& [id, info] : chapters_)
        if (info->IsMainLineChapter()) main.push_back(info.get());
    return main;
}

ChapterInfo* ChapterList::GetCurProgressChapter() const { return ChapterInfo::ProgressOf(MainChapters()); }

ChapterInfo* ChapterList::GetCurObjectiveChapter() const {
    ChapterInfo* progress = GetCurProgressChapter();
    // The objective moves on only when the chapter has all its keys and its reward is taken. Until
    // then, or if there is no chapter at all, the progress chapter itself is returned.
    if (!progress || !progress->IsChapterKeysFull() || !progress->is_reward_got) return progress;
    const MapInfo* map = progress->GetMapInfo();
    ChapterInfo* next = map ? map->GetNextOpenChapter() : nullptr;
    return next && next->IsConditionFulfil() ? next : progress;
}

ChapterInfo* ChapterList::GetCanOpenChapter() const {
    for (ChapterInfo* info : MainChapters()) {
        // The first chapter of a city needs no keys, but its city may.
        const MapInfo* map = info->GetMapInfo();
        // A chapter without a map is judged by its own check alone.
        if ((!map || map->is_open) && info->CheckChapterCanOpen()) return info;
    }
    return nullptr;
}

void ChapterList::GetHardLevelChapters(std::vector<ChapterInfo*>& out) const {
    // Adds to `out` without clearing it, so earlier entries stay.
    for (ChapterInfo* info : MainChapters())
        if (info->IsHardLevelActive()) out.push_back(info);
}

bool ChapterList::Is2ndChapterOpen() const {
    const ChapterInfo* second = chapter(2);
    return second && second->is_open;
}

int ChapterList::GetMainChapterCount() const { return static_cast<int>(MainChapters().size()); }

int ChapterList::GetLevelProgressCount() const {
    int count = 0;
    // Once the reward is taken, a chapter counts with all its levels. A rewarded chapter of 40
    // levels and a next one with 12 levels done make 52.
    for (const ChapterInfo* info : MainChapters())
        count += info->is_reward_got ? info->GetLevelSize() : info->GetLevelProgressCount();
    return count;
}

int ChapterList::GetAllPassLevelsExp() const {
    int exp = 0;
    for (const ChapterInfo* info : MainChapters()) {
        // Stops at the first closed chapter, so an open one behind it adds nothing.
        if (!info->is_open) break;
        exp += info->GetPassedLevelsExp();
    }
    return exp;
}

// --- Checks at start

bool ChapterList::CheckChaptersLevelsVerify() {
    bool changed = false;
    // `|=` calls the check for every chapter. With `||`, the chapters after the first change would
    // be skipped. The other checks below use it for the same reason.
    for (const auto& [id, info] : chapters_) changed |= info->CheckChapterLevelsVerify();
    return changed;
}

bool ChapterList::InitialChapterLevelsOpen() {
    bool changed = false;
    for (const auto& [id, info] : chapters_)
        if (info->is_open) changed |= info->InitialChapterLevelsOpen(false);
    return changed;
}

void ChapterList::InitialChapterMainLevelsOpenForBusiness() {
    // Runs for closed chapters too, unlike InitialChapterLevelsOpen.
    for (const auto& [id, info] : chapters_) info->InitialChapterLevelsOpenForBusiness();
}

void ChapterList::CheckChapterLevels() {
    if (ChapterInfo* first = chapter(1)) first->CheckChapterLevels();
}

bool ChapterList::CheckChaptersPinkLevels() {
    bool changed = false;
    // A chapter reports true when it had more replay marks than its table row allows and removed
    // the surplus; it has saved its levels by then.
    for (const auto& [id, info] : chapters_) changed |= info->CheckChapterPinkLevels();
    return changed;
}

bool ChapterList::CheckMapIsOpen() {
    bool any = false;
    for (const auto& [id, info] : chapters_) any |= info->CheckMapIsOpen();
    return any;
}

// kFoodTutorVersions pairs chapters with the version of their newest tutorial. The next save of the chapters
// stores what changes here.
void ChapterList::CheckMainFoodTutor() {
    IntLists versions;
    ConstantTbl::SharedConstantTbl()->constant_value_vector(ConstantId::kFoodTutorVersions, versions);
    for (const IntList& pair : versions) {
        ChapterInfo* info = chapter(EntryOr0(pair, 0));
        const int version = EntryOr0(pair, 1);
        // Makes the restart happen once per version. With the pair 3, 2 and a stored version of 1,
        // chapter 3 starts its tutorial again and stores 2; the next check finds 2 <= 2 and leaves
        // it alone.
        if (!info || version <= info->food_tutor_version) continue;
        info->is_pass_food_tutor = false;
        info->food_tutor_version = version;
    }
}

int ChapterList::CheckDownloadNewChapterNotifycation() {
    constexpr int kNewChapter = 10;
    const ChapterInfo* next = nullptr;
    // There is no break, so of several chapters with time left, the one with the highest ID gets
    // the notification.
    for (const ChapterInfo* info : MainChapters())
        if (info->GetCanDownloadSecs() > 0) next = info;
    if (!next) return 0;
    const int secs = static_cast<int>(next->GetCanDownloadSecs());
    UserInfo::SharedUserInfo()->AddNotification(kNewChapter, secs, "#1", next->GetChapterName());
    return secs;
}

bool ChapterList::CheckAllChapterAchievement() {
    bool changed = false;
    for (ChapterInfo* info : MainChapters())
        if (info->is_open) changed |= info->CheckChapterAchievement();
    return changed;
}

bool ChapterList::CheckChapterAchievement(int id) {
    ChapterInfo* info = chapter(id);
    return info && info->CheckChapterAchievement();
}

bool ChapterList::CheckChapterItemLvAchievement() {
    ChapterWorkList& works = ChapterWorks();
    const ChapterWorkInfo* work = works.GetChapterWorkInfoForKey(ChapterWorkKind::kKitchenDone, 0);
    // Without the work, or with its last step reached, there is no need to count the kitchens.
    if (!work || work->IsCurIndexMax()) return false;
    const std::vector<ChapterInfo*> main = MainChapters();
    const auto full = std::count_if(main.begin(), main.end(), [](const ChapterInfo* info) {
        return info->IsAllBaseFoodLevelMax() && info->IsAllMachineLevelMax();
    });
    // The update gets the difference, not the total: 5 full kitchens with a progress of 3 report
    // 2. Zero or less reports nothing.
    const int missing = static_cast<int>(full) - work->GetCurProgress();
    return missing > 0 && works.UpdateChapterWorkInfo(ChapterWorkKind::kKitchenDone, 0, missing, true);
}

// --- Plays

ChapterList::EEnterType ChapterList::EnterTypeOf(const ChapterInfo& info) const {
    const StaticChapter& row = *info.static_chapter();
    if (row.is_party_branch_chapter()) {
        switch (row.number()) {
            case 1:
                return kParty5;
            case 2:
                return kParty5e;
            case 3:
                return kParty9;
        }
        // Any other number keeps the type that was set before, so the result depends on the
        // previous play.
        return enter_type_;
    }
    if (row.is_party_chapter()) {
        // Parties are told apart by their number of levels, so changing that number in the table
        // changes the type. A party of 12 levels becomes kOtherParty, for which none of the
        // is_enter_chapter getters is true.
        switch (info.GetLevelSize()) {
            case 5:
                return row.is_party_e_chapter() ? kParty5e : kParty5;
            case 9:
                return kParty9;
            case 15:
                return kParty15;
        }
        return kOtherParty;
    }
    // The first match wins: a chapter that is both single endless and endless counts as
    // kZillionaire. The order of the tests matters.
    return info.IsSingleEndlessChapter() ? kZillionaire
           : info.IsMiniChapter()        ? kMini
           : info.IsEndlessChapter()     ? kEndless
           : info.IsMinigameChapter()    ? kMinigame
                                         : kMainline;
}

void ChapterList::Enter(const ChapterInfo& info, EEnterType type) {
    const int kitchen = info.static_chapter()->kitchen_id();
    // Subtracting the offset from the played chapter's ID gives the kitchen's chapter: chapter
    // 3005 with kitchen 5 stores 3000, and 3005 - 3000 is 5. Its getter hides the value while the
    // type is kMainline, so ExitLevel needn't reset it.
    borrowed_kitchen_offset_ = kitchen == 0 ? 0 : info.id() - kitchen;
    levels_before_ = info.static_chapter()->levels_before();
    enter_type_ = type;
}

void ChapterList::SetEnterChapterType(int id) {
    const ChapterInfo* info = chapter(id);
    // Sets only the type and its values: no level is entered and nothing is saved. An unknown ID
    // keeps the previous type.
    if (info) Enter(*info, EnterTypeOf(*info));
}

void ChapterList::EnterLevel(int id, int level_id, bool moves_index) {
    ChapterInfo* info = chapter(id);
    if (!info) return;
    info->EnterLevel(level_id, moves_index);
    Enter(*info, EnterTypeOf(*info));
    if (info->IsMainLineChapter()) {
        // The map is given the chapter's number, not its ID.
        if (MapInfo* map = PlayerLists::GetMapList()->GetCurMap())
            map->EnterChapter(info->static_chapter()->number());
    }
    SaveChapterInfo();
}

// An upgrade that the player got for a video ends with the play.
void ChapterList::EndFreeUpgrades(int id) {
    PlayerLists::GetBaseFoodList()->ResetChapterAllGradeFree(id);
    PlayerLists::GetMachineList()->ResetChapterAllGradeFree(id);
}

void ChapterList::PassLevel(int id, int level_id, bool moves_index) {
    if (ChapterInfo* info = chapter(id)) info->PassLevel(level_id, moves_index);
    EndFreeUpgrades(id);
    SaveChapterInfo();
}

// Unlike PassLevel, these two change no chapter here, so they don't save the chapters.
void ChapterList::QuitLevel(int id) { EndFreeUpgrades(id); }
void ChapterList::FailedLevel(int id, int) { EndFreeUpgrades(id); }

int ChapterList::ForcePassTilLevel(const LevelInfo* target, bool to_max_grade) {
    if (!target || !target->IsMainlineLevel()) return 0;
    LevelList& levels = *PlayerLists::GetLevelList();
    levels.pass_num = 0;
    int exp = 0;
    for (ChapterInfo* info : MainChapters()) {
        // Chapters before the target's are passed in full, and the target's own only up to the
        // target. For a target in chapter 3, that means all of 1 and 2 and a part of 3.
        const bool is_last = info == target->GetChapterInfo();
        MapInfo* map = info->GetMapInfo();
        if (map && !map->is_open) map->OpenMap(true);
        info->OpenChapter(false);
        // The two calls take the grade flag in opposite senses: one gets to_max_grade, the other
        // its negation.
        exp += is_last ? info->ForcePassTilLevel(target, false, to_max_grade)
                       : info->ForcePassAllLevels(!to_max_grade, false, false);
        // The target's chapter counts as rewarded only if the target is its last level; otherwise
        // the player still has levels to play there.
        if (!is_last || info->IsLastLevel(target->GetLevelId())) info->is_reward_got = true;
        if (map) {
            // Comes after the levels and the reward are set, so that the map works with the
            // chapter's new state.
            map->CheckCurKeys();
            map->PassChapterProgress();
        }
        if (is_last) break;
    }
    // Saved once after the walk, not for each chapter.
    SaveChapterInfo();
    levels.SaveLeveslInfo();
    levels.SaveLevelsGlobalInfo();
    return exp;
}

// --- Photos

std::vector<ChapterInfo*> ChapterList::PhotoChapters() const {
    std::vector<ChapterInfo*> with_photo;
    for (const auto& [id, info] : chapters_)
        if (info->HasChapterPhoto()) with_photo.push_back(info.get());
    return with_photo;
}

bool ChapterList::HasChapterNewUnlockChip() const {
    const std::vector<ChapterInfo*> photos = PhotoChapters();
    return std::any_of(photos.begin(), photos.end(),
                       [](const ChapterInfo* info) { return info->HasNewUnlockChip(); });
}

bool ChapterList::HasChapterUnlockPhoto() const {
    bool any = false;
    // Goes on after a hit, so each photo's check runs, unlike any_of above, which stops at the
    // first.
    for (ChapterInfo* info : PhotoChapters()) any |= info->CheckChapterPhotoTotalUnlock();
    return any;
}

ChapterInfo* ChapterList::GetUnlockChipChapter() const {
    for (ChapterInfo* info : PhotoChapters())
        if (info->HasUnlockChip()) return info;
    return nullptr;
}

ChapterInfo* ChapterList::GetPhotoNewUnlockLastChipChapter() const {
    for (ChapterInfo* info : PhotoChapters())
        if (info->HasPhotoNewUnlockLastChip()) return info;
    return nullptr;
}

void ChapterList::GetChapterTotalPhotos(std::vector<ChapterInfo*>& out, bool main) const {
    // A chapter that is neither main nor party is in neither list.
    for (ChapterInfo* info : PhotoChapters())
        if (main ? info->IsMainLineChapter() : info->IsPartyChapter()) out.push_back(info);
}

int ChapterList::GetChapterPhotosTotalPerNum(int per_page, bool main) const {
    std::vector<ChapterInfo*> photos;
    GetChapterTotalPhotos(photos, main);
    // Rounds up: with 4 per page, 9 photos fill (9 + 3) / 4 = 3 pages, 8 fill 2 and none fill 0.
    // per_page must be above 0.
    return (static_cast<int>(photos.size()) + per_page - 1) / per_page;
}

void ChapterList::GetPhotoChapter(std::vector<ChapterInfo*>& out, bool main, bool only_complete) const {
    std::vector<ChapterInfo*> photos;
    GetChapterTotalPhotos(photos, main);
    // Two parties differ in the energy that they take. The one that isn't meant for this player is left out.
    const int other_party = UserInfo::SharedUserInfo()->GetConsumeEnergyType() == 2 ? 3038 : 3039;
    // The party filter doesn't apply to main chapters. For energy type 2, 3038 is left out and
    // 3039 stays; for other types it's the reverse.
    for (ChapterInfo* info : photos)
        if ((main || info->id() != other_party) && (!only_complete || info->CheckChapterPhotoTotalUnlock()))
            out.push_back(info);
}
