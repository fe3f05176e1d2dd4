// Pays welcomes, sharing and following, wins at the prize machine, and achievements.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"
#include "Implementary/Data/Static/Player/StaticGamblingTbl.h"
#include "Implementary/Data/Static/StaticAchievementTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

// Common path of the welcome gifts in this file. `mark`, which records that the gift was given,
// travels in the payout, so Grant runs it in the same settings batch as the goods. Here it is
// called directly and not through Run, so a caller must pass a real function, not an empty one.
bool Welcome(int reward, const GrowthParamIndexPackage& sources, const Callback& mark, const Callback& done,
             Node* from) {
    if (!FindReward(reward)) mark();  // or the welcome would come again for ever
    return Pay(FindReward(reward),
               {.sources = sources, .way = Payout::AtOnce, .from = from, .mark = mark, .done = done});
}

// Three welcomes share this mark, so paying one of them clears both flags for the other two as
// well.
void ForgetUpdate() {
    User().is_version_updated_ = false;
    User().SetVersionUpdateReward(false);
}

// A visit to a page outside the game. Once the page covers the game, the game's own time stands still.
struct Visit {
    Callback done;
    Weak<Node> from;
    // Wall time, to compare with the moment when the game went to the background. Copies of a
    // Visit keep it, so it stays the moment of the request through all the looks.
    int64_t asked_on = Clock::Get().Seconds();
    // Steady time, so that a change of the device's clock doesn't alter the measured stay.
    double asked_at = Clock::Get().Steady();
    // 120 looks, half a second apart, give up after about 60 seconds of game time without a visit.
    int looks = 120;
};

void RewardVisit(const Visit& visit) {
    constexpr float kBetweenLooks = 0.5f;
    constexpr double kStaySecs = 6;
    // The copy is built by hand because capturing the const reference by name would give a const
    // member, and `looks` could not be counted down.
    After(kBetweenLooks, [visit = Visit(visit)]() mutable {
        // The game hasn't been in the background since the request, so look again later. Equal
        // seconds count as a visit: asked at 1000 and left at 1000 goes on to the check below.
        if (User().game_enter_background_time_ < visit.asked_on) {
            if (--visit.looks > 0) RewardVisit(visit);
            return;
        }
        // Opened before GetFacebookReward, so that this call and the payment fall into one batch.
        const Settings::Batch together;
        // The stay counts from the request. Asked at 100 and seen again at 108 makes 8 seconds,
        // which pays; 105 makes 5, which ends the wait without pay. The time is tested first, so a
        // short visit never reaches GetFacebookReward.
        if (Clock::Get().Steady() - visit.asked_at <= kStaySecs || !User().GetFacebookReward()) return;
        const WealthPackage money = Wallet().GetEconomyProducePackage(EconomyManager::kFollowReward);
        Economy().PayReward({.goods = Goods().AddCoins(money.coins).AddGems(money.gems),
                             .sources = RewardSource::kPageVisit,
                             .way = Payout::AtOnce,
                             .from = visit.from.get(),
                             .exit_delay = -1,
                             .done = visit.done});
    });
}

// One number for both directions: the coins spent on a play and the coins and gems won are
// reported under it.
constexpr int kGamblingSource = 3;

// Kinds 0, 1 and 2 have the prices 11000, 11001 and 11002. Another kind gives null, which both
// callers take as "can't play".
const EconomyInfo* GamblingPrice(int kind) {
    constexpr EGameEconomyId kFirstPrice = 11000;
    return kind >= 0 && kind <= 2 ? Wallet().GetEconomyInfo(kFirstPrice + kind) : nullptr;
}

}  // namespace

// --- Welcomes

bool EconomyManager::GetVersionReward(Callback done, Node* from) {
    constexpr int kReward = 1;
    return Welcome(kReward, RewardSource::kUpdate, ForgetUpdate, done, from);
}

bool EconomyManager::GetGameOnlineAgainReward(Callback done, Node* from) {
    constexpr int kReward = 70;
    return Welcome(kReward, RewardSource::kThanks, ForgetUpdate, done, from);
}

bool EconomyManager::GetUserThanksReward(Callback done, Node* from) {
    constexpr int kReward = 2;
    return Welcome(kReward, RewardSource::kThanks, ForgetUpdate, done, from);
}

// Unlike ForgetUpdate, this mark leaves the version update reward as it is.
bool EconomyManager::GetSpacialDayReward(Callback done, Node* from) {
    constexpr int kReward = 3;
    return Welcome(
        kReward, RewardSource::kSpecialDay, [] { User().is_version_updated_ = false; }, done, from);
}

bool EconomyManager::GetActiveReward(Callback done, Node* from) {
    const ActiveReward* row = User().GetCurActiveRewardData();
    const auto mark = [] {
        User().GetCurActiveReward();
        User().SaveChurnGiftInfo();
    };
    // Without a row nothing is marked. With a row whose reward can't be found, Welcome still runs
    // `mark`.
    return row && Welcome(row->reward_id(), RewardSource::kComeback, mark, done, from);
}

bool EconomyManager::GetChurnGiftReward(Callback done, Node* from) {
    constexpr int kReward = 246;
    return Welcome(
        kReward, RewardSource::kChurn, [] { User().GetChurnGift(); }, done, from);
}

// --- Sharing and following

void EconomyManager::SharedGetReward() {
    Platform().Share();
    // Paid straight into the wallet by a timer, not through PayReward, so no panel opens and
    // nothing flies.
    After(0.5f, [] { Wallet().EconomyForceProduce({.gems = 2}, false); });
}

void EconomyManager::LinkFBGetReward(Callback done, Node* from) {
    // Must come before the page opens: if the game went to the background first, that moment could
    // lie before `asked_on` and the visit would not count.
    RewardVisit({.done = std::move(done), .from = Weak<Node>(from)});
    Platform().ShareToFacebook();
}

void EconomyManager::LinkWeiboGetReward(Callback done, Node* from) {
    // Both pages end in the same GetFacebookReward check inside RewardVisit.
    RewardVisit({.done = std::move(done), .from = Weak<Node>(from)});
    Platform().ShareToWeibo();
}

// --- The prize machine

bool EconomyManager::CanPLayGambling(int kind) const {
    const EconomyInfo* price = GamblingPrice(kind);
    return price && Wallet().coin() >= price->GetConsume(kWealthCoin);
}

// Takes the price and draws, but doesn't pay the prize: `drawn` receives it, and GetGamblingReward
// pays it. False means that no draw took place.
bool EconomyManager::PlayGambling(int kind, const std::function<void(const StaticGambling*)>& drawn) {
    const EconomyInfo* price = GamblingPrice(kind);
    if (!price) return false;
    const Settings::Batch together;
    if (!Wallet().EconomyForceConsume({.coins = price->GetConsume(kWealthCoin)}, false)) {
        Tip(kTooFewCoins);
        return false;
    }
    // Drawn after the coins are gone, so a player who can't pay gets no draw.
    const StaticGambling* prize = Runtime().PlayGambling(kind);
    if (drawn) drawn(prize);
    RefreshUIEconomy();
    EconomyList::CollectCoinConsumeFeature(kGamblingSource, price->GetConsume(kWealthCoin));
    return true;
}

bool EconomyManager::GetGamblingReward(int kind, int prize, Callback done, Node* from) {
    const StaticGambling* row = StaticGamblingTbl::SharedStaticGamblingTbl()->static_gambling(prize);
    // A missing row asks for economy id 0. If no coins or gems come of it, the method returns
    // false without a report and without running `done`.
    const WealthPackage money = Wallet().GetEconomyProducePackage(row ? row->economy_id() : 0);
    const Goods goods = Goods().AddCoins(money.coins).AddGems(money.gems);
    if (goods.IsEmpty()) return false;
    // Kinds below 3 are reported as they are, others by their prize: kind 1 with prize 12 reports
    // 1 and 12, kind 5 with prize 12 reports 12 and 12.
    Growth().Report(FeatureId::kGamblingReward,
                    {{ParamId::kGambling, kind < 3 ? kind : prize}, {ParamId::kGamblingReward, prize}});
    PayReward({.goods = goods,
               .sources = {.coin = kGamblingSource, .gem = kGamblingSource},
               .way = Payout::AtOnce,
               .from = from,
               .exit_delay = -1,
               .done = done});
    return true;
}

// The row's type decides what the value means: an amount for coins, gems and crystals, but the id
// of the item for a shop item.
void EconomyManager::GetAchievementReward(int kind, const Callback& unlocked) {
    enum { kCoins = 1, kGems, kCrystals, kShopItem };
    const AchievementInfo* achievement = PlayerLists::GetAchievementList()->achievement_info(kind);
    const StaticAchievement* row = achievement ? achievement->static_achievement() : nullptr;
    const Settings::Batch together;
    const int value = row ? PlayerLists::GetAchievementList()->GetAchievementReward(kind) : 0;
    // Also guards `row` below: the value can differ from 0 only if there is a row.
    if (value == 0) return;
    if (row->reward_type() == kCoins) Wallet().EconomyForceProduce({.coins = value}, false);
    if (row->reward_type() == kGems) Wallet().EconomyForceProduce({.gems = value}, false);
    if (row->reward_type() == kCrystals) Wallet().EconomyForceProduce({.crystals = value}, false);
    // An item that is already unlocked brings nothing in its place, and `unlocked` isn't handed
    // on.
    if (row->reward_type() == kShopItem && !IsShopItemUnlock(value)) ProduceShopItem(value, unlocked, 1);
}
