/*
 * Turns vouchers into prizes and shows the draw on the machine that was picked. EnterPokeBall
 * wires the buttons to Draw, which checks the vouchers, picks the prizes and books them silently
 * before any animation starts. PlayLotteryAnimation then plays the machine and calls back into
 * Draw, which presents the same prizes and refreshes the counts. In between, is_drawing_ blocks a
 * further draw on every machine, not just the one at work. Voucher counts live outside the view,
 * so UpdateView has to follow whatever changes them.
 */
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallMenuView.h"

#include <utility>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Voucher/PokeBallHelpMenuView.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "engine/animation/Skeleton.h"

REGISTER_VIEW(PokeBallMenuView)

namespace {

// Each machine has a pair of neighbouring animations, idle first: machine 1 idles with 20082 and
// draws with 20083.
int IdleAnimation(int machine) { return 20080 + 2 * machine; }
int DrawAnimation(int machine) { return IdleAnimation(machine) + 1; }
// Indexed by machine, so the order has to stay that of the machines, from 0.
constexpr GrowthParamIndexPackage kSources[] = {RewardSource::kBronzeMachine, RewardSource::kSilverMachine,
                                                RewardSource::kGoldMachine};

// While its tutorial runs, the draw isn't random: the rewards come from a constant, with a
// separate one for the Oppo channel.
std::vector<int> DrawRewards(int machine) {
    if (!Tutors().IsTutorRunning(TutorId::kPokeBall))
        return PlayerLists::GetPokeBallList()->RandomVoucherReward(machine);
    IntList fixed;
    Constants().constant_value_vector(
        Channel().IsOppoChannel() ? ConstantId::kTutorVoucherRewardsOppo : ConstantId::kTutorVoucherRewards,
        fixed);
    return fixed;
}

}  // namespace

void PokeBallMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_poke_ball",
                     .panel = "Panel_bg",
                     .back_keys = {"Button_close"},
                     .gives_up = false,
                     .hides_buttons = true,
                     .fade = 0.3f,
                     .hold = 0.2f});
    // A machine whose host node isn't in the layout keeps a null entry in works_. It can still be
    // drawn on; PlayLotteryAnimation then skips straight to the prizes.
    for (int machine = 0; machine < PokeBallList::kMachines; ++machine)
        if (Node* host = Find(Machine(machine), "Panel_machine_spine"))
            works_[static_cast<size_t>(machine)] =
                SpineTools::SharedSpineTools()->AddAnimationAndPlay(IdleAnimation(machine), host);
}

void PokeBallMenuView::RefreshTexts() {
    SetShown(panel(), {"Text_tips"}, !Channel().IsOppoChannel());
    SetShown(panel(), {"Text_tips_oppo"}, Channel().IsOppoChannel());
}

void PokeBallMenuView::RefreshData() {
    PopupView::RefreshData();
    // If the flag stayed set, Draw would turn down each later request and only run its `then`.
    is_drawing_ = false;
}

Node* PokeBallMenuView::Machine(int machine) const {
    // Machines count from 0 in code but from 1 in the layout: machine 0 is Panel_machine_1.
    return Find(panel(), "Panel_machine_" + std::to_string(machine + 1));
}
Button* PokeBallMenuView::GetDrawButton(int machine) const {
    return Find<Button>(Machine(machine), "Button_execute");
}

bool PokeBallMenuView::EnterPokeBall(Callback on_close, bool by_chain) {
    // The handlers below are set only after the popup has opened, so a refused second call leaves
    // those of the first in place.
    if (!ShowPopup("EnterPokeBall", std::move(on_close))) return false;
    OnClick(Find<Button>(panel(), "Button_close"), [this] { ExitPokeBall(); });
    OnClick(Find<Button>(panel(), "Button_help"), [] {
        if (PokeBallHelpMenuView* help = Views().GetPokeBallHelpMenuView()) help->EnterHelp();
    });
    for (int machine = 0; machine < PokeBallList::kMachines; ++machine) {
        OnClick(GetDrawButton(machine), [this, machine] { Draw(machine); });
        // The handler is there for every player; AddVoucherForTest decides whether the press has
        // an effect.
        OnPress(Find<Widget>(Machine(machine), "Image_voucher_bg"),
                [this, machine] { AddVoucherForTest(machine); });
    }
    UpdateView();
    PokeBallList::ReportViewShowEvent(by_chain);
    return true;
}

void PokeBallMenuView::UpdateView() {
    for (int machine = 0; machine < PokeBallList::kMachines; ++machine) {
        const FunctionPropInfo* voucher = PokeBallList::GetVoucher(machine);
        // Without a voucher there is nothing to count, so this machine's button and icon stay as
        // they were.
        if (!voucher) continue;
        const int held = voucher->GetProp(),
                  cost = PlayerLists::GetPokeBallList()->GetVoucherCostNum(machine);
        auto* icon = Find<ImageView>(Machine(machine), "Image_voucher_bg/Image_voucher_icon");
        RefreshImageRes(icon, voucher->GetPropRes());
        SetText(Find<Text>(icon, "Text_hold_num"), std::to_string(held));
        SetText(Find<Text>(icon, "Text_need_num"), "/" + std::to_string(cost));
        // Button and icon take turns. With a cost of 3, a player who holds 2 sees the icon with
        // "2" and "/3", and one who holds 3 sees the button. Both texts are children of the icon
        // and vanish with it.
        SetShown(GetDrawButton(machine), held >= cost);
        SetShown(icon, held < cost);
    }
}

// Locks the way out and the help along with all three draw buttons, so the menu can't be closed by
// its button in the middle of a draw.
void PokeBallMenuView::SetDrawing(bool is_drawing) {
    is_drawing_ = is_drawing;
    for (Button* button : {Find<Button>(panel(), "Button_close"), Find<Button>(panel(), "Button_help"),
                           GetDrawButton(0), GetDrawButton(1), GetDrawButton(2)})
        if (button) button->SetEnabled(!is_drawing);
}

// Both early returns run `then`, so a caller such as the tutorial goes on even if no draw takes
// place.
void PokeBallMenuView::Draw(int machine, Callback then) {
    const PokeBallList& machines = *PlayerLists::GetPokeBallList();
    FunctionPropInfo* voucher = PokeBallList::GetVoucher(machine);
    const int cost = machines.GetVoucherCostNum(machine);
    if (is_drawing_ || !voucher || voucher->GetProp() < cost) return Run(then);
    const std::vector<int> rewards = DrawRewards(machine);
    Goods prizes;
    for (const int reward : rewards) prizes.AddReward(FindReward(reward));
    // Leaves before the payment, so a draw that yields no prizes costs no vouchers.
    if (prizes.IsEmpty()) return Run(then);

    // Books the prizes before the animation, so the result doesn't depend on the animation
    // reaching its end. The vouchers are consumed in the payment's `mark`, which ties the cost to
    // the prizes.
    Economy().PayReward({.goods = prizes, .sources = kSources[machine], .way = Payout::Silent, .mark = [=] {
                             voucher->ConsumeProp(cost);
                         }});
    machines.ReportLuckyDrawEvent(machine, rewards);
    SetDrawing(true);
    // Presents the goods booked above, and `then` waits for that presentation. The lock is lifted
    // before UpdateView shows the reduced count; until here the screen keeps the count from before
    // the draw.
    PlayLotteryAnimation(machine, [this, prizes, then] {
        Economy().PayReward({.goods = prizes, .way = Payout::Shown, .done = then});
        SetDrawing(false);
        UpdateView();
    });
}

// Runs `done` inside the call if the machine has no skeleton or the animation doesn't start;
// otherwise after the animation's full length.
void PokeBallMenuView::PlayLotteryAnimation(int machine, const Callback& done) {
    constexpr EAudioId kRattle = 151, kCapsule = 152;
    constexpr float kUntilCapsule = 1.6f;
    Skeleton* works = works_[static_cast<size_t>(machine)];
    SpineTools* tools = SpineTools::SharedSpineTools();
    if (!works || !tools->PlayAnimation(works, DrawAnimation(machine), {}, false)) return done();
    Sounds().PlayEffect(kRattle, true);
    DelayTimeFunc(
        kUntilCapsule, [] { Sounds().PlayEffect(kCapsule); }, editor_root());
    // `done` is a reference, but [=] copies the callback itself, so it is still valid when the
    // delay ends.
    DelayTimeFunc(
        tools->GetAnimationDuration(works, DrawAnimation(machine)),
        [=] {
            // The rattle has no end of its own here, so it is stopped by hand. The machine is back
            // in its idle animation before `done` brings up the prizes.
            Sounds().StopEffect(kRattle);
            tools->PlayAnimation(works, IdleAnimation(machine));
            done();
        },
        editor_root());
}

void PokeBallMenuView::AddVoucherForTest(int machine) {
    constexpr int kVouchers = 10;
    FunctionPropInfo* voucher = PokeBallList::GetVoucher(machine);
    // Takes both a developer account and the free economy; with just one of them the press does
    // nothing.
    if (!voucher || !User().is_dev_ || !User().is_economy_free_) return;
    voucher->AddProp(kVouchers);
    UpdateView();
}

bool OpenVoucherMachine(bool by_player, Callback closed) {
    PokeBallMenuView* view = Views().GetPokeBallMenuView();
    // A missing view or a menu that shows already gives false. Being opened by the player is the
    // opposite of `by_chain`, hence the negation.
    return view && view->EnterPokeBall(std::move(closed), !by_player);
}
