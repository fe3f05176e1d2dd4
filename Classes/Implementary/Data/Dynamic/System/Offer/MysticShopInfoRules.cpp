// Decides when a mystic shop is open, and for which players.
#include <algorithm>
#include <cstdio>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace {

constexpr int64_t kDay = 86400;

// Weeks begin on Monday; the days before the year's first Monday are week 0.
int WeekOfYear(const std::tm& day) { return (day.tm_yday + 7 - (day.tm_wday + 6) % 7) / 7; }

// The date text holds two numbers, as in "3|5"; a number that can't be read stays -1. Without a
// second number of at least 1 the row doesn't open.
bool OpensOn(const std::tm& day, const MysticShop& row) {
    int first = -1, second = -1;
    std::sscanf(row.date().c_str(), "%d|%d", &first, &second);
    if (second < 1) return false;
    // The table counts Sunday as 7, tm_wday as 0; the remainder makes them meet.
    const bool is_weekday = day.tm_wday == second % 7;
    // At least 1, because it divides the week number below. With 4 rows, week 10 gives 10 % 4 + 1
    // = 3, the turn of rows whose first number is 3.
    const int turns = std::max(MysticShopTbl::SharedMysticShopTbl()->mystic_shop_tbl_size(), 1);
    switch (row.date_type()) {
        case MysticShop::kWeekly:
            return is_weekday;
        case MysticShop::kRotating:
            return is_weekday && WeekOfYear(day) % turns + 1 == first;
        case MysticShop::kMonthly:
            return day.tm_mday == second;
        case MysticShop::kYearly:
            return day.tm_mon + 1 == first && day.tm_mday == second;
    }
    return false;
}

}  // namespace

int64_t MysticShopInfo::GetLifeLeftSecs(const MysticShop& row) {
    const Clock& clock = Clock::Get();
    // Goes back from today's midnight one day at a time, so the latest opening counts. At 10:00
    // with a life of 259200 s, an opening today leaves 223200 s, one yesterday 136800 s. Each day
    // is tested at its noon, so that an hour gained or lost to summer time can't shift it to a
    // neighbouring date.
    for (int64_t open = Utils::SecondsOfToday(); open < row.life_duration(); open += kDay)
        if (OpensOn(clock.Local(clock.Seconds() - open + kDay / 2), row)) return row.life_duration() - open;
    return 0;
}

// A limit of 0 lets everyone in. An area or currency limit whose row isn't found shuts the shop,
// but a level that isn't found sets no limit.
bool MysticShopInfo::IsOpenForPlayer(const MysticShop& row) {
    if (!row.is_open()) return false;
    if (row.area_limit() != 0) {
        const GrowthArea* area = GrowthAreaTbl::SharedGrowthAreaTbl()->area(row.area_limit());
        if (!area || area->area_code() != User().GetUserAreaCode()) return false;
    }
    if (row.currency_limit() != 0) {
        const Langue* language = LanguesTbl::SharedLanguesTbl()->langue(row.currency_limit());
        if (!language || language->currency_code() != Purchases().currency_code_) return false;
    }
    const LevelInfo* level = PlayerLists::GetLevelList()->level(row.progress_level_limit());
    return !level || level->IsLevelOncePass();
}
