// The runtime lists: made all at once, initialised and cleared in fixed orders.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableLoader.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/PlatformInterface.h"

namespace {

// The index of each list in `lists_`, named like the accessor of the list.
enum ListSlot {
// The enum, the constructor and the accessors all expand lists.def, so a slot's value is the index
// of its list even after the entries are reordered.
#define LIST(Class, Accessor) Accessor,
#include "Implementary/Builder/lists.def"
#undef LIST
    // Comes after the last entry, so its value is the number of lists.
    kLists
};

// Lists are initialised from first to last. A class added to lists.def is built and cleared
// without further work, but it is initialised only where an order like this one, or other code,
// names it.
const ListSlot kGrowthOrder[] = {GetGrowthConditionList,   GetGrowthSolutionList,    GetGrowthParamList,
                                 GetGrowthFeatureList,     GetGrowthStrategyList,    GetGrowthLabelList,
                                 GetGrowthSampleList,      GetRevenueStatisticsList, GetGrowthAdjustEventList,
                                 GetGrowthGravityEventList};

// The lists of the chef road and the lottery aren't here: the activity list initialises them.
const ListSlot kGameOrder[] = {GetPurchaseList,
                               GetEconomyList,
                               GetRewardList,
                               GetGiftList,
                               GetShopItemList,
                               GetChapterList,
                               GetMapList,
                               GetLevelList,
                               GetPlayerInfo,
                               GetRoleList,
                               GetItemList,
                               GetMonsterList,
                               GetGoodList,
                               GetDecorateList,
                               GetRandomList,
                               GetAchievementList,
                               GetBaseFoodList,
                               GetMachineList,
                               GetMainFoodList,
                               GetChapterWorkList,
                               GetSurpriseChestList,
                               GetDayWorkList,
                               GetDaySignList,
                               GetDaySignLongTermList,
                               GetVipDaySignInfo,
                               GetFunctionPropList,
                               GetHeadFrameList,
                               GetChefRankPlayerList,
                               GetTennisPKPlayerList,
                               GetCookingSkillPlayerList,
                               GetSinglePlayerList,
                               GetSingleEndlessList,
                               GetDrinkMasterRankPlayerList,
                               GetChefRaceRankPlayerList,
                               GetZillionaireList,
                               GetHeadList,
                               GetActivityList,
                               GetAmazonItemList,
                               GetCouponItemList,
                               GetMysticShopInfo,
                               GetLevelsGiftInfo,
                               GetFacebookFriendList,
                               GetSocialSharedItemList,
                               GetMiniEscapeList,
                               GetLevelsEndlessList,
                               GetRoleClothList,
                               GetEmailList,
                               GetDailyTaskList,
                               GetPokeBallList};

// Apart from kGameOrder because guilds may open to the player after the other lists were
// initialised.
const ListSlot kGuildOrder[] = {GetGuildTeamList, GetGuildMyTeamUserList, GetGuildInviteUserList,
                                GetGuildMessageList};

// These lists describe the build rather than the save: they stay when another save takes its place.
bool OutlivesASave(int slot) { return slot == GetHotUpdateList || slot == GetOnlineParamList; }

// The cast isn't checked at run time, so each class in lists.def must derive from RuntimeList.
RuntimeList* AsList(const Built& built) { return static_cast<RuntimeList*>(built.object.get()); }

}  // namespace

// Each list is built from its class name as text and appended in the order of lists.def, which is
// what makes ListSlot a valid index.
DataBuilder::DataBuilder() {
#define LIST(Class, Accessor) lists_.push_back(Build(#Class));
#include "Implementary/Builder/lists.def"
#undef LIST
}

DataBuilder::~DataBuilder() = default;

// `::Accessor` means the enum value; inside the member function the plain name would mean the
// function itself. The cast to Class is right only because slot and element come from the same
// entry of lists.def.
#define LIST(Class, Accessor) \
    Class* DataBuilder::Accessor() const { return static_cast<Class*>(lists_[::Accessor].typed); }
#include "Implementary/Builder/lists.def"
#undef LIST

bool DataBuilder::InitializeGrowthList() {
    // The growth lists are initialised before the three tables below take their online rows.
    for (ListSlot slot : kGrowthOrder) AsList(lists_[slot])->Initialize();
    for (const char* name : {"GrowthCampaignTbl", "ConfigBundleTbl", "ConstantTbl"})
        if (TableLoader* table = FindTable(name)) table->ReplaceOnlineParam();
    return true;
}

// The order of the steps counts: first the bulk of the lists, then the checks across levels,
// chapters and maps, then the lists that are initialised after those checks. The result is true in
// every case, so it tells a caller nothing about single lists.
bool DataBuilder::InitializeGameList() {
    for (ListSlot slot : kGameOrder) AsList(lists_[slot])->Initialize();

    // These checks call the level, chapter and map lists, so they have to wait until the loop has
    // initialised all three.
    GetLevelList()->CheckChapterIsOpen();
    GetChapterList()->CheckChapterLevels();
    GetChapterList()->CheckChaptersPinkLevels();
    GetChapterList()->CheckMapIsOpen();
    GetMapList()->CheckMapKeys();

    // The `::` is needed here, since the plain names would mean this class's accessors and not the
    // slots.
    for (ListSlot slot : {::GetResOperateList, ::GetOperationRewardList}) AsList(lists_[slot])->Initialize();
    // Without guilds, the list of team users gets InitializeUserInfo() in place of Initialize(),
    // and the other lists of kGuildOrder are left for a later InitializeGuildList().
    if (UserInfo::SharedUserInfo()->IsEnableGuild())
        InitializeGuildList();
    else
        GetGuildMyTeamUserList()->InitializeUserInfo();
    for (ListSlot slot : {::GetMsgList, ::GetInviteUserList}) AsList(lists_[slot])->Initialize();
    // This runs with guilds closed too, so the check can't assume that the message list has been
    // initialised.
    GetGuildMessageList()->CheckForApplyToJoinGuildMessage();
    if (UserInfo::SharedUserInfo()->is_version_updated_) GetChapterList()->CheckMainFoodTutor();
    CollectBrlOnlineParam();
    for (ListSlot slot : {::GetMinigameList, ::GetRobotList}) AsList(lists_[slot])->Initialize();
    return true;
}

void DataBuilder::InitializeGuildList() {
    for (ListSlot slot : kGuildOrder) AsList(lists_[slot])->Initialize();
}

// Goes through the slots in the order of lists.def, so it also reaches lists that no order above
// names. The list objects themselves stay, and pointers from the accessors still hold when the
// next save is initialised.
void DataBuilder::ClearListInfo() {
    for (int slot = 0; slot < kLists; ++slot)
        if (!OutlivesASave(slot)) AsList(lists_[slot])->Clear();
}

// Each reported value is 1 when something is lacking. Online with parameters gives 0 and 0, online
// without them 0 and 1, and offline 1 and 1, whatever LoadConfig() had loaded. The report goes
// through a list that InitializeGrowthList() initialises, not InitializeGameList().
void DataBuilder::CollectBrlOnlineParam() {
    const bool online = PlatformInterface::SharedPlatformInterface()->IsInternetConnected();
    const bool has_params = online && has_online_params_;
    GetGrowthFeatureList()->Report(
        FeatureId::kRemoteConfig,
        {{ParamId::kNoNetwork, online ? 0 : 1}, {ParamId::kNoRemoteConfig, has_params ? 0 : 1}});
}
