// What tables ask about this build and this player when they decide on overrides. The game's own answers
// come from the platform, the account and the online parameters; tests set others.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Core/Ids.h"

class TableWorld {
public:
    static TableWorld& Get();
    static void Set(TableWorld* world);  // null: back to the game's own answers

    virtual ~TableWorld() = default;

    // --- Channels
    virtual bool IsChannel(const std::string& suffix) const = 0;  // "_china", "_amazon", "_gp", "_win10"
    virtual bool IsChinaChannel() const = 0;
    virtual int PlatformType() const = 0;  // the number by which override rows name a channel

    // --- Player
    virtual std::string UserId() const = 0;
    virtual bool IsNewUserForVersion(int version) const = 0;
    virtual std::string GameVersion() const = 0;
    struct Area {
        int id = 0, group_type = 0;
    };
    virtual Area PlayerArea() const = 0;

    // --- Overrides
    virtual std::string OnlineName(const std::string& name) const = 0;
    virtual std::optional<std::string> OnlineText(const std::string& name) const = 0;
    virtual std::optional<std::string> OnlineTable(EOnlineParamId id) const = 0;
    virtual std::vector<int> TestGroups() const = 0;            // ids, ascending
    virtual bool TestsGroupFilesOnly() const { return false; }  // true: a developer tries the local files
};
