/*
 * Gives a ranking its own clock, which runs from the moment the player opens it. Open() stores the
 * start date and starts the opponents, and the time left is worked out from that date whenever
 * it's needed. Tick() stops the ranking when the time is up. Until the contest is opened, the
 * methods for the menu's countdown ask the event instead.
 */
#include "Implementary/Data/Dynamic/System/Rank/TimedContest.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

void TimedContest::Clear() {
    Ranking::Clear();
    start_date_.clear();
    rank_opened_ = timed_out_ = show_over_rank_ = false;
}

void TimedContest::Tick(float dt) {
    if (rank_opened_ && Utils::BeginAnewAfterFlight(start_date_)) SaveRankStateInfo();
    Ranking::Tick(dt);
    if (!IsRankActive() || rank_seconds_left() > 0) return;
    // A ranking that is active but not opened also has 0 seconds left. It's stopped as well, but
    // not marked as timed out.
    timed_out_ = rank_opened_;
    RankStop();
}

bool TimedContest::Open() {
    const ActivityInfo* event = Events().GetProgressActivity(rules_.kinds);
    // Leaves before anything has changed, so a failed call keeps the former contest.
    if (!event) return false;
    Settings::Batch batch;
    rank_opened_ = true;
    timed_out_ = show_over_rank_ = false;
    // Set before the opponents are started, since Activate() passes this date to them.
    start_date_ = Utils::getSystemTimeFormatForDay(0);
    InitializeInfos();
    ChooseRivals();
    RankActive(event->GetActivityID());
    CheckUserRanking();
    return true;
}

void TimedContest::RankActiveReset(int activity) {
    activity_id_ = activity;
    RestartRivals();
}

void TimedContest::RankDispose() {
    rank_opened_ = timed_out_ = show_over_rank_ = false;
    Ranking::RankDispose();
}

void TimedContest::SetIsShowOverRank(bool shown) {
    show_over_rank_ = shown;
    SaveRankStateInfo();
}

// Sets the rival's points for a level each time: they aren't stored, and depend on an event that is loaded
// after this list.
bool TimedContest::PlayUntil(RankPlayerInfo& rival, const std::string& date, bool) {
    rival.add_score = GetLevelAbilityScore();
    return rival.CheckTimeRecord(date);
}

// --- Time

int TimedContest::rank_seconds_left() const {
    if (!rank_opened_) return 0;
    const int64_t left = GetLifeLeftSecs() - Utils::getSecondsDistanceDate(start_date_);
    // With 3600 seconds in all, 600 past give 3000 and 4000 past give 0. A clock set back by 200
    // seconds before the start would give 3800, which is cut to 3600. The inner max keeps the
    // upper bound from falling below the lower one, which std::clamp doesn't allow.
    return static_cast<int>(std::clamp<int64_t>(left, 0, std::max(GetLifeLeftSecs(), 0)));
}

std::string TimedContest::GetActivityEndDate() const {
    return start_date_.empty() ? "" : Utils::getSystemTimeFormatForDayAddSec(start_date_, GetLifeLeftSecs());
}

bool TimedContest::IsRunningTimeOut() const {
    return rank_opened_ ? IsOverRanking() : GetCurActivity() && GetCurActivity()->IsRunningTimeOut();
}

std::string TimedContest::GetCurLeftTimeStr() const {
    if (rank_opened_) {
        const int left = rank_seconds_left();
        return Texts().time_str(static_cast<float>(left), left < ActivityCalendar::kHour);
    }
    return GetCurActivity() ? GetCurActivity()->GetCurLeftTimeStr() : "";
}

float TimedContest::GetActivityTimeUpdateDelta() const {
    if (!rank_opened_ && GetCurActivity()) return GetCurActivity()->GetActivityTimeUpdateDelta();
    // In the last hour the text is renewed each second, before that only when it would change. A
    // contest that isn't open and has no event counts as 0 seconds left, so it gets 1 too.
    return IsNearlyActiveTimeOut() ? 1 : Utils::SecondsUntilTextChanges(rank_seconds_left());
}

// --- Records

void TimedContest::FlagFields(RecordFields& fields) {
    // The order is part of the stored record; a change would mix up the flags of saved contests.
    fields.Flag(rank_opened_).Flag(timed_out_).Flag(show_over_rank_);
}
