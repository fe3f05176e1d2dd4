// Finding events, and putting them in order.
#include <algorithm>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"

using namespace ActivityKinds;
using Activities = ActivityList::Activities;

namespace {

// Answers queries about events and builds the ordered lists shown to the player. First and All
// walk the events by id and apply a kind filter and an optional test; nearly all other queries
// rest on them, and those that need another order sort the result or try kinds in turn. The HUD's
// list takes running events with content, then appends coming ones by priority. Positions are
// cached in each event's sort_index until ClearActivitySortIndex() resets them.
constexpr int kLevelsOfNotice = 5;  // an event is announced so many levels before it opens

// A coming event is left out if the list already has one of the same set (kListedAsGoods) or of the same kind
// (kListedOnce).
constexpr KindSet kListedAsGoods{kPlainGoods, kCommonRanks};
constexpr KindSet kListedOnce{kCookingSkill, kTreasureChest, kOvercomeDial,  kWinningStreak, kPerfectColoring,
                              kDriveIn,      kTennisPK,      kMultipleParty, kBranchParty,   kLongCollects};

// A party without a chapter is similar to none, so a missing chapter never hides another party.
bool IsSameSizeOfParty(const ActivityInfo& party, const ActivityInfo& other) {
    const ChapterInfo *own = party.GetSinglePartyChapter(), *others = other.GetSinglePartyChapter();
    return other.IsSingleParty() && own && others && own->GetLevelSize() == others->GetLevelSize();
}

// The first family that fits the event settles the answer. Kinds in kListedOnce are compared by
// exact type, so two different kinds of kLongCollects can both be listed. An event that fits none
// of the cases is like no other and is not left out.
bool IsListedLike(const ActivityInfo& event, const ActivityInfo& other) {
    for (const KindSet family : {kListedAsGoods, kChefRoads})
        if (event.Is(family)) return other.Is(family);
    if (event.IsSingleParty()) return IsSameSizeOfParty(event, other);
    return event.Is(kListedOnce) && other.Is(event.GetActivityType());
}

ActivityInfo* FrontOf(const Activities& events) { return events.empty() ? nullptr : events.front(); }

}  // namespace

// An empty test accepts any event of the kinds. The walk ends at the first match, so a test that
// changes events does not reach those after it.
ActivityInfo* ActivityList::First(KindSet kinds, const Test& test) const {
    for (const auto& [id, event] : activities_)
        if (event->Is(kinds) && (!test || test(*event))) return event;
    return nullptr;
}

Activities ActivityList::All(KindSet kinds, const Test& test) const {
    Activities events;
    for (const auto& [id, event] : activities_)
        if (event->Is(kinds) && (!test || test(*event))) events.push_back(event);
    return events;
}

// --- By kind

ActivityInfo* ActivityList::GetActivity(KindSet kinds) const { return First(kinds, {}); }

Activities ActivityList::GetActivities(KindSet kinds) const { return All(kinds, {}); }

ActivityInfo* ActivityList::GetRunningActivity(KindSet kinds) const {
    return First(kinds, &ActivityInfo::IsRunning);
}

ActivityInfo* ActivityList::GetRunningActivityForId(int id) const {
    ActivityInfo* event = activity(id);
    return event && event->IsRunning() ? event : nullptr;
}

int ActivityList::GetRunningActivityNum() const {
    return static_cast<int>(All(kAny, &ActivityInfo::IsRunning).size());
}

ActivityInfo* ActivityList::OpenAndRunning(KindSet kinds) const {
    return First(kinds, [](const ActivityInfo& event) { return event.IsRunning() && event.IsOpen(); });
}

bool ActivityList::ExistRunningActivity() const { return OpenAndRunning(kAny); }

ActivityInfo* ActivityList::GetRunningFlowerMasterActivity() const { return OpenAndRunning(kFlowerMaster); }

bool ActivityList::HasLife(KindSet kinds, bool started) const {
    return First(kinds, [started](ActivityInfo& event) { return event.HasLife(started); });
}

bool ActivityList::CanActivityLevelPlay() const {
    return CanAddActivityProgress(kLevels) || HasLife(kPropLevels, false);
}

void ActivityList::GetActivityRoleIds(std::vector<int>& roles) const {
    for (const auto& [id, event] : activities_) event->GetRoleIds(roles);
}

// --- In progress

ActivityInfo* ActivityList::GetProgressActivity(KindSet kinds, EViewId view) const {
    return First(kinds, [view](const ActivityInfo& event) {
        return (view == -1 || event.static_activity()->view_id() == view) && event.IsActivityProgress();
    });
}

Activities ActivityList::GetProgressActivities(KindSet kinds) const {
    return All(kinds, &ActivityInfo::IsActivityProgress);
}

ActivityInfo* ActivityList::FirstInProgress(std::initializer_list<EActivityType> kinds, EViewId view) const {
    // The order of the kinds outweighs the id: with {kChefRoad3, kChefRoad}, a kChefRoad3 event
    // with id 40 is returned before a kChefRoad event with id 7.
    for (const EActivityType kind : kinds)
        if (ActivityInfo* event = GetProgressActivity(kind, view)) return event;
    return nullptr;
}

ActivityInfo* ActivityList::GetProgressChefRoadActivity(EViewId view) const {
    return FirstInProgress({kChefRoad3, kChefRoad}, view);
}

ActivityInfo* ActivityList::GetProgressLongCollectActivity() const {
    return FirstInProgress({kTopService, kColorfulParty, kDinnerRush, kCleanPlate});
}

ActivityInfo* ActivityList::GetProgressGoodsActivityForCollect() const {
    const Test collects = [](const ActivityInfo& event) {
        return event.IsRunning() && event.CanAddProgress();
    };
    // Long collects are tried first, whatever their ids; the other kinds count only if none of
    // them can add progress.
    ActivityInfo* event = First(kLongCollects, collects);
    return event ? event : First({kPlainGoods, kDriveIn, kTennisPK}, collects);
}

ActivityInfo* ActivityList::GetProgressGoodsActivity(bool goods_only) const {
    if (goods_only) return GetProgressActivity(kGoods);
    ActivityInfo* event = GetProgressGoodsActivityForCollect();
    return event ? event : GetProgressActivity(kCommonRanks);
}

Activities ActivityList::GetCanRewardActivities(KindSet kinds) const {
    Activities events = All(kinds, &ActivityInfo::CanGetReward);
    // False sorts before true, and the stable sort keeps the id order within each half. If 3 and 8
    // are running and 5 and 9 are not, the result is 5, 9, 3, 8.
    std::ranges::stable_sort(events, {}, &ActivityInfo::IsRunning);
    return events;
}

ActivityInfo* ActivityList::GetCanRewardActivity(KindSet kinds) const {
    return FrontOf(GetCanRewardActivities(kinds));
}

// --- Sorting

Activities ActivityList::GetPriorityActivities() const {
    Activities events = GetActivities(kAny);
    // Smaller numbers come first, and big parties get 0 whatever their kind. Events of equal
    // priority stay in id order.
    std::ranges::stable_sort(events, {}, [](const ActivityInfo* event) {
        return event->IsBigParty() ? 0 : ActivityKind::Priority(event->GetActivityType());
    });
    return events;
}

void ActivityList::PrepareUIActivities() {
    for (const auto& [id, event] : activities_) {
        // This has to come before GetUIActivities() below, which lists big parties by whether they
        // are coming. The loop also fetches content for running events that lack it, because
        // GetUIActivities() leaves those out.
        event->CheckBigPartyComing();
        if (event->IsRunning() && !event->CheckActivityCsbFile()) ActivityContent::FetchWithItsCity(*event);
    }
    for (ActivityInfo* event : GetUIActivities())
        if (!event->CheckActivityCsbFile()) ActivityContent::Fetch(*event);
}

Activities ActivityList::GetRunningActivities() const {
    return All(kAny, [](ActivityInfo& event) { return event.IsRunning() && event.CheckActivityCsbFile(); });
}

void ActivityList::GetComingActivityAfterLevels(Activities& list, int levels) const {
    int index = static_cast<int>(list.size()) - 1;
    for (ActivityInfo* event : GetPriorityActivities()) {
        // The index grows for skipped events too, so sort_index keeps the order but can have gaps.
        // With two events already in the list, coming events at places 0 and 3 of the priority
        // order get 2 and 5.
        ++index;
        if (!event->IsComingAfterSomeLevels(levels) && !event->IsBigPartyComing()) continue;
        // The list includes events appended earlier in this loop, so of two similar coming events
        // the one with the better priority stays.
        if (std::ranges::any_of(list,
                                [event](const ActivityInfo* other) { return IsListedLike(*event, *other); }))
            continue;
        list.push_back(event);
        event->sort_index = index;
    }
}

Activities ActivityList::GetUIActivities() const {
    Activities list = GetRunningActivities();
    GetComingActivityAfterLevels(list, kLevelsOfNotice);
    return list;
}

int ActivityList::GetRunningActivitySortIndex(ActivityInfo* event, bool with_coming) const {
    // A cached index is returned whatever with_coming says, and even if the list has changed
    // since. Call ClearActivitySortIndex() first to get a fresh position. An event that is not in
    // the list yields -1.
    if (event->sort_index != -1) return event->sort_index;
    const Activities list = with_coming ? GetUIActivities() : GetRunningActivities();
    const auto found = std::ranges::find(list, event);
    return found == list.end() ? -1 : event->sort_index = static_cast<int>(found - list.begin());
}

void ActivityList::ClearActivitySortIndex() {
    for (const auto& [id, event] : activities_) event->sort_index = -1;
}

void ActivityList::FiltrateActivity(Activities& list) {
    const auto contest =
        std::ranges::find_if(list, [](const ActivityInfo* event) { return event->Is(kCommonRanks); });
    if (contest != list.end()) list.erase(contest);
}

bool ActivityList::ExsitRunningSimilarActivity(const ActivityInfo* event) const {
    // The family sets which events compete: single parties with each other, likewise the goods
    // counter and the chef roads, and otherwise only events of exactly the same kind. Single
    // parties must also match in level size, as checked below.
    const KindSet family = event->IsSingleParty()               ? kSingleParties
                           : event->Is(kSharingTheGoodsCounter) ? kSharingTheGoodsCounter
                           : event->Is(kChefRoads)              ? kChefRoads
                                                                : KindSet(event->GetActivityType());
    // If the days of two chef roads have come, the one with a calendar date goes first.
    const auto goes_first = [event](const ActivityInfo& other) {
        const auto has_date = [](const ActivityInfo& road) {
            return road.static_activity()->date_type() >= StaticActivity::kYearly;
        };
        // Lets a dated road count even if it is not alive, as long as it has time left. If both
        // roads have a date, or neither has, only being alive counts.
        return event->Is(kChefRoads) && has_date(other) && !has_date(*event) && other.GetLifeLeftSecs() > 0;
    };
    return First(family, [&](const ActivityInfo& other) {
        return &other != event && (other.IsAlive() || goes_first(other)) && other.IsOpen() &&
               (!event->IsSingleParty() || IsSameSizeOfParty(*event, other));
    });
}

// --- New events

Activities ActivityList::GetNewActivities() const {
    Activities events;
    // CheckLife() runs for each event, and CheckNewActivity() only for those that pass it.
    for (ActivityInfo* event : GetPriorityActivities())
        if (event->CheckLife() && event->CheckNewActivity()) events.push_back(event);
    return events;
}

Activities ActivityList::GetNewRunningActivities() const {
    Activities events = GetNewActivities();
    // Reverses only the unbroken run of parties at the front: P1, P2, P3, G1 becomes P3, P2, P1,
    // G1. A party that comes after another kind of event keeps its place.
    std::reverse(events.begin(), std::ranges::find_if_not(events, &ActivityInfo::IsParty));
    return events;
}

// With several parties in front, this is the last of them by priority, not the first.
ActivityInfo* ActivityList::CheckNewRunningActivity() const { return FrontOf(GetNewRunningActivities()); }

Activities ActivityList::CheckLifeRunningActivities() const {
    // CheckLife() comes first so that IsRunning() is asked after the life was checked. The result
    // is in id order, unlike that of GetNewActivities().
    return All(kAny, [](ActivityInfo& event) {
        return event.CheckLife() && (event.IsRunning() || event.CheckNewActivity());
    });
}
