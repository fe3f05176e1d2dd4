// Lies over the screen: blocks it while it is locked, shows that the game waits, and tells every view where
// the player touches.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class ImageView;
class Panel;
class Text;

class GameLockView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    // Seconds. An answer that never comes must not hold the game for good; a late one is still taken.
    static constexpr float kLongestWait = 60;

    void SetLocked(bool locked);
    bool IsLocked() const;
    void EnterPruchaseLock(int string_id, bool transparent);  // string 0: no text
    void ExitPruchaseLock();
    bool IsWaiting() const;

    void InitView(Node* root) override;
    void RefreshData() override;
    void Open() override;
    void Close() override;
    void RefreshDataOnScreenSizeChanged(Vec2) override;

private:
    Panel *lock_ = nullptr, *touch_ = nullptr, *waiting_ = nullptr;
    ImageView* loading_ = nullptr;
    Text* tips_ = nullptr;
};
