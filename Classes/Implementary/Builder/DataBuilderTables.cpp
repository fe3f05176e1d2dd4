// The load phases of the configuration tables.
#include <utility>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/TableLoader.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"

namespace {

using Tables = std::vector<const char*>;

// Ties the id under which a table's file is set to the name by which FindTable() finds its loader.
// An id of 0 means that no file can be set for the table through SetConfigFile().
struct TableEntry {
    EConfigTblID id;
    const char* name;
};
const TableEntry kTables[] = {
#define TABLE(id, Class) {id, #Class},
#include "Implementary/Builder/tables.def"
#undef TABLE
};

// Ids whose files are kept although no table is loaded from them.
bool IsSpare(EConfigTblID id) { return id == 12 || (id >= 22 && id <= 27) || id == 71; }

// The result 0 covers both an unknown table and one without an id of its own. SetConfigFile()
// stores nothing under 0, so ConfigFile() then gives an empty name.
EConfigTblID IdOf(const std::string& table) {
    for (const TableEntry& entry : kTables)
        if (table == entry.name) return entry.id;
    return 0;
}

// The configuration tables are split in two because LoadConfig() reads the currency code of the
// purchases in between. StaticPurchaseTbl has to stay in this first part to be loaded by then.
const Tables kConfigTables = {"NotificationTbl", "LoadResTbl",  "StaticViewTbl", "AudioTbl",         "AniTbl",
                              "RecordTbl",       "ConstantTbl", "EmojiTbl",      "StaticPurchaseTbl"};
const Tables kConfigTablesAfterPurchases = {"StaticResTbl", "StaticGameNoticeTbl", "ConfigBundleTbl"};

// GrowthAreaTbl isn't among these: LoadAreaOnline() loads it later, when the player's area is
// known.
const Tables kGrowthTables = {"GrowthParamTbl",
                              "GrowthFeatureTbl",
                              "GrowthLabelTbl",
                              "GrowthCampaignTbl",
                              "GrowthSampleTbl",
                              "GrowthStrategyTbl",
                              "GrowthConditionTbl",
                              "GrowthSolutionTbl",
                              "GrowthAdjustEventTbl",
                              "GrowthGravityEventTbl",
                              "GrowthResourceTbl",
                              "GrowthAdjustAttributeTbl",
                              "LevelKTbl",
                              "RewardKTbl"};

// The constants come a second time: the configuration phase has read them already.
const Tables kGameTables = {
    "ConstantTbl",       "FramesEventTbl",  "StaticShopTbl",     "ParticleTbl",       "DaySignTbl",
    "SpineFormationTbl", "GameRandomTbl",   "StaticRewardTbl",   "StaticEconomyTbl",  "StaticAchievementTbl",
    "StaticDayWorkTbl",  "StaticMapTbl",    "StaticChapterTbl",  "StaticLevelTbl",    "StaticChapterWorkTbl",
    "StaticGamblingTbl", "PlayerGradeTbl",  "CakeGradeTbl",      "StaticActivityTbl", "StaticMsgTbl",
    "StaticGiftTbl",     "StaticRoleTbl",   "StaticBaseFoodTbl", "StaticMachineTbl",  "StaticMainFoodTbl",
    "FunctionPropTbl",   "PiggyGradeTbl",   "RankPlayersTbl",    "RankGroupTbl",      "StaticCouponShopTbl",
    "MysticShopTbl",     "SocialSharedTbl", "LevelsGiftTbl",     "ProbabilityTbl",    "StaticMiniEscapeTbl"};
// Separate from kGameTables because LoadGame() may load AniTbl again between the two lists.
const Tables kGameTablesAfterAnimations = {"LevelsEndlessTbl",   "StaticClothTbl", "StaticQuestionTbl",
                                           "StaticHeadTbl",      "StaticIconTbl",  "StaticEmailTbl",
                                           "StaticHeadFrameTbl", "MagicalBoxTbl",  "ResOperateTbl"};
// A failure of one of these is logged but doesn't make LoadGame() return false.
const Tables kOptionalGameTables = {"StaticMinigameTbl", "StaticRobotTbl"};

// No table belongs to the snapshot alone: RecordTbl and StaticPurchaseTbl are also in the
// configuration phase, the rest in the game phase.
const Tables kSnapshotTables = {"StaticMapTbl",   "StaticChapterTbl",  "StaticLevelTbl",    "RecordTbl",
                                "PiggyGradeTbl",  "StaticPurchaseTbl", "StaticEconomyTbl",  "CakeGradeTbl",
                                "PlayerGradeTbl", "StaticGiftTbl",     "StaticActivityTbl", "StaticShopTbl"};

// Written out by hand and not derived from the load phases: a table that isn't named here keeps
// its rows through ClearConfig().
const Tables kClearedTables = {"NotificationTbl",
                               "LanguesTbl",
                               "GrowthParamTbl",
                               "GrowthFeatureTbl",
                               "GrowthLabelTbl",
                               "GrowthSampleTbl",
                               "GrowthStrategyTbl",
                               "GrowthConditionTbl",
                               "GrowthSolutionTbl",
                               "GrowthAdjustEventTbl",
                               "GrowthGravityEventTbl",
                               "GrowthResourceTbl",
                               "LoadResTbl",
                               "StaticViewTbl",
                               "RecordTbl",
                               "AudioTbl",
                               "AniTbl",
                               "ParticleTbl",
                               "StaticResTbl",
                               "FramesEventTbl",
                               "DaySignTbl",
                               "RoleCharacterTbl",
                               "SpineFormationTbl",
                               "PlayerGradeTbl",
                               "OnlineParamTbl",
                               "StaticPurchaseTbl",
                               "ConstantTbl",
                               "EmojiTbl",
                               "StaticActivityTbl",
                               "GrowthAdjustAttributeTbl",
                               "GrowthAreaTbl",
                               "ProbabilityTbl",
                               "ResOperateTbl",
                               "StaticEconomyTbl",
                               "GameRandomTbl",
                               "StaticAchievementTbl",
                               "StaticDayWorkTbl",
                               "StaticChapterTbl",
                               "StaticLevelTbl",
                               "LevelKTbl",
                               "StaticChapterWorkTbl",
                               "StaticMapTbl",
                               "StaticGamblingTbl",
                               "StaticMsgTbl",
                               "StaticGiftTbl",
                               "MysticShopTbl",
                               "LevelsGiftTbl",
                               "StaticRewardTbl",
                               "StaticRoleTbl",
                               "StaticPropTbl",
                               "StaticGoodTbl",
                               "StaticMonsterTbl",
                               "StaticShopTbl",
                               "StaticDecorateTbl",
                               "StaticBaseFoodTbl",
                               "StaticMachineTbl",
                               "StaticMainFoodTbl",
                               "FunctionPropTbl",
                               "CakeGradeTbl",
                               "PiggyGradeTbl",
                               "LostOrderTbl",
                               "RankPlayersTbl",
                               "RankGroupTbl",
                               "LostRecordTbl",
                               "RedeemGiftTbl",
                               "StaticAmazonShopTbl",
                               "StaticCouponShopTbl",
                               "SocialSharedTbl",
                               "ActiveRewardTbl",
                               "RewardKTbl",
                               "StaticMiniEscapeTbl",
                               "StaticQuestionTbl",
                               "MagicalBoxTbl",
                               "StaticMinigameTbl",
                               "ConfigBundleTbl"};

// Tables that take online overrides, in the order of applying them; some have data of test groups as well.
struct Adjusted {
    const char* table;
    // Has LoadGameAdjust() load the data of the test groups right after the table's online rows.
    bool has_test_data = false;
};
// Both LoadGameAdjust() and ForgetGameAdjust() go through this list, so a table added here is
// changed for a player and also restored from its file afterwards. The texts and the constants
// aren't here, as both functions treat them separately.
const Adjusted kAdjustedTables[] = {{"StaticShopTbl"},          {"StaticRewardTbl"},
                                    {"StaticEconomyTbl", true}, {"StaticDayWorkTbl"},
                                    {"StaticMapTbl"},           {"StaticChapterTbl", true},
                                    {"StaticLevelTbl", true},   {"StaticChapterWorkTbl"},
                                    {"StaticActivityTbl"},      {"StaticGiftTbl"},
                                    {"StaticRoleTbl"},          {"StaticBaseFoodTbl", true},
                                    {"StaticMachineTbl", true}, {"StaticMainFoodTbl", true},
                                    {"FunctionPropTbl"},        {"MysticShopTbl"},
                                    {"LevelsGiftTbl"},          {"LevelsEndlessTbl"},
                                    {"StaticClothTbl"},         {"StaticEmailTbl"},
                                    {"LostOrderTbl"},           {"LostRecordTbl"},
                                    {"RedeemGiftTbl"},          {"StaticMinigameTbl"},
                                    {"ResOperateTbl"},          {"StaticPurchaseTbl"}};

// Logged even when the game's own logging is off: a missing table explains much that follows.
bool Reported(bool loaded, const char* table, const std::string& file) {
    // The outcome is handed back unchanged, so that a load and its report fit into one expression.
    if (!loaded) LogLine("DataBuilder: %s did not load from \"%s\"", table, file.c_str());
    return loaded;
}

// Runs at the end of the last load phase, when broken files have already been reported.
void ReportEmptyTables() {
    // Passes over entries with id 0, for which no file can be set, and names without a loader.
    for (const TableEntry& entry : kTables)
        if (const TableLoader* table = FindTable(entry.name); entry.id != 0 && table && !table->loaded())
            LogLine("DataBuilder: %s is empty: does a load phase name it?", entry.name);
}

// A missing loader counts as a failed load: both are logged and give false.
bool LoadFrom(const char* name, const std::string& file) {
    TableLoader* table = FindTable(name);
    return Reported(table && table->Load(file), name, file);
}

}  // namespace

// Id 0 is refused even if an entry of kTables bears it, because it marks tables without a file of
// their own. Setting an id again replaces its file name, which counts from the next load or
// reload; nothing is loaded here.
void DataBuilder::SetConfigFile(EConfigTblID id, const std::string& file) {
    bool known = IsSpare(id);
    for (const TableEntry& entry : kTables) known = known || (id != 0 && entry.id == id);
    if (known) files_[id] = file;
}

const std::string& DataBuilder::ConfigFile(EConfigTblID id) const {
    // Static because the function returns a reference, which a local string would leave dangling.
    static const std::string none;
    auto found = files_.find(id);
    return found == files_.end() ? none : found->second;
}

// The name leads to the id, and the id to the file that SetConfigFile() stored. The file must
// therefore be set before a phase names the table; otherwise the loader is given an empty file
// name.
bool DataBuilder::LoadTable(const char* name) { return LoadFrom(name, ConfigFile(IdOf(name))); }

bool DataBuilder::LoadTables(const std::vector<const char*>& tables) {
    bool all = true;
    // LoadTable() stands before `&&` so that it runs each time. The other way round, the first
    // failure would keep the remaining tables from loading.
    for (const char* table : tables) all = LoadTable(table) && all;
    return all;
}

bool DataBuilder::LoadConfig() {
    Logger::Dev(LogTag::kDataBuilder, "LoadConfig");
    TableLoader* config = FindTable("ConfigTbl");
    // The one table whose failure ends the phase at once: nothing after it is loaded, and
    // has_online_params_ keeps its earlier value.
    if (!config || !config->Load("data/config.json")) {
        Logger::Dev(LogTag::kDataBuilder, "LoadConfig return false");
        return false;
    }
    Logger::Dev(LogTag::kDataBuilder, "LoadConfig START");
    // Kept in a member because CollectBrlOnlineParam() reports it long after this phase.
    has_online_params_ = LoadTable("OnlineParamTbl");
    // LoadTable() comes first in the expression, so the languages are loaded even when the online
    // parameters failed.
    bool all = LoadTable("LanguesTbl") && has_online_params_;
    // These two tables come from fixed paths, so they need no file set by id.
    if (PlatformInterface::SharedPlatformInterface()->IsWin10()) {
        all = LoadFrom("StaticAnnouncementTbl", "data/static_announcement_tbl.json") && all;
        all = LoadFrom("StaticRedeemTbl", "data/static_redeem_tbl.json") && all;
    }
    all = LoadTables(kConfigTables) && all;
    PlayerLists::GetPurchaseList()->ReadPurchaseCurrencyCode();
    all = LoadTables(kConfigTablesAfterPurchases) && all;
    Logger::Dev(LogTag::kDataBuilder, "LoadConfig FINISH return %s", all ? "true" : "false");
    return all;
}

bool DataBuilder::LoadGrowth() {
    Logger::Dev(LogTag::kDataBuilder, "LoadGrowth START");
    const bool all = LoadTables(kGrowthTables);
    Logger::Dev(LogTag::kDataBuilder, "LoadGrowth FINISH return %s", all ? "true" : "false");
    return all;
}

bool DataBuilder::LoadAreaOnline() {
    Logger::Dev(LogTag::kDataBuilder, "LoadAreaOnline");
    // The area has to be loaded before the tables below apply their online rows for it. The result
    // is dropped, so a failure of these two shows in the log alone.
    LoadTables({"GrowthAreaTbl", "ActiveRewardTbl"});
    // These were loaded at the launch, when the player's area wasn't known: online rows for it were skipped.
    for (const char* name :
         {"GrowthLabelTbl", "GrowthSampleTbl", "GrowthStrategyTbl", "GrowthConditionTbl", "LevelKTbl"})
        if (TableLoader* table = FindTable(name)) table->ReplaceOnlineParam();
    return true;
}

bool DataBuilder::LoadGame(int langue) {
    Logger::Dev(LogTag::kDataBuilder, "LoadGame START lange_id = %d", langue);
    GameStringTbl* texts = GameStringTbl::SharedGameStringTbl();
    // The texts don't go through LoadTable() because their loader also needs the language. For the
    // log, GetCurLangueFile() works out the file name for that language, since the name set under
    // the id isn't specific to it.
    bool all = Reported(texts->Load(ConfigFile(8), langue), "GameStringTbl",
                        texts->GetCurLangueFile(ConfigFile(8), langue));
    all = LoadTables(kGameTables) && all;
    // The configuration phase has loaded this table already; on a first login it is loaded once
    // more, before the tables that follow.
    if (UserInfo::SharedUserInfo()->IsGame1stLogin()) all = LoadTable("AniTbl") && all;
    all = LoadTables(kGameTablesAfterAnimations) && all;
    for (const char* table : kOptionalGameTables)
        if (!LoadTable(table)) Logger::Dev(LogTag::kDataBuilder, "LoadGame %s false", table);
    // Has to come after the optional tables, or they would be listed as empty before their turn to
    // load.
    if (DeveloperMode()) ReportEmptyTables();
    Logger::Dev(LogTag::kDataBuilder, "LoadGame FINISH return %s", all ? "true" : "false");
    return all;
}

void DataBuilder::ForgetGameAdjust() {
    // Set even when nothing was adjusted, so that the next LoadGameAdjust() loads the test groups
    // again in either case.
    is_other_save_ = true;
    // Clears the flag and tests its old value in one step: a second call in a row stops here and
    // reads no file again.
    if (!std::exchange(is_adjusted_, false)) return;
    const auto reload = [this](const char* name) {
        // A table that isn't loaded has no adjusted rows to undo, and reloading it here would fill
        // a table that no phase had asked for.
        if (TableLoader* table = FindTable(name); table && table->loaded())
            table->Reload(ConfigFile(IdOf(name)));
    };
    reload("ConstantTbl");
    // The texts drop their online rows by a call of their own, as `reload` passes on a file name
    // but no language.
    GameStringTbl::SharedGameStringTbl()->ForgetOnline();
    for (const Adjusted& adjusted : kAdjustedTables) reload(adjusted.table);
}

// Applies the player's changes table by table, online rows first and test data second:
// StaticLevelTbl gets both, StaticShopTbl just the online rows. Texts and constants are finished
// before the tables of kAdjustedTables begin. A step that fails doesn't stop the others.
void DataBuilder::LoadGameAdjust() {
    // The test groups were loaded for another save, whose player may be in other tests.
    if (std::exchange(is_other_save_, false)) LoadABTestGroupInfos();
    // Set before the first change, so that ForgetGameAdjust() restores the tables even if some
    // steps below fail.
    is_adjusted_ = true;
    for (const char* name : {"GameStringTbl", "ConstantTbl"})
        if (TableLoader* table = FindTable(name)) table->ReplaceOnlineParam();
    if (TableLoader* constants = FindTable("ConstantTbl"); constants && !constants->LoadAbTestGroupData())
        Logger::Dev(LogTag::kDataBuilder, "LoadGame LoadAbTestGroupData false");
    for (const Adjusted& adjusted : kAdjustedTables) {
        TableLoader* table = FindTable(adjusted.table);
        // A name without a loader is skipped silently here; the load phases are where it gets
        // logged.
        if (!table) continue;
        table->ReplaceOnlineParam();
        if (adjusted.has_test_data) table->LoadAbTestGroupData();
    }
}

bool DataBuilder::LoadSnapshotConfig() {
    Logger::Dev(LogTag::kDataBuilder, "LoadSnapshotConfig");
    return LoadTables(kSnapshotTables);
}

// The path is fixed, so no file has to be set by id. LoadGameAdjust() ignores the result and goes
// on with the adjustments even if the groups failed to load.
bool DataBuilder::LoadABTestGroupInfos() {
    Logger::Dev(LogTag::kDataBuilder, "LoadABTestGroupInfos");
    TableLoader* groups = FindTable("ABTestGroupTbl");
    const bool loaded = groups && groups->Load("data/ab_test_group_tbl.json");
    if (!loaded) Logger::Dev(LogTag::kDataBuilder, "LoadABTestGroupInfos return false");
    return loaded;
}

void DataBuilder::ClearConfig() {
    // With the flag down, a ForgetGameAdjust() that follows just notes the change of save and
    // reloads nothing. is_other_save_ is left alone, so a change already noted still leads to
    // fresh test groups.
    is_adjusted_ = false;
    for (const char* name : kClearedTables)
        if (TableLoader* table = FindTable(name)) table->Clear();
}
