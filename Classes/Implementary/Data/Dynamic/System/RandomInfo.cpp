/*
 * Moves a choice's weight by the amounts in its table row, then passes the row's id to RandomList,
 * which looks the entry up and stores its weight.
 */
#include "Implementary/Data/Dynamic/System/RandomInfo.h"

#include "Implementary/Data/Dynamic/System/RandomList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Player/GameRandomTbl.h"
#include "engine/base/Random.h"

void RandomInfo::Reset() { weight_ = row_->weight_default(); }
void RandomInfo::Use() { Adjust(-row_->weight_consume()); }

void RandomInfo::Adjust(int amount) {
    weight_ += amount;
    PlayerLists::GetRandomList()->SaveRandomRecord(row_->id());
}

int RandomInfo::UseAndAdjustForTimes(int times) {
    int refills = 0;
    for (; times > 0; --times) {
        weight_ -= row_->weight_consume();
        if (!IsLessMin()) continue;
        // The shortfall is dropped: with minimum 10, maximum 50 and a cost of 20, a weight of 25
        // sinks to 5 and becomes 50.
        weight_ = row_->weight_max();
        ++refills;
    }
    // One save after the loop covers all the uses.
    PlayerLists::GetRandomList()->SaveRandomRecord(row_->id());
    return refills;
}

bool RandomInfo::IsLessMin() const { return weight_ < row_->weight_min(); }
int RandomInfo::GetDistanceMax() const { return row_->weight_max() - weight_; }
int RandomInfo::GetSysytemRandomValue() const {
    return Random::Get().Int(row_->weight_min(), row_->weight_max());
}
