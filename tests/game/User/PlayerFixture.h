// A player on a device of the test's own, with a fixed clock. Tests set the live team's values. The reports
// to the growth engine are kept by feature.
#pragma once

#include <rapidjson/document.h>

#include "Core/RecordInterface.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/Settings.h"
#include "engine/scene/Scheduler.h"
#include "tests/TempFolder.h"

// A test changes the world through SetOnline, SetConstant, SetChannel or the clock, then calls the
// Read methods of UserInfo itself, because neither the constructor nor Restart does so.
class PlayerFixture : public testing::Test {
protected:
    PlayerFixture() {
        HostCalls::Get().Clear();
        Clock::Get().Fix("2024-01-01 12:00:00");
        Serve("ExsitRemoteConfig", [](const std::string* text) { return Value(text != nullptr); });
        Serve("GetRemoteConfigString", [](const std::string* text) { return Value(text ? *text : ""); });
        Serve("GetRemoteConfigInt",
              [](const std::string* text) { return Value(text ? std::stoi(*text) : 0); });
        Serve("GetRemoteConfigBool", [](const std::string* text) { return Value(text && *text == "true"); });
        // The hook is shared but captures this fixture, so the destructor has to remove it before
        // the object is gone.
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            reports_[feature].push_back(values);
        };
        Restart();
    }
    ~PlayerFixture() override {
        FeatureList::on_event = {};
        HostCalls::Get().Clear();
        HostAnswers::Get().Clear();
        OnlineParamTbl::SharedOnlineParamTbl()->Clear();
        ConstantTbl::SharedConstantTbl()->Clear();
        GameRecordManager::PurgeGameRecordManager();
        // The settings lie in disk_, which is destroyed only after this body has run, so they are
        // closed while the folder still exists.
        Settings::Get().Close();
        *UserInfo::SharedUserInfo() = UserInfo();
        ChannelInterface::PurgeChannelInterface();
        Clock::Get().Release();
    }

    // Restarts as after a killed process: what isn't on disk is gone.
    void Restart() {
        // The old records and settings go first, then the same folder is opened again, and
        // Initialize comes last because it needs the open settings. The clock, the host's methods,
        // online_, the tables and reports_ stay as they are, so a test can compare before and
        // after.
        GameRecordManager::PurgeGameRecordManager();
        Settings::Get().Close();
        Settings::Get().Open(disk_ / "settings");
        *UserInfo::SharedUserInfo() = UserInfo();
        Records().Initialize();
    }

    void SetOnline(EOnlineParamId id, EOnlineParamSubType kind, const std::string& value) {
        // The row only names the value, and the host's methods look it up in online_ by that name:
        // id 68 becomes "value68". Setting an id again replaces its value.
        const std::string name = "value" + std::to_string(id);
        online_[name] = value;
        Load(*OnlineParamTbl::SharedOnlineParamTbl(), R"([{"ID": )" + std::to_string(id) + R"(, "Name": ")" +
                                                          name + R"(", "SubType": )" + std::to_string(kind) +
                                                          "}]");
    }
    static void SetConstant(EConstantID id, int value) {
        Load(*ConstantTbl::SharedConstantTbl(),
             R"([{"ID": )" + std::to_string(id) + R"(, "Type": 0, "Value": )" + std::to_string(value) + "}]");
    }
    // Sets the store by the name of the host's method that answers yes: "isAmazonChannel".
    static void SetChannel(const char* method) {
        HostCalls::Get().Register("Common", method, [](const auto&) { return Value(true); });
        // The channel object is made anew so that the check asks the host again. Earlier stores
        // keep answering yes until HostCalls is cleared, so a test that changes stores has to
        // clear it first.
        ChannelInterface::PurgeChannelInterface();
        ChannelInterface::SharedChannelInterface()->InitCheckChannel();
    }
    template <class Table>
    static void Load(Table& table, const std::string& rows) {
        rapidjson::Document json;
        json.Parse(rows.c_str());
        // A failed ASSERT leaves only this function and the caller goes on. The macro needs a
        // function returning void, so constructors can use it only through this helper.
        ASSERT_FALSE(json.HasParseError()) << rows;
        table.LoadTblFunc(json, false);
    }

    static GameRecordManager& Records() { return *GameRecordManager::SharedGameRecordManager(); }
    static UserInfo& User() { return *UserInfo::SharedUserInfo(); }

    template <class Answer>
    void Serve(const char* method, Answer answer) {
        HostCalls::Get().Register("DatabaseManager", method, [this, answer](const HostCalls::Arguments& all) {
            // The first argument is the parameter's name. An unknown name is passed on as null,
            // which each answer turns into its own default, such as 0 or false.
            const auto found = online_.find(all[0].AsText());
            return answer(found == online_.end() ? nullptr : &found->second);
        });
    }

    TempFolder disk_;
    std::map<std::string, std::string> online_;
    // Reading a feature with [] adds an empty entry for it, so checks of empty() or size() belong
    // before such reads or after a clear().
    std::map<int, std::vector<GrowthTexts>> reports_;
};
