// All that support may want to know of a player, as one text. It goes to the support form only, never to a
// log.
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordValue.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsNumber.h"

namespace {

// Support's names for the records, from id 1 on. Its tools read these names, spelling mistakes included.
constexpr std::array<const char*, 116> kRecordNames{"VersionCode",
                                                    "TutorPassIds",
                                                    "MusicOn",
                                                    "EffectOn",
                                                    "IsRate",
                                                    "UserCoin",
                                                    "UserGem",
                                                    "UserCrystal",
                                                    "CompletePlatformRecords",
                                                    "FuntionPropInfos",
                                                    "PurchaseCurrencyCode",
                                                    "IsRemoveAds",
                                                    "OnlineReward",
                                                    "LevelGlobalInfo",
                                                    "ShopItemInfos",
                                                    "ShopItemStack",
                                                    "RandomInfo",
                                                    "PlayerInfo",
                                                    "DayWorkInfo",
                                                    "AchievementInfo",
                                                    "Chatper",
                                                    "Level",
                                                    "MissionInfos",
                                                    "BaseFoodInfos",
                                                    "MachineInfos",
                                                    "DecorationInfos",
                                                    "ChapterWorkInfo",
                                                    "Map",
                                                    "DaySignInfo",
                                                    "UsrGameInfo",
                                                    "FeatureInfos",
                                                    "SampleInfos",
                                                    "StrategyInfos",
                                                    "Langue",
                                                    "OnlineSampleInfos",
                                                    "OnlineLabelInfos",
                                                    "OnlineStrategyInfos",
                                                    "OnlineSolutionInfos",
                                                    "IsFacebookReward",
                                                    "RatePopLevelsNum",
                                                    "PurchaseInfos",
                                                    "DevInfo",
                                                    "ActivityInfos",
                                                    "UserEmail",
                                                    "RecoverLostOrderInfo",
                                                    "UsrStartVersionNumber",
                                                    "FirebaseUserID",
                                                    "RankPlayersInfo",
                                                    "RankStateInfo",
                                                    "NoAds",
                                                    "SubWeekVipInfo",
                                                    "SubMonthVipInfo",
                                                    "SubYearVipInfo",
                                                    "GetSubGift",
                                                    "FirebaseUserGroup",
                                                    "PostedDatabase",
                                                    "RecoverRecordInfos",
                                                    "RedeemGiftInfo",
                                                    "MainLinePartyPlayed",
                                                    "VibrateOn",
                                                    "ShowDays_SubcribeMenu",
                                                    "FreeGemVideoCount",
                                                    "AmazonItemsInfo",
                                                    "MysticShopInfo",
                                                    "MsgInfos",
                                                    "FacebookFriendInfo",
                                                    "GiftInfos",
                                                    "UnfinishedAdsInfo",
                                                    "AdjustCampaignInfo",
                                                    "LevelsGiftInfo",
                                                    "IsPush",
                                                    "PushMenuPopLevelsNum",
                                                    "AdjustID",
                                                    "GameHotUpdate",
                                                    "IsFeedbackTips",
                                                    "FeedbackPosLevelsNum",
                                                    "IsRateOn48HourFristPurchase",
                                                    "IsRateOn50DollarPurchase",
                                                    "CompleteOstrelRecords",
                                                    "PhotoInfo",
                                                    "IosSystemReviewCount",
                                                    "CouponItemsInfo",
                                                    "DayGotGiftInfo",
                                                    "ChefRankLastTimeRankInfo",
                                                    "ChurnGiftInfo",
                                                    "ChefRoadInfo",
                                                    "GuildChatMessageInfo",
                                                    "GuildTaskMessageInfo",
                                                    "AntiAddictionUserNameId",
                                                    "ThisMonthPayTotal",
                                                    "PlayExperienceTime",
                                                    "GuildTeamUserInfo",
                                                    "GuildToJoinTeamInfo",
                                                    "GuildMyTeamInfo",
                                                    "GuildSelfUserInfo",
                                                    "MiniEscape",
                                                    "SurpriseChestList",
                                                    "GameCenterDataTransfer",
                                                    "IsSendPredictionSpend",
                                                    "RecoverPurchaseInfo",
                                                    "GameNoticesInfo",
                                                    "ATTMenuInfo",
                                                    "FristDiningCar",
                                                    "MonthCardInfo",
                                                    "LevelsEndless",
                                                    "RejectInfo",
                                                    "HomepageRecord",
                                                    "RoleClothes",
                                                    "RoleClothesInfo",
                                                    "RoleInfo",
                                                    "LastPlayerInfo",
                                                    "ZillionaireInfo",
                                                    "WIN10_CDKey",
                                                    "HeadInfo",
                                                    "LotteryInfo",
                                                    "InviteUserInfo"};

// Closes the record lines and the network line. The two spaces on each side of the break are part
// of the text, so a record that follows another, and starts with a space of its own, is indented
// by three spaces.
constexpr char kLineEnd[] = "  \n  ";

// Builds the line of one record: a space, the prefix ERecordId_, the name, a colon, the value as
// text and kLineEnd. The name is a label and takes no part in the lookup, so a wrong pair of id
// and name would print a real value under a false heading without any error.
std::string RecordLine(ERecordId id, const std::string& name) {
    // The entry can be null for an id the table doesn't hold. It has to be fetched first, because
    // Absent below works from the entry itself.
    const Record* record = RecordTbl::SharedRecordTbl()->record(id);
    // Absent(*record) goes along as the value to fall back on, and IsAbsent looks for it below, so
    // that a missing record can be told from one that holds a value. Without a table entry nothing
    // is read, and a default-built Value stands in.
    const Value value =
        record ? Records().record_guard().GetRecord(id, record_value::Absent(*record)) : Value();
    // An absent value still gets its line, with five dashes: id 3 then reads
    // ERecordId_MusicOn:-----. The brackets around the choice are needed, as + binds tighter than
    // ?: and the text to the left would otherwise become part of the condition.
    return " ERecordId_" + name + ":" +
           (record_value::IsAbsent(value) ? "-----" : record_value::ToText(value)) + kLineEnd;
}

// Gives the name of the growth label that is current in the revenue sample, or an empty text when
// a link of the chain is missing: the sample, its current label, or the growth label behind that.
// The caller can append the result without checking it.
std::string RevenueLabel() {
    const SampleInfo* sample = GrowthSamples().GetRevenueSample();
    const LabelInfo* label = sample ? sample->GetCurLabel() : nullptr;
    // Both pointers are tested before name() is called, since && binds tighter than ?:. A growth
    // label named A gives growth_label:A, without a leading space or a line end, which suits its
    // place at the very end of the body.
    return label && label->growth_label() ? "growth_label:" + label->growth_label()->name() : "";
}

}  // namespace

// Puts the whole text together first and hands it to the platform in one call at the end. The
// order is fixed: the player's fields, the named records, the minigames record, the network flag,
// the revenue label. Nothing is returned, so the caller doesn't learn whether the player went on
// to send it. The settings menu calls this from taps on its title.
void SettingActions::SendRecordsDump() {
    EconomyList& wallet = Wallet();
    // Kept in a variable because it goes out twice: among the player's fields in the body, and
    // behind the version info in the first argument of the final call.
    const std::string account = " ostrels_id:" + Accounts().GetUIDArchiveID();
    // The player's fields run on without a kLineEnd between them. The space at the start of each
    // key is what parts it from the value before, so a new field needs that space too.
    std::string body = " gem:" + Utils::toStringFromIntForDigits(wallet.gem(), 3);
    body += " coin:" + Utils::toStringFromIntForDigits(wallet.coin(), 3);
    body += " channel:" + Channel().GetCurChannel() + " version_code:" + User().GetVersionCode() + account;
    body += " firebase_id:" + User().GetCurFirebaseUserID();
    body += " firebase_groud:" + User().GetCurFirebaseUserGroup();
    // No line end is added after the activity table: the VersionCode record follows directly,
    // parted from it by the space that RecordLine puts first.
    body += " ActivityDynamic OnLine:" + OnlineParams().GetOnlineParamTbl(OnlineId::kActivityTable);
    // Names and ids are matched by position alone. Index 0 belongs to id 1, so i = 2 gives id 3,
    // MusicOn, and the last, i = 115, gives id 116, InviteUserInfo. A name added or removed in the
    // middle would put all later names on the wrong ids. The array size must match the list as
    // well: a larger size leaves null pointers at the end, and a std::string must not be built
    // from null.
    for (size_t i = 0; i < kRecordNames.size(); ++i)
        body += RecordLine(static_cast<ERecordId>(i + 1), kRecordNames[i]);
    // This record is reached through its own constant and not through its place in the array. It
    // passes through RecordLine like the others, so it also shows dashes when absent.
    body += RecordLine(RecordId::kMinigames, "MinigameInfos");
    // The flag marks a missing connection: 0 when connected, 1 when not. The key is wrapped in
    // std::string because + can't join two plain C strings.
    body += std::string(" network:") + (Platform().IsInternetConnected() ? "0" : "1") + kLineEnd;
    // The label is joined on here, behind the last kLineEnd. When it is empty, the body simply
    // ends with that line end.
    Platform().ContactUsWithMoreInfo(User().GetFeedbackVersionInfo() + account, body + RevenueLabel());
}
