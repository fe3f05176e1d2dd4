// The decorations of the selected chapter.
#pragma once

#include "engine/base/Object.h"

class GameDecoration;

class GameDecoration;

class DecorationCollection : public Object {
public:
    void ClearGameDecorations();
    bool InitGameDecorations(int chapter);
    GameDecoration* game_decoration_for_index(int index) const;
};
