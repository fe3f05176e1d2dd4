// One resource pack of this build: whether it must still be fetched, and where it lies once installed.
#pragma once

#include <string>

#include "Implementary/Data/Static/System/StaticHotUpdateTbl.h"

class HotUpdateInfo final : public Object {
public:
    explicit HotUpdateInfo(Ref<StaticHotUpdate> row) : row_(std::move(row)) {}

    const StaticHotUpdate* static_hot_update() const { return row_.get(); }
    void Reset();
    // Call this after unzipping the pack into `dir`, and then save the list of packs.
    void SaveFilePath(const std::string& dir);
    static void SetGameSearchPath(const std::string& path);

    std::string path_;  // empty while not installed
    bool need_update_ = true;

private:
    Ref<StaticHotUpdate> row_;
};
