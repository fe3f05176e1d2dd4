/*
 * Adds up a won level's coins on the screen. Begin resets everything to the plain turnover;
 * ShowBonuses and ShowDoubling then add lines and hand them to FlyIn, which lets coins fly to the
 * total and later starts the count. The count moves `shown_` towards `target_` in steps, each one
 * scheduling the next. Bind comes first, and Begin before any bonus, because the lines and the
 * total build on what it sets.
 */
#include "Implementary/Screen/Play/Result/ResultSums.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float kCountInterval = 0.05f, kLineHeight = 36, kLinesMiddle = 149;
constexpr EAudioId kCountSound = 10, kCountedSound = 124;

}  // namespace

void ResultSums::Bind(Node* panel) {
    panel_ = panel;
    WidgetLookup::Bind(panel, {{"Image_total", total_}, {"Image_total/Text_value", value_}});
}

void ResultSums::Begin() {
    // All lines are hidden before the list is cleared, so those of an earlier level don't stay
    // visible.
    for (const char* name : {"Text_orders", "Text_combo", "Text_prop", "Text_double"})
        Find(panel_, name)->Hide();
    lines_.clear();
    value_->StopAllActions();
    // Shown and target start out equal, so there is nothing to count until a bonus raises the
    // target.
    value_->SetString(std::to_string(shown_ = target_ = Level().NativeTurnover()));
    ViewImages::RefreshImageRes(Find<ImageView>(total_, "Image_icon"), Level().GetLevelCoinRes());
    // Where combos are the objective, only they earn coins.
    AddLine(Level().IsLevelObjectiveCombo() ? "Text_combo" : "Text_orders", shown_)->Show();
    panel_->Hide();
    ViewDelays::DelayTimeFunc(
        1,
        [this] {
            Animations().FadeInNode(panel_, true, 0.2f, {}, false);
            panel_->Show();
        },
        total_);
}

// Keeps the lines together, in the middle of their room.
Node* ResultSums::AddLine(const char* name, int coins) {
    Node* added = lines_.emplace_back(Find(panel_, name));
    // The first line is the base sum and has no sign; every later one is a bonus and gets a plus.
    const bool is_bonus = lines_.size() > 1;
    ViewTexts::SetText(Find<Text>(added, "Text_num"), (is_bonus ? "+" : "") + std::to_string(coins));
    ViewImages::RefreshImageRes(Find<ImageView>(added, "Image_coin"), Level().GetLevelCoinRes());
    // The place of the top line. One line stands at 149; three stand at 185, 149 and 113, so their
    // middle stays at 149.
    Vec2 place{panel_->Size().x / 2, kLinesMiddle + kLineHeight * static_cast<float>(lines_.size() - 1) / 2};
    // A visible line at rest glides to its new place. One that is hidden or still moving is put
    // there directly, and its opacity is restored, since a fade stopped halfway would leave it
    // pale.
    for (Node* line : lines_) {
        if (line->Visible() && line->RunningActions() == 0)
            line->Run(MoveTo(place, 0.2f, SineOut));
        else
            line->StopAllActions(), line->SetPosition(place), line->SetOpacity(255);
        place.y -= kLineHeight;
    }
    return added;
}

void ResultSums::ShowBonuses() {
    const int combos = Level().GetComboReward(), doubled = Level().GetPropReward();
    std::vector<Node*> bonuses;
    if (combos > 0) bonuses.push_back(AddLine("Text_combo", combos));
    if (doubled > 0) bonuses.push_back(AddLine("Text_prop", doubled));
    // With a combo line the coins set off 0.3 seconds later, which is also the gap between two
    // lines appearing.
    FlyIn(bonuses, combos + doubled, combos > 0 ? 1.3f : 1);
}

void ResultSums::ShowDoubling(int coins) {
    // Sharing after a video adds the coins once more, on the same line.
    Node* line = Find(panel_, "Text_double");
    // A line that is already there is taken out and added again with twice the sum, while the
    // total rises only by the new part. For 50 coins the line says +50, then +100, and the total
    // gains 50 each time.
    const bool again = std::erase(lines_, line) > 0;
    FlyIn({AddLine("Text_double", again ? 2 * coins : coins)}, coins, 1.5f);
}

// The lines appear 0.3 seconds apart, but their coins all set off together at delay + 0.5. They
// arrive 0.2 seconds later, well before the total begins to count at delay + 1.2.
void ResultSums::FlyIn(const std::vector<Node*>& lines, int coins, float delay) {
    if (coins <= 0) return;
    Node* sum_icon = Find(total_, "Image_icon");
    float wait = 0.5f;
    for (Node* line : lines) {
        line->Show();
        Animations().FadeInMoveNode(line, {-40, 0}, 0.2f, {}, std::exchange(wait, wait + 0.3f));
        // A clone flies and removes itself, so the line keeps its own coin.
        const Ref<Node> coin = Find(line, "Image_coin")->Clone();
        coin->Hide();
        line->AddChild(coin);
        const auto fly = [=] {
            // The coin is a child of the line, so the target is converted into the line's
            // coordinates. This happens at take-off, because the line may have moved since it was
            // added.
            coin->Run(
                Sequence({Appear(), MoveTo(line->FromWorld(sum_icon->AnchorToWorld()), 0.2f), RemoveSelf()}));
            sum_icon->Run(Sequence({Wait(0.2f), ScaleTo(2, 0.2f, SineIn), ScaleTo(1.7f, 0.2f, SineOut)}));
        };
        ViewDelays::DelayTimeFunc(delay + 0.5f, fly, total_);
    }
    ViewDelays::DelayTimeFunc(
        delay + 1.2f, [this, coins] { playTurnoverChangeAction(coins); }, total_);
}

// Raises the target rather than the shown number, so a call during a running count continues from
// where that count stands. Whatever runs on `value_` is stopped before the new count starts, and
// an earlier Skip no longer applies.
void ResultSums::playTurnoverChangeAction(int coins) {
    target_ += coins;
    skips_ = false;
    value_->StopAllActions();
    CountIncome();
}

void ResultSums::CountIncome() {
    // A step is a twentieth of the target but at least 5: a target of 1000 goes up by 50, one of
    // 40 by 5 instead of 2.
    shown_ += std::max(5, static_cast<int>(static_cast<float>(target_) * kCountInterval));
    // Landing exactly on the target doesn't end the count yet. The next step goes past it, is set
    // back to the target and plays the closing sound.
    const bool ends = shown_ > target_ || skips_;
    if (ends) shown_ = target_;
    value_->SetString(std::to_string(shown_));
    Sounds().PlayEffect(ends ? kCountedSound : kCountSound);
    if (!ends)
        ViewDelays::DelayTimeFunc(
            kCountInterval, [this] { CountIncome(); }, value_);
}
