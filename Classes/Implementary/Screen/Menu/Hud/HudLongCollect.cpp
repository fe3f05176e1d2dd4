/*
 * Shows the current stage of a collecting event with its reward and the time left, and plays the
 * filling of the bar after a gain. Refresh sets up the resting view and starts the count-down.
 * RunGain first calls ShowBeforeGain to put the bar back to where it stood, fills it from there
 * and hands a completed stage to Pay; RewardStage does the arithmetic for both. While is_busy_ is
 * set, the end of the event doesn't hide the block, so it stays until a later refresh.
 */
#include "Implementary/Screen/Menu/Hud/HudLongCollect.h"

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

enum { kBarPicture = 2, kBackPicture = 3, kRewardBackPicture = 7 };  // places in the event's list of pictures
constexpr float kFillSecs = 0.6f;

ActivityInfo* Collecting() { return Events().GetProgressLongCollectActivity(); }

// The stage whose reward comes next.
struct RewardStage {
    // With objectives 10, 30 and 60, one reward got, progress 35 and a last gain of 10: index is
    // 1, begin 10 and size 20; now is 25 cut to 20, before is 15, and the stage is complete. With
    // all three rewards got, index stays at 2 and is_complete is false.
    explicit RewardStage(const ActivityInfo& activity) {
        const StaticActivity& row = *activity.static_activity();
        const int index = std::min(activity.reward_got_count(), activity.GetObjectiveSize() - 1);
        const int begin = index > 0 ? row.objective(index - 1) : 0;
        // At least 1, because RunGain divides by it.
        size = std::max(1, row.objective(index) - begin);
        now = std::clamp(activity.progress() - begin, 0, size);
        before = std::max(0, activity.progress() - activity.GetCurProgressAdd() - begin);
        is_complete = now == size && activity.reward_got_count() <= index;
        // An earlier gain had already filled this stage. If its reward is still due, the bar
        // starts from empty so that there is a fill to play; otherwise it stays full.
        if (before >= size) before = is_complete ? 0 : size;
    }

    int size, before, now;
    bool is_complete;  // and not paid yet
};

}  // namespace

HudLongCollect::HudLongCollect(HudParts& hud)
    : HudPart(hud), block_(GetChild<Node>(hud.root, "Node_long_collect_activity")) {
    button_ = GetChild<ImageView>(block_, "Image_progress");
    Bind(button_, {{"Image_icon", icon_},
                   {"Image_reward", reward_},
                   {"Image_rewardBg", reward_back_},
                   {"Text_time", time_},
                   {"Text_rewardNum", reward_count_},
                   {"Text_progress", progress_},
                   {"LoadingBar_progress", bar_}});
    SetShown(block_, false);
    // The event is looked up at the press, so the listener can't hold on to one that has ended
    // since the HUD was built.
    AddTouchListener(button_, [] {
        if (ActivityInfo* activity = Collecting())
            ActivityMenus::Open({.reason = ActivityReason::Entry, .activity = activity});
    });
}

Node* HudLongCollect::icon() const { return icon_; }

void HudLongCollect::SetEnabled(bool enabled) {
    if (button_) button_->SetEnabled(enabled);
}

void HudLongCollect::Refresh(ActivityInfo* activity) {
    if (!activity) activity = Collecting();
    if (!activity || !activity->IsRunning()) {
        if (!is_busy_) SetShown(block_, false);
        return;
    }
    SetEnabled(true);
    const bool is_new = !IsShown(block_);
    SetShown(block_, true);
    // A block that appears while the coins are already in has missed their slide, so it joins by
    // itself. is_new has to be read before SetShown for this.
    if (is_new && hud_.slides.IsIn(HudBlock::kCoin)) hud_.slides.Join(HudBlock::kLongCollect);
    SetText(time_, activity->GetCurLeftTimeStr());
    RunCountdown(time_, [this] { return RefreshTime(); });

    const StaticActivity& row = *activity->static_activity();
    RefreshImageResId(button_, row.get_activity_ui_res(kBackPicture));
    RefreshImageResId(icon_, row.icon_id());
    RefreshImageResId(reward_back_, row.get_activity_ui_res(kRewardBackPicture));
    RefreshBarResId(bar_, row.get_activity_ui_res(kBarPicture));
    // Progress beyond the last objective is cut to it, and the index is kept between 0 and the
    // last stage, so a finished event still asks for a stage that exists.
    const int reached =
        std::clamp(row.objective_pre_index(std::min(activity->progress(), activity->GetLastObjective())), 0,
                   std::max(0, activity->GetObjectiveSize() - 1));
    ShowReward(PlayerLists::GetRewardList()->reward(row.reward_id(reached)));
    ShowProgress(activity->GetCurStageCurProgress(), activity->GetCurStageProgess());
}

float HudLongCollect::RefreshTime() {
    // Looked up again at each tick instead of being captured by the count-down. The return value
    // is the wait until the next tick, or kCountdownOver to stop.
    ActivityInfo* activity = Collecting();
    if (!activity || !activity->IsRunning()) {
        if (!is_busy_) SetShown(block_, false);
        return kCountdownOver;
    }
    SetText(time_, activity->GetCurLeftTimeStr());
    return activity->GetActivityTimeUpdateDelta();
}

void HudLongCollect::ShowReward(const RewardInfo* reward) {
    if (!reward) return;
    // One picture has to stand for the whole reward: gems win over coins, and coins over the first
    // prop. If there is none of these, the former picture and count stay.
    if (reward->GetRewardGem() > 0) {
        RefreshImageRes(reward_, RewardInfo::GetGemIcon());
        SetText(reward_count_, reward->GetRewardGemStr());
    } else if (reward->GetRewardCoin() > 0) {
        RefreshImageRes(reward_, RewardInfo::GetCoinIcon());
        SetText(reward_count_, reward->GetRewardCoinStr());
    } else if (const FunctionPropInfo* prop = reward->GetRewardProp(0, false)) {
        const int count = reward->GetRewardPropNum(0, false);
        RefreshImageRes(reward_, prop->GetPropRes());
        SetText(reward_count_, prop->AmountStr(count));
    }
}

void HudLongCollect::ShowProgress(int count, int size) {
    SetText(progress_, std::to_string(count) + " / " + std::to_string(size));
    // 15 of 20 gives 75 percent. A count above the size stops at 100, and a size of 0 gives an
    // empty bar instead of a division by zero.
    if (bar_) bar_->SetPercent(size > 0 ? std::min(100.f, 100.f * count / size) : 0);
}

void HudLongCollect::ShowBeforeGain(ActivityInfo* activity) {
    if (!activity || !IsShown(button_)) return;
    const RewardStage stage(*activity);
    ShowProgress(stage.before, stage.size);
    ShowReward(activity->GetCurRewardInfoExt());
}

void HudLongCollect::RunGain(ActivityInfo* activity, Callback done) {
    // Callers wait for `done`, so it runs at once when there is no bar to animate.
    if (!activity || !IsShown(button_) || !bar_) return Run(done);
    ShowBeforeGain(activity);
    const RewardStage stage(*activity);
    const auto count_up = [this, stage](float) {
        // The count is worked back from the bar's percentage and cut to a whole number. The small
        // addition makes up for rounding: 14.9999 shows as 15, not 14.
        const int count = static_cast<int>(bar_->Percent() * stage.size / 100 + 0.001f);
        SetText(progress_, std::to_string(count) + " / " + std::to_string(stage.size));
    };
    // The stage is captured as a copy, so the final count matches the fill even if progress
    // changes meanwhile. The event is held weakly: if it's gone on arrival, `done` runs without a
    // payout.
    const auto arrive = [this, stage, activity = Weak<ActivityInfo>(activity), done = std::move(done)] {
        ShowProgress(stage.now, stage.size);
        if (activity && stage.is_complete) return Pay(*activity.get(), done);
        Run(done);
    };
    ViewBars::RunLoadingBarTimer(bar_, 100.f * stage.now / stage.size, kFillSecs, arrive, count_up);
}

void HudLongCollect::Pay(ActivityInfo& activity, const Callback& done) {
    GrowthParamIndexPackage sources;
    activity.GetGrowthParamIndexPackage(sources);
    // Runs when the payout is done. The HUD may be gone by then, so its counter and energy
    // displays are touched only through the weak pointer, while `done` runs either way.
    const auto landed = [done, self = Weak<HudLongCollect>(this)] {
        if (self) {
            self->hud_.slides.CountRewardFlight(-1);
            self->hud_.energy.Refresh();
            self->hud_.activity_energy.Refresh();
        }
        Run(done);
    };
    // Paired with the -1 in `landed`. It's counted before PayReward is called, so the count can't
    // drop below its start if `landed` runs during that call.
    hud_.slides.CountRewardFlight(1);
    Economy().PayReward({.goods = Goods(activity.GetCurRewardInfoExt(), Goods::OfLastCity),
                         .sources = sources,
                         .context = activity.GetActivityID(),
                         .way = Payout::AtOnce,
                         .from = reward_,
                         .exit_delay = -1,
                         .mark = [event = Ref(&activity)] { event->GetReward(); },
                         .done = landed});
}
