// A prop that the player moves by hand. Its StaticHandlerProp row says where it is touched, how far it may go
// and which animations it plays, and adds further events.
#pragma once

#include "Implementary/GameObject/Prop/GameProp.h"

class GameHandlerProp : public GameProp {
public:
    void InitProp(int type, Node* node, Node* lock = nullptr, bool record = true) override;
    const StaticHandlerProp* handler() const {
        return prop_info() ? prop_info()->static_handler_prop() : nullptr;
    }

    bool ExistFsmEvent(int id) const override;
    Rect GetObjAreaInWorld() const override;

protected:
    int ani_id(Phase phase) const override;
    bool OnTouchMoment() override;
    // Moves the prop back by as much as `area` sticks out of its range.
    void KeepInRange(const Rect& area);
};
