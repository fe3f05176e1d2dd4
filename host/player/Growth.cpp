// Script lines that bring up an offer without the long play that leads to it.
#include <rapidjson/document.h>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/SolutionInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/run/ScriptLines.h"

namespace {

// Parse returns the document itself, so the parsed cells go straight to the entry. The document
// lives only until this function returns.
void Override(Overridable& entry, const std::string& cells) {
    rapidjson::Document json;
    entry.Override(json.Parse(cells.c_str()));
}

// Starts a strategy for this run as the live team would online: adds it to the player's growth label, and
// lifts the conditions of the solution that the label picks for it.
std::string StartStrategy(int id) {
    const StrategyInfo* strategy = Strategies().strategy(id);
    const SampleInfo* sample = GrowthSamples().GetActivationSample();
    LabelInfo* label = sample ? sample->GetCurLabel() : nullptr;
    // The label comes from the activated sample, so without one there is nothing to add the
    // strategy to.
    if (!strategy || !label)
        return "there is no strategy " + std::to_string(id) + ", or none before the login";
    // A strategy that already has a solution is left in the label as it is, so repeating the line
    // doesn't add it twice.
    if (!strategy->GetSampleSolutionInfo()) {
        // The two lists run in parallel: the index at a position picks the solution for the
        // strategy at the same position. Both must therefore grow together, here with index 0.
        IntList strategies = label->real().strategy_cls_ids(), solutions = label->real().solution_indexes();
        strategies.push_back(strategy->growth_strategy()->id());
        solutions.push_back(0);
        Override(*label, R"({"StrategiesIds": ")" + Utils::ToStringFromIntArray(strategies) +
                             R"(", "SolutionsIndexes": ")" + Utils::ToStringFromIntArray(solutions) + "\"}");
    }
    // Asked again, because the change of the label above may have given the strategy its solution.
    if (SolutionInfo* solution = strategy->GetSampleSolutionInfo())
        Override(*solution, R"json({"Conditions": "[{(1)}]"})json");
    return Strategies().CheckStrategyTag(id, false) ? ""
                                                    : "strategy " + std::to_string(id) + " doesn't start";
}

// Stops at the first strategy that fails; those before it stay started.
std::string StartStrategies(Session&, const ScriptLine::Words& ids) {
    for (const std::string& id : ids)
        if (std::string fault = StartStrategy(Utils::ToInt(id)); !fault.empty()) return fault;
    return "";
}

// Replaces the count of wins instead of adding to it, and saves it before the report, so that
// whatever reacts to the report finds the new number.
std::string CountWins(Session&, const ScriptLine::Words& words) {
    LevelList& levels = *PlayerLists::GetLevelList();
    levels.pass_num = Utils::ToInt(words[0]);
    levels.SaveLevelsGlobalInfo();
    const bool is_heard = Growth().Report(
        FeatureId::kLevelEnd, {{ParamId::kLevelPasses, levels.pass_num}, {ParamId::kLevelResult, 0}});
    return is_heard ? "" : "the growth engine hasn't started";
}

const bool growth_lines = ScriptLines::Get().Add({"strategy", "strategy ID...", 1, 20, StartStrategies}) &&
                          ScriptLines::Get().Add({"wins", "wins COUNT", 1, 1, CountWins});

}  // namespace
