/*
 * Puts a role's figure into a menu and keeps it moving by a step that schedules itself again.
 * ShowRoleFigure creates the figure and DressRoleFigure changes one that exists; both go through
 * Begin, which sets the skin and restarts the cycle.
 */
#include "Implementary/Screen/Menu/Player/Shared/RoleFigure.h"

#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "engine/animation/Skeleton.h"

namespace {

constexpr ERoleAniType kIdle = 0, kHappy = 1;

// The next turn is an action of the figure, so stopping the figure's actions ends the cycle.
void TakeTurn(Skeleton* figure, int happy, int idle, bool now) {
    constexpr float kBetween = 5;
    if (now) SpineTools::SharedSpineTools()->PlayMixAnimation(figure, happy, idle, true, 0, true, {}, false);
    ViewDelays::DelayTimeFunc(
        kBetween, [=] { TakeTurn(figure, happy, idle, true); }, figure);
}

void Begin(Skeleton* figure, const RoleInfo& role, int cloth, bool now) {
    if (const RoleClothInfo* worn = role.GetClothInfo(cloth)) figure->SetSkin(worn->skin_name());
    // Without this, the cycle begun earlier would run on beside the new one, with the old clothes'
    // animations.
    figure->StopAllActions();
    TakeTurn(figure, role.ani_id(kHappy, cloth), role.ani_id(kIdle, cloth), now);
}

}  // namespace

Skeleton* ShowRoleFigure(Node* holder, const RoleInfo& role, int cloth) {
    if (!holder) return nullptr;
    holder->RemoveAllChildren();
    Skeleton* figure = SpineTools::SharedSpineTools()->AddAnimation(role.ani_id(kIdle, cloth), holder);
    if (!figure) return nullptr;
    figure->Show();
    Begin(figure, role, cloth, true);
    return figure;
}

void DressRoleFigure(Skeleton* figure, const RoleInfo& role, int cloth, int kind) {
    if (!figure) return;
    // With `now` false the first turn comes after 5 seconds, which leaves that time to the move
    // started below.
    Begin(figure, role, cloth, false);
    SpineTools::SharedSpineTools()->PlayAnimation(figure, role.ani_id(kind));
}
