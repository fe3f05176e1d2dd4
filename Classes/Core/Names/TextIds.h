// The texts that several source files use. A text that only one file uses is named in that file.
#pragma once

#include "Core/Ids.h"

namespace TextId {

// The ids ascend and none occurs twice. They are the keys of the texts, so changing a number here
// shows another text wherever the name is used.
inline constexpr EStringId kAllDone = 7;
inline constexpr EStringId kDidNotWork = 8;
inline constexpr EStringId kNoConnection = 9;
inline constexpr EStringId kNewVersion = 17;
inline constexpr EStringId kComingSoon = 24;
inline constexpr EStringId kPurchaseFailed = 25;
inline constexpr EStringId kNoMoreAds = 29;
inline constexpr EStringId kAchievementComplete = 37;  // "Achievement complete: #"
inline constexpr EStringId kNetworkForbidden = 68;
inline constexpr EStringId kPictureSaved = 70;
inline constexpr EStringId kPictureNotSaved = 71;
inline constexpr EStringId kCannotSaveNow = 78;
// Unlike kDidNotWork, this text has a place for a reason, so use it only where there is one to
// fill in.
inline constexpr EStringId kFailedBecause = 98;  // "That didn't work./#"
inline constexpr EStringId kUpdateInStore = 255;
// The four units follow each other from the largest to the smallest: 500 + 2 is the sign for
// minutes.
inline constexpr EStringId kDaysSign = 500;
inline constexpr EStringId kHoursSign = 501;
inline constexpr EStringId kMinutesSign = 502;
inline constexpr EStringId kSecondsSign = 503;
inline constexpr EStringId kIngredient = 800;
inline constexpr EStringId kMachine = 801;
inline constexpr EStringId kPassBenefits = 13006;
inline constexpr EStringId kPassTerms = 13007;
// The terms for the stores aren't side by side: Google has 13008, Huawei 13059 and Amazon 13060.
// Choose them by name.
inline constexpr EStringId kPassTermsGoogle = 13008;
inline constexpr EStringId kPurchaseActive = 13027;
inline constexpr EStringId kWrongClock = 13029;
inline constexpr EStringId kUnknownCode = 13054;
inline constexpr EStringId kAskPaste = 13058;
inline constexpr EStringId kPassTermsHuawei = 13059;
inline constexpr EStringId kPassTermsAmazon = 13060;
inline constexpr EStringId kCoins = 30008;
inline constexpr EStringId kExperience = 30011;
// The number takes the place of the "#": 12 gives "Level 12". kLevel has no such place.
inline constexpr EStringId kLevelNumber = 30012;  // "Level #"
inline constexpr EStringId kLevel = 30015;
inline constexpr EStringId kRecommended = 30017;
inline constexpr EStringId kCollectReward = 30021;
inline constexpr EStringId kMoreIsComing = 30082;
inline constexpr EStringId kGetNumber = 30091;  // "Get #"
inline constexpr EStringId kCollectGift = 30095;
inline constexpr EStringId kFree = 30096;
inline constexpr EStringId kForLimitedTime = 30112;
inline constexpr EStringId kOpenFromTo = 30138;
inline constexpr EStringId kView = 30196;
// Not the same id as kFree (30096), so a change to one text leaves the other as it is.
inline constexpr EStringId kOnTheHouse = 30285;     // "Free"
inline constexpr EStringId kTypeIt = 30306;         // "Type #"
// The number to fill in depends on the language: for 30 % off it is 30, but in Chinese 7, as seven
// tenths of the price remain.
inline constexpr EStringId kTenthsOfPrice = 30345;  // "# % off"; in Chinese the tenths that are left to pay
// The sign is part of the text, so the number goes in without one: 6 gives "¥6".
inline constexpr EStringId kInYuan = 30361;         // "¥#"
inline constexpr EStringId kVersion = 30371;        // "Version #"
inline constexpr EStringId kCollectMail = 30627;
inline constexpr EStringId kAskRepair = 30658;
inline constexpr EStringId kYouWin = 80071;
inline constexpr EStringId kPartyGoesOn = 120006;
inline constexpr EStringId kGiftOfOverParty = 120007;
inline constexpr EStringId kPartyIsOver = 120008;
inline constexpr EStringId kDayNumber = 150001;  // "Day #"
inline constexpr EStringId kTimeIsUp = 700050;   // a minor has played enough for today
inline constexpr EStringId kAcceptFirst = 700084;
inline constexpr EStringId kAccountDeleted = 700126;

}  // namespace TextId
