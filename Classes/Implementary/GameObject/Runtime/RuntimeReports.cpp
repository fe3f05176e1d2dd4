// What analytics, the growth engine and the help desk learn of the player.
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORAnalytics.h"

namespace {

using std::to_string;

// Adds one label name for each of the four samples.
void AddLabels(Value::Map& data) {
    const SampleList& samples = GrowthSamples();
    for (const auto& [key, sample] : {std::pair{"active_label", samples.GetActivationSample()},
                                      {"revenue_label", samples.GetRevenueSample()},
                                      {"referral_label", samples.GetReferralSample()},
                                      {"campaign_label", samples.GetCampaignSample()}}) {
        // The sample, its label and the label's static entry can each be missing. An empty text is
        // sent then, so the key is present in every upload and an earlier label doesn't linger
        // under it.
        const LabelInfo* label = sample ? sample->GetCurLabel() : nullptr;
        data[key] = label && label->growth_label() ? label->growth_label()->name() : std::string();
    }
}

// The keys are the analytics' own, spelling included.
void AddStock(Value::Map& data) {
    using namespace BoosterId;
    const FunctionPropList& props = *PlayerLists::GetFunctionPropList();
    // A booster the player has no entry for counts as 0, so its key is sent all the same.
    const auto count = [&](int id) {
        const FunctionPropInfo* prop = props.function_prop_info_for_id(id);
        return prop ? prop->GetProp() : 0;
    };
    const std::pair<const char*, int> boosters[] = {
        {"cur_monent_dangao", kCake},       {"cur_revice_guke", kMoreGuests},
        {"cur_revive_shijian", kMoreTime},  {"cur_revive_replay", kSecondChance},
        {"cur_attach_yezi", kDoubleIncome}, {"cur_attach_maozi", kInstantCook},
        {"cur_attach_helper", kAutoServe},  {"cur_attach_combo", kSlowCombo},
        {"cur_attach_guo", kNoBurn},        {"cur_attach_tangguo", kCandy}};
    // Boosters go out as text, while the vouchers below go out as numbers. Keep the type of a key
    // when changing it, since the receiving side may depend on it.
    for (const auto& [key, id] : boosters) data[key] = to_string(count(id));
    data["cur_voucher_silver"] = count(kBronzeVoucher);
    data["cur_voucher_gold"] = count(kSilverVoucher);
    data["cur_voucher_purple"] = count(kGoldVoucher);
    Value::List all;
    // Fills the list in place, so it has to run before the list is put into the data.
    props.GetPropNumLeftArrayValueMap(all);
    data["propnum_array"] = all;
    data["cur_head"] = Heads().GetHeadNumPurchase();
    data["cur_head_frame"] = HeadFrames().GetHeadFrameNumPurchase();
    data["cur_special_customer"] = PlayerLists::GetRoleList()->GetRoleNumPurchase();
}

// Leaves the key out when there is no text, unlike AddLabels, which sends an empty one. Used for
// values that not every player has, such as a guild icon or an advertising id.
void AddIfAny(Value::Map& data, const char* key, const std::string& text) {
    if (!text.empty()) data[key] = text;
}

void AddGuild(Value::Map& data) {
    const GameGuildManager& guild = Guilds();
    // Without a team id the player is in no guild, and none of the guild keys is added.
    if (guild.CurrentUserTeamId().empty()) return;
    data["user_guild_id"] = guild.CurrentUserTeamId();
    data["user_guild_role"] = to_string(guild.CurrentUserRole());
    AddIfAny(data, "user_guild_icon", guild.CurrentUserIcon());
}

void AddLevelProgress(Value::Map& data) {
    // Until the game's configuration is loaded, the levels aren't consulted and both keys are left
    // out.
    if (!ConfigManager::SharedConfigManager()->IsLoadGame()) return;
    const LevelList& levels = *PlayerLists::GetLevelList();
    const LevelInfo* level = levels.GetCurProgressLevel();
    // A current level with progress 0 hasn't been passed at any grade yet, so the furthest level
    // with progress is reported in its place. That lookup may also find nothing, which is why the
    // null test comes after it.
    if (level && level->progress == 0) level = levels.GetCurMaxProgressLevel();
    if (!level) return;
    // The code and the grade are joined into one text: a level code of "3-5" with progress 2
    // becomes "3-5-grade2". The id goes out separately under its own key.
    data["cur_main_level_progress"] = level->GetLevelCode() + "-grade" + to_string(level->progress);
    data["cur_main_level_progress_id"] = to_string(level->id());
}

Value::List SupportTags() {
    // Kept in a local variable so that begin and end belong to the same vector.
    const std::vector<std::string> tags = User().GetAiHelpUserTags();
    return {tags.begin(), tags.end()};
}

}  // namespace

// Gathers the player's state into a single map and hands it over in one call at the end.
// HandleMapEnter runs it, so the data is renewed on each arrival at the map.
void RuntimeInfo::UploadUserDataAnalytic() {
    UserInfo& user = User();
    const PlayerInfo& player = Player();
    // May be null, in which case the coins are reported as 0.
    const MapInfo* city = PlayerLists::GetMapList()->GetCurProgressMap();
    Value::Map data = {{"channel", Channel().GetCurChannel()},
                       {"account_id", Accounts().GetOldUserId()},
                       {"account_id_v2", Accounts().GetUIDArchiveID()},
                       {"archive_id", Accounts().GetArchiveID()},
                       {"bound_socials", Accounts().GetBoundSocials()},
                       {"old_bound_social", Accounts().GetOldBoundSocial()}};
    // Number values are listed as pairs so that one loop can turn them into text. A new entry has
    // to fit an int.
    const std::pair<const char*, int> numbers[] = {
        {"cur_gem", Wallet().gem()},
        {"cur_coin", city ? city->GetMapCoin() : 0},
        {"cur_energy", player.energy()},
        {"total_days", user.game_login_days_},
        {"nature_days", user.DistanceNowDays()},
        {"player_grade", player.level()},
        {"total_key_got_num", user.GetTotalGameLevelKeysParamIndex()},
        {"total_purchase_sum", user.GetTotalPurchaseSumParamIndex()},
        {"total_daywork_count", user.GetTotalGameDayWorksParamIndex()},
        {"level_progress_count", PlayerLists::GetLevelList()->pass_num},
        {"total_purchase_count", Purchases().GetPurchaseTotalCount()},
        {"total_interstitial_count", user.day_pop_ad_shows_},
        {"total_incentive_complete_count", user.GetTotalWatchAdsParamIndex()},
        {"total_mainlevel_succuess_count", user.GetTotalGameMainLevelSucessParamIndex()},
        {"total_partylevel_succuess_count", user.GetTotalGamePartyLevelSucessParamIndex()},
        {"campaign_id", user.user_campaign_id_}};
    for (const auto& [key, number] : numbers) data[key] = to_string(number);
    AddLabels(data);
    AddStock(data);
    // A time of 0 means that no purchase has been recorded. The key is then left out, since a 0
    // would read as a date in 1970.
    if (user.first_purchase_time_ != 0) data["first_pay_time"] = to_string(user.first_purchase_time_);
    if (user.last_purchase_time_ != 0) data["last_pay_time"] = to_string(user.last_purchase_time_);
    AddGuild(data);
    // The advertising id comes from a different platform call on iOS and on Google Play. Other
    // channels send none, and an empty id is left out as well.
    if (ChannelInterface::IsIosChannel()) AddIfAny(data, "device_ad_id", Platform().GetIOSIDFA());
    if (Channel().IsGooglePlayChannel()) AddIfAny(data, "device_ad_id", Platform().GetGoogleGAID());
    AddLevelProgress(data);
    // Must stay last: what is added to the map after this call isn't part of the upload.
    Platform().AnalyticSetUserData(data);
}

// --- The growth engine

void RuntimeInfo::CollectATTInfos(int choice, int status) {
    constexpr int kAuthorised = 3;
    // The reported choice depends on how the player answered: choice 1 is sent as 1, choice 2 as
    // 3, and any other choice repeats the status. With choice 1 and status 2, the values are
    // status 2 and choice 1.
    const GrowthValues values = {{ParamId::kAttStatus, status},
                                 {ParamId::kAttChoice, choice == 1   ? 1
                                                       : choice == 2 ? 3
                                                                     : status}};
    Growth().Report(FeatureId::kAttMenu, values);
    // Two reports go out with the same values, one for the menu and one for the outcome. Any
    // status other than 3 counts as denied, including one where the player hasn't decided yet.
    Growth().Report(status == kAuthorised ? FeatureId::kAttAuthorised : FeatureId::kAttDenied, values);
}

void RuntimeInfo::CollectStorageWorkflow(int step) {
    // Shares its feature with CollectStorageSaveToCloud, which uses step 30 for the save. A new
    // step needs a number of its own to stay apart in the reports.
    Growth().Report(FeatureId::kStorageWorkflow, {{ParamId::kStorageStep, step}});
}

void RuntimeInfo::CollectStorageSaveToCloud(int code, bool counts) {
    constexpr int kSaveStep = 30;
    // The step is fixed and the code tells how the save ended. The counts flag is handed on to
    // Report unchanged.
    Growth().Report(FeatureId::kStorageWorkflow,
                    {{ParamId::kStorageStep, kSaveStep}, {ParamId::kStorageSaveResult, code}}, true, counts);
}

void RuntimeInfo::CollectSignInSocialPlatform(int index, int value, bool flag, int extra) {
    // The result is sent inverted: a flag of true goes out as 0 and false as 1. Callers pass the
    // flag as it is and mustn't turn it round themselves.
    Growth().Report(FeatureId::kSocialSignIn, {{ParamId::kSignInPlatform, index},
                                               {ParamId::kSignInStep, value},
                                               {ParamId::kSignInResult, !flag},
                                               {ParamId::kSignInError, extra}});
}

void RuntimeInfo::CollectGetOstrelStorageTime(int seconds) {
    // The report carries the range that GrowthRange finds among these limits, not the seconds
    // themselves. Changing a limit therefore makes new values incomparable with those already
    // collected.
    const int range = GrowthRange(seconds, {31, 61, 121, 181, 301, 361, 421, 481, 541, 601});
    Growth().Report(FeatureId::kStorageFetchTime, {{ParamId::kStorageFetchTime, range}});
}

// --- The help desk

void RuntimeInfo::AihelpInit(bool refresh) {
    // std::exchange sets the flag and returns its old value, so the body runs once until the flag
    // is cleared. The first call decides about the refresh: after AihelpInit(false), a later
    // AihelpInit(true) returns here without reading anything.
    if (std::exchange(aihelp_inited_, true)) return;
    // Reads the stores that the help desk's details are drawn from, such as user, purchases and
    // wallet, for a caller that can't count on their being loaded. They come before AiHelpInit, so
    // the help desk starts with the data in place.
    if (refresh) {
        User().ReadFirebaseUsrGroup();
        User().ReadFirebaseUsrInfo();
        Player().ReadPlayerInfo(false);
        Purchases().ReadPurchaseInfos();
        User().ReadUsrGameInfo();
        User().ReadAdjustTrackerInfo();
        ConfigManager::SharedConfigManager()->LoadSnapshotConfig();
        Wallet().Initialize();
    }
    Platform().AiHelpInit("");
}

void RuntimeInfo::EnterAiHelpView() {
    Value::Map data;
    // The map starts empty here, so it ends up holding just what GetAiHelpInfoMap collects.
    GetAiHelpInfoMap(data);
    const std::vector<std::string> tags = User().GetAiHelpUserTags();
    // The player's details are handed over before the FAQs open, so that a conversation started
    // from there already carries them.
    Platform().AiHelpUpdateUserInfo(User().GetAiHelpUserId(), User().GetAiHelpUserName(),
                                    Value::List(tags.begin(), tags.end()), data);
    // The same data goes along a second time as metadata of the view itself.
    Value::Map options = {{"elva-custom-metadata", data}};
    Platform().AiHelpShowFAQs(options);
}

// Builds a fresh set of details and merges it with what the caller passed in. The map is both
// input and output: its own keys stay, but where a key is in both, the fresh value wins.
void RuntimeInfo::GetAiHelpInfoMap(Value::Map& map) const {
    UserInfo& user = User();
    const AuthManager& account = Accounts();
    AuthInterface& logins = *AuthInterface::SharedInstance();
    Value::Map data = {{"elva-tags", SupportTags()},
                       {"ostrels_user_id", account.GetUIDArchiveID()},
                       {"realname_id", user.anti_addiction_user_id_},
                       {"channel", Channel().GetCurChannel()},
                       {"is_china_locale", Platform().IsChinaLocale()},
                       {"is_china_timezone", Platform().IsChinaTimeZone()},
                       {"cur_langue", user.GetCurLangueString()},
                       {"user_area_code", user.user_area_code_},
                       {"pay_code", Purchases().GetLocalCurrenyCode()},
                       {"user_mail", user.ReadUserEmail()},
                       {"is_posted_database", user.IsPostedDatabase()},
                       {"adjust_attribute_id", GrowthLabels().attribution_label_id_},
                       {"game_days", user.game_login_days_},
                       {"totaldays_purchase_sum", user.total_purchase_sum_},
                       {"totaldays_game_times", user.total_level_times_},
                       {"totaldays_game_dayworks", user.total_day_works_},
                       {"user_start_version_number", user.start_version_number_},
                       {"pre_game_version", user.pre_version_code_},
                       {"database_check_state", static_cast<int>(Records().database_state())},
                       {"timezone", Platform().GetTimeZone()},
                       {"locale", Platform().GetLocale()},
                       {"fid", QORAnalytics::GetFID()}};
    // These two ids are added on the China channel alone; elsewhere their keys are absent, not
    // empty.
    if (Channel().IsChinaChannel()) {
        data["merrow_user_id"] = logins.GetMerrowUserID();
        data["merrow_user_name"] = logins.GetMerrowUserName();
    }
    // From here on, an id is added only if that login is bound to the player's account. A missing
    // key thus tells the help desk that the login isn't bound.
    if (account.IsBoundQQToOstrel()) data["qq_user_id"] = logins.GetQQUserId();
    if (account.IsBoundWechatToOstrel()) data["wechat_user_id"] = logins.GetWechatUserId();
    if (account.IsBoundAppleToOstrel()) data["apple_user_id"] = logins.GetAppleUserId();
    if (account.IsBoundFacebookToOstrel()) data["facebook_id"] = Platform().GetFacebookMeID();
    if (account.IsBoundGoogleServicesToOstrel())
        data["google_services_id"] = logins.GetGoogleServicesUserId();
    if (account.IsBoundGoogleToOstrel()) data["google_id"] = logins.GetGoogleUserId();
    // merge moves over the entries whose keys data doesn't have yet and leaves the others behind
    // in map, where the next line replaces them. If the caller passed "channel" and "note", the
    // note is kept and the channel is the one read above.
    data.merge(map);  // the caller's other keys stay
    map = std::move(data);
}
