/*
 * Turns view ids into view objects and typed pointers. views.def is expanded first into a table
 * from id to class name and z-order, then into the typed accessors. The class name is the key into
 * the view registry, which supplies the functions that make and cast a view. The Get accessors go
 * through GetViewForce, which may add the view to the running screen, while the GetExist ones only
 * look up what ViewManager holds.
 */
#include "Implementary/Builder/SceneBuilder.h"

#include <initializer_list>
#include <map>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/base/Log.h"

namespace {

struct Ids {
    // Not explicit, so that a braced list can mix single ids with {first, last} pairs.
    Ids(EViewId only) : first(only), last(only) {}
    Ids(EViewId first, EViewId last) : first(first), last(last) {}
    EViewId first, last;
};

struct ViewEntry {
    const char* name;
    int zorder;
};

const std::map<EViewId, ViewEntry>& Entries() {
    static const std::map<EViewId, ViewEntry> entries = [] {
        std::map<EViewId, ViewEntry> all;
        const auto add = [&all](const char* name, int zorder, std::initializer_list<Ids> ids) {
            // Both ends of a range count: {7, {89, 95}} adds eight ids. emplace keeps the first
            // entry, so an id listed twice stays with the class named earlier.
            for (const Ids& range : ids)
                for (EViewId id = range.first; id <= range.last; ++id)
                    all.emplace(id, ViewEntry{name, zorder});
        };
#define VIEW(Class, zorder, ...) add(#Class, zorder, {__VA_ARGS__});
#define ACCESSORS(Class, id)
#include "Implementary/Builder/views.def"
#undef ACCESSORS
#undef VIEW
        return all;
    }();
    return entries;
}

constexpr EViewId kPlayMenuView = 120;
constexpr int kPlayMenuZOrderInLevels = 7;
constexpr EViewId kFirstHelpPage = 89;

// Null if `logic` isn't of the class `name`.
void* As(const char* name, ViewLogic* logic) {
    const ViewClass* view = logic ? FindView(name) : nullptr;
    return view ? view->cast(logic) : nullptr;
}

}  // namespace

int SceneBuilder::ZOrder(EViewId id) {
    // Tested before the table, so during a level, or while one is loading, the play menu gets 7
    // whatever views.def says.
    if (id == kPlayMenuView && (Screens().IsCurLoadingGamePlayScreen() || Screens().IsCurSceneGamePlay()))
        return kPlayMenuZOrderInLevels;
    const auto found = Entries().find(id);
    return found == Entries().end() ? 0 : found->second.zorder;
}

Ref<ViewLogic> SceneBuilder::CreateViewLogic(EViewId id, int& zorder) {
    auto found = Entries().find(id);
    if (found == Entries().end()) {
        LogFault("SceneBuilder::CreateViewLogic: no view has the id %d", id);
        return nullptr;
    }
    const ViewClass* view = FindView(found->second.name);
    if (!view) {
        LogFault("view %d: %s can't be made", id, found->second.name);
        return nullptr;
    }
    // Written only on success; when null is returned the caller's value is left as it was.
    zorder = ZOrder(id);
    return view->make(id);
}

std::string SceneBuilder::ViewName(EViewId id) {
    auto found = Entries().find(id);
    return found == Entries().end() ? std::string() : found->second.name;
}

ViewLogic* SceneBuilder::GetViewNow(EViewId id) const {
    const View* view = ViewManager::SharedViewManager()->GetLayout(id, true);
    return view ? view->logic() : nullptr;
}

ViewLogic* SceneBuilder::GetViewForce(EViewId id) {
    GameScreen* screen = Screens().current_scene();
    // Without a running screen nothing is added and the call acts like GetViewNow. The null test
    // must stay first in the condition below, as the other two read through `view`.
    const View* view = ViewManager::SharedViewManager()->GetLayout(id, true);
    // Moves a view from a leaving screen to the running one, and brings back a view that is closing.
    if (screen && (!view || view->screen() != screen || view->logic()->IsLeaving()))
        screen->AddDynamicLayer(id);
    // Looked up afresh, because `view` was fetched before the layer was added.
    return GetViewNow(id);
}

#define VIEW(...)
// As returns a void* that the registered cast has already adjusted to the class of that name, so
// the static_cast must name the very same class.
#define ACCESSORS(Class, id)                                        \
    Class* SceneBuilder::Get##Class(EViewId view) {                 \
        return static_cast<Class*>(As(#Class, GetViewForce(view))); \
    }                                                               \
    Class* SceneBuilder::GetExist##Class(EViewId view) {            \
        return static_cast<Class*>(As(#Class, GetViewNow(view)));   \
    }
#include "Implementary/Builder/views.def"
#undef ACCESSORS
#undef VIEW

GameContent* SceneBuilder::GetCurGameContent() const {
    return static_cast<GameContent*>(As("GameContent", GetViewNow(Screens().GetCurChapterContentLayoutId())));
}
bool SceneBuilder::ExistCurGameContent() const {
    return ExistViewNow(Screens().GetCurChapterContentLayoutId());
}
GameMapView* SceneBuilder::GetCurMapView() const {
    return static_cast<GameMapView*>(As("GameMapView", GetViewNow(Screens().GetCurMapLayoutId())));
}
bool SceneBuilder::ExistCurMapView() const { return ExistViewNow(Screens().GetCurMapLayoutId()); }

SettingHelpMenuView* SceneBuilder::GetSettingHelpMenuView(int page) {
    // Page 0 is view 89 and page 6 is view 95.
    return static_cast<SettingHelpMenuView*>(As("SettingHelpMenuView", GetViewForce(kFirstHelpPage + page)));
}
