// One cell of the dice board.
#pragma once

#include "Implementary/Data/Static/System/StaticActivityTbl.h"

class RewardInfo;
class StaticRes;

class SinglePhotoZillionaireInfo {
public:
    SinglePhotoZillionaireInfo(const StaticActivity* row, int index) : row_(row), index_(index) {}
    const StaticActivity* static_zillionaire() const { return row_.get(); }
    int index() const { return index_; }
    int reward_id() const { return row_->reward_id(index_); }
    int value() const { return row_->value(index_); }  // the face of the die that leads here

    void SetRewardType(int type) { reward_type_ = type; }  // the menu marks its gift cells with 1
    bool IsGiftReward() const { return reward_type_ == 1; }
    RewardInfo* getRewardInfo() const;
    const StaticRes* GetRewordIcon() const;

private:
    Ref<const StaticActivity> row_;
    int index_;
    int reward_type_ = 0;
};
