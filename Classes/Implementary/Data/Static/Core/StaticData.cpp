/*
 * Holds one JSON document while a table is loaded or edited. The order of calls is CreateJson, a
 * parse, reading or editing, perhaps SaveJson, then DestroyJson; without a document, parsing and
 * editing do nothing. Parsing works in place, so the document and text_ form a pair that must live
 * and go together. The editing methods find a row by its index or by a member's value and put new
 * text into the document's own memory.
 */
#include "Implementary/Data/Static/Core/StaticData.h"

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <algorithm>

#include "Core/Logger.h"
#include "Core/ParseJson.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

// The order must stay that of RapidJSON's own Type numbers, since editors pass those: kText has to
// be 5 and kNumber 6.
enum JsonType { kNull, kFalse, kTrue, kObject, kArray, kText, kNumber };

// Given an allocator, RapidJSON copies the text, so the value may outlive `text`.
rapidjson::Value TextValue(const std::string& text, rapidjson::Document& document) {
    return {text.data(), static_cast<rapidjson::SizeType>(text.size()), document.GetAllocator()};
}

}  // namespace

StaticData::StaticData() = default;
StaticData::~StaticData() = default;

// An existing document is left alone. The false tells the caller that it belongs to somebody
// else's load.
bool StaticData::CreateJson() {
    if (document_) return false;
    document_ = std::make_unique<rapidjson::Document>();
    return true;
}

bool StaticData::DestroyJson() {
    if (!document_) return false;
    // The document goes before the text, because its strings point into it.
    document_.reset();
    std::string().swap(text_);  // clear() would keep the memory
    return true;
}

bool StaticData::ParseJson(const std::string& file) { return ParseJson(file, Files::Get().Read(file)); }

bool StaticData::ParseJson(const std::string& file, std::string read) {
    Logger::Dev("StaticData", "ParseJson file = %s", file.c_str());
    if (!document_) {
        LogFault("%s: asked to parse without a document", file.c_str());
        return false;
    }
    // The text must be in its final place before parsing: the document keeps pointers into this
    // buffer.
    text_ = std::move(read);
    if (text_.empty()) {
        LogFault("%s: missing or empty", file.c_str());
        return false;
    }
    const rapidjson::ParseResult result = ParseJsonInPlace(*document_, text_);
    if (result) return true;
    // Parsing has overwritten the text, so the line is counted in a fresh copy.
    const std::string text = Files::Get().Read(file);
    const size_t at = std::min(result.Offset(), text.size());
    const auto line = 1 + std::count(text.begin(), text.begin() + static_cast<long>(at), '\n');
    LogFault("%s:%ld: %s", file.c_str(), static_cast<long>(line), rapidjson::GetParseError_En(result.Code()));
    return false;
}

bool StaticData::ParseJsonForData(const std::string& text) {
    if (!document_ || text.empty()) return false;
    // A copy, because parsing in place writes into its buffer and the caller's text must stay
    // whole.
    text_ = text;
    return ParseJsonInPlace(*document_, text_);
}

bool StaticData::SaveJson(const std::string& file) {
    if (!document_) return false;
    rapidjson::StringBuffer buffer;
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    // If the document can't be written out as JSON, the file isn't touched.
    return document_->Accept(writer) && Files::Get().Write(file, {buffer.GetString(), buffer.GetSize()});
}

void StaticData::LoadBegin() {
    // LoadEnd reads this time under the same developer mode test, so the two calls belong
    // together.
    if (DeveloperMode()) load_start_ = Clock::Get().Steady();
    Logger::Dev("StaticData", "LoadBegin");
}

void StaticData::LoadEnd(const std::string& table) {
    if (!DeveloperMode()) return;
    Logger::Dev("StaticData", "LoadEnd str = %s, sec = %f", table.c_str(),
                Clock::Get().Steady() - load_start_);
}

// Null for an index out of range, for a document that is no array, and for an element that is no
// object.
rapidjson::Value* StaticData::RowAt(int index) {
    if (!document_ || !document_->IsArray() || index < 0 || index >= static_cast<int>(document_->Size()))
        return nullptr;
    rapidjson::Value& row = (*document_)[index];
    return row.IsObject() ? &row : nullptr;
}

// Returns the first match. A member that is absent or no int counts as 0, so GetMember("ID", 0)
// also finds a row without "ID".
rapidjson::Value* StaticData::GetMember(const std::string& member, int value) {
    if (!document_ || !document_->IsArray()) return nullptr;
    for (auto& row : document_->GetArray()) {
        if (!row.IsObject()) continue;
        auto found = row.FindMember(member.c_str());
        const int has = found != row.MemberEnd() && found->value.IsInt() ? found->value.GetInt() : 0;
        if (has == value) return &row;
    }
    return nullptr;
}

// A null pointer means that there is no such row. A row that merely lacks the member gives a
// pointer to a JSON null.
rapidjson::Value* StaticData::GetMember(int index, const std::string& member) {
    static rapidjson::Value null;
    rapidjson::Value* row = RowAt(index);
    if (!row) return nullptr;
    auto found = row->FindMember(member.c_str());
    if (found != row->MemberEnd()) return &found->value;
    // The null is shared by all calls, and a caller may have written to it since, so it is reset
    // before it is lent out again.
    null.SetNull();
    return &null;
}

void StaticData::ModifyDataForID(int id, const std::string& member, const std::string& text) {
    auto* row = GetMember("ID", id);
    if (!row) return;
    // Tables omit members that are empty.
    if (!row->HasMember(member.c_str()))
        row->AddMember(TextValue(member, *document_), TextValue(text, *document_), document_->GetAllocator());
    ModifyMemberData(*row, member, kText, text);
}

void StaticData::ModifyDataForID(int id, const std::string& member, int value) {
    if (auto* row = GetMember("ID", id)) ModifyMemberData(*row, member, kNumber, std::to_string(value));
}

// True doesn't mean that something changed: a missing member and the types object and array also
// give true.
bool StaticData::ModifyMemberData(rapidjson::Value& row, const std::string& member, int type,
                                  const std::string& text) {
    auto found = row.FindMember(member.c_str());
    if (!document_ || found == row.MemberEnd()) return true;
    switch (type) {
        case kNull:
            found->value.SetNull();
            break;
        case kFalse:
            found->value.SetBool(false);
            break;
        case kTrue:
            found->value.SetBool(true);
            break;
        case kText:
            found->value = TextValue(text, *document_);
            break;
        case kNumber:
            found->value.SetInt(Utils::ToInt(text));
            break;
        default:
            break;
    }
    return true;
}

// False only when there is no array to edit. An index without a row changes nothing and still
// gives true.
bool StaticData::ModifyMember(int index, const std::string& member, int type, const std::string& text) {
    if (!document_ || !document_->IsArray()) return false;
    if (auto* row = RowAt(index)) ModifyMemberData(*row, member, type, text);
    return true;
}

bool StaticData::AddMember(int index, const std::string& member, int type, const std::string& text) {
    if (!document_ || !document_->IsArray()) return false;
    rapidjson::Value* row = RowAt(index);
    if (!row) return true;
    rapidjson::Value value;
    switch (type) {
        case kNull:
            value = TextValue("", *document_);
            break;
        case kFalse:
            value.SetBool(false);
            break;
        case kTrue:
            value.SetBool(true);
            break;
        case kText:
            value = TextValue(text, *document_);
            break;
        case kNumber:
            value.SetInt(Utils::ToInt(text));
            break;
        default:
            return true;
    }
    // RapidJSON doesn't look for an existing member of that name. Adding one twice leaves both in
    // the row, and FindMember then finds the first.
    row->AddMember(TextValue(member, *document_), value, document_->GetAllocator());
    return true;
}

// RapidJSON fills the gap with the last member, so the order of the others can change.
bool StaticData::RemoveMember(int index, const std::string& member) {
    rapidjson::Value* row = RowAt(index);
    return row && row->RemoveMember(member.c_str());
}

// PushBack moves the value: the caller's is null afterwards. What it holds must come from this
// document's allocator or outlive the document. The result is the new size.
int StaticData::ArrayPushBack(rapidjson::Value& value) {
    if (!document_ || !document_->IsArray()) return 0;
    document_->PushBack(value, document_->GetAllocator());
    return static_cast<int>(document_->Size());
}

// RapidJSON requires an array with elements for PopBack; an empty one stays as it is and gives 0.
int StaticData::ArrayPopBack() {
    if (!document_ || !document_->IsArray()) return 0;
    if (!document_->Empty()) document_->PopBack();
    return static_cast<int>(document_->Size());
}

// A folder that exists already counts as success.
bool StaticData::CreateDirectory(const std::string& path) {
    return Files::Get().FolderExists(path) || Files::Get().CreateFolder(path);
}
