/*
 * Tells which pop-ups show by searching the children of each view's root for a mask, and names
 * them by view and child. PopupLog repeats this search five times a second and compares each
 * result with the one before. What is new while the pop-up manager is at work goes into a list,
 * which Take hands over and empties.
 */
#include "host/player/Popups.h"

#include <algorithm>
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/scene/Scheduler.h"
#include "engine/widgets/Panel.h"

namespace {

// A mask is a panel that dims what lies below. Each pop-up is a mask, or has one as a child.
bool IsMask(const Node* node) {
    // A null node gives null here and so is no mask, which covers a child without a "panel_mask".
    const auto* panel = dynamic_cast<const Panel*>(node);
    return panel && panel->BackOpacity() > 0;
}

}  // namespace

std::set<std::string> ShownPopups() {
    std::set<std::string> shown;
    for (const auto& [id, row] : StaticViewTbl::SharedStaticViewTbl()->static_screen_tbl())
        if (View* view = ViewManager::SharedViewManager()->GetLayout(id, true); view && view->ui())
            for (const Ref<Node>& child : view->ui()->Children())
                if (child->ShownInScene() && (IsMask(child) || IsMask(child->Child("panel_mask"))))
                    shown.insert(SceneBuilder::ViewName(id) + "/" + child->Name());
    return shown;
}

PopupLog::PopupLog() {
    constexpr float kBetweenLooks = 0.2f;
    Scheduler::Get().Every(this, "popups", {.interval = kBetweenLooks}, [this](float) {
        // The last look is replaced even when the manager is idle. Otherwise a pop-up that the
        // player opened would later count as one that came by itself.
        const std::set<std::string> before = std::exchange(shown_, ShownPopups());
        if (RuntimeManagers::SharedMenuPopManager()->IsPoping())
            std::ranges::set_difference(shown_, before, std::back_inserter(came_));
    });
}

// The scheduled look holds a pointer to this log, so it must end before the log does.
PopupLog::~PopupLog() { Scheduler::Get().Cancel(this, "popups"); }

std::vector<std::string> PopupLog::Take() { return std::exchange(came_, {}); }
