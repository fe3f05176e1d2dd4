// Starts the load phases of the configuration tables and knows which ones are done. Main thread.
#pragma once

#include <atomic>

class ConfigManager {
public:
    static ConfigManager* SharedConfigManager();

    // --- Each call loads again
    bool LoadConfig();
    bool LoadABTestGroupInfos();

    // --- Once, until it succeeds. LoadGrowth and LoadGame answer whether the phase could run, not whether it
    // succeeded; the launch goes on in any case. Ask IsLoadGrowth and IsLoadGame.
    bool LoadGrowth();
    bool IsLoadGrowth() const { return growth_ == Done; }
    bool LoadGame(int langue);
    bool IsLoadGame() const { return game_ == Done; }
    bool LoadAreaOnline();
    bool LoadSnapshotConfig();  // what comparing two saves needs before the game's tables are there

    // From now on LoadGame returns at once and a worker loads.
    ConfigManager* EnableAsync();
    bool IsAsyncLoad() const { return is_async_; }

    // Empties the tables; every phase runs again at its next call.
    void Clear();

private:
    enum Phase { Idle, Loading, Done };
    static Phase Ended(bool loaded) { return loaded ? Done : Idle; }
    bool LoadGameOnWorker(int langue);  // false: no worker takes it

    bool has_snapshot_ = false, has_area_ = false;
    Phase game_ = Idle, growth_ = Idle;
    bool is_async_ = false;
    std::atomic<bool> worker_loads_{false};
    int cleared_ = 0;  // how often: a worker's load from before doesn't count
};
