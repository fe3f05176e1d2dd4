// Rewards that come each day, and those for watching a video.
#include <algorithm>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignList.h"
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/MonthCards.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"

namespace {

// Never less than 1, also before any chapter is reached, so amounts multiplied by it can't become
// zero or negative through this factor.
int CoinsForAGem() {
    const ChapterInfo* reached = PlayerLists::GetChapterList()->GetCurProgressChapter();
    return reached ? std::max(reached->static_chapter()->gem_value(), 1) : 1;
}

// If the limits are the wrong way round, `least` wins: Draw(5, 3) asks for a number from 5 to 5.
int Draw(int least, int most) { return Random::Get().Int(least, std::max(least, most)); }
int DrawFreeGems() { return Draw(Wallet().GetFreeGemsRewardMin(), Wallet().GetFreeGemsRewardMax()); }

// The menu is only refreshed if it exists already; none is created for this.
void RefreshReviveGems() {
    if (GamePropMenu* menu = Views().GetExistGamePropMenu()) menu->RefreshReviveTotalGem(0);
}

}  // namespace

bool EconomyManager::GetDaySubReward(Callback done) {
    // Nothing here asks whether today's gift is still due, so the caller must have checked. The
    // mark records it as taken in the same write as the goods.
    constexpr int kSubscribersGift = 63;
    return Pay(FindReward(kSubscribersGift),
               {.sources = RewardSource::kSubscriber,
                .mark = [] { PlayerLists::GetVipDaySignInfo()->GetDaySubGift(); },
                .done = done});
}

Payout EconomyManager::TodaysSignIn() {
    const DaySignInfo& day = *SignInWeek().GetCurDaySign();
    // The day's number is copied when the payout is built, because the mark runs later, when the
    // current day is looked up afresh.
    return {.goods = Goods(day.GetRewardInfo()),
            .sources = RewardSource::kSignIn,
            .doubled_sources = RewardSource::kSignInVideo,
            .mark = [index = day.day() - 1] {
                // Reported before the gift is taken, which is why the count needs the + 1: after 6
                // earlier sign-ins it reports 7. The day is sent counting from 0, so day 1 goes
                // out as 0.
                Growth().Report(
                    FeatureId::kSignInReward,
                    {{ParamId::kSignInDay, index}, {ParamId::kSignInCount, SignInMilestones().count() + 1}});
                SignInWeek().GetDaySignGift();
            }};
}

bool EconomyManager::GetDaySignReward(Callback done, Callback mark) {
    constexpr int kSignInPlace = 2;
    // This test must stay ahead of TodaysSignIn, which dereferences the current day without a
    // check.
    if (!SignInWeek().GetCurDaySign()) {
        Run(done);
        return false;
    }
    Payout gift = TodaysSignIn();
    // A place of -1 leaves the panel without the offer to double the gift for a video.
    gift.form.ad_place = User().CheckSignInRewardVideo(false) ? kSignInPlace : -1;
    // The old mark is copied into `take` before the new one replaces it. The day is taken first,
    // then the caller's mark runs, both in the write that grants the gift.
    gift.mark = [take = gift.mark, mark] {
        take();
        Run(mark);
    };
    gift.done = done;
    PayReward(std::move(gift));
    return true;
}

bool EconomyManager::GetDaySignLongTermReward(const RewardInfo* reward, Callback done, Callback mark) {
    // When Pay refuses, it leaves `done` alone, so the line below runs it; either way it runs
    // once.
    if (Pay(reward, {.sources = RewardSource::kSignIn, .mark = mark, .done = done})) return true;
    Run(done);
    return false;
}

// Describes the task that is current at this moment, so call it before the list moves on. The kind
// is sent counting from 0: state 1 goes out as 0.
void EconomyManager::ReportDayWork(int feature) {
    const DayWorkList& works = *PlayerLists::GetDayWorkList();
    Growth().Report(feature,
                    {{ParamId::kTaskKind, works.state() - 1}, {ParamId::kTask, works.cur_work_id()}});
}

bool EconomyManager::GetDayworkReward(Callback done) {
    DayWorkList* works = PlayerLists::GetDayWorkList();
    // The report has to come first: once the task is completed, the list may no longer name it as
    // the current one.
    const auto complete = [works] {
        ReportDayWork(FeatureId::kDailyTaskDone);
        works->CompleteCurDayWork();
    };
    // An unfinished task ends here with false: nothing is paid, and neither `complete` nor `done`
    // runs.
    return works->IsCurDayWorkComplete() &&
           Pay(works->GetCurDayWorkRewardInfo(),
               {.sources = RewardSource::kDailyTask, .mark = complete, .done = done});
}

bool EconomyManager::GetMonthCardGiftReward(int card_type, Callback done, Callback mark) {
    constexpr int kGoldGift = 545, kSilverGift = 543;
    const bool is_gold = card_type == MonthCards::EMonthCardType_Gold;
    // Any other card type is refused before something is paid or marked.
    if (!is_gold && card_type != MonthCards::EMonthCardType_Silver) return false;
    // The update must come before the save, or the save would miss that the gift was taken. The
    // caller's mark follows in the same write.
    const auto take = [card_type, mark] {
        User().UpdateGetMonthCardGiftInfo(card_type);
        User().SaveMonthCardInfo();
        Run(mark);
    };
    return Pay(FindReward(is_gold ? kGoldGift : kSilverGift),
               {.sources = RewardSource::kMonthCard, .mark = take, .done = done});
}

// --- For a video that the caller has shown

bool EconomyManager::GetFreeCoins(Callback done, Node* from) {
    // The coins grow with the chapter reached: at 15 coins for a gem and a factor of 20 they come
    // to 300. As a gem counts for at least 1 coin, only a factor of 0 or less leads to the false
    // below.
    const int coins = CoinsForAGem() * ConstantValue(ConstantId::kFreeCoinsFactor);
    if (coins <= 0) return false;
    PayReward({.goods = Goods().AddCoins(coins),
               .sources = RewardSource::kVideo,
               .way = Payout::AtOnce,
               .from = from,
               .exit_delay = -1,
               .done = done});
    return true;
}

bool EconomyManager::GetFreeGems(Callback done) {
    constexpr int kDoublingPlace = 6;
    // Drawn once and used for both payouts, so the panel shows exactly what was paid.
    const int gems = DrawFreeGems();
    if (gems < 1) return false;
    // Only small draws may be doubled. With a limit of 5, a draw of 5 can get the offer and a draw
    // of 6 can't.
    const bool may_double =
        gems <= ConstantValue(ConstantId::kFreeGemsDoubleMax) && User().CheckFreeGemDoubleVideo(false);
    // Pays before the panel opens: if the game is killed while it's open, the player keeps the gems.
    PayReward({.goods = Goods().AddGems(gems), .sources = RewardSource::kVideo, .way = Payout::Silent});
    // This one only shows the gems that were just paid. What the video adds is booked under
    // `doubled_sources`, and `taken` brings the gem count of an open revive menu up to date.
    PayReward({.goods = Goods().AddGems(gems),
               .sources = RewardSource::kVideo,
               .doubled_sources = RewardSource::kVideo,
               .way = Payout::Shown,
               .form = {.ad_place = may_double ? kDoublingPlace : -1},
               .exit_delay = -1,
               .taken = RefreshReviveGems,
               .done = done});
    return true;
}

bool EconomyManager::GetFreeGift(Callback done) {
    const int gems = DrawFreeGems();
    // The range is given in gems and turned into coins: a draw of 3 at 20 coins for a gem makes
    // 60.
    const int coins =
        Draw(Wallet().GetFreeGiftGemsRewardMin(), Wallet().GetFreeGiftGemsRewardMax()) * CoinsForAGem();
    if (gems < 1 && coins < 1) return false;
    // Energy is a rare extra: it comes only when 0 is drawn from 0 to 9. Otherwise the prop is
    // added with a count of 0.
    const int energy = Draw(0, 9) == 0 ? 1 : 0;
    // When 0 is drawn from 0 to 2, gems and coins are both halved, rounding down: 5 gems and 75
    // coins become 2 and 37. Energy isn't halved.
    const int share = Draw(0, 2) == 0 ? 2 : 1;
    const Goods goods =
        Goods().AddGems(gems / share).AddCoins(coins / share).AddProp(BoosterId::kEnergy15Min, energy);
    // Pays first and shows afterwards, as GetFreeGems does, but without an offer to double. The
    // second payout names no sources because it grants nothing.
    PayReward({.goods = goods, .sources = RewardSource::kVideo, .way = Payout::Silent});
    PayReward({.goods = goods, .way = Payout::Shown, .done = done});
    return true;
}
