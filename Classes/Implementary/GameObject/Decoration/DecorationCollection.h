// The decorations of the selected chapter, in the chapter's order. BackgroundView gives them their panels.
#pragma once

#include <vector>

#include "Implementary/GameObject/Decoration/GameDecoration.h"

class DecorationCollection : public Object {
public:
    bool InitGameDecorations();
    void ClearGameDecorations() { decorations_.clear(); }
    void DecorationsClear();  // lets go of the panels, but keeps the decorations
    void UpdateRecommendFlag();

    const std::vector<Ref<GameDecoration>>& game_decorations() const { return decorations_; }
    GameDecoration* game_decoration(int id) const;
    GameDecoration* game_decoration_for_index(int index) const;

    Weak<GameDecoration> touched_decoration;

private:
    std::vector<Ref<GameDecoration>> decorations_;
};
