#include "Implementary/GameObject/Decoration/DecorationCollection.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(DecorationCollection)

void DecorationCollection::ClearGameDecorations() { NOT_BUILT("decorations"); }

bool DecorationCollection::InitGameDecorations(int chapter) {
    NOT_BUILT("decorations");
    return false;
}

GameDecoration* DecorationCollection::game_decoration_for_index(int index) const {
    NOT_BUILT("decorations");
    return nullptr;
}
