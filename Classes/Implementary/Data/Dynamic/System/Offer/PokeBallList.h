// The voucher machines, 0 to 2 for bronze, silver and gold. A turn takes vouchers of the machine's kind and
// gives one reward of each of its rows. Nothing of it is stored.
#pragma once

#include <array>
#include <vector>

#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/Core/Cells.h"

class FunctionPropInfo;

class PokeBallList : public RuntimeList {
public:
    static constexpr int kMachines = 3;

    PokeBallList();
    ~PokeBallList() override;
    void Initialize() override;
    void Clear() override;

    // --- Vouchers
    static FunctionPropInfo* GetVoucher(int machine);
    int GetVoucherCostNum(int machine) const;
    bool HasEnoughVoucherToExchange() const;  // for at least one machine
    // The menu pops up by itself at a day's first login, and when new vouchers suffice for another turn.
    bool WantsToPop() const { return !has_popped_ && HasEnoughVoucherToExchange(); }
    void SetPopped() { has_popped_ = true; }

    // --- Rewards and their chances, row by row
    const IntLists& GetAllRewardItemByType(int machine) const { return At(machine).rewards; }
    const IntLists& GetAllRewardWeightsByType(int machine) const { return At(machine).weights; }
    int GetRewardWeight(int machine, int row, int column) const;
    void SetRewardWeight(int machine, int row, int column, int weight);  // until the next Initialize()
    float GetRewardProbability(int machine, int row, int column) const;  // percent
    std::vector<int> RandomVoucherReward(int machine) const;

    void ReportLuckyDrawEvent(int machine, const std::vector<int>& rewards) const;
    static void ReportViewShowEvent(bool flag);

private:
    struct Machine {
        int cost = 1;
        IntLists rewards, weights;
        int last_count = 0;  // of its vouchers
    };
    const Machine& At(int machine) const;
    const IntList& Weights(int machine, int row) const;
    void OnCountChange(int prop);

    std::array<Machine, kMachines> machines_;
    bool has_popped_ = false;
    EventDispatcher::Handle count_change_;
};
