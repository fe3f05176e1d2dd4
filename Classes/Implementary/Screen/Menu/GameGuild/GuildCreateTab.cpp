/*
 * Shows the player's gems and the rules for a new guild, and founds the guild for gems. Bind finds
 * the nodes, so it has to run before Refresh, which sets the rules and the price and hooks up the
 * button. A click runs Create, which checks the wallet and sends the request. The answer arrives
 * later through view_.Await: a refusal goes to GuildErrors, while success redraws the gems and
 * leads on to the chat.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildCreateTab.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

namespace {

constexpr EGameEconomyId kPrice = 13007;

}  // namespace

void GuildCreateTab::Bind(Node* node) {
    node_ = node;
    rules_.Bind(node);
}

// Keeps the badge that was chosen, and resets the other rules.
void GuildCreateTab::Refresh() {
    rules_.Refresh(rules_.badge(), kGuildOpen, Guilds().GetGuildApplyPlayerLevel());
    Button* create = Find<Button>(node_, "Button_create");
    ViewLogic::SetText(Find<Text>(create, "Text_coin_count"), std::to_string(PriceOf(kPrice, kWealthGem)));
    view_.OnClick(create, [this] { Create(); });
    RefreshGem();
}

void GuildCreateTab::RefreshGem() {
    Node* counter = Find<Node>(node_, "Image_gem");
    // Stores the new count and compares it with the one shown before. With 500 shown and 200 in
    // the wallet, spent is 300 and the loss is animated. At the first call shown_gems_ is 0, so
    // spent isn't positive and the count appears at once.
    const int gems = Wallet().gem(), spent = std::exchange(shown_gems_, gems) - gems;
    // The animation calls this later, when the label may be gone, hence the weak reference.
    const auto show = [text = Weak(Find<Text>(counter, "Text_gem"))](int count) {
        if (text) ViewLogic::SetText(text.get(), Utils::toStringFromIntForDigits(count, 3));
    };
    if (spent <= 0) return show(gems);
    RewardFlights::RefreshItemLoseAni(spent, gems, Find<Node>(counter, "Image_gem_icon"), {}, show,
                                      [=] { show(gems); });
}

// On purpose: the guild has neither a name nor a description; players know it by its number. A founder gets
// no reward for a first guild, unlike a player who joins one.
void GuildCreateTab::Create() {
    view_.Act();
    if (Wallet().gem() < PriceOf(kPrice, kWealthGem)) return ::Say(EconomyScreens::kTooFewGems);
    // Has to come before the request below, which reads the badge from rules_.
    if (rules_.badge().empty()) rules_.SetBadge(GuildTeamList::BadgeName(1));
    const GuildView::Answer<> answered = [this](bool ok, const std::string& message) {
        if (!ok) return GuildErrors::SayAfterLook(message);
        RefreshGem();
        view_.EnterGameGuild(EGuildMenuType::Chat, true);
    };
    Guilds().CreatMyTeam("", rules_.badge(), rules_.type(), rules_.min_level(), "", view_.Await(answered));
}
