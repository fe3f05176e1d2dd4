// A monster that the player touches or drags. Its events, with their parameters:
//
//   400 prop                is thrown into the prop when dragged onto it; 401: lies above all while held
//   402                     touches hit it and trigger it in turn
//   404 monster             that monster is hit too; 405: also by a line that the player draws to it
//   407 text                the particles of that line
//   403, 406 prop, monster  when this monster is hit without a prop, that prop hits that monster
//   100                     this monster stays after a hit without a prop, which otherwise ends it
#pragma once

#include "Implementary/GameObject/Monster/GameOneHitMonster.h"

class Particles;

class GameControlMonster final : public GameOneHitMonster {
public:
    static Ref<GameControlMonster> Create() { return Make<GameControlMonster>(); }

    void InitMonster(int type, Node* node, bool record = true) override;
    bool UserTouchBegin(int finger, Vec2 place) override;
    bool UserTouchMove(int finger, Vec2 place) override;
    bool UserTouchEnd(int finger, Vec2 place) override;
    bool UserTouchCancelled(int finger, Vec2 place) override;

protected:
    bool OnHitMoment() override;
    void OnHitAtSignFrame() override;
    void OnHitAtEndFrame() override;
    void AddReactions() override;

private:
    void monster_on_hit_throw_into_prop();
    void monster_ontouch_cause_onhit_ontrigger_keep_opposite();
    void monster_onhit_cause_monster_onhit();
    void LetPropHitMonster(int event);
    // --- The line to another monster
    void monster_locusmove_cause_blink(Vec2 place);
    void monster_locusmove_replaceby_touchmove(Vec2 place);
    void monster_locusmove_cause_blinkstop();
    Particles* Trail() const;
};
