// The gifts of living events pop up one after another.
#include <limits>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

using namespace ActivityFlow;

namespace {

using Offers = std::vector<GiftInfo*>;
using Counted = std::function<void(int shown)>;

constexpr int kAll = std::numeric_limits<int>::max(), kMostInARow = 2;
constexpr int kManyRoadRewards = 8;

// The chef road in progress, if its pass isn't bought: its menu sells the pass.
ActivityInfo* RoadWithoutPass() {
    ActivityInfo* road = Events().GetProgressChefRoadActivity();
    return road && road->IsChefRoadActivity() && road->GetActivityVipGot() == 0 ? road : nullptr;
}

bool CanPop(const GiftInfo* gift) {
    const StaticGift& row = *gift->static_gift();
    if (row.is(StaticGift::kChefRoad)) return ActivityMenus::Has(RoadWithoutPass());
    if (row.is(StaticGift::kSingle, StaticGift::kChefRoadGift)) return false;  // these wait for a tap
    // The piggy bank can't be bought before it's full enough to break.
    if (row.is(StaticGift::kPiggy) && !Player().IsCurPiggyProgressFulfil()) return false;
    if (row.is_gift_double_gem() && !Runtime().IsGameSelectScreen()) return false;
    return ActivityMenus::HasGift(row.gift_type());
}

bool Pop(GiftInfo* gift, const Callback& close) {
    if (!CanPop(gift)) return false;
    if (!gift->static_gift()->is(StaticGift::kChefRoad))
        return ActivityMenus::OpenGift({.activity = gift->activity(), .gift = gift, .on_close = close});
    return ActivityMenus::Open({.reason = ActivityReason::Offer,
                                .activity = RoadWithoutPass(),
                                .then = {close},
                                .has_many_rewards = ChefRoad().GetRewardNums(false) > kManyRoadRewards,
                                .value = gift->id()});
}

// Opens the first gift that can open, and the next when it's closed. False: none opened, `done` hasn't run.
bool PopInTurn(std::vector<Ref<GiftInfo>> gifts, int allowance, int shown, const Counted& done) {
    while (!gifts.empty() && shown < allowance) {
        const Ref<GiftInfo> gift = gifts.front();
        gifts.erase(gifts.begin());
        gift->TriggerGiftPop();
        const auto next = [=] {
            if (!PopInTurn(gifts, allowance, shown + 1, done)) done(shown + 1);
        };
        if (Pop(gift, next)) return true;
    }
    return false;
}

// The gifts that haven't popped up yet. Once all have, a new round begins.
Offers Waiting(bool in_level) {
    Offers gifts = Events().GetAliveActivityGifts(true, true, in_level, false);
    std::erase_if(gifts, [](const GiftInfo* gift) { return !CanPop(gift); });
    if (std::ranges::all_of(gifts, &GiftInfo::HasGiftPop)) Gifts().ResetAllGiftsPop();
    std::erase_if(gifts, [](const GiftInfo* gift) { return gift->HasGiftPop(); });
    return gifts;
}

}  // namespace

ActivityInfo* ActivityManager::GetGiftRunningActivity(int gift_type) {
    return Events().GetRunningGiftActivity(gift_type);
}

// A bought run of daily rewards outlasts its event.
bool ActivityManager::CanShowActivityGiftMenu(int gift_type) {
    const GiftInfo* daily = gift_type == StaticGift::kDayGot ? Gifts().GetDayGotGift() : nullptr;
    return (daily && daily->HasGift()) || GetGiftRunningActivity(gift_type);
}

bool ActivityManager::CheckActivityGiftMenu(const Callback& done) {
    return CheckActivityGiftsMenu([done](int) { Run(done); }, kMostInARow);
}

bool ActivityManager::CheckActivityGiftsMenu(const Counted& done, int allowance) {
    const bool in_level = Runtime().IsGamePlayScreen();
    if (!Events().GetRunningGiftActivity(-1)) return false;
    if (!(in_level ? ActivityList::CheckGiftRevivePop() : ActivityList::CheckGiftNormalPop())) return false;
    const Offers gifts = Waiting(in_level);
    return PopInTurn({gifts.begin(), gifts.end()}, allowance, 0, [in_level, done](int shown) {
        if (in_level)
            ActivityList::HandleGiftRevivePop();
        else
            ActivityList::HandleGiftNormalPop();
        if (done) done(shown);
    });
}

void ActivityManager::PopActivityGiftsMenu(const std::vector<GiftInfo*>& gifts, const Callback& done) {
    if (!PopInTurn({gifts.begin(), gifts.end()}, kAll, 0, [done](int) { Run(done); })) Run(done);
}
