/*
 * Writes the remaining limit into the strip and switches a warning on and off as it gets low.
 * ShowLimit reads the level anew at each call and leaves it to Warn to act only when the state
 * flips. The warning's pulse and the blink of StartLevelLimitTips run on the same text, so ending
 * one ends the other.
 */
#include "Implementary/Screen/Play/Hud/HudLimit.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// The bounds themselves count as short: 3 guests or 15 seconds left already warn.
constexpr int kFewGuests = 3, kFewSeconds = 15;
constexpr Color kShortColor{144, 255, 84, 255};

}  // namespace

void HudLimit::BindLimit(Node* strip) {
    WidgetLookup::Bind(strip, {{"Node_limit", node_},
                               {"Node_limit/Image_icon", icon_},
                               {"Node_limit/Text_level_limit", text_},
                               {"Node_hard/Text_time", hard_text_}});
}

void HudLimit::ResetLimit() {
    // Warn returns early if no warning is up, so a blink has to be ended here on its own.
    EndLevelLimitTips();
    Warn(false, false);
    node_->SetVisible(!Level().IsHardLevel());
    icon_->Show();
    ViewImages::RefreshImageRes(icon_, Level().GetLevelLimitIconRes());
}

void HudLimit::ShowLimit() {
    const int left = Level().GetCurLevelLimitCount();
    if (Level().IsHardLevel()) {  // its counter runs up
        // With a limit of 60 and 45 left it shows 15.
        hard_text_->SetString(std::to_string(static_cast<int>(Level().GetLevelLimit() - left)));
        return;
    }
    text_->SetString(Level().GetLevelLimitStr());
    const bool timed = Level().GetLevelLimitType() == kLimitDuration;
    Warn(left <= (timed ? kFewSeconds : kFewGuests), timed);
}

void HudLimit::Warn(bool is_short, bool pulse) {
    // Without this exit, each frame's ShowLimit would start the animations once more.
    if (std::exchange(is_short_, is_short) == is_short) return;
    text_->SetTextColor(is_short ? kShortColor : kWhite);
    if (is_short) {
        Animations().RockNode(icon_, 4, true, 0.1f);
        if (pulse) Animations().ScaleNode(text_, 0.95f, 1.05f, 1, true, false);
    } else {
        icon_->StopAllActions();
        // Stopping the rocking leaves the icon at whatever angle it had.
        icon_->SetRotation(0);
        EndLevelLimitTips();
    }
}

void HudLimit::StartLevelLimitTips() {
    if (!std::exchange(blinks_, true)) Animations().FadeFromTo(text_, 255, 100, true, -1, 0.5f);
}

void HudLimit::EndLevelLimitTips() {
    blinks_ = false;
    text_->StopAllActions();
    text_->Show({1, 1}, 255);
}
