// The way into the endless levels. Points lift a fish up a bar, the cat eats it at the top, each fish fills a
// part of the ring, and a full ring pays the gift. All of that is kept by LevelsEndlessList.
#pragma once

#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"
#include "Implementary/Screen/PopupView.h"
#include "engine/widgets/Widget.h"

class LevelsEndlessMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `next` runs once: when the player closes the menu or starts a level, also after other menus in between.
    // Returns false if the menu doesn't open; `next` doesn't run then. The flags are for reports.
    bool EnterInfo(const Callback& next = {}, bool by_mode_start = false, bool by_button = false);
    void ExitInfo(Callback then = {});
    void RefreshInfo();
    void EnterDescribe(Callback on_close = {});
    void ExitDescribe(Callback then = {}) { HidePopup(std::move(then), kDescribe); }
    void LockUI() { guard_->Show(); }
    void UnLockUI() { guard_->Hide(); }
    Node* time_box() const { return panel(kInfo)->Child("Image_time"); }  // for the menu's tutorial

    // --- Starting (Endless/LevelsEndlessMenuViewStart.cpp)
    void HandleChapterLevelStart(bool needs_energy);
    void ScrollToLevelDetailProp(int booster) const { boosters_.ScrollTo(booster); }

    // --- An entry button of its own, which no screen shows at present
    Node* BorrowActivityBtn(Node* parent);
    void ReturnActivityBtn();
    void RefreshActivityBtn();

    void InitView(Node* root) override;
    void RefreshData() override;
    void AdjustUI() override;
    void HideBtnsUI() override { entry_->Hide(); }
    void TouchScreen(Vec2 point) override;
    bool CloseAllUI() override;
    bool OnBackKeyPressed() override;

private:
    enum : Id { kInfo, kDescribe };

    void CloseByPlayer();
    Callback ComeBack();  // the returned callback opens the menu again, with the same `next`
    void RefreshTimes();

    // --- Bar, ring and cat (Endless/LevelsEndlessMenuViewProgress.cpp)
    void InitProgress();
    void RefreshProgress();
    void ShowFish(float share);
    void FeedCat();
    void PetCat();
    void ShowGiftContents();
    bool PayGift();  // false: no gift is due

    Callback next_;
    Node *progress_ = nullptr, *guard_ = nullptr;
    Ref<Widget> entry_;  // may be lent to another parent
    float entry_x_ = 0;
    Button *start_ = nullptr, *video_ = nullptr;
    Progress* ring_ = nullptr;
    Skeleton* cat_ = nullptr;
    BoosterRow boosters_;
};
