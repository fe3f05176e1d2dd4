/*
 * Runs a load as a chain of delayed calls. Open waits for the transition, LoadScreen fetches the
 * list of work, and LoadingEachFrame calls Step for one piece and books itself again until the
 * list is done; GoToTarget then opens the screen. Each Open that loads raises run_, and the calls
 * of the chain carry the number they began with, so those of an older load stop at their next
 * check. work_ holds the position in the list and the counts for the bar. A native ad can share
 * the view, and the loading node moves to make room for it.
 */
#include "Implementary/Screen/Loading/LoadingView.h"

#include "Core/Common.h"
#include "Core/FitResolution.h"
#include "Core/GameAudioManager.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/QNProfiler.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"
#include "Implementary/Data/Dynamic/System/Social/ResOperateList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Loading/LoadResource.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(LoadingView)

namespace {

enum : EStringId { kFirstTip = 21000, kLastTip = 21004 };
constexpr int kHost = 20278, kHostInChina = 20279;
const char kSample[] = "GameLoad", kTrace[] = "LOADING";
constexpr int kEntriesBetweenProgress = 5;
constexpr float kPauseForProgress = 0.01f, kSecsBeforeWork = 0.2f, kSecsBeforeTarget = 0.2f;
constexpr int kLoadingStep = 16, kFirstLoadStep = 2, kFirstLoadToLevelStep = 3;

}  // namespace

void LoadingView::InitView(Node* root) {
    bg_ = GetChild<ImageView>(root, "Image_bg");
    ad_ = GetChild<Node>(root, "Panel_ad");
    if (ad_) ad_->Hide();  // it only marks the ad's place
    Node* node = loading_ = GetChild<Node>(root, "Node_loading");
    Node* frame = GetChild<ImageView>(node, "Image_bar");
    bar_ = GetChild<LoadingBar>(frame, "LoadingBar_loading");
    tips_ = GetChild<Text>(node, "Text_tips");
    icon_frame_ = GetChild<ImageView>(node, "Image_loading_bg");
    icon_ = GetChild<ImageView>(icon_frame_, "Image_loading_icon");
    Common::SharedFitResolution()->FitBackdrop(bg_);
}

void LoadingView::RefreshDataOnScreenSizeChanged(Vec2) { Common::SharedFitResolution()->FitBackdrop(bg_); }

void LoadingView::RefreshTexts() { SetText(tips_, ""); }

void LoadingView::RefreshData() {
    if (bar_) bar_->SetPercent(0);
    RefreshNpcImg(icon_, kHost, kHostInChina);
    // Shows the background before the fade begins.
    ShowBackground(RuntimeInfo::SharedRuntimeInfo()->show_loading_);
    PlayIntro();
}

void LoadingView::PlayIntro() {
    if (!icon_ || !icon_frame_) return;
    icon_frame_->Show();
    icon_->Show();
    // A replay has to drop the running actions first, or two would move the same node. Frame and
    // icon both take 0.2 + 3 * 0.15 + 0.1 = 0.75 seconds and end at scale 1 and angle 0.
    icon_frame_->StopAllActions();
    icon_->StopAllActions();
    icon_frame_->Run(Sequence({Wait(0.2f), ScaleTo(1.07f, 0.15f, CircleOut), ScaleTo(0.95f, 0.15f, CircleOut),
                               ScaleTo(1.03f, 0.15f, CircleOut), ScaleTo(1, 0.1f, CircleOut)}));
    icon_->Run(Sequence({Wait(0.2f), RotateTo(3, 0.15f, CircleOut), RotateTo(-2, 0.15f, CircleOut),
                         RotateTo(1, 0.15f, CircleOut), RotateTo(0, 0.1f, CircleOut)}));
}

void LoadingView::ShowBackground(bool shown) {
    if (bg_) bg_->SetVisible(shown);
}

void LoadingView::Open() {
    RuntimeInfo* runtime = RuntimeInfo::SharedRuntimeInfo();
    ShowBackground(runtime->show_loading_);
    if (runtime->show_loading_) {
        RefreshLoadingTipsContent();
        const int run = ++run_;
        DelayTimeFunc(
            Screens().transition_secs(),
            [this, run] {
                // Another load may have begun during the transition; its own call then does the
                // work.
                if (run != run_) return;
                LoadScreen();
                RuntimeInfo::SharedRuntimeInfo()->show_loading_ = false;
            },
            editor_root());
        Common::SharedAudio()->StopAll();
    }
    User().StepCurGameProgress(kLoadingStep);
}

void LoadingView::Close() { ShowBackground(false); }

// Shows a random tip about a booster. If none has tip pictures, the tip may also be about the kitchen.
void LoadingView::RefreshLoadingTipsContent() {
    std::vector<const FunctionProp*> props;
    FunctionPropTbl::SharedFunctionPropTbl()->GetFunctionPropsForTipsRes(props);
    std::vector<EStringId> tips;
    for (const FunctionProp* prop : props) tips.push_back(prop->tips_id());
    if (tips.empty()) {
        for (EStringId id = kFirstTip; id <= kLastTip; ++id) tips.push_back(id);
        // Open picks the tip before LoadScreen starts the game's data, so at the first load the
        // player's list may not be ready to ask.
        if (User().is_game_initialized_)
            for (EStringId id : PlayerLists::GetFunctionPropList()->GetUnlockPropsTipsIds())
                tips.push_back(id);
    }
    // The list can't be empty here: the five ids from 21000 to 21004 are there even if no booster
    // has a picture.
    const EStringId tip = tips[Random::Get().Int(0, static_cast<int>(tips.size()) - 1)];
    if (tip != 0) SetText(tips_, tip);
    if (Common::SharedChannel()->IsWin32GooglePlayChannel())
        SetText(tips_, "CHANGING DEVICES TO PLAY WILL CAUSE THE LOSS OF GAME PROGRESS.");
}

// Runs at the first load after the title.
void LoadingView::StartGameData() {
    User().InitializeGame();
    User().GameBegin();
    RuntimeInfo::SharedRuntimeInfo()->CollectGameStart(false);
    PlayerLists::GetResOperateList()->Process();
    User().StepCurGameProgress(kFirstLoadStep);
    if (Screens().IsCurLoadingGamePlayScreen()) User().StepCurGameProgress(kFirstLoadToLevelStep);
    OperationRewards().PreGetNewRewards();
}

void LoadingView::LoadScreen() {
    HandleNativeAdLoading();
    QNProfiler::SharedProfiler()->BeginSample(kSample);
    Common::SharedPlatform()->PerformanceAnalyticInit(kTrace);
    Common::SharedPlatform()->PerformanceAnalyticStart(kTrace);
    const bool to_map = Screens().GetLoadingScreenId() == EGameScreenID_GameMap;
    if (Screens().TakeFirstLoad()) {
        StartGameData();
    } else if (to_map) {
        Common::SharedRecord()->CheckRecordCacheWrite();
        OperationRewards().PreGetNewRewards();
    }

    work_ = {.list = Screens().GetScreenLoadMsgs()};
    // The total must count the entries inside lists one by one, as `steps` does, or the bar would
    // be off.
    work_.total = ScreenManager::GetScreenLoadMsgsTotalNum(work_.list);
    DelayTimeFunc(
        kSecsBeforeWork, [this, run = run_] { LoadingEachFrame(run); }, editor_root());
    // Ads start at 0.4 seconds, 0.2 after the first piece, and so while a longer load still runs.
    // This call doesn't check run_.
    DelayTimeFunc(2 * kSecsBeforeWork, [to_map] {
        User().LoadAds();
        if (to_map) RuntimeInfo::SharedRuntimeInfo()->AihelpInit(false);
    });
}

void LoadingView::LoadingEachFrame(int run) {
    if (run != run_) return;
    // An empty list comes here at the first call, so the screen still opens.
    if (work_.Done()) {
        ShowProgress();
        // The flag has to be cleared before the call, which reads it to decide between showing and
        // hiding.
        if (std::exchange(Screens().shows_native_ad_, false)) HandleNativeAdLoading();  // hides the ad
        Common::SharedPlatform()->PerformanceAnalyticEnd(kTrace);
        Logger::Dev(LogTag::kLoadingView, "%d steps in %.3f s", work_.steps,
                    QNProfiler::SharedProfiler()->EndSample(kSample)->total());
        DelayTimeFunc(
            kSecsBeforeTarget,
            [this, run] {
                if (run == run_) GoToTarget();
            },
            editor_root());
        return;
    }
    Step();
    // After entries 0 to 4, `next` is 5 and the bar is redrawn, with 0.01 seconds to show it;
    // otherwise the delay is 0. Inside a list `next` stands still, so a list at index 5 pauses
    // after every piece but its last.
    const bool pause = work_.next % kEntriesBetweenProgress == 0;
    if (pause) ShowProgress();
    DelayTimeFunc(
        pause ? kPauseForProgress : 0, [this, run] { LoadingEachFrame(run); }, editor_root());
}

void LoadingView::Step() {
    const LoadingMsg& entry = work_.list[work_.next];
    ++work_.steps;
    const double start = Clock::Get().Steady();
    const bool has_more = LoadResource(*entry.res, entry.is_load, work_.next_sub);
    Logger::Dev(LogTag::kLoadingView, "%.3f s for %s %s", Clock::Get().Steady() - start,
                entry.res->res_type_name(), entry.res->file().c_str());
    // A list of 3 takes three calls: `steps` grows by 3, `next_sub` goes 0, 1, 2, and `next` moves
    // on by 1 after the last.
    if (has_more) {
        ++work_.next_sub;
        return;
    }
    if (entry.is_load)
        Common::SharedPlatform()->PerformanceAnalyticStep(kTrace, entry.res->res_type_name(),
                                                          entry.res->id());
    // Has to be back at 0, or a list that follows would start in its middle.
    work_.next_sub = 0;
    ++work_.next;
}

void LoadingView::ShowProgress() {
    // Finished work shows 100 even if the counts differ, and a total of 0 never divides. Otherwise
    // 30 steps of 120 give 25; the 100.f keeps the division from being one of integers.
    const bool whole = work_.Done() || work_.total == 0;
    if (bar_) bar_->SetPercent(whole ? 100 : 100.f * work_.steps / work_.total);
}

void LoadingView::HandleNativeAdLoading() {
    constexpr float kRoomForAd = 180;
    Platform().HideNativeAd();
    const bool shows = ad_ && Screens().shows_native_ad_ && Platform().HasNativeAd();
    if (shows) {
        Rect box = ad_->ToWorld().Bounds({0, 0, ad_->Size().x, ad_->Size().y});
        Platform().ShowNativeAd(box);
    }
    // Moves only on a change, so two calls with an ad shift the node by 180 once, and the call
    // that ends the ad brings it back.
    if (loading_ && shows != makes_room_)
        loading_->SetPosition(loading_->Position() + Vec2{0, shows ? -kRoomForAd : kRoomForAd});
    makes_room_ = shows;
}

void LoadingView::ShowNativeAdLoading(Callback done) {
    constexpr float kAdSecs = 5;
    Screens().shows_native_ad_ = true;
    HandleNativeAdLoading();
    ShowBackground(true);
    // The view may be gone after five seconds, so the background is held weakly; `done` runs in
    // either case.
    DelayTimeFunc(kAdSecs, [bg = Weak<Node>(bg_), done = std::move(done)] {
        if (bg) bg->Hide();
        Platform().HideNativeAd();
        Run(done);
    });
}

// An event with a screen of its own takes the place of the map.
void LoadingView::GoToTarget() {
    Screens().CallLoadingCompleteFunc();
    // The id is read after the callback, so a target that the callback sets counts.
    if (Screens().GetLoadingScreenId() == EGameScreenID_GameMap &&
        ActivityManager::GetCurPlayParty(ActivityKinds::kOwnScreenParties))
        Screens().SetLoadingScreenId(EGameScreenID_SingleActivity);
    Screens().GoToScreen(Screens().GetLoadingScreenId());
}
