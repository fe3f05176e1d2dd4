// The way every table is filled: base file, the build's channel file, the online override, then the data of
// the player's test groups, from files and online. The last writer of a cell wins; overrides change rows
// that exist, and only the columns they name.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/StaticData.h"

struct TableSource {
    std::string tag;                         // the class's name, for the log
    const char* key = "ID";                  // the column by which rows are found
    std::vector<std::string> channel_files;  // channels with own files, like "_china"; the first match counts
    std::string online_name;                 // of the online override; empty: none
    EOnlineParamId online_id = 0;            // used in place of online_name: a parameter of OnlineParamTbl
    std::string ab_stem;                     // file name of the test groups' data; empty: none
    bool online_adds_rows = false;           // the online text is read like a base file
    bool overrides_add_rows = false;         // rows of overrides may have new ids
    bool overrides_for_all = false;          // rows of overrides apply to every player
    bool base_picks_players = false;         // base rows are only for players who meet their conditions
    bool loads_once = false;                 // a second Load before Clear answers true and does nothing
};

class TableLoader : public StaticData {
public:
    // True exactly when the base file was read and parsed.
    virtual bool Load(const std::string& path);
    bool loaded() const { return loaded_; }
    // Reads the files again, which undoes the changes by online rows.
    bool Reload(const std::string& path) {
        loaded_ = false;
        return Load(path);
    }
    virtual bool ReplaceOnlineParam();  // true: there was an override, and it could be read
    virtual bool LoadAbTestGroupData();
    virtual void Clear() { loaded_ = false; }

    // Reads an array of rows: new ones, or with `is_modify` changes to rows that exist.
    virtual void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) = 0;

    // "data/x_china.json" for "data/x.json". The suffix goes before the first "." of the whole path; a path
    // without a dot stays as it is.
    static std::string WithSuffix(std::string path, const std::string& suffix);

protected:
    explicit TableLoader(TableSource source) : source_(std::move(source)) {}
    const TableSource& source() const { return source_; }
    // Reads `base`, then the ModifyFile that belongs to `path`.
    bool LoadFiles(const std::string& base, const std::string& path);
    virtual bool ReadBase(const std::string& file) { return ReadFile(file, false); }
    // The file of changes for this build or player; empty: none.
    virtual std::string ModifyFile(const std::string& path) const;
    bool ReadFile(const std::string& file, bool is_modify);
    bool ReadFile(const std::string& file, std::string text, bool is_modify);
    // True while an editor works on the document of the last file.
    virtual bool KeepsDocument() const { return false; }

    enum class TestSource { File, Online };
    int reading_group() const { return reading_group_; }  // the test group whose data is being read; 0: none
    virtual void OnTestGroupRead(int group, TestSource source) {}
    // Called when the group has a folder, but no file for this table in it.
    virtual void OnTestGroupLacksFile(int group) {}

private:
    bool ReadText(const std::optional<std::string>& text, bool is_modify);
    // `kind` is for the log, by which developers see where an override got lost.
    bool ReadOnline(const char* kind, const std::string& name, bool is_modify);

    TableSource source_;
    bool loaded_ = false;
    int reading_group_ = 0;
};
