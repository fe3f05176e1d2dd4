/*
 * Puts a picture on the HUD's root at a world position, flies it to the goal icon and clears it
 * away there. Both flight functions build a Flyer, stop early if it has no node, and give
 * ArriveAtGoal to the animation as its last step. That step hides the picture, runs the caller's
 * `done` and lets the goal icon react.
 */
#include "Implementary/Screen/Play/Game/GoalFlights.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"

namespace {

constexpr int kTrail = 1;

}  // namespace

Flyer::Flyer(const StaticRes* picture, Vec2 world, Vec2 size) {
    constexpr int kOrder = 10;
    Node* layer = Hud() ? Hud()->editor_root() : nullptr;
    if (!layer) return;
    // Two nodes are needed because on arrival the picture disappears at once, while the carrier
    // with its trail stays. After the constructor the layer keeps them alive; `node` and `sprite`
    // are plain pointers.
    const Ref<Node> carrier = Make<Node>();
    const Ref<Sprite> shown = Make<Sprite>();
    ViewImages::RefreshSpriteRes(shown, picture);
    shown->SetSize(size);
    carrier->AddChild(shown, kOrder);
    carrier->SetPosition(layer->FromWorld(world));
    layer->AddChild(carrier, kOrder);
    node = carrier;
    sprite = shown;
}

Callback Flyer::ArriveAtGoal(Callback done) const {
    // Copies the Flyer, because the one in the calling function is a local that may be gone when
    // the flight ends.
    return [*this, done = std::move(done)] {
        constexpr float kFadeSecs = 1;
        sprite->Hide();
        if (Particles* trail = AnimationTools::SharedAnimationTools()->GetParticle(kTrail, node))
            trail->StopEmission();
        // Only the removal waits for the trail; `done` runs at once.
        node->Run(Sequence({Wait(kFadeSecs), RemoveSelf()}));
        Run(done);
        // Asked again, as the HUD may have gone during the flight or in `done`.
        if (Hud()) Hud()->EffectObjectiveIcon();
    };
}

void FlyBentToGoal(int picture, Vec2 world, bool rise_first, EAudioId sound, Callback done) {
    const Flyer flyer(FindRes(picture), world);
    if (!flyer.node) return Run(done);
    Animations().FlyBendToNode(flyer.node, Hud()->GetEffectObjective(), 0,
                               flyer.ArriveAtGoal(std::move(done)), rise_first);
    Sounds().PlayEffect(sound);
}

void FlyCoinToGoal(Vec2 world, Callback done) {
    constexpr int kDoubleMark = 20626;
    const Flyer flyer(Level().GetLevelObjectiveIconRes(), world);
    if (!flyer.node) return Run(done);
    if (Boosters().IsUsedProp(BoosterId::kDoubleIncome))
        ViewImages::AddSpriteForResId(flyer.sprite, kDoubleMark, {54, 14});
    ViewImages::AddPartical(flyer.node, kTrail);
    Animations().FlyToNode(flyer.node, Hud()->GetEffectObjective(), 0, flyer.ArriveAtGoal(std::move(done)));
}
