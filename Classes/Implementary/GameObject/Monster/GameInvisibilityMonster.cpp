/*
 * Shows the monster's picture through a mask shaped like a prop's area. When the monster becomes
 * active, event 500 moves the first child of its node under a clip node, which sits in a follow
 * node below the same monster node. UpdatePos then keeps the mask on the prop's middle, and Clear
 * moves the picture back out. Both the clip and the prop are held weakly and checked before use.
 */
#include "Implementary/GameObject/Monster/GameInvisibilityMonster.h"

#include <numbers>

#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Prop/GameProp.h"
#include "Implementary/GameObject/Prop/PropCollection.h"
#include "Shared/Custom/FollowNode.h"
#include "engine/render/Effects.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

enum Shape { kBox, kOval };

// The window's shape, with its middle at (0, 0).
Ref<Node> Window(int shape, Vec2 size) {
    constexpr int kCorners = 200;
    const Vec2 half = size / 2;
    std::vector<Vec2> corners = {-half, {half.x, -half.y}, half, {-half.x, half.y}};
    if (shape == kOval) {
        corners.clear();
        for (int i = 0; i < kCorners; ++i) {
            // The corners lie 360 / 200 = 1.8 degrees apart. Corner 50 is at 90 degrees, which
            // gives (0, half.y).
            const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kCorners;
            corners.push_back(half * Vec2{std::cos(angle), std::sin(angle)});
        }
    }
    auto window = Make<Shapes>();
    window->Polygon(corners, kWhite);
    return window;
}

}  // namespace

void GameInvisibilityMonster::Active() {
    GameOneHitMonster::Active();
    HandleFsmEvent(500);
}

// Takes the window away again: the picture stands free as before.
void GameInvisibilityMonster::Clear() {
    if (ClipNode* clip = clip_.get()) {
        // The picture is held by a Ref and moved out before the window is removed, since it would
        // otherwise go with it.
        const Ref<Node> content = clip->Children().empty() ? nullptr : clip->Children().front();
        if (content && node()) content->MoveUnder(node());
        clip->Parent()->Remove();
    }
    clip_ = {};
    GameOneHitMonster::Clear();
}

void GameInvisibilityMonster::AddReactions() {
    GameOneHitMonster::AddReactions();
    React<GameInvisibilityMonster>(
        this, {{500, &GameInvisibilityMonster::event_monster_init_invisibility_stencil}});
}

void GameInvisibilityMonster::event_monster_init_invisibility_stencil() {
    // Active can come again, and the clip_ check keeps the picture from being wrapped twice.
    if (clip_ || !node() || node()->Children().empty()) return;
    const int shape = Parm(500, 2);
    const bool hides_inside = Parm(500, 3) == 0;
    prop_ = LevelProps().Named(Parm(500, 1), "GameInvisibilityMonster event 500");
    if (!prop_ || (shape != kBox && shape != kOval)) return;
    const Ref<Node> content = node()->Children().front();
    // The size is measured once, here. Later only the position follows the prop.
    auto clip = Make<ClipNode>(Window(shape, prop_->GetObjAreaInWorld().Size()));
    clip->SetInverted(hides_inside);
    auto window = Make<FollowNode>([self = Weak<GameInvisibilityMonster>(this)] {
        if (self) self->UpdatePos();
    });
    window->AddChild(clip);
    node()->AddChild(window);
    content->MoveUnder(clip);
    clip_ = clip.get();
    UpdatePos();
}

void GameInvisibilityMonster::UpdatePos() {
    if (clip_ && prop_ && prop_->node())
        clip_->Mask()->SetPosition(clip_->FromWorld(prop_->GetObjAreaInWorld().Middle()));
}

void GameInvisibilityMonster::SetStencilVisible(bool visible) {
    if (clip_) clip_->Mask()->SetVisible(visible);
}

void GameInvisibilityMonster::RefreshImgRes(int res) {
    const StaticRes* picture = res == -1 ? nullptr : FindRes(res);
    SetOpacity(255);
    // While the window exists the picture hangs under the clip node, otherwise directly under the
    // monster's node.
    const Node* holder = clip_ ? clip_.get() : node();
    if (!picture || !holder || holder->Children().empty()) return;
    if (auto* image = dynamic_cast<ImageView*>(holder->Children().front().get()))
        image->SetFile(picture->file());
}

// Jumps up above the prop, and drops onto it.
bool GameInvisibilityMonster::OnHitMoment() {
    constexpr float kSecs = 0.2f, kAbove = 200, kOn = 40;
    if (!GameOneHitMonster::OnHitMoment()) return false;
    if (!target() || !node()->Parent()) return true;
    const Vec2 prop = target()->GetWorldPosAR();
    // The first move is relative, the second absolute. In an unscaled parent at the world's
    // origin, a monster at (100, 50) and a prop at (300, 100) give a move by (200, 250) to (300,
    // 300), then a drop to (300, 140).
    RunAction(Sequence({MoveBy(prop - GetWorldPosAR() + Vec2{0, kAbove}, kSecs),
                        MoveTo(node()->Parent()->FromWorld(prop) + Vec2{0, kOn}, kSecs)}));
    return true;
}
