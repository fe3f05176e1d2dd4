// The logic of one view: a menu, a pop-up, a HUD. One object for each loaded layout, owned by its View.
//
// Life: Initialize, InitAction and InitView once, when the layout is loaded. Each time the view comes on a
// screen: Enter (texts, data, listeners at once), Open a frame later, ActionEnter half-way through the
// screen's fade. Then Tick every frame, until Exit: listeners go at once, Close follows after ActionExit.
//
// The tools for views are in the base classes under View/, one header for each concern.
#pragma once

#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Screen/View/ButtonSkins.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/MenuTransitions.h"
#include "Implementary/Screen/View/RecycledLists.h"
#include "Implementary/Screen/View/RewardBoards.h"
#include "Implementary/Screen/View/RewardGrids.h"
#include "Implementary/Screen/View/RewardTips.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/SubPanels.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewEffects.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Events.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"

class GameScreen;
class Timeline;

class ViewLogic : public Object,
                  public WidgetLookup,
                  public ViewDelays,
                  public ClickListeners,
                  public MenuTransitions,
                  public SubPanels,
                  public ViewTexts,
                  public ViewImages,
                  public ViewBars,
                  public ViewEffects,
                  public EffectNodes,
                  public ButtonSkins,
                  public ScrollMoves,
                  public RecycledLists,
                  public StagedFills,
                  public RewardBoards,
                  public RewardGrids,
                  public RewardTips {
public:
    explicit ViewLogic(EViewId id) : id_(id) {}
    ~ViewLogic() override;

    const EViewId& id() const { return id_; }
    Node* editor_root() const;
    Timeline* editor_action() const;
    static GameScreen* current_scene_world();

    // --- Life, driven by the screen and by View
    void Initialize();
    virtual void InitAction(Timeline* timeline);
    void Enter(Callback done);
    void EnterTranslate(Callback done);
    void Exit(Callback done);
    // True: Exit was called, and the view closes in a moment, unless it's entered again before.
    bool IsLeaving() const { return leaving_; }

    // --- What views override. The layout's widgets are looked up in InitView.
    virtual void InitView(Node* root) {}
    virtual void AddListeners() {}
    virtual void RefreshTexts() {}
    virtual void RefreshData() {}
    virtual void AdjustUI() {}
    virtual void RefreshDataOnScreenSizeChanged(Vec2 old_size) {}
    virtual float ActionEnter() { return 0; }  // seconds until Enter's `done` runs; below 0: it doesn't
    virtual float ActionExit() { return 0; }
    virtual void Open() {}
    virtual void Close() {}
    virtual void Dispose() {}
    virtual void Tick(float dt) {}
    virtual void HandleUnlock(EShopItemId item) {}
    virtual bool CanRelease() { return false; }   // the screen may let go of the layout now
    virtual bool IsCurUIShow() { return false; }  // a pop-up of this view shows
    virtual bool CloseAllUI() { return true; }    // whether a pop-up was closed; true for views without any
    virtual void ShowBtnsUI() {}
    virtual void HideBtnsUI() {}
    virtual void TouchScreen(Vec2 point) {}
    virtual void ViewPause() {}
    virtual void ViewResume() {}
    virtual bool OnBackKeyPressed() { return false; }  // true: the view has handled it
    virtual void OnEditorActionFrameEvent(const std::string& name) {}
    virtual void OnEditorActionLastFrameEvent() {}

    // --- Events while the view is on a screen
    void AddListener(const std::string& event, EventDispatcher::Run run);
    void RemoveListeners();

    // --- The layout's own timeline
    void PlayEditorAction(const std::string& range, bool loop, Callback on_last = {},
                          std::function<void(const std::string&)> on_event = {});
    void StopEditorAction();
    // Poses the layout at the start of `range`, or at `frame` if the timeline lacks that range.
    void GoToEditorAction(const std::string& range, int frame = 0);
    bool IsActionPlaying() const;
    bool IsActionDone() const;

    // --- The layout
    void ShowView();
    void HideView();
    bool CheckSelfLayoutRelease();

    // --- Geometry, as it was when the layout was loaded
    const Vec2& design_size() const { return design_size_; }
    const Vec2& visible_size() const { return visible_size_; }
    const Vec2& origin_position() const { return origin_; }
    const Vec2& frame_size() const { return frame_size_; }
    static float tick_delta();
    static float animation_interval();

private:
    EViewId id_;
    Vec2 design_size_, visible_size_, origin_, frame_size_;
    std::vector<EventDispatcher::Handle> listeners_;
    bool leaving_ = false;
    int stay_ = 0;  // counts how often the view was entered
};
