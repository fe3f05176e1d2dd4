// The HUD over a level, and the steps of a play: start card, pause, revive, result. The level calls this
// class whenever something changes. The base classes under Hud/ have the parts of the HUD.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/Play/Hud/HudBoosters.h"
#include "Implementary/Screen/Play/Hud/HudCombo.h"
#include "Implementary/Screen/Play/Hud/HudGoal.h"
#include "Implementary/Screen/Play/Hud/HudLimit.h"
#include "Implementary/Screen/Play/Hud/StartCard.h"
#include "Implementary/Screen/PopupView.h"

class GameMenu final : public PopupView,
                       public HudGoal,
                       public HudLimit,
                       public HudCombo,
                       public HudBoosters {
public:
    using PopupView::PopupView;

    // In windows at least this wide, candy and cake stand beside the pause button, in others under it.
    static constexpr float kOneRowFrom = 1400;

    // --- The strip
    void RefreshLeveInfo();
    void UpdateLevelLimitInfo(bool every_frame);
    void EnterLevelInfo(bool with_props);
    void ExitLevelInfo();
    ImageView* CloneFeeNum(Vec2 place, int amount);  // "+7" on the HUD, for the caller to move and remove
    ImageView* strip() const { return strip_; }
    ImageView* pause_button() const { return pause_button_; }

    // --- From the start to the result
    void StartGameTips(Callback done);
    void StartGame(bool replay);
    void GameStart();  // shows the buttons once the play runs
    void GameSuccess();
    void GameFaild(bool by_condition);               // offers a revive first
    void ShowInterstitial(bool won, Callback then);  // `then` runs once, whatever becomes of the ad
    void GameReplay();
    void GameNext();
    bool IsLevelOver() const;  // true also before the result shows

    // --- Pause
    void GamePause(Callback entered = {});  // unless something else holds the level already
    void EnterGamePause(Callback entered = {});
    void RefreshLevelPause();
    void ExitGamePause(Callback closed = {});
    bool IsPauseShown() const { return IsPopupShown(kPause) || IsPopupShown(kMinigamePause); }
    void GameResume();
    void EnterEnergyLost();  // asks before leaving
    void ExitEnergyLost();
    void ExitGame();  // leaves the level for the map

    // --- For the developer's overlay
    void RefreshDebugMissionNum(int num) { TellOverlay("orders", num); }
    void RefreshDebugFreeNum(int num) { TellOverlay("free places", num); }
    void RefreshDebugComingNum(int num) { TellOverlay("coming", num); }
    void RefreshDebugComingIndex(int index) { TellOverlay("coming index", index); }
    void RefreshDebugUpdateIndex(int index) { TellOverlay("update index", index); }
    void RefreshDebugRunState(bool runs) { TellOverlay("runs", runs); }

    void InitView(Node* root) override;
    void RefreshData() override;
    void AdjustUI() override;
    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    void Open() override;
    void Close() override;
    void Tick(float dt) override;
    void ViewPause() override { GamePause(); }
    void ViewResume() override;
    bool OnBackKeyPressed() override;

private:
    enum : Id { kPause, kMinigamePause };

    void InitBigPartyUI();
    void ResetTimers();
    void GiveUp(bool by_condition);
    void ShowFailure();
    Id PauseKind() const;
    bool CanPause() const;
    void AskToQuit();
    static void TellOverlay(const char* what, int value);

    ImageView *strip_ = nullptr, *pause_button_ = nullptr, *fee_ = nullptr;
    Node* ad_wait_ = nullptr;  // carries the time-out of an interstitial
    StartCard card_;
    bool limit_runs_ = false, has_left_ = false;
};
