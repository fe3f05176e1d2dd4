// The script lines "visit", which plays a level at a given hour and checks that gifts and events keep to
// their days, and "fly to", which changes the time zone.
#include <cstdlib>
#include <map>

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Session.h"
#include "host/player/Popups.h"
#include "host/player/Traveller.h"
#include "host/player/Trial.h"

namespace {

constexpr int64_t kDay = 86400;

// Checks the daily gifts: each day brings the next one, and a missed day leads back to the first. A day that
// comes twice, after a change of time zone, brings none.
class GiftBoard {
public:
    std::string Check() {
        const int64_t today = (Clock::Get().Seconds() + Clock::Get().Local().tm_gmtoff) / kDay;
        if (today > last_day_) {
            expected_ = today == last_day_ + 1 ? expected_ % DaySignInfo::kDays + 1 : 1;
            last_day_ = today;
        }
        int taken = 0;
        for (int day = 0; day < DaySignInfo::kDays; ++day)
            taken += SignInWeek().day_sign_info(day)->is_received;
        if (SignInWeek().GetCurActiveDaySign() >= 0) return "today's gift has not been offered";
        if (taken % DaySignInfo::kDays == expected_ % DaySignInfo::kDays) return {};
        return "the board of daily gifts stands at " + std::to_string(taken) + ", not " +
               std::to_string(expected_);
    }

private:
    int64_t last_day_ = 0;
    int expected_ = 0;
};

// Checks that each event runs only once in its days, and not beyond them.
class EventDiary {
public:
    std::string Check() {
        for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
            if (const ActivityInfo* event = Events().activity(id); event && event->IsAlive())
                if (const std::string fault = CheckLife(*event); !fault.empty())
                    return row->name() + " " + fault;
        return {};
    }

private:
    struct Life {
        int count = 0, rewards = 0;
    };

    std::string CheckLife(const ActivityInfo& event) {
        const bool has_grace = event.Is(ActivityType::kLottery) && !Lottery().IsEndLife();
        if (event.IsTimeOut() && !has_grace)
            return "stays when its time is over, at " + std::to_string(event.progress()) + " with " +
                   std::to_string(event.reward_got_count()) + " gifts taken";
        Life& life = lives_[{event.GetActivityID(), event.life_date().substr(0, 7)}];
        const bool begins_again = life.count != 0 && event.life_count() != life.count;
        if (begins_again || event.reward_got_count() < life.rewards) return "gives its gifts again";
        life = {event.life_count(), event.reward_got_count()};
        return {};
    }

    std::map<std::pair<int, std::string>, Life> lives_;  // by event and its first day
};

std::string StayAwayUntil(Session& session, const std::string& text) {
    std::tm local{};
    const char* end = strptime(text.c_str(), "%Y-%m-%d %H:%M", &local);
    if (!end || *end) return "wants a date and a time";
    local.tm_isdst = -1;
    const int64_t away = std::mktime(&local) - Clock::Get().Seconds();
    return away > 0 ? session.Run("background " + std::to_string(away)) : "that time has passed";
}

std::string Visit(Session& session, const ScriptLine::Words& words) {
    static GiftBoard board;
    static EventDiary diary;
    std::string fault = StayAwayUntil(session, words[0] + " " + words[1]);
    if (!fault.empty()) return fault;
    PopupLog popups;
    Traveller traveller(session);
    fault = traveller.GoToLevel(nullptr);
    if (fault.empty() && traveller.done()) fault = "there is nothing left to play";
    if (fault.empty()) fault = PlayToResult(session, {});
    if (!fault.empty()) return fault;
    std::printf("%s %s  %s\n", words[0].c_str(), words[1].c_str(), DescribeLastPlay().c_str());
    fault = traveller.Settle();
    for (const std::string& popup : popups.Take()) std::printf("    %s\n", popup.c_str());
    if (fault.empty()) fault = board.Check();
    return fault.empty() ? diary.Check() : fault;
}

// Changes the time zone: a flight to the west sets the device's clock back, by up to a day.
std::string FlyTo(Session&, const ScriptLine::Words& words) {
    const int hours_east = std::atoi(words[0].c_str());
    if (std::abs(hours_east) > 12) return "wants the hours before or behind Greenwich";
    setenv("TZ", ("LOCAL" + std::to_string(-hours_east)).c_str(), 1);  // TZ counts westwards
    tzset();
    return {};
}

const bool visit_lines = ScriptLines::Get().Add({"visit", "visit DATE TIME", 2, 2, Visit}) &&
                         ScriptLines::Get().Add({"fly to", "fly to HOURS_EAST", 1, 1, FlyTo});

}  // namespace
