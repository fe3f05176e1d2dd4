/*
 * Plays one-shot effects from the animation table under a parent node. Timeline effects are built
 * here from their layout file and clean up after themselves in the last-frame callback, while
 * armatures are passed on to the shared animation tools. The row's kind is checked before anything
 * is built or added.
 */
#include "Implementary/Screen/View/EffectNodes.h"

#include "Core/Common.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Screen/AnimationTools.h"
#include "engine/layout/Layout.h"
#include "engine/render/Sprite.h"

namespace {

const Ani* Find(Node* parent, int id, Ani::EType type) {
    const Ani* row = parent ? AniTbl::SharedAniTbl()->ani(id) : nullptr;
    return row && row->type() == type ? row : nullptr;
}

}  // namespace

Node* EffectNodes::PlayEffectNode(Node* parent, int id, Vec2 place, int order, int tag, Callback done,
                                  float speed) {
    // The default part runs from frame 0 to the end and removes the effect.
    return PlayEffectNode(parent, id, Part(), place, order, tag, std::move(done), speed);
}

Node* EffectNodes::PlayEffectNode(Node* parent, int id, const Part& part, Vec2 place, int order, int tag,
                                  Callback done, float speed) {
    const Ani* row = Find(parent, id, Ani::kTimeline);
    const Ref<Node> node = row ? BuildLayout(row->ani_file_path()) : nullptr;
    if (!node) return nullptr;
    node->SetPosition(place);
    // With `tag` 0, effect 512 can be found under the parent by the tag 512.
    node->SetTag(tag == 0 ? id : tag);
    parent->AddChild(node, order);

    const Ref<Timeline> timeline = BuildTimeline(row->ani_file_path());
    // Runs with the node already in its parent and before playing starts. A speed set in here is
    // overwritten by the next line.
    if (part.dress) part.dress(node, timeline);
    timeline->SetSpeed(speed);
    // The node is held weakly, since the timeline runs on it and a strong reference could keep
    // both alive.
    timeline->OnLastFrame([weak = Weak<Node>(node), goes = part.goes, done = std::move(done)] {
        const Callback end = done;  // a copy, since removing the node destroys `done`
        if (weak && goes) weak->Remove();
        Run(end);
    });
    timeline->RunOn(node);
    if (part.last == -1)
        timeline->PlayFrom(part.first);
    else
        timeline->Play(part.first, part.last, false);
    return node;
}

Armature* EffectNodes::PlayAniNode(Node* parent, int id, Vec2 place, int order, int tag, Callback done,
                                   float speed) {
    if (!Find(parent, id, Ani::kArmature)) return nullptr;
    return Common::SharedAnimationTools()->PlayAndRemoveAnimation(id, parent, place, tag, order,
                                                                  std::move(done), speed);
}

void EffectNodes::ChangeAniRes(Armature* armature, const std::string& bone, const std::string& picture,
                               bool is_display) {
    if (!armature) return;
    if (is_display)
        armature->ShowDisplay(bone, picture);
    else
        Common::SharedAnimationTools()->ChangeBoneSkin(armature, bone, Make<Sprite>(picture));
}
