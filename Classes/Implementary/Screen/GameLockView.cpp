/*
 * Switches three panels of one layout, each by its own rule: one is visible while the screen is
 * locked, one is a waiting sign that gives up after a time, and one relays touches. InitView finds
 * the widgets and hides the first two panels; RefreshData resets both states when the view is used
 * again. Open and Close add and remove the touch relay.
 */
#include "Implementary/Screen/GameLockView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "engine/input/Touches.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GameLockView)

void GameLockView::InitView(Node* root) {
    lock_ = GetChild<Panel>(root, "Panel_lock");
    touch_ = GetChild<Panel>(root, "Panel_touch");
    waiting_ = GetChild<Panel>(root, "Panel_purchase_lock");
    loading_ = GetChild<ImageView>(waiting_, "Image_loading");
    tips_ = GetChild<Text>(waiting_, "Text_tips");
    if (lock_) {
        // Developers can see that the screen is locked.
        const bool seen = UserInfo::SharedUserInfo()->is_debug_ui_;
        lock_->SetBack(seen ? std::optional(Color{255, 0, 0, 60}) : std::nullopt);
        lock_->Hide();
    }
    if (waiting_) waiting_->Hide();
    if (tips_) tips_->Hide();
}

// The view may come from the previous screen, which was left locked.
void GameLockView::RefreshData() {
    SetLocked(false);
    ExitPruchaseLock();
}

void GameLockView::SetLocked(bool locked) {
    if (lock_) lock_->SetVisible(locked);
}
// The panel's visibility is the lock state itself, with no flag beside it. A layout without the
// panel reads as unlocked.
bool GameLockView::IsLocked() const { return lock_ && lock_->Visible(); }
bool GameLockView::IsWaiting() const { return waiting_ && waiting_->Visible(); }

void GameLockView::EnterPruchaseLock(int string_id, bool transparent) {
    if (!waiting_) return;
    waiting_->Show();
    // Drops the timer of an earlier call, so that the sign gets its full time from now on: shown
    // at 0 s and again at 50 s, it hides at 110 s, not at 60 s.
    waiting_->Cancel("give up");
    waiting_->Once("give up", kLongestWait, [sign = waiting_](float) { sign->Hide(); });
    waiting_->SetBackOpacity(transparent ? 0 : 100);
    if (loading_) {
        // Without this, each call would add one more endless rotation to those already running.
        loading_->StopAllActions();
        loading_->Run(RepeatForever(RotateBy(360, 5)));
    }
    if (!tips_) return;
    tips_->SetVisible(string_id != 0);
    if (string_id != 0) tips_->SetString(GameStringTbl::SharedGameStringTbl()->str(string_id));
}

void GameLockView::ExitPruchaseLock() {
    // The timer may stay pending: hiding a hidden panel changes nothing, and the next
    // EnterPruchaseLock cancels it first.
    if (waiting_) waiting_->Hide();
}

void GameLockView::Open() {
    if (!touch_) return;
    Ref<TouchListener> relay = Make<TouchListener>();
    relay->began = [](const Touch& touch) {
        OpenTip::TouchScreen(touch.now);
        // The screen is looked up at each touch, not captured, because this view can pass from one
        // screen to the next.
        if (GameScreen* screen = current_scene_world()) screen->TouchScreen(touch.now);
        return true;
    };
    // Removing first keeps a single relay per panel when Open runs twice without a Close between.
    Touches::Get().Remove(touch_);
    Touches::Get().Add(touch_, relay);
}

void GameLockView::Close() {
    if (touch_) Touches::Get().Remove(touch_);
}

void GameLockView::RefreshDataOnScreenSizeChanged(Vec2) { OpenTip::Close(); }
