// Owns the running screen and switches screens. Start-up goes to the logo and from there to the title; every
// other switch passes through the loading screen, which loads what the target needs and then builds it.
#pragma once

#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Screen/ScreenIds.h"
#include "engine/base/Object.h"

class GameScreen;

// One entry of the loading screen's work.
struct LoadingMsg {
    Ref<const LoadRes> res;
    bool is_load = true;  // false: it may be unloaded
};

class ScreenManager : public Object {
public:
    using LoadingMsgs = std::vector<LoadingMsg>;

    static ScreenManager* SharedSceneManager();

    GameScreen* current_scene() const;
    EGameScreenID cur_screen_id() const { return cur_id_; }
    float transition_secs() const { return transition_secs_; }
    EGameScreenID GetLoadingScreenId() const { return loading_id_; }
    EGameScreenID GetPreviousSceneId() const { return previous_id_; }

    // --- The way to switch. `reset` forgets what the map was to do on arrival.
    void LoadingAndGoToScreen(EGameScreenID target, bool reset = true);
    void LoadingAndGoToPreviousScreen(bool reset = true) { LoadingAndGoToScreen(previous_id_, reset); }
    // Switches at once, without loading.
    void GoToScreen(EGameScreenID id);
    void GoToLogoScreen() { GoToScreen(EGameScreenID_Logo); }
    void GoToHomepageScreen() { GoToScreen(EGameScreenID_Homepage); }
    void GoToLoadingScreen() { GoToScreen(EGameScreenID_Loading); }

    // --- How SceneBuilder builds a screen
    void Build(EGameScreenID id, const std::vector<EViewId>& views);

    void CloseLayout(EViewId id);  // closes the view when the running screen leaves

    // --- What the map does on arrival
    void SetScreenAppointState(EScreenAppointStateType type, int value = 0, int value2 = -1);
    void ResetScreenAppointState();
    EScreenAppointStateType appoint_state_ = EScreenAppointStateType_Normal;
    int appoint_value_ = 0, appoint_value2_ = -1;

    // --- The loading screen's work: what the previous screen leaves behind first, then what the target needs
    LoadingMsgs GetScreenLoadMsgs();
    static int GetScreenLoadMsgsTotalNum(const LoadingMsgs& list);
    static void GetViewLoadRes(EViewId id, LoadingMsgs& list, bool is_load);
    // True for the first load after the program has started, and for the first after ForgetLoads(): these
    // loads also start the game's data.
    bool TakeFirstLoad();
    void ForgetLoads() { previous_id_ = loading_id_ = EGameScreenID_None; }
    // `done` runs whenever the loading screen has done its work, before the target is built.
    void SetLoadingCompleteFunc(Callback done) { loading_complete_ = std::move(done); }
    void CallLoadingCompleteFunc() const { Run(loading_complete_); }
    bool shows_native_ad_ = false;
    // Changes the target while the loading screen still shows.
    void SetLoadingScreenId(EGameScreenID id) { cur_id_ = loading_id_ = id; }

    // --- Where the player is
    bool IsCurLogoScreen() const { return cur_id_ == EGameScreenID_Logo; }
    bool IsCurHomepageScreen() const { return cur_id_ == EGameScreenID_Homepage; }
    bool IsCurSceneGameMap() const { return cur_id_ == EGameScreenID_GameMap; }
    bool IsCurSceneGamePlay() const { return cur_id_ == EGameScreenID_GamePlay; }
    bool IsCurSceneDecoration() const { return cur_id_ == EGameScreenID_GameDecorate; }
    bool IsCurLoadingGamePlayScreen() const { return loading_id_ == EGameScreenID_GamePlay; }
    bool IsCurSingleActivityScreen() const { return loading_id_ == EGameScreenID_SingleActivity; }
    EViewId GetCurMapLayoutId() const;
    EViewId GetCurChapterContentLayoutId() const;
    EViewId GetCurChapterBgLayoutId() const { return 0; }

private:
    Ref<GameScreen> screen_;
    EGameScreenID cur_id_ = EGameScreenID_None, previous_id_ = EGameScreenID_None,
                  loading_id_ = EGameScreenID_None;
    Callback loading_complete_;
    float transition_secs_ = 1.4f;
};
