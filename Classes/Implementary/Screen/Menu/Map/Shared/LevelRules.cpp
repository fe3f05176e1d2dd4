/*
 * Fills a block of widgets with a grade's goal, limit and conditions, and makes each picture open
 * an explanation. The pictures share a single bubble, "Image_tips", which is moved and reworded at
 * every tap. Both entry points hide that bubble before drawing, or it would keep showing the words
 * of the previous level or grade.
 */
#include "Implementary/Screen/Menu/Map/Shared/LevelRules.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// The bubble stays over the block; its tail points at the picture.
void ShowTip(Node* block, const Node* icon, const std::string& words) {
    Node* bubble = Find(block, "Image_tips");
    if (!bubble) return;
    const float half = bubble->Size().x / 2, x = icon->Position().x;
    // In a block 400 wide, a bubble of 200 may have its middle from 100 to 300, so for a picture
    // at 380 it stops at 300. The inner max keeps the bounds in order when the bubble is wider
    // than the block, as std::clamp requires.
    bubble->SetX(std::clamp(x, half, std::max(half, block->Size().x - half)));
    // Measured from the bubble's left edge: in the same example 100 + 380 - 300 = 180, right below
    // the picture's middle.
    if (Node* tail = bubble->Child("Image_tail")) tail->SetX(half + x - bubble->Position().x);
    ViewTexts::SetText(Find<Text>(bubble, "Text_words"), words);
    bubble->Show();
}

// A null `res` hides the picture. The result is null only if the layout has no such picture.
ImageView* ShowIcon(Node* block, const std::string& name, const StaticRes* res, const std::string& tip) {
    ImageView* icon = Find<ImageView>(block, name);
    if (!icon) return nullptr;
    icon->SetVisible(res != nullptr);
    ViewImages::RefreshImageRes(icon, res);
    ClickListeners::AddTouchListener(
        icon, [=] { ShowTip(block, icon, tip); }, false, ClickListeners::kNoSound);
    return icon;
}

// Durations are in seconds: 125 gives 2 minutes, a colon and the formatted remainder 5. Other
// limits are plain numbers.
std::string LimitText(const LevelInfo& level, int grade) {
    const int limit = static_cast<int>(level.GetLimit(grade));
    if (!level.IsLimitDuration(grade)) return std::to_string(limit);
    return std::to_string(limit / 60) + ":" + Utils::toStringForTime00Int(limit % 60);
}

}  // namespace

void ShowLevelRules(Node* block, const LevelInfo& level, int grade) {
    HideRuleTips(block);
    ViewTexts::SetText(Find<Text>(block, "Text_words"), level.GetObjectiveTitleStr(grade));
    const std::string goal = level.GetObjectiveTips(grade);
    const ImageView* icon = ShowIcon(block, "Image_objective", level.GetObjectiveIconRes(grade), goal);
    // The hint is optional in the layout. A tap on it opens the goal's tip, still pointing at the
    // picture.
    if (auto* hint = WidgetLookup::GetChild<Text>(block, "Text_info_title", false); hint && icon)
        ClickListeners::AddTouchListener(
            hint, [=] { ShowTip(block, icon, goal); }, false, ClickListeners::kNoSound);
    ViewTexts::SetText(Find<Text>(block, "Text_objective"), level.GetObjectiveStr(grade));

    const bool has_rule = !level.IsNoCondition(grade);
    ImageView* limit =
        ShowIcon(block, "Image_limit", level.GetLimitIconRes(grade), level.GetLimitTips(grade));
    ViewTexts::SetText(Find<Text>(limit, "Text_limit"), LimitText(level, grade));
    // The limit moves to another place when no condition stands next to it.
    PlaceAt(limit, has_rule ? "Node_limit_with_rule" : "Node_limit_alone");
    ShowIcon(block, "Image_condition", has_rule ? level.GetConditionIconRes(grade) : nullptr,
             level.GetConditionTips(grade));
}

void ShowHardLevelRules(Node* block, const LevelInfo& level, int grade) {
    HideRuleTips(block);
    ViewTexts::SetText(Find<Text>(block, "Text_words"), level.GetObjectiveTitleStr(grade));
    for (int index = 0; index < 3; ++index)
        ShowIcon(block, "Image_condition" + std::to_string(index + 1),
                 level.GetConditionIconResForIndex(grade, index),
                 level.GetConditionTipsForIndex(grade, index));
    // Without a first condition, the grade's big picture takes the middle slot, replacing what the
    // loop put there.
    if (!level.GetConditionIconResForIndex(grade, 0))
        ShowIcon(block, "Image_condition2", level.GetConditionIconResBig(grade),
                 level.GetConditionTips(grade));
}

void HideRuleTips(Node* block) { HideAll(block, {"Image_tips"}); }
