/*
 * Holds the checks that judge a campaign playthrough, reporting a fault as a short text and
 * success as an empty string. The length and price helpers keep no state. The two classes remember
 * earlier levels, so one object of each has to live through the whole playthrough and be asked
 * once per level, in playing order; a skipped or repeated call shifts what later calls compare
 * against.
 */
#include "host/player/Balance.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"

std::string CheckLength(double secs) {
    constexpr double kShortest = 45, kLongest = 150;
    secs = std::round(secs);  // timing starts up to half a second late
    // Both limits are inclusive after rounding: 44.5 becomes 45 and passes, while 150.5 becomes
    // 151 and is too long.
    return secs < kShortest ? "a play is too short" : secs > kLongest ? "a play is too long" : "";
}

int CoinsForAllOnSale(const MapInfo& city) {
    int coins = 0;
    // An item counts with its next step alone. One with steps of 100 and 300 still ahead adds 100,
    // and the 300 appears once the first is bought.
    for (int index = 0; index < city.GetChapterSize(); ++index)
        for (const EChapterInfoSubType tab : {EChapterInfoSubType_Machine, EChapterInfoSubType_BaseFood}) {
            if (!city.GetChapter(index)->is_open) continue;
            const KitchenUpgrades items(*city.GetChapter(index), tab);
            for (int i = 0; i < items.size(); ++i)
                if (items[i].IsUnlocked() && !items[i].IsAtTop()) coins += items[i].next_cost();
        }
    return coins;
}

std::string FoodIntroductions::CheckRunningLevel() {
    const StaticLevel& level = *Level().level_info()->static_level();
    const bool opens = level.level_id() == 1;
    // Can't judge a kitchen whose first level was played before the checks began.
    if (!opens && !known_.contains(level.chapter_id())) return {};
    // For a first level this creates the kitchen's entry, which switches on the checks for its
    // later levels. Playing that level again keeps what is already known.
    std::set<int>& known = known_[level.chapter_id()];

    // A set of sets, so dishes that lack exactly the same foods count once. With 1 and 2 known,
    // dishes {1,3} and {2,3} both reduce to {3} and pass; {1,3} and {2,4} leave two sets, which is
    // too many after the first level.
    std::set<std::set<int>> novelties;  // the new foods of each dish that has any
    for (const MainFoodInfo* dish : LevelContent()->mission_foods()) {
        std::vector<int> foods;
        dish->CollectBaseFoods(foods);
        std::erase_if(foods, [&](int food) { return food == 0 || known.contains(food); });
        if (!foods.empty()) novelties.emplace(foods.begin(), foods.end());
    }
    // Learned only after all dishes were compared. Inside the loop above, the first dish would
    // hide its new food from the second.
    for (const std::set<int>& foods : novelties) known.insert(foods.begin(), foods.end());
    return novelties.size() > (opens ? 2 : 1) ? "a level brings several new foods at once" : "";
}

std::string FoodIntroductions::CheckAllHaveCome() const {
    // Kitchens without an entry are left out, and the first food found missing ends the search.
    for (const auto& [chapter, known] : known_)
        for (const BaseFoodInfo* food : PlayerLists::GetBaseFoodList()->GetBaseFoodInfos(chapter))
            if (!known.contains(food->row().id())) return "nobody has ordered " + food->GetName();
    return {};
}

std::string Interruptions::Check(const std::vector<std::string>& popups) {
    constexpr size_t kLevels = 60;
    constexpr int kMostInThem = 20, kPeacefulWins = 8;
    const auto asks = [](const std::string& popup) {
        constexpr std::string_view kAsking[] = {"Gift",     "AdReward",     "Piggy",    "MysticShop",
                                                "MenuSub",  "SubTrial",     "PushMenu", "FacebookMenu",
                                                "RateMenu", "FeedbackTips", "Social",   "MonthCard"};
        return std::ranges::any_of(kAsking, [&](std::string_view view) { return popup.starts_with(view); });
    };
    // Returns without any request are recorded too, as a 0, since they push older requests out of
    // the window.
    lately_.push_back(static_cast<int>(std::ranges::count_if(popups, asks)));
    if (lately_.size() > kLevels) lately_.pop_front();
    if (lately_.back() > 0 && PlayerLists::GetLevelList()->pass_num <= kPeacefulWins)
        return "a newcomer is asked for something";
    // The sum covers the last 60 returns at most, so 20 requests among them pass and the 21st is a
    // fault.
    return std::accumulate(lately_.begin(), lately_.end(), 0) > kMostInThem ? "the player is asked too often"
                                                                            : "";
}
