// What the content must keep to for the campaign to be good to play. Each check answers what is wrong.
#pragma once

#include <deque>
#include <map>
#include <set>
#include <string>
#include <vector>

class MapInfo;

// Of a play that has been won.
std::string CheckLength(double secs);

// The next step of every upgrade that the open kitchens of the city offer now, together.
int CoinsForAllOnSale(const MapInfo& city);

// Follows which foods the guests of each kitchen have ordered so far.
class FoodIntroductions {
public:
    // A kitchen opens with two dishes at the most. Later, foods may only come together if no dish parts them.
    std::string CheckRunningLevel();
    std::string CheckAllHaveCome() const;

private:
    std::map<int, std::set<int>> known_;  // by chapter
};

// Counts what has asked for money, a video or a favour by itself, on each arrival after a level.
class Interruptions {
public:
    std::string Check(const std::vector<std::string>& popups);  // "GiftMenuView/Panel_gift"

private:
    std::deque<int> lately_;  // how many asked after each of the last levels
};
