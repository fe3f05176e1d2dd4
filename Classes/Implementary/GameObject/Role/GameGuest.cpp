/*
 * Puts a role's figure on an order's panel and takes both away again when the guest is released.
 * InitGuest fills the guest and Clear frees it for the pool; in between, the order's events choose
 * the animation.
 */
#include "Implementary/GameObject/Role/GameGuest.h"

#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Role/RoleCollection.h"
#include "engine/animation/Skeleton.h"

void GameGuest::InitGuest(int role_id, Node* panel) {
    panel_.InitObj(panel);
    InitRole(role_id - 1);
    const Ref<Skeleton> figure = panel ? Guests().AddGuestAni(role_id) : nullptr;
    // Without a figure the guest still has its role, so it counts as taken until Clear.
    if (!figure) return;
    panel->RemoveAllChildren();
    figure->SetPosition(panel->Size().x / 2, 0);
    panel->AddChild(figure);
    InitSpineObj(figure);
    RoleIdleAniLoop();
}

void GameGuest::Clear() {
    // The figure is kept for the role's next visit.
    Resume();
    StopAll();
    // Once off its parent, the kept figure can be handed out again by AddGuestAni, which otherwise
    // makes another.
    if (node()) node()->Remove();
    if (panel_.node()) panel_.node()->Remove();
    GameRole::Clear();
    panel_.Clear();
}

void GameGuest::CheckMirror(bool moving_right) {
    Node* panel = panel_.node();
    if (!role_info() || !panel) return;
    // The sign is dropped first, so repeated calls don't flip the panel back: -0.5 gives a width
    // of 0.5 and, if mirrored, -0.5 again.
    const float width = std::abs(panel->Scale().x);
    panel->SetScale({role_info()->IsNeedMirror(moving_right) ? -width : width, panel->Scale().y});
}

void GameGuest::GuestReset() {
    if (role_info()) RoleIdleAniLoop();
    SetVisible(false);
}

void GameGuest::Pause() {
    if (panel_.node()) panel_.node()->PauseActions();
    PauseAni();
}

void GameGuest::Resume() {
    if (panel_.node()) panel_.node()->ResumeActions();
    ResumeAni();
}

void GameGuest::GuestCome() {
    GoActive();
    RoleOnEnter();
}

Callback GameGuest::BackToMood(GameFoodMission* order) {
    return order->WhileHere([this, order] {
        // Asked when the animation ends, not when it starts, so the mood fits the order's state by
        // then.
        if (!order->IsFeeTimeOut())
            RoleOnIdleWithExpression();
        else if (order->IsTimeLow())
            RoleOnAngry();
        else
            RoleOnUnhappy();
    });
}
