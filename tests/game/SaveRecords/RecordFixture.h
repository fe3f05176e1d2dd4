// A device with records of its own, and a fake cloud. Guarded records are stored encoded: 7 "gems" and 46
// "start" beside the plain value, 20 "notes" in place of it. 30 "info" isn't guarded.
#pragma once

#include "Core/RecordInterface.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthManager.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "tests/TempFolder.h"
#include "tests/game/SaveRecords/FakeCloud.h"

// Gives each test a temporary folder, a small table and a fresh manager. Members are built before
// the constructor's body, so the cloud's handlers are registered when Restart initializes the
// records, and the destructor's body closes the settings while the folder still exists.
class RecordFixture : public testing::Test {
protected:
    // These ids have to match the rows loaded below.
    static constexpr ERecordId kGems = 7, kStacks = 16, kNotes = 20, kLevels = 22, kInfo = 30, kOrders = 119,
                               kMark = 158;

    RecordFixture() {
        // The table is shared by the whole process, so rows of an earlier test have to go first.
        RecordTbl::SharedRecordTbl()->Clear();
        disk_.Put("records.json", R"([
            {"ID": 7, "Name": "gems", "Type": 1, "FixedLocal": 1, "UseDefaultConfuse": 1, "OstrelKey": "g",
             "ConfuseOstrelKey": "gc"},
            {"ID": 16, "Name": "stacks", "Type": 3, "FixedLocal": 1, "Confuse": 1, "OstrelKey": "st"},
            {"ID": 20, "Name": "notes", "Type": 3, "FixedLocal": 1, "UseDefaultConfuse": 1, "OstrelKey": "n",
             "ConfuseOstrelKey": "null"},
            {"ID": 46, "Name": "start", "Type": 1, "FixedLocal": 1, "UseDefaultConfuse": 1, "OstrelKey": "s",
             "ConfuseOstrelKey": "sc"},
            {"ID": 9, "Name": "first", "Type": 0, "FixedLocal": 1, "Confuse": 1, "OstrelKey": "f"},
            {"ID": 22, "Name": "levels", "Type": 3, "FixedLocal": 1, "Confuse": 1, "OstrelKey": "l"},
            {"ID": 30, "Name": "info", "Type": 3, "FixedLocal": 1, "Confuse": 1, "OstrelKey": "i"},
            {"ID": 119, "Name": "orders", "Type": 3, "FixedLocal": 1, "Confuse": 1, "OstrelKey": "o"},
            {"ID": 133, "Name": "uses_cloud", "Type": 0, "AllowUpload": 1, "Confuse": 1},
            {"ID": 134, "Name": "choice", "Type": 3, "AllowUpload": 1, "Confuse": 1},
            {"ID": 136, "Name": "account", "Type": 3, "AllowUpload": 1, "Confuse": 1},
            {"ID": 151, "Name": "guard", "Type": 3, "OstrelKey": "gi"},
            {"ID": 158, "Name": "mark", "Type": 3, "OstrelKey": "m", "AllowUpload": 1, "FixedLocal": 1,
             "Confuse": 1, "ConfuseOstrelKey": "mark"}])");
        RecordTbl::SharedRecordTbl()->Load(disk_ / "records.json");
        Restart();
    }
    // The singletons outlive the test, so their accounts and flags are put back to defaults for
    // the next one.
    ~RecordFixture() override {
        GameRecordManager::PurgeGameRecordManager();
        Settings::Get().Close();
        RecordTbl::SharedRecordTbl()->Clear();
        *AuthManager::SharedAuthManager() = AuthManager();
        *UserInfo::SharedUserInfo() = UserInfo();
    }

    // Logs a player in, and encodes the records with this player's key from now on.
    static void LogIn(const std::string& user) {
        AuthManager& accounts = *AuthManager::SharedAuthManager();
        accounts.ostrel_user_id_ = user;
        accounts.turn_state_ostrel_logged_in();
        // Restart resets the AuthManager object, so only a saved account can come back after it.
        accounts.Save();
        Guard().SetCurrentXorKey(user);
    }

    // Restarts as after a killed process: what isn't on disk is gone.
    void Restart() {
        // The manager goes before the settings are closed, and comes up again after they are open.
        // The table, the cloud and UserInfo aren't touched, so a test's changes there last over a
        // restart.
        GameRecordManager::PurgeGameRecordManager();
        Settings::Get().Close();
        Settings::Get().Open(disk_ / "settings");
        *AuthManager::SharedAuthManager() = AuthManager();
        Records().Initialize();
    }
    static GameRecordManager& Records() { return *GameRecordManager::SharedGameRecordManager(); }
    static RecordGuard& Guard() { return Records().record_guard(); }
    // Gives the key under which the store holds the encoded copy, for tests that damage or delete
    // it. The id has to be in the table, as its row is dereferenced.
    static std::string EncodedKey(ERecordId id) {
        return Guard().GetEncodedKey(*RecordTbl::SharedRecordTbl()->record(id));
    }

    TempFolder disk_;
    FakeCloud cloud_;
};
