// The first screen: shows the logo while the services start, for 3.5 seconds at the least, then leads to the
// title.
#pragma once

#include "Core/ZRProcessManager.h"
#include "Implementary/Screen/ViewLogic.h"

class ImageView;

class LogoView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Open() override;

private:
    void StartServices(ZRProcess* step);
    void CheckSplashAD();
    void PlaySplashAD();
    void GoToHomepageScreen();

    ImageView* bg_ = nullptr;
    ImageView* logo_ = nullptr;  // also times the splash ad's retries
    Ref<ZRProcessManager> steps_ = Make<ZRProcessManager>();
};
