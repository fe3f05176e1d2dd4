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

// Days since the shop last opened; below 0 if it hasn't opened in this week, month or year.
int DaysOpen(const MysticShop& row) {
    int first = -1, second = -1;
    std::sscanf(row.date().c_str(), "%d|%d", &first, &second);
    if (second < 1) return -1;
    const Clock& clock = Clock::Get();
    const std::tm today = clock.Local();
    const int since_weekday = (today.tm_wday + 7 - second % 7) % 7;
    switch (row.date_type()) {
        case MysticShop::kWeekly:
            return since_weekday;
        case MysticShop::kRotating: {
            const int64_t noon = clock.Seconds() - Utils::SecondsOfToday() + kDay / 2;
            const int turns = std::max(MysticShopTbl::SharedMysticShopTbl()->mystic_shop_tbl_size(), 1);
            return WeekOfYear(clock.Local(noon - since_weekday * kDay)) % turns + 1 == first ? since_weekday
                                                                                             : -1;
        }
        case MysticShop::kMonthly:
            return today.tm_mday - second;
        case MysticShop::kYearly:
            if (first < 1 || first > 12) return -1;
            return today.tm_yday - Utils::DayOfYear(today.tm_year + 1900, first, second);
    }
    return -1;
}

}  // namespace

int64_t MysticShopInfo::GetLifeLeftSecs(const MysticShop& row) {
    const int days = DaysOpen(row);
    return days < 0 ? 0 : std::max<int64_t>(row.life_duration() - days * kDay - Utils::SecondsOfToday(), 0);
}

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
