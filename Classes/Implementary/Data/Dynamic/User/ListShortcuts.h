// The short way to the lists that several sources work on. Include the list's own header to call it.
#pragma once

#include "Implementary/Data/Dynamic/User/PlayerLists.h"

class MapInfo;

inline PlayerInfo& Player() { return *PlayerLists::GetPlayerInfo(); }
inline GiftList& Gifts() { return *PlayerLists::GetGiftList(); }
inline PurchaseList& Purchases() { return *PlayerLists::GetPurchaseList(); }
inline ActivityList& Events() { return *PlayerLists::GetActivityList(); }
inline LevelsEndlessList& Endless() { return *PlayerLists::GetLevelsEndlessList(); }
inline ChapterWorkList& ChapterWorks() { return *PlayerLists::GetChapterWorkList(); }
inline DailyTaskList& DailyTasks() { return *PlayerLists::GetDailyTaskList(); }
inline FacebookFriendList& Friends() { return *PlayerLists::GetFacebookFriendList(); }

MapInfo* CityShown();  // on the map
