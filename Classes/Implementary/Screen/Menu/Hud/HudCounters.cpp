/*
 * Draws the player's level, experience and picture, and keeps the numbers of coins and gems in
 * step with the wallet. Refresh() compares the wallet with Counter::shown, the balance it saw
 * last, and either writes the new number at once or hands the loss to an animation in
 * RewardFlights. ShowCount() writes the text alone and leaves `shown` as it is, while ShowGain()
 * sets both, so that the next Refresh() measures a loss from the gained number. Throughout, a
 * wealth other than coins is treated as gems.
 */
#include "Implementary/Screen/Menu/Hud/HudCounters.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

int Balance(EWealthType wealth) { return wealth == kWealthCoin ? Wallet().coin() : Wallet().gem(); }

// Returns the last level's income that has yet to fly to the counter, once: the first refresh shows the
// balance without it, later ones with it.
int TakeUnshownIncome(EWealthType wealth) {
    GameLevel& level = *RuntimeManagers::SharedGameLevel();
    const int income =
        wealth == kWealthCoin ? level.GetLevelFinalIncomeForFrame() : level.GetLevelFinalIncomeGemForFrame();
    // Setting it to zero is what makes the income count once; otherwise each later refresh would
    // subtract it again.
    wealth == kWealthCoin ? level.SetLevelFinalIncomeForFrame(0) : level.SetLevelFinalIncomeGemForFrame(0);
    return income;
}

}  // namespace

HudCounters::HudCounters(HudParts& hud) : HudPart(hud) {
    Bind(FindBelow(hud.root, "Node_player"), {{"Text_lv", level_},
                                              {"LoadingBar_exp", exp_},
                                              {"Panel_lv_touch", level_touch_},
                                              {"Image_friend_icon", avatar_},
                                              {"Image_friend_icon/Image_friend_icon_frame", avatar_frame_},
                                              {"Image_friend_message_icon", friends_mark_},
                                              {"Image_lv_tips", level_tips_}});
    Bind(GetChild<Node>(hud.root, "Node_player_info_right"), {{"Node_coin/Image_icon", coins_.icon},
                                                              {"Node_coin/Text_coin", coins_.text},
                                                              {"Node_gem/Image_icon", gems_.icon},
                                                              {"Node_gem/Text_gem", gems_.text},
                                                              {"Node_gem/Image_add", gem_add_},
                                                              {"Node_gem/Image_gem_bg", gem_back_}});
    // The resting place is recorded before anything shakes the icon. ShowGain() passes it on,
    // because the position of an icon in mid-shake would be slightly off.
    for (Counter* counter : {&coins_, &gems_})
        if (counter->icon) counter->icon_home = counter->icon->Position();
}

// Losses aren't animated here: the numbers are simply written, since this brings the whole block
// up to date rather than reporting a purchase.
void HudCounters::RefreshData() {
    HideLevelTips();
    RefreshExp();
    Refresh(kWealthCoin, false);
    Refresh(kWealthGem, false);
    RefreshAvatar();
    RefreshFriendsMark();
}

void HudCounters::Open() {
    AddTouchListener(avatar_, [this] {
        OpenProfile();
        hud_.buttons.MenuBtnsOut();
        HandleFeaturFunEntranceHandle(kAvatar);
    });
    // Both open the same shop page, but the add button also passes the offers' callback to run
    // once the shop closes.
    AddTouchListener(gem_add_, [this] { OpenGemShop(true); });
    AddTouchListener(gem_back_, [this] { OpenGemShop(false); });
    // For ordinary players a tap just hides the tips. In the free economy test it also raises the
    // level, which then has to be redrawn and passed to the guild service.
    const auto tap_level = [this] {
        HideLevelTips();
        if (!User().IsEconomyFreeTest()) return;
        Player().AddLevelDev();
        RefreshExp();
        if (User().IsEnableGuild()) Guilds().UpdatdLevelInfo();
    };
    AddTouchListenerNormal(level_touch_, tap_level, false);
    AddTouchListenerNormal(coins_.text, [] { HandleFeaturFunEntranceHandle(kCoins); });
    if (User().is_debug_ || User().IsEconomyFreeTest()) AddDeveloperTaps();
}

// A tap on an icon empties that counter, and a tap on the number of coins doubles the coins.
void HudCounters::AddDeveloperTaps() {
    for (const EWealthType wealth : {kWealthCoin, kWealthGem}) {
        if (Of(wealth).icon) Of(wealth).icon->SetTouchOn(true);
        // `wealth` is captured by value, so each icon keeps its own kind after the loop ends.
        // Showing the loss sends the emptied balance through the same count-down as a real
        // purchase.
        AddTouchListenerNormal(Of(wealth).icon, [this, wealth] {
            wealth == kWealthCoin ? Wallet().ResetUserCoin() : Wallet().ResetUserGem();
            Refresh(wealth, true);
        });
    }
    AddTouchListenerNormal(coins_.text, [this] {
        HandleFeaturFunEntranceHandle(kCoins);
        // Producing as many coins as the wallet holds doubles them, so 400 becomes 800. Refresh()
        // then sees a loss of -400 and writes the number without an animation.
        Wallet().EconomyForceProduce({.coins = Wallet().coin()}, false);
        Refresh(kWealthCoin, true);
    });
}

void HudCounters::OpenGemShop(bool with_offers) {
    HandleFeaturFunEntranceHandle(kGems);
    Runtime().CheckAllChapterUIShow();
    OpenShop({.page = ShopPage::Gems, .on_close = with_offers ? hud_.offers.AfterShop() : Callback()});
}

void HudCounters::SetTouchOn(bool on) {
    for (Widget* button : {gem_add_, gem_back_})
        if (button) button->SetTouchOn(on);
}

// --- The player

void HudCounters::RefreshExp() {
    const PlayerInfo& player = Player();
    ShowExp(player.level(), player.GetPlayerExpPercent());
}

// Takes its values from the caller, so it can draw a level and percentage other than the player's
// current ones; RefreshExp() brings the real ones back. The bar stops at 100 even if the
// percentage is higher.
void HudCounters::ShowExp(int level, float percent) {
    SetText(level_, std::to_string(level));
    if (exp_) exp_->SetPercent(std::min(percent, 100.f));
}

void HudCounters::RefreshAvatar() {
    // Picture and frame come from the guild profile. If the frame's id isn't known, the frame
    // drawn before stays.
    Heads().RefreshHeadRes(avatar_, Avatars::HeadOf(Guilds().CurrentUserIcon()), 1);
    if (const HeadFrameInfo* frame = HeadFrames().head_frame_infos(Guilds().CurrentUserIconFrameID()))
        RefreshImageRes(avatar_frame_, frame->GetIconRes());
    if (avatar_frame_) avatar_frame_->SetOrder(10000);  // above a head that moves
}

void HudCounters::RefreshFriendsMark() {
    SetShown(friends_mark_, Platform().IsFacebookLoggedIn() && Friends().IsReceivedFacebookRequest());
}

// --- Money

void HudCounters::Refresh(EWealthType wealth, bool show_loss) {
    // Coins have a picture for each city, so the icon follows the current city at every refresh.
    // Gems skip this step.
    if (const MapInfo* city = wealth == kWealthCoin ? PlayerLists::GetMapList()->GetCurMap() : nullptr)
        RefreshImageRes(coins_.icon, city->GetMapCoinIcon());
    const int balance = Balance(wealth);
    // Stores the new balance and yields the old one in one step. Going from 300 to 220 gives a
    // loss of 80, and a second report of the same cost gives 0. A gain comes out negative.
    const int loss = std::exchange(Of(wealth).shown, balance) - balance;
    // With a balance of 500 and 80 not yet flown in, the text shows 420 now and 500 at the next
    // refresh. `shown` already holds 500, so the income isn't mistaken for a loss.
    const int unshown = TakeUnshownIncome(wealth);
    if (show_loss && loss == 0 && Of(wealth).count_downs > 0) return;  // a cost is often reported twice
    // The chapter screen counts the coins down itself.
    if (!show_loss || loss <= 0 || (wealth == kWealthCoin && IsChapterShown()))
        return ShowCount(wealth, balance - unshown);
    // A number rather than a flag, because a second purchase can start its count-down before the
    // first has ended. The callback holds a weak pointer, as the HUD may be gone when the
    // animation finishes.
    ++Of(wealth).count_downs;
    const auto end = [self = Weak<HudCounters>(this), wealth] {
        if (self) --self->Of(wealth).count_downs;
    };
    (wealth == kWealthGem ? RewardFlights::RefreshGemLoseAni : RewardFlights::RefreshCoinLoseAni)(loss, {},
                                                                                                  {}, end);
}

// Balance less unshown income can fall below zero if the player has already spent some of it: 50 -
// 80 would give -30, which is shown as 0.
void HudCounters::ShowCount(EWealthType wealth, int count) {
    SetText(Of(wealth).text, Utils::toStringFromIntForDigits(std::max(count, 0), 3));
}

// Shows the coins of any city without touching `shown`, so the next coin refresh brings back the
// current city's icon and balance. The map list must hold `city`, as its entry is used directly.
void HudCounters::ShowCoinsOf(int city, int count) {
    RefreshImageRes(coins_.icon, PlayerLists::GetMapList()->map(city)->GetMapCoinIcon());
    ShowCount(kWealthCoin, count);
}

// `count` is the whole number to show, not the amount added.
void HudCounters::ShowGain(EWealthType wealth, int count) {
    Counter& counter = Of(wealth);
    counter.shown = count;
    ShowCount(wealth, count);
    Animations().VibrateNode(counter.icon, counter.icon_home);
}
