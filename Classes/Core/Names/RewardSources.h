// Where rewards come from, as reported to the growth engine and analytics. content/resources.mjs names the
// same sources for analytics; a number that it doesn't know is reported as "other".
#pragma once

// The source's number for each kind of thing in a reward; -1 for kinds without a number.
struct GrowthParamIndexPackage {
    int coin = -1, gem = -1, prop = -1;
    int special = -1;  // a role, clothes, an avatar or its frame
};

namespace RewardSource {

using Source = GrowthParamIndexPackage;

// --- Play
inline constexpr Source kLevel{1, 37, 58};
inline constexpr Source kWork{2, 2};
inline constexpr Source kGradeUp{-1, 6};
inline constexpr Source kGoldChest{23, 26, 24};
inline constexpr Source kChapter{30, 33, 6};
inline constexpr Source kMiniGame{57, 61, 65};
inline constexpr Source kDailyTask{7, 14, 13};
inline constexpr Source kDailyCycle{41, 44, 47};
inline constexpr Source kEndless{22, 25, 32};

// --- Days, gifts and services
inline constexpr Source kSignIn{0, 0, 1};
inline constexpr Source kSignInVideo{9, 7, 9};
inline constexpr Source kVideo{8, 5, 14};
inline constexpr Source kUpdate{11, 11, 10};
inline constexpr Source kThanks{12, 12, 11};
inline constexpr Source kSpecialDay{13, 13, 12};
inline constexpr Source kComeback{16, 19, 20};
inline constexpr Source kChurn{17, 20, 22};
inline constexpr Source kSystem{15, 18, 18};
inline constexpr Source kRedeemGift{14, 17, 17, 3};
inline constexpr Source kCode{19, 22, 29, 3};
inline constexpr Source kInvite{28, 31, 35};  // its boosters are reported as the lucky draw's
inline constexpr Source kShare{-1, 29};
inline constexpr Source kPageVisit{-1, 8};
inline constexpr Source kNotice{34, 38, 41};
inline constexpr Source kMail{46, 49, 52, 8};

// --- The shop
inline constexpr Source kPurchase{4, 4, 19, 3};
inline constexpr Source kLostOrder{10, 10, 8};
inline constexpr Source kSubscriber{15, 16, 16};
inline constexpr Source kLoginOffer{15, 51, 45};
inline constexpr Source kMonthCard{20, 23, 30};
inline constexpr Source kBronzeMachine{42, 45, 48};
inline constexpr Source kSilverMachine{43, 46, 49};
inline constexpr Source kGoldMachine{44, 47, 50};

// --- Events
inline constexpr Source kEvent{9, 9, 7};  // any event without a name here
inline constexpr Source kChefRoad{21, 24, 31, 2};
inline constexpr Source kChefRoadBox{65, 68, 71, 2};
inline constexpr Source kWinningStreak{25, 28, 33};
inline constexpr Source kDiceParty{26, 29, 34};
inline constexpr Source kLuckyDraw{27, 30, 35};
inline constexpr Source kCityTea{29, 32, 37};
inline constexpr Source kAdventure{31, 34, 38};
inline constexpr Source kPhotoParty{32, 35, 39};
inline constexpr Source kNewPhotoParty{33, 36, 40};
inline constexpr Source kTreasureChest{35, 39, 25};
inline constexpr Source kChefLeague{36, 40, 42};
inline constexpr Source kGoods{38, 41, 43};
inline constexpr Source kCookingSkill{39, 42, 44};
inline constexpr Source kCatParty{40, 43, 46};
inline constexpr Source kPartyRanking{45, 48, 51};
inline constexpr Source kMagicBoxes{47, 50, 53};
inline constexpr Source kDriveIn{48, 52, 54};
inline constexpr Source kTennis{49, 53, 55};
inline constexpr Source kColouring{50, 54, 57};
inline constexpr Source kDiningParty{51, 55, 59};
inline constexpr Source kDiningCar{52, 56, 60};
inline constexpr Source kChefRace{53, 57, 61};
inline constexpr Source kLeague{54, 58, 62};
inline constexpr Source kLevels{55, 59, 63};
inline constexpr Source kFastCooking{56, 60, 64};
inline constexpr Source kPond{58, 62};
inline constexpr Source kBoats{60, 63, 66};
inline constexpr Source kDial{-1, -1, 24};  // its boosters are reported as the gold chest's
inline constexpr Source kTopService{61, 64, 67};
inline constexpr Source kColourfulParty{62, 65, 68};
inline constexpr Source kDinnerRush{63, 66, 69};
inline constexpr Source kCleanPlate{64, 67, 70};

}  // namespace RewardSource
