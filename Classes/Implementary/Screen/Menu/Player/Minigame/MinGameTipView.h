// Announces a side game of the home screen: its picture, a line about it, and what it pays.
#pragma once

#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/PopupView.h"

// Only shown: the level pays it, and must name it in its "LevelReward".
inline constexpr int kMiniCookingReward = 402;

class MinGameTipView final : public PopupView {
public:
    using PopupView::PopupView;

    // Before each opening. One that the player didn't ask for begins with a word from the host.
    void SetFeature(EMinGameTipType type, bool by_itself);
    // `start` leaves the screen, and the tip with it. False: another pop-up shows.
    bool EnterInfo(EMinGameTipType type, Callback start, Callback on_close = {});
    void ExitInfo() { HidePopup(); }

    void InitView(Node* root) override;

private:
    void SetViewByType(EMinGameTipType type);
    void ShowHost(bool shown);
};
