// Ticks the player's lists in every frame, in a fixed order.
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/DecorateList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/Rank/ChefRaceRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/ChefRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/DrinkMasterRankPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"
#include "Implementary/Data/Dynamic/System/Social/EmailList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

// The same dt goes unchanged to every call, so they all count the same passage of time. The calls
// run one after another: what an earlier list changes in its tick is already in place for the
// later ones in the same frame, while a change made by a later list is met by the earlier ones in
// the next frame. Moving a line can therefore shift an effect by one frame. The getters' results
// are used without a null check, so the lists must be available whenever this runs.
void UserInfo::Tick(float dt) {
    GetEconomyList()->Tick(dt);
    GetPlayerInfo()->Tick(dt);
    GetDecorateList()->Tick(dt);
    GetMapList()->Tick(dt);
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
    // Unlike its neighbours this is no list with a getter but a part of the player itself:
    // UserInfo inherits it from ChurnGift, so it is called directly on this object.
    TickChurnGift(dt);
    GetLevelsEndlessList()->Tick(dt);
    GetSocialSharedItemList()->Tick(dt);
    GetLotteryList()->Tick(dt);
    GetEmailList()->Tick(dt);
    GetPurchaseList()->Tick(dt);
    GetRobotList()->Tick(dt);
}
