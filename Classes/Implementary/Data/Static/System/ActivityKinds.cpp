#include "Implementary/Data/Static/System/ActivityKinds.h"

namespace {

using namespace ActivityKinds;
using enum ActivityKind::ECounts;
using enum ActivityKind::ETakes;
using enum ActivityKind::ELoss;
using enum ActivityKind::ENeeds;
using enum ActivityKind::EFulfil;
using enum ActivityKind::ELevels;
using enum ActivityKind::EHudMark;
using enum ActivityKind::EButtonMark;

// An event that has no menu and nothing to play: it only puts its gifts on sale for a time.
constexpr EActivityType kSale = 8;

// The events' menus open in this order when the player arrives on the map.
// clang-format off
constexpr ActivityKind kKinds[] = {
    {.type = kDiceParty, .menu = 225, .loss = kBackToReward, .fulfil = kExactly, .hud = {4, kInTheCorner},
     .entry = {13, 40, 41}},
    {.type = kPhotoParty, .menu = 141, .loss = kBackToReward, .fulfil = kExactly, .hud = {4, kInTheCorner}},
    {.type = kPhotoResetParty, .menu = 141, .counts = kUntilFinalReward, .loss = kBackToFive,
     .fulfil = kExactly, .hud = {4, kInTheCorner}},
    {.type = kAdventureParty, .menu = 224, .loss = kBackToReward, .fulfil = kExactly,
     .hud = {4, kInTheCorner}, .entry = {12, 14, 17}},
    {.type = kDiningParty, .menu = 46, .counts = kUntilFinalReward, .loss = kBackToReward,
     .fulfil = kExactly, .hud = {5, kInTheCorner}, .is_announced = true},
    {.type = kDiningCarParty, .menu = 179, .counts = kUntilFinalReward, .loss = kBackToReward,
     .fulfil = kExactly, .hud = {5, kInTheCorner}, .is_announced = true},
    {.type = kCatParty, .menu = 257, .fulfil = kExactly, .hud = {5, kInTheCorner}},
    {.type = kLostEnergyParty, .menu = 46, .counts = kUntilFinalReward, .loss = kBackToReward,
     .fulfil = kExactly, .hud = {6}},
    {.type = kHeartParty, .menu = 46, .counts = kUntilFinalReward, .loss = kBackToReward, .fulfil = kExactly,
     .hud = {6}},
    {.type = kMultipleParty, .menu = 54, .counts = kUntilFinalReward, .loss = kBackToReward,
     .fulfil = kExactly, .hud = {6}},
    {.type = kBranchParty, .menu = 79, .counts = kUntilAllRewards, .loss = kBackToReward, .fulfil = kExactly,
     .hud = {6}},

    {.type = kWinningStreak, .menu = 195, .loss = kBackToHalf, .needs = kNextChapter, .fulfil = kFromThenOn,
     .levels = kNewestChapter, .hud = {17}, .button = {"Panel_activity_template"}, .result = 4},
    {.type = kPondTreasure, .menu = 21000, .counts = kUntilFinalReward, .takes = kInAMatch, .needs = kKeys,
     .levels = kMarkedLevel, .hud = {9}, .button = {"Image_pond_treasure_activity"}, .result = 2},
    {.type = kPerfectColoring, .menu = 203, .loss = kBackToPicture, .needs = kNextChapter,
     .fulfil = kFromThenOn, .levels = kNewestChapter, .hud = {16, kBadge},
     .button = {"Image_perfect_coloring_activity"}, .result = 6, .is_announced = true},
    {.type = kCookingSkill, .menu = 246, .takes = kWithoutEnd, .needs = kNextChapter, .levels = kMarkedLevel,
     .hud = {13}},
    {.type = kDrinkMaster, .menu = 243, .takes = kWithoutEnd, .levels = kByGoods, .hud = {12}},
    {.type = kLevels, .menu = 23, .counts = kUntilFinalReward, .needs = kKeys, .fulfil = kExactly,
     .levels = kMarkedLevel, .hud = {14, kBadge}, .button = {"Image_levels_activity", kHelps}, .result = 1,
     .is_announced = true},
    {.type = kDriveIn, .menu = 296, .takes = kWithoutEnd, .levels = kByGoods, .hud = {23},
     .button = {"Image_drive_in_activity", kComesBack}, .is_announced = true},
    {.type = kChefRace, .menu = 294, .takes = kWithoutEnd, .levels = kByGoods, .hud = {11},
     .button = {"Image_chef_race"}},
    {.type = kFlowerMaster, .menu = 237, .needs = kNextCity, .levels = kMarkedLevel, .hud = {18, kBadge},
     .button = {"Image_flower_master_activity"}, .result = 7, .is_announced = true},
    {.type = kLottery, .menu = 215, .hud = {25}, .button = {"Panel_lottery_activity"}},
    {.type = kChefRoad3, .menu = 332, .takes = kWithoutEnd, .fulfil = kFromThenOn, .hud = {3, kTellsOfItself}},
    {.type = kChefRoad, .menu = 143, .fulfil = kFromThenOn, .hud = {3, kTellsOfItself}},
    {.type = kRankChef, .menu = 132, .takes = kWithoutEnd, .levels = kByGoods, .hud = {10}},
    {.type = kPropLevels, .menu = 100, .counts = kNever, .takes = kNothing, .needs = kNextCity, .hud = {14}},
    {.type = kTennisPK, .menu = 298, .takes = kInAMatch, .needs = kNextCity, .levels = kByGoods, .hud = {24}},
    {.type = kMotorBoatRace, .menu = 21002, .takes = kInAMatch, .loss = kKeepsAll, .needs = kNextChapter,
     .levels = kMarkedLevel, .hud = {15}, .button = {"Image_motor_boat_race_activity"}, .result = 3},

    {.type = kGoods, .menu = 35, .counts = kFromBirthUntilFinalReward, .takes = kOnceStarted,
     .fulfil = kFromThenOn, .levels = kByGoods, .hud = {19, kBadge | kBar},
     .button = {"Image_goods_activity", kComesBack}, .is_announced = true},
    {.type = kFastCooking, .menu = 274, .counts = kFromBirthUntilFinalReward, .takes = kOnceStarted,
     .fulfil = kFromThenOn, .levels = kByGoods, .hud = {20, kBadge},
     .button = {"Image_fast_cooking_activity", kComesBack}, .is_announced = true},
    {.type = kTopService, .menu = 21003, .counts = kFromBirthUntilFinalReward, .takes = kOnceStarted,
     .fulfil = kFromThenOn, .levels = kByGoods, .hud = {0, kElsewhere}},
    {.type = kColorfulParty, .menu = 21003, .counts = kFromBirthUntilFinalReward, .takes = kOnceStarted,
     .fulfil = kFromThenOn, .levels = kByGoods, .hud = {0, kElsewhere}},
    {.type = kDinnerRush, .menu = 21003, .counts = kFromBirthUntilFinalReward, .takes = kOnceStarted,
     .fulfil = kFromThenOn, .levels = kByGoods, .hud = {0, kElsewhere}},
    {.type = kCleanPlate, .menu = 21003, .counts = kFromBirthUntilFinalReward, .takes = kOnceStarted,
     .fulfil = kFromThenOn, .levels = kByGoods, .hud = {0, kElsewhere}},
    {.type = kTreasureChest, .menu = 144, .needs = kNextCity, .fulfil = kFromThenOn, .hud = {21, kBadge},
     .button = {"Image_treasure_chest_activity"}, .result = 5, .is_announced = true},
    {.type = kOvercomeDial, .menu = 150, .takes = kWithoutEnd, .needs = kTwoCities, .fulfil = kFromThenOn,
     .hud = {22, kTellsOfItself}, .result = 8, .is_announced = true},
    {.type = kMagic, .menu = 288, .hud = {2}, .is_announced = true},
    {.type = kCityTea, .menu = 221, .takes = kWithoutEnd, .hud = {0, kElsewhere}},
    {.type = kSale, .counts = kNever, .takes = kNothing},
};
// clang-format on

}  // namespace

const ActivityKind& ActivityKind::Of(EActivityType type) {
    static constexpr ActivityKind none{.counts = kNever, .needs = kImpossible};
    for (const ActivityKind& kind : kKinds)
        if (kind.type == type) return kind;
    return none;
}

std::span<const ActivityKind> ActivityKind::All() { return kKinds; }

int ActivityKind::Priority(EActivityType type) {
    int priority = 1;
    for (const KindSet family : {kParties, kStreaks, kGroupCompetitions, kCollects, kRanks}) {
        if (family.Has(type)) break;
        ++priority;
    }
    return priority;
}
