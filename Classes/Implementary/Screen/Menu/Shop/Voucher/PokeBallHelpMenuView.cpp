/*
 * Shows which prizes each machine can give, with one tab per machine. EnterHelp opens the popup
 * and wires the tabs; SelectMachine marks the chosen tab and has UpdateRewardPreview rebuild the
 * grid. PrizesOf decides what is listed, and FillCard draws one prize when the grid asks for its
 * card. `machine_` holds the machine on show, or -1 before the first choice.
 */
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallHelpMenuView.h"

#include <cmath>
#include <cstdio>
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"

REGISTER_VIEW(PokeBallHelpMenuView)

namespace {

// PrizesOf lets no null reward through, and FillCard relies on that.
struct Prize {
    const RewardInfo* reward;
    float chance;  // percent, among the prizes of its row
};

// On purpose lists only the first amount of gems, except in Huawei's store.
std::vector<Prize> PrizesOf(int machine) {
    const PokeBallList& machines = *PlayerLists::GetPokeBallList();
    const IntLists& rows = machines.GetAllRewardItemByType(machine);
    std::vector<Prize> prizes;
    bool has_gems = false;
    for (size_t row = 0; row < rows.size(); ++row)
        for (size_t column = 0; column < rows[row].size(); ++column) {
            const Prize prize{
                FindReward(rows[row][column]),
                machines.GetRewardProbability(machine, static_cast<int>(row), static_cast<int>(column))};
            // Leaves out rewards that can't be found and prizes that can't be won. This comes
            // before the check for gems, so a gem prize with no chance doesn't use up the one
            // place for gems.
            if (!prize.reward || prize.chance <= 0) continue;
            // The exchange sets the flag and returns its old value: false for the first gem prize,
            // which is kept, and true for later ones. Prizes of 10, 50 and 100 gems in that order
            // list just the 10.
            if (prize.reward->GetRewardGem() > 0 && std::exchange(has_gems, true) &&
                !Channel().IsHuaweiChannel())
                continue;
            prizes.push_back(prize);
        }
    return prizes;
}

void FillCard(Widget* card, const Prize& prize) {
    char chance[32];
    // Rounds to two decimals, and %g drops trailing zeros: 12.5 gives "12.5%", 0.333 gives "0.33%"
    // and 3 gives "3%".
    std::snprintf(chance, sizeof chance, "%g%%", std::round(prize.chance * 100.0) / 100);
    const RewardIcons icons = IconsOf(Goods(prize.reward));
    // A reward without icons falls back to an empty one instead of reading the front of an empty
    // list.
    const RewardIcon icon = icons.empty() ? RewardIcon() : icons.front();
    ViewImages::RefreshImageRes(Find<ImageView>(card, "Image_single_reward/Image_icon"), icon.res);
    ViewTexts::SetText(Find<Text>(card, "Image_single_reward/Text_num"), icon.text);
    ViewTexts::SetText(Find<Text>(card, "Text_pro"), chance);
    // Chance and amount are filled in for all channels, but shown in these two alone. Cards are
    // hidden or shown explicitly each time they are filled.
    SetShown(card, {"Text_pro", "Image_single_reward/Text_num"},
             Channel().IsHuaweiChannel() || Channel().IsOppoChannel());
    Animations().UIMenuEaseIn(nullptr, card);
}

}  // namespace

void PokeBallHelpMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_poke_ball_help", .gives_up = false});
    Bind(panel(), {{"ScrollView_rewards", cards_}, {"Panel_reward_item_template", template_}});
}

ImageView* PokeBallHelpMenuView::Tab(int machine) const {
    return Find<ImageView>(panel(), "Image_Navigation_Btn_" + std::to_string(machine));
}

bool PokeBallHelpMenuView::EnterHelp(Callback on_close, int machine) {
    if (!ShowPopup("EnterHelp", std::move(on_close))) return false;
    OnPress(Find<Widget>(panel(), "Image_close"), [this] { HidePopup(); });
    for (int tab = 0; tab < PokeBallList::kMachines; ++tab)
        OnPress(Tab(tab), [this, tab] { SelectMachine(tab); });
    // Forgets the last visit's machine. Otherwise SelectMachine would return early for the same
    // machine and leave the grid as it was.
    machine_ = -1;
    SelectMachine(machine);
    return true;
}

void PokeBallHelpMenuView::SelectMachine(int machine) {
    constexpr int kChosenTab = 20590, kOtherTab = 20589;
    // Stores the new machine and compares the old one, so a tap on the chosen tab doesn't rebuild
    // the grid.
    if (std::exchange(machine_, machine) == machine) return;
    for (int tab = 0; tab < PokeBallList::kMachines; ++tab)
        RefreshImageResId(Tab(tab), tab == machine ? kChosenTab : kOtherTab);
    UpdateRewardPreview();
}

void PokeBallHelpMenuView::UpdateRewardPreview() {
    constexpr int kColumns = 4;
    if (!cards_ || !template_) return;
    const std::vector<Prize> prizes = PrizesOf(machine_);
    // Four columns have five gaps, counting both edges. A view 1000 wide with cells of 220 leaves
    // (1000 - 880) / 5 = 24 for each.
    const float gap = (cards_->Size().x - kColumns * template_->Size().x) / (kColumns + 1);
    GridFill fill;
    // The lambda keeps its own copy of the prizes, so cards can be filled after this method has
    // returned.
    fill.fill = [prizes](int index, Widget* card) { FillCard(card, prizes[static_cast<size_t>(index)]); };
    // Removes the previous machine's cards before the new ones are added.
    cards_->Clear();
    InitScrollItemsForSubstep(cards_,
                              {.cell = template_,
                               .count = static_cast<int>(prizes.size()),
                               .columns = kColumns,
                               .margin = static_cast<int>(gap),
                               .spacing = {gap, gap}},
                              fill);
}
