// The diary has three tabs: the player's current chapter with the running events, the chapter works, and the
// complete photos.
#pragma once

#include <array>
#include <memory>

#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/PopupView.h"

class AchievementCellDelegate;
class ActivityInfo;
class ChapterInfo;
class ListView;

class ObjectiveMenuView final : public PopupView {
public:
    explicit ObjectiveMenuView(EViewId id);
    ~ObjectiveMenuView() override;

    // Returns false if the diary shows already; nothing changes then.
    bool EnterObjective(EDiaryViewType tab = kDiaryMain, Callback on_close = {}, bool forces_photos = false);
    void ExitObjective(Callback gone = {});  // `gone` runs after the close callback
    void SetCloseFunc(Callback on_close) { on_close_ = std::move(on_close); }
    void OnTabTapped(EDiaryViewType tab);
    bool IsOpen(EDiaryViewType tab) const;
    Widget* GetFirstPhotoItem() const;
    // Goes to the chapter, or fetches its content if that is missing.
    static void GotoChapterByInfo(ChapterInfo* chapter, int tab, int level_kind);

    void InitView(Node* root) override;
    void LockBtnsUI() override { SetLocked(true); }
    void UnlockBtnsUI() override { SetLocked(false); }

private:
    void SetLocked(bool locked);
    void RefreshChapterMenu();
    void RefreshEventsMenu();
    void RefreshEventInfo(Widget* card, ActivityInfo* event);
    void InitAchieveText();
    void RefreshPhotoListMenu();

    struct Tab {
        Widget *button = nullptr, *content = nullptr;  // owned by the layout
        bool is_filled = false;                        // since the diary was opened
    };
    std::array<Tab, 3> tabs_;
    std::unique_ptr<AchievementCellDelegate> achievements_;
    Callback on_close_, after_close_;
    bool forces_photos_ = false;
    Node* contents_ = nullptr;
    ListView *main_ = nullptr, *photos_ = nullptr;
    Widget *close_ = nullptr, *guard_ = nullptr;
};
