// Runs a counter down when the player spends something.
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Tutor/Flight.h"
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

namespace {

constexpr float kPause = 0.5f, kStepSecs = 0.03f, kRest = 0.53f, kSwellSecs = 0.25f;

// `money` must outlive the count, because both callbacks hold it by reference; the callers pass
// static constants. The price is already off the balance, so each step adds back what is still to
// run down: with 80 left after spending 20, the counter goes from 100 towards 80.
bool SpendMoney(const HudMoney& money, int amount, Callback on_start, RewardFlights::OnStep on_step,
                Callback on_end) {
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    const auto step = [&money, amount, on_step = std::move(on_step)](int index, int steps) {
        money.Show(money.Balance() + Steps::Left(amount, steps, index), false);
        if (money.is_coins) Sounds().PlayEffect(money.sound);
        if (on_step) on_step(index);
    };
    const auto end = [&money, on_end = std::move(on_end)] {
        money.Refresh();
        Run(on_end);
    };
    // Without a HUD the node is null, and RefreshLoseAni returns false after running `end`. Past
    // this check `hud` is therefore not null.
    if (!RewardFlights::RefreshLoseAni(amount, hud ? hud->FindWidget(money.icon) : nullptr, on_start, step,
                                       end))
        return false;
    // Matches the clock in RefreshLoseAni: ten steps take 0.5 + 0.3 + 0.53 = 1.33 seconds.
    hud->ShowBlocksFor(money.block, kPause + kStepSecs * static_cast<float>(Steps::For(amount)) + kRest);
    return true;
}

}  // namespace

bool RewardFlights::RefreshLoseAni(int amount, Node* node, Callback on_start, OnStepOf on_step,
                                   Callback on_end) {
    if (amount < 1 || !node || !Views().GetExistFrameMenuView()) {
        Run(on_end);
        return false;
    }
    Run(on_start);
    node->Run(Sequence({Wait(kPause), ScaleTo(1.5f, kSwellSecs), ScaleTo(1, kSwellSecs)}), Vec2{1, 1});

    // The count runs on a child of its own, so that it ends even if the node's actions are stopped.
    const int steps = Steps::For(amount);
    Actions count{Wait(kPause)};
    for (int step = 0; step < steps && on_step; ++step)
        count.push_back(Sequence({Wait(kStepSecs), Call([=] { on_step(step, steps); })}));
    // Without `on_step` no steps are added, and `on_end` comes after 0.5 + 0.53 = 1.03 seconds,
    // just after the swell, which ends at 1.
    count.insert(count.end(), {Wait(kRest), Call([on_end] { Run(on_end); }), RemoveSelf()});
    const Ref<Node> clock = Make<Node>();
    node->AddChild(clock);
    clock->Run(Sequence(std::move(count)));
    return true;
}

bool RewardFlights::RefreshGemLoseAni(int amount, Callback on_start, OnStep on_step, Callback on_end) {
    return SpendMoney(HudMoney::kGems, amount, on_start, on_step, on_end);
}

bool RewardFlights::RefreshCoinLoseAni(int amount, Callback on_start, OnStep on_step, Callback on_end) {
    return SpendMoney(HudMoney::kCoins, amount, on_start, on_step, on_end);
}

// Adds what is left of the change to `current`: if a change of -3 leaves 7, the count comes down
// from 10 towards 7. For a change of 0, RefreshLoseAni runs `on_end` at once.
bool RewardFlights::RefreshItemLoseAni(int change, int current, Node* node, Callback on_start,
                                       std::function<void(int count)> on_shown, Callback on_end) {
    const int amount = std::abs(change);
    const auto step = [=](int index, int steps) {
        if (on_shown) on_shown(current + Steps::Left(amount, steps, index));
    };
    return RefreshLoseAni(amount, node, std::move(on_start), step, std::move(on_end));
}
