/*
 * Lists the rewards of the machines with their weights, each in a field that can be edited and
 * saved. AllRewards flattens the nested lists into places, and FillRow uses a place both to read
 * the weight and to write it back to the shared PokeBallList. InitView must have bound the widgets
 * before EnterView, which wires the buttons and then has UpdateView build the rows.
 */
#include "Implementary/Screen/Menu/Develop/ProbabilityModifierMenuView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"

REGISTER_VIEW(ProbabilityModifierMenuView)

namespace {

struct RewardPlace {
    int machine, row, column;
};

// If machine 0 has a row of two rewards and a row of one, the places begin {0, 0, 0}, {0, 0, 1},
// {0, 1, 0}. An empty row adds nothing.
std::vector<RewardPlace> AllRewards() {
    std::vector<RewardPlace> all;
    for (int machine = 0; machine < PokeBallList::kMachines; ++machine) {
        const IntLists& rows = PlayerLists::GetPokeBallList()->GetAllRewardItemByType(machine);
        for (int row = 0; row < static_cast<int>(rows.size()); ++row)
            for (int column = 0; column < static_cast<int>(rows[row].size()); ++column)
                all.push_back({machine, row, column});
    }
    return all;
}

void FillRow(Widget* cell, const RewardPlace& at) {
    PokeBallList& machines = *PlayerLists::GetPokeBallList();
    ViewTexts::SetText(Find<Text>(cell, "Text_reward_name/Text_reward_id"),
                       std::to_string(machines.GetAllRewardItemByType(at.machine)[at.row][at.column]));
    auto* field = Find<TextField>(cell, "Text_weight_name/TextField_weight");
    field->SetString(std::to_string(machines.GetRewardWeight(at.machine, at.row, at.column)));
    // The field is read at the click, so an edit has no effect until it's saved. The place is
    // copied, as the listener outlives this call.
    ClickListeners::AddClickListener(
        Find<Widget>(cell, "Text_weight_name/Button_save"), [&machines, field, at] {
            machines.SetRewardWeight(at.machine, at.row, at.column, Utils::ToInt(field->String()));
        });
}

}  // namespace

void ProbabilityModifierMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_probability_modifier",
                     .panel = "Panel_bg",
                     .on_back = Popup::Ignore,
                     .gives_up = false});
    Bind(panel(), {{"ListView_probability", list_},
                   {"Panel_prob_template", row_},
                   {"Button_recover", recover_},
                   {"Image_close", close_}});
}

void ProbabilityModifierMenuView::EnterView(Callback recover) {
    if (!ShowPopup("EnterView")) return;
    // Recovering rebuilds the rows, since the fields would otherwise go on showing the old
    // weights.
    AddClickListener(recover_, [this, recover = std::move(recover)] {
        Run(recover);
        UpdateView();
    });
    OnPress(close_, [this] { HidePopup(); });
    UpdateView();
}

void ProbabilityModifierMenuView::UpdateView() {
    const std::vector<RewardPlace> rewards = AllRewards();
    // The lambda keeps its own copy of the places, because rows can be filled after this method
    // has returned.
    const auto fill = [rewards](int index, Widget* cell) {
        FillRow(cell, rewards[index]);
        return true;
    };
    InitListItemsForSubstep(
        list_, {.row = row_, .count = static_cast<int>(rewards.size()), .per_step = 8, .fill = fill}, 5,
        false);
}
