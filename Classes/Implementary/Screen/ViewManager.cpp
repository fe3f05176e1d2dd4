#include "Implementary/Screen/ViewManager.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "engine/layout/Layout.h"

ViewManager* ViewManager::SharedViewManager() {
    static ViewManager manager;
    return &manager;
}

SceneBuilder* ViewManager::SharedSceneBuilder() {
    return BuildersDirector::SharedBuildersDirector()->GetSceneBuilder();
}

View* ViewManager::AddLayout(EViewId id) {
    auto found = views_.find(id);
    if (found == views_.end()) {
        Ref<View> view = Make<View>();
        if (!view->Init(id)) return nullptr;
        found = views_.emplace(id, view).first;
    }
    found->second->set_in_use(true);
    return found->second;
}

View* ViewManager::GetLayout(EViewId id, bool in_use_only) const {
    auto found = views_.find(id);
    if (found == views_.end() || (in_use_only && !found->second->in_use())) return nullptr;
    return found->second;
}

bool ViewManager::RemoveLayout(EViewId id) {
    auto found = views_.find(id);
    if (found == views_.end()) return false;
    found->second->set_in_use(false);
    found->second->set_screen(nullptr);
    if (found->second->NeedKeep()) return false;
    Logger::Dev(LogTag::kViewManager, "RemoveLayout id = %d", id);
    // Taken out of `views_` before it's destroyed: its destructor may ask for views.
    const Ref<View> gone = std::move(found->second);
    views_.erase(found);
    return true;
}

void ViewManager::RemoveNoUsedAddedLayouts() {
    std::map<EViewId, Ref<View>> kept, gone;
    for (auto& [id, view] : views_) (view->ui()->Parent() ? kept : gone).emplace(id, view);
    views_ = std::move(kept);
    for (const auto& [id, view] : gone)
        Logger::Dev(LogTag::kViewManager, "RemoveNoUsedAddedLayouts View:(%d)", id);
}

void ViewManager::ResetLayoutsLoadSec() {
    for (auto& [id, view] : views_) view->ResetLoadSec();
}

void ViewManager::ResetLayoutLoadSec(EViewId id) {
    if (View* view = GetLayout(id, false)) view->ResetLoadSec();
}

void ViewManager::RemoveLayoutData(EViewId id) { DropLayout(GetLayerFilePath(id)); }

std::string ViewManager::GetLayerFilePath(EViewId id) const {
    const StaticView* row = StaticViewTbl::SharedStaticViewTbl()->static_view(id);
    return row ? row->GetViewEditPath() : std::string();
}

void ViewManager::SwapZOrder(EViewId a, EViewId b) {
    const View *first = GetLayout(a, false), *second = GetLayout(b, false);
    if (!first || !second) return;
    first->ui()->SetOrder(second->zorder());
    second->ui()->SetOrder(first->zorder());
}

void ViewManager::ResetZOrder(EViewId id) {
    if (const View* view = GetLayout(id, false)) view->ui()->SetOrder(view->zorder());
}
