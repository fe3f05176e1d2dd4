// The pop-up that tells of a finished chapter work and leads to the diary; and a page of all works by city,
// which only developers open.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ChapterWorkInfo;
class ListView;

class AchievementMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // --- The pop-up
    // Returns false if there are no tips. Otherwise clears them all, and runs `next` once, maybe immediately.
    bool CheckChapterWorkTips(const Callback& next);
    bool EnterFulfil(ChapterWorkInfo& work, const Callback& done);
    // Tells that `chapter` can be opened. `done` doesn't run if the player goes there.
    bool EnterFulfil(int chapter, const Callback& done);
    void ExitFulfil(Callback gone = {}) { HidePopup(std::move(gone), kFulfil); }

    // --- The page. Its list has the works of no city at position 0, then the cities by their ids.
    enum Entry {
        kFirstWithReward = -3,
        kSameEntry = -2,
        kGeneralEntry = -1
    };  // from 0 on: the cities, in the order of their ids
    bool EnterChapterWork(Callback close);
    void ExitChapterWork(Callback gone = {}) { HidePopup(std::move(gone), kPage); }
    void RefreshChapterWorks(int entry);
    void LockItemUI(int position);  // selects an entry
    void CheckMarkIcon();
    int CheckNearlyRewardItem() const;  // the first entry with something to collect; -1: none

    void InitView(Node* root) override;
    bool OnBackKeyPressed() override;
    void LockBtnsUI() override { SetLocked(true); }
    void UnlockBtnsUI() override { SetLocked(false); }

private:
    enum : Id { kPage, kFulfil };

    bool ShowFulfil(const std::string& message, EStringId caption, Callback dismissed, Callback go);
    void Dismiss();
    void ListCities();
    void SetLocked(bool locked);

    Button *go_ = nullptr, *collect_all_ = nullptr;
    Widget* close_ = nullptr;
    ListView* entries_ = nullptr;
    ScrollView* cards_ = nullptr;
};
