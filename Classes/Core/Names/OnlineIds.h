// The ids of the remote configuration's values.
#pragma once

#include "Core/Ids.h"

namespace OnlineId {

// The ids ascend and none occurs twice. A new name needs a number of its own, as two names with
// one number would read the same value. Numbers without a name here, such as 18, 20 and 23, aren't
// thereby proven free.
inline constexpr EOnlineParamId kSamples = 1;
inline constexpr EOnlineParamId kLabels = 2;
inline constexpr EOnlineParamId kStrategies = 3;
inline constexpr EOnlineParamId kSolutions = 4;
inline constexpr EOnlineParamId kFollowMenuLevels = 5;
inline constexpr EOnlineParamId kFollowMenuLastDay = 6;
inline constexpr EOnlineParamId kFollowButtonLastDay = 7;
inline constexpr EOnlineParamId kRateFirstLevel = 8;
inline constexpr EOnlineParamId kRateWaitAfterRefusal = 9;
inline constexpr EOnlineParamId kRateWaitAfterRating = 10;
inline constexpr EOnlineParamId kLatestVersion = 11;
inline constexpr EOnlineParamId kLevelOrdersFixed = 12;
inline constexpr EOnlineParamId kCoinTutorialShortages = 13;
inline constexpr EOnlineParamId kBoosterTutorialFailures = 14;
inline constexpr EOnlineParamId kNewChapterDate = 15;
inline constexpr EOnlineParamId kGrowthConfigVersion = 16;
inline constexpr EOnlineParamId kRedeemGift = 17;
inline constexpr EOnlineParamId kLostOrder = 19;
inline constexpr EOnlineParamId kNewCityDate = 21;
// The ids of the tables are scattered: 22, 25, 27, 34, 45 and 47. Code that goes through them
// needs a list, not a range.
inline constexpr EOnlineParamId kAreaTable = 22;
inline constexpr EOnlineParamId kLevelTable = 25;
inline constexpr EOnlineParamId kLostRecord = 26;
inline constexpr EOnlineParamId kActivityTable = 27;
inline constexpr EOnlineParamId kFirstEasedChapter = 28;
inline constexpr EOnlineParamId kSubscriberGiftWithoutServerTime = 29;
inline constexpr EOnlineParamId kVideoCloseDelayFromDay = 30;
inline constexpr EOnlineParamId kSubscriptionLevel = 31;
inline constexpr EOnlineParamId kSubscriptionOfferDays = 32;
inline constexpr EOnlineParamId kMysticShopTable = 34;
inline constexpr EOnlineParamId kPushFirstWait = 36;
inline constexpr EOnlineParamId kPushWaitAfterRefusal = 37;
inline constexpr EOnlineParamId kPushWaitAfterSettings = 38;
inline constexpr EOnlineParamId kPredictsChurn = 42;
inline constexpr EOnlineParamId kPredictsSpending = 43;
inline constexpr EOnlineParamId kHotUpdate = 44;
inline constexpr EOnlineParamId kActiveRewardTable = 45;
inline constexpr EOnlineParamId kRewardCoefficientTable = 47;
inline constexpr EOnlineParamId kChurnGiftSeconds = 48;
inline constexpr EOnlineParamId kChurnGiftCount = 49;
// The kClose ids run from 50 to 54 without a gap, but 55 and 56 follow at once with another
// purpose, so a range over them must end at 54.
inline constexpr EOnlineParamId kCloseMiniGames = 50;
inline constexpr EOnlineParamId kCloseLevelCoefficients = 51;
inline constexpr EOnlineParamId kCloseRewardCoefficients = 52;
inline constexpr EOnlineParamId kCloseGuild = 53;
inline constexpr EOnlineParamId kCloseMiniEscape = 54;
// Belongs with kPredictsChurn (42), as the next id does with kPredictsSpending (43). Look at both
// ids of a pair when changing how one is used.
inline constexpr EOnlineParamId kIgnoreChurnPrediction = 55;
inline constexpr EOnlineParamId kIgnoreSpendingPrediction = 56;
inline constexpr EOnlineParamId kRateGuide = 57;
inline constexpr EOnlineParamId kSocialFollow = 59;
inline constexpr EOnlineParamId kSupport = 60;
inline constexpr EOnlineParamId kEnergyGift = 61;
inline constexpr EOnlineParamId kGoldGift = 62;
inline constexpr EOnlineParamId kGoldGiftChapters = 63;
inline constexpr EOnlineParamId kShareWechat = 64;
inline constexpr EOnlineParamId kShareWeibo = 65;
// The ids for single platforms, stores and regions run from 66 to 70. kLatestVersion (11) is a
// separate value outside this run.
inline constexpr EOnlineParamId kVersionIos = 66;
inline constexpr EOnlineParamId kVersionGoogle = 67;
inline constexpr EOnlineParamId kVersionAmazon = 68;
inline constexpr EOnlineParamId kVersionChina = 69;
inline constexpr EOnlineParamId kVersionGlobalHuawei = 70;
inline constexpr EOnlineParamId kEnergyType = 73;
// The M233 ids have no fixed distance from the plain ones: kSocialFollow (59) and kSupport (60)
// are 15 lower, but kRateGuide (57) is 19 lower. Choose the id by name, not by adding an offset.
inline constexpr EOnlineParamId kSocialFollowM233 = 74;
inline constexpr EOnlineParamId kSupportM233 = 75;
inline constexpr EOnlineParamId kRateGuideM233 = 76;
inline constexpr EOnlineParamId kTestGroups = 77;
// Toutiao has an id of its own for kSocialFollow and kRateGuide, but none for kSupport.
inline constexpr EOnlineParamId kSocialFollowToutiao = 79;
inline constexpr EOnlineParamId kRateGuideToutiao = 81;
inline constexpr EOnlineParamId kGiftCodes = 82;
inline constexpr EOnlineParamId kScreenshots = 83;
inline constexpr EOnlineParamId kCakeTips = 86;
inline constexpr EOnlineParamId kContinueButtonDelay = 87;
inline constexpr EOnlineParamId kFacebookLogin = 89;
inline constexpr EOnlineParamId kReadsPlainRecords = 92;
inline constexpr EOnlineParamId kUpgradeAfterFailures = 93;
inline constexpr EOnlineParamId kTutorAfterFailures = 94;
inline constexpr EOnlineParamId kGuildMaintenance = 95;
inline constexpr EOnlineParamId kReviveGift = 97;
inline constexpr EOnlineParamId kLowestSupportedVersion = 100;
inline constexpr EOnlineParamId kDisabledLoginVersions = 101;
// The platforms change places between the two pairs: Android comes first for one day (1000, 1001),
// iOS for two days (1002, 1003). Adding 2 to this id therefore gives the iOS value for two days,
// not the Android one.
inline constexpr EOnlineParamId kRevenueTiersDayAndroid = 1000;
inline constexpr EOnlineParamId kRevenueTiersDayIos = 1001;
inline constexpr EOnlineParamId kRevenueTiersTwoDaysIos = 1002;
inline constexpr EOnlineParamId kRevenueTiersTwoDaysAndroid = 1003;

}  // namespace OnlineId
