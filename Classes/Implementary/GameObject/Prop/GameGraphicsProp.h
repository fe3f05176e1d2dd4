// A prop that paints: dragged over a graphics monster it is a brush or an eraser on its boards. The middle of
// its area is the tip. Its events, with their parameters:
//
//   310 monster, mode              paints there; mode 0 is the brush, any other the eraser
//   317 monster, mode, picture     the same, and that picture lies on top from the first touch on
//   319 monster                    ClearOverlayGraphics clears it
#pragma once

#include "Implementary/GameObject/Prop/GameHandlerProp.h"

class GameGraphicsMonster;

class GameGraphicsProp : public GameHandlerProp {
public:
    static Ref<GameGraphicsProp> Create() { return Make<GameGraphicsProp>(); }

    void GoPos(Vec2 place) override;  // moves the prop, and paints under its tip
    bool UserTouchBegin(int finger, Vec2 place) override;
    bool UserTouchMove(int finger, Vec2 place) override;
    bool UserTouchEnd(int finger, Vec2 place) override;
    void CollisionTargetComplete(GameNegativeObject* target) override;

    void ClearOverlayGraphics();  // slowly, and locks the prop, whose work is done

protected:
    bool OnTouchMoment() override;

private:
    struct Painted {
        GameGraphicsMonster* monster;
        bool brush;
        int picture;  // 0: none
    };
    std::vector<Painted> PaintedOnes() const;
    Vec2 Tip() const;
};
