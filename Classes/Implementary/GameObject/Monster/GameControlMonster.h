// A monster that the player takes in hand, as its row allows:
//
//   400 prop               thrown into the prop when it comes over it; 401 on top of all meanwhile
//   402                    each touch hits it, or triggers it, in turn
//   404 monster            is hit with it; with 405 the player draws a line there; 407 text of what trails it
//   403, 406 prop, monster that prop hits that monster when this one is hit by none; 100 it stays after it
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
    // --- The line
    void monster_locusmove_cause_blink(Vec2 place);
    void monster_locusmove_replaceby_touchmove(Vec2 place);
    void monster_locusmove_cause_blinkstop();
    Particles* Trail() const;
};
