/*
 * Plays animations on a node: an armature plays them itself, while any other node gets a skeleton
 * as its child. Built with a null node, the effect stays unbound and Play returns at once.
 */
#include "Implementary/GameObject/Machine/MachineEffect.h"

#include "Core/Common.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "engine/animation/Skeleton.h"

MachineEffect::MachineEffect(Node* node) {
    constexpr int kOverFood = 200;
    if (!node) return;
    node->SetOrder(kOverFood);
    if (auto* figure = dynamic_cast<Armature*>(node))
        InitAniEventObj(figure);
    else
        InitObj(node);
    SetVisible(false);
}

void MachineEffect::Play(int ani_id) {
    if (!node()) return;
    if (ani_id == 0)
        StopAll();
    else if (armature())
        PlayAni(ani_id);
    else
        PlaySpineAni(ani_id);
    SetVisible(ani_id != 0);
}

void MachineEffect::PlaySpineAni(int ani_id) {
    constexpr int kSkeleton = 2;
    const auto* row = AniTbl::SharedAniTbl()->ani(ani_id);
    // An unknown id or a row of another type ends here, before the children are removed, so the
    // previous figure stays in place.
    if (!row || row->type() != kSkeleton) return;
    // Takes away the skeleton of the last call; otherwise figures would pile up.
    node()->RemoveAllChildren();
    SpineTools& tools = *Common::SharedSpineTools();
    if (Skeleton* figure = tools.AddAnimation(ani_id, node())) tools.PlayAnimation(figure, ani_id, {}, false);
}
