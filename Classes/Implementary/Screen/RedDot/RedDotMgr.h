// The tree of badge counts, and who shows them. Owners set the counts of leaves; each change reaches the
// badges of the leaf and of everything above it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

class RedDotMgr {
public:
    using Show = std::function<void(int count)>;

    static RedDotMgr* GetInstance();
    static void Purge();

    void RegisterRedDotStructure(const std::string& key, const std::string& parent);
    void ResetRedDotState(const std::string& key, int count);  // ignored unless `key` is a leaf
    int CountOf(const std::string& key) const;                 // 0 without such a key

    // Several badges may show one key. `show` runs at once and at every change of the count, until
    // UnlinkRedDotAction gets the returned number.
    int LinkRedDotAction(const std::string& key, Show show);
    void UnlinkRedDotAction(int link);
    void Clear() { links_.clear(); }  // the counts stay

private:
    struct Node {
        int count = 0;  // of a leaf
        std::string parent;
        std::vector<std::string> children;
    };
    struct Link {
        std::string key;
        Show show;
    };
    void Refresh(const std::string& key);

    std::map<std::string, Node> nodes_;
    std::map<int, Link> links_;
    int last_link_ = 0;
};

// Registers the game's badges, once.
class RedDotConstructor {
public:
    static RedDotConstructor* GetInstance();
    void Initialize();

private:
    bool done_ = false;
};
