/*
 * Describes the player to customer support by an id, a name and tags, and remembers the title
 * screen's event and a snapshot of the player. SaveLastPlayerInfo builds the snapshot once as a
 * list and uses it twice: all values go into the record, and the named ones, joined to their
 * names, go to analytics. last_player_level_ decides whether a new snapshot is taken, so
 * ReadLastPlayerInfo has to run before the first save.
 */
#include "Implementary/Data/Dynamic/User/SupportInfo.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Platform/AnalyticController.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORAnalytics.h"
#include "Platform/StorageInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// The service that the account is bound to; of several, the last in this list.
std::string BoundAccount() {
    const AuthInterface* auth = AuthInterface::SharedInstance();
    const bool china = Channel().IsChinaChannel();
    // The order is the priority, since a later match replaces an earlier one: outside China, an
    // account bound to both Google and Apple ends as "/Apple". On China channels only the
    // channel's login, WeChat and QQ can match.
    const std::pair<bool, const char*> bindings[] = {
        {china && auth->IsLoggedInChannel(), "/渠道"},
        {!china && Accounts().IsBoundFacebookToOstrel(), "/Facebook"},
        {!china && Accounts().IsBoundGoogleServicesToOstrel(), "/GPServices"},
        {!china && Accounts().IsBoundGoogleToOstrel(), "/GP"},
        {!china && Accounts().IsBoundAppleToOstrel(), "/Apple"},
        {Accounts().IsBoundWechatToOstrel(), "/微信"},
        {Accounts().IsBoundQQToOstrel(), "/QQ"},
        {!china && !auth->GetHuaweiUserId().empty(), "/海外华为"},
        {!china && Channel().IsHXChannel(), "/HX"}};
    // The guest label stays if no binding holds.
    std::string account = "/游客";
    for (const auto& [is_bound, name] : bindings)
        if (is_bound) account = name;
    return account;
}

int HeldProps(int id) {
    const FunctionPropInfo* prop = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id);
    return prop ? prop->GetProp() : 0;
}

// One value of the stored snapshot. Values with a name also go to analytics.
struct Item {
    const char* name;
    std::string value;
};

// The order of the values is the format of the stored record. The level must stay first, because
// ReadLastPlayerInfo reads just the first field, as a number. A nameless value, such as the user
// id, is stored but left out of the analytics text.
std::vector<Item> Snapshot(int level) {
    const auto number = [](int value) { return std::to_string(value); };
    std::vector<Item> items = {{"level_", number(level)},
                               {"version_", number(User().start_version_number_)},
                               {"coin_", number(Wallet().coin())},
                               {"gem_", number(Wallet().gem())},
                               {"energy_", number(Player().energy())},
                               {nullptr, Accounts().GetOstrelUserID()},
                               {nullptr, Channel().GetCurChannel()}};
    // Pairs a name in the analytics text with the id of a prop. The rows aren't sorted by id, and
    // moving one would move its value in the record.
    static const std::pair<const char*, int> kProps[] = {
        {"dangao_", 8}, {"guke_", 1},    {"shijian_", 2}, {"replay_", 7}, {"yezi_", 5},
        {"maozi_", 3},  {"helper_", 14}, {"combo_", 13},  {"guo_", 4},    {"tangguo_", 6}};
    for (const auto& [name, id] : kProps) items.push_back({name, number(HeldProps(id))});
    items.push_back({"fid_", QORAnalytics::GetFID()});
    items.push_back({"brldid_", AuthInterface::SharedInstance()->GetBrlDID()});
    return items;
}

}  // namespace

// --- Customer support

std::string SupportInfo::GetAiHelpUserId() const {
    return Channel().IsChinaChannel() ? AuthInterface::SharedInstance()->GetMerrowUserID()
                                      : PlatformInterface::SharedPlatformInterface()->GetAdjustID();
}

// Empty without an account. Otherwise the parts bring their own slashes, so area "US", archive id
// "123" and a Facebook binding give "US/账号ID:123/Facebook".
std::string SupportInfo::GetAiHelpUserName() const {
    if (Accounts().GetOstrelUserID().empty()) return {};
    return User().user_area_code_ + "/账号ID:" + Accounts().GetUIDArchiveID() + BoundAccount();
}

std::vector<std::string> SupportInfo::GetAiHelpUserTags() const {
    std::vector<std::string> tags;
    // The revenue label is optional: the sample, its current label and that label's table entry
    // may each be missing, and then the tag is left out.
    const SampleInfo* revenue = GrowthSamples().GetRevenueSample();
    const LabelInfo* label = revenue ? revenue->GetCurLabel() : nullptr;
    if (label && label->growth_label()) tags.push_back(label->growth_label()->name());
    const PurchaseList& purchases = Purchases();
    // At most one VIP tag is added, for the longest subscription: a player with both a yearly and
    // a monthly one gets "YearlyVIP".
    if (purchases.IsYearVip())
        tags.push_back("YearlyVIP");
    else if (purchases.IsMonthVip())
        tags.push_back("MonthlyVIP");
    else if (purchases.IsWeekVip())
        tags.push_back("WeeklyVIP");
    tags.push_back(Channel().GetCurChannel());
    return tags;
}

// --- The event that the title screen animates

void SupportInfo::SetAniActivityId(int id) {
    Logger::Dev(LogTag::kUserInfo, "SetAniActivityId id = %d", id);
    // Setting the same id again doesn't write the record.
    if (id == ani_activity_id_) return;
    ani_activity_id_ = id;
    SaveHomepageRecord();
}
void SupportInfo::SaveHomepageRecord() {
    StoreFields(RecordId::kHomepage, [this](RecordFields& fields) { fields.Int(ani_activity_id_); });
}
void SupportInfo::ReadHomepageRecord() {
    // Must list the same fields in the same order as SaveHomepageRecord. If the record has no id
    // yet, the one in memory stays.
    ReadFields(RecordId::kHomepage, [this](RecordFields& fields) { fields.Int(ani_activity_id_); });
}

// --- What the player had when the city map last opened

void SupportInfo::ReadLastPlayerInfo() {
    ReadFields(RecordId::kLastPlayerInfo, [this](RecordFields& fields) { fields.Int(last_player_level_); });
}

void SupportInfo::SaveLastPlayerInfo() {
    // With the cloud on, nothing is stored or reported until the database state is complete.
    if (StorageInterface::IsOstrelCloudEnabled() &&
        !GameRecordManager::SharedGameRecordManager()->is_database_state_complete())
        return;
    const LevelInfo* level = PlayerLists::GetLevelList()->GetCurProgressLevel();
    // With 50 stored, a player at level 48 leaves the snapshot alone. An equal level passes, so
    // the snapshot is stored and reported again while the player stays on one level.
    if (!level || level->static_level()->id() < last_player_level_) return;
    // Raised before the snapshot is built, which takes its level from here.
    last_player_level_ = level->static_level()->id();

    const std::vector<Item> items = Snapshot(last_player_level_);
    StoreFields(RecordId::kLastPlayerInfo, [&](RecordFields& fields) {
        for (const Item& item : items) fields.AddText(item.value);
    });
    const GrowthParam* param = GrowthParamTbl::SharedGrowthParamTbl()->growth_param(ParamId::kSnapshot);
    // The record is already stored at this point; without the parameter just the analytics and the
    // report are skipped.
    if (!param) return;
    const std::string text = RecordFields::Write([&](RecordFields& fields) {
        // Level 50 and 1200 coins become the fields "level_50" and "coin_1200".
        for (const Item& item : items)
            if (item.name) fields.AddText(item.name + item.value);
    });
    AnalyticController::SharedAnalyticController()->PushAnalytic(param->key(), text);
    AnalyticController::SharedAnalyticController()->PushBrlAnalytic(param->brl_param_name(), text);
    Growth().Report(FeatureId::kPlayerSnapshot, {});
}
