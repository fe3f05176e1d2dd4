// One of the four ways in which players are sorted into labels: this player's label, and perhaps the next
// one, to which they wait to move.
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

    // Looks for a better label, and moves the player to it when its time has come. True: something has
    // changed, and is saved.
    bool CheckNextLabelTrigger();
    bool TranslateNextLabel();         // moves only to a label that was found before
    void SetLabelForce(int label_id);  // for developers; from then on no sample moves by itself

    void Read(RecordFields& fields);  // counts as a login, for which the next label may wait
    void Save(RecordFields& fields) const;

private:
    int TargetLabelId() const;  // the label to start with: the default, or a higher one set by the campaign
    LabelInfo* FindBetterLabel() const;
    bool CanTranslateNextLabel() const;
    void CollectTranslateLabel() const;
    void WriteDevLog(const char* step, const LabelInfo* label) const;

    Ref<LabelInfo> cur_label_, next_label_;
    // When the next label was chosen. If it waits for a login: "-1", and "0" after the login.
    std::string trigger_time_;
};
