// The pictures that several source files use. A picture that only one file uses is named in that file.
#pragma once

#include "Core/Ids.h"

namespace PictureId {

inline constexpr int kGem = 20000;
inline constexpr int kExp = 20002;
inline constexpr int kEnergy = 20003;
inline constexpr int kGuestRule = 20013;  // no guest may leave
inline constexpr int kBinRule = 20014;
inline constexpr int kBurnRule = 20015;
inline constexpr int kWrongDishRule = 20027;
inline constexpr int kBronzeMedal = 20050;  // the next two ids are silver and gold
inline constexpr int kGroupChest = 20093;
inline constexpr int kChapterChest = 20095;
inline constexpr int kWavingCook = 20096;
inline constexpr int kToken = 20140;
inline constexpr int kPurpleTitle = 20142;
inline constexpr int kEventBadge = 20432;
inline constexpr int kGemItem = 20490;
inline constexpr int kCoupon = 20603;
inline constexpr int kGreenButton = 20631;
inline constexpr int kBlueButton = 20632;
inline constexpr int kGreyButton = 20636;
inline constexpr int kKey = 160009;

}  // namespace PictureId
