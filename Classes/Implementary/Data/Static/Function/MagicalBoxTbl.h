// The steps of the magic boxes: four boxes to pick from, behind one of which a clown may wait.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class MagicalBox final : public Row<MagicalBox> {
    COLUMN(int, id, "ID");
    COLUMN(int, clown_rate, "Clown_rate");     // percent; below 0: kMagicBoxClownRate sets a rising chance
    COLUMN(IntList, reward_ids, "reward_id");  // if there are four, no clown waits at this step
    COLUMN(int, punishment, "Punishment");     // gems to go on after the clown

public:
    int reward_size() const { return static_cast<int>(reward_ids().size()); }
    int getRewardIdByIndex(int index) const;
};

class MagicalBoxTbl final : public RowTable<MagicalBox> {
public:
    MagicalBoxTbl() : RowTable({.tag = "MagicalBoxTbl"}) {}
    static MagicalBoxTbl* SharedMagicalBoxTbl();

    const MagicalBox* magical_reward(int id) const { return Find(id); }
    const Rows& magical_rewards() const { return rows(); }
    int getBeginAddRateIndex() const;  // the first step with a rising chance; 0: none
};
