/*
 * Runs a table's JSON from files, online text and test groups through LoadTblFunc, with is_modify
 * telling it whether the rows amend those already there. Load reads the base file and then the
 * channel's file; ReplaceOnlineParam and LoadAbTestGroupData lay further data on top when they are
 * called. File reads use the table's own document, while online text is parsed in a temporary one.
 * LoadBegin and LoadEnd bracket the file and test group passes, but not ReplaceOnlineParam.
 */
#include "Implementary/Data/Static/Core/TableLoader.h"

#include <rapidjson/document.h>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "engine/base/Files.h"

std::string TableLoader::WithSuffix(std::string path, const std::string& suffix) {
    // The suffix goes before the first dot: "shop.json" with "_china" becomes "shop_china.json". A
    // path without a dot comes back unchanged.
    const size_t dot = path.find('.');
    return dot == std::string::npos ? path : path.insert(dot, suffix);
}

bool TableLoader::ReadFile(const std::string& file, bool is_modify) {
    return ReadFile(file, Files::Get().Read(file), is_modify);
}

bool TableLoader::ReadFile(const std::string& file, std::string text, bool is_modify) {
    CreateJson();
    const bool parsed = ParseJson(file, std::move(text));
    if (parsed) LoadTblFunc(*document(), is_modify);
    // Comes after LoadTblFunc, which reads from this document. A table that keeps its document
    // leaves it in place, and LoadFiles tests for that.
    if (!KeepsDocument()) DestroyJson();
    return parsed;
}

std::string TableLoader::ModifyFile(const std::string& path) const {
    // The first suffix that fits the channel wins, so their order in channel_files matters. An
    // empty result means there is no channel file.
    for (const std::string& suffix : source_.channel_files)
        if (TableWorld::Get().IsChannel(suffix)) return WithSuffix(path, suffix);
    return "";
}

bool TableLoader::Load(const std::string& path) {
    if (loaded_ && source_.loads_once) return true;
    return LoadFiles(path, path);
}

bool TableLoader::LoadFiles(const std::string& base, const std::string& path) {
    LoadBegin();
    // Only the base file decides loaded_ and the result; a channel file that is absent or fails to
    // parse changes neither.
    loaded_ = ReadBase(base);
    const std::string file = ModifyFile(path);
    // A document still present here belongs to a table that keeps it, and reading another file
    // would replace it; the channel file is then skipped.
    if (!document() && !file.empty() && Files::Get().FileExists(file) && ReadFile(file, true))
        Logger::Dev(source_.tag.c_str(), "load path = %s", file.c_str());
    LoadEnd(source_.tag);
    return loaded_;
}

// Parses into a separate document: an editor may be working on the table's own.
bool TableLoader::ReadText(const std::optional<std::string>& text, bool is_modify) {
    StaticData parser;
    if (!text || !parser.CreateJson() || !parser.ParseJsonForData(*text)) return false;
    LoadTblFunc(*parser.document(), is_modify);
    return true;
}

bool TableLoader::ReadOnline(const char* kind, const std::string& name, bool is_modify) {
    const auto log = [&](const char* step) {
        Logger::Dev(source_.tag.c_str(), "%s %s = %s", step, kind, name.c_str());
    };
    log("check");
    const std::optional<std::string> text = TableWorld::Get().OnlineText(name);
    if (text) log("exist");
    const bool read = ReadText(text, is_modify);
    if (read) log("load");
    return read;
}

bool TableLoader::ReplaceOnlineParam() {
    const TableWorld& world = TableWorld::Get();
    const bool is_modify = !source_.online_adds_rows;
    // An online_id takes precedence: online_name isn't tried even if this text is absent or
    // unreadable.
    if (source_.online_id) return ReadText(world.OnlineTable(source_.online_id), is_modify);
    return !source_.online_name.empty() &&
           ReadOnline("online_param_name", world.OnlineName(source_.online_name), is_modify);
}

bool TableLoader::LoadAbTestGroupData() {
    const TableWorld& world = TableWorld::Get();
    const std::vector<int> groups = world.TestGroups();
    // Leaves before LoadBegin, so a table without test data isn't disturbed.
    if (source_.ab_stem.empty() || groups.empty()) return false;

    LoadBegin();
    size_t folders_without_file = 0;
    for (int group : groups) {
        const std::string folder = "data/ab_test_group_" + std::to_string(group);
        if (!Files::Get().FolderExists(folder)) continue;
        const std::string file = folder + "/" + source_.ab_stem + ".json";
        // Set before the read and the callbacks, so that code they run can tell which group the
        // rows belong to; it goes back to 0 after the last group.
        reading_group_ = group;
        if (!Files::Get().FileExists(file)) {
            ++folders_without_file;
            OnTestGroupLacksFile(group);
        } else if (ReadFile(file, true)) {
            Logger::Dev(source_.tag.c_str(), "load abtest_file = %s", file.c_str());
            OnTestGroupRead(group, TestSource::File);
        }
    }
    // A second pass, so online rows of any group are applied after the files of all groups.
    if (!world.TestsGroupFilesOnly()) {
        for (int group : groups) {
            const std::string name = "abtest" + std::to_string(group) + "_" + source_.ab_stem;
            reading_group_ = group;
            if (ReadOnline("online_param_test_group_name", name, true))
                OnTestGroupRead(group, TestSource::Online);
        }
    }
    reading_group_ = 0;
    LoadEnd(source_.tag);
    // A group without a folder isn't counted. With two groups, the result is false if both folders
    // lack the file, but true if one folder lacks it and the other doesn't exist. Online reads
    // have no influence on it.
    return folders_without_file < groups.size();
}
