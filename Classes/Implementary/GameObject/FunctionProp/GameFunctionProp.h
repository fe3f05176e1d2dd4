// One booster as a level sees it: attached before the play or in its pause, used once, and shown on the
// widget to which a view last bound it. Stock and kept time belong to its FunctionPropInfo.
//
// In a level of a mini-game chapter no booster works.
#pragma once

#include "Implementary/GameObject/GameControlObject.h"

class FunctionProp;
class FunctionPropInfo;
class GameFoodMission;

// When a booster was used, for reports.
enum EPropUseSource { kPropAtStart, kPropOnResume, kPropInPlay, kPropToRevive };

class GameFunctionProp final : public GameControlObject {
public:
    using OnTouch = std::function<void(Widget* widget, int booster_id)>;

    explicit GameFunctionProp(FunctionPropInfo* info);
    ~GameFunctionProp() override;
    static Ref<GameFunctionProp> Create(FunctionPropInfo* info) { return Make<GameFunctionProp>(info); }
    FunctionPropInfo* prop_info() const { return prop_info_.get(); }
    int id() const { return id_; }
    bool CheckActive() const;  // the level that unlocks it is reached
    bool HasProp() const;
    static bool IsInMinigameLevel();

    // --- Marks (GameFunctionProp.cpp)
    bool Attach();  // false: not a kind that is attached
    void Detach() { is_attach_ = false; }
    void ResetAttach() { is_attach_ = is_used_ = is_trigger_ = false; }
    bool IsAttach() const { return is_attach_ && !IsInMinigameLevel(); }
    bool IsAttachUsed() const { return is_used_ && IsAttach(); }
    bool is_used() const { return is_used_; }  // for the candy: it's in effect
    bool IsTrigger() const { return is_trigger_; }
    bool TriggerComplete() { return std::exchange(is_trigger_, false); }

    // --- Using it
    bool UseProp(int source);  // whether one was taken from the stock; kept time costs none
    bool Use();
    bool Trigger();  // runs the effects that come only once in a play
    void CollectPropUsedFeature(int source) const;
    void Pause();  // the candy's time
    void Resume();

    // --- Boosters that last for a part of one play
    bool CheckAttachTimerProp() const;
    bool TriggerAttachTimerProp() { return CheckAttachTimerProp() && Trigger(); }
    int UseAttachTimerProp();  // its seconds; 0: it didn't start
    int GetAttachTimerPropTime() const;
    void ResetAttachTimerProp(bool refresh_combo);

    // --- On a widget (GameFunctionPropWidget.cpp)
    void RefreshRes(Widget* widget);
    void RefreshPropRes(Widget* widget, bool attach_on_touch);
    void RegisterFunc(OnTouch on_touch) { touch_func_ = std::move(on_touch); }  // after each touch
    void ClearRegisterFunc() { touch_func_ = nullptr; }
    void RefreshPropKeepTime(Node* widget = nullptr);
    void AttachKeepTimeProp();
    void HandleAttachPropTouchListener(Widget* widget);
    // The tip that a row of boosters shares. It points at the booster that would help now.
    Node* GetPropRecommendNode() const;
    void RefreshPropRecommendTips();
    void RefreshPropRecommendNodePos();

    // --- Used on the spot (GameFunctionPropMoments.cpp). False: nothing was used.
    bool HandleMomentPropTouchListener(Widget* widget);
    bool HandleDanGaoPropTouchListener(Widget* widget);   // cake
    bool HandleTangGuoPropTouchListener(Widget* widget);  // candy
    bool HandleFeiJiPropTouchListener(Widget* widget);    // serves a dish
    void StopSugar();

private:
    const FunctionProp& row() const;
    bool IsKept() const;
    bool ShowFreeMark(Widget* widget);
    void ShowSuggestion(Widget* widget);
    void ShowCount(Widget* widget);
    void OnWidgetTouched(Widget* widget, bool is_free, bool attach_on_touch);
    void OfferForSale(Widget* widget);
    Callback RefreshAgain(Widget* widget);
    void FlyIcon(GameFoodMission* order, Vec2 world, std::function<void(Node* icon)> arrived);
    void ShowSugarBusy(bool busy);

    Ref<FunctionPropInfo> prop_info_;
    int id_;
    bool is_attach_ = false, is_used_ = false, is_trigger_ = false;
    OnTouch touch_func_;
    Weak<Node> sugar_clock_, sugar_button_;
};
