// Loads every configuration table, phase by phase, and owns every runtime list of the player.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Core/Built.h"
#include "Core/Ids.h"

class DataBuilder : public Object {
public:
    DataBuilder();
    ~DataBuilder() override;

    // --- Tables
    // Ignores unknown ids.
    void SetConfigFile(EConfigTblID id, const std::string& file);
    const std::string& ConfigFile(EConfigTblID id) const;

    // Each phase loads all its tables, even if some fail. It logs the failed files and then returns false,
    // except LoadAreaOnline.
    bool LoadConfig();
    bool LoadGrowth();
    bool LoadAreaOnline();
    bool LoadGame(int langue);
    // Changes the tables by this player's online rows; ForgetGameAdjust undoes it when another save comes.
    void LoadGameAdjust();
    void ForgetGameAdjust();
    bool LoadSnapshotConfig();
    bool LoadABTestGroupInfos();
    void ClearConfig();
    void CollectBrlOnlineParam();

    // --- Lists
    bool InitializeGrowthList();
    bool InitializeGameList();
    void InitializeGuildList();  // called once guilds are open to the player
    void ClearListInfo();
#define LIST(Class, Accessor) class Class* Accessor() const;
#include "Implementary/Builder/lists.def"
#undef LIST

private:
    bool LoadTable(const char* table);
    bool LoadTables(const std::vector<const char*>& tables);

    std::map<EConfigTblID, std::string> files_;
    std::vector<Built> lists_;  // in the order of lists.def
    bool has_online_params_ = false, is_adjusted_ = false, is_other_save_ = false;
};
