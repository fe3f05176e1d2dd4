// ActionCollection's instance, and its functions that delay calls, move nodes and scale them.
#include "Shared/Tools/ActionCollection.h"

#include "Core/Singleton.h"
#include "Shared/Tools/ActionChain.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"

namespace {

// Shows the node at the scale `from`, and after the delay scales it to `to`.
void ScaleFromTo(Node* node, float from, Vec2 to, float delay, float secs, Ease ease, Callback done) {
    if (!node) return;
    Chain chain(node);
    node->SetScale(from);
    node->Show();
    chain.Run({Wait(delay), ScaleTo(to, secs, ease)}, {.scale = to}, std::move(done));
}

}  // namespace

ActionCollection* ActionCollection::SharedActionCollection() { return Singleton<ActionCollection>::Get(); }

void ActionCollection::PurgeActionCollection() { Singleton<ActionCollection>::Purge(); }

// --- Calls after a delay

void ActionCollection::DelayTimeFunc(Node* node, float delay, Callback run, int tag) {
    if (!node) return LogFault("DelayTimeFunc: no node, the call never comes");
    const Ref<Action> action = Sequence({Wait(delay), Call(std::move(run))});
    action->SetTag(tag);
    node->Run(action);
}

void ActionCollection::DelayTimeFuncN(Node* node, float delay, std::function<void(Node*)> run) {
    DelayTimeFunc(node, delay, [node, run = std::move(run)] { run(node); });
}

void ActionCollection::DelayTimeFuncND(Node* node, float delay, std::function<void(Node*, void*)> run,
                                       void* data) {
    DelayTimeFunc(node, delay, [node, run = std::move(run), data] { run(node, data); });
}

void ActionCollection::DelayTimeFuncO(Node* node, float delay, std::function<void(Object*)> run,
                                      Object* object) {
    DelayTimeFunc(node, delay, [run = std::move(run), object] { run(object); });
}

// --- Moves

void ActionCollection::SetNodePostion(Node* node, Vec2 place) {
    if (!node) return;
    node->StopAllActions();
    node->SetPosition(place);
}

void ActionCollection::MoveTo(Node* node, Vec2 from, Vec2 to, float delay, Callback done, float secs) {
    if (!node) return;
    Chain chain(node);
    node->Show();
    node->SetPosition(from);
    chain.Run({Wait(delay), ::MoveTo(to, secs, BackIn)}, {}, std::move(done));
}

void ActionCollection::MoveTo2(Node* node, Vec2 to, float delay, float secs, Callback done) {
    if (node) Chain(node).Run({Wait(delay), ::MoveTo(to, secs, ExpoOut)}, {}, std::move(done));
}

void ActionCollection::MoveTo3(Node* node, Vec2 from, Vec2 to, float delay, bool stop, Callback done,
                               float secs) {
    if (!node) return;
    Chain chain(node, stop);
    node->Show();
    node->SetPosition(from);
    chain.Run({Wait(delay), ::MoveTo(to, secs, BackOut)}, {}, std::move(done));
}

void ActionCollection::MoveToSmooth(Node* node, float secs, Vec2 from, Vec2 from_scale, Vec2 to,
                                    Vec2 to_scale, Callback done, float delay) {
    if (!node) return;
    Chain chain(node);
    node->SetPosition(from);
    node->SetScale(from_scale);
    chain.Run({Wait(delay), Together({::MoveTo(to, secs), ::ScaleTo(to_scale, secs)})}, {.scale = to_scale},
              std::move(done));
}

void ActionCollection::MoveOut(Node* node, Vec2 to, Callback done) {
    if (node) Chain(node).Run({Together({::MoveTo(to, 0.5f, ExpoIn), FadeOut(0.5f)})}, {}, std::move(done));
}

void ActionCollection::NodeIn(Node* node, Vec2 from, Vec2 to, float delay, Callback done) {
    if (!node) return;
    Chain chain(node);
    node->SetPosition(from);
    chain.Run({Wait(delay), Place(from), ::MoveTo(to, 0.5f, ExpoOut)}, {}, std::move(done));
}

void ActionCollection::NodeOut(Node* node, Vec2 to, Callback done) {
    if (node) Chain(node).Run({::MoveTo(to, 0.5f, ExpoIn)}, {}, std::move(done));
}

void ActionCollection::ScaleToMove(Node* node, Vec2 to, float delay, float secs, float scale, Callback done) {
    if (node)
        Chain(node).Run({Wait(delay), Together({::ScaleTo(scale, secs), ::MoveTo(to, secs)})},
                        {.scale = Vec2{scale, scale}}, std::move(done));
}

void ActionCollection::ScaleToMoveAndBack(Node* node, Vec2 to, float delay, float secs, float peak,
                                          Callback done) {
    if (!node) return;
    Chain chain(node);
    const float third = secs / 3;
    chain.Run({Wait(delay), Together({::MoveTo(to, secs), Sequence({::ScaleTo(peak, third), Wait(third),
                                                                    ::ScaleTo(chain.scale, third)})})},
              {.scale = chain.scale}, std::move(done));
}

// --- Scales

void ActionCollection::ScaleTo(Node* node, float scale, float delay, float secs, Callback done) {
    if (!node) return;
    Chain chain(node);
    node->Show();
    chain.Run({Wait(delay), ::ScaleTo(scale, secs)}, {.scale = Vec2{scale, scale}}, std::move(done));
}

void ActionCollection::EaseBackOutScaleTo(Node* node, float from, float to, float delay, float secs,
                                          Callback done) {
    ScaleFromTo(node, from, {to, to}, delay, secs, BackOut, std::move(done));
}

void ActionCollection::EaseBackOutScaleTo(Node* node, float from, float to_x, float to_y, float delay,
                                          float secs, Callback done) {
    ScaleFromTo(node, from, {to_x, to_y}, delay, secs, BackOut, std::move(done));
}

void ActionCollection::EaseBackInScaleTo(Node* node, float from, float to, float delay, float secs,
                                         Callback done) {
    ScaleFromTo(node, from, {to, to}, delay, secs, BackIn, std::move(done));
}
