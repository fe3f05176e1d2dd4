/*
 * Starts movements on nodes: idle ones from the shared collection, armatures and looping timelines
 * by their number in the animation table.
 */
#include "Implementary/Screen/View/Motion.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "Implementary/Screen/View/Placing.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Armature.h"
#include "engine/layout/Layout.h"
#include "engine/layout/Timeline.h"
#include "engine/scene/Node.h"

void Breathe(Node* node, float scale) { Animations().UIBtnIdle(node, 0, scale); }

Armature* PlayOnce(Node* host, int animation, const Node* at, const Callback& done, float speed) {
    // Must come before MiddleOf, which reads `at` unchecked.
    if (!at) return Run(done), nullptr;
    constexpr int kAboveCells = 10;
    Armature* effect =
        EffectNodes::PlayAniNode(host, animation, MiddleOf(at, host), kAboveCells, animation, done, speed);
    if (!effect) Run(done);
    return effect;
}

void LoopTimeline(Node* node, int animation) {
    const Ani* row = AniTbl::SharedAniTbl()->ani(animation);
    if (!node || !row) return;
    // Ends all actions of the node, so that a second call doesn't stack loops. An unknown number
    // returns earlier and leaves them running.
    node->StopAllActions();
    const Ref<Timeline> timeline = BuildTimeline(row->ani_file_path());
    timeline->RunOn(node);
    timeline->PlayFrom(0, true);
}
