// The props of a level by type. Whoever makes them puts them here: the place is the type, which is the row's
// "ID" less 1. Rows and targets name a prop by that "ID". Players' levels have none.
#pragma once

#include <string>
#include <vector>

#include "Implementary/GameObject/Prop/GameProp.h"

enum EPropSubType { kHandlerProps = 1, kDressUpProps, kAllProps };

class PropCollection : public Object {
public:
    PropCollection();
    ~PropCollection() override;

    std::vector<Ref<GameProp>>& game_props() { return props_; }
    GameProp* game_prop(int type) const;  // none outside the list
    // By the number in a row; a missing one is logged with the operation that looked for it.
    GameProp* Named(int id, const std::string& operation) const;

    void PropsClear();
    void PropsGoReady(EPropSubType which);
    void PropsGoActive(EPropSubType which);  // of those that the player moves only the lively ones
    void SetPropTargetsDisplay(bool show, EPropSubType which);
    void ClearGameProps();

    // That the player took up last.
    GameProp* cur_game_prop() const { return current_.get(); }
    void SetCurGameProp(GameProp* prop) { current_ = prop; }

private:
    std::vector<GameProp*> Those(EPropSubType which) const;

    std::vector<Ref<GameProp>> props_;
    Weak<GameProp> current_;
};

PropCollection& LevelProps();
