#include "Implementary/Screen/Loading/LoadingView.h"

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Core/Logger.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/ActivityList.h"
#include "Implementary/Data/Dynamic/System/OperationRewardList.h"
#include "Implementary/Data/Dynamic/System/ResOperateList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/RuntimeInfo.h"
#include "Implementary/Screen/Loading/LoadResource.h"
#include "engine/base/Random.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(LoadingView)

namespace {

const char kTag[] = "LoadingView";
enum : EStringId { kLoadingWords = 30073, kFirstTip = 21000, kLastTip = 21004 };
constexpr int kEntriesBetweenProgress = 5;
constexpr float kPauseForProgress = 0.01f, kSecsBeforeWork = 0.2f, kSecsBeforeTarget = 0.2f;
constexpr int kLoadingStep = 16, kFirstLoadStep = 2, kFirstLoadToLevelStep = 3;

ScreenManager& Screens() { return *ScreenManager::SharedSceneManager(); }
UserInfo& User() { return *UserInfo::SharedUserInfo(); }

}  // namespace

void LoadingView::InitView(Node* root) {
    ad_ = GetChild<Panel>(root, "Panel_ad");
    bg_ = GetChild<ImageView>(root, "Image_bg");
    Node* node = GetChild<Node>(root, "Node_loading");
    Node* frame = GetChild<ImageView>(node, "Image_bar");
    bar_ = GetChild<LoadingBar>(frame, "LoadingBar_loading");
    words_ = GetChild<Text>(frame, "Text_words");
    tips_ = GetChild<Text>(node, "Text_tips");
    icon_frame_ = GetChild<ImageView>(node, "Image_loading_bg");
    icon_ = GetChild<ImageView>(icon_frame_, "Image_loading_icon");
    if (ad_) ad_->Hide();
}

void LoadingView::RefreshTexts() {
    if (words_) words_->SetString(GameStringTbl::SharedGameStringTbl()->str(kLoadingWords));
    if (tips_) tips_->SetString("");
}

void LoadingView::RefreshData() {
    if (bar_) bar_->SetPercent(0);
    PlayIntro();
}

void LoadingView::PlayIntro() {
    if (!icon_ || !icon_frame_) return;
    icon_frame_->Show();
    icon_->Show();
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

void LoadingView::RefreshLoadingTipsContent() {
    std::vector<int> tips;
    for (EStringId id = kFirstTip; id <= kLastTip; ++id) tips.push_back(id);
    if (User().is_game_initialized_)
        for (int id : UserInfo::GetFunctionPropList()->GetUnlockPropsTipsIds()) tips.push_back(id);
    const int pick = Random::Get().Int(0, static_cast<int>(tips.size()) - 1);
    if (tips_) tips_->SetString(GameStringTbl::SharedGameStringTbl()->str(tips[pick]));
}

// The first load of a run also starts the game's data.
void LoadingView::StartGameData() {
    User().InitializeGame();
    User().GameBegin();
    UserInfo::GetGrowthFeatureList()->Collect(
        3, [](ParamInfo* param) { return param->growth_param()->id() == 9 ? 0 : -1; }, 0, true, true);
    UserInfo::GetResOperateList()->Process();
    User().StepCurGameProgress(kFirstLoadStep);
    if (Screens().IsCurLoadingGamePlayScreen()) User().StepCurGameProgress(kFirstLoadToLevelStep);
    UserInfo::GetOperationRewardList()->PreGetNewRewards();
}

void LoadingView::LoadScreen() {
    Logger::Dev(kTag, "LoadScreen");
    if (Screens().GetPreviousSceneId() == EGameScreenID_None)
        StartGameData();
    else if (Screens().GetLoadingScreenId() == EGameScreenID_GameMap)
        UserInfo::GetOperationRewardList()->PreGetNewRewards();
    UserInfo::GetActivityList()->CheckActivityResourcePath();

    work_ = {.list = Screens().GetScreenLoadMsgs()};
    work_.total = ScreenManager::GetScreenLoadMsgsTotalNum(work_.list);
    DelayTimeFunc(
        kSecsBeforeWork, [this, run = run_] { LoadingEachFrame(run); }, editor_root());
    DelayTimeFunc(2 * kSecsBeforeWork, [] { User().LoadAds(); });
}

void LoadingView::LoadingEachFrame(int run) {
    if (run != run_) return;
    if (work_.Done()) {
        ShowProgress();
        DelayTimeFunc(
            kSecsBeforeTarget,
            [this, run] {
                if (run == run_) GoToTarget();
            },
            editor_root());
        return;
    }
    Step();
    const bool pause = work_.next % kEntriesBetweenProgress == 0;
    if (pause) ShowProgress();
    DelayTimeFunc(
        pause ? kPauseForProgress : 0, [this, run] { LoadingEachFrame(run); }, editor_root());
}

void LoadingView::Step() {
    const LoadingMsg& entry = work_.list[work_.next];
    ++work_.steps;
    if (LoadResource(*entry.res, entry.is_load, work_.next_sub)) {
        ++work_.next_sub;
        return;
    }
    work_.next_sub = 0;
    ++work_.next;
}

void LoadingView::ShowProgress() {
    const bool whole = work_.Done() || work_.total == 0;
    if (bar_) bar_->SetPercent(whole ? 100 : 100.f * work_.steps / work_.total);
}

void LoadingView::GoToTarget() { Screens().GoToScreen(Screens().GetLoadingScreenId()); }
