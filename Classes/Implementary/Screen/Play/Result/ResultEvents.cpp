// The bars that show the progress of events beside a level's result.
#include "Implementary/Screen/Play/Result/ResultEvents.h"

#include <algorithm>
#include <map>

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

// One event's panel.
struct EventPanel {
    // Looks the widgets up once and keeps plain pointers. A panel can thus be copied into delayed
    // steps, as Grow does, but the copies are valid only as long as the node lives.
    explicit EventPanel(Node* node) : node(node) {
        WidgetLookup::Bind(node, {{"Image_icon", icon},
                                  {"Image_progress_bg/LoadingBar_progress", bar},
                                  {"Image_progress_bg/Text_progress", text}});
    }
    // Writes the number alone, while Set moves the bar as well. Grow needs them apart, since its
    // number changes only when the bar has finished running.
    void Tell(const EventStanding& standing) const { ViewTexts::SetText(text, standing.Text()); }
    void Set(const EventStanding& standing) const {
        bar->SetPercent(standing.Percent());
        Tell(standing);
    }

    Node* node;
    ImageView* icon = nullptr;
    LoadingBar* bar = nullptr;
    Text* text = nullptr;
};

// Sorted by place, from the top.
std::vector<const ActivityInfo*> ShownEvents() {
    // The map's key is the place, so iterating over it gives the order from the top. Kinds with a
    // place of 0 or less are left out, and of two kinds with the same place the later one replaces
    // the earlier.
    std::map<int, const ActivityInfo*> shown;
    for (const ActivityKind& kind : ActivityKind::All())
        if (kind.result > 0 && EventRules::Of(kind.type).IsBesideResult())
            shown[kind.result] = EventRules::Of(kind.type).ShownEvent();
    std::vector<const ActivityInfo*> events;
    for (const auto& [place, event] : shown) events.push_back(event);
    return events;
}

// The bar fills before the player's eyes, and the picture grows when a stage is complete.
void Grow(const ActivityInfo& event, const EventPanel& panel, int before) {
    constexpr int kStageEffect = 3486;
    const int now = event.progress();
    const EventStanding standing = event.Standing();
    // The event already holds the new count, so the old stage has to be worked out from `before`.
    const int stage = event.GetCurProgressRunningIndex(), old_stage = event.GetRewardIndexByProgess(before);
    const EventRules& rules = EventRules::Of(event.GetActivityType());
    // The picture starts at the old count, unless the count has fallen: before 7 and now 3 gives
    // the picture for 3, which then stays.
    ViewImages::RefreshImageResId(panel.icon, rules.PictureAt(event, std::min(before, now)));
    // Without growth the final standing is shown at once and nothing is animated.
    if (before >= now) return panel.Set(standing);

    panel.Set(event.Standing(before));
    // Runs the bar from wherever it stands to the final percentage. It serves both paths: directly
    // within a stage, or as the second half after a completed one.
    const auto fill = [=] {
        ViewBars::RunLoadingBarTimer(panel.bar, standing.Percent(), 0.5f, [=] { panel.Tell(standing); });
    };
    // Within one stage a single run is enough. When a stage is completed, the bar first runs to
    // 100 in 0.3 seconds, drops to 0, and then fills to the percentage in the new stage.
    if (old_stage >= stage) return fill();
    // An index equal to the number of objectives means that no stage is left, so the bar stays at
    // 100 instead of being emptied.
    const bool is_last = stage == event.GetObjectiveSize();
    const int picture = rules.PictureAt(event, now);
    ViewBars::RunLoadingBarTimer(panel.bar, 100, 0.3f, [=] {
        panel.Tell(standing);
        panel.bar->SetPercent(is_last ? 100 : 0);
        ViewImages::RefreshImageResId(panel.icon, picture);
        Actions wobble;
        // Stretches the icon wide, tall and wide again, returning to its normal size each time:
        // six steps of 0.15 seconds, 0.9 in all.
        for (Vec2 scale : {Vec2{1.3f, 1}, Vec2{1, 1.3f}, Vec2{1.3f, 1}})
            wobble.insert(wobble.end(), {ScaleTo(scale, 0.15f), ScaleTo(1, 0.15f)});
        panel.icon->Run(Sequence(wobble));
        EffectNodes::PlayEffectNode(Find(panel.node, "Node_ani"), kStageEffect, {});
        // The second fill waits for the next tick, so that the callback of the bar's first run has
        // returned before another run starts on the same bar.
        ViewDelays::DelayNextTickFunc(fill, panel.node);
    });
}

void RefreshActivityProgress(const ActivityInfo& event, const EventPanel& panel, int flower_before) {
    const EventRules& rules = EventRules::Of(event.GetActivityType());
    // A picture id other than 0 for the current count marks an event that grows. Only such an
    // event uses `flower_before`; the others are set straight to their standing.
    const bool grows = rules.PictureAt(event, event.progress()) != 0;
    // Grow replaces this icon with the picture for the count, so it must come first.
    ViewImages::RefreshImageRes(panel.icon, event.GetIconRes());
    if (grows)
        Grow(event, panel, flower_before);
    else
        panel.Set(event.Standing());
    ViewTexts::SetText(WidgetLookup::GetChild<Text>(panel.node, "Image_time/Text_time"),
                       event.GetCurLeftTimeStr());
    // The reward mark needs the count to hit an objective exactly; -1 stands for no match. Growing
    // events never show it, as they celebrate a stage in Grow.
    const bool reached = !grows && rules.CountsLevel() &&
                         event.static_activity()->objective_index_equal(event.progress()) != -1;
    Find(panel.bar->Parent(), "Image_reward")->SetVisible(reached);
}

}  // namespace

void ShowEventProgress(Node* board, int flower_before) {
    Node* column = Find(board, "Panel_activity_btn_container");
    std::vector<Node*> shown;
    for (const ActivityInfo* event : ShownEvents()) {
        const Ref<Node> panel = Find(column, "Image_activity")->Clone();
        // The clone gets a name of its own, so that the next lookup of "Image_activity" still
        // finds the pattern.
        column->AddChild(panel, 0, "Image_event");
        RefreshActivityProgress(*event, EventPanel(panel), flower_before);
        shown.push_back(panel);
    }
    // The gift's node is already in the column and isn't cloned. Added last, it takes the lowest
    // place.
    if (const LevelsGiftInfo* gift = PlayerLists::GetLevelsGiftInfo(); gift->IsLevelGiftRunning()) {
        Node* node = shown.emplace_back(Find(column, "Node_dynamic_gift"));
        ViewTexts::SetText(WidgetLookup::GetChild<Text>(node, "Image_num/Text_num"),
                           gift->GetLevelsGiftProgressStr());
        ViewImages::RefreshSpriteRes(Find<Sprite>(node, "Sprite_gift"), gift->GetGiftIcon());
    }

    // Places the panels from the top down; more than four are shrunk, so that all stay on the screen.
    constexpr float kStep = 160, kRoom = 3 * kStep;
    // Five panels get the scale 3 / 4 = 0.75, so their steps are 120 and the four gaps make 480,
    // the same height as the three gaps between four panels of full size.
    const float scale = shown.size() > 4 ? kRoom / kStep / static_cast<float>(shown.size() - 1) : 1;
    float y = column->Size().y - 50;
    for (Node* node : shown) {
        // Uses the current height and moves `y` on to the next panel's in one go.
        node->SetY(std::exchange(y, y - kStep * scale));
        node->Show({scale, scale}, 255);
    }
}
