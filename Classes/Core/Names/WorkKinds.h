// The events that daily tasks and chapter works count. Each is reported with an amount and a key, which is 0
// where no comment names one.
#pragma once

using EDayWorkLogicType = int;
namespace DayWorkKind {
enum : EDayWorkLogicType {
    kDish = 1,
    kLove = 2,
    kKey = 3,
    kLevelPassed = 4,
    kReplayPassed = 5,
    kMainFood = 6,  // key: the dish
    kCombo = 7,     // key: its length
    kMachineUpgrade = 8,
    kBaseFoodUpgrade = 9,
    kCake = 10,
    kHardLevelPassed = 11,
    kNoBurn = 12,
    kDoubleIncome = 13,
    kInstantCook = 14,
    kAutoServe = 15,
    kSlowCombo = 16,
    kCandy = 17,
    kClothBought = 18,  // key: the cloth
    kClothWorn = 19,    // key: the cloth
    kOrder = 20,
    kCoins = 21,
    kVideo = 22,
    kDrink = 23,
    kWinInARow = 24,
    kWinAfterRevive = 25,
};
}  // namespace DayWorkKind

using EDayWorkGradeType = int;
namespace DayWorkGrade {
enum : EDayWorkGradeType { kEasy = 4, kMedium = 5, kHard = 6 };
}

// The "Grade" kinds report a grade or level as their amount. A step of a work counts only the
// grade or level that it asks for.
using EChapterSubType = int;
namespace ChapterWorkKind {
enum : EChapterSubType {
    kDish = 2,             // key: the dish's type
    kLevelGrade = 3,       // key: the level
    kChapterGrade = 4,     // key: the chapter
    kBaseFoodGrade = 5,    // key: the food
    kMachineGrade = 6,     // key: the machine
    kDecorationGrade = 7,  // key: the decoration
    kCombo = 8,            // key: its length
    kLove = 9,             // key: the chapter
    kFoodMade = 10,        // key: the chapter
    kLoginDays = 11,
    kNoGuestMistake = 12,  // key: the level's condition
    kBoosterUsed = 13,     // key: the booster
    kWinWithBooster = 14,  // key: the booster
    kOrder = 15,           // key: the chapter
    kCoinsEarned = 16,     // key: the chapter
    kCoinsSpent = 17,      // key: the chapter
    kKitchenDone = 18,
    kWin = 19,
    kWinToday = 20,
    kMapGrade = 21,     // key: the city
    kNoBurntFood = 22,  // key: the level's condition
    kNoDustbin = 23,    // key: the level's condition
};
}  // namespace ChapterWorkKind
