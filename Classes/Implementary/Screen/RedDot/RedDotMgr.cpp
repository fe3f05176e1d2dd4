/*
 * Keeps a tree of counts by key and tells linked callbacks about changes. A stored count matters
 * only at a leaf; that of an inner key is summed anew on each request, so no totals have to be
 * kept in step. A new leaf count travels up through the parents and runs the links of each key on
 * the way. Keys should be registered first: a count for an unknown key is dropped, and a link to
 * one stays silent until a count at or below it is set.
 */
#include "Implementary/Screen/RedDot/RedDotMgr.h"

#include "Core/Singleton.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"

RedDotMgr* RedDotMgr::GetInstance() { return Singleton<RedDotMgr>::Get(); }

void RedDotMgr::Purge() { Singleton<RedDotMgr>::Purge(); }

void RedDotMgr::RegisterRedDotStructure(const std::string& key, const std::string& parent) {
    if (key.empty() || key == parent) return;
    // Makes a missing parent, so pairs may come in either order: kAchievements first appears as
    // the parent of kFinishedAchievement and gets its own parent, kObjective, from the next row.
    nodes_[parent];
    Node& node = nodes_[key];
    // This also keeps a repeated pair from listing the child twice, which would double its share
    // in the sum.
    if (!node.parent.empty()) return;  // a key never moves
    node.parent = parent;
    nodes_[parent].children.push_back(key);
}

int RedDotMgr::CountOf(const std::string& key) const {
    auto found = nodes_.find(key);
    if (found == nodes_.end()) return 0;
    if (found->second.children.empty()) return found->second.count;
    int sum = 0;
    for (const std::string& child : found->second.children) sum += CountOf(child);
    return sum;
}

void RedDotMgr::ResetRedDotState(const std::string& key, int count) {
    auto found = nodes_.find(key);
    if (found == nodes_.end() || !found->second.children.empty()) return;
    found->second.count = count;
    // Setting kNewEmail refreshes kNewEmail, then kEmail, then kMenu, whose empty parent ends the
    // loop.
    for (std::string at = key; !at.empty(); at = nodes_[at].parent) Refresh(at);
}

void RedDotMgr::Refresh(const std::string& key) {
    std::vector<Show> shows;  // copied, since `show` may add or remove links
    for (const auto& [id, link] : links_)
        if (link.key == key) shows.push_back(link.show);
    const int count = CountOf(key);
    for (const Show& show : shows) show(count);
}

int RedDotMgr::LinkRedDotAction(const std::string& key, Show show) {
    if (key.empty() || !show) return 0;
    // Numbers start at 1, so 0 can mean "no link".
    links_[++last_link_] = {key, show};
    if (nodes_.contains(key)) show(CountOf(key));
    return last_link_;
}

void RedDotMgr::UnlinkRedDotAction(int link) { links_.erase(link); }

RedDotConstructor* RedDotConstructor::GetInstance() {
    static RedDotConstructor constructor;
    return &constructor;
}

void RedDotConstructor::Initialize() {
    using namespace red_dot;
    // Each row is a key and its parent. Top keys such as kMenu have no row of their own; they come
    // into being as parents.
    static const char* const kTree[][2] = {{kDailyTaskReward, kDailyTask},
                                           {kShopProps, kShop},
                                           {kShopFreeCake, kShopProps},
                                           {kDiaryRunningEvent, kDiaryEvents},
                                           {kFinishedAchievement, kAchievements},
                                           {kAchievements, kObjective},
                                           {kSetting, kMenu},
                                           {kRealName, kMenu},
                                           {kUserEdit, kMenu},
                                           {kEmail, kMenu},
                                           {kSignIn, kMenu},
                                           {kNewVersion, kSetting},
                                           {kSupportMessage, kSetting},
                                           {kRealNameMissing, kRealName},
                                           {kUserEditNews, kUserEdit},
                                           {kNewEmail, kEmail},
                                           {kDayGift, kSignIn},
                                           {kReceivedEnergy, kEnergy}};
    if (std::exchange(done_, true)) return;
    for (const auto& [key, parent] : kTree) RedDotMgr::GetInstance()->RegisterRedDotStructure(key, parent);
}
