#include "engine/base/Settings.h"

#include <sqlite3.h>
#include <unistd.h>

#include <cstdio>
#include <set>

#include "engine/base/Log.h"
#include "engine/base/SettingsFile.h"
#include "engine/base/SettingsWatch.h"

// Reads come from memory. Writes go to disk at once, as one transaction over everything not stored yet:
// one value as a rule, all values of a batch, or what an earlier write failed to store.
//
// Beside the store lies a backup, as new as the last start or orderly end. It fills the gaps of a damaged
// store.
struct Settings::Store {
    SettingsValues values;
    std::set<std::string> unsaved;
    int batches = 0;
    std::string path;
    sqlite3* db = nullptr;
    sqlite3_stmt *put = nullptr, *remove = nullptr;
    bool backup_stale = false;
    Fault fault = Fault::None;

    std::string BackupPath() const { return path + "-backup"; }

    // `alone` locks out other processes. Without them SQLite needs no file for sharing its log, so the store
    // opens on a full disk too.
    settings_file::Health OpenFile(bool alone = false) {
        if (sqlite3_open(path.c_str(), &db) != SQLITE_OK) return settings_file::Health::Unreachable;
        sqlite3_busy_timeout(db, 2000);
        if (alone) settings_file::Run(db, "PRAGMA locking_mode = EXCLUSIVE");
        // Doesn't sync each write: a sync protects from a power cut, not from a killed process. The log may
        // grow to 16 MB, since folding it into the store waits for the disk and costs frames.
        settings_file::Run(db,
                           "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; "
                           "PRAGMA wal_autocheckpoint = 4000");
        return settings_file::Read(db, values);
    }

    void CloseFile() {
        sqlite3_finalize(std::exchange(put, nullptr));
        sqlite3_finalize(std::exchange(remove, nullptr));
        sqlite3_close(std::exchange(db, nullptr));
    }

    // Puts an intact store in the place of a damaged one, which is set aside.
    settings_file::Health Recover() {
        CloseFile();
        const SettingsValues saved = settings_file::Salvage(path);
        values = saved;  // this run has them, whether or not they can be written
        values.merge(settings_file::Salvage(BackupPath()));
        LogLine("%s: damaged; %zu values read from it, %zu from its backup", path.c_str(), saved.size(),
                values.size() - saved.size());
        // Writes the backup first: from then on nothing is lost, wherever the program ends.
        if (!settings_file::Replace(BackupPath(), values)) return settings_file::Health::Unreachable;
        std::rename(path.c_str(), (path + "-damaged").c_str());
        for (const char* log : {"-wal", "-shm"}) std::remove((path + log).c_str());
        return settings_file::Replace(path, values) ? OpenFile() : settings_file::Health::Unreachable;
    }

    bool Open(const std::string& file) {
        using settings_file::Access;
        using settings_file::Health;
        path = file;
        const Access store = settings_file::AccessTo(path), backup = settings_file::AccessTo(BackupPath());
        if (store == Access::Refused || (store == Access::Missing && backup == Access::Refused)) {
            LogLine("%s: exists, but can't be read", path.c_str());
            fault = Fault::Unreadable;
            return false;
        }
        if (store == Access::Missing && backup == Access::Missing) settings_file::Replace(path, {});
        Health health = OpenFile();
        if (health == Health::Unreachable) {
            CloseFile();
            health = OpenFile(true);
        }
        if (health == Health::Damaged) health = Recover();
        if (health != Health::Sound ||
            sqlite3_prepare_v2(db, settings_file::kPut, -1, &put, nullptr) != SQLITE_OK ||
            sqlite3_prepare_v2(db, "DELETE FROM settings WHERE key = ?1", -1, &remove, nullptr) !=
                SQLITE_OK) {
            LogLine("%s: can't be opened, settings live in memory only: %s", path.c_str(),
                    sqlite3_errmsg(db));
            CloseFile();
            if (values.empty()) values = settings_file::Salvage(path, true);
            fault = Fault::Unwritable;
            return false;
        }
        backup_stale = settings_file::ReadFile(BackupPath()) != values;
        BackUp();
        return true;
    }

    void BackUp() {
        if (backup_stale) backup_stale = !settings_file::Replace(BackupPath(), values);
    }

    bool StoreOne(const std::string& key) {
        const auto value = values.find(key);
        sqlite3_stmt* statement = value == values.end() ? remove : put;
        settings_file::BindValue(statement, 1, key);
        if (statement == put) settings_file::BindValue(put, 2, value->second);
        const bool stored = sqlite3_step(statement) == SQLITE_DONE;
        sqlite3_reset(statement);
        return stored;
    }

    bool Flush() {
        if (!db) return false;
        if (batches > 0 || unsaved.empty()) return true;
        backup_stale = true;
        const bool one = unsaved.size() == 1;
        bool stored = one || settings_file::Run(db, "BEGIN IMMEDIATE");
        for (auto key = unsaved.begin(); stored && key != unsaved.end(); ++key) stored = StoreOne(*key);
        if (!one) stored = stored && settings_file::Run(db, "COMMIT");
        fault = stored ? Fault::None : Fault::Unwritable;
        if (stored) {
            unsaved.clear();
            if (AfterSettingsWrite()) AfterSettingsWrite()();
            return true;
        }
        LogFault("%s: can't be written: %s", path.c_str(), sqlite3_errmsg(db));
        if (!one) settings_file::Run(db, "ROLLBACK");
        return false;
    }

    bool Set(const std::string& key, Value value) {
        Value& now = values[key];
        if (now == value && !unsaved.contains(key)) return db != nullptr;
        now = std::move(value);
        unsaved.insert(key);
        return Flush();
    }
};

std::function<void()>& AfterSettingsWrite() {
    static std::function<void()> watcher;
    return watcher;
}

Settings& Settings::Get() {
    static Settings settings;
    return settings;
}

Settings::Settings() : store_(std::make_unique<Store>()) {}
Settings::~Settings() { Close(); }

bool Settings::Open(const std::string& path) {
    Close();
    return store_->Open(path);
}

void Settings::Close() {
    store_->Flush();
    if (store_->db) store_->BackUp();
    store_->CloseFile();
    *store_ = Store();
}

Settings::Fault Settings::fault() const { return store_->fault; }

int Settings::GetInt(const std::string& key, int fallback) const {
    const auto value = store_->values.find(key);
    return value == store_->values.end() ? fallback : value->second.AsInt();
}

bool Settings::GetBool(const std::string& key, bool fallback) const {
    const auto value = store_->values.find(key);
    return value == store_->values.end() ? fallback : value->second.AsBool();
}

float Settings::GetFloat(const std::string& key, float fallback) const {
    const auto value = store_->values.find(key);
    return value == store_->values.end() ? fallback : value->second.AsFloat();
}

std::string Settings::GetText(const std::string& key, const std::string& fallback) const {
    const auto value = store_->values.find(key);
    return value == store_->values.end() ? fallback : value->second.AsText();
}

bool Settings::Has(const std::string& key) const { return store_->values.contains(key); }

// Stores a number, so that the value reads back the same before and after a restart.
bool Settings::SetBool(const std::string& key, bool value) { return SetInt(key, value); }
bool Settings::SetInt(const std::string& key, int value) { return store_->Set(key, value); }
bool Settings::SetFloat(const std::string& key, float value) { return store_->Set(key, value); }
bool Settings::SetText(const std::string& key, const std::string& value) { return store_->Set(key, value); }

bool Settings::Delete(const std::string& key) {
    if (store_->values.erase(key)) store_->unsaved.insert(key);
    return store_->Flush();
}

Settings::Batch::Batch(Settings& settings) : settings_(settings) { settings_.store_->batches++; }
Settings::Batch::~Batch() { Commit(); }

bool Settings::Batch::Commit() {
    if (!std::exchange(open_, false)) return true;
    settings_.store_->batches--;
    return settings_.store_->Flush();
}
