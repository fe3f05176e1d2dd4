/*
 * Holds the player's samples by kind, and loads, checks and saves them together. Load creates the
 * samples, applies the overrides, reads the stored labels and only then makes the moves that are
 * due. CheckSamples later looks for new labels, and FindSampleSolution asks the current labels
 * which solution applies to a strategy.
 */
#include "Implementary/Data/Dynamic/Growth/SampleList.h"

#include "Core/Built.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Platform/AuthManager.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(SampleList)

namespace {

// The blank has as many "*" as a stored item, three between four columns, since Overrides compares
// the two counts.
const OverrideForm kSampleRows{.record = RecordId::kOnlineSamples,
                               .id_key = "SampleID",
                               .keys = {"GroupType", "Priority", "DefaultLabelID", "LabelsIds"},
                               .blank = "+0*0*{}-"};

}  // namespace

SampleList::SampleList() : StoredList(RecordId::kGrowthSamples) {}
SampleList::~SampleList() = default;

void SampleList::Load() {
    // A kind without a row gets an entry as well, which keeps the positions of stored overrides;
    // sample() hides it.
    for (int kind = GrowthSample::kActivation; kind <= GrowthSample::kCampaign; ++kind)
        samples_.Put(kind,
                     Make<SampleInfo>(GrowthSampleTbl::SharedGrowthSampleTbl()->GetUsedGrowthSample(kind)));
    // Overrides takes its entries from samples_, so the samples must exist by now.
    Overrides(kSampleRows, samples_).Apply(Overrides::OnlineTable(OnlineId::kSamples));

    // The stored rows don't name their kind: the first is read into kind 1, the second into kind
    // 2, and a row without a sample is ignored.
    int kind = 0;
    RecordFields::ReadRows(Stored(), [&](RecordFields& fields) {
        if (SampleInfo* read = samples_.Find(++kind)) read->Read(fields);
    });
    // Moves to new labels after all samples are read, as each move saves all samples.
    for (const auto& [id, read] : samples_) read->TranslateNextLabel();
}

// Drops the labels in memory only; the record isn't touched.
void SampleList::Forget() { samples_.Clear(); }
void SampleList::ClearOnlineInfo() { Overrides::ClearStored(kSampleRows.record); }

void SampleList::SaveSamples() {
    const auto row = [](RecordFields& fields, const auto& entry) { entry.second->Save(fields); };
    // Labels of an account that a developer has borrowed aren't kept.
    Store(Accounts().IsForceTestUser() ? "[...]" : RecordFields::WriteRows(samples_, row));
}

SampleInfo* SampleList::sample(int kind) const {
    SampleInfo* found = samples_.Find(kind);
    return found && found->growth_sample() ? found : nullptr;
}

SampleInfo* SampleList::GetActivationSample() const { return sample(GrowthSample::kActivation); }
SampleInfo* SampleList::GetRevenueSample() const { return sample(GrowthSample::kRevenue); }
SampleInfo* SampleList::GetReferralSample() const { return sample(GrowthSample::kReferral); }
SampleInfo* SampleList::GetCampaignSample() const { return sample(GrowthSample::kCampaign); }

int SampleList::RevenueLabel() const {
    const SampleInfo* revenue = GetRevenueSample();
    return revenue ? revenue->GetCurLabelFeatureParmIndex() : -1;
}

std::vector<int> SampleList::GetCampaignMinigames() const {
    const SampleInfo* campaign = GetCampaignSample();
    // Without a campaign sample or a current label in it, the list of minigames is empty.
    const LabelInfo* label = campaign ? campaign->GetCurLabel() : nullptr;
    return label ? label->growth_label()->minigame_ids() : std::vector<int>();
}

bool SampleList::CheckSamples() {
    bool has_changed = false;
    // The |= calls the check for each sample, where || would skip the rest after the first change.
    for (const auto& [kind, checked] : samples_) has_changed |= checked->CheckNextLabelTrigger();
    if (has_changed) SaveSamples();
    return has_changed;
}

SolutionInfo* SampleList::FindSampleSolution(int strategy_cls_id) const {
    const SampleInfo* highest = nullptr;
    for (const auto& [kind, other] : samples_)
        if (other->GetCurLabel() && other->GetCurLabel()->CheckStrategy(strategy_cls_id) &&
            (!highest || other->real().priority() > highest->real().priority()))
            highest = other.get();
    if (!highest) return nullptr;
    const LabelInfo& label = *highest->GetCurLabel();
    // The index can't be negative, as CheckStrategy held for this label. If the label has no
    // solution at that place, the result is null, and samples of lower priority aren't asked.
    return label.GetSolution(label.real().strategy_index(strategy_cls_id));
}
