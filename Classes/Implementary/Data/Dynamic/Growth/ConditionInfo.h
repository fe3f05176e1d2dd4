// Answers one row of the condition table from the histories of the features.
#pragma once

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/ValueRange.h"
#include "Implementary/Data/Static/Growth/GrowthConditionTbl.h"

class FeatureInfo;

class ConditionInfo : public Object {
public:
    // What is judged. "The parameter" is the row's lowest.
    enum Logic {
        kAlways,       // in solutions; never in labels
        kShare,        // percent of the events whose parameter has the value
        kCount,        // events that match all of the row's parameters
        kInARow,       // the same, back from the newest
        kValueTotal,   // of the parameter
        kAnyValue,     // of the parameter
        kAmountTotal,  // of the events whose parameter has the value
        kAmountCount,  // those of them whose amount lies in the second range
        kAmountShare,  // the same in percent
        kValueCount,   // different values of the parameter
        kEveryNth,     // kCount is a multiple of the range's first number
        kLastValue,    // of the parameter
        kAmountMean,   // of the events whose parameter has the value
        kRecentPrice,  // the mean of the last purchases, in cents
    };

    explicit ConditionInfo(const GrowthCondition* row) : row_(row) {}
    const GrowthCondition* growth_condition() const { return row_.get(); }
    const FeatureInfo* GetFeatureInfo() const;

    bool JustRight() const { return row_->logic_type() == kAlways; }
    bool NeedJudge2() const {
        return row_->logic_type() == kAmountCount || row_->logic_type() == kAmountShare;
    }

    // (3, 7) are those game days, (7, 2) counts back from today, (0, 0) is today, (-1, -1) all. False: they
    // lie before the first.
    static bool GetRealGameDaysRange(ValueRange& days);
    // Each logic holds in only one of the two forms.
    bool CheckCondition(ValueRange days, ValueRange judge) const;
    bool CheckCondition(ValueRange days, ValueRange judge, ValueRange judge2) const;

private:
    GrowthValues Wanted() const;

    Ref<const GrowthCondition> row_;
};
