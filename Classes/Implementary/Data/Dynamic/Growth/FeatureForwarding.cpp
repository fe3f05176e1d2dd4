/*
 * Sends an event out in a fixed order. An analytics record is opened, filled with the event's own
 * parameters, the level name and, if wanted, the state of player, account and device, and then
 * closed with or without an amount. Summed features go on to report goods and resources, and the
 * two attribution lists come last. The Push helpers write into whatever record the shared
 * controller has open, so they belong between the call that begins it and the one that ends it.
 */
#include "Implementary/Data/Dynamic/Growth/FeatureForwarding.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthAdjustEventList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthFeatureData.h"
#include "Implementary/Data/Dynamic/Growth/GrowthGravityEventList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Growth/GrowthFeatureTbl.h"
#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"
#include "Implementary/Data/Static/Growth/GrowthResourceTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/RecordCollector.h"
#include "Platform/AnalyticController.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Native/AdTools.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"

using namespace ParamId;

namespace {

AnalyticController& Analytic() { return *AnalyticController::SharedAnalyticController(); }

// Both analytics services keep the first value of a key, so the event's own parameters are pushed first.
void Push(int id, const std::string& value) {
    // The table row holds the name that each service uses for the parameter. An id without a row
    // is dropped silently.
    const GrowthParam* param = FindGrowthParam(id);
    if (!param) return;
    Analytic().PushAnalytic(param->key(), value);
    Analytic().PushBrlAnalytic(param->brl_param_name(), value);
}
void Push(int id, int64_t value) { Push(id, std::to_string(value)); }
// `index` picks one of the values listed in the parameter's row, so the numbers that callers pass
// must follow the order in the table.
void PushChoice(int id, int index) {
    if (const GrowthParam* param = FindGrowthParam(id)) Push(id, param->value(index));
}
// Leaves the key out of the record, where a plain Push would send an empty text.
void PushIfAny(int id, const std::string& value) {
    if (!value.empty()) Push(id, value);
}

void PushPlayer() {
    const PlayerInfo& player = Player();
    const MapList& cities = *PlayerLists::GetMapList();
    Push(kPlayerLevel, player.GetPlayerLvStr());
    // Without this setting the key is missing from the record, rather than 0.
    if (ConfigManager::SharedConfigManager()->IsLoadGame())
        Push(kLevelPasses, PlayerLists::GetChapterList()->GetLevelProgressCount());
    Push(kGameDays, User().game_login_days_);
    Push(kDaysSinceInstall, User().DistanceNowDays());
    Push(kTotalMainWins, User().total_main_level_success_);
    Push(kTotalPurchaseSum, User().total_purchase_sum_);
    // Reading a balance loads the wallet, which must wait until the login has settled on a save.
    const bool has_wallet = User().is_game_initialized_;
    // Until then both balances go out as 0, so a zero in an early event doesn't mean that the
    // player has nothing.
    Push(kCoinsHeld, has_wallet ? Wallet().coin() : 0);
    Push(kGemsHeld, has_wallet ? Wallet().gem() : 0);
    Push(kEnergy, player.GetCurEnergyAnalytiscData());
    Push(kPurchaseCount, Purchases().GetPurchaseTotalCount());
    Push(kProgressChapter, cities.GetLastChapterId());
    Push(kProgressLevel, cities.GetLastLevelId());
    Push(kProgressGrade, cities.GetLastLevelGrade());
}

void PushAccount() {
    const AuthManager& account = Accounts();
    // State 2 is sent as choice 2, but state 3 and above fall back to choice 0.
    PushChoice(kTrackerState, User().adjust_tracker_state_ <= 2 ? User().adjust_tracker_state_ : 0);
    Push(kOldUser, account.GetOldUserId());
    Push(kUserArchive, account.GetUIDArchiveID());
    Push(kArchive, account.GetArchiveID());
    Push(kBoundSocials, account.GetBoundSocials());
    Push(kOldBoundSocial, account.GetOldBoundSocial());
    Push(kSocialAccount, account.last_bind_social_info_.social_id);
    PushIfAny(kChannelUser, account.channel_user_id_);
    // The device id depends on that user id: without one, it is neither fetched nor sent.
    if (!account.GetOstrelUserID().empty()) Push(kDeviceId, AuthInterface::SharedInstance()->GetDID());
}

void PushDevice() {
    // Choice 0 is a phone, 1 a pad, and 2 a device that is neither.
    PushChoice(kDeviceKind, Platform().IsDevicePhone() ? 0 : Platform().IsDevicePad() ? 1 : 2);
    Push(kChannel, Channel().GetCurChannel());
    // On other channels the key is still pushed, with an empty text.
    Push(kAdvertisingId, ChannelInterface::IsIosChannel()  ? Platform().GetIOSIDFA()
                         : Channel().IsGooglePlayChannel() ? Platform().GetGoogleGAID()
                                                           : std::string());
    const std::tm now = Clock::Get().Local();
    char local[80];
    // A tm counts years from 1900 and months from 0, hence the additions. The numbers aren't
    // padded: nine minutes past seven reads "7:9:0".
    std::snprintf(local, sizeof local, "%d-%d-%d %d:%d:%d", now.tm_year + 1900, now.tm_mon + 1, now.tm_mday,
                  now.tm_hour, now.tm_min, now.tm_sec);
    Push(kLocalTime, local);
    Push(kUnixTime, Clock::Get().Seconds());
    PushIfAny(kCurrency, Purchases().GetLocalCurrenyCode());
    PushIfAny(kAdSdkVersion, QORAdmob::GetVersion());
    // This key is a literal without a row in the parameter table, so Push can't serve it and each
    // service gets its own call.
    Analytic().PushAnalytic("is_dev", User().is_dev_ ? "is" : "not");
    Analytic().PushBrlAnalytic("is_dev", User().is_dev_ ? "is" : "not");
    RecordCollector::CollectEnabled();
}

void PushGuild() {
    const GameGuildManager& guild = Guilds();
    Push(kGuildTeam, guild.CurrentUserTeamId());
    Push(kGuildIcon, guild.CurrentUserIconID());
    Push(kGuildRole, guild.CurrentUserRole());
}

// Chapter 3, level 12 and grade 1 give "3_12_1". If the event lacks one of the three, the function
// returns before pushing, so no partial name goes out.
void PushLevelName(const GrowthFeatureData& event) {
    std::string name;
    for (int id : {kChapter, ParamId::kLevel, kGrade}) {
        const GrowthParamData* param = event.GetParamData(id);
        if (!param) return;
        name += (name.empty() ? "" : "_") + param->GetParamValueStr();
    }
    Analytic().PushAnalytic("level_name", name);
}

void ReportGoods(const GrowthFeature& feature, const GrowthFeatureData& event, int amount) {
    const GrowthParamData *prop = event.GetParamData(kProp), *source = event.GetParamData(kPropSource);
    // The order of the branches matters. A coin feature without a coin source reports nothing,
    // because it never gets to the branches for props.
    if (feature.sum_type() == GrowthFeature::kSumOfCoins) {
        if (const GrowthParamData* from = event.GetParamData(kCoinSource))
            Platform().AnalyticCoinProduct(amount, from->value);
    } else if (feature.id() == FeatureId::kPropUsed) {
        if (prop) Platform().AnalyticPropUse(prop->GetParamValueStr(), amount, 0);
    } else if (feature.sum_type() == GrowthFeature::kSumOfProps && prop && source) {
        // Sources 0, 3 and 4 count as bought. Any other, such as 1, is a reward, and only then is
        // the source passed on.
        const bool is_bought = source->value == 0 || source->value == 3 || source->value == 4;
        if (is_bought)
            Platform().AnalyticPropBuy(prop->GetParamValueStr(), amount, 0);
        else
            Platform().AnalyticPropReward(prop->GetParamValueStr(), amount, 0, source->value);
    }
}

void ReportResources(int feature, const GrowthFeatureData& event, int amount) {
    std::vector<const GrowthResource*> resources;
    GrowthResourceTbl::SharedGrowthResourceTbl()->CheckResource(feature, resources);
    for (const GrowthResource* resource : resources) {
        // One feature can move several resources; a resource takes part only if the event has the
        // parameter values that its row asks for.
        if (!event.HasValues(resource->param_ids(), resource->param_values())) continue;
        // The two flags are tested independently, so a resource with both is produced and then
        // consumed by the same amount.
        if (resource->is_flow_source()) User().ProductResource(resource, static_cast<float>(amount));
        if (resource->is_flow_sink()) User().ConsumeResource(resource, static_cast<float>(amount));
    }
}

}  // namespace

void ForwardFeature(const GrowthFeature& feature, const GrowthFeatureData& event, bool with_global_params) {
    Analytic().AnalyticParamsBegin(feature.name(), feature.brl_event_name());
    Analytic().PushBrlAnalytic("custom_event", feature.name());
    // Must stay ahead of PushPlayer and the others: an event that carries its own kEnergy would
    // otherwise show the player's current one.
    for (const GrowthParamData& param : event.params_) Push(param.id, param.GetParamValueStr());
    PushLevelName(event);
    if (with_global_params) {
        PushPlayer();
        PushAccount();
        PushDevice();
    }
    // Doesn't depend on `with_global_params`: a guild action brings its guild along either way.
    if (feature.id() == FeatureId::kGuildAction) PushGuild();

    // Analytics is handed the amount as it was recorded, while goods and resources get it cut to a
    // whole number: 2.7 counts as 2 there.
    if (feature.is_sum()) {
        Analytic().AnalyticParamsSumEnd(event.sum_);
        ReportGoods(feature, event, static_cast<int>(event.sum_));
        ReportResources(feature.id(), event, static_cast<int>(event.sum_));
    } else {
        Analytic().AnalyticParamsEnd();
    }
    // Attribution follows for summed and plain features alike, once the analytics record is
    // closed.
    PlayerLists::GetGrowthAdjustEventList()->Attribute(feature.id(), event);
    PlayerLists::GetGrowthGravityEventList()->Attribute(feature.id(), event);
}
