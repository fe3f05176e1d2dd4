// Announces a side game of the home screen: its picture, a line about it, and what it pays.
#pragma once

#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/PopupView.h"

// The reward that the tip of the mini-kitchen shows. The level pays it, and must name it in its
// "LevelReward".
inline constexpr int kMiniCookingReward = 402;

class MinGameTipView final : public PopupView {
public:
    using PopupView::PopupView;

    // Call it before each opening. `by_itself`: the player hasn't asked for the tip, so the host says a word
    // first.
    void SetFeature(EMinGameTipType type, bool by_itself);
    // `start` leaves the screen, which also closes the tip. Returns false if another pop-up shows.
    bool EnterInfo(EMinGameTipType type, Callback start, Callback on_close = {});
    void ExitInfo() { HidePopup(); }

    void InitView(Node* root) override;

private:
    void SetViewByType(EMinGameTipType type);
    void ShowHost(bool shown);
};
