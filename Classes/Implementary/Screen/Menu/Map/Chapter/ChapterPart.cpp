/*
 * Ties the callbacks and buttons of a list or panel to the life of the chapter view. Late work is
 * wrapped so that it does nothing once the view, or the visit to the tab that asked for it, is
 * over.
 */
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Widget.h"

ChapterInfo* ChapterPart::Chapter() { return Runtime().GetSelectChapterInfo(); }

Callback ChapterPart::WhileAlive(Callback run) const {
    return [view = Weak<GameChapterView>(&view_), run = std::move(run)] {
        if (view) Run(run);
    };
}

// The visit is read when the wrapper is made, and Leave() raises visit_. A callback made on visit
// 4 does nothing on visit 5, even if the same tab shows again. The plain `view` pointer is used
// only after WhileAlive has found the view alive.
Callback ChapterPart::WhileOnTab(Callback run) const {
    return WhileAlive([view = &view_, visit = view_.visit_, run = std::move(run)] {
        if (view->visit_ == visit) Run(run);
    });
}

void ChapterPart::OnClick(PanelId panel, std::string_view button, Callback run) const {
    view_.OnPress(Find<Widget>(Board(panel), button), std::move(run));
}

void ChapterPart::PopIn(PanelId panel, std::initializer_list<std::string_view> buttons) const {
    for (const std::string_view button : buttons) view_.PopIn({Find<Widget>(Board(panel), button)});
    view_.PopIn({}, Find<Widget>(Board(panel), "Image_close"));
}
