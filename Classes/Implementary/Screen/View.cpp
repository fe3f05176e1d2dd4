/*
 * Builds one view from its layout file, timeline and logic, and takes it apart again. Init loads
 * the layout, fits it to the design size and binds the timeline to it, then hands both to the
 * logic. If a step fails, Init returns false and leaves what exists so far to the destructor. The
 * time Init took is what NeedKeep later weighs when deciding whether the view stays loaded.
 */
#include "Implementary/Screen/View.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/layout/Layout.h"
#include "engine/run/Stage.h"

namespace {

constexpr int kKeepAboveSecs = 26;  // id of the constant for the load time above which a view stays loaded

// How far a view's loading got, for crash reports.
void Reached(const char* step, EViewId id) {
    PlatformInterface::SharedPlatformInterface()->SetCrashlyIntValue(
        std::string("View::Init(EViewId id)-") + step, id);
}

}  // namespace

View::View() = default;

bool View::Init(EViewId id) {
    id_ = id;
    const StaticView* row = StaticViewTbl::SharedStaticViewTbl()->static_view(id);
    if (row)
        Logger::Event(LogTag::kView, "Init id = %d, name = %s", id, row->name().c_str());
    else
        Logger::Event(LogTag::kView, "Init id = %d. Not Found View", id);
    const double start = Clock::Get().Steady();
    Reached("Start", id);

    const std::string path = row ? row->GetViewEditPath() : std::string();
    if (path.empty()) {
        LogFault("view %d: %s", id, row ? "its row names no layout file" : "it has no row");
        return false;
    }
    root_ = BuildLayout(path);
    Reached(root_ ? "Loaded" : "failed", id);
    if (!root_) return false;
    FitLayout(root_, Stage::Get().DesignSize());
    timeline_ = BuildTimeline(path);
    if (!timeline_) return false;
    timeline_->Bind(root_);
    Reached("LoadedTimeline", id);

    int zorder = 0;
    logic_ = ViewManager::SharedSceneBuilder()->CreateViewLogic(id, zorder);
    if (!logic_) return false;
    logic_->Initialize();
    logic_->InitAction(timeline_);
    // The count runs on across views, so only its growth matters: 3 before and 5 after means that
    // this view's logic missed two widgets, and Init fails.
    const int missed = WidgetLookup::Missed();
    logic_->InitView(root_);
    if (WidgetLookup::Missed() != missed) return false;
    Reached("Inited", id);
    // With `are_slow` set, the time counts as 60 seconds whatever was measured, which exceeds any
    // limit below 60 in NeedKeep.
    load_secs_ = are_slow ? 60 : static_cast<float>(Clock::Get().Steady() - start);
    return true;
}

View::~View() {
    Logger::Event(LogTag::kView, "~View id = %d", id_);
    // The logic goes first, while the widgets under `root_` still exist. Both may be null after a
    // failed Init.
    if (logic_) logic_->Dispose();
    logic_ = nullptr;
    if (root_) {
        root_->StopAllActions();
        root_->CancelTimers();
    }
}

int View::zorder() const { return SceneBuilder::ZOrder(id_); }

// Held weakly, so a view doesn't keep its screen alive.
void View::set_screen(GameScreen* screen) { screen_ = Weak<GameScreen>(screen); }

bool View::NeedKeep() const {
    const StaticView* row = StaticViewTbl::SharedStaticViewTbl()->static_view(id_);
    // A row that forbids keeping outweighs even the developer switch below.
    if (!row || !row->can_keep()) return false;
    const UserInfo* user = UserInfo::SharedUserInfo();
    if (user->is_dev_ && user->is_keep_views_) return true;
    return load_secs_ > ConstantTbl::SharedConstantTbl()->constant_value_float(kKeepAboveSecs);
}
