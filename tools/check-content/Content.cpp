/*
 * Reads the tables that data/config.json names, keeps their rows by id and loads the game's own
 * tables from the same files. Problems are collected as lines of text instead of ending the run,
 * so one pass reports them all. The checks then share one Content: they look rows up with Table
 * and Row, and add to its list with Fault.
 */
#include "Content.h"

#include <cstdarg>
#include <cstdio>
#include <cstdlib>

#include "Implementary/Data/Static/Core/TableLoader.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Log.h"

namespace {

struct Entry {
    int id;
    const char* name;
};
// Each TABLE line of tables.def becomes an id and the class's name as text, so the list follows
// the game's own registry.
const Entry kTables[] = {
#define TABLE(id, Class) {id, #Class},
#include "Implementary/Builder/tables.def"
#undef TABLE
};

}  // namespace

Content::Content() {
    // Without the config there are no tables, but the checks still run, on empty ones.
    const auto config = JsonFile::Read("data/config.json");
    if (!config) {
        faults_.push_back("data/config.json: missing or broken");
        return;
    }
    for (const Json& entry : config->Root().Items()) {
        const std::string file = entry["File"].Text();
        // A channel's ending goes before the first "." of the whole path, so the path may have only one.
        if (!file.starts_with("data/") || file.find('.') != file.rfind('.'))
            faults_.push_back(entry.Place() + ": \"" + file + "\" is no plain path below data/");
        const auto rows = JsonFile::Read(file);
        if (!rows || !rows->Root().IsList()) {
            faults_.push_back(entry.Place() + ": " + file + " holds no table");
            continue;
        }
        for (const Entry& table : kTables) {
            // Tables with the id 0 need no file and match no entry.
            if (table.id == 0 || table.id != entry["ID"].Int()) continue;
            // The rows below are kept as pointers into the parsed file, so files_ must hold on to
            // it.
            files_[table.name] = rows;
            // A row without "ID" goes by its "ClassID". When an id comes twice, the first row
            // stays and the second is reported.
            Rows& by_id = tables_[table.name];
            for (const Json& row : rows->Root().Items())
                if (const int id = row["ID"].Int(row["ClassID"].Int()); !by_id.emplace(id, &row).second)
                    faults_.push_back(row.Place() + ": the id " + std::to_string(id) + " was given before");
            // Some checks use the game's own tables. Texts load by language, and no check needs them.
            if (TableLoader* loader = FindTable(table.name);
                loader && table.name != std::string("GameStringTbl")) {
                Load(*loader, table.name, file);
            }
        }
    }
    // If one file is missing, its whole phase of loading fails.
    for (const Entry& table : kTables)
        if (table.id != 0 && !tables_.contains(table.name))
            faults_.push_back(std::string("data/config.json: names no file for ") + table.name);
}

// Reports what the game would only log: a cell of the wrong kind, or one that no column reads.
void Content::Load(TableLoader& loader, const std::string& table, const std::string& file) {
    // The sink refers to this local list, so it must be taken away again before the method
    // returns.
    std::vector<std::string> said;
    SetLogSink([&said](std::string_view line) {
        if (!line.starts_with('[')) said.emplace_back(line);  // a line that begins with "[" is no fault
    });
    SetDeveloperMode(true);
    // Rows from an earlier load would otherwise mix with those of this file.
    loader.Clear();
    loader.Load(file);
    SetDeveloperMode(false);
    SetLogSink({});
    for (const std::string& line : said) {
        constexpr std::string_view kRow = "row ";
        const size_t at = line.find(kRow);
        // A line with "row 12" is filed under row 12, and one that names no row under 0. The text
        // goes through "%s" because it may contain percent signs itself.
        Fault(table, at == line.npos ? 0 : std::atoi(line.c_str() + at + kRow.size()), "%s", line.c_str());
    }
}

const Content::Rows& Content::Table(const std::string& name) const {
    // Returned by reference, so it has to outlive the call. An unknown table looks like an empty
    // one.
    static const Rows none;
    const auto found = tables_.find(name);
    return found == tables_.end() ? none : found->second;
}

const Json& Content::Row(const std::string& table, int id) const {
    // Stands for a missing row and tests as false, which Fault relies on to name the table instead
    // of a place.
    static const Json none;
    const auto found = Table(table).find(id);
    return found == Table(table).end() ? none : *found->second;
}

// A plain number gives a list of one, "{" begins a flat list, and "[" begins a list of lists,
// which are joined in order. Anything else gives an empty list.
IntList Content::Numbers(const Json& cell) {
    if (cell.IsNumber()) return {cell.Int()};
    IntList numbers;
    IntLists lists;
    if (cell.View().starts_with('{')) Utils::SplitStringToInt(cell.View(), numbers);
    if (cell.View().starts_with('[')) Utils::SplitStringTo2dInt(cell.View(), lists);
    for (const IntList& list : lists) numbers.insert(numbers.end(), list.begin(), list.end());
    return numbers;
}

void Content::Fault(const std::string& table, int id, const char* format, ...) {
    // Longer messages are cut to 511 characters.
    char text[512];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    const Json& row = Row(table, id);
    faults_.push_back((row ? row.Place() : table) + ": " + text);
}

void Content::Fault(const Json& value, const char* format, ...) {
    char text[512];
    va_list arguments;
    va_start(arguments, format);
    std::vsnprintf(text, sizeof text, format, arguments);
    va_end(arguments);
    faults_.push_back(value.Place() + ": " + text);
}

std::vector<std::string> CheckContent() {
    // Must come before the checks, as its constructor also fills the game's shared tables that
    // some of them read. Its own faults therefore stand first in the result.
    Content content;
    for (auto check :
         {CheckReferences, CheckFiles, CheckLayouts, CheckLists, CheckKitchen, CheckLevels, CheckEvents,
          CheckCalendar, CheckLuck, CheckProducts, CheckProfile, CheckGrowth, CheckLanguages, CheckStart})
        check(content);
    return content.faults();
}
