// Covers a change of screens: releases what the old screen had, loads what the new one needs, a piece each
// frame, and then opens the new screen.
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
        size_t next = 0;      // index in `list`
        size_t next_sub = 0;  // index inside an entry that is a list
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
    bool makes_room_ = false;  // `loading_` is moved down for an ad
    Work work_;
    int run_ = 0;
};
