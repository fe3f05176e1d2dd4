// Hands over a chest that was won in a level: the ordinary one at once, the gold one when its time is up.
#pragma once

#include "Implementary/Screen/PopupView.h"

class SurpriseChestMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // `done` runs after the reward or, if the gold chest has to wait, when the shop that shows the chest
    // closes.
    bool EnterSurpriseChestMenu(Callback done);
    void ExitSurpriseChestMenu(Callback then) { HidePopup(std::move(then)); }

    void InitView(Node* root) override;

private:
    enum class Video { Unasked, Runs, Over };  // the video offered since the menu opened

    void RefreshSurpriseChestMenu();
    float RefreshChestOpenTime();  // returns the seconds until the next refresh; below 0: none
    void DecreaseChestTime();

    ImageView *icon_ = nullptr, *light_ = nullptr, *close_ = nullptr;
    Button *open_ = nullptr, *continue_ = nullptr, *ad_ = nullptr;
    Text *tip_ = nullptr, *time_ = nullptr;
    bool shows_ordinary_ = false, was_answered_ = false;
    Video video_ = Video::Unasked;
};
