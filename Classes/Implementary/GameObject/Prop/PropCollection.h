// The props of a level. The code that makes a prop puts it here at the index of its type, which is the row's
// "ID" less 1. Rows and targets name a prop by that "ID". No level that players reach has any.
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
    GameProp* game_prop(int type) const;  // null outside the list
    // `id` is the "ID" in a row. Logs a missing prop with `operation`, the name of what looked for it.
    GameProp* Named(int id, const std::string& operation) const;

    void PropsClear();
    void PropsGoReady(EPropSubType which);
    void PropsGoActive(EPropSubType which);  // skips handler props that aren't GameLivelyProps
    void SetPropTargetsDisplay(bool show, EPropSubType which);
    void ClearGameProps();

    // The prop that the player took up last.
    GameProp* cur_game_prop() const { return current_.get(); }
    void SetCurGameProp(GameProp* prop) { current_ = prop; }

private:
    std::vector<GameProp*> Those(EPropSubType which) const;

    std::vector<Ref<GameProp>> props_;
    Weak<GameProp> current_;
};

PropCollection& LevelProps();
