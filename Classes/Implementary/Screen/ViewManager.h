// Owns every loaded view; screens own none. A view is loaded at its first use and handed out again later.
// When it leaves its screen, it's destroyed or stays loaded.
#pragma once

#include <map>
#include <string>

#include "Core/Ids.h"
#include "Implementary/Screen/View.h"

class SceneBuilder;

class ViewManager {
public:
    static ViewManager* SharedViewManager();
    static SceneBuilder* SharedSceneBuilder();

    // Loads the view when needed and marks it in use; null if it can't be loaded.
    View* AddLayout(EViewId id);
    View* GetLayout(EViewId id, bool in_use_only) const;
    bool ExsitLayout(EViewId id) const { return views_.contains(id); }
    // The view leaves its screen. True: it was destroyed; false: it is kept, or was never loaded.
    bool RemoveLayout(EViewId id);
    void RemoveNoUsedAddedLayouts();
    void ResetLayoutsLoadSec();
    void ResetLayoutLoadSec(EViewId id);
    void Clear() { views_.clear(); }

    void SwapZOrder(EViewId a, EViewId b);  // gives each view the other's original z-order
    void ResetZOrder(EViewId id);

    // Drops the parsed layout file, which otherwise outlives its view.
    void RemoveLayoutData(EViewId id);
    std::string GetLayerFilePath(EViewId id) const;

private:
    std::map<EViewId, Ref<View>> views_;
};
