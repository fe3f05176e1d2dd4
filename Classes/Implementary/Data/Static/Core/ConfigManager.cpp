/*
 * Passes the load calls on to the data builder and remembers which phases have ended. LoadGame may
 * run on a worker; its callback then sets the phase, unless Clear has run since. Clear first waits
 * for the worker, so the tables aren't emptied while they are being filled.
 */
#include "Implementary/Data/Static/Core/ConfigManager.h"

#include <chrono>
#include <thread>

#include "Core/ThreadPoolManager.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"

namespace {

DataBuilder* Data() { return BuildersDirector::SharedBuildersDirector()->GetDataBuilder(); }

}  // namespace

ConfigManager* ConfigManager::SharedConfigManager() {
    static ConfigManager manager;
    return &manager;
}

bool ConfigManager::LoadConfig() { return Data()->LoadConfig(); }
bool ConfigManager::LoadABTestGroupInfos() { return Data()->LoadABTestGroupInfos(); }

bool ConfigManager::LoadGrowth() {
    if (growth_ != Idle) return growth_ == Done;
    // Set before the load, so that a call made during it returns false and doesn't start a second
    // one.
    growth_ = Loading;
    growth_ = Ended(Data()->LoadGrowth());
    return true;
}

bool ConfigManager::LoadAreaOnline() {
    if (!has_area_) has_area_ = Data()->LoadAreaOnline();
    return has_area_;
}

bool ConfigManager::LoadGame(int langue) {
    if (game_ != Idle) return game_ == Done;
    game_ = Loading;
    // If no worker takes the task, the tables are loaded here, before the call returns.
    if (!is_async_ || !LoadGameOnWorker(langue)) game_ = Ended(Data()->LoadGame(langue));
    return true;
}

bool ConfigManager::LoadGameOnWorker(int langue) {
    // Must come before Emplace: the worker may finish before that returns, and a flag set
    // afterwards would stay true and keep Clear waiting forever.
    worker_loads_ = true;
    const bool taken = ThreadPoolManager::SharedManager()->Emplace(
        [this, data = Data(), langue]() -> void* {
            const bool loaded = data->LoadGame(langue);
            worker_loads_ = false;
            return loaded ? this : nullptr;
        },
        [this, cleared = cleared_](void* loaded) {
            // A load that began when the count was 0 is ignored if it is now 1: its tables have
            // been emptied, so the phase must not become Done.
            if (cleared == cleared_) game_ = Ended(loaded != nullptr);
        });
    // No task will reset the flag in this case.
    if (!taken) worker_loads_ = false;
    return taken;
}

bool ConfigManager::LoadSnapshotConfig() {
    LoadAreaOnline();
    if (game_ == Done) return true;
    if (!has_snapshot_) has_snapshot_ = Data()->LoadSnapshotConfig();
    return has_snapshot_;
}

ConfigManager* ConfigManager::EnableAsync() {
    is_async_ = true;
    return this;
}

void ConfigManager::Clear() {
    while (worker_loads_) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    ++cleared_;
    Data()->ClearConfig();
    has_snapshot_ = has_area_ = false;
    game_ = growth_ = Idle;
}
