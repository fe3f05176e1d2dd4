// Checks one row of the condition table against the histories of the features.
#pragma once

#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Growth/ValueRange.h"
#include "Implementary/Data/Static/Growth/GrowthConditionTbl.h"

class FeatureInfo;

class ConditionInfo : public Object {
public:
    // What is compared with the range `judge`. "The parameter" is the row's parameter with the lowest id.
    enum Logic {
        kAlways,       // holds in solutions, fails in labels
        kShare,        // percent of the events whose parameter has the value
        kCount,        // events that match all of the row's parameters
        kInARow,       // like kCount, but only back from the newest event to the first that doesn't match
        kValueTotal,   // the sum of the parameter's values
        kAnyValue,     // any value of the parameter
        kAmountTotal,  // the summed amounts of the events whose parameter has the value
        kAmountCount,  // how many of kAmountTotal's events have an amount in `judge2`
        kAmountShare,  // kAmountCount in percent
        kValueCount,   // different values of the parameter
        kEveryNth,     // kCount is a multiple of the range's first number
        kLastValue,    // the parameter's newest value
        kAmountMean,   // the mean amount of the events whose parameter has the value
        kRecentPrice,  // the mean of the last purchases, in cents
    };

    explicit ConditionInfo(const GrowthCondition* row) : row_(row) {}
    const GrowthCondition* growth_condition() const { return row_.get(); }
    const FeatureInfo* GetFeatureInfo() const;

    bool JustRight() const { return row_->logic_type() == kAlways; }
    bool NeedJudge2() const {
        return row_->logic_type() == kAmountCount || row_->logic_type() == kAmountShare;
    }

    // Turns `days` into a range of game days: (3, 7) stays, (7, 2) counts back from today, (0, 0) is today,
    // (-1, -1) all days. False: the range lies before the first day.
    static bool GetRealGameDaysRange(ValueRange& days);
    // The second form is for conditions with NeedJudge2, the first for all others.
    bool CheckCondition(ValueRange days, ValueRange judge) const;
    bool CheckCondition(ValueRange days, ValueRange judge, ValueRange judge2) const;

private:
    GrowthValues Wanted() const;

    Ref<const GrowthCondition> row_;
};
