// Works out which events run on a day, once the player has passed the levels that unlock them. Checks a year
// of days: never too few or too many events, no two alike, and each kind again before it is forgotten. There
// must be enough in the last restaurant, too, where no event runs that needs a next restaurant.
#include <algorithm>
#include <climits>
#include <cstdio>
#include <set>

#include "Content.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "engine/base/Clock.h"

using namespace ActivityKinds;
using ActivityCalendar::kDay;

namespace {

using Rows = std::vector<const StaticActivity*>;

constexpr KindSet kSmallParties{kOnlySingleParties, kDiningCarParty, kMultipleParty};

// At most one event of each set may run: two can't run together, or would look alike.
constexpr KindSet kAlike[] = {kSharingTheGoodsCounter, kPlainGoods,  kCommonRanks, kPropStreaks,
                              kLongCollects,           kSmallParties};

constexpr int kFewest = 2, kMost = 5;  // events a day
constexpr int kWeeksBetween = 8, kWeeksBetweenBigParties = 10;

std::string DateText(int64_t time) {
    char text[16];
    const std::tm date = Clock::Get().Local(time);
    std::strftime(text, sizeof text, "%Y-%m-%d", &date);
    return text;
}

// Only one chef road runs: one with a calendar date, otherwise the one that began first.
void KeepOneRoad(Rows& rows) {
    const auto rank = [](const StaticActivity* row) {
        if (!row->is(kChefRoads)) return -1;
        const int age = row->duration() - ActivityCalendar::SecondsLeft(*row);
        return row->date_type() >= StaticActivity::kYearly ? INT_MAX : age;
    };
    if (rows.empty()) return;
    const StaticActivity* kept = *std::ranges::max_element(rows, {}, rank);
    std::erase_if(rows, [&](const auto* row) { return row != kept && row->is(kChefRoads); });
}

bool IsEvent(const StaticActivity& row) {
    return row.is_open() && row.menu() != 0 && row.kind().needs != ActivityKind::kImpossible;
}

bool LivesInTheLastRestaurant(const StaticActivity* row) {
    return row->kind().needs == ActivityKind::kNoContent;
}

Rows RunningNow() {
    Rows rows;
    for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
        if (IsEvent(*row) && ActivityCalendar::SecondsLeft(*row) > 0) rows.push_back(row.get());
    KeepOneRoad(rows);
    return rows;
}

// Calls `visit` for each day at noon, from `first_day` on. Releases the clock at the end.
template <class Visit>
void ForDays(const char* first_day, int days, Visit visit) {
    if (!Clock::Get().Fix((std::string(first_day) + " 12:00:00").c_str())) return;
    for (int day = 0; day < days; ++day, Clock::Get().Advance(kDay)) visit(DateText(Clock::Get().Seconds()));
    Clock::Get().Release();
}

// Big parties count as one kind.
int KindOf(const StaticActivity& row) {
    return row.date_type() >= StaticActivity::kYearly && row.is(kParties) ? -1 : row.type();
}

}  // namespace

void PrintCalendar(const char* first_day) {
    ForDays(first_day, kWeeksBetween * 7, [](const std::string& date) {
        std::printf("%s ", date.c_str());
        for (const StaticActivity* row : RunningNow())
            std::printf(LivesInTheLastRestaurant(row) ? " %s" : " (%s)", row->name().c_str());
        std::printf("\n");
    });
}

// Always checks the same year, so that nothing fails overnight.
void CheckCalendar(Content& content) {
    const char events[] = "StaticActivityTbl";
    std::set<std::pair<int, int>> alike;
    std::map<int, std::pair<int, const StaticActivity*>> last_seen;  // by kind
    for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
        if (IsEvent(*row)) last_seen[KindOf(*row)] = {0, row.get()};
    int day = 0;
    bool is_told = false;
    ForDays("2027-01-01", 365 + kWeeksBetweenBigParties * 7, [&](const std::string& date) {
        const Rows rows = RunningNow();
        const int count = static_cast<int>(rows.size());
        const auto late = static_cast<int>(std::ranges::count_if(rows, LivesInTheLastRestaurant));
        if (!is_told && (late < kFewest || count > kMost)) {
            content.Fault(events, 0, "%d events run on %s, %d of them in the last restaurant, not %d to %d",
                          count, date.c_str(), late, kFewest, kMost);
            is_told = true;
        }
        for (const KindSet kinds : kAlike) {
            const StaticActivity* first = nullptr;
            for (const StaticActivity* row : rows) {
                if (!row->is(kinds)) continue;
                if (first && alike.emplace(first->id(), row->id()).second)
                    content.Fault(events, row->id(), "runs on %s beside %d, which it excludes or resembles",
                                  date.c_str(), first->id());
                first = row;
            }
        }
        for (const StaticActivity* row : rows) last_seen[KindOf(*row)].first = day;
        for (auto& [kind, seen] : last_seen) {
            const int weeks = kind < 0 ? kWeeksBetweenBigParties : kWeeksBetween;
            if (day - seen.first != weeks * 7 + 1) continue;
            content.Fault(events, seen.second->id(), "its kind doesn't come for %d weeks before %s", weeks,
                          date.c_str());
        }
        ++day;
    });
}
