// Replaces this device's records with a player's save that the developer's assistant has sent.
#include <rapidjson/document.h>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordGuard.h"
#include "Platform/ASTController.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"

namespace {

std::string Pushed(const char* name) { return Files::Get().WritablePath() + "Resources_Assistant/" + name; }

// The running game still writes records of the old save. A batch that never ends keeps them in memory.
void StoreNothingMore() { [[maybe_unused]] static const auto* until_the_end = new Settings::Batch; }

// The cloud stores bools as numbers, and the JSON of some texts as JSON itself.
Value AsLocal(const Record& record, const Value::Map& save) {
    const auto found = save.find(record.ostrel_key());
    if (record.type() == Record::Bool) return found != save.end() && found->second.AsInt() == 1;
    if (found == save.end()) return {};
    const Value& value = found->second;
    if (value.GetKind() == Value::Kind::Map) return ZRJSONUtils::ValueMapToJSONString(value.AsMap());
    if (value.GetKind() == Value::Kind::List) return ZRJSONUtils::ValueVectorToJSONString(value.AsList());
    return value;
}

}  // namespace

bool ASTController::coverRecordFromShare() {
    const auto dump = ZRJSONUtils::CreateDocumentForObject(Pushed("share_record.json"));
    if (!dump) return false;
    const Value records = ZRJSONUtils::RapidDocumentToValueMap(*dump)["userDefaultRoot"];
    Value::Map save = records.AsMap();  // holds the records' encoded copies, too, under other names
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records())
        if (const auto plain = save.find(record->name()); plain != save.end())
            save[std::to_string(id)] = plain->second;
    if (!Records().ReplaceRecords(save, false)) return false;
    StoreNothingMore();
    return true;
}

bool ASTController::coverRecordFromOstrel() {
    Logger::Event(LogTag::kASTController, "coverRecordFromOstrel");
    const auto dump = ZRJSONUtils::CreateDocumentForObject(Pushed("ostrel_record.json"));
    if (!dump) return false;
    Value::Map save = ZRJSONUtils::RapidDocumentToValueMap(*dump);
    // Some exports name the guard's record "p3" in place of its cloud key.
    const Record* guard = RecordTbl::SharedRecordTbl()->record(RecordGuard::kGuardInfoRecord);
    if (const Value exported = Value(save)["p3"]; guard && !exported.IsNone())
        save.try_emplace(guard->ostrel_key(), exported);
    const std::string account = Records().record_guard().GetXORKeyFromValueMap(save, true);
    if (account.empty()) {
        Logger::Event(LogTag::kASTController, "coverRecordFromOstrel xor_key is empty");
        return false;
    }
    for (const auto& [id, record] : RecordTbl::SharedRecordTbl()->records())
        if (Value value = record->is_allow_upload() ? AsLocal(*record, save) : Value(); !value.IsNone())
            save[record->ostrel_key()] = std::move(value);

    // The game acts as the account that the save belongs to, and neither logs in nor uploads.
    const DevSettings before = User();
    User().test_storage_user_id_ = account;
    User().test_archive_id_ = 1;
    User().is_cover_record_ = true;
    Settings::Batch together;
    if (!Records().ReplaceRecords(save, true)) {
        static_cast<DevSettings&>(User()) = before;
        return false;
    }
    User().SaveDevInfo();
    together.Commit();  // StoreNothingMore() would hold it back
    Files::Get().RemoveFile(Pushed("ostrel_record.json"));
    StoreNothingMore();
    return true;
}
