// Rewards that fly from where they were earned to where they are kept, and counts that run down when
// something is spent. These animations change nothing: the caller has already granted or taken the amount.
//
// Flights return how many seconds they take. `on_end` runs exactly once; if nothing flies, it runs at once
// and the result is 0. Without a source they start from the middle of the screen. Pictures are numbers of the
// resource table.
#pragma once

#include <functional>
#include <string>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class ActivityInfo;
class Node;
class StaticRes;

class RewardFlights {
public:
    using OnStepOf = std::function<void(int step, int steps)>;  // from 0
    using OnStep = std::function<void(int step)>;

    // --- To any node, while the home HUD is there
    float RefreshGetAni(int amount, Node* source, Node* target, int picture, Callback on_start = {},
                        OnStepOf on_step = {}, Callback on_end = {}, Vec2 offset = {});
    // Shows no amount, and flies to where `target` will be once its HUD block has slid in from the left.
    float RefreshGetAniNoShowNum(int amount, Node* source, Node* target, int picture, Callback on_start = {},
                                 OnStepOf on_step = {}, Callback on_end = {});

    // --- To the HUD's counters, which count up
    float RefreshGemGetAni(int amount, Node* source, int picture, Callback on_start = {}, OnStep on_step = {},
                           Callback on_end = {});
    float RefreshCoinGetAni(int amount, Node* source, int picture, Callback on_start = {},
                            OnStep on_step = {}, Callback on_end = {}, int city = 0);
    // Lends a menu's own gem counter, with the number in "Text_gem". While it shows, gems fly there, and the
    // HUD's counter stays away.
    static void LendGemSign(Node* sign);
    float RefreshPiggyGetAni(int amount, Node* source, Callback on_end = {});
    // Flies to the event's entry, or without an event to the entry of the HudTag `tag`.
    float RefreshElementGetAni(ActivityInfo* activity, int amount, Node* source, int picture,
                               Callback on_start = {}, OnStep on_step = {}, Callback on_end = {},
                               int tag = -1, bool highlight_at_start = true,
                               bool highlight_off_at_end = true);

    // --- Each with a picture and a target of its own
    float RefreshPropGetAni(int prop, int amount, Callback on_end = {}, Node* source = nullptr);
    float RefreshEnergyGetAni(int amount, Callback on_end = {}, Node* source = nullptr);
    float RefreshExpGetAni(int amount, Callback on_end = {}, Node* source = nullptr);
    float RefreshCostumeCouponElementGetAni(int amount, Callback on_end = {}, Node* source = nullptr);
    float RefreshComeoverDialGetAni(int amount, Callback on_end = {}, Node* source = nullptr);
    float RefreshAmazonGetAni(int amount, Callback on_end = {}, Node* source = nullptr);
    float ShowToolsGetAni(int amount, Callback on_end = {}, Node* source = nullptr);  // the chest just won

    // --- Spending: the node swells while its count runs down. False: nothing is shown; `on_end` has run.
    static bool RefreshLoseAni(int amount, Node* node, Callback on_start = {}, OnStepOf on_step = {},
                               Callback on_end = {});
    static bool RefreshGemLoseAni(int amount, Callback on_start = {}, OnStep on_step = {},
                                  Callback on_end = {});
    static bool RefreshCoinLoseAni(int amount, Callback on_start = {}, OnStep on_step = {},
                                   Callback on_end = {});
    // `current`: the count after the change. The sign of `change` doesn't matter.
    static bool RefreshItemLoseAni(int change, int current, Node* node, Callback on_start = {},
                                   std::function<void(int count)> on_shown = {}, Callback on_end = {});

    Node* GetRewardTips() const { return default_source_; }

protected:
    void BindFlights(Node* root);

private:
    struct Flight;

    float Fly(Flight flight);
    float FlyToNode(Flight flight, const Callback& on_start);
    void ShowCount(const Flight& flight);
    float FlyMoney(struct HudMoney money, int amount, Node* source, int picture, Callback on_start,
                   OnStep on_step, Callback on_end);

    Node *layer_ = nullptr, *default_source_ = nullptr;  // owned by the layout
};
