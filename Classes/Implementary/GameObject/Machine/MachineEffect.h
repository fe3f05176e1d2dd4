// The steam, sparks or smoke of a machine: an armature, or a node that gets a skeleton for each animation.
#pragma once

#include "Implementary/GameObject/GameAniEventObject.h"

class MachineEffect : public GameAniEventObject {
public:
    explicit MachineEffect(Node* node);  // hidden at first; does nothing if `node` is null
    void Play(int ani_id);               // 0 hides it

private:
    void PlaySpineAni(int ani_id);
};
