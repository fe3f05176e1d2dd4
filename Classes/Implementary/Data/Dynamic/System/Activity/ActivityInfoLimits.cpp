// What keeps an event's life from starting, and how events are announced.
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ContentArrival.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/NotificationTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"

using namespace ActivityKinds;
using ActivityCalendar::kHour;

namespace {

// A party that needs this level was made for the first city's old layout: the new one may lack its kitchens.
constexpr int kOldLayoutLevel = 12;

// 0 for events that every player gets.
int EnergyTypeOf(int activity) {
    // In the China channel neither party is tied to an energy type, so both count as events for
    // everyone.
    if (Channel().IsChinaChannel()) return 0;
    return activity == ActivityInfo::kPartyOfEnergyType1   ? 1
           : activity == ActivityInfo::kPartyOfEnergyType2 ? 2
                                                           : 0;
}

int HoursOf(int notification) {
    const Notification* row = NotificationTbl::SharedNotificationTbl()->notification(notification);
    // An unknown notification counts as 0 hours, which moves the reminder by nothing.
    return row ? row->time_data() : 0;
}

}  // namespace

bool ActivityInfo::IsOpen() const {
    // When `only_open` is set, it overrules the row's own switch, even for an event that the row
    // closes. Events with menu 0 are not bound by it.
    if (only_open && row_->menu() != 0) return only_open->contains(GetActivityID());
    return row_->is_open() || User().is_all_maps_open_;
}

bool ActivityInfo::IsDevParty() const { return User().IsDevParty(GetActivityID()); }

// True means that something keeps the life from starting. CanStartLife() asks with `strict`, which
// adds the event's own state, the player's level, similar running events and the levels left to
// play. A dev party skips these and the date, but must still be open and fit the map.
bool ActivityInfo::CheckLifeLimit(bool strict) const {
    if (!IsOpen() || CheckActivityMapLimit()) return true;
    if (IsDevParty()) return false;
    if (strict && (IsAlive() || HasJustRunOut() || CheckProgressLevelLimit() || CheckActivityTypeLimit() ||
                   !CanPlayLevels()))
        return true;
    return CheckLifeDateLimit();
}

LevelInfo* ActivityInfo::GetLevelLimitInfo() const {
    const int level = row_->progress_level_limit();
    // A limit of 0 means no limit and gives nullptr, which CheckProgressLevelLimit() takes as
    // nothing to wait for.
    return level == 0 ? nullptr : PlayerLists::GetLevelList()->level(level);
}

bool ActivityInfo::CheckProgressLevelLimit() const {
    const LevelInfo* level = GetLevelLimitInfo();
    return level && !level->IsLevelOncePass();
}

bool ActivityInfo::HasJustRunOut() const {
    if (IsAlive() || time_stamp == 0) return false;
    const int64_t since = Utils::getSecondsDistanceDate(std::to_string(time_stamp));
    // time_stamp holds the end of the last life, so a negative value means the clock stands before
    // that end. At -3600 the event has just run out and gets no new life; at 10 it may start
    // again.
    return since < 0 && since >= -ActivityCalendar::kDay;
}

bool ActivityInfo::CheckActivityTypeLimit() const {
    return Is({kActivities, kParties, kChefRoads}) && Events().ExsitRunningSimilarActivity(this);
}

bool ActivityInfo::CheckActivityMapLimit() const {
    if (row_->progress_level_limit() != kOldLayoutLevel || !User().IsNewMap1Version()) return false;
    // The row's sub_type() is used as the map's id here. One dropped chapter in that map is enough
    // to rule the party out; an unknown map rules out nothing.
    const MapInfo* map = PlayerLists::GetMapList()->map(row_->sub_type());
    for (int index = 0; map && index < map->GetChapterSize(); ++index) {
        const ChapterInfo* chapter = map->GetChapter(index);
        if (chapter && chapter->static_chapter()->is_dropped()) return true;
    }
    return false;
}

// Parties that share a week take turns. True: another party goes first, since this one was already played, or
// is in the city where the player is.
bool ActivityInfo::CheckMainLinePartyWeekLifeStartLimit() const {
    // A living party keeps its turn, and a party without a main line kitchen takes no part in the
    // turns.
    const ChapterInfo* kitchen = IsAlive() || !IsSingleParty() ? nullptr : GetSinglePartyMainLineChapter();
    if (!kitchen) return false;
    const bool was_played = Events().ExistPlayedMainLineSingleParty(GetActivityID());
    const ActivityInfo* other = Events().GetNotPlayedMainLineSingleParty(this);
    if (!other) {
        // No unplayed party is left, so the round is over: this one leaves the played list and may
        // start again. The check therefore changes state.
        if (was_played) Events().RemovePlayedMainLineSingleParty(this);
        return false;
    }
    const MapInfo* city = PlayerLists::GetMapList()->GetCurProgressMap();
    const ChapterInfo* others = other->GetSinglePartyMainLineChapter();
    // An unplayed party in the player's city lets the other go first only if that one's kitchen is
    // in another city. If both are in the player's city, it does not wait.
    return was_played || (kitchen->GetMapInfo() == city && others && others->GetMapInfo() != city);
}

bool ActivityInfo::CanPlayLevels() const {
    const MapList& maps = *PlayerLists::GetMapList();
    const ActivityKind::ENeeds needs = row_->kind().needs;
    switch (needs) {
        case ActivityKind::kImpossible:
            return false;
        case ActivityKind::kNoContent:
            return true;
        case ActivityKind::kNextChapter:
            return !maps.IsLastProgressChapter();
        case ActivityKind::kKeys:
            // Asks only for the keys still missing: with a last objective of 30 and a progress of
            // 12, 18 must be left to win.
            return !maps.IsLastProgressChapter() && maps.HasLeftKeys(GetLastObjective() - progress_);
        case ActivityKind::kNextCity:
        case ActivityKind::kTwoCities:
            // Both city kinds share the check below the switch.
            break;
    }
    const MapInfo* city = maps.GetCurProgressMap();
    if (!city || !city->HasNextMap()) return false;
    const MapInfo* next = city->GetNextMap();
    // kNextCity is content with one city ahead, while kTwoCities needs another after it. If
    // GetNextMap() gives nothing although a next map was reported, that counts as enough.
    return needs == ActivityKind::kNextCity || !next || next->HasNextMap();
}

bool ActivityInfo::HasLevelsAhead(int count) const {
    const ActivityKind& kind = row_->kind();
    const MapList& maps = *PlayerLists::GetMapList();
    // A looser check than CanPlayLevels(): enough keys or a further chapter will do, whichever
    // cities are ahead. GetLifeLeftSecs() ends a living event's time when this fails and no quiz
    // question is left.
    return kind.needs == ActivityKind::kNoContent || kind.levels == ActivityKind::kByGoods ||
           maps.HasLeftKeys(count) || !maps.IsLastProgressChapter();
}

bool ActivityInfo::CanStartSummaryActivityLife() const {
    const int energy_type = EnergyTypeOf(GetActivityID());
    if (energy_type == 0) return true;
    if (IsRunning()) {
        User().consume_energy_type_ = energy_type;  // even if the online setting has changed
        return false;
    }
    const int twin = energy_type == 1 ? kPartyOfEnergyType2 : kPartyOfEnergyType1;
    // The two parties exclude each other: one can start only while its twin is not running and the
    // player's energy type is its own.
    return !Events().GetRunningActivityForId(twin) && checkComingSummaryActivity();
}

bool ActivityInfo::checkComingSummaryActivity() const {
    const int energy_type = EnergyTypeOf(GetActivityID());
    return energy_type == 0 || User().GetConsumeEnergyType() == energy_type;
}

bool ActivityInfo::CheckActivityCsbFile(bool download, bool with_message) {
    if (!IsParty()) return true;
    const Chapters chapters = GetPartyInfos();
    // A party without chapters has nothing to play and never counts as ready.
    if (chapters.empty()) return false;
    const bool uses_bundles = ZRHotUpdaterController::SharedController()->IsEnabled();
    // Without bundles, an earlier successful check stands and is not repeated; with bundles, the
    // chapters are checked on each call.
    if (!uses_bundles && (is_res_checked_ || !ContentComesInPacks())) return true;
    is_res_checked_ = true;
    // `&=` does not stop at the first missing chapter, so with `download` HasChapter() is asked to
    // fetch for each one. The message is allowed only while the chapters before were all there, so
    // at most the first missing one shows it.
    for (const ChapterInfo* chapter : chapters)
        is_res_checked_ &= ActivityContent::HasChapter(*chapter, download, with_message && is_res_checked_);
    return is_res_checked_;
}

// --- Coming soon

bool ActivityInfo::IsComingAfterSomeLevels(int levels) const {
    // The level limit must still be unmet here; this also ensures that `level` below is not null.
    if (!IsOpen() || IsRunning() || !IsUnplayed() || !CheckProgressLevelLimit()) return false;
    if (CheckActivityTypeLimit() || CheckLifeDateLimit() || !CanPlayLevels()) return false;
    const LevelInfo* level = GetLevelLimitInfo();
    const ChapterInfo* chapter = level->GetChapterInfo();
    // Looks back `levels` levels from the limiting one. If there is no such level, the event is
    // not announced.
    const LevelInfo* earlier = chapter ? chapter->GetPreLevel(level->id(), levels) : nullptr;
    return earlier && earlier->IsLevelOncePass();
}

int ActivityInfo::GetTotalProgress() const {
    return GetLastObjective() + (IsBranchParty() ? GetBranchPartySubChaptersLevelsNum() : 0);
}

bool ActivityInfo::IsBigParty(int levels) const {
    // The total must exceed `levels`: with 40, a party of 41 is big and one of 40 is not.
    return Is({kSingleParties, kBranchParty}) && levels < GetTotalProgress();
}

bool ActivityInfo::IsBigPartyComing(int hours, int levels) const {
    if (!IsOpen() || is_started_ || !IsBigParty(levels) || !IsUnplayed()) return false;
    if (CheckProgressLevelLimit() || !checkComingSummaryActivity()) return false;
    if (IsAlive()) return true;
    const std::optional<int64_t> since = ActivityCalendar::SecondsSinceDate(*row_);
    // `since` is negative before the start: with `hours` at 2, a party 3600 seconds ahead is
    // coming, one 7200 ahead is not yet. After the start it counts until its duration is over.
    return since && *since > -int64_t{hours} * kHour && *since < GetDuration();
}

bool ActivityInfo::CheckBigPartyComing(int hours, int levels) {
    if (!IsBigPartyComing(hours, levels)) return false;
    // StartLife() may still refuse, for example while files are missing; the result only tells
    // that the party is coming.
    StartLife();
    return true;
}

int64_t ActivityInfo::BigPartyComingSecs() const {
    // A start 5000 seconds ahead gives -5000 and so 5000 here; a past start or a missing date
    // gives 0.
    return std::max<int64_t>(-ActivityCalendar::SecondsSinceDate(*row_).value_or(0), 0);
}

int64_t ActivityInfo::GetBigPartyCommingSecs(int levels) const {
    const bool waits = IsOpen() && !IsRunning() && !IsTimeOut() && IsUnplayed();
    return waits && IsBigParty(levels) ? BigPartyComingSecs() : 0;
}

std::string ActivityInfo::GetBigPartyComingTimeStr() const {
    return Texts().time_str(static_cast<float>(GetBigPartyCommingSecs()), false);
}

float ActivityInfo::GetBigPartyComingTimeUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(GetBigPartyCommingSecs());
}

// One reminder comes some hours into the first day, the other some hours before the end, while there is
// something to win.
std::pair<int, int> ActivityInfo::GetNotification() const {
    const int id = IsAlive() ? row_->reward_notify_id() : row_->date_notify_id();
    // The limit of 8760 hours keeps the product at 31536000 seconds at most, well within an int.
    const int offset = std::clamp(HoursOf(id), 0, 24 * 365) * kHour;
    if (id == 0) return {};
    if (IsAlive()) {
        const bool has_more = IsNew() || IsActivityProgress() || CanGetReward();
        // With 36000 seconds left and an offset of 7200, the reminder comes in 28800 seconds. If
        // no more than the offset is left, there is none.
        return has_more && life_left_secs() > offset ? std::pair(id, life_left_secs() - offset)
                                                     : std::pair(0, 0);
    }
    const int days =
        IsOpen() && !CheckProgressLevelLimit() ? ActivityCalendar::DaysToAnnouncedStart(*row_) : 0;
    if (days <= 0) return {};
    // Counts from midnight of the start day: at 10:00, with 2 days to go and an offset of 9 hours,
    // 172800 - 36000 + 32400 = 169200 seconds, which is 9:00 on that day.
    return {id, days * ActivityCalendar::kDay - static_cast<int>(Utils::SecondsOfToday()) + offset};
}
