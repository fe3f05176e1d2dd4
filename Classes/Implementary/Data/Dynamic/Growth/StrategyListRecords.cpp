// How the strategies are built, overridden and stored.
#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/SolutionList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Implementary/Data/Static/Growth/GrowthSampleTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(StrategyList)

namespace {

const OverrideForm kStrategyRows{
    .record = RecordId::kOnlineStrategies,
    .id_key = "StrategyID",
    .keys = {"SolutionsIds", "SolutionsWeights", "ExcludeStrategyIds", "IsOpen", "LifeCount", "LifeProtected",
             "LoopCount", "ActiveType", "ActiveData", "TriggerType", "TriggerData", "IntervalType",
             "IntervalData"},
    .blank = "+{}*{}*1*0*0*0*0*0*0*0*0*0*{}-",
    .picks_players = true};

const GrowthStrategyTbl& StrategyTable() { return *GrowthStrategyTbl::SharedGrowthStrategyTbl(); }

}  // namespace

StrategyList::StrategyList() : StoredList(RecordId::kGrowthStrategies) {}
StrategyList::~StrategyList() = default;

void StrategyList::Load() {
    // Puts an entry for each id, whether or not a row is in use; strategy() hides the entries
    // without one.
    for (int id = 1; id <= GrowthStrategy::kCount; ++id)
        strategies_.Put(id, Make<StrategyInfo>(StrategyTable().GetUsedGrowthStrategy(id)));
    const TableWorld& world = TableWorld::Get();
    Overrides(kStrategyRows, strategies_)
        .Apply(world.OnlineText(world.OnlineName(GrowthStrategyTbl::kOnlineName)));

    // The launch first builds the lists before the player's area is known, when the tags' solutions are
    // missing.
    has_read_tags_ = GrowthSampleTbl::SharedGrowthSampleTbl()->HasGroupFlags();
    // The strategies are usable from here on, but without tags; saving stays blocked until a later
    // load has read them.
    if (!has_read_tags_) return;
    // Must follow the overrides: a tag takes its units and lengths from the rules when it is made,
    // and its stored texts are then checked against those units.
    RecordFields::ReadRows(Stored(), [this](RecordFields& fields) {
        StrategyInfo* info = strategy(fields.NextInt());
        SolutionInfo* solution = PlayerLists::GetGrowthSolutionList()->solution(fields.NextInt());
        // Leaves out just this row. The tag of a strategy or solution that no longer exists is
        // dropped, and the next save removes it from the record too.
        if (!info || !solution) return;
        // A tag whose stored fields don't fit is dropped as well, so the strategy starts anew when
        // it is next asked for.
        if (auto tag = Make<StrategyTag>(info, solution); tag->Fields(fields)) tags_[info->id()] = tag;
    });
}

void StrategyList::Forget() {
    // Cleared before the tags, so that no save can write the emptied map over the stored ones.
    has_read_tags_ = false;
    tags_.clear();
    strategies_.Clear();
}

void StrategyList::SaveStrategies() {
    if (!has_read_tags_) return;
    Store(RecordFields::WriteRows(tags_, [](RecordFields& fields, const auto& entry) {
        StrategyTag& tag = *entry.second;
        // Load reads in this same order: strategy id, solution id, then the tag's own fields. A
        // change here needs the same change there.
        tag.Fields(fields.AddInt(entry.first).AddInt(tag.solution().growth_solution()->solution_id()));
    }));
}

void StrategyList::ClearStrategies() {
    tags_.clear();
    // Writes the record itself, because SaveStrategies would do nothing while the tags haven't
    // been read.
    Records().SetStringRecord(RecordId::kGrowthStrategies, "");
}

void StrategyList::ClearOnlineInfo() { Overrides::ClearStored(kStrategyRows.record); }

StrategyInfo* StrategyList::strategy(int id) const {
    // Callers may rely on a row behind the result, so an entry without one counts as not found.
    StrategyInfo* found = strategies_.Find(id);
    return found && found->growth_strategy() ? found : nullptr;
}

// Takes the id of a table row and goes through its strategy id, so a variant's row leads to the
// shared entry.
StrategyInfo* StrategyList::strategy_for_cls_id(int id) const {
    const GrowthStrategy* row = StrategyTable().growth_strategy(id);
    return row ? strategy(row->strategy_id()) : nullptr;
}
