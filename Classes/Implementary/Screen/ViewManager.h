// Every loaded view. Screens ask here and own none: a view is loaded at its first use, handed out again
// later, and goes or stays loaded when it leaves its screen.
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

    // Loads the view when needed and marks it in use; none when it can't be loaded.
    View* AddLayout(EViewId id);
    View* GetLayout(EViewId id, bool in_use_only) const;
    bool ExsitLayout(EViewId id) const { return views_.contains(id); }
    // The view leaves its screen. True: it was destroyed; false: it is kept, or was never loaded.
    bool RemoveLayout(EViewId id);
    void RemoveNoUsedAddedLayouts();
    void ResetLayoutsLoadSec();
    void ResetLayoutLoadSec(EViewId id);
    void Clear() { views_.clear(); }

    void SwapZOrder(EViewId a, EViewId b);  // each takes the order that the other was made with
    void ResetZOrder(EViewId id);

    // The parsed layout file outlives its view until then.
    void RemoveLayoutData(EViewId id);
    std::string GetLayerFilePath(EViewId id) const;

private:
    std::map<EViewId, Ref<View>> views_;
};
