// A list or a panel of the chapter screen. Its widgets are owned by the layout, and it reaches the other
// parts through parts().
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"

class ChapterPart : protected WidgetLookup,
                    protected ClickListeners,
                    protected ViewDelays,
                    protected ViewImages,
                    protected ViewTexts {
public:
    explicit ChapterPart(GameChapterView& view) : view_(view) {}
    ChapterPart(const ChapterPart&) = delete;

protected:
    using PanelId = PopupView::Id;
    static constexpr PanelId kLockInfo = GameChapterView::kLockInfo, kCoinLess = GameChapterView::kCoinLess,
                             kLevelKey = GameChapterView::kLevelKey;

    ChapterParts& parts() const { return view_.parts(); }
    static ChapterInfo* Chapter();  // the selected one

    // Callbacks that may run late. WhileAlive does nothing once the view is gone, WhileOnTab also once the
    // player has left the tab.
    Callback WhileAlive(Callback run) const;
    Callback WhileOnTab(Callback run) const;
    void After(float secs, Callback run) const { DelayTimeFunc(secs, WhileOnTab(std::move(run))); }

    // --- The view's pop-ups
    Widget* Board(PanelId panel) const { return view_.panel(panel); }
    bool ShowPanel(PanelId panel, const std::string& operation, Callback on_close = {}) const {
        return view_.ShowPopup(operation, std::move(on_close), panel);
    }
    Callback WhilePanelOpen(PanelId panel, Callback run) const {
        return view_.WhileOpen(std::move(run), panel);
    }
    void HidePanel(PanelId panel, Callback then = {}) const { view_.HidePopup(std::move(then), panel); }
    void OnClick(PanelId panel, std::string_view button, Callback run) const;  // until the panel goes
    void OnMaskTap(PanelId panel, Callback run) const { view_.OnMaskTap(std::move(run), panel); }
    void PopIn(PanelId panel, std::initializer_list<std::string_view> buttons) const;
    void ReturnToMap() const { view_.ReturnToMap(); }
    Callback ComeBack() const {
        return WhileAlive([view = &view_] { view->ComeBack(); });
    }

    GameChapterView& view_;
};
