// An announcement of the live team with its gift. Only taking the gift closes it.
#pragma once

#include "Implementary/Screen/PopupView.h"

class NoticeMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterNotice(int notice, Callback close);  // false also if the notice was seen or doesn't exist
    void ExitNotice(Callback done = {}) { HidePopup(std::move(done)); }  // doesn't mark it as seen

    void InitView(Node* root) override;

private:
    void GetReward(int notice, int reward);

    Button* ok_ = nullptr;
};
