/*
 * Shared helpers for the parts of the home HUD, which clone layout templates, play a sparkle, set
 * red dots and report taps.
 */
#include "Implementary/Screen/Menu/Hud/HudPart.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Implementary/Screen/SpineTools.h"
#include "engine/widgets/Widget.h"

void HudPart::HandleFeaturFunEntranceHandle(EEntrance entrance) {
    Growth().Report(FeatureId::kHomeEntrance, {{ParamId::kEntrance, entrance}});
}

Ref<Widget> HudPart::Copy(const Widget* pattern, int tag) {
    if (!pattern) return {};
    const Ref<Node> copy = pattern->Clone();
    copy->SetTag(tag);
    // The template itself may stay hidden in the layout, and its copy still appears.
    copy->Show();
    return static_cast<Widget*>(copy.get());
}

void HudPart::Sparkle(Node* entry) {
    constexpr int kSparkle = 96;
    Node* holder = GetChild<Node>(entry, "Image_ani", false);
    if (!holder) return;
    // Clears what an earlier call left in the holder, so that repeated sparkles don't pile up.
    holder->RemoveAllChildren();
    SpineTools& figures = *SpineTools::SharedSpineTools();
    figures.PlayAnimation(figures.AddAnimation(kSparkle, holder, {}, true), kSparkle);
}

void HudPart::SetDot(const char* key, bool on) {
    RedDotMgr::GetInstance()->ResetRedDotState(key, on ? 1 : 0);
}
