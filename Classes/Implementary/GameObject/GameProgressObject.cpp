/*
 * Builds a clock from up to three child nodes of a holder and runs its dial. InitProgressObj must
 * come first, as it sets the holder and creates the dial; the pictures around it are made on
 * demand by RefreshLayer. The holder belongs to GameObject, so pausing and stopping have to deal
 * with it and the dial separately.
 */
#include "Implementary/GameObject/GameProgressObject.h"

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/View/ViewBars.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "engine/base/Log.h"
#include "engine/render/Effects.h"
#include "engine/render/Sprite.h"

void GameProgressObject::InitProgressObj(Node* holder, int dial_id, int front_id, int back_id) {
    constexpr float kStartAngle = 185;
    InitObj(holder, false);
    // Forgets the layers of an earlier holder, so that RefreshLayer makes new sprites under this
    // one.
    back_ = dial_ = front_ = {};
    if (!holder) return;
    RefreshBg(back_id);
    dial_ = ViewBars::AddProgressTimer(holder, dial_id, {});
    if (dial_) dial_->SetRotation(kStartAngle);
    RefreshFg(front_id);
}

void GameProgressObject::RefreshLayer(Weak<Node>& layer, int res_id, int order) {
    // With 0, a picture that is already shown stays.
    if (res_id == 0 || !node()) return;
    if (!FindRes(res_id)) return LogFault("no picture %d for a clock", res_id);
    if (!layer) {
        const Ref<Node> sprite = Make<Sprite>();
        node()->AddChild(sprite, order);
        // The holder owns the sprite from here on; the layer only watches it, and a lost sprite is
        // made anew at the next refresh.
        layer = sprite;
    }
    // The cast holds because back_ and front_ are filled only here, with sprites.
    ViewImages::RefreshSpriteResId(static_cast<Sprite*>(layer.get()), res_id);
}

Progress* GameProgressObject::timer() const { return static_cast<Progress*>(dial_.get()); }

void GameProgressObject::RefreshProgress(int res_id) { ViewBars::RefreshProgressTimerResId(timer(), res_id); }

void GameProgressObject::RunTimer(float secs, Callback done) {
    ViewBars::RunProgressTimer(timer(), 0, 100, secs, std::move(done));
}

void GameProgressObject::ResetTimer() {
    if (dial_) timer()->SetPercent(0);
}

void GameProgressObject::PauseTimer() {
    ViewBars::PauseProgressTimer(timer());
    if (node()) node()->Pause();
}

void GameProgressObject::ResumeTimer() {
    ViewBars::ResumeProgressTimer(timer());
    if (node()) node()->Resume();
}

void GameProgressObject::SetTimerVisible(bool visible) {
    // The holder's own visibility isn't touched.
    for (Node* layer : {back_.get(), dial_.get(), front_.get()})
        if (layer) layer->SetVisible(visible);
}

bool GameProgressObject::IsTimerVisible() const { return dial_ && dial_->Visible(); }

void GameProgressObject::StopAll() {
    GameObject::StopAll();
    // The dial is a node of its own, so stopping the holder's actions doesn't reach it.
    if (dial_) dial_->StopAllActions();
}

void GameProgressObject::Clear() {
    // GameObject::Clear stops the holder's actions only, so the dial's are ended here.
    StopAll();
    GameObject::Clear();
}

void GameProgressObject::CopyFrom(const Object* other) {
    if (dynamic_cast<const GameProgressObject*>(other)) GameObject::CopyFrom(other);
}
