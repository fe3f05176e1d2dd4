// Starts the load phases of the configuration tables and knows which ones are done. For the main thread only.
#pragma once

#include <atomic>

class ConfigManager {
public:
    static ConfigManager* SharedConfigManager();

    // --- Each call loads again
    bool LoadConfig();
    bool LoadABTestGroupInfos();

    // --- Each loads once; after a failure the next call tries again. LoadGrowth and LoadGame return whether
    // the phase could run, not whether it succeeded (ask IsLoadGrowth and IsLoadGame): the launch goes on
    // anyway.
    bool LoadGrowth();
    bool IsLoadGrowth() const { return growth_ == Done; }
    bool LoadGame(int langue);
    bool IsLoadGame() const { return game_ == Done; }
    bool LoadAreaOnline();
    bool LoadSnapshotConfig();  // the tables for comparing two saves, if LoadGame isn't done yet

    // After this call, LoadGame returns at once, and a worker thread loads the tables.
    ConfigManager* EnableAsync();
    bool IsAsyncLoad() const { return is_async_; }

    // Empties the tables; every phase runs again at its next call.
    void Clear();

private:
    enum Phase { Idle, Loading, Done };
    static Phase Ended(bool loaded) { return loaded ? Done : Idle; }
    bool LoadGameOnWorker(int langue);  // false if no worker takes the task

    bool has_snapshot_ = false, has_area_ = false;
    Phase game_ = Idle, growth_ = Idle;
    bool is_async_ = false;
    std::atomic<bool> worker_loads_{false};
    int cleared_ = 0;  // number of Clear calls: a worker's load that began before the last Clear is ignored
};
