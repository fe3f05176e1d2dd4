/*
 * Links the save code to the game's lists through the RecordLists interface. Callers take the
 * current object from Get and through it save or clear the lists, compare a cloud value with the
 * player's progress, or fill a snapshot from saved texts. GameRecordLists does this by forwarding
 * to the lists, unless Set has put another object in its place. SaveAll does nothing until the
 * game is initialized, while PrepareSnapshots initializes the lists that it needs by itself.
 */
#include "Implementary/SaveRecords/RecordLists.h"

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/Rank/Rankings.h"
#include "Implementary/Data/Dynamic/System/Social/ResOperateList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"

namespace {

// Holds no data of its own: the state lies in the lists and in UserInfo, so one shared object is
// enough.
class GameRecordLists final : public RecordLists {
public:
    void SaveAll() override;
    void Clear() override {
        BuildersDirector::SharedBuildersDirector()->GetDataBuilder()->ClearListInfo();
        UserInfo::SharedUserInfo()->ForgetSave();
    }
    bool NeedsDiscover(ERecordId id, const Value& cloud) override;

    void PrepareSnapshots() override;
    void ReadLevels(RecordSnapshot& snapshot, const std::string& levels, int start_version) override {
        PlayerLists::GetLevelList()->GetLevelsSnapshot(snapshot, levels, start_version);
    }
    void ReadMap(RecordSnapshot& snapshot, const std::string& maps) override {
        PlayerLists::GetMapList()->GetCurMapSnapshot(snapshot, maps);
    }
};

// Returns a reference to the pointer, so that Get reads and Set writes the same one. As a static
// inside the function it's ready even if another file's static initialization calls Get or Set.
RecordLists*& Current() {
    static RecordLists* current = nullptr;
    return current;
}

// Each list writes its own records, and nothing here finds lists by itself. A new list has to be
// added, or SaveAll leaves out its changes.
void GameRecordLists::SaveAll() {
    UserInfo* user = UserInfo::SharedUserInfo();
    if (!user->is_game_initialized_) return;  // the lists aren't loaded: saving them would wipe the records
    user->GetEconomyList()->SaveRecordUserEconomy(false);
    user->GetPlayerInfo()->SavePlayerInfo();
    user->GetShopItemList()->SaveRecords();
    user->GetShopItemList()->SaveItemStack();
    user->GetLevelList()->SaveLeveslInfo();
    user->GetLevelList()->SaveLevelsGlobalInfo();
    user->GetChapterList()->SaveChapterInfo();
    user->GetChefRoadList()->SaveChefRoadInfo();
    user->GetAchievementList()->SaveAchievementInfo();
    user->GetBaseFoodList()->SaveBaseFoodInfo(false);
    user->GetMachineList()->SaveMachineInfo(false);
    user->GetChapterWorkList()->SaveChapterWorkInfo();
    user->GetMapList()->SaveMapInfo();
    user->GetDaySignList()->SaveDaySignInfo();
    user->GetVipDaySignInfo()->SaveDaySubInfo();
    user->GetPurchaseList()->SavePurchaseInfos();
    user->GetPurchaseList()->SaveRecoverOrderInfos();
    user->GetActivityList()->SaveActivities();
    user->GetActivityList()->SavePlayedMainLineSingleParty();
    user->GetRewardList()->SaveRedeemGiftInfos();
    user->GetRewardList()->SaveRewardsInfo();
    // The rankings come from AllRankings, so one that is added there is saved without a change
    // here.
    for (Ranking* ranking : AllRankings()) {
        ranking->SaveRankPlayersInfo(true);
        ranking->SaveRankStateInfo();
    }
    user->GetAmazonItemList()->SaveAmazonItemsInfo();
    user->GetCouponItemList()->SaveCouponItemsInfo();
    user->GetGiftList()->SaveDayGotGiftInfo();
    user->GetGiftList()->SaveGifts();
    user->GetLevelsGiftInfo()->SaveLevelsGiftInfo();
    user->SaveAntiAddictionTimeInfos();
    user->SaveAntiAddictionUsrInfo();
    user->SaveChurnGiftInfo();
    user->SaveFirebaseUsrInfo();
    user->SavePassTutorIds();
    user->SaveUsrGameInfo();
    user->SaveVersionCode();
    user->SaveRateInfo();
    user->SaveRemoveAdsInfo();
    user->GetSurpriseChestList()->SaveSurpriseChestList();
    user->GetFunctionPropList()->SavePropsInfo();
}

// Leaves the decision to the list that owns the record, and true means that the cloud's value
// calls for the player's choice. With id 7 and a cloud value of 120, the wallet is asked about
// 120; with id 8 the answer is false whatever the cloud holds. A record that should count needs
// its own case.
bool GameRecordLists::NeedsDiscover(ERecordId id, const Value& cloud) {
    switch (id) {
        // The accessor has to fit the record's kind: 7 is read as a whole number, while 16, 18, 22
        // and 28 are texts that their lists interpret.
        case 7:
            return Wallet().CheckUserGemNeedDiscover(cloud.AsInt());
        case 16:
            return ShopItems().CheckItemsNeedDiscover(cloud.AsText());
        case 18:
            return Player().CheckPlayerNeedDiscover(cloud.AsText());
        case 22:
            return PlayerLists::GetLevelList()->CheckLevelsNeedDiscover(cloud.AsText());
        case 28:
            return PlayerLists::GetMapList()->CheckMapInfoNeedDiscover(cloud.AsText());
        default:
            return false;
    }
}

// Loads the snapshot configuration before any list is initialized, and the chapters and the map
// before the levels. Unlike SaveAll, it doesn't ask whether the game is initialized.
void GameRecordLists::PrepareSnapshots() {
    ConfigManager::SharedConfigManager()->LoadSnapshotConfig();
    Wallet().Initialize();
    PlayerLists::GetChapterList()->Initialize();
    PlayerLists::GetMapList()->Initialize();
    PlayerLists::GetLevelList()->Initialize();
    Player().Initialize();
    PlayerLists::GetResOperateList()->Initialize();
}

}  // namespace

// The pointer is checked on each call, so Set takes effect from the next Get on. A reference taken
// earlier still leads to the previous object.
RecordLists& RecordLists::Get() {
    static GameRecordLists game;
    return Current() ? *Current() : game;
}

// Only the pointer is kept and nothing is deleted here, so the caller owns `lists` and has to keep
// it alive until another is set. Null brings back the game's own lists.
void RecordLists::Set(RecordLists* lists) { Current() = lists; }
