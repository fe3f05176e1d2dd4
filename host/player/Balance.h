// Checks whether the campaign is good to play. Each check returns what is wrong.
#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

class MapInfo;

// `secs`: how long it took to win a level.
std::string CheckLength(double secs);

// The price of the next step of every upgrade on offer in the city's open kitchens, added up.
int CoinsForAllOnSale(const MapInfo& city);

// Follows which foods the guests of each kitchen have ordered so far.
class FoodIntroductions {
public:
    // A kitchen's first level may have two dishes. Later levels may bring several new foods only if the same
    // dishes need them all.
    std::string CheckRunningLevel();
    std::string CheckAllHaveCome() const;

private:
    std::map<int, std::set<int>> known_;  // by chapter
};

// Counts the pop-ups that ask for money, a video or a favour when the player returns from a level.
class Interruptions {
public:
    std::string Check(const std::vector<std::string>& popups);  // `popups`: like "GiftMenuView/Panel_gift"

private:
    std::deque<int> lately_;  // how many pop-ups asked after each of the last levels
};
