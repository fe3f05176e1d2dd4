// Every ready-made animation of nodes, menus and buttons, and calls after a delay.
//
// - Without a node nothing happens.
// - Most animations first stop the node's other animations; those with a parameter `stop` only if it's true.
//   The callbacks of a stopped animation never run.
// - An animation that cuts another off starts from how the node looks at rest, not from half-way.
// - With `lock` a widget takes no touches until the animation has ended. Whatever cuts the animation off
//   takes over the lock. A widget whose actions are merely stopped stays locked.
// - With `forever` an animation repeats until the node's actions are stopped, and calls back each time.
// - Times are in seconds, angles in degrees, opacities 0 to 255.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Action;
class Node;
class Progress;
class Sprite;
class Widget;

class ActionCollection {
public:
    static ActionCollection* SharedActionCollection();
    static void PurgeActionCollection();

    // --- Calls after a delay. They stop nothing; stopping the node's actions cancels them.
    void DelayTimeFunc(Node* node, float delay, Callback run, int tag = -1);
    void DelayTimeFuncN(Node* node, float delay, std::function<void(Node*)> run);
    void DelayTimeFuncND(Node* node, float delay, std::function<void(Node*, void*)> run, void* data);
    void DelayTimeFuncO(Node* node, float delay, std::function<void(Object*)> run, Object* object);

    // --- Moves
    void SetNodePostion(Node* node, Vec2 place);
    void MoveTo(Node* node, Vec2 from, Vec2 to, float delay = 0, Callback done = {}, float secs = 0.5f);
    void MoveTo2(Node* node, Vec2 to, float delay, float secs, Callback done = {});
    void MoveTo3(Node* node, Vec2 from, Vec2 to, float delay, bool stop, Callback done = {},
                 float secs = 0.5f);
    void MoveToSmooth(Node* node, float secs, Vec2 from, Vec2 from_scale, Vec2 to, Vec2 to_scale,
                      Callback done = {}, float delay = 0);
    void MoveOut(Node* node, Vec2 to, Callback done = {});  // fades it out too
    void NodeIn(Node* node, Vec2 from, Vec2 to, float delay = 0, Callback done = {});
    void NodeOut(Node* node, Vec2 to, Callback done = {});
    void ScaleToMove(Node* node, Vec2 to, float delay, float secs, float scale, Callback done = {});
    void ScaleToMoveAndBack(Node* node, Vec2 to, float delay, float secs, float peak, Callback done = {});

    // --- Scales
    void ScaleTo(Node* node, float scale, float delay, float secs, Callback done = {});
    void EaseBackOutScaleTo(Node* node, float from, float to, float delay, float secs, Callback done = {});
    void EaseBackOutScaleTo(Node* node, float from, float to_x, float to_y, float delay, float secs,
                            Callback done = {});
    void EaseBackInScaleTo(Node* node, float from, float to, float delay, float secs, Callback done = {});

    // --- Idle motion, hops and rocking
    void FloatNode(Node* node, float = 0, float = 0);  // ignores the numbers
    void FallJeteNode(Node* node, Vec2 to, float delay = 0);
    void ShowNodeAction(Node* node, float delay, float secs, float from, float to, Callback done = {},
                        bool fade = false);
    void JeteNode(Node* node, bool forever = false, float delay = 0);
    void JeteNode3(Node* node, float height, float secs, bool forever = false, float delay = 0);
    void JeteNode3Scale(Node* node, float scale, float peak, float secs, bool forever = false,
                        float delay = 0, bool stop = true);
    void JeteNode2Angle(Node* node, bool forever = false, float delay = 0, bool stop = true,
                        Callback done = {});  // `forever`: `done` runs at the top of each hop
    void RockNode(Node* node, float angle, bool forever, float swing_secs, bool stop = true,
                  Callback done = {});
    void RockNode2(Node* node, float angle, float delta, bool, float swing_secs,
                   bool stop = true);  // rocks forever
    void PingpongNode(Node* node, Vec2 to, float delay = 0, Callback done = {});
    void BlinkNode(Node* node, int count, bool forever = false);
    void SwapSlot(Node* node, Node* other, Callback done = {});

    // --- Pulses and swells
    void PulseNode(Node* node, float first, float second, float secs, bool forever = false, float delay = 0,
                   bool stop = true, Callback done = {}, Callback middle = {});
    void ScaleNode(Node* node, float first, float second, float secs, bool forever = false, bool stop = true,
                   Callback done = {});
    void ScaleAvgNode(Node* node, Vec2 base, float amount, float secs, bool forever = false, bool stop = true,
                      Callback done = {});
    void ScaleAvgNode(Node* node, float amount, float secs, bool forever = false, bool stop = true,
                      Callback done = {});
    void ScaleToNode(Node* node, float from, float to, float secs, Callback done = {}, float delay = 0,
                     bool stop = true);
    void ScaleAvgSpinNode(Node* node, float amount, float secs, bool forever = false, bool stop = true,
                          Callback done = {});
    void BulgeNode(Node* node, float scale, Callback done = {});
    void BulgeNode(Node* node, float from, float to, Callback done = {});
    void BulgeNode(Node* node, Vec2 from, Vec2 to, Callback done = {});
    void BulgeNodeReverse(Node* node, float to, float from, Callback done = {});

    // --- Fades
    void FadeInNode(Node* node, bool from_transparent, float secs, Callback done = {}, bool stop = true);
    // `hide`: the node ends hidden, and opaque again. Otherwise it stays visible at opacity 0.
    void FadeOutNode(Node* node, float secs, Callback done = {}, bool stop = true, float delay = 0,
                     bool hide = false);
    void FadeInOut(Node* node, int count, bool from_transparent, float secs,
                   bool stop = true);  // `count` -1: forever
    void FadeFromTo(Node* node, int from, int to, bool set_from, int count, float step_secs,
                    bool stop = true);
    void FadeOutScaleNode(Node* node, float from, float to, float secs, Callback done = {}, float delay = 0,
                          bool stop = true);
    void FadeOutScaleNode2(Node* node, float from, float to, float secs, Callback done = {}, float delay = 0,
                           bool stop = true);
    void FadeInScaleNode(Node* node, float from, float to, float secs, Callback done = {}, float delay = 0,
                         bool stop = true);
    void FadeInScaleNode2(Node* node, float from, float to, float secs, Callback done = {}, float delay = 0,
                          bool stop = true);
    void FadeInMoveNode(Node* node, Vec2 from_offset, float secs, Callback done = {}, float delay = 0,
                        bool stop = true);
    // The node ends hidden, with its place and opacity put back.
    void FadeOutMoveNode(Node* node, Vec2 by, float secs, Callback done = {}, float delay = 0,
                         bool stop = true);
    void FadeOutEaseSineInMoveNode(Node* node, Vec2 by, float secs, Callback done = {}, float delay = 0,
                                   bool stop = true);

    // --- Bounces. The callback runs before the node takes touches again.
    void NodeCute(Node* node, Callback done = {});  // ends at scale 1, whatever the scale was before
    void NodeCute(Node* node, Callback done, bool stop);
    void NodeCute(Node* node, float delay, Callback done = {});
    void NodeCuteLightly(Node* node, Callback done = {}, bool lock = true);
    void NodeCuteQuickly(Node* node, Callback done = {});
    void NodeCuteForever(Node* node, float amount, float secs, float pause);
    void NodeConfigCute(Node* node, float delay = 0, Callback done = {});

    // --- Touch feedback. `base` is the scale at rest. The node takes touches again before the callback runs.
    void NodeTouchBegin(Node* node, Callback done = {});
    void NodeTouchEnd(Node* node, Callback done, Vec2 base);
    void NodeTouchCancel(Node* node, Callback done, Vec2 base);
    void NodeTouchBegin2(Node* node, Callback done, Vec2 base, bool animate = true);
    void NodeTouchEnd2(Node* node, Callback done, Vec2 base, bool lock = true, float bounce = 0.1f,
                       bool animate = true);
    void NodeTouchCancel2(Node* node, Callback done, Vec2 base, bool lock = true);

    // --- Appearing and disappearing
    void NodeAppear(Node* node, Callback done = {}, bool stop = true, float delay = 0);
    void NodeDisAppear(Node* node, Callback first = {}, bool stop = true, Callback second = {});
    void NodeQuickDisAppear(Node* node, Callback done = {}, bool stop = true);
    // With `keep_scale` the full scale is the node's own instead of 1.
    void NodeCuteAppear(Node* node, Callback at_start = {}, float delay = 0, bool keep_scale = false,
                        bool enable = false);
    void NodeCuteDisAppear(Node* node, Callback done = {}, float delay = 0, bool keep_scale = false,
                           bool disable = false);
    void NodeElasticAppear(Node* node, Callback done = {}, float delay = 0, bool keep_scale = false);
    void NodeElasticDisAppear(Node* node, Callback done = {}, float delay = 0, bool keep_scale = false);
    Ref<Action> genBounceShowAction(Vec2 scale);
    Ref<Action> genBounceDisappearAction(Vec2 scale);
    void RotateScaleOut(Node* node, Callback done = {});
    void RotateScaleIn(Node* node, Callback done = {});

    // --- Turning, pointing and drifting. Count -1: forever.
    void NodeRotate(Node* node, float turn_secs, int count = -1);  // with a count, about the vertical axis
    void NodeRotate3D(Node* node, float turn_secs, int count = -1);
    void NodeArrow(Node* node, Vec2 by, float from, float to, bool forever, float secs);
    void NodeFlutter(Node* node, Vec2 middle, Vec2 area, bool stop = true);
    void NodeFlutterLight(Node* node, float base_y, float rise, float growth, float secs, bool stop = true);

    // --- Menus. `mask` is the dark layer behind the panel, or null.
    void MenuIn(Node* node, Vec2 from_scale, Vec2 from, Vec2 to_scale, Vec2 to, Callback done = {},
                float delay = 0, float secs = 0.5f);
    void MenuIn(Node* node, Vec2 from_scale, Vec2 from, float from_angle, Vec2 to_scale, Vec2 to,
                float to_angle, Callback done = {}, float delay = 0, float secs = 0.5f);
    void MenuOut(Node* node, Vec2 from_scale, Vec2 from, Vec2 to_scale, Vec2 to, Callback done = {},
                 float delay = 0, bool hide = true, float secs = 0.5f);
    void MenuOut2(Node* node, Vec2 from_scale, Vec2 from, Vec2 to_scale, Vec2 to, Callback done = {},
                  float delay = 0, bool hide = true);
    void UIMenuIn(Node* mask, Node* panel, Callback done = {});
    void UIMenuOut(Node* mask, Node* panel, Callback done = {});
    void UIMenuEaseInSlowly(Node* mask, Node* panel, Callback middle = {}, Callback done = {});
    void UIMenuEaseIn(Node* mask, Node* panel, Callback middle = {}, Callback done = {});
    // `mask` and `panel` are weak, because either may have gone with its layout. Without a panel `done` runs
    // at once.
    void UIMenuEaseOut(Weak<Node> mask, Weak<Node> panel, Callback done = {});

    // --- Buttons. A negative delay stands for the animation's own; `reset` sets scale 1 first. Some return
    // the delay used, so that the next button can follow.
    float UIBtnEaseIn(Node* button, float delay = -1, bool lock = true, bool reset = false,
                      Callback done = {});
    void UICloseBtnEaseIn(Node* button, float delay = -1, bool lock = true, bool reset = false,
                          Callback done = {});
    void UICloseBtnEaseIn2(Node* button, float delay = -1, bool lock = true, bool reset = false,
                           Callback done = {});
    float UIRewardBtnEaseIn(Node* node, float delay = -1, bool reset = false, Callback done = {},
                            Callback start = {});
    void UIBtnEaseOut(Node* button, float delay = -1, Callback done = {});  // if hidden, `done` never runs
    void UIBtnIdle(Node* node, float delay = 0, float scale = 1);
    void UIBtnClickDown(Node* button, Vec2 base, Callback done = {});
    void UIBtnClickCancel(Node* button, Vec2 base, Callback done = {});
    void UIBtnClickUp(Node* button, Vec2 base, Callback run = {});  // runs `run` half-way through the bounce
    void AddBtnClickListener(Widget* button, Callback on_release, Callback on_click, bool idle = false);

    // --- Appearing for a while
    void NodeScaleInOut(Node* node, float from, float to, float hold, Callback done = {}, bool rise = true);
    void NodeInOut(Node* node, float hold, Callback done = {}, bool rise = true, float distance = 30,
                   bool = false, Callback middle = {}, float delay = 0);
    void NodeInOut2(Node* node, float hold, Callback done = {});
    void NodeInOut3(Node* node, float hold, Callback done = {});
    void NodeFalling(Node* node, float height, float delay = 0, Callback done = {});
    // Moves the node to a random place in `area`.
    void MoveAppearNode(Node* node, Vec2 from, Rect area, float from_scale, float to_scale, float delay = 0,
                        Callback done = {});
    void MoveNode(Node* node, Vec2 from, Rect area, float first_scale, float to_scale, float delay = 0,
                  Callback done = {});
    void FloatIdleNode(Node* node, Vec2 area, int frames = 40, float time_factor = 1);

    // --- Flights to where another node stands when they set off. Frames are 1/45 s.
    void FlyToNode(Node* node, Node* target, float delay = 0, Callback done = {}, int frames = 25,
                   Vec2 offset = {});
    void FlyBezierToNode(Node* node, Node* target, float to_scale, float delay = 0, Callback done = {},
                         int frames = 25, Vec2 offset = {});
    void FlyBendToNode(Node* node, Node* target, float delay = 0, Callback done = {}, bool rise_first = false,
                       bool fixed_time = false);

    // Copies of a picture scatter around `source` and fly into `target` one after the other. Returns how long
    // that takes; `on_arrival` gets each copy's number.
    using OnArrival = std::function<void(int copy)>;
    float CollectNodeSprite(Node* source, Node* parent, const std::string& picture, int count, float step,
                            Rect scatter, Vec2 float_area, float delay, Node* target, OnArrival on_arrival,
                            Callback done, float, float scale, int frames, const std::string& particles = {},
                            float particle_scale = 1, bool pop = false, Vec2 offset = {});
    float CollectNodeSpriteForBezier(Node* source, Node* parent, const std::string& picture, int count,
                                     float step, Rect scatter, Vec2 float_area, float delay, Node* target,
                                     OnArrival on_arrival, Callback done, float, float scale, float to_scale,
                                     int frames, const std::string& streak = {}, float = 0);
    void ApearAndFlySpriteForBezier(Node* parent, const std::string& picture, int order, Vec2 place,
                                    Vec2 area, float from_scale, float scale, Vec2 float_area,
                                    float float_secs, Node* target, float to_scale, const std::string& streak,
                                    Callback done);

    // --- Shakes
    void VibrateNode(Node* node, Vec2 place);
    void ShakeNode(Node* node, float secs, Vec2 strength, Callback done = {});
    void ShakeScreenNode(Node* node, float zoom_secs, float shake_secs, float zoom, bool recentre = true,
                         Callback done = {});
    void WobbleNode(Node* node, float secs, Callback done = {});

    // --- Clocks that show a share of a picture
    Progress* AddProgressTimer(Node* parent, Ref<Sprite> sprite, Vec2 place, bool reversed, float percent);
    void RunProgressTimer(Progress* timer, float from, float to, float secs, Callback done = {},
                          int tag = -1);
    Progress* RunProgressTimer(Node* parent, Ref<Sprite> sprite, Vec2 place, float from, float to, float secs,
                               Callback done = {}, bool reversed = false, float percent = 0, int tag = -1);
    void StopProgressTimer(Progress* timer);
    void PauseProgressTimer(Progress* timer);
    void ResumeProgressTimer(Progress* timer);
};
