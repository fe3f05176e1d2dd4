// The scene behind every screen of the game. It keeps the ids of the views on it, in the order of adding,
// shows their layouts by z-order, and passes on to them what concerns all: ticks, pauses, the back key, a new
// window size. The views themselves belong to ViewManager.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Screen/ScreenIds.h"
#include "engine/scene/Scene.h"

class Panel;
class View;
class ViewLogic;

class GameScreen : public Scene {
public:
    explicit GameScreen(EGameScreenID id);
    ~GameScreen() override;

    EGameScreenID screen_id() const { return id_; }
    static const char* GetSceneNameFromId(EGameScreenID id);

    // --- ScreenManager plans which views open when this screen enters, in the order of its calls.
    void PlanOpen(EViewId id);
    // When the screen leaves, closes the views that are on it now.
    void PlanCloseAll();
    void PlanClose(EViewId id) { to_close_.push_back(id); }

    // --- Views at run time
    void AddDynamicLayer(EViewId id, Callback done = {});
    bool RemoveDynamicLayer(EViewId id, bool remove_data);
    // Removes the view only if its CanRelease() allows it.
    bool CheckLayoutRelease(EViewId id, bool remove_data, bool purge);

    // --- The lock: one switch, not a counter. Callers name themselves for the log.
    void LockUi(const std::string& name);
    void UnlockUi(const std::string& name);
    bool IsLock();
    void ShowWaiting(int string_id, bool transparent);
    void HideWaiting();
    bool IsWaitingShow() const;

    // --- To every view
    void Tick(float dt);
    void PauseGame();
    void ResumeGame();
    void RefreshTexts();
    void AdjustAllUI();
    void TouchScreen(Vec2 point);
    void StopAllUI();
    void HideBtnsUI();
    void ShowBtnsUI();  // unless a pop-up shows
    bool IsCurUIShow() const;
    bool IsCurUIShow(EViewId above) const;  // in a view that lies over `above`
    // Also counts pop-ups that IsCurUIShow leaves out, but none of the view `besides`.
    bool IsAnyPopupShown(EViewId besides = 0) const;
    bool CloseAllUI();
    bool OnBackKeyPressed();  // asks the views from the top down, until one handles it

    void RefreshLayoutOnScreenSizeChanged(int width, int height);
    void ShakeScreen(float zoom_secs, float shake_secs, float zoom);
    void ExitGame();

    void OnEnter() override;
    void OnExit() override;

private:
    void AddLayer(View* view, Callback done);
    void OnBackKey();
    // The views in use, in the order of adding. A copy, so that views may be added while it's walked through.
    std::vector<Ref<ViewLogic>> Logics() const;
    std::vector<Ref<ViewLogic>> LogicsFromTop() const;  // the topmost view first
    void ForEach(const std::function<void(ViewLogic*)>& run) const;

    EGameScreenID id_;
    Node* layer_ = nullptr;
    std::vector<EViewId> layouts_, to_open_, to_close_;
};
