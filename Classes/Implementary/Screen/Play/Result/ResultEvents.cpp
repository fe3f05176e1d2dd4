// The bars of events beside the result.
#include "Implementary/Screen/Play/Result/ResultEvents.h"

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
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

using namespace ActivityType;

// One event's panel.
struct EventPanel {
    explicit EventPanel(Node* node) : node(node) {
        WidgetLookup::Bind(node, {{"Image_icon", icon},
                                  {"Image_progress_bg/LoadingBar_progress", bar},
                                  {"Image_progress_bg/Text_progress", text}});
    }
    static float Percent(int value, int target) { return target > 0 ? 100.f * value / target : 0; }
    void Tell(int value, int target) const {
        ViewTexts::SetText(text, std::to_string(value) + "/" + std::to_string(target));
    }
    void Set(int value, int target) const {
        bar->SetPercent(Percent(value, target));
        Tell(value, target);
    }

    Node* node;
    ImageView* icon = nullptr;
    LoadingBar* bar = nullptr;
    Text* text = nullptr;
};

int NextObjective(const ActivityInfo& event, int progress, int beyond_all) {
    for (int objective : event.static_activity()->objectives())
        if (objective > progress) return objective;
    return beyond_all;
}

// Whether the level just won has added one to it.
bool HasCounted(const ActivityInfo& event) {
    const LevelInfo& level = *Level().level_info();
    const ChapterInfo* chapter = level.GetChapterInfo();
    if (event.Is({kLevels, kPondTreasure, kMotorBoatRace})) return Level().IsActivityLevel();
    if (event.Is(kTreasureChest)) return event.CanAddProgress() && level.key_got_this_play;
    return event.Is({kWinningStreak, kPerfectColoring}) && chapter->activity_level &&
           chapter == PlayerLists::GetChapterList()->GetCurProgressChapter();
}

// From the top.
std::vector<const ActivityInfo*> ShownEvents() {
    const ActivityList& list = *PlayerLists::GetActivityList();
    const LevelInfo& level = *Level().level_info();
    std::vector<const ActivityInfo*> shown;
    for (EActivityType kind : {kLevels, kPondTreasure, kMotorBoatRace, kWinningStreak, kTreasureChest,
                               kPerfectColoring, kFlowerMaster, kOvercomeDial}) {
        const ActivityInfo* event =
            kind == kFlowerMaster ? list.GetRunningFlowerMasterActivity() : list.GetProgressActivity(kind);
        if (!event) continue;
        if (kind == kPondTreasure && !(Level().IsActivityLevel() && event->IsPondTreasureMatched())) continue;
        if (kind == kMotorBoatRace && !(Level().IsActivityLevel() && event->IsMotorBoatRaceMatched()))
            continue;
        if (kind == kTreasureChest &&
            !(level.IsMainlineLevel() && level.IsLevelExsitKey(Level().GetCurLevelPlayProgressType())))
            continue;
        shown.push_back(event);
    }
    return shown;
}

// The flower's bar fills before the player's eyes, and the flower grows when a stage is complete.
void GrowFlower(const ActivityInfo& event, const EventPanel& panel, int before) {
    constexpr int kLastStage = 3, kStageEffect = 3486;
    const auto icon_of = [](int stage) { return 134018 + (stage >= 1 && stage <= kLastStage ? stage : 0); };
    const int now = event.progress(), target = NextObjective(event, now, event.GetLastObjective());
    const int stage = event.GetCurProgressRunningIndex(), old_stage = event.GetRewardIndexByProgess(before);
    ViewImages::RefreshImageResId(panel.icon, icon_of(before < now ? old_stage : stage));
    if (before >= now) return panel.Set(now, target);

    panel.Set(before, NextObjective(event, before, event.GetLastObjective()));
    const auto fill = [=] {
        ViewBars::RunLoadingBarTimer(panel.bar, EventPanel::Percent(now, target), 0.5f,
                                     [=] { panel.Tell(now, target); });
    };
    if (old_stage >= stage) return fill();
    ViewBars::RunLoadingBarTimer(panel.bar, 100, 0.3f, [=] {
        panel.Tell(now, target);
        panel.bar->SetPercent(stage == kLastStage ? 100 : 0);
        ViewImages::RefreshImageResId(panel.icon, icon_of(stage));
        Actions wobble;
        for (Vec2 scale : {Vec2{1.3f, 1}, Vec2{1, 1.3f}, Vec2{1.3f, 1}})
            wobble.insert(wobble.end(), {ScaleTo(scale, 0.15f), ScaleTo(1, 0.15f)});
        panel.icon->Run(Sequence(wobble));
        EffectNodes::PlayEffectNode(panel.node->Child("Node_ani"), kStageEffect, {});
        ViewDelays::DelayNextTickFunc(fill, panel.node);
    });
}

void RefreshActivityProgress(const ActivityInfo& event, const EventPanel& panel, int flower_before) {
    const int now = event.progress();
    ViewImages::RefreshImageRes(panel.icon, event.GetIconRes());
    if (event.Is(kFlowerMaster))
        GrowFlower(event, panel, flower_before);
    else if (event.Is(kMotorBoatRace))
        panel.Set(event.GetMotorBoatRaceCurStageProgress(now), event.GetMotorBoatRaceCurStageLevelNum());
    else
        panel.Set(now, NextObjective(event, now, now));
    ViewTexts::SetText(WidgetLookup::GetChild<Text>(panel.node, "Image_time/Text_time"),
                       event.GetCurLeftTimeStr());
    const bool reached = HasCounted(event) && NextObjective(event, now - 1, -1) == now;
    panel.bar->Parent()->Child("Image_reward")->SetVisible(reached);
}

}  // namespace

void ShowEventProgress(Node* board, int flower_before) {
    Node* column = board->Child("Panel_activity_btn_container");
    std::vector<Node*> shown;
    for (const ActivityInfo* event : ShownEvents()) {
        const Ref<Node> panel = column->Child("Image_activity")->Clone();
        column->AddChild(panel, 0, "Image_event");
        RefreshActivityProgress(*event, EventPanel(panel), flower_before);
        shown.push_back(panel);
    }
    if (const LevelsGiftInfo* gift = PlayerLists::GetLevelsGiftInfo(); gift->IsLevelGiftRunning()) {
        Node* node = shown.emplace_back(column->Child("Node_dynamic_gift"));
        ViewTexts::SetText(WidgetLookup::GetChild<Text>(node, "Image_num/Text_num"),
                           gift->GetLevelsGiftProgressStr());
        ViewImages::RefreshSpriteRes(node->ChildAs<Sprite>("Sprite_gift"), gift->GetGiftIcon());
    }

    // Downwards; more than four shrink, so that all stay on the screen.
    constexpr float kStep = 160, kRoom = 3 * kStep;
    const float scale = shown.size() > 4 ? kRoom / kStep / static_cast<float>(shown.size() - 1) : 1;
    float y = column->Size().y - 50;
    for (Node* node : shown) {
        node->SetY(std::exchange(y, y - kStep * scale));
        node->Show({scale, scale}, 255);
    }
}
