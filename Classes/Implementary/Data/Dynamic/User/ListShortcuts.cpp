#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"

MapInfo* CityShown() { return PlayerLists::GetMapList()->GetCurMap(); }
RewardInfo* FindReward(int id) { return PlayerLists::GetRewardList()->reward(id); }
