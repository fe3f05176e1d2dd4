/*
 * Finishes the monster at the end frame without asking the record; with no target, both frames are
 * ignored.
 */
#include "Implementary/GameObject/Monster/GameOneHitMonster.h"

#include "Implementary/GameObject/Prop/GameLivelyProp.h"

void GameOneHitMonster::OnHitAtSignFrame() {
    if (!target()) return;
    if (info()) info()->HitOnce();
    TellProp(kMonsterHitSign);
}

void GameOneHitMonster::OnHitAtEndFrame() {
    if (!target()) return;
    OnCollisionComplete();
    OnDone();
    TellProp(kMonsterHitEnd);
}
