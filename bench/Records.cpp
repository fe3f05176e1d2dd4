// Times 20,000 writes of a guarded record. They may take at most twice as long as plain writes to the
// settings.
#include <cstdio>
#include <filesystem>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "bench/Timing.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"

namespace {

constexpr int kWrites = 20'000;
constexpr ERecordId kGems = 7;

// Times the same number of writes for either kind, from an empty folder and newly opened settings.
// The write gets the round's index, so each value differs from the one before.
template <class Write>
double Measure(const std::string& path, Write write) {
    std::filesystem::remove_all(path);
    std::filesystem::create_directories(path);
    if (!Settings::Get().Open(path + "/settings")) std::abort();
    // The record manager is purged after each measurement, so the key has to be set anew for the
    // next. This happens before the clock starts, for plain writes too.
    GameRecordManager::SharedGameRecordManager()->record_guard().SetCurrentXorKey("u" + path);
    const double secs = SecondsOf([&] {
        for (int i = 0; i < kWrites; ++i) write(i);
    });
    // The settings are closed before the next call deletes their folder.
    Settings::Get().Close();
    GameRecordManager::PurgeGameRecordManager();
    return secs;
}

}  // namespace

int main() {
    // Log lines would otherwise add to the measured time.
    Logger::SetEnabled(false);
    Files::Get().SetRoot("build/content");
    if (!RecordTbl::SharedRecordTbl()->Load("data/record_tbl.json")) return 1;
    const std::string folder = std::filesystem::temp_directory_path() / "larderfell-bench-records";
    double plain = 1e9, guarded = 1e9;
    for (int round = 0; round < 7; ++round) {  // the best times, since other programs disturb some rounds
        plain = std::min(plain, Measure(folder, [](int i) { Settings::Get().SetInt("gems", i); }));
        guarded = std::min(guarded, Measure(folder, [](int i) {
                               GameRecordManager::SharedGameRecordManager()->SetIntRecord(kGems, i);
                           }));
    }
    std::filesystem::remove_all(folder);
    std::printf("%d writes: settings %.3f s, guarded records %.3f s\n%.2f\n", kWrites, plain, guarded,
                guarded / plain);
    // With 0.10 s for plain writes, guarded ones may take up to 0.20 s.
    return guarded <= 2 * plain ? 0 : 1;
}
