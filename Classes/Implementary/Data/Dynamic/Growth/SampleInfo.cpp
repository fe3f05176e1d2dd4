/*
 * Moves the player from label to label within one sample. CheckNextLabelTrigger corrects the
 * current label, looks for a better one and notes it as the next label with its trigger time;
 * TranslateNextLabel makes the move once the wait is over, then saves and reports it. Each save
 * goes through SampleList and writes all samples, not just this one.
 */
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"

#include <algorithm>

#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/AuthManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

const char kWaitsForLogin[] = "-1";

// The row needs no check, since LabelList hands out only labels that have one. 0 stands for no
// label, in the record as well.
int IdOf(const LabelInfo* label) { return label ? label->growth_label()->label_id() : 0; }
void SaveSamples() { GrowthSamples().SaveSamples(); }
bool IsForced() { return User().is_dev_ && User().is_force_label_; }

}  // namespace

int SampleInfo::GetCurLabelFeatureParmIndex() const { return LabelList::MoveInto(IdOf(cur_label_)).value; }

int SampleInfo::TargetLabelId() const {
    // With a default label of 5 and a campaign label of 8, the target is 8; a campaign label below
    // the default has no effect.
    return std::max(real().default_label_id(), row() ? User().GetUserLabelFromSample(row()->sample_id()) : 0);
}

bool SampleInfo::CheckNextLabelTrigger() {
    // A forced label stops the check only once there is a current label, so a developer's player
    // still gets a first one.
    if (!row() || Accounts().IsForceTestUser() || (IsForced() && cur_label_)) return false;

    bool is_reset = false;
    // A label below the target stays as long as its conditions hold; only when they fail does the
    // player go to the target.
    if (cur_label_ && IdOf(cur_label_) < TargetLabelId() && !cur_label_->LabelConditionFulfil()) {
        cur_label_ = GrowthLabels().label(TargetLabelId());
        // Saves the reset only if the database is complete: an earlier save could replace the cloud's.
        is_reset = Records().is_database_state_complete();
        WriteDevLog(" -> reset default_label : ", cur_label_);
    }
    // Dropping a label whose conditions no longer hold lets this same call look for another one.
    if (next_label_ && !next_label_->LabelConditionFulfil()) next_label_ = nullptr;
    if (!cur_label_) {
        cur_label_ = GrowthLabels().label(TargetLabelId());
        next_label_ = nullptr;
        WriteDevLog(" -> default_label : ", cur_label_);
    }

    // Only one label can wait at a time, so no better one is sought while the next label is still
    // valid.
    LabelInfo* better = next_label_ ? nullptr : FindBetterLabel();
    if (better) {
        next_label_ = better;
        if (const int timing = better->real().trigger_type(); timing != GrowthLabel::kAtOnce)
            trigger_time_ =
                timing == GrowthLabel::kNextLogin ? kWaitsForLogin : Utils::getSystemTimeFormatForDay(0);
        WriteDevLog(" -> TriggerNextLabel : ", better);
    }
    // A label that triggers at once moves within this call. TranslateNextLabel saves by itself, so
    // the save below is only for a change without a move.
    if (TranslateNextLabel()) return true;
    if (better || is_reset) SaveSamples();
    return better || is_reset;
}

// A better label stands further up in the table's list, even if an override names the candidates.
LabelInfo* SampleInfo::FindBetterLabel() const {
    if (!cur_label_) return nullptr;
    const auto place = [this](const LabelInfo& label) {
        return row()->label_index(label.growth_label()->id());
    };
    // The first candidate that fits is taken, even if a later one stands further up. With the
    // current label at place 3, a candidate at 4 is passed over and one at 1 is taken if its
    // conditions hold.
    for (int id : real().label_cls_ids())
        if (LabelInfo* label = GrowthLabels().label_for_clsid(id);
            label && place(*label) < place(*cur_label_) && label->LabelConditionFulfil())
            return label;
    return nullptr;
}

bool SampleInfo::CanTranslateNextLabel() const {
    switch (next_label_ ? next_label_->real().trigger_type() : -1) {
        case GrowthLabel::kAtOnce:
            return true;
        case GrowthLabel::kAfter300Secs:
            return Utils::getSecondsDistanceDate(trigger_time_) >= 300;
        case GrowthLabel::kAfter3Hours:
            return Utils::getHoursDistanceDate(trigger_time_) >= 3;
        case GrowthLabel::kNextLogin:
            // "-1" doesn't pass; only Read turns it into "0", so this move has to wait until the
            // samples are loaded again.
            return Utils::ToInt(trigger_time_) == 0;
        case GrowthLabel::kNextDay:
            return DaysSince(trigger_time_) > 0;
    }
    return false;
}

bool SampleInfo::TranslateNextLabel() {
    // Repeats the tests for test users and forced labels because SampleList::Load calls this
    // directly.
    if (!CanTranslateNextLabel() || Accounts().IsForceTestUser() || IsForced()) return false;
    // The next label is emptied before the save, so the record can't lead to the same move again.
    cur_label_ = std::exchange(next_label_, nullptr);
    trigger_time_.clear();
    WriteDevLog(" -> TranslateNextLabel : ", cur_label_);
    SaveSamples();
    CollectTranslateLabel();
    return true;
}

void SampleInfo::CollectTranslateLabel() const {
    // A move into label 6, for example, is reported under the revenue feature with value 1, along
    // with the player's level.
    const LabelList::Move move = LabelList::MoveInto(IdOf(cur_label_));
    Growth().Report(move.feature, {{move.param, move.value}, {ParamId::kPlayerLevel, Player().level()}});
    User().SetUserCurLabel(cur_label_);
}

void SampleInfo::SetLabelForce(int label_id) {
    cur_label_ = GrowthLabels().label(label_id);
    // A label that was waiting is dropped, so no earlier choice can follow the forced one. Neither
    // the label's conditions are checked nor a move reported.
    next_label_ = nullptr;
    trigger_time_.clear();
    WriteDevLog(" -> SetLabelForce : ", cur_label_);
    SaveSamples();
    User().is_force_label_ = true;
    User().SaveDevInfo();
}

void SampleInfo::Read(RecordFields& fields) {
    if (fields.Left() < 2) return;
    // Ids are looked up in LabelList, which must be filled before this. A row that ends after two
    // fields gives the current label but no next one.
    cur_label_ = GrowthLabels().label(fields.NextInt());
    if (fields.Left() < 2) return;
    next_label_ = GrowthLabels().label(fields.NextInt());
    trigger_time_ = fields.NextText();
    if (next_label_ && next_label_->real().trigger_type() == GrowthLabel::kNextLogin &&
        trigger_time_ == kWaitsForLogin)
        trigger_time_ = "0";
}

void SampleInfo::Save(RecordFields& fields) const {
    fields.AddInt(IdOf(cur_label_)).AddInt(IdOf(next_label_)).AddText(trigger_time_);
}

void SampleInfo::WriteDevLog(const char* step, const LabelInfo* label) const {
    if (row() && label) User().WriteDevLogInfo(row()->name() + step, label->growth_label()->name());
}
