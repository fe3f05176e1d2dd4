// Tells the growth engine about the player's records.
#pragma once

#include <functional>
#include <string>

class ParamInfo;

class RecordCollector {
public:
    static void CollectEnabled();  // adds RecordGuard's state, on or off, to the event being sent
    static void CollectSaveStorageFailed(int code);
    static void Collect(int feature, const std::function<int(ParamInfo*)>& answer);
    static void CollectStringData(int feature, const std::function<std::string(ParamInfo*)>& answer);
};
