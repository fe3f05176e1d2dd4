// The loading phases, on the game's own tables and lists, with small files.
#include "Core/ThreadPoolManager.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Static/Assets/AudioTbl.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Core/ConfigTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/Data/Static/Growth/LevelKTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "engine/base/Log.h"
#include "tests/MainThread.h"
#include "tests/game/Data/FakeTableWorld.h"

namespace {

// The fixture works on the game's shared manager, builder and tables, so both ends of each test
// clear them and no row or loaded flag passes from one test to the next. A test usually writes the
// table files and the list, calls LoadConfig so that the builder knows which file belongs to which
// id, and then runs the phase it is about.
class LoadPhases : public testing::Test {
protected:
    LoadPhases() {
        manager_->Clear();  // drops the record table, which is loaded before every test
        world_.Write("data/none.json", "[]");
    }
    ~LoadPhases() override {
        ConfigManager::SharedConfigManager()->Clear();
        BuildersDirector::PurgeBuildersDirector();
    }

    // Every id gets the empty table, then what `rows` says.
    void WriteConfig(const std::string& rows) {
        std::string text = "[";
        // A later row for the same id wins, so a row in `rows` overrides the empty table given
        // here.
        for (int id = 1; id <= 200; ++id)
            text += R"({"ID": )" + std::to_string(id) + R"(, "File": "data/none.json"},)";
        // The loop leaves a comma at the end, so `rows` must hold at least one value. Tests with
        // nothing to add pass "{}", a row without an id.
        world_.Write("data/config.json", text + rows + "]");
    }
    static DataBuilder* Builder() { return BuildersDirector::SharedBuildersDirector()->GetDataBuilder(); }

    FakeTableWorld world_;
    ConfigManager* manager_ = ConfigManager::SharedConfigManager();
};

// Id 5 is listed twice and the later file is kept. Neither the row without an id nor the one for
// 999 leaves a name behind: both lookups give an empty text.
TEST_F(LoadPhases, TheListNamesEachTablesFile) {
    world_.Write("data/config.json",
                 R"([{"ID": 5, "File": "first"}, {"ID": 5, "File": "second"}, {"ID": 12, "File": "spare"},
                     {"File": "no id"}, {"ID": 999, "File": "no table"}])");
    ASSERT_TRUE(ConfigTbl::SharedConfigTbl()->Load("data/config.json"));
    EXPECT_EQ(Builder()->ConfigFile(5), "second");
    EXPECT_EQ(Builder()->ConfigFile(12), "spare");
    for (int id : {0, 999}) EXPECT_EQ(Builder()->ConfigFile(id), "") << id;
    // Once the list was read, an object in place of the array doesn't make Load fail.
    world_.Write("data/config.json", "{}");
    EXPECT_TRUE(ConfigTbl::SharedConfigTbl()->Load("data/config.json"));
}

// Id 9 belongs to NotificationTbl and id 13 to RecordTbl. LoadConfig returns false because of the
// first, yet it goes on to the second, whose row 34 can be read afterwards.
TEST_F(LoadPhases, ABrokenTableIsNamedAndStopsNoOther) {
    world_.Write("data/broken.json", "[{");
    world_.Write("data/records.json", R"([{"ID": 34, "Type": 1, "Name": "langue"}])");
    WriteConfig(R"({"ID": 9, "File": "data/broken.json"}, {"ID": 13, "File": "data/records.json"})");
    std::string log;
    SetLogSink([&](std::string_view line) { log.append(line).append("\n"); });
    EXPECT_FALSE(manager_->LoadConfig());
    // The sink writes into the local `log`, so it has to go before that string does.
    SetLogSink({});
    EXPECT_NE(log.find("NotificationTbl did not load from \"data/broken.json\""), std::string::npos) << log;
    EXPECT_EQ(log.find("RecordTbl did not load"), std::string::npos);
    EXPECT_TRUE(RecordTbl::SharedRecordTbl()->record(34)) << "without records nothing would be saved";
}

// The result of LoadGame says that the phase ran, and IsLoadGame that all of it succeeded. Only
// success is remembered: the first call fails over the missing constants and may be repeated,
// while the third finds the phase done and leaves the value at 5 although the file now says 6.
TEST_F(LoadPhases, APhaseRunsUntilItSucceeds) {
    WriteConfig(R"({"ID": 36, "File": "data/constants.json"})");
    manager_->LoadConfig();
    EXPECT_TRUE(manager_->LoadGame(1)) << "it ran, although a file is missing";
    EXPECT_FALSE(manager_->IsLoadGame());

    world_.Write("data/constants.json", R"([{"ID": 1, "Type": 0, "Value": 5}])");
    EXPECT_TRUE(manager_->LoadGame(1));
    EXPECT_TRUE(manager_->IsLoadGame());
    world_.Write("data/constants.json", R"([{"ID": 1, "Type": 0, "Value": 6}])");
    EXPECT_TRUE(manager_->LoadGame(1));
    EXPECT_EQ(ConstantTbl::SharedConstantTbl()->constant_value(1), 5) << "not loaded again";

    manager_->Clear();
    EXPECT_FALSE(manager_->IsLoadGame());
    EXPECT_FALSE(ConstantTbl::SharedConstantTbl()->constant(1));
}

// A table that read "[]" isn't reported, though it has no rows; one that no phase has loaded is.
// That is why all phases run before the first check.
TEST_F(LoadPhases, LoadEveryTableAndDevelopersHearOfOneThatIsLeftOut) {
    WriteConfig("{}");
    std::string log;
    SetLogSink([&](std::string_view line) { log.append(line).append("\n"); });
    SetDeveloperMode(true);
    manager_->LoadConfig();
    manager_->LoadGrowth();
    manager_->LoadAreaOnline();
    Builder()->LoadGame(1);
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("is empty")));
    AudioTbl::SharedAudioTbl()->Clear();
    // This goes to the builder directly, since the manager wouldn't run a phase again that has
    // succeeded.
    Builder()->LoadGame(1);
    SetDeveloperMode(false);
    SetLogSink({});
    EXPECT_THAT(log, testing::HasSubstr("AudioTbl is empty: does a load phase name it?"));
}

TEST_F(LoadPhases, AnOnlinePriceIsForWhomItNamesAndForNobodyAfterHim) {
    WriteConfig(R"({"ID": 49, "File": "data/purchases.json"})");
    world_.Write("data/purchases.json", R"([{"ID": 1, "Price": 5}])");
    world_.online["static_purchase_tbl_online"] = R"([{"ID": 1, "Price": 3, "StartVersion": 400}])";
    manager_->LoadConfig();
    // The row is fetched once and read in every round, so online prices must change it in place.
    const StaticPurchase* row = StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase(1);
    // The online price asks for version 400. The rounds give 5, then 3, then 5 again; the last
    // would still see 3 if the second round's price had stayed.
    for (const auto& [start_version, price] : {std::pair{300, 5}, {400, 3}, {300, 5}}) {
        world_.start_version = start_version;  // known only when the game begins
        Builder()->LoadGameAdjust();
        EXPECT_EQ(row->price(), price) << start_version;
        Builder()->ForgetGameAdjust();  // the player signs out
    }
}

TEST_F(LoadPhases, OnlineRowsForAnAreaApplyOnceTheAreaIsKnown) {
    WriteConfig(R"({"ID": 66, "File": "data/level_k.json"})");
    world_.Write("data/level_k.json", R"([{"ID": 1, "LimitKRange": 4}])");
    world_.online["level_k_tbl_online"] = R"([{"ID": 1, "LimitKIndex": 3, "AreasCodeIds": "{7}"}])";
    manager_->LoadConfig();
    manager_->LoadGrowth();
    const LevelK* row = LevelKTbl::SharedLevelKTbl()->level_k(1);
    // The area isn't 7 yet, so the online row waits and the file's row, which has no LimitKIndex,
    // gives 0.
    EXPECT_EQ(row->limit_value(0, 4), 0);
    world_.area.id = 7;
    manager_->LoadAreaOnline();
    EXPECT_EQ(row->limit_value(0, 4), 3);
}

TEST_F(LoadPhases, AWorkerLoadsTheGameWhileTheLaunchGoesOn) {
    WriteConfig("{}");
    manager_->LoadConfig();
    ConfigManager manager;
    EXPECT_TRUE(manager.EnableAsync()->LoadGame(1));
    EXPECT_TRUE(manager.IsLoadGame()) << "loaded at once where there are no workers";
    manager.Clear();

    WriteConfig("{}");
    manager_->LoadConfig();
    // From here on a worker does the loading, so LoadGame returns before the result is known and a
    // second call is refused.
    ThreadPoolManager::SharedManager()->Init(true, 1);
    EXPECT_TRUE(manager.LoadGame(1));
    EXPECT_FALSE(manager.LoadGame(1)) << "one load at a time";
    // Clear comes while the load is under way. The ticks give its result time to arrive, and it
    // must not set the flag.
    manager.Clear();
    for (int i = 0; i < 3; ++i) Scheduler::Get().Tick(0.1f);
    EXPECT_FALSE(manager.IsLoadGame()) << "a load from before Clear doesn't count";

    EXPECT_TRUE(manager.LoadGame(1));
    EXPECT_TRUE(WorkUntil([&] { return manager.IsLoadGame(); }, [] { Scheduler::Get().Tick(0.1f); }));
    // The pool is shared, and later tests count on loads that finish at once.
    ThreadPoolManager::Purge();
}

}  // namespace
