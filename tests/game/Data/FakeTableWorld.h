// Answers the tables' questions about the build and the player with a test's values. Files lie in a folder of
// the test's own.
#pragma once

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>

#include "Implementary/Data/Static/Core/TableWorld.h"
#include "engine/base/Files.h"

// Makes itself the world that the tables ask, for as long as it lives. A test sets the public
// members and the overrides hand them out, so a change counts from the next question on. Only one
// should live at a time, since constructor and destructor both set the one current world.
class FakeTableWorld final : public TableWorld {
public:
    FakeTableWorld() {
        // mkdtemp writes the final name over the X's, hence an array that can be changed and not a
        // literal.
        char folder[] = "/tmp/larderfell-test-XXXXXX";
        folder_ = mkdtemp(folder);
        Files::Get().SetWritablePath(folder_ + "/");
        Files::Get().SetSearchPaths({folder_});
        TableWorld::Set(this);
    }
    ~FakeTableWorld() override {
        TableWorld::Set(nullptr);
        std::filesystem::remove_all(folder_);
    }

    const std::string& Folder() const { return folder_; }
    void Write(const std::string& name, const std::string& text) const {
        const std::filesystem::path path = folder_ + "/" + name;
        std::filesystem::create_directories(path.parent_path());
        // The stream is a temporary and closes at the end of this statement, so the text is
        // complete before the lookups are forgotten. That step lets a file be found that an
        // earlier search missed.
        std::ofstream(path) << text;
        Files::Get().ForgetLookups();
    }
    std::string Read(const std::string& name) const {
        std::ostringstream text;
        // A file that can't be opened gives an empty text and no error.
        text << std::ifstream(folder_ + "/" + name).rdbuf();
        return text.str();
    }

    std::string channel, user, version;
    bool china = false;
    int start_version = 0;
    Area area;
    std::vector<int> groups;
    std::map<std::string, std::string> online;
    std::map<EOnlineParamId, std::string> online_tables;

    bool IsChannel(const std::string& suffix) const override { return suffix == channel; }
    bool IsChinaChannel() const override { return china; }
    int PlatformType() const override { return 1; }
    std::string UserId() const override { return user; }
    // A player who began with version 177 is new for 176 and 177, but not for 178.
    bool IsNewUserForVersion(int v) const override { return start_version >= v; }
    std::string GameVersion() const override { return version; }
    Area PlayerArea() const override { return area; }
    std::string OnlineName(const std::string& name) const override { return name; }
    std::optional<std::string> OnlineText(const std::string& name) const override {
        return Find(online, name);
    }
    std::optional<std::string> OnlineTable(EOnlineParamId id) const override {
        return Find(online_tables, id);
    }
    std::vector<int> TestGroups() const override { return groups; }

private:
    template <class Map>
    static std::optional<std::string> Find(const Map& texts, const typename Map::key_type& key) {
        // A missing key gives nullopt, which callers can tell from a text that is there but empty.
        auto found = texts.find(key);
        return found == texts.end() ? std::nullopt : std::optional(found->second);
    }

    std::string folder_;
};
