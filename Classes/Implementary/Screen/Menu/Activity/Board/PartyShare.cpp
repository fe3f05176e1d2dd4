/*
 * Fills in the sharing part of a serving: its words, its action and, for Weibo, a prize. The
 * checks at the top choose the network or return with the serving untouched. The action runs
 * later, on its own copies of these choices, and pays the prize once the sharing has started.
 */
#include "Implementary/Screen/Menu/Activity/Board/PartyShare.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyReward.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Platform/ChannelInterface.h"

void OfferShare(ActivityInfo& party, PartyServing& serving) {
    constexpr int kSharingParty = 3043;
    constexpr EStringId kShareIt = 120094, kShowIt = 120095;
    static constexpr int kShareOfPhoto = 6, kShareOfPhotoElsewhere = 12;
    const bool is_elsewhere = Channel().IsHXChannel() || User().IsWin10Channel();
    if (party.GetActivityID() != kSharingParty || (is_elsewhere && User().IsCnArea())) return;
    // Weibo needs all three conditions. If one fails, the choice falls to Facebook, which the next
    // line rules out on Chinese channels.
    const bool to_weibo = !is_elsewhere && GameShareView::SharesToWeibo() && User().is_enable_share_to_weibo_;
    if (!to_weibo && Channel().IsChinaChannel()) return;  // China has no Facebook
    IntList prizes;
    Constants().constant_value_vector(ConstantId::kShareRewards, prizes);
    // The prize is the second entry of the list, so a list with fewer than two offers none.
    // Neither does a party whose share is already paid.
    if (to_weibo && !party.is_share_paid() && prizes.size() > 1) serving.share_prize = FindReward(prizes[1]);
    serving.share_words = Texts().str(is_elsewhere ? kShowIt : kShareIt);
    // The callback outlives this call, so it holds a reference to the party and copies the prize
    // instead of reaching into `serving`.
    serving.share = [=, held = Ref<ActivityInfo>(&party), prize = serving.share_prize] {
        const ChapterInfo* chapter = held->GetSinglePartyChapter();
        const ShareRequest request{.kind = is_elsewhere ? kShareOfPhotoElsewhere : kShareOfPhoto,
                                   .value = chapter ? chapter->id() : 0,
                                   .scene = ShareScene::Picture};
        if (!GameShareView::ShareDirectly(to_weibo ? kShareToWeibo : kShareToFacebook, request)) return;
        // On purpose pays whatever the network answers: the player doesn't wait for the answer.
        if (!prize || held->is_share_paid()) return;
        GrowthParamIndexPackage sources;
        held->GetGrowthParamIndexPackage(sources);
        // `mark` sets the party's share as paid along with the payout. The check above reads that
        // flag on each tap, so a second tap shares again but pays nothing.
        Economy().PayReward({.goods = Goods(prize, Goods::OfLastCity),
                             .sources = sources,
                             .context = held->GetActivityID(),
                             .way = Payout::AtOnce,
                             .mark = [held] { held->SetSharePaid(); }});
    };
}
