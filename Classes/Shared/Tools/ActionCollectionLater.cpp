// Animations that are still to be made.
#include "Shared/Tools/ActionCollection.h"

#include "engine/base/Log.h"
#include "engine/render/Effects.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

// The text repeats the method's name by hand, so a renamed method needs its text changed as well.
void ActionCollection::FloatNode(Node* node, float, float) { NOT_BUILT("FloatNode"); }
void ActionCollection::FallJeteNode(Node* node, Vec2 to, float delay) { NOT_BUILT("FallJeteNode"); }
void ActionCollection::ShowNodeAction(Node* node, float delay, float secs, float from, float to,
                                      Callback done, bool fade) {
    NOT_BUILT("ShowNodeAction");
}
void ActionCollection::JeteNode(Node* node, bool forever, float delay) { NOT_BUILT("JeteNode"); }
void ActionCollection::JeteNode3(Node* node, float height, float secs, bool forever, float delay) {
    NOT_BUILT("JeteNode3");
}
void ActionCollection::JeteNode3Scale(Node* node, float scale, float peak, float secs, bool forever,
                                      float delay, bool stop) {
    NOT_BUILT("JeteNode3Scale");
}
void ActionCollection::JeteNode2Angle(Node* node, bool forever, float delay, bool stop, Callback done) {
    NOT_BUILT("JeteNode2Angle");
}
void ActionCollection::RockNode(Node* node, float angle, bool forever, float swing_secs, bool stop,
                                Callback done) {
    NOT_BUILT("RockNode");
}
void ActionCollection::RockNode2(Node* node, float angle, float delta, bool, float swing_secs, bool stop) {
    NOT_BUILT("RockNode2");
}
void ActionCollection::PingpongNode(Node* node, Vec2 to, float delay, Callback done) {
    NOT_BUILT("PingpongNode");
}
void ActionCollection::BlinkNode(Node* node, int count, bool forever) { NOT_BUILT("BlinkNode"); }
void ActionCollection::SwapSlot(Node* node, Node* other, Callback done) { NOT_BUILT("SwapSlot"); }
void ActionCollection::PulseNode(Node* node, float first, float second, float secs, bool forever, float delay,
                                 bool stop, Callback done, Callback middle) {
    NOT_BUILT("PulseNode");
}
void ActionCollection::ScaleNode(Node* node, float first, float second, float secs, bool forever, bool stop,
                                 Callback done) {
    NOT_BUILT("ScaleNode");
}
void ActionCollection::ScaleAvgNode(Node* node, Vec2 base, float amount, float secs, bool forever, bool stop,
                                    Callback done) {
    NOT_BUILT("ScaleAvgNode");
}
void ActionCollection::ScaleAvgNode(Node* node, float amount, float secs, bool forever, bool stop,
                                    Callback done) {
    NOT_BUILT("ScaleAvgNode");
}
void ActionCollection::ScaleToNode(Node* node, float from, float to, float secs, Callback done, float delay,
                                   bool stop) {
    NOT_BUILT("ScaleToNode");
}
void ActionCollection::ScaleAvgSpinNode(Node* node, float amount, float secs, bool forever, bool stop,
                                        Callback done) {
    NOT_BUILT("ScaleAvgSpinNode");
}
void ActionCollection::BulgeNode(Node* node, float scale, Callback done) { NOT_BUILT("BulgeNode"); }
// The overloads of BulgeNode share one text, which therefore does not tell which of them was
// called. The same holds for ScaleAvgNode and RunProgressTimer.
void ActionCollection::BulgeNode(Node* node, float from, float to, Callback done) { NOT_BUILT("BulgeNode"); }
void ActionCollection::BulgeNode(Node* node, Vec2 from, Vec2 to, Callback done) { NOT_BUILT("BulgeNode"); }
void ActionCollection::BulgeNodeReverse(Node* node, float to, float from, Callback done) {
    NOT_BUILT("BulgeNodeReverse");
}
void ActionCollection::NodeAppear(Node* node, Callback done, bool stop, float delay) {
    NOT_BUILT("NodeAppear");
}
void ActionCollection::NodeDisAppear(Node* node, Callback first, bool stop, Callback second) {
    NOT_BUILT("NodeDisAppear");
}
void ActionCollection::NodeQuickDisAppear(Node* node, Callback done, bool stop) {
    NOT_BUILT("NodeQuickDisAppear");
}
void ActionCollection::NodeCuteAppear(Node* node, Callback at_start, float delay, bool keep_scale,
                                      bool enable) {
    NOT_BUILT("NodeCuteAppear");
}
void ActionCollection::NodeCuteDisAppear(Node* node, Callback done, float delay, bool keep_scale,
                                         bool disable) {
    NOT_BUILT("NodeCuteDisAppear");
}
void ActionCollection::NodeElasticAppear(Node* node, Callback done, float delay, bool keep_scale) {
    NOT_BUILT("NodeElasticAppear");
}
void ActionCollection::NodeElasticDisAppear(Node* node, Callback done, float delay, bool keep_scale) {
    NOT_BUILT("NodeElasticDisAppear");
}
// The result is an empty Ref, so a caller has to test it before using it as an action.
Ref<Action> ActionCollection::genBounceShowAction(Vec2 scale) {
    NOT_BUILT("genBounceShowAction");
    return {};
}
Ref<Action> ActionCollection::genBounceDisappearAction(Vec2 scale) {
    NOT_BUILT("genBounceDisappearAction");
    return {};
}
void ActionCollection::RotateScaleOut(Node* node, Callback done) { NOT_BUILT("RotateScaleOut"); }
void ActionCollection::RotateScaleIn(Node* node, Callback done) { NOT_BUILT("RotateScaleIn"); }
void ActionCollection::NodeRotate(Node* node, float turn_secs, int count) { NOT_BUILT("NodeRotate"); }
void ActionCollection::NodeRotate3D(Node* node, float turn_secs, int count) { NOT_BUILT("NodeRotate3D"); }
void ActionCollection::NodeArrow(Node* node, Vec2 by, float from, float to, bool forever, float secs) {
    NOT_BUILT("NodeArrow");
}
void ActionCollection::NodeFlutter(Node* node, Vec2 middle, Vec2 area, bool stop) {
    NOT_BUILT("NodeFlutter");
}
void ActionCollection::NodeFlutterLight(Node* node, float base_y, float rise, float growth, float secs,
                                        bool stop) {
    NOT_BUILT("NodeFlutterLight");
}
void ActionCollection::NodeScaleInOut(Node* node, float from, float to, float hold, Callback done,
                                      bool rise) {
    NOT_BUILT("NodeScaleInOut");
}
void ActionCollection::NodeInOut(Node* node, float hold, Callback done, bool rise, float distance, bool,
                                 Callback middle, float delay) {
    NOT_BUILT("NodeInOut");
}
void ActionCollection::NodeInOut2(Node* node, float hold, Callback done) { NOT_BUILT("NodeInOut2"); }
void ActionCollection::NodeInOut3(Node* node, float hold, Callback done) { NOT_BUILT("NodeInOut3"); }
void ActionCollection::NodeFalling(Node* node, float height, float delay, Callback done) {
    NOT_BUILT("NodeFalling");
}
void ActionCollection::MoveAppearNode(Node* node, Vec2 from, Rect area, float from_scale, float to_scale,
                                      float delay, Callback done) {
    NOT_BUILT("MoveAppearNode");
}
void ActionCollection::MoveNode(Node* node, Vec2 from, Rect area, float first_scale, float to_scale,
                                float delay, Callback done) {
    NOT_BUILT("MoveNode");
}
void ActionCollection::FloatIdleNode(Node* node, Vec2 area, int frames, float time_factor) {
    NOT_BUILT("FloatIdleNode");
}
void ActionCollection::FlyToNode(Node* node, Node* target, float delay, Callback done, int frames,
                                 Vec2 offset) {
    NOT_BUILT("FlyToNode");
}
void ActionCollection::FlyBezierToNode(Node* node, Node* target, float to_scale, float delay, Callback done,
                                       int frames, Vec2 offset) {
    NOT_BUILT("FlyBezierToNode");
}
void ActionCollection::FlyBendToNode(Node* node, Node* target, float delay, Callback done, bool rise_first,
                                     bool fixed_time) {
    NOT_BUILT("FlyBendToNode");
}
// The returned time is 0, so a caller that schedules something by it gets no waiting time.
float ActionCollection::CollectNodeSprite(Node* source, Node* parent, const std::string& picture, int count,
                                          float step, Rect scatter, Vec2 float_area, float delay,
                                          Node* target, OnArrival on_arrival, Callback done, float,
                                          float scale, int frames, const std::string& particles,
                                          float particle_scale, bool pop, Vec2 offset) {
    NOT_BUILT("CollectNodeSprite");
    return 0;
}
float ActionCollection::CollectNodeSpriteForBezier(Node* source, Node* parent, const std::string& picture,
                                                   int count, float step, Rect scatter, Vec2 float_area,
                                                   float delay, Node* target, OnArrival on_arrival,
                                                   Callback done, float, float scale, float to_scale,
                                                   int frames, const std::string& streak, float) {
    NOT_BUILT("CollectNodeSpriteForBezier");
    return 0;
}
void ActionCollection::ApearAndFlySpriteForBezier(Node* parent, const std::string& picture, int order,
                                                  Vec2 place, Vec2 area, float from_scale, float scale,
                                                  Vec2 float_area, float float_secs, Node* target,
                                                  float to_scale, const std::string& streak, Callback done) {
    NOT_BUILT("ApearAndFlySpriteForBezier");
}
void ActionCollection::VibrateNode(Node* node, Vec2 place) { NOT_BUILT("VibrateNode"); }
void ActionCollection::ShakeNode(Node* node, float secs, Vec2 strength, Callback done) {
    NOT_BUILT("ShakeNode");
}
void ActionCollection::ShakeScreenNode(Node* node, float zoom_secs, float shake_secs, float zoom,
                                       bool recentre, Callback done) {
    NOT_BUILT("ShakeScreenNode");
}
void ActionCollection::WobbleNode(Node* node, float secs, Callback done) { NOT_BUILT("WobbleNode"); }
// `{}` is a null pointer for this return type, so the result must be tested before it is
// dereferenced.
Progress* ActionCollection::AddProgressTimer(Node* parent, Ref<Sprite> sprite, Vec2 place, bool reversed,
                                             float percent) {
    NOT_BUILT("AddProgressTimer");
    return {};
}
void ActionCollection::RunProgressTimer(Progress* timer, float from, float to, float secs, Callback done,
                                        int tag) {
    NOT_BUILT("RunProgressTimer");
}
// Takes a parent and a sprite where the overload above takes a finished timer, and returns a
// Progress pointer, which is null here.
Progress* ActionCollection::RunProgressTimer(Node* parent, Ref<Sprite> sprite, Vec2 place, float from,
                                             float to, float secs, Callback done, bool reversed,
                                             float percent, int tag) {
    NOT_BUILT("RunProgressTimer");
    return {};
}
void ActionCollection::StopProgressTimer(Progress* timer) { NOT_BUILT("StopProgressTimer"); }
void ActionCollection::PauseProgressTimer(Progress* timer) { NOT_BUILT("PauseProgressTimer"); }
void ActionCollection::ResumeProgressTimer(Progress* timer) { NOT_BUILT("ResumeProgressTimer"); }
