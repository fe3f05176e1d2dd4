/*
 * Shows the invitation with its coin reward and leads the player on to the guild or away from it.
 * The caller's callback waits in on_close_ and is moved out by whichever way ends the visit, so it
 * can't run twice. Closing runs it at once, while Go passes it on to the next menu. Both ways
 * report the choice before the popup hides.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildPopMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Doors.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GuildPopMenuView)

void GuildPopMenuView::InitView(Node* root) { BindPopup(root, {.mask = "Panel_guild"}); }

void GuildPopMenuView::RefreshTexts() {
    constexpr int kPicture = 132009, kPictureInChina = 132010;
    RefreshImageResId(Find<ImageView>(panel(), "Panel_info/Image_add"),
                      Channel().IsChinaChannel() ? kPictureInChina : kPicture);
}

bool GuildPopMenuView::EnterGuildMenu(Callback on_close) {
    constexpr EGameEconomyId kHelpCoins = 40005;
    if (!ShowPopup("EnterGuildMenu", [this] { Run(std::exchange(on_close_, {})); })) return false;
    // Stored only after the popup has opened. If it can't open, the callback is dropped and the
    // caller learns it from the result.
    on_close_ = std::move(on_close);
    RefreshImageRes(Find<ImageView>(panel(), "Panel_info/Image_coin_reward"),
                    PlayerLists::GetMapList()->GetCurMap()->GetMapCoinIcon());
    const EconomyInfo* coins = Wallet().GetEconomyInfo(kHelpCoins);
    // Shows 0 if the wallet doesn't know the entry.
    SetText(Find<Text>(panel(), "Panel_info/Text_coin_reward"),
            std::to_string(coins ? coins->GetProduce(kWealthCoin) : 0));
    Button* go = GetChild<Button>(panel(), "Button_go");
    Widget* close = GetChild<Widget>(panel(), "Image_close");
    OnClick(go, [this] { Go(); });
    OnPress(close, [this] {
        Choose(false);
        HidePopup();
    });
    PopIn({go}, close);
    return true;
}

// A player without a head picture picks one first, and gets to the guild from there.
void GuildPopMenuView::Go() {
    Choose(true);
    // Takes the callback out before the popup hides. Otherwise the handler given to ShowPopup
    // would run it while the player is still on the way to the guild.
    const auto go_on = [on_close = std::exchange(on_close_, {})] {
        // Both doors take the callback and tell whether they opened. If the chosen one didn't,
        // nobody else would run the callback, so it runs here.
        if (!(Guilds().CurrentUserIcon().empty() ? PickHeadForGuild : OpenGuild)(on_close)) Run(on_close);
    };
    HidePopup(go_on);
}

void GuildPopMenuView::Choose(bool goes) {
    // The report holds the opposite of `goes`: false for going on, true for closing.
    Growth().Report(FeatureId::kGuildPop, {{ParamId::kGuildPopChoice, !goes}});
}

bool OpenGuildInvitation(Callback closed) {
    GuildPopMenuView* view = Views().GetGuildPopMenuView();
    return view && view->EnterGuildMenu(std::move(closed));
}
