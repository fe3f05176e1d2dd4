// The hits that a monster in a level still takes, how often it was triggered, and what it wears.
#pragma once

#include <algorithm>

#include "Implementary/Data/Static/StaticMonsterTbl.h"

class MonsterInfo : public Object {
public:
    explicit MonsterInfo(const StaticMonster* row) : row_(row) { Reset(); }
    const StaticMonster* static_monster() const { return row_; }
    void Reset() {
        hits_left_ = std::max(row_->hit_num(), 0);
        triggers_ = 0;
    }

    void HitOnce() { hits_left_ = std::max(hits_left_ - 1, 0); }
    bool IsHitDone() const { return hits_left_ == 0; }

    void TriggerOnce() { triggers_ = std::min(triggers_ + 1, row_->trigger_num()); }
    bool IsTriggerDone() const { return triggers_ == row_->trigger_num(); }
    int current_reverse_trigger_num() const { return row_->trigger_num() - triggers_; }

    int look = -1;  // number of what the monster wears; -1: nothing

private:
    const StaticMonster* row_;
    int hits_left_ = 0, triggers_ = 0;
};
