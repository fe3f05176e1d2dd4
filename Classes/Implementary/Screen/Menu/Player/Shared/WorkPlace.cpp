/*
 * Works out which restaurant, tab and kind of level help the player with a chapter work, and
 * whether it makes sense to lead there. PlaceOfWork tries the table of rule works first and then
 * decides by the work's type, choosing among the work's own chapter, the current objective and the
 * latest open one. CanGoToWork asks PlaceOfWork for a place and then demands a won level. Nothing
 * is stored here, so each call reads the player's lists afresh.
 */
#include "Implementary/Screen/Menu/Player/Shared/WorkPlace.h"

#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

namespace {

using namespace ChapterWorkKind;

// kLevelsTab is 0, the default of WorkPlace::tab, so a place given by its chapter alone means the
// levels tab.
enum { kLevelsTab, kFoodsTab, kMachinesTab };

// Chapter works that count only levels with a certain rule.
struct RuleWork {
    EChapterSubType kind;
    // Returns null if the chapter has no such level, which is how PlaceOfWork tests a chapter.
    LevelInfo* (ChapterInfo::*last_level)() const;
    RuntimeInfo::ELevelKind level_kind;
};
constexpr RuleWork kRuleWorks[] = {
    {kNoGuestMistake, &ChapterInfo::GetLastNoGuestGoneLevel, RuntimeInfo::kNoGuestGone},
    {kNoBurntFood, &ChapterInfo::GetLastNoFoodFailLevel, RuntimeInfo::kNoFoodFail},
    {kNoDustbin, &ChapterInfo::GetLastNoDustbinUsedLevel, RuntimeInfo::kNoDustbin}};

const RuleWork* RuleOf(const StaticChapterWork& work) {
    for (const RuleWork& rule : kRuleWorks)
        if (rule.kind == work.type()) return &rule;
    return nullptr;
}

// Walks the chapters from the end, so the first match is the last in the list's order. Returns
// null if no open main-line chapter passes.
template <class Test>
ChapterInfo* LatestOpen(Test test) {
    const auto& chapters = PlayerLists::GetChapterList()->chapters();
    for (auto each = chapters.rbegin(); each != chapters.rend(); ++each)
        if (ChapterInfo& chapter = *each->second;
            chapter.IsMainLineChapter() && chapter.is_open && test(chapter))
            return &chapter;
    return nullptr;
}

bool LacksMachines(const ChapterInfo& chapter) { return !chapter.IsAllMachineLevelMax(); }
bool LacksUpgrades(const ChapterInfo& chapter) {
    return !chapter.IsAllBaseFoodLevelMax() || LacksMachines(chapter);
}

// The first restaurant with a level that lacks its first star; if there is none, the first with a level that
// lacks its second star, and so on.
WorkPlace PlaceInCity(int id, ChapterInfo* current) {
    const MapInfo* city = PlayerLists::GetMapList()->map(id);
    if (!city) return {};
    // A closed city has nothing to play yet, so the current chapter stands in, which may be null.
    if (!city->is_open) return {current};
    for (const int grade : {1, 2, 3})
        for (int i = 0; i < city->GetChapterSize(); ++i)
            if (ChapterInfo* chapter = city->GetChapter(i);
                chapter && !chapter->IsComingSoon() && !chapter->IsAllLevelPass(grade))
                return {chapter};
    // Reached when no restaurant lacks a star, and CanGoToWork then answers false.
    return {};
}

}  // namespace

WorkPlace PlaceOfWork(const StaticChapterWork& work) {
    if (const RuleWork* rule = RuleOf(work))
        return {LatestOpen(
                    [rule](const ChapterInfo& chapter) { return (chapter.*rule->last_level)() != nullptr; }),
                kLevelsTab, rule->level_kind};
    ChapterInfo* own = PlayerLists::GetChapterList()->chapter(work.chapter_id());
    ChapterInfo* current = PlayerLists::GetChapterList()->GetCurObjectiveChapter();
    // The current chapter needs only to pass the test. Being open and on the main line is checked
    // just for the fallback.
    const auto current_or_latest = [current](auto test) {
        return current && test(*current) ? current : LatestOpen(test);
    };
    switch (work.type()) {
        case kDish:
        case kChapterGrade:
        case kOrder:
        case kCoinsEarned:
            return {own};
        case kLove:
            return {own, kLevelsTab, RuntimeInfo::kLoveOrLast};
        case kCombo:
        case kFoodMade:
        case kBoosterUsed:
        case kWin:
        case kWinToday:
            return {current};
        case kCoinsSpent: {
            // The work's own chapter wins even if its machines are all at their top level. The tab
            // then falls back to the foods.
            ChapterInfo* chapter = own ? own : current_or_latest(LacksMachines);
            return {chapter, chapter && LacksMachines(*chapter) ? kMachinesTab : kFoodsTab};
        }
        case kKitchenDone: {
            ChapterInfo* chapter = current_or_latest(LacksUpgrades);
            // Foods come first: a kitchen lacking both a food and a machine upgrade opens on the
            // foods, and on the machines once the foods are done.
            return {chapter, chapter && chapter->IsAllBaseFoodLevelMax() ? kMachinesTab : kFoodsTab};
        }
        case kMapGrade:
            return PlaceInCity(work.progress_id(0), current);
        default:
            return {};
    }
}

bool CanGoToWork(const StaticChapterWork& work) {
    // A missing chapter doesn't count as unplayed, so works without a chapter of their own get
    // past the first check.
    const auto is_unplayed = [](const ChapterInfo* chapter) {
        return chapter && chapter->GetChapterLevelsPassNum() < 1;
    };
    if (is_unplayed(PlayerLists::GetChapterList()->chapter(work.chapter_id()))) return false;
    if (!PlaceOfWork(work).chapter) return false;
    // For a city's grade the first restaurant of that city must have a won level. Other types
    // leave `city` null and are accepted at this point.
    const MapInfo* city =
        work.type() == kMapGrade ? PlayerLists::GetMapList()->map(work.progress_id(0)) : nullptr;
    return !city || !is_unplayed(city->GetChapter(0));
}
