/*
 * Keeps the state of one city and answers questions about its chapters, opening, coins and
 * hard-level pause. No chapters are stored here: Chapters() looks them up in ChapterList by the
 * ids of the static row, and the chapter queries are mostly a search or a sum over that result.
 * Saving goes through Save(), which hands the work to the map list. Coins flow in from the wallet
 * through the callback that EnterMap registers. The pause is a saved start date plus a count of
 * seconds, which Read works out again and Tick runs down.
 */
#include "Implementary/Data/Dynamic/Level/MapInfo.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsText.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

constexpr EGameEconomyId kEndHardLevelPause = 13002;
// Both texts take the gem price as their argument.
enum : EStringId { kEndPause = 30163, kEndPauseTips = 30165 };

}  // namespace

// The city with id 1 starts open, so a new player has somewhere to play; the others start closed
// until OpenMap or a saved record opens them.
MapInfo::MapInfo(const StaticMap* row) : static_map_(row) {
    is_open = row->id() == 1;
    coin = EconomyList::GetUserCoinDefault();
}

// Static, because the list is saved as a whole and not city by city.
void MapInfo::Save() { PlayerLists::GetMapList()->SaveMapInfo(); }

// The order here must match Read field for field. The id goes first, but Read doesn't take it, so
// the caller must have consumed it before. The seconds left of a pause aren't written, since Read
// derives them from the date.
void MapInfo::Write(RecordFields& fields) const {
    fields.AddInt(id())
        .AddInt(keys)
        .AddFlag(is_open)
        .AddText(hard_level_date)
        .AddInt(enter_chapter_id)
        .AddInt(coin)
        .AddFlag(is_lock_info_pending);
}

// Takes the fields after the id, in the order of Write. A record may end early, so HasMore is
// asked where a missing field matters.
bool MapInfo::Read(RecordFields& fields, bool& has_coin) {
    fields.Int(keys).Flag(is_open);
    const bool write_again = fields.HasMore() && ReadHardLevelCoollingDown(fields.NextText());
    fields.Int(enter_chapter_id);
    // Must stand before the coin is read, as reading consumes the field. The |= keeps a true value
    // set by an earlier record, so the caller learns whether at least one record held coins.
    has_coin |= fields.HasMore();
    fields.Int(coin).Flag(is_lock_info_pending);
    // A negative balance is raised to 0, except for developers, who keep it.
    if (!UserInfo::SharedUserInfo()->is_dev_) coin = std::max(coin, 0);
    return write_again;
}

// --- Chapters

ChapterInfo* MapInfo::GetChapter(int index) const {
    // An index out of range gives null, so callers may pass on the negative index of a chapter
    // that isn't in this city.
    return index >= 0 && index < GetChapterSize()
               ? PlayerLists::GetChapterList()->chapter(static_map_->chapter_id(index))
               : nullptr;
}

std::vector<ChapterInfo*> MapInfo::Chapters() const {
    std::vector<ChapterInfo*> chapters;
    // Chapters missing from the list are left out, so a position in this vector can differ from
    // the index that GetChapter takes.
    for (int i = 0; i < GetChapterSize(); ++i)
        if (ChapterInfo* chapter = GetChapter(i)) chapters.push_back(chapter);
    return chapters;
}

std::vector<ChapterInfo*> MapInfo::OpenChapters() const {
    std::vector<ChapterInfo*> chapters = Chapters();
    // The order of the table is kept, which the searches for a first or last chapter rely on.
    std::erase_if(chapters, [](const ChapterInfo* chapter) { return !chapter->is_open; });
    return chapters;
}

namespace {

// Returns the element itself and not an iterator, so the result outlives a temporary vector passed
// in. Null when nothing matches or the list is empty.
template <class List, class Test>
ChapterInfo* FirstOf(List&& chapters, Test test) {
    const auto at = std::find_if(chapters.begin(), chapters.end(), test);
    return at == chapters.end() ? nullptr : *at;
}

// Takes its own copy of the vector because it is reversed in place.
template <class Test>
ChapterInfo* LastOf(std::vector<ChapterInfo*> chapters, Test test) {
    std::reverse(chapters.begin(), chapters.end());
    return FirstOf(chapters, test);
}

template <class Value>
int Sum(const std::vector<ChapterInfo*>& chapters, Value value) {
    int sum = 0;
    for (const ChapterInfo* chapter : chapters) sum += value(*chapter);
    return sum;
}

}  // namespace

// Searches by the chapter's number on the map, which is what enter_chapter_id holds, and not by
// the chapter's id.
ChapterInfo* MapInfo::GetChapterForChapterID(int chapter_id) const {
    return FirstOf(Chapters(), [=](const ChapterInfo* chapter) {
        return chapter->static_chapter()->number() == chapter_id;
    });
}

// Translates a number on the map to a chapter id; 0 means that the city has no such chapter.
int MapInfo::GetChapterClsIDFromChapterID(int chapter_id) const {
    const ChapterInfo* chapter = GetChapterForChapterID(chapter_id);
    return chapter ? chapter->id() : 0;
}

// The last chapter already released, whether the player has opened it or not.
ChapterInfo* MapInfo::GetLastChapter() const {
    return LastOf(Chapters(), [](const ChapterInfo* chapter) { return !chapter->IsComingSoon(); });
}

ChapterInfo* MapInfo::GetNextLockChapter() const {
    return FirstOf(Chapters(),
                   [](const ChapterInfo* chapter) { return !chapter->IsComingSoon() && !chapter->is_open; });
}

// Unlike GetNextLockChapter, this may return a chapter that is still coming soon.
ChapterInfo* MapInfo::GetNextOpenChapter() const {
    return FirstOf(Chapters(), [](const ChapterInfo* chapter) { return !chapter->is_open; });
}

ChapterInfo* MapInfo::GetCanPlayChapter() const {
    return FirstOf(OpenChapters(),
                   [](const ChapterInfo* chapter) { return chapter->GetUnProgressMaxLevel() != nullptr; });
}

// Searches from the end: if chapters 2 and 3 can both be opened, 3 is returned.
ChapterInfo* MapInfo::GetCanOpenChapter() const {
    return LastOf(Chapters(), [](const ChapterInfo* chapter) { return chapter->CheckChapterCanOpen(); });
}

ChapterInfo* MapInfo::GetCurProgressChapter() const { return ChapterInfo::ProgressOf(Chapters()); }

// Falls back to the chapter in progress when none was entered yet (0) or the saved number is no
// longer found in the city.
ChapterInfo* MapInfo::GetCurChapter() const {
    ChapterInfo* chapter = enter_chapter_id == 0 ? nullptr : GetChapterForChapterID(enter_chapter_id);
    return chapter ? chapter : GetCurProgressChapter();
}

// After the last chapter the way goes on in the next city, but only if that one is open. With 5
// chapters, index 3 leads to index 4, and index 4 leads to chapter 0 of the next city. A chapter
// that isn't in this city gives null.
ChapterInfo* MapInfo::GetNextChapter(const ChapterInfo* chapter) const {
    const int index = GetChapterIndex(chapter->id());
    if (index < 0) return nullptr;
    if (index + 1 < GetChapterSize()) return GetChapter(index + 1);
    const MapInfo* next = GetNextMap();
    return next && next->is_open ? next->GetChapter(0) : nullptr;
}

void MapInfo::EnterChapter(int chapter_id) {
    // Entering the same chapter again costs no save, and an endless level in play must not change
    // the remembered chapter.
    if (chapter_id == enter_chapter_id || Endless().IsCurPlayLevelsEndless()) return;
    enter_chapter_id = chapter_id;
    Save();
}

// --- Stars, passes and works

int MapInfo::GetMapCurStars() const {
    return is_open
               ? Sum(OpenChapters(), [](const ChapterInfo& chapter) { return chapter.GetChapterCurStars(); })
               : 0;
}

// Looks for a chapter that fails the grade. Closed and coming chapters are asked too, and an open
// city without chapters counts as passed.
bool MapInfo::IsAllChapterPass(int grade) const {
    return is_open &&
           !FirstOf(Chapters(), [=](const ChapterInfo* chapter) { return !chapter->IsAllLevelPass(grade); });
}

bool MapInfo::IsAllChapterRewardGet() const {
    return is_open &&
           !FirstOf(Chapters(), [](const ChapterInfo* chapter) { return !chapter->is_reward_got; });
}

// Takes the last chapter of the table, even one still coming soon, unlike GetLastChapter. Without
// chapters the index is -1, GetChapter gives null and the answer is false.
bool MapInfo::IsLastChapterOpen() const {
    const ChapterInfo* last = GetChapter(GetChapterSize() - 1);
    return is_open && last && last->is_open;
}

int MapInfo::GetAllChapterPassNum(int grade) const {
    return Sum(OpenChapters(), [=](const ChapterInfo& chapter) { return chapter.GetAllLevelPassNum(grade); });
}

// Counts the levels of closed chapters too, while GetAllChapterPassNum counts only open ones, so a
// partly opened city stays below its maximum.
int MapInfo::GetAllChapterPassNumMax() const {
    return Sum(Chapters(), [](const ChapterInfo& chapter) { return chapter.GetLevelSize(); });
}

int MapInfo::GetAllChapterPassNumPercent(int grade) const {
    const int all = GetAllChapterPassNumMax();
    // Avoids dividing by zero in a city without levels. The cast below cuts off the fraction: 2 of
    // 3 levels give 66.
    if (all == 0) return 0;
    return static_cast<int>(static_cast<float>(GetAllChapterPassNum(grade)) / static_cast<float>(all) * 100);
}

std::string MapInfo::GetAllChapterPassNumStr(int grade) const {
    return std::to_string(GetAllChapterPassNum(grade)) + "/" + std::to_string(GetAllChapterPassNumMax());
}

bool MapInfo::IsComplete() const {
    return !FirstOf(Chapters(), [](const ChapterInfo* chapter) { return chapter->IsComingSoon(); });
}

// Each released chapter must be there, be open and have its chapter work complete for the grade. A
// chapter without such a work doesn't hold the city back.
bool MapInfo::IsAllChapterAchivementFulfil(int grade) const {
    if (!is_open) return false;
    for (int i = 0; i < GetChapterSize(); ++i) {
        const ChapterInfo* chapter = GetChapter(i);
        if (chapter && chapter->IsComingSoon()) continue;
        // A chapter missing from the list counts as not fulfilled here, while Chapters() would
        // silently skip it. That is why this loop goes by index.
        if (!chapter || !chapter->is_open) return false;
        const ChapterWorkInfo* work =
            ChapterWorks().GetChapterWorkInfoForKey(ChapterWorkKind::kChapterGrade, chapter->id());
        if (work && !work->IsGradeComplte(grade)) return false;
    }
    return true;
}

// Climbs from grade 1 and stops at the first one not fulfilled: with 1 and 2 fulfilled but not 3,
// the result is 2. The range is 0 to 3.
int MapInfo::GetAllChapterPassNumGrade() const {
    int grade = 0;
    while (grade < 3 && IsAllChapterAchivementFulfil(grade + 1)) ++grade;
    return grade;
}

ChapterWorkInfo* MapInfo::GetMapChapterWorkInfo() const {
    return ChapterWorks().GetChapterWorkInfoForKey(ChapterWorkKind::kMapGrade, id());
}

// Brings the works of the city's three grades in line with its chapters. A grade that isn't
// fulfilled, or a city with chapters still to come, resets the work. The first update that reports
// true ends the call, so higher grades wait for the next one.
bool MapInfo::CheckMapAchievement() {
    if (!is_open || !static_map_->is_main_map()) return false;
    for (int grade = 1; grade <= 3; ++grade) {
        if (!IsComplete() || !IsAllChapterAchivementFulfil(grade))
            ChapterWorks().ResetChapterWorkInfo(ChapterWorkKind::kMapGrade, id(), grade);
        else if (ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kMapGrade, id(), grade, true))
            return true;
    }
    return false;
}

// --- Opening and content

bool MapInfo::IsConditionFulfil() const {
    // The keys that count are those of the city before, not this one's. With a limit of 30, 29
    // keys there keep this city closed and 30 open it. A limit of 0 needs no city before; with
    // another limit, a missing one means false.
    if (IsComingSoon()) return false;
    if (static_map_->open_limit() == 0) return true;
    const MapInfo* before = GetPreMap();
    return before && before->keys >= static_map_->open_limit();
}

// True only if this very call opened the city; an open city gives false. With save false the
// change stays in memory until something else saves the list.
bool MapInfo::OpenMap(bool save) {
    if (!CanOpen()) return false;
    is_open = true;
    if (save) Save();
    return true;
}

MapInfo* MapInfo::GetPreMap() const { return PlayerLists::GetMapList()->GetPreMap(id()); }
MapInfo* MapInfo::GetNextMap() const { return PlayerLists::GetMapList()->GetNextMap(id()); }

bool MapInfo::CanDownload() const {
    return IsComingSoon() && ContentDate(UserInfo::SharedUserInfo()->GetNewMapDate(), id()).HasCome();
}

std::string MapInfo::GetMapOpenTips() const {
    std::string text = Texts().str(TextId::kOpenFromTo);
    Utils::replaceSignString(text, "#1", static_map_->open_date_start().c_str(), 2);
    Utils::replaceSignString(text, "#2", static_map_->open_date_end().c_str(), 2);
    return text;
}

bool MapInfo::IsNextMapNear() const {
    const ChapterInfo* last = GetLastChapter();
    // A city without released chapters counts as finished, so it doesn't hold back the next one.
    return HasNextMap() && (!last || last->is_open);
}

bool MapInfo::CheckMapCsbFileIsExist(bool need_bundles) const {
    // Asked before the check for packs, so missing bundles give false even when the content
    // doesn't come in packs.
    if (need_bundles && !ZRHotUpdaterController::SharedController()->ExistChapter(id())) return false;
    if (!ContentComesInPacks()) return true;
    const int view = static_map_->view_id();
    // A view id of 0 means there is no layout to look for, and the city counts as not there.
    return view != 0 && ContentLayoutExists("MapInfo", "CheckMapCsbFileIsExist", "map", id(), view);
}

std::string MapInfo::GetMapName() const {
    return static_map_->map_name_id() == 0 ? std::string() : Texts().str(static_map_->map_name_id());
}
const StaticRes* MapInfo::GetMapIcon() const { return FindRes(static_map_->icon_id()); }
const StaticRes* MapInfo::GetMapCoinIcon() const { return FindRes(static_map_->coin_icon_id()); }

// --- Coins

// The wallet keeps the callback even when the cities are built again, so the callback looks the city up.
void MapInfo::EnterMap() {
    Wallet().UpdateUserCoin(coin, [id = id()](int coins) {
        MapInfo* map = PlayerLists::GetMapList()->map(id);
        // The id may have no city any more after a rebuild; the coins are then dropped.
        if (!map) return;
        map->ForceSetMapCoin(coins);
        SceneBuilder* scenes = BuildersDirector::SharedBuildersDirector()->GetSceneBuilder();
        // The menu bar is refreshed only if it exists already; none is created for this.
        if (FrameMenuView* hud = scenes->GetExistFrameMenuView()) hud->RefreshCoin(true);
    });
}

// The shown city is left out because its coins come back through the wallet's callback, which
// overwrites this value. With 100 coins, ResetMapCoin(50) on another city gives 150. Zero and
// negative amounts add nothing, nor does any amount while no city is shown, but the list is saved
// all the same.
void MapInfo::ResetMapCoin(int coins) {
    const MapInfo* shown = PlayerLists::GetMapList()->GetCurMap();
    if (coins > 0 && shown && shown != this) coin += coins;
    Save();
}

void MapInfo::ForceSetMapCoin(int coins) {
    coin = coins;
    Save();
}

// --- The pause after a hard level

void MapInfo::Tick(float dt) {
    // Without this check a city with no pause would count below zero and save on each tick. Ending
    // the pause clears the date, so it happens once.
    if (!IsHardLevelCoollingDown()) return;
    hard_level_seconds -= dt;
    if (hard_level_seconds <= 0) HardLevelCoollongDownFulfil(true);
}

// Sets both halves of the pause: the date survives a restart through the record, the seconds serve
// the running game. A call during a pause starts it anew.
void MapInfo::PlayHardLevel() {
    hard_level_date = Utils::getSystemTimeFormatForDay(0);
    hard_level_seconds = ConstantTbl::SharedConstantTbl()->constant_value_float(ConstantId::kHardLevelPause);
    Save();
}

bool MapInfo::CanHardLevelEnter(const ChapterInfo* chapter) const {
    return chapter && chapter->IsHardLevelActive() && !IsHardLevelCoollingDown();
}

// An empty date is what marks the pause as over, so clearing it reopens the hard levels. Read
// passes false, as it reports the need to write through its result instead.
void MapInfo::HardLevelCoollongDownFulfil(bool save) {
    hard_level_date.clear();
    hard_level_seconds = 0;
    if (save) Save();
}

bool MapInfo::ReadHardLevelCoollingDown(const std::string& start) {
    hard_level_date = start;
    if (start.empty()) return false;
    const int pause = ConstantValue(ConstantId::kHardLevelPause);
    const int64_t passed = Utils::getSecondsDistanceDate(start);
    // With a pause of 600 seconds, 601 passed end it and the record must be written without the
    // date. At exactly 600 it stays with 0 seconds left, and the next Tick ends it.
    if (passed > pause) {
        HardLevelCoollongDownFulfil(false);
        return true;
    }
    Utils::BeginAnewIfAhead(hard_level_date);
    // 200 of 600 seconds passed leave 400. A start date ahead of the clock gives a negative
    // distance, which counts as 0, so the wait is never longer than one full pause.
    hard_level_seconds = static_cast<float>(pause - std::max<int64_t>(passed, 0));
    // Below 1 the date may have just been replaced, so the caller is asked to write the record
    // again.
    return passed < 1;
}

std::string MapInfo::GetHardLevelCoollingDownStr() const {
    return Texts().time_str(hard_level_seconds, false);
}

float MapInfo::GetHardLevelCoollingDownUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(hard_level_seconds);
}

int MapInfo::GetResetHardLevelCoollingDownGem() {
    const EconomyInfo* price = Wallet().GetEconomyInfo(kEndHardLevelPause);
    // Without a row for the price the result is 0, which the two texts below then show.
    return price ? price->GetConsume(kWealthGem) : 0;
}
std::string MapInfo::GetHardLevelResetCoollingDownCostStr() {
    return Texts().sign_str(kEndPause, GetResetHardLevelCoollingDownGem());
}
std::string MapInfo::GetHardLevelResetCoollingDownCostTips() {
    return Texts().sign_str(kEndPauseTips, GetResetHardLevelCoollingDownGem());
}
