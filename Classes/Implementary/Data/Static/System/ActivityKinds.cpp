#include "Implementary/Data/Static/System/ActivityKinds.h"

namespace {

using namespace ActivityKinds;
using enum ActivityKind::ECounts;
using enum ActivityKind::ETakes;
using enum ActivityKind::ELoss;
using enum ActivityKind::ENeeds;
using enum ActivityKind::EFulfil;

// Has no menu and nothing to play: it only gives its gifts a time on sale.
constexpr EActivityType kSale = 8;

// clang-format off
const ActivityKind kKinds[] = {
    // kind             menu   counts                      takes               loss            needs         fulfil
    {kLevels,           23,    kUntilFinalReward,          kUpToLastObjective, kLosesAll,      kKeys,        kExactly},
    {kGoods,            35,    kFromBirthUntilFinalReward, kOnceStarted,       kLosesAll,      kNoContent,   kFromThenOn},
    {kDiningParty,      46,    kUntilFinalReward,          kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kBranchParty,      79,    kUntilAllRewards,           kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kMultipleParty,    54,    kUntilFinalReward,          kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kLostEnergyParty,  46,    kUntilFinalReward,          kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kHeartParty,       46,    kUntilFinalReward,          kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kSale,             0,     kNever,                     kNothing,           kLosesAll,      kNoContent,   kNotByProgress},
    {kPropLevels,       100,   kNever,                     kNothing,           kLosesAll,      kNextCity,    kNotByProgress},
    {kRankChef,         132,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNoContent,   kNotByProgress},
    {kPhotoParty,       141,   kWhileRunning,              kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kChefRoad,         143,   kWhileRunning,              kUpToLastObjective, kLosesAll,      kNoContent,   kFromThenOn},
    {kTreasureChest,    144,   kWhileRunning,              kUpToLastObjective, kLosesAll,      kNextCity,    kFromThenOn},
    {kOvercomeDial,     150,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kTwoCities,   kFromThenOn},
    {kDiningCarParty,   179,   kUntilFinalReward,          kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kWinningStreak,    195,   kWhileRunning,              kUpToLastObjective, kBackToHalf,    kNextChapter, kFromThenOn},
    {kPhotoResetParty,  141,   kUntilFinalReward,          kUpToLastObjective, kBackToFive,    kNoContent,   kExactly},
    {kDiceParty,        225,   kWhileRunning,              kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kPerfectColoring,  203,   kWhileRunning,              kUpToLastObjective, kBackToPicture, kNextChapter, kFromThenOn},
    {kLottery,          215,   kWhileRunning,              kUpToLastObjective, kLosesAll,      kNoContent,   kNotByProgress},
    {kCityTea,          221,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNoContent,   kNotByProgress},
    {kAdventureParty,   224,   kWhileRunning,              kUpToLastObjective, kBackToReward,  kNoContent,   kExactly},
    {kFlowerMaster,     237,   kWhileRunning,              kUpToLastObjective, kLosesAll,      kNextCity,    kNotByProgress},
    {kDrinkMaster,      243,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNoContent,   kNotByProgress},
    {kCookingSkill,     246,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNextChapter, kNotByProgress},
    {kCatParty,         257,   kWhileRunning,              kUpToLastObjective, kLosesAll,      kNoContent,   kExactly},
    {kFastCooking,      274,   kFromBirthUntilFinalReward, kOnceStarted,       kLosesAll,      kNoContent,   kFromThenOn},
    {kMagic,            288,   kWhileRunning,              kUpToLastObjective, kLosesAll,      kNoContent,   kNotByProgress},
    {kChefRace,         294,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNoContent,   kNotByProgress},
    {kDriveIn,          296,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNoContent,   kNotByProgress},
    {kTennisPK,         298,   kWhileRunning,              kInAMatch,          kLosesAll,      kNextCity,    kNotByProgress},
    {kPondTreasure,     21000, kUntilFinalReward,          kInAMatch,          kLosesAll,      kKeys,        kNotByProgress},
    {kMotorBoatRace,    21002, kWhileRunning,              kInAMatch,          kKeepsAll,      kNextChapter, kNotByProgress},
    {kTopService,       21003, kFromBirthUntilFinalReward, kOnceStarted,       kLosesAll,      kNoContent,   kFromThenOn},
    {kColorfulParty,    21003, kFromBirthUntilFinalReward, kOnceStarted,       kLosesAll,      kNoContent,   kFromThenOn},
    {kDinnerRush,       21003, kFromBirthUntilFinalReward, kOnceStarted,       kLosesAll,      kNoContent,   kFromThenOn},
    {kCleanPlate,       21003, kFromBirthUntilFinalReward, kOnceStarted,       kLosesAll,      kNoContent,   kFromThenOn},
    {kChefRoad3,        332,   kWhileRunning,              kWithoutEnd,        kLosesAll,      kNoContent,   kFromThenOn},
};
// clang-format on

}  // namespace

const ActivityKind& ActivityKind::Of(EActivityType type) {
    static const ActivityKind none;
    for (const ActivityKind& kind : kKinds)
        if (kind.type == type) return kind;
    return none;
}

int ActivityKind::Priority(EActivityType type) {
    int priority = 1;
    for (const KindSet family : {kParties, kStreaks, kGroupCompetitions, kCollects, kRanks}) {
        if (family.Has(type)) break;
        ++priority;
    }
    return priority;
}
