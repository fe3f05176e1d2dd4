/*
 * Draws a group of levels as a row of dishes, with a pin on the current one and the gift beside
 * it. Show builds the row and keeps the play in `play_`, which WalkTo and its steps rely on, so it
 * must come first. WalkTo schedules one Pass per level and a final Arrive as delayed actions on
 * the strip. Show stops the strip's actions, so a walk from an earlier opening can't touch the new
 * dishes.
 */
#include "Implementary/Screen/Play/Party/PartyStrip.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

Node* PartyStrip::Dish(int level) const { return Find(strip_, "Node_levels")->ChildByTag(level); }

void PartyStrip::Show(const PartyPlay& play) {
    constexpr float kLargest = 1.16f, kRoom = 1.1f;  // a dish's largest scale, and its room in dish widths
    play_ = play;
    strip_->StopAllActions();  // an earlier opening may have left some running
    Node *row = Find(strip_, "Node_levels"), *pattern = Find(strip_, "Panel_template"),
         *pin = Find(strip_, "Image_cur");
    row->RemoveAllChildren();
    // An empty group counts as one here, which avoids a division by zero.
    const float step = row->Size().x / static_cast<float>(std::max(play.size, 1));
    for (int place = 0; place < play.size; ++place) {
        const int level = play.first + place;
        const Ref<Node> dish = pattern->Clone();
        dish->Show();
        // The tag is the level's index in the chapter, not its place in the row; Dish finds it by
        // that.
        dish->SetTag(level);
        // Example with a row 600 wide and a pattern 100 wide: five dishes get 120 each and a scale
        // of 120 / 110 = 1.09, while three get 200 each and are held at 1.16.
        dish->SetScale(std::min(kLargest, step / (pattern->Size().x * kRoom)));
        // The half step centres a dish in its share: with steps of 120 they stand at 60, 180 and
        // so on.
        dish->SetPosition({step * (static_cast<float>(place) + 0.5f), row->Size().y / 2});
        row->AddChild(dish);
        if (const LevelInfo* info = play.chapter->GetLevel(level))
            ShowPartyDish(dish.get(), *play.party, *info,
                          level < play.level    ? PartyDish::Eaten
                          : level == play.level ? PartyDish::Served
                                                : PartyDish::Covered,
                          false);
    }
    ViewImages::RefreshImageRes(Find<ImageView>(strip_, "Image_icon"), play.party->GetIconRes());
    pin->StopAllActions();
    // Pass fades the pin out when a group is finished, so it has to be brought back.
    pin->Show({1, 1}, 255);
    if (const Node* dish = Dish(play.level)) pin->SetX(MiddleOf(dish, strip_).x);
    ShowGift();
}

void PartyStrip::ShowGift() {
    constexpr float kTurnSecs = 5;
    Node* light = Find(strip_, "Image_gift_light");
    auto* gift = Find<ImageView>(strip_, "Image_gift");
    ShowPartyBox(gift, *play_.party, play_.group);
    if (play_.IsInBranch()) {
        // Replaces the picture that ShowPartyBox has just set, so it must come after it.
        ViewImages::RefreshImageRes(gift, play_.party->GetBranchRewardBoxRes());
        gift->SetOpacity(255);
    }
    // Lit on the last level before the gift: a group with `first` 5 and `size` 5 lights up at
    // level 9, as 10 == 10.
    light->SetVisible(play_.level + 1 == play_.first + play_.size);
    Animations().NodeRotate(light, kTurnSecs);
    ClickListeners::AddTouchListener(gift, [=, this] { TogglePrizeTip(tip_, gift, play_.Gift()); });
}

float PartyStrip::WalkTo(int level, float after_secs) {
    constexpr float kBeforeWin = 0.5f, kBeforeLoss = 0.2f, kStep = 0.5f;
    const int from = play_.level, way = from < level ? 1 : -1;
    if (from == level) return after_secs;
    float at = after_secs + (way > 0 ? kBeforeWin : kBeforeLoss);
    for (int passed = from; passed != level; passed += way, at += kStep)
        Animations().DelayTimeFunc(strip_, at, [=, this] { Pass(passed, passed + way, way > 0); });
    Animations().DelayTimeFunc(strip_, at, [=, this] { Arrive(level, way > 0); });
    return at;
}

// The tick pops on a won dish; a lost one is covered again.
void PartyStrip::Pass(int level, int next, bool forward) {
    constexpr float kHop = 40, kHopSecs = 0.4f, kFadeSecs = 0.2f, kPop = 1.6f;
    Node *dish = Dish(level), *pin = Find(strip_, "Image_cur");
    const LevelInfo* info = play_.chapter->GetLevel(level);
    if (dish && info) {
        ShowPartyDish(dish, *play_.party, *info, forward ? PartyDish::Eaten : PartyDish::Covered, false);
        Node* sign = Find(dish, forward ? "Image_pass" : "Image_icon/Image_frame");
        Animations().EaseBackOutScaleTo(sign, kPop, 1, 0, kFadeSecs);
    }
    // The hop of 0.4 seconds ends before the next Pass, 0.5 after this one. After the last level
    // of a group there is no next dish, so the pin fades out.
    if (const Node* target = Dish(next))
        pin->Run(JumpTo({MiddleOf(target, strip_).x, pin->Position().y}, kHop, 1, kHopSecs));
    else
        Animations().FadeOutNode(pin, kFadeSecs, {}, true, 0, true);
}

// Pass handles the dishes left behind, and this one the dish where the walk ends. Going back from
// 7 to 5, dishes 7 and 6 are covered while 5 is served again, without a cover to lift.
void PartyStrip::Arrive(int level, bool forward) {
    Node* dish = Dish(level);
    const LevelInfo* info = play_.chapter->GetLevel(level);
    if (!dish || !info) return;  // `level` belongs to the next group, which has a strip of its own
    ShowPartyDish(dish, *play_.party, *info, PartyDish::Served, false);
    if (forward) LiftPartyCover(dish);
}
