#include "Implementary/Screen/ViewLogic.h"

#include <cmath>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/layout/Layout.h"
#include "engine/layout/Timeline.h"
#include "engine/run/Stage.h"

namespace {

void LogStep(const char* step, EViewId id) {
    const StaticView* row = StaticViewTbl::SharedStaticViewTbl()->static_view(id);
    if (row)
        Logger::Event(LogTag::kViewLogic, "%s id = %d, name = %s", step, id, row->name().c_str());
    else
        Logger::Event(LogTag::kViewLogic, "%s id = %d. Not Found This View", step, id);
}

void SetCrashKey(const char* key, EViewId id) {
    PlatformInterface::SharedPlatformInterface()->SetCrashlyIntValue(key, id);
}

}  // namespace

ViewLogic::~ViewLogic() = default;

GameScreen* ViewLogic::current_scene_world() { return ScreenManager::SharedSceneManager()->current_scene(); }
float ViewLogic::tick_delta() { return Stage::Get().LastFrame(); }
float ViewLogic::animation_interval() { return Stage::kInterval; }

Node* ViewLogic::editor_root() const {
    const View* view = ViewManager::SharedViewManager()->GetLayout(id_, false);
    return view ? view->ui() : nullptr;
}

Timeline* ViewLogic::editor_action() const {
    const View* view = ViewManager::SharedViewManager()->GetLayout(id_, false);
    return view ? view->action() : nullptr;
}

void ViewLogic::Initialize() {
    const Stage& stage = Stage::Get();
    design_size_ = stage.DesignSize();
    visible_size_ = stage.VisibleSize();
    origin_ = stage.VisibleOrigin();
    frame_size_ = stage.SurfaceSize();
}

void ViewLogic::InitAction(Timeline* timeline) {
    if (!timeline) return;
    timeline->OnEvent([this](const std::string& name) { OnEditorActionFrameEvent(name); });
    timeline->OnLastFrame([this] { OnEditorActionLastFrameEvent(); });
}

void ViewLogic::Enter(Callback done) {
    SetCrashKey("View::Enter(EViewId id)-Start", id_);
    LogStep("Enter", id_);
    leaving_ = false;
    ++stay_;
    SayLayout(editor_root());
    RefreshTexts();
    RefreshData();
    AdjustUI();
    RemoveListeners();  // a view taken over from the last screen still has them
    AddListeners();
    Node* root = editor_root();
    DelayNextAnimationIntervalFunc(
        [this] {
            Logger::Event(LogTag::kViewLogic, "Enter Open id = %d", id_);
            SetCrashKey("View::Open(EViewId id)-Start", id_);
            Open();
            SetCrashKey("View::Open(EViewId id)-Done", id_);
        },
        root);
    DelayTimeFunc(
        ScreenManager::SharedSceneManager()->transition_secs() / 2,
        [this, done = std::move(done)] { EnterTranslate(done); }, root);
    SetCrashKey("View::Enter(EViewId id)-Done", id_);
}

void ViewLogic::EnterTranslate(Callback done) {
    const float secs = ActionEnter();
    if (secs >= 0) DelayTimeFunc(secs, [done = std::move(done)] { Run(done); });
}

void ViewLogic::Exit(Callback done) {
    LogStep("Exit", id_);
    leaving_ = true;
    RemoveListeners();
    float secs = ActionExit();
    if (secs < 0) return;
    if (std::abs(secs) <= 0.0001f) secs = animation_interval();
    Weak<GameScreen> screen = current_scene_world();
    DelayTimeFunc(secs, [self = Weak<ViewLogic>(this), stay = stay_, screen, done = std::move(done)] {
        const Ref<ViewLogic> view = self.get();
        if (!view || view->stay_ != stay) return;  // the view is gone, or back on a screen
        Logger::Event(LogTag::kViewLogic, "Exit Close id = %d", view->id_);
        view->Close();
        if (screen == current_scene_world()) Run(done);
    });
}

void ViewLogic::AddListener(const std::string& event, EventDispatcher::Run run) {
    listeners_.push_back(ZREventDispatcher::AddEventListener(event, std::move(run)));
}

void ViewLogic::RemoveListeners() {
    for (const auto& listener : std::exchange(listeners_, {}))
        ZREventDispatcher::RemoveEventListener(listener);
}

void ViewLogic::PlayEditorAction(const std::string& range, bool loop, Callback on_last,
                                 std::function<void(const std::string&)> on_event) {
    Timeline* timeline = editor_action();
    if (!timeline) return;
    StopEditorAction();
    editor_root()->Run(timeline);
    timeline->Play(range, loop);
    timeline->OnLastFrame(std::move(on_last));
    timeline->OnEvent(std::move(on_event));
}

void ViewLogic::StopEditorAction() {
    Timeline* timeline = editor_action();
    if (!timeline) return;
    timeline->StopPlaying();
    timeline->OnLastFrame({});
    timeline->OnEvent({});
    editor_root()->StopAction(timeline);
}

void ViewLogic::GoToEditorAction(const std::string& range, int frame) {
    Timeline* timeline = editor_action();
    if (!timeline) return;
    StopEditorAction();
    timeline->PoseAt(timeline->HasRange(range) ? timeline->FirstFrame(range) : frame);
}

bool ViewLogic::IsActionPlaying() const {
    const Timeline* timeline = editor_action();
    return timeline && timeline->Playing();
}

bool ViewLogic::IsActionDone() const {
    const Timeline* timeline = editor_action();
    return timeline && timeline->Done();
}

void ViewLogic::ShowView() {
    if (Node* root = editor_root()) root->Show();
}

void ViewLogic::HideView() {
    if (Node* root = editor_root()) root->Hide();
}

bool ViewLogic::CheckSelfLayoutRelease() {
    GameScreen* screen = current_scene_world();
    return screen && screen->CheckLayoutRelease(id_, false, true);
}
