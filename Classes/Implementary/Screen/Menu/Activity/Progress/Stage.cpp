/*
 * Animates the lamps of event menus and lays out a bar of rewards from an event's state.
 * RewardTrack::Bind has to come first, because the other methods search below the track it stores.
 * Show can be called repeatedly: it places boxes, limits and marker anew, and rocks the boxes that
 * can be collected. ToggleTip then uses the box and the bubble of that same track.
 */
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"

#include <string>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

void ShineLamps(Node* stage) {
    constexpr float kTurnSecs = 0.5f;
    for (const int half : {0, 1}) {
        Node* lamps = Find(stage, "Image_lamps_" + std::to_string(half));
        if (!lamps) continue;
        // Without this, a second call would add another timer, and the two would undo each other's
        // turns.
        lamps->StopAllActions();
        // The halves start opposite and switch at the same interval, so one is lit while the other
        // is dark.
        lamps->SetVisible(half == 0);
        const auto turn = [lamps] { lamps->SetVisible(!lamps->Visible()); };
        lamps->Run(RepeatForever(Sequence({Wait(kTurnSecs), Call(turn)})));
    }
}

void RewardTrack::Bind(Node* track) {
    track_ = track;
    tip_ = Find(track, "Node_info");
}

Node* RewardTrack::box(int reward) const { return Find(track_, "Image_reward" + std::to_string(reward + 1)); }

void RewardTrack::Show(const ActivityInfo& event) const {
    auto* bar = Find<LoadingBar>(track_, "Image_progress/LoadingBar_progress");
    if (!bar) return;
    bar->SetPercent(event.GetProgressPercent());
    // The left edge of the bar's parent, whatever its anchor: x 200, width 300 and anchor 0.5 give
    // 50.
    const float left = bar->Parent()->Position().x - bar->Parent()->Size().x * bar->Parent()->Anchor().x;
    const float width = bar->Parent()->Size().x;
    const int stages = event.GetObjectiveSize();
    if (Node* marker = Find(track_, "Image_cur")) {
        marker->SetX(left + width * event.GetProgressRatio());
        ViewTexts::SetText(Find<Text>(marker, "Text_cur"), std::to_string(event.progress()));
    }
    for (int stage = 0; stage < 3; ++stage) {
        Node *box = this->box(stage), *limit = Find(track_, "Image_limit" + std::to_string(stage + 1));
        SetShown({box, limit}, stage < stages);
        if (!box || stage >= stages) continue;
        const bool is_taken = event.IsRewardGot(stage);
        // Places depend on the number of stages, not on their objectives: two stages on a width of
        // 300 stand 150 and 300 from the left edge.
        for (Node* node : {box, limit}) node->SetX(left + width * static_cast<float>(stage + 1) / stages);
        ViewTexts::SetText(Find<Text>(limit, "Text_limit"),
                           std::to_string(event.static_activity()->objective(stage)));
        SetShown(limit, !is_taken);
        SetShown(Find(box, "Image_flag"), is_taken);
        // Ends the rocking from an earlier call and straightens the box, which may have been
        // stopped while tilted.
        box->StopAllActions();
        box->SetRotation(0);
        if (event.IsProgressFulfilIndex(stage) && !is_taken) Animations().RockNode(box, 4, true, 0.1f);
    }
    SetShown(tip_, false);
}

void RewardTrack::ToggleTip(const ActivityInfo& event, int reward) const {
    TogglePrizeTip(tip_, box(reward), event.GetRewardInfo(reward));
}
