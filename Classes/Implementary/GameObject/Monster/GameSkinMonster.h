// A monster that GameCellsProps dress. Its look is the number of a picture.
//
// Event 200: may be dressed; 201: may be undressed
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GameSkinMonster final : public GameMonster {
public:
    static Ref<GameSkinMonster> Create() { return Make<GameSkinMonster>(); }

    void InitMonster(int type, Node* node, bool record = true) override;
    void CopyFrom(const Object* other) override;  // copies the picture too
    bool UserTouchBegin(int, Vec2) override { return true; }
    bool UserTouchMove(int, Vec2) override { return false; }
    bool UserTouchEnd(int, Vec2) override { return false; }

protected:
    void AddReactions() override;

private:
    void monster_dressup();
    void monster_dressdown();
};

// Copies the look of one picture monster to another.
void CopyLook(const GameMonster& from, GameMonster& to);
