// A monster that shows only inside a window as large as a prop's area, or only outside it. The window follows
// the prop.
//
// Event 500: prop, shape (0 box, 1 oval), 0 to hide inside and show outside
#pragma once

#include "Implementary/GameObject/Monster/GameOneHitMonster.h"

class ClipNode;

class GameInvisibilityMonster final : public GameOneHitMonster {
public:
    static Ref<GameInvisibilityMonster> Create() { return Make<GameInvisibilityMonster>(); }

    void Active() override;
    void Clear() override;
    void RefreshImgRes(int res) override;  // changes the picture behind the window
    void SetStencilVisible(bool visible);

protected:
    bool OnIdleMoment() override { return GameOneHitMonster::OnIdleMoment(), false; }
    bool OnHitMoment() override;
    void AddReactions() override;

private:
    void event_monster_init_invisibility_stencil();
    void UpdatePos();

    Weak<ClipNode> clip_;
    Weak<GameProp> prop_;
};
