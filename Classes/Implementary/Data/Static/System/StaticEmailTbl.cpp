/*
 * Reads mails; a `user_id` that starts with "null" is emptied, which addresses all accounts.
 */
#include "Implementary/Data/Static/System/StaticEmailTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticEmailTbl)

void StaticEmail::Read(const rapidjson::Value& json, const char* table) {
    Row::Read(json, table);
    if (user_id_.starts_with("null")) user_id_.clear();
}
