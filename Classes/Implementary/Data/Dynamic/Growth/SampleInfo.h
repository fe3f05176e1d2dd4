// One of the four ways in which players are sorted, with the label that this player has in it and perhaps the
// one that they wait to move to.
#pragma once

#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Static/Growth/GrowthSampleTbl.h"

class SampleInfo : public OverridableRow<GrowthSample> {
public:
    using OverridableRow::OverridableRow;
    const GrowthSample* growth_sample() const { return row(); }

    LabelInfo* GetCurLabel() const { return cur_label_.get(); }
    LabelInfo* GetNextLabel() const { return next_label_.get(); }
    int GetCurLabelFeatureParmIndex() const;  // for reports; -1: no label

    // Looks for a better label and moves when its time has come. True: something changed, and is saved.
    bool CheckNextLabelTrigger();
    bool TranslateNextLabel();         // only the move
    void SetLabelForce(int label_id);  // for developers; from then on no sample moves by itself

    void Read(RecordFields& fields);  // counts as a login
    void Save(RecordFields& fields) const;

private:
    int TargetLabelId() const;  // where it starts: the default, or higher by the install's campaign
    LabelInfo* FindBetterLabel() const;
    bool CanTranslateNextLabel() const;
    void CollectTranslateLabel() const;
    void WriteDevLog(const char* step, const LabelInfo* label) const;

    Ref<LabelInfo> cur_label_, next_label_;
    std::string
        trigger_time_;  // when the next label was chosen; "-1" until a login that it waits for, then "0"
};
