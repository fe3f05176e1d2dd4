// A food or a machine, as far as the upgrade tabs treat the two alike. KitchenUpgrades lists a whole tab.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterTab.h"

class KitchenUpgrade {
    // Stands first, because the other functions deduce their types from it.
    template <class Ask>
    auto With(Ask ask) const {
        return food_ ? ask(*food_) : ask(*machine_);
    }

public:
    explicit KitchenUpgrade(BaseFoodInfo* food = nullptr, MachineInfo* machine = nullptr)
        : food_(food), machine_(machine) {}
    explicit operator bool() const { return food_ || machine_; }
    BaseFoodInfo* food() const { return food_; }
    MachineInfo* machine() const { return machine_; }

    int id() const {
        return With([](auto& item) { return item.row().id(); });
    }
    std::string name() const {
        return With([](auto& item) { return item.GetName(); });
    }
    const StaticRes* icon() const {
        return With([](auto& item) { return item.GetCurIconRes(); });
    }
    int bought_level() const {
        return With([](auto& item) { return item.level(); });
    }
    int levels() const {
        return With([](auto& item) { return item.level_max(); });
    }
    int next_cost() const {
        return With([](auto& item) { return item.GetNextCoinCost(); });
    }
    int next_exp() const {
        return With([](auto& item) { return item.GetLevelUpExp(); });
    }
    int opening_level() const {
        return With([](auto& item) { return item.GetConditionLevelID(); });
    }
    bool IsUnlocked() const {
        return With([](auto& item) { return item.IsPassConditionLevel(); });
    }
    bool IsAtTop() const {
        return With([](auto& item) { return item.IsLevelMax(); });
    }
    bool IsNew() const {
        return With([](auto& item) { return item.CheckUiNew(); });
    }
    void MarkSeen() const {
        With([](auto& item) { item.TriggerUINew(); });
    }
    void Reset() const {
        With([](auto& item) { item.ResetLevel(); });
    }

    // --- A video lends the next level for one play
    static constexpr int kVideoPlace = 12;
    bool CanLend() const {
        return *this && With([](auto& item) { return item.CanLevelUpFree(); });
    }
    bool IsLent() const {
        return With([](auto& item) { return item.is_level_up_free(); });
    }
    void Lend() const {
        With([](auto& item) { item.HandleLevelUpFree(); });
    }

private:
    BaseFoodInfo* food_;  // owned by their lists
    MachineInfo* machine_;
};

// Indexes count from 0; -1 is none.
class KitchenUpgrades {
public:
    KitchenUpgrades(const ChapterInfo& chapter, EChapterInfoSubType tab)
        : chapter_(chapter), of_machines_(tab == EChapterInfoSubType_Machine) {}

    int size() const;
    KitchenUpgrade operator[](int index) const;
    int IndexOf(int id) const;
    int Needed() const;     // for the level that the player looked at last
    int Suggested() const;  // Needed(), else the item with the lowest level if the coins can pay for it
    int First() const;      // shown when there is no reason to show another
    int New() const;

private:
    const ChapterInfo& chapter_;
    bool of_machines_;
};
