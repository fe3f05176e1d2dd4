// Measures 20,000 single writes to the settings, as a ratio to plain SQLite doing the same. At most 1.3.
#include <sqlite3.h>

#include <cstdio>
#include <filesystem>

#include "bench/Timing.h"
#include "engine/base/Settings.h"

namespace {

// Each key is written 20,000 / 500 = 40 times: the first 500 writes insert a row, and the other
// 19,500 replace a value.
constexpr int kWrites = 20'000, kKeys = 500;

std::string KeyOf(int i) { return "record_" + std::to_string(i % kKeys); }
// The number at the end makes every text unique, so writing a key again always changes its value:
// key 0 gets 60 times "a" and "0" first, then 60 times "g" and "500".
std::string TextOf(int i) { return std::string(60, 'a' + i % 26) + std::to_string(i); }

// The yardstick: one statement, prepared once, and a transaction of its own for every write, as
// none is opened around the loop. Opening, creating the table and closing aren't timed.
double Plain(const std::string& path) {
    sqlite3* db = nullptr;
    sqlite3_stmt* put = nullptr;
    sqlite3_open(path.c_str(), &db);
    sqlite3_exec(db,
                 "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
                 "CREATE TABLE settings(key TEXT PRIMARY KEY, value)",
                 nullptr, nullptr, nullptr);
    sqlite3_prepare_v2(
        db, "INSERT INTO settings VALUES(?1, ?2) ON CONFLICT(key) DO UPDATE SET value = excluded.value", -1,
        &put, nullptr);
    const double secs = SecondsOf([&] {
        for (int i = 0; i < kWrites; i++) {
            const std::string key = KeyOf(i), text = TextOf(i);
            // SQLITE_STATIC makes SQLite use these bytes without copying them, so key and text
            // must live until the step is done.
            sqlite3_bind_text(put, 1, key.data(), static_cast<int>(key.size()), SQLITE_STATIC);
            sqlite3_bind_text(put, 2, text.data(), static_cast<int>(text.size()), SQLITE_STATIC);
            if (sqlite3_step(put) != SQLITE_DONE) std::abort();
            // A statement that has been stepped takes new values only after a reset.
            sqlite3_reset(put);
        }
    });
    sqlite3_finalize(put);
    sqlite3_close(db);
    return secs;
}

// Opening comes before the clock starts, as in Plain, and the settings are destroyed only after
// the time is taken.
double Ours(const std::string& path) {
    Settings settings;
    if (!settings.Open(path)) std::abort();
    return SecondsOf([&] {
        for (int i = 0; i < kWrites; i++)
            if (!settings.SetText(KeyOf(i), TextOf(i))) std::abort();
    });
}

}  // namespace

int main() {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "larderfell-bench";
    double plain = 1e9, ours = 1e9;
    for (int round = 0; round < 7; round++) {  // the best times, since other programs disturb some rounds
        // Both databases start empty in every round, so neither gets to update rows of the round
        // before.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        plain = std::min(plain, Plain(folder / "plain.db"));
        ours = std::min(ours, Ours(folder / "settings.db"));
    }
    std::filesystem::remove_all(folder);
    std::printf("%d writes: plain SQLite %.3f s, settings %.3f s\n%.2f\n", kWrites, plain, ours,
                ours / plain);
    return ours <= 1.3 * plain ? 0 : 1;
}
