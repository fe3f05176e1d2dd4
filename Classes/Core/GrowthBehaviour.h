// Placeholders, like the class MachineLearning: behaviours by id, which do nothing.
#pragma once

#include <map>
#include <string>

// Keeps one object for each id in a map that the manager owns. An object holds nothing but its id;
// training, testing, reading and saving have empty bodies. A pointer from the manager stays valid
// while others are added or removed, as std::map doesn't move its elements, and ends with its own
// removal or the purge.
class GrowthBehaviour {
public:
    explicit GrowthBehaviour(int id) : id_(id) {}

    int id() const { return id_; }
    void Train() {}
    void Test() {}
    void Verify() {}
    void ReadBehaviour(const std::string&) {}
    std::string SaveBehaviour() const { return {}; }

private:
    int id_;
};

class GrowthBehaviourManager {
public:
    static GrowthBehaviourManager* SharedGrowthBehaviourManager() {
        static GrowthBehaviourManager manager;
        return &manager;
    }
    static void PurgeGrowthBehaviourManager() { SharedGrowthBehaviourManager()->behaviours_.clear(); }

    // For an id that is already there, try_emplace builds nothing and the existing object is
    // returned.
    GrowthBehaviour* AddGrowthBehaviour(int id) { return &behaviours_.try_emplace(id, id).first->second; }
    GrowthBehaviour* GetGrowthBehaviour(int id) {
        const auto found = behaviours_.find(id);
        return found == behaviours_.end() ? nullptr : &found->second;
    }
    bool RemoveGrowthBehaviour(int id) { return behaviours_.erase(id) > 0; }
    void ReadGrowthBehaviours(int) {}
    void SaveGrowthBehaviours(int) {}

private:
    std::map<int, GrowthBehaviour> behaviours_;
};
