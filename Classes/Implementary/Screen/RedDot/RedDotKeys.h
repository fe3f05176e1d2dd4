// The keys of the badges. A key counts what waits behind it: the owner of a leaf sets its count, any other
// key has the sum of those below it.
#pragma once

namespace red_dot {

inline constexpr char kDailyTask[] = "DAILY_TASK";
inline constexpr char kDailyTaskReward[] = "DAILY_TASK|HAS_REWARD_GET";
inline constexpr char kShop[] = "MAIN_UI_SHOP";
inline constexpr char kShopProps[] = "MAIN_UI_SHOP|SHOP_LABEL_PROPS";
inline constexpr char kShopFreeCake[] = "MAIN_UI_SHOP|SHOP_LABEL_PROPS|HAS_FREE_CAKE";
inline constexpr char kDiaryEvents[] = "DIARY_LABEL_EVENT";
inline constexpr char kDiaryRunningEvent[] = "DIARY_LABEL_EVENT|HAS_EVENT_IN_PROGRESS";
inline constexpr char kObjective[] = "MAIN_UI_OBJECTIVE";
inline constexpr char kAchievements[] = "MAIN_UI_OBJECTIVE|DIARY_LABEL_ACHIEVEMENT";
inline constexpr char kFinishedAchievement[] =
    "MAIN_UI_OBJECTIVE|DIARY_LABEL_ACHIEVEMENT|HAS_FINISH_ACHIEVEMENT";
inline constexpr char kMenu[] = "MAIN_UI_MENU";
inline constexpr char kSetting[] = "MAIN_UI_MENU|SETTING";
inline constexpr char kNewVersion[] = "MAIN_UI_MENU|SETTING|HAS_NEW_VERSION";
inline constexpr char kSupportMessage[] = "MAIN_UI_MENU|SETTING|AIHELP_HAS_UNREAD_MSG";
inline constexpr char kRealName[] = "MAIN_UI_MENU|REALNAME";
inline constexpr char kRealNameMissing[] = "MAIN_UI_MENU|REALNAME|HAS_REAL_NAME";
inline constexpr char kUserEdit[] = "MAIN_UI_MENU|USEREDIT";
inline constexpr char kUserEditNews[] = "MAIN_UI_MENU|USEREDIT|HAS_USER_EDIT";
inline constexpr char kEmail[] = "MAIN_UI_MENU|EMAIL";
inline constexpr char kNewEmail[] = "MAIN_UI_MENU|EMAIL|HAS_NEW_EMAIL";
inline constexpr char kSignIn[] = "MAIN_UI_MENU|DAYSIGN";
inline constexpr char kDayGift[] = "MAIN_UI_MENU|DAYSIGN|HAS_GIFT";
inline constexpr char kEnergy[] = "MAIN_UI_ENERGY";
inline constexpr char kReceivedEnergy[] = "MAIN_UI_ENERGY|HAS_RECEIVE_ENERGY";

// No badge shows these: the home screen has no entries for them.
inline constexpr char kShopGem[] = "MAIN_UI_SHOP|SHOP_LABEL_GEM";
inline constexpr char kShopDayGift[] = "MAIN_UI_SHOP|SHOP_LABEL_GEM|HAS_DAY_GIFT";
inline constexpr char kReceivedActivityEnergy[] = "MAIN_UI_ENERGY|HAS_RECEIVE_ACTIVITY_ENERGY";

}  // namespace red_dot
