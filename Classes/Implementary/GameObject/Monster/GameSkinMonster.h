// A monster that cells props dress: its look is the number of a picture.
//
//   200 may be dressed, 201 undressed
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GameSkinMonster final : public GameMonster {
public:
    static Ref<GameSkinMonster> Create() { return Make<GameSkinMonster>(); }

    void InitMonster(int type, Node* node, bool record = true) override;
    void CopyFrom(const Object* other) override;  // its picture as well
    bool UserTouchBegin(int, Vec2) override { return true; }
    bool UserTouchMove(int, Vec2) override { return false; }
    bool UserTouchEnd(int, Vec2) override { return false; }

protected:
    void AddReactions() override;

private:
    void monster_dressup();
    void monster_dressdown();
};

// A picture monster takes over how another looks.
void CopyLook(const GameMonster& from, GameMonster& to);
