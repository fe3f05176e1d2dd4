/*
 * Fills the table of levels and carries the level editor's changes between copies, rows and the
 * JSON document. Load reads the delivered files first and, while levels are being edited, the
 * editor's own file after them. ReadBase looks at the bytes of a base file to choose between the
 * binary reader and the JSON reader. The binary reader checks the whole buffer before it touches a
 * row. For the editor, CopyTblTo hands out copies, CopyFrom takes an edited one back into its row,
 * and CopyToDoc then writes the rows into the document.
 */
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"

#include <flatbuffers/flatbuffers.h>
#include <rapidjson/document.h>

#include "Core/Logger.h"
#include "Core/Names/OnlineIds.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ABTestGroupTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"

SHARED_TABLE(StaticLevelTbl)

namespace {

constexpr const char* kBinaryIdentifier = "QNFB";  // bytes 4 to 7 of a binary level file

// One level in the binary file. It is checked against the column list of StaticLevel itself, so
// the check has no field list of its own here.
struct LevelTable : flatbuffers::Table {
    bool Verify(flatbuffers::Verifier& verifier) const {
        return VerifyBinaryRow(verifier, *this, StaticLevel::BinaryFields());
    }
};

struct RootTable : flatbuffers::Table {
    using Levels = flatbuffers::Vector<flatbuffers::Offset<LevelTable>>;
    const Levels* levels() const { return GetPointer<const Levels*>(kLevels); }
    // The order matters: the vector has to be proved to lie inside the buffer before its tables
    // are visited, and && stops at the first failure. An absent vector passes, so users of
    // levels() must expect null.
    bool Verify(flatbuffers::Verifier& verifier) const {
        return VerifyTableStart(verifier) && VerifyOffset(verifier, kLevels) &&
               verifier.VerifyVector(levels()) && verifier.VerifyVectorOfTables(levels()) &&
               verifier.EndTable();
    }
    // A FlatBuffers vtable begins with two 16-bit sizes, so the entry of the first field is at
    // byte 4.
    static constexpr flatbuffers::voffset_t kLevels = 4;
};

// The identifier follows the 4-byte root offset, hence at least 8 bytes. A shorter or empty buffer
// counts as JSON.
bool IsBinary(std::string_view buffer) {
    return buffer.size() >= 8 && buffer.substr(4, 4) == kBinaryIdentifier;
}

bool IsEditing() { return UserInfo::SharedUserInfo()->is_level_edit_; }

}  // namespace

bool StaticLevelTbl::Load(const std::string& path) {
    if (loaded()) return true;
    const std::string editor = IsEditing() ? GetEditorLevelCondigPath() : "";
    // The result is kept because the editor's file may be absent or fail to read; Load then still
    // succeeds if the delivered files were read.
    const bool is_read = LoadFiles(path, path);
    // A designer's own levels take the place of those that the game was delivered with.
    return (!editor.empty() && Files::Get().FileExists(editor) && ReadFile(editor, true)) || is_read;
}

bool StaticLevelTbl::ReadBase(const std::string& file) {
    std::string buffer = Files::Get().Read(file);
    const double start = Clock::Get().Steady();
    // Must be worked out before the buffer is moved into ReadFile, since the log line below still
    // needs the answer.
    const bool is_binary = IsBinary(buffer);
    if (!(is_binary ? LoadInitialTblFromBuffer(buffer) : ReadFile(file, std::move(buffer), false)))
        return false;
    Logger::Dev("StaticLevelTbl", "load initial table type = %s,cost = %lld us", is_binary ? "new" : "old",
                static_cast<long long>((Clock::Get().Steady() - start) * 1e6));
    return true;
}

bool StaticLevelTbl::LoadInitialTblFromBuffer(std::string_view buffer) {
    // Allows more tables than the usual million: with the inner lists of its columns, a level takes some 25.
    const auto* data = reinterpret_cast<const uint8_t*>(buffer.data());
    // At some 25 tables a level, a million would run out at about 40,000 levels; 1 << 28 is enough
    // for over ten million.
    flatbuffers::Verifier verifier(data, buffer.size(), 64, 1u << 28);
    // This must come before any row is read, as the FlatBuffers accessors used below do no bounds
    // checks of their own.
    if (!IsBinary(buffer) || !verifier.VerifyBuffer<RootTable>(kBinaryIdentifier)) {
        LogFault("StaticLevelTbl: the binary level file is damaged");
        return false;
    }
    const auto* levels = flatbuffers::GetRoot<RootTable>(data)->levels();
    // A file without the vector is valid and has no levels: the rows stay as they are and the load
    // counts as done.
    if (!levels) return true;
    for (const LevelTable* table : *levels) {
        Ref<StaticLevel> level = Make<StaticLevel>();
        level->Read(*table);
        const int id = level->id();
        // Also covers an id that occurs twice in the file: the later entry overwrites the earlier
        // one in the same object.
        if (StaticLevel* own = Find(id))
            *own = *level;  // changed in place: the game's lists hold this object
        else
            rows().Put(id, std::move(level));
    }
    return true;
}

// CopyToDoc needs the document and does nothing without it, so it is kept just while levels are
// edited.
bool StaticLevelTbl::KeepsDocument() const { return IsEditing(); }

// Marks a row with the test group whose data is being read. Outside a group the number is not
// positive and the row keeps its own value.
void StaticLevelTbl::OnRowRead(StaticLevel& level) {
    if (reading_group() > 0) level.set_ab_test_group_id(reading_group());
}

// While editing or debugging, the online levels are not applied and the result is false without
// asking the base class.
bool StaticLevelTbl::ReplaceOnlineParam() {
    const UserInfo* user = UserInfo::SharedUserInfo();
    return !user->is_level_edit_ && !user->is_debug_ && RowTable::ReplaceOnlineParam();
}

void StaticLevelTbl::OnTestGroupRead(int id, TestSource source) {
    ABTestGroup* group = ABTestGroupTbl::SharedABTestGroupTbl()->ab_test_group_infos(id);
    if (group && source == TestSource::File) group->has_level_data_ = true;
}

std::string StaticLevelTbl::GetEditorLevelCondigPath() {
    return PlatformInterface::SharedPlatformInterface()->GetSDCardPath("level_tbl.json");
}

void StaticLevelTbl::CopyTblTo(Rows& copies) const {
    for (const auto& [id, level] : rows()) copies.Put(id, Make<StaticLevel>())->CopyForEditorFrom(*level);
}

// Changes the row in place, so pointers to it stay valid. An id that the table lacks is passed
// over silently, as is the row itself.
void StaticLevelTbl::CopyFrom(const StaticLevel* level) {
    if (!level) {
        LogFault("StaticLevelTbl: CopyFrom without a level");
        return;
    }
    if (StaticLevel* own = Find(level->id()); own && own != level) own->CopyEditedFrom(*level);
}

// Changes the document in memory only. A level without a JSON row is skipped, and so is a column
// that its row lacks; neither is added.
void StaticLevelTbl::CopyToDoc() {
    if (!document() || !document()->IsArray()) return;
    constexpr int kText = 5;
    for (const auto& [id, level] : rows()) {
        const std::pair<const char*, std::string> cells[] = {
            {"ObjectiveType", Utils::ToStringFromIntArray(level->objective_type())},
            {"Objective", Utils::ToStringFromIntArray(level->objective())},
            {"LimitType", Utils::ToStringFromIntArray(level->limit_type())},
            {"Limit", Utils::ToStringFromFloatArray(level->limit())},
            {"ConditionType", Utils::ToStringFromIntArray(level->condition_type())},
            {"WaitingTime", Utils::ToStringFromFloatArray(level->waiting_time())},
            {"RecoverTime", Utils::ToStringFromFloatArray(level->recover_time())},
            {"FoodsSize", Utils::ToStringFromIntArray(level->foods_size())},
            {"MissionsSize", Utils::ToStringFromIntArray(level->missions_size())},
            {"SrcIds", Utils::ToStringFromInt2dArray(level->src_ids())},
            {"TargetsIds", Utils::ToStringFromInt2dArray(level->targets_ids())},
            {"ReviveTimes", Utils::ToStringFromIntArray(level->revive_times())},
            {"Appear", Utils::ToStringFromFloatArray(level->appear())},
            {"CellMaxSize", Utils::ToStringFromIntArray(level->cell_max_size())},
        };
        rapidjson::Value* row = GetMember("ID", id);
        if (!row) continue;
        for (const auto& [key, text] : cells)
            if (row->HasMember(key)) ModifyMemberData(*row, key, kText, text);
    }
}

// An area that isn't found gives 0, just like one whose group type is not 1.
int StaticLevelTbl::GetUserLevelConfigOnlineID() {
    const std::string code = UserInfo::SharedUserInfo()->GetUserAreaCode();
    const GrowthArea* area = GrowthAreaTbl::SharedGrowthAreaTbl()->GetAreaFromCode(code);
    return area && area->level_config_group_type() == 1 ? OnlineId::kLevelTable : 0;
}
