/*
 * Shows a monster as a picture that event 200 puts on and event 201 fades out, and copies such a
 * look between monsters. The picture's number comes from the record, where -1 means nothing to put
 * on.
 */
#include "Implementary/GameObject/Monster/GameSkinMonster.h"

#include "Core/Shortcuts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"

void CopyLook(const GameMonster& from, GameMonster& to) {
    const ImageView* other = from.image_node();
    ImageView* own = to.image_node();
    // Both need an image node, otherwise the look stays as it is.
    if (!own || !other) return;
    own->SetFile(other->File());
    own->SetVisible(other->Visible());
    own->SetOpacity(other->Opacity());
}

void GameSkinMonster::InitMonster(int type, Node* node, bool record) {
    GameMonster::InitMonster(type, node, record);
    RegisterTouchListener();
}

void GameSkinMonster::CopyFrom(const Object* other) {
    GameMonster::CopyFrom(other);
    // The base has copied type and record by now; only another GameSkinMonster also passes on its
    // picture.
    if (const auto* from = dynamic_cast<const GameSkinMonster*>(other)) CopyLook(*from, *this);
}

void GameSkinMonster::AddReactions() {
    GameMonster::AddReactions();
    React<GameSkinMonster>(
        this, {{200, &GameSkinMonster::monster_dressup}, {201, &GameSkinMonster::monster_dressdown}});
}

void GameSkinMonster::monster_dressup() {
    if (info()->look == -1) return;
    StopAll();  // it may be fading out
    SetVisible(true);
    // Also restores full opacity, which an interrupted fade may have lowered.
    RefreshImgRes(info()->look);
}

void GameSkinMonster::monster_dressdown() {
    constexpr float kSecs = 0.2f;
    Animations().FadeOutNode(node(), kSecs, {}, true, 0, true);
}
