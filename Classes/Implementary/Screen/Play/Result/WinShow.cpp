/*
 * Plays the entrance of a won level's board as a timeline. Play hides the parts and starts the
 * flash at once, then schedules four steps: board and title at 0.2 seconds, confetti and fanfare
 * at 0.3, title and cook at 0.8, the light at 1.1. Bind has to come first, as it finds the nodes
 * and notes the title's place.
 */
#include "Implementary/Screen/Play/Result/WinShow.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"

namespace {

constexpr int kConfetti = 80, kFlash = 81;
constexpr EAudioId kFanfare = 111;

}  // namespace

void WinShow::Bind(Widget* panel, int cook_ani) {
    panel_ = panel;
    cook_ani_ = cook_ani;
    WidgetLookup::Bind(panel, {{"panel_mask", mask_}, {"Image_bg", board_}});
    cook_ = ViewImages::RefreshNpcAni(Find(board_, "Node_npc"), nullptr, cook_ani);
    // Read before Play ever moves the title, so that each showing ends at the layout's own height.
    title_y_ = Find(board_, "Image_title")->Position().y;
}

void WinShow::Play() {
    Node *title = Find(board_, "Image_title"), *light = Find(board_, "Image_light");
    const auto at = [this](float secs, Callback step) {
        ViewDelays::DelayTimeFunc(secs, std::move(step), mask_);
    };
    // The pointers have different types, so the list's type is spelled out. The cook may be null
    // and is checked here and again in its step.
    for (Node* node : std::initializer_list<Node*>{board_, light, cook_})
        if (node) node->Hide();
    panel_->Show({1, 1}, 255);
    mask_->SetOpacity(0);
    mask_->Run(FadeIn(0.2f));
    EffectNodes::PlayEffectNode(panel_, kFlash, panel_->Size() / 2, 1);

    // The title starts in the board's middle and moves to its own place later.
    title->SetY(board_->Size().y / 2);
    at(0.2f, [=, this] {
        board_->Show({0.6f, 0.6f}, 255);
        board_->Run(ScaleTo(1, 0.25f, BackOut));
        Animations().UIRewardBtnEaseIn(title, 0);
    });
    at(0.3f, [this] {
        EffectNodes::PlayEffectNode(panel_, kConfetti, panel_->Size() / 2, 1);
        Sounds().PlayEffect(kFanfare);
    });
    at(0.8f, [=, this] {
        title->Run(Sequence({Together({MoveTo({title->Position().x, title_y_}, 0.25f), ScaleTo(1.2f, 0.25f)}),
                             Wait(0.2f), ScaleTo(1, 0.12f, SineIn)}));
        // The cook comes last in this step, so without one only its own part is skipped.
        if (!cook_) return;
        ViewImages::RefreshNpcAni(nullptr, cook_, cook_ani_);
        cook_->SetX(-800);
        cook_->Run(MoveTo({0, 0}, 0.5f, SineOut));
    });
    at(1.1f, [light] {
        // The light starts transparent. Fading in and turning are separate actions that run side
        // by side, one turn taking 8 seconds.
        light->Show({1.5f, 1.5f}, 0);
        light->Run(FadeIn(0.3f));
        light->Run(RepeatForever(RotateBy(360, 8)));
    });
}
