// Covers a change of screens: lets go of what the old one had, loads what the new one needs, one piece a
// frame, and then builds it.
#pragma once

#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"

class ImageView;
class LoadingBar;
class Text;

class LoadingView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void RefreshTexts() override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Open() override;
    void Close() override;

    void ShowNativeAdLoading(Callback done);  // for five seconds

private:
    // The work of one load. A load stops when another one begins.
    struct Work {
        ScreenManager::LoadingMsgs list;
        size_t next = 0;      // entry
        size_t next_sub = 0;  // id inside an entry that is a list
        int steps = 0, total = 0;
        bool Done() const { return next >= list.size(); }
    };

    void ShowBackground(bool shown);
    void RefreshLoadingTipsContent();
    void PlayIntro();
    void HandleNativeAdLoading();
    void LoadScreen();
    void StartGameData();
    void LoadingEachFrame(int run);
    void Step();
    void ShowProgress();
    void GoToTarget();

    ImageView *bg_ = nullptr, *icon_frame_ = nullptr, *icon_ = nullptr;
    LoadingBar* bar_ = nullptr;
    Text* tips_ = nullptr;
    Node *loading_ = nullptr, *ad_ = nullptr;
    bool makes_room_ = false;  // for an ad
    Work work_;
    int run_ = 0;
};
