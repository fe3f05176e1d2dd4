/*
 * Sells two packs and keeps the window open after the second, so that the player can press the
 * reward button. Dress and Delivered both enable that button from AreAllBought. Claim puts the
 * clothes on the guest and closes through Leave, which passes the rest of the flow on to the
 * window of the clothes. Once both packs are bought the close button takes the same path.
 */
#include "Implementary/Screen/Menu/Shop/Offer/Event/GiftTemplateCMenuView.h"

#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/OfferKit.h"
#include "Implementary/Screen/SpineTools.h"
#include "engine/animation/Skeleton.h"

REGISTER_EVENT_OFFER(GiftTemplateCMenuView, kTemplateC)

bool GiftTemplateCMenuView::EnterActivityGiftMenu(const GiftCall& call) {
    return OpenOffer(
        "EnterGiftMenu", call,
        {.purchases = Listed(call, 2), .bought = Offer::Stamp, .closes = false, .end_report = Offer::None});
}

void GiftTemplateCMenuView::Dress() {
    Button* claim = Find<Button>(panel(), "Button_reward");
    OnClick(claim, [this] { Claim(); });
    claim->SetEnabled(AreAllBought());
    ShowGuest();
}

void GiftTemplateCMenuView::ShowGuest() {
    constexpr ERoleAniType kIdle = 0;
    constexpr float kBetweenExpressions = 5;
    SpineTools& figures = *SpineTools::SharedSpineTools();
    Node* stand = Find(panel(), "Node_ani");
    // The layout outlives one opening, so the figure of the last one would otherwise stay beneath
    // the new one.
    stand->RemoveAllChildren();
    const RoleClothInfo* cloth = gift()->GetBonusCloth();
    if (!cloth) return;
    const int idle = cloth->GetRoleInfo()->ani_id(kIdle, cloth->GetClothIndexInRole());
    Skeleton* guest = figures.AddAnimation(idle, stand);
    if (!guest) return;
    guest->SetSkin(cloth->skin_name());
    figures.PlayAnimation(guest, idle);
    guest->Run(RepeatForever(Sequence({Wait(kBetweenExpressions), Call([guest] {
                                           SpineTools::SharedSpineTools()->PlayMixAnimation(
                                               guest, "expression", "idle", true, 0, true, {}, false);
                                       })})));
}

void GiftTemplateCMenuView::Delivered(int slot) {
    OfferView::Delivered(slot);
    Find<Button>(panel(), "Button_reward")->SetEnabled(AreAllBought());
}

void GiftTemplateCMenuView::OnCloseButton() {
    // Skips the base's question and its report, as a player who has paid for both should not leave
    // without wearing the clothes.
    if (AreAllBought()) return Claim();
    OfferView::OnCloseButton();
}

void GiftTemplateCMenuView::Claim() {
    constexpr int kWorn = 2;  // the growth engine's value
    if (is_busy()) return;
    const RoleClothInfo* cloth = gift()->GetBonusCloth();
    // A gift without bonus clothes has nothing to put on, so the offer just closes.
    if (!cloth) return Leave(Way::Quiet);
    RoleInfo& guest = *cloth->GetRoleInfo();
    // Kept as plain numbers, because the hand-over below runs later, when the pop-up closes.
    const int role = guest.static_role()->id(), place = cloth->GetClothIndexInRole();
    guest.SetCurRoleId(place);
    PlayerLists::GetRoleList()->SetCurRoleId(role);
    RoleClothList::HandleFeaturRoleClothesProcess(role, cloth->static_cloth()->id(), kWorn);
    // `on_close` waits until the window of the clothes has closed, so that nothing pops up over it.
    Leave(Way::Quiet, [role, place](const Callback& on_close) {
        RewardMenuView* window = Views().GetRewardMenuView();
        // `on_close` has to run once on either path: the window takes it over, or it runs here if
        // the window is absent or refuses. Dropping it would stop whatever waits for the offer to
        // end.
        if (!window || !window->EnterClothRewards(role, place, on_close)) Run(on_close);
    });
}
