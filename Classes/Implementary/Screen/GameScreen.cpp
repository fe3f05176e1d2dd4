/*
 * Carries a screen through its life. The Plan methods queue ids, OnEnter turns the queued ids into
 * views and attaches them, and OnExit closes the ones planned for closing. In between, views come
 * and go through AddDynamicLayer and RemoveDynamicLayer. Calls meant for the whole screen go
 * through Logics(), which looks the ids up in ViewManager and passes over views that now belong to
 * another screen. So an id in layouts_ doesn't prove that its view exists or is still here.
 */
#include "Implementary/Screen/GameScreen.h"

#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/PopupView.h"
#include "Implementary/Screen/View.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/input/Keys.h"
#include "engine/layout/Layout.h"
#include "engine/render/Picture.h"
#include "engine/run/Stage.h"

namespace {

constexpr EViewId kLogoView = 1, kLoadingView = 2, kTitleView = 8;
constexpr EViewId kWayIn[] = {kLogoView, kLoadingView, kTitleView};

ViewManager& Layouts() { return *ViewManager::SharedViewManager(); }

// Fits the view into the window. True: its size has changed.
bool Fit(const View& view) {
    // The size is taken before the layout is fitted, as FitLayout changes the node in place.
    const Vec2 size = view.ui()->Size();
    FitLayout(view.ui(), Stage::Get().VisibleSize());
    return view.ui()->Size() != size;
}

}  // namespace

GameScreen::GameScreen(EGameScreenID id) : id_(id) {
    SetName(GetSceneNameFromId(id));  // scripted sessions wait for a screen by its name
    Ref<Node> layer = Make<Node>();
    // A plain pointer: the layer lives through its place among the scene's children.
    layer_ = layer;
    AddChild(layer);
}

GameScreen::~GameScreen() = default;

const char* GameScreen::GetSceneNameFromId(EGameScreenID id) {
    static const char* const kNames[] = {
        "Logo",        "Homepage",     "Loading",       "GameMap",        "GamePlay",      "GameDecorate",
        "EditorLevel", "EditorGrowth", "GameMapSelect", "MinCookingGame", "MinEscapeGame", "SingleActivity"};
    // Ids count from 1, the array from 0: id 1 gives "Logo", 12 gives "SingleActivity", and 0 or
    // 13 gives "UNKNOWN_SCREEN".
    return id >= 1 && id <= static_cast<int>(std::size(kNames)) ? kNames[id - 1] : "UNKNOWN_SCREEN";
}

void GameScreen::PlanOpen(EViewId id) {
    to_open_.push_back(id);
    // The id is listed before its view exists, so a PlanCloseAll that comes before OnEnter covers
    // the planned views too. An id planned twice stands twice in to_open_ but once here.
    if (std::find(layouts_.begin(), layouts_.end(), id) == layouts_.end()) layouts_.push_back(id);
}

// A snapshot that replaces whatever PlanClose queued before. Views added later aren't in it, so
// they need a PlanClose of their own.
void GameScreen::PlanCloseAll() { to_close_ = layouts_; }

void GameScreen::OnEnter() {
    Logger::Event(LogTag::kGameScreen, "onEnter scene.id = %d(%s)", id_, GetSceneNameFromId(id_));
    Scene::OnEnter();
    // Walks by index and copies the id, so that a view may call PlanOpen while it enters: the list
    // can grow and move in memory, and the new id still gets its turn.
    for (size_t i = 0; i < to_open_.size(); ++i) {
        const EViewId id = to_open_[i];
        View* view = Layouts().AddLayout(id);
        // Only the views in kWayIn are vital. Any other view that can't be made is skipped, and
        // the screen opens without it.
        if (!view && std::ranges::count(kWayIn, id)) {
            LogLine(
                "The game can't go on: view %d of the screen %s is missing. It needs data/config.json, the "
                "tables of views and their layouts.",
                id, GetSceneNameFromId(id_));
            Stage::Get().Fail();
        }
        if (!view) continue;
        const bool last = i + 1 == to_open_.size();
        // Unused pictures are dropped once, when the last view has entered; by then the views
        // before it have been added and hold theirs. A loading view in last place leaves the
        // pictures alone.
        AddLayer(view, last && id != kLoadingView ? Callback([] {
                     Pictures::Get().DropUnused();
                     if (UserInfo::SharedUserInfo()->is_dev_)
                         Logger::Dev(LogTag::kGameScreen, "onEnter Texture Memory:\n%s",
                                     Pictures::Get().Summary().c_str());
                 })
                                                  : Callback());
    }
    to_open_.clear();
    // The listener captures this screen, so OnExit has to remove it.
    Keys::Get().Listen(this, [this](Key key) {
        Logger::Event(LogTag::kGameScreen, "onKeyReleased keyCode = %d", static_cast<int>(key));
        if (key == Key::Back || key == Key::Backspace) OnBackKey();
    });
}

void GameScreen::OnExit() {
    Logger::Event(LogTag::kGameScreen, "onExit scene.id = %d(%s)", id_, GetSceneNameFromId(id_));
    Keys::Get().Remove(this);
    Scene::OnExit();
    // The list is emptied before the walk, so a second OnExit finds nothing left to close.
    for (EViewId id : std::exchange(to_close_, {})) {
        View* view = Layouts().GetLayout(id, false);
        // The next screen may have taken the view over: it stays there.
        if (!view || view->screen() != this) continue;
        // Captures the id alone, not the screen, which may be gone by the time the view has
        // finished its exit.
        view->logic()->Exit([id] { Layouts().RemoveLayout(id); });
    }
}

void GameScreen::AddLayer(View* view, Callback done) {
    const Ref<Node> root = view->ui();
    const Vec2 old_size = root->Size();
    // The view may still hang on the previous screen. The Ref above keeps the node alive while it
    // has no parent.
    root->Remove();
    // From here on the view belongs to this screen; the previous screen's OnExit compares this
    // pointer and leaves the view open.
    view->set_screen(this);
    // A view that was loaded ahead or kept may have missed a change of the window's size.
    if (Fit(*view)) view->logic()->RefreshDataOnScreenSizeChanged(old_size);
    view->logic()->Enter(std::move(done));
    layer_->AddChild(root, view->zorder());
}

void GameScreen::AddDynamicLayer(EViewId id, Callback done) {
    View* view = Layouts().AddLayout(id);
    // Without a view the screen stays as it was, and `done` doesn't run.
    if (!view) return;
    AddLayer(view, std::move(done));
    if (std::find(layouts_.begin(), layouts_.end(), id) == layouts_.end()) layouts_.push_back(id);
}

bool GameScreen::RemoveDynamicLayer(EViewId id, bool remove_data) {
    View* view = Layouts().GetLayout(id, true);
    if (!view) return false;
    const Weak<GameScreen> self = this;
    // The exit may end later, so the callback holds nothing that could dangle: the screen is a
    // weak reference, and the view is looked up again by its id. If RemoveLayout refuses, the data
    // and the id in layouts_ stay.
    view->logic()->Exit([self, id, remove_data] {
        if (View* left = Layouts().GetLayout(id, false)) left->ui()->Remove();
        if (!Layouts().RemoveLayout(id)) return;
        if (remove_data) Layouts().RemoveLayoutData(id);
        if (self) std::erase(self->layouts_, id);
    });
    // True means that the exit has begun; the view may still be on the screen.
    return true;
}

bool GameScreen::CheckLayoutRelease(EViewId id, bool remove_data, bool purge) {
    View* view = Layouts().GetLayout(id, true);
    // RemoveDynamicLayer must stay last in this chain: it acts, while the tests before it only
    // ask.
    if (!view || !view->logic()->CanRelease() || !RemoveDynamicLayer(id, remove_data)) return false;
    Logger::Event(LogTag::kGameScreen, "CheckLayoutRelease viewId = %d", id);
    // The delay gives the view time to go first, since pictures that it still holds don't count as
    // unused.
    if (purge) ViewLogic::DelayTimeFunc(0.1f, [] { Pictures::Get().DropUnused(); });
    return true;
}

std::vector<Ref<ViewLogic>> GameScreen::Logics() const {
    std::vector<Ref<ViewLogic>> logics;
    for (EViewId id : layouts_)
        if (View* view = Layouts().GetLayout(id, true); view && view->screen() == this)
            logics.push_back(view->logic());
    return logics;
}

std::vector<Ref<ViewLogic>> GameScreen::LogicsFromTop() const {
    std::vector<Ref<ViewLogic>> logics = Logics();
    const std::vector<Ref<Node>>& drawn = layer_->Children();
    // A view's place is the index of its root among the layer's children, and a higher index is
    // drawn later, so it lies on top. With the children A, B, C the places are 0, 1, 2 and the
    // result is C, B, A. A root that isn't among them gets 3 and comes first.
    const auto place = [&](const Ref<ViewLogic>& logic) {
        const Node* root = logic->editor_root();
        return std::ranges::find_if(drawn, [root](const Ref<Node>& node) { return node.get() == root; }) -
               drawn.begin();
    };
    std::sort(logics.begin(), logics.end(),
              [&](const auto& a, const auto& b) { return place(a) > place(b); });
    return logics;
}

void GameScreen::ForEach(const std::function<void(ViewLogic*)>& run) const {
    // The copied Refs keep each logic alive for the whole walk. One whose view is removed by an
    // earlier call still gets its turn.
    for (const Ref<ViewLogic>& logic : Logics()) run(logic);
}

void GameScreen::Tick(float dt) {
    ForEach([dt](ViewLogic* view) { view->Tick(dt); });
}
void GameScreen::PauseGame() {
    ForEach([](ViewLogic* view) { view->ViewPause(); });
}
void GameScreen::ResumeGame() {
    ForEach([](ViewLogic* view) { view->ViewResume(); });
}
void GameScreen::RefreshTexts() {
    ForEach([](ViewLogic* view) {
        // The layout's own texts come first, so that the view has the last word on a text that
        // both of them set.
        SayLayout(view->editor_root());
        view->RefreshTexts();
    });
}
void GameScreen::AdjustAllUI() {
    ForEach([](ViewLogic* view) { view->AdjustUI(); });
}
void GameScreen::TouchScreen(Vec2 point) {
    ForEach([point](ViewLogic* view) { view->TouchScreen(point); });
}
void GameScreen::StopAllUI() {
    ForEach([](ViewLogic* view) { view->Close(); });
}
void GameScreen::HideBtnsUI() {
    ForEach([](ViewLogic* view) { view->HideBtnsUI(); });
}

void GameScreen::ShowBtnsUI() {
    if (IsCurUIShow()) return;
    ForEach([](ViewLogic* view) { view->ShowBtnsUI(); });
}

bool GameScreen::IsCurUIShow() const {
    for (const Ref<ViewLogic>& logic : Logics())
        if (logic->IsCurUIShow()) return true;
    return false;
}

bool GameScreen::IsCurUIShow(EViewId above) const {
    for (const Ref<ViewLogic>& logic : LogicsFromTop()) {
        // Stops at `above` without asking it. With the views 7, 5, 3 from the top and `above` 5,
        // only 7 is asked. If `above` isn't on the screen, all views count.
        if (logic->id() == above) return false;
        if (logic->IsCurUIShow()) return true;
    }
    return false;
}

bool GameScreen::IsAnyPopupShown(EViewId besides) const {
    return std::ranges::any_of(Logics(), [besides](const Ref<ViewLogic>& logic) {
        if (logic->id() == besides) return false;
        auto* view = dynamic_cast<PopupView*>(logic.get());
        return logic->IsCurUIShow() || (view && view->IsAnyPopupShown());
    });
}

bool GameScreen::CloseAllUI() {
    bool closed = false;
    // The call stands before `|| closed` on purpose: the other way round, the first view that
    // closed something would keep the rest from being asked.
    ForEach([&closed](ViewLogic* view) { closed = view->CloseAllUI() || closed; });
    return closed;
}

void GameScreen::RefreshLayoutOnScreenSizeChanged(int width, int height) {
    Logger::Event(LogTag::kGameScreen, "RefreshLayoutOnScreenSizeChanged newWidth = %d, newHeight = %d",
                  width, height);
    for (const Ref<ViewLogic>& logic : Logics()) {
        // Looked up again for each logic, because the handler of an earlier one may have removed
        // this view.
        const View* view = Layouts().GetLayout(logic->id(), true);
        if (!view) continue;
        const Vec2 old_size = view->ui()->Size();
        Fit(*view);
        // Unlike in AddLayer, the view is told even if its own size came out the same.
        logic->RefreshDataOnScreenSizeChanged(old_size);
    }
}

void GameScreen::ShakeScreen(float zoom_secs, float shake_secs, float zoom) {
    // A shake cut short may have left the layer zoomed, and the new one would start from that
    // scale.
    layer_->SetScale(1);
    Animations().ShakeScreenNode(layer_, zoom_secs, shake_secs, zoom, false);
}

void GameScreen::ExitGame() {
    Stage::Get().Pause();
    Stage::Get().Quit();
}
