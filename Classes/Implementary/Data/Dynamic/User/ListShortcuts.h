// Short names for the player's lists. To use a list, include its own header as well. New short names belong
// here, so that each list has only one.
#pragma once

#include "Implementary/Data/Dynamic/User/PlayerLists.h"

class MapInfo;
class RewardInfo;

inline PlayerInfo& Player() { return *PlayerLists::GetPlayerInfo(); }
inline EconomyList& Wallet() { return *PlayerLists::GetEconomyList(); }
inline ShopItemList& ShopItems() { return *PlayerLists::GetShopItemList(); }
inline DailyTaskList& DailyTasks() { return *PlayerLists::GetDailyTaskList(); }
inline ChefRoadList& ChefRoad() { return *PlayerLists::GetChefRoadList(); }
inline SinglePhotoZillionaireList& DiceBoard() { return *PlayerLists::GetZillionaireList(); }
inline LotteryList& Lottery() { return *PlayerLists::GetLotteryList(); }
inline SurpriseChestList& Chests() { return *PlayerLists::GetSurpriseChestList(); }
inline ChapterWorkList& ChapterWorks() { return *PlayerLists::GetChapterWorkList(); }
inline DaySignList& SignInWeek() { return *PlayerLists::GetDaySignList(); }
inline DaySignLongTermList& SignInMilestones() { return *PlayerLists::GetDaySignLongTermList(); }
inline LabelList& GrowthLabels() { return *PlayerLists::GetGrowthLabelList(); }
inline SampleList& GrowthSamples() { return *PlayerLists::GetGrowthSampleList(); }
inline PurchaseList& Purchases() { return *PlayerLists::GetPurchaseList(); }
inline ActivityList& Events() { return *PlayerLists::GetActivityList(); }
inline TennisPKPlayerList& TennisRivals() { return *PlayerLists::GetTennisPKPlayerList(); }
inline CookingSkillPlayerList& CookingRivals() { return *PlayerLists::GetCookingSkillPlayerList(); }
inline MsgList& Messages() { return *PlayerLists::GetMsgList(); }
inline GiftList& Gifts() { return *PlayerLists::GetGiftList(); }
inline MysticShopInfo& MysticShopNow() { return *PlayerLists::GetMysticShopInfo(); }
inline FacebookFriendList& Friends() { return *PlayerLists::GetFacebookFriendList(); }
inline SocialSharedItemList& SocialShares() { return *PlayerLists::GetSocialSharedItemList(); }
inline LevelsEndlessList& Endless() { return *PlayerLists::GetLevelsEndlessList(); }
inline RoleClothList& Clothes() { return *PlayerLists::GetRoleClothList(); }
inline HeadList& Heads() { return *PlayerLists::GetHeadList(); }
inline GuildTeamList& GuildTeams() { return *PlayerLists::GetGuildTeamList(); }
inline GuildMessageList& GuildMessages() { return *PlayerLists::GetGuildMessageList(); }
inline GuildUserList& GuildMembers() { return *PlayerLists::GetGuildMyTeamUserList(); }
inline GuildUserList& GuildCandidates() { return *PlayerLists::GetGuildInviteUserList(); }
inline InviteUserList& Invited() { return *PlayerLists::GetInviteUserList(); }
inline RevenueStatisticsList& RevenueTotals() { return *PlayerLists::GetRevenueStatisticsList(); }
inline HeadFrameList& HeadFrames() { return *PlayerLists::GetHeadFrameList(); }
inline OperationRewardList& OperationRewards() { return *PlayerLists::GetOperationRewardList(); }
inline MiniEscapeList& EscapeStages() { return *PlayerLists::GetMiniEscapeList(); }
inline RobotList& BoatRivals() { return *PlayerLists::GetRobotList(); }

MapInfo* CityShown();            // the city that the map shows
RewardInfo* FindReward(int id);  // null for 0, and for an id without a row
