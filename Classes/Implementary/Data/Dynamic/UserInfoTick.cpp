// The lists that live by the frame, in the order in which they hear of it.
#include "Implementary/Data/Dynamic/Core/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/ActivityList.h"
#include "Implementary/Data/Dynamic/System/ChefRaceRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/ChefRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/DrinkMasterRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/EmailList.h"
#include "Implementary/Data/Dynamic/System/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/LotteryList.h"
#include "Implementary/Data/Dynamic/System/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/System/RobotList.h"
#include "Implementary/Data/Dynamic/System/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/System/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/System/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/TennisPKPlayerList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

void UserInfo::Tick(float dt) {
    GetEconomyList()->Tick(dt);
    GetPlayerInfo()->Tick(dt);
    GetDecorateList()->Tick(dt);
    GetMapList()->Tick(dt);
    GetGrowthStrategyList()->Tick(dt);
    GetActivityList()->Tick(dt);
    GetChapterList()->Tick(dt);
    GetDayWorkList()->Tick(dt);
    GetDailyTaskList()->Tick(dt);
    GetChefRankPlayerList()->Tick(dt);
    GetCookingSkillPlayerList()->Tick(dt);
    GetSinglePlayerList()->Tick(dt);
    GetDrinkMasterRankPlayerList()->Tick(dt);
    GetChefRaceRankPlayerList()->Tick(dt);
    GetTennisPKPlayerList()->Tick(dt);
    GetMysticShopInfo()->Tick(dt);
    GetFunctionPropList()->Tick(dt);
    GetSurpriseChestList()->Tick(dt);
    TickChurnGift(dt);
    GetLevelsEndlessList()->Tick(dt);
    GetSocialSharedItemList()->Tick(dt);
    GetLotteryList()->Tick(dt);
    GetEmailList()->Tick(dt);
    GetPurchaseList()->Tick(dt);
    GetRobotList()->Tick(dt);
}
