// The rows of the function prop table that the code singles out.
#pragma once

namespace BoosterId {
inline constexpr int kMoreGuests = 1;  // revives a failed level
inline constexpr int kMoreTime = 2;    // revives a failed level
inline constexpr int kInstantCook = 3;
inline constexpr int kNoBurn = 4;
inline constexpr int kDoubleIncome = 5;
inline constexpr int kCandy = 6;
inline constexpr int kSecondChance = 7;  // revives a level that a broken rule has ended
inline constexpr int kCake = 8;
inline constexpr int kEnergy15Min = 9;  // every kEnergy prop gives unlimited energy for a time
inline constexpr int kEnergy30Min = 10;
inline constexpr int kEnergy1Hour = 11;
inline constexpr int kEnergy2Hours = 12;
inline constexpr int kSlowCombo = 13;
inline constexpr int kAutoServe = 14;
inline constexpr int kInstantCookTimer = 15;  // boosters named Timer run for some seconds of one level
inline constexpr int kSlowComboTimer = 16;
inline constexpr int kAutoServeTimer = 17;
inline constexpr int kNoBurnKeep = 18;  // boosters named Keep last for minutes, in any level
inline constexpr int kInstantCookKeep = 19;
inline constexpr int kSlowComboKeep = 20;
inline constexpr int kAutoServeKeep = 21;
inline constexpr int kEnergy6Hours = 22;
inline constexpr int kEnergy1Day = 23;
inline constexpr int kChefRoadBadge = 24;
inline constexpr int kRoleChip = 25;
inline constexpr int kClothChip = 26;
inline constexpr int kDice = 27;
inline constexpr int kBronzeVoucher = 28;
inline constexpr int kSilverVoucher = 29;
inline constexpr int kGoldVoucher = 30;
inline constexpr int kEnergy5Min = 31;
inline constexpr int kNoBurn5Min = 32;  // this and the next three add 5 minutes to the Keep boosters
inline constexpr int kInstantCook5Min = 33;
inline constexpr int kSlowCombo5Min = 34;
inline constexpr int kAutoServe5Min = 35;
}  // namespace BoosterId
