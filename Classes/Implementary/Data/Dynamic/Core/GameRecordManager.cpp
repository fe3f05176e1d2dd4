/*
 * Saves and loads single values by record id. Each setter and getter turns the id into a text key
 * and passes it to the shared RecordInterface; the class keeps no copy of the values, so a getter
 * asks the store each time.
 */
#include "Implementary/Data/Dynamic/Core/GameRecordManager.h"

#include "Core/RecordInterface.h"
#include "engine/base/Log.h"

namespace {

// Id 7 becomes "record_7". The key doesn't hold the value's type, so an id should stay with one
// type, and another prefix would no longer find values saved under this one.
std::string KeyOf(ERecordId id) { return "record_" + std::to_string(id); }
RecordInterface& Store() { return *RecordInterface::SharedRecordInterface(); }

}  // namespace

GameRecordManager* GameRecordManager::SharedGameRecordManager() {
    // Created at the first call and shared by all callers, who must not delete it.
    static GameRecordManager records;
    return &records;
}

void GameRecordManager::Initialize() { NOT_BUILT("guarded records"); }

// `at_once` makes no difference in the setters: the value goes to the store within the call.
void GameRecordManager::SetBoolRecord(ERecordId id, bool value, bool at_once) {
    Store().SetBool(KeyOf(id), value);
}
void GameRecordManager::SetIntRecord(ERecordId id, int value, bool at_once) {
    Store().SetInt(KeyOf(id), value);
}
void GameRecordManager::SetFloatRecord(ERecordId id, float value, bool at_once) {
    Store().SetFloat(KeyOf(id), value);
}
void GameRecordManager::SetStringRecord(ERecordId id, const std::string& value, bool at_once) {
    Store().SetString(KeyOf(id), value);
}
bool GameRecordManager::GetBoolRecord(ERecordId id, bool fallback) const {
    return Store().GetBool(KeyOf(id), fallback);
}
int GameRecordManager::GetIntRecord(ERecordId id, int fallback) const {
    return Store().GetInt(KeyOf(id), fallback);
}
float GameRecordManager::GetFloatRecord(ERecordId id, float fallback) const {
    return Store().GetFloat(KeyOf(id), fallback);
}
std::string GameRecordManager::GetStringRecord(ERecordId id, const std::string& fallback) const {
    return Store().GetString(KeyOf(id), fallback);
}

// No values wait in this class, so there is nothing to write later.
void GameRecordManager::TickRecordCache(float dt) {}
void GameRecordManager::WriteAllRecordCache() {}
void GameRecordManager::SaveOstrelStorageToCloud(Callback done,
                                                 std::function<void(const std::string&)> failed, bool force,
                                                 bool report) {
    NOT_BUILT("cloud records");
}
