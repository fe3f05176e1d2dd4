#include "Implementary/GameObject/Decoration/GameDecoration.h"

#include "engine/base/Log.h"

void GameDecoration::InitDecoration(int id, Node* panel, bool with_progress) { NOT_BUILT("decorations"); }

Widget* GameDecoration::GetRecommendDecorationWidget() const {
    NOT_BUILT("decorations");
    return nullptr;
}
