// The kinds of timed events: their numbers, the families that they form, and how each is played.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>

#include "Core/Ids.h"

using EActivityType = int;

namespace ActivityType {

enum : EActivityType {
    kLevels = 0,
    kGoods = 1,
    kRank = 2,  // has no menu and never runs
    kDiningParty = 3,
    kBranchParty = 4,
    kMultipleParty = 5,
    kLostEnergyParty = 6,
    kHeartParty = 7,
    // 8 is in use: it puts gifts on sale. 9 to 11 are free for new kinds.
    kPropLevels = 12,
    kRankChef = 13,
    kPhotoParty = 14,
    kChefRoad = 15,
    kTreasureChest = 16,
    kOvercomeDial = 17,
    kDiningCarParty = 18,
    kWinningStreak = 19,
    kPhotoResetParty = 20,
    kDiceParty = 21,
    kPerfectColoring = 22,
    kLottery = 23,
    kCityTea = 24,
    kAdventureParty = 25,
    kFlowerMaster = 26,
    kDrinkMaster = 27,
    kCookingSkill = 28,
    kCatParty = 29,
    kFastCooking = 30,
    kMagic = 31,
    kChefRace = 32,
    kDriveIn = 33,
    kTennisPK = 34,
    kPondTreasure = 35,
    kMotorBoatRace = 36,
    kTopService = 37,
    kColorfulParty = 38,
    kDinnerRush = 39,
    kCleanPlate = 40,
    kChefRoad3 = 41,
    kAny = 42,  // in queries; no kind has a number above it
};

}  // namespace ActivityType

// What an event counts, as its "SubType" says. For a party, "SubType" is its map.
namespace ActivitySubType {

enum : int { kAny = 0, kCombos = 1, kCustomers = 2, kDishes = 3, kDrinks = 4, kBadges = 6 };

}  // namespace ActivitySubType

// One kind of event or several. A single EActivityType converts implicitly.
class KindSet {
public:
    constexpr KindSet(EActivityType type) : bits_(type == ActivityType::kAny ? kAll : Bit(type)) {}
    constexpr KindSet(std::initializer_list<KindSet> sets) {
        for (const KindSet set : sets) bits_ |= set.bits_;
    }
    constexpr bool Has(EActivityType type) const { return bits_ == kAll || (bits_ & Bit(type)) != 0; }

private:
    static constexpr uint64_t kAll = ~uint64_t{0};
    static constexpr uint64_t Bit(EActivityType type) {
        return type >= 0 && type < ActivityType::kAny ? uint64_t{1} << type : 0;
    }
    uint64_t bits_ = 0;
};

namespace ActivityKinds {

using namespace ActivityType;

inline constexpr KindSet kOnlySingleParties{kDiningParty, kLostEnergyParty, kHeartParty, kCatParty};
inline constexpr KindSet kPhotoParties{kPhotoParty, kPhotoResetParty};
inline constexpr KindSet kOwnScreenParties{kDiceParty, kAdventureParty};
inline constexpr KindSet kBigSingleParties{kPhotoParties, kOwnScreenParties};
inline constexpr KindSet kSingleParties{kOnlySingleParties, kBigSingleParties, kDiningCarParty};
inline constexpr KindSet kParties{kSingleParties, kBranchParty, kMultipleParty};

inline constexpr KindSet kCommonRanks{kRankChef, kDrinkMaster, kChefRace};
inline constexpr KindSet kSingleRanks{kPhotoParty, kOwnScreenParties};
inline constexpr KindSet kRanks{kCommonRanks, kSingleRanks, kCookingSkill};
inline constexpr KindSet kGroupCompetitions{kCookingSkill, kMotorBoatRace};
// custom_data and custom_data2 of these events outlast a run, but those of tennis are cleared when its next
// run begins.
inline constexpr KindSet kWithRankLevel{kCommonRanks, kTennisPK};

inline constexpr KindSet kChefRoads{kChefRoad, kChefRoad3};
inline constexpr KindSet kStreaks{kLevels, kWinningStreak, kPerfectColoring, kPondTreasure};
inline constexpr KindSet kOneRewardOnly{kLevels, kPondTreasure};
inline constexpr KindSet kPropStreaks{kPropLevels, kFlowerMaster};
inline constexpr KindSet kPlainGoods{kGoods, kFastCooking};
inline constexpr KindSet kLongCollects{kTopService, kColorfulParty, kDinnerRush, kCleanPlate};
inline constexpr KindSet kCollects{kPlainGoods, kLongCollects, kTreasureChest, kDrinkMaster, kDriveIn};
inline constexpr KindSet kNamingTheirGoods{kPlainGoods, kCommonRanks, kTennisPK};
// Only one of these runs at a time.
inline constexpr KindSet kSharingTheGoodsCounter{kGoods, kRankChef, kDrinkMaster};
// Their progress comes from purchases in their menu.
inline constexpr KindSet kShops{kLottery, kCityTea};
// Played beside the main levels, with only one event of each kind at a time.
inline constexpr KindSet kActivities{kStreaks,   kCollects,     kCommonRanks, kGroupCompetitions,
                                     kChefRoads, kOvercomeDial, kMagic,       kTennisPK};

}  // namespace ActivityKinds

struct PlaceInHud {
    int order = 0;  // from the top of the list
    int marks = 0;  // EHudMark
};

// The pictures of a party's entry in the HUD of the party's own screen, as places in "ResIds".
struct EntryPictures {
    int icon = 0, back = 0, bar = 0;
};

struct SideButton {
    const char* widget = nullptr;
    int marks = 0;  // EButtonMark
};

struct ActivityKind {
    // When the event counts as in progress.
    enum ECounts { kNever, kWhileRunning, kUntilFinalReward, kUntilAllRewards, kFromBirthUntilFinalReward };
    // When an event in progress can gain more progress.
    enum ETakes { kUpToLastObjective, kWithoutEnd, kOnceStarted, kInAMatch, kNothing };
    // What is left of the progress after a lost level.
    enum ELoss { kLosesAll, kKeepsAll, kBackToReward, kBackToFive, kBackToHalf, kBackToPicture };
    // What the player must still have ahead of them for the event to start.
    enum ENeeds { kImpossible, kNoContent, kNextChapter, kKeys, kNextCity, kTwoCities };
    // When an objective counts as just fulfilled.
    enum EFulfil { kNotByProgress, kExactly, kFromThenOn };
    // Which won levels count: the one that the chapter screen marks, all of the newest chapter, or all
    // levels, by the goods collected in them. kByItsRules: the event's own rules decide.
    enum ELevels { kByItsRules, kMarkedLevel, kNewestChapter, kByGoods };
    // kTellsOfItself: before the event begins, its own menu announces it.
    enum EHudMark { kBadge = 1, kBar = 2, kInTheCorner = 4, kElsewhere = 8, kTellsOfItself = 16 };
    // kComesBack: the chapter screen opens again after the event's menu, however the player leaves that.
    // kHelps: the menu opens with how the event is played.
    enum EButtonMark { kComesBack = 1, kHelps = 2 };

    EActivityType type = ActivityType::kAny;
    EViewId menu = 0;
    ECounts counts = kWhileRunning;
    ETakes takes = kUpToLastObjective;
    ELoss loss = kLosesAll;
    ENeeds needs = kNoContent;
    EFulfil fulfil = kNotByProgress;
    ELevels levels = kByItsRules;

    // --- Where the player meets the event
    PlaceInHud hud = {};
    EntryPictures entry = {};
    SideButton button = {};     // beside the chapter screen
    int result = 0;             // the event's place beside a level's result, from the top; 0: none
    bool is_announced = false;  // announced in one menu with other new events

    // An unknown type gets a kind that counts nothing and never runs.
    static const ActivityKind& Of(EActivityType type);
    static std::span<const ActivityKind> All();
    static int Priority(EActivityType type);  // the lowest comes first in lists, but after big parties
};
