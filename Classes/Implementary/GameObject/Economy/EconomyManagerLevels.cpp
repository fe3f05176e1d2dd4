// What levels, chapters and their works pay.
#include <utility>

#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "engine/base/Events.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

// Icons for what the level has earned. All of that was credited when the level was won.
RewardFlight IncomeOf(const LevelInfo& level, Node* from) {
    // Endless chapters show neither level coins nor gems for the piggy bank.
    const bool is_endless = level.GetChapterInfo()->IsSingleEndlessChapter();
    const bool fills_piggy =
        !level.IsHardLevel() && !level.IsMiniLevel() && !is_endless && PlayerInfo::CheckPiggyActive();
    // The gems here are only those for the piggy bank; `gems_to_piggy` merely picks where they
    // fly. Flags become counts of 0 or 1, so any surprise chest type above 0 shows one tool.
    // `dial_prize` can stay true because FlyDialPrize returns 0 when there is no prize.
    return {
        .coins = is_endless || level.IsMiniLevel() ? 0 : Level().GetLevelFinalIncomeRecord(),
        .gems = fills_piggy ? Player().GetCurPiggyAddGem() : 0,
        .exp = level.new_grade_mark ? level.GetCurRewardExp() : 0,
        .from = from,
        .gems_to_piggy = !User().IsNoPurchaseVersionInCN(),
        .photo = level.photo_pending,
        .badges = Level().GetChefRoadBadgeNum(),
        .chests = level.key_got_this_play && Events().CanAddActivityProgress(ActivityType::kTreasureChest),
        .tools = level.surprise_chest_type > 0,
        .endless = Endless().IsCurPlayLevelsEndless(),
        .dial_prize = true};
}

// Only reports, without crediting anything. Level coins and coins from videos go out under
// separate sources, and badges only if the level gave some.
void ReportIncome() {
    EconomyList::CollectCoinProductFeature(RewardSource::kLevel.coin, Level().result_income(), 0, -1);
    EconomyList::CollectCoinProductFeature(RewardSource::kVideo.coin, Level().ad_income(), 0, -1);
    if (const FunctionPropInfo* badge = FindProp(BoosterId::kChefRoadBadge);
        badge && Level().GetChefRoadBadgeNum() > 0)
        badge->CollectPropGotFeature(RewardSource::kLevel.prop, Level().GetChefRoadBadgeNum(), 0, -1);
}

// The collected goods fly to the event's bar on the HUD, which then fills and pays. The bar stays highlighted
// until it has paid.
void ShowLongCollect(ActivityInfo* event, int count, Node* from, const Callback& done) {
    constexpr float kBarLeaves = 0.3f;
    TutorView* overlay = Views().GetTutorView();
    const int picture = event->static_activity()->element_res_id();
    // With no progress to add, or without the overlay, nothing flies and the wait is 0, so the
    // bar's turn comes straight away.
    const float secs =
        overlay && event->GetCurProgressAdd() > 0
            ? overlay->RefreshElementGetAni(event, count, from, picture, {}, {}, {}, -1, true, false)
            : 0;
    // The HUD is prepared while the icons are still on their way, before the progress is handled
    // below.
    if (FrameMenuView* hud = HomeHud()) hud->DoBeforeRunLongCollectActivityProgressAddAnim(event);
    const auto filled = [event = Ref(event), done] {
        // The HUD may have gone while the bar was filling. `done` is then called at once so that
        // the sequence doesn't stall. It is called directly, so it must not be empty.
        if (!ActivityHud::Exists()) return done();
        ActivityHud::LowerCollectBar(*event);
        After(kBarLeaves, done);
    };
    // The bar must not fill before the goods have reached it, hence the wait for the flight.
    After(secs, [event = Ref(event), filled] {
        ActivityManager::HandleLongCollectActivityProgress(event.get(), filled);
    });
}

// True: an event's bar is filling, and runs `done` afterwards.
bool ShowEventGains(Node* from, const Callback& done) {
    // The flight's length is dropped on purpose of the return value: these icons don't hold up
    // `done`.
    const auto fly = [from](ActivityInfo* event, int count) {
        if (TutorView* overlay = Views().GetTutorView())
            overlay->RefreshElementGetAni(event, count, from, event->static_activity()->element_res_id());
    };
    // The streak always shows a single icon, whether or not goods were collected as well.
    if (ActivityInfo* streak = Events().GetProgressActivity(ActivityType::kLevels);
        streak && Level().IsActivityLevel())
        fly(streak, 1);
    ActivityInfo* event = Events().GetProgressGoodsActivity(false);
    const int count = Level().GetCurActivityGoodsNum(ActivityType::kGoods);
    // False leaves `done` to the caller. On no path does this method run it and also return false,
    // which would run it twice.
    if (!event || count < 1) return false;
    // Only these events have a bar that fills on the HUD, so `done` is handed over. Other events
    // just get their icons.
    if (event->Is(ActivityKinds::kLongCollects)) {
        ShowLongCollect(event, count, from, done);
        return true;
    }
    fly(event, count);
    return false;
}

// A level-up comes first, then the tips for chapter works, then `done`. A check that returns true
// has taken the callback over and continues the chain later; if both return false, `done` runs
// within this call.
void ShowProgressMade(const Callback& done) {
    const auto show_tips = [done] {
        if (!Runtime().CheckChapterWorkTips(done)) Run(done);
    };
    if (!Runtime().CheckPlayerLevelUp(show_tips)) show_tips();
}

// Takes the work's current step, and adds its reward to `goods`. The caller grants these in the same write.
void CollectStep(ChapterWorkInfo& work, Goods& goods) {
    // The reward has to be read before GetCurReward() takes the step. A step without a reward row
    // is still taken and reported.
    if (const EconomyInfo* reward = work.GetEconomyReward())
        goods.AddCoins(reward->GetProduce(kWealthCoin)).AddGems(reward->GetProduce(kWealthGem));
    work.GetCurReward();
    ChapterWorks().SaveChapterWorkInfo();
    // work.step() is read after the step was taken, so the report carries the value that the work
    // has from then on.
    Growth().Report(FeatureId::kChapterWorkReward, {{ParamId::kChapterWork, work.static_chapter_work()->id()},
                                                    {ParamId::kChapterWorkStep, work.step()}});
}

// A chapter's stars count for its city's achievement, and a city's stars for that of all cities.
void CheckAchievements(const StaticChapterWork& row) {
    if (row.type() == ChapterWorkKind::kMapGrade) PlayerLists::GetMapList()->CheckMapsAchievement();
    // The city is looked at only if the chapter's own check succeeds. Works of other kinds change
    // no achievement here.
    if (row.type() != ChapterWorkKind::kChapterGrade ||
        !PlayerLists::GetChapterList()->CheckChapterAchievement(row.chapter_id()))
        return;
    if (MapInfo* city = PlayerLists::GetMapList()->GetMapForChapterID(row.chapter_id()))
        city->CheckMapAchievement();
}

}  // namespace

// --- A level

// A level that is offered once more after its last grade doesn't pay that grade again.
void EconomyManager::GrantLevelReward(const LevelInfo& level, int grade) {
    const ChapterInfo& chapter = *level.GetChapterInfo();
    // Cleared before the early returns, so a level that pays nothing can't show the reward of the
    // one before.
    unshown_level_reward_ = {};
    if (chapter.IsPartyChapter()) return;
    const bool is_minigame = chapter.IsMinigameChapter();
    // Mini games are exempt from this test and pay each time.
    if (!is_minigame && chapter.last_replay_level_id == level.static_level()->level_id()) return;
    // A mini game has no grades to tell apart, so it uses the reward of grade 1 whatever `grade`
    // says.
    unshown_level_reward_ = Goods(FindReward(level.GetLevelRewardId(is_minigame ? 1 : grade)));
    // Credits the goods without showing them. The member keeps its copy for ShowLevelIncome, which
    // flies the icons later.
    PayReward({.goods = unshown_level_reward_,
               .sources = is_minigame ? RewardSource::kMiniGame : RewardSource::kLevel,
               .way = Payout::Silent});
}

// Shows what was credited earlier. True means that `done` will follow; after false nothing flies,
// `done` isn't run, and the caller must go on by itself.
bool EconomyManager::ShowLevelIncome(Callback done, Node* from) {
    constexpr float kPropsFollow = 0.2f;
    // Stands before the early returns, so the ranking is refreshed even when there is no income to
    // show.
    PlayerLists::GetSinglePlayerList()->RefreshSingleActivityUserRankInfo();
    LevelInfo* level = Level().level_info();
    // Taken out of the member at once, so the reward is shown at most one time, also when this
    // call ends with false.
    const Goods reward = std::exchange(unshown_level_reward_, {});
    if (!level) return false;
    const ChapterInfo& chapter = *level->GetChapterInfo();
    // Mini games and parties booked their income when they were won.
    const bool earned = chapter.IsMinigameChapter() ? reward.HasItems()
                        : chapter.IsPartyChapter()  ? level->photo_pending
                                                    : Level().CanGetLevelIncomeReward();
    if (!earned) return false;
    // Mini games show props and money together and skip event gains, level-up and tips.
    if (chapter.IsMinigameChapter()) {
        Level().SetLevelFinalIncomeRecord(0);
        FlyGoods(reward, from, std::move(done));
        return true;
    }

    // Of the grade's reward, only the props fly here. Its gems fly later, on the chapter screen.
    const bool is_party = chapter.IsPartyChapter();
    // No callback is passed: the returned seconds set the wait further down. A party shows only
    // its photo.
    const float secs = GetGameRewardProgress(
        is_party ? RewardFlight{.from = from, .photo = level->photo_pending} : IncomeOf(*level, from));
    // The empty callback means that nothing waits for the props. They start 0.2 seconds after the
    // other icons.
    FlyProps(reward.props, from, kPropsFollow, {});
    if (!is_party) ReportIncome();
    // The photo and the income record may be used up only now, as the flight above has read both.
    // Reset earlier, they would give it nothing to show.
    level->TriggerGetPhoto();
    Level().SetLevelFinalIncomeRecord(0);
    // Both variants wrap `done`, so `finish` is never empty and ShowLongCollect may call it
    // directly, even if the caller gave no callback.
    const Callback finish = is_party ? Callback([done] { Run(done); }) : [done] { ShowProgressMade(done); };
    // A filling bar runs `finish` itself. Otherwise it runs when the income has landed, or for a
    // party without waiting for the photo.
    if (!ShowEventGains(from, finish)) After(is_party ? 0 : secs, finish);
    return true;
}

bool EconomyManager::GetPlayerGradeUpReward(Callback done, Node* from) {
    PlayerInfo& player = Player();
    if (!player.is_grade_reward_pending()) return false;
    const EconomyInfo* reward = player.GetCurLvEconomy();
    // A grade without an economy row is paid with 0 gems rather than refused, so the mark still
    // goes along and the pending grade can be taken.
    PayReward({.goods = Goods().AddGems(reward ? reward->GetProduce(kWealthGem) : 0),
               .sources = RewardSource::kGradeUp,
               .way = Payout::AtOnce,
               .from = from,
               .exit_delay = -1,
               .mark = [&player] { player.GetGradeUpReward(); },
               .done = done});
    return true;
}

// --- Gifts and chapters

bool EconomyManager::GetLevelsGiftReward(Callback done) {
    LevelsGiftInfo* gift = PlayerLists::GetLevelsGiftInfo();
    // The gift is asked first, so a gift that isn't ready never gets as far as Pay. False covers
    // both this case and a refusal by Pay.
    return gift->CanGetReward() &&
           Pay(gift->GetRewardInfo(),
               {.sources = RewardSource::kSystem, .mark = [gift] { gift->GetReward(); }, .done = done});
}

// False only for a null chapter. A chapter whose reward row is missing still gets its fireworks
// and its payout.
bool EconomyManager::GetChapterCompleteReward(ChapterInfo* chapter, Callback done, Callback taken) {
    constexpr int kShareChapter = 1;
    if (!chapter) return false;
    FireworksView::PlayFireworks();
    // Pays even without a reward row, as the mark opens the hard level.
    PayReward({.goods = Goods(chapter->GetFinalLevelRewardInfo(), Goods::OfLastCity),
               .sources = RewardSource::kChapter,
               .form = {.share = true, .share_kind = kShareChapter, .share_value = chapter->id()},
               .mark = [chapter = Ref(chapter)] { chapter->GetReward(false); },
               .taken = taken,
               .done = done});
    return true;
}

bool EconomyManager::GetChapterWorkReward(int id, Callback done, Node* from) {
    ChapterWorkInfo* work = ChapterWorks().GetChapterWorkReward(id);
    if (!work) return false;
    // Covers the taken step, the achievements and the coins and gems, so a step can't be stored as
    // taken without its reward.
    const Settings::Batch together;
    Goods goods;
    CollectStep(*work, goods);
    // Checked after the step is taken, so the achievements are judged on the work's new state.
    CheckAchievements(*work->static_chapter_work());
    PayReward({.goods = goods,
               .sources = RewardSource::kWork,
               .way = Payout::AtOnce,
               .from = from,
               .exit_delay = -1,
               .done = done});
    return true;
}

// Collects all due steps of all works into one payout. Two steps of 50 and 100 coins in one work
// and a step of 5 gems in another are paid as 150 coins and 5 gems.
bool EconomyManager::GetChapterWorkAllRewad(Callback done, Node* from) {
    const Settings::Batch together;
    Goods goods;
    bool was_due = false;
    ChapterWorkList::Works works;
    ChapterWorks().GetAllWorks(works, 0);
    // A work can have several steps due, so each is emptied before the next. The loop ends because
    // CollectStep takes a step on every round.
    for (ChapterWorkInfo* work : works)
        while (work->CanGetCurReward()) {
            was_due = true;
            CollectStep(*work, goods);
            CheckAchievements(*work->static_chapter_work());
        }
    // Also reached when no step was due, with empty goods. The returned flag tells the caller
    // which case it was.
    PayReward({.goods = goods,
               .sources = RewardSource::kWork,
               .way = Payout::AtOnce,
               .from = from,
               .exit_delay = -1,
               .done = done});
    return was_due;
}

// The gold chest gives its cakes and energy, and one of its other boosters.
bool EconomyManager::GetSurpriseChestReward(const SurpriseChestInfo* chest, const RewardInfo* reward,
                                            Callback done, Callback mark) {
    // Without a reward row the chest is not paid, and neither `mark` nor `done` is run.
    if (!reward) return false;
    Goods goods(reward);
    if (chest->TriggerTreasureChest()) {
        // Tests a range of ids with both ends included, so the boosters from kCake to kEnergy1Hour
        // must keep neighbouring ids. A new id placed between them would become a certain gift
        // too.
        const auto is_sure = [](const auto& prop) {
            return prop.first >= BoosterId::kCake && prop.first <= BoosterId::kEnergy1Hour;
        };
        // Moves the certain gifts to the front in their old order; `choice` then points at the
        // first of the others.
        const auto choice = std::stable_partition(goods.props.begin(), goods.props.end(), is_sure);
        // Without this test an empty remainder would mean a division by zero. From cake, A,
        // energy, B, C the partition makes cake, energy, A, B, C; a remainder of 1 copies B over
        // A, and the erase leaves cake, energy, B. Coins and gems in the goods stay as they are.
        if (choice != goods.props.end()) {
            *choice = choice[Random::Get().C() % (goods.props.end() - choice)];
            goods.props.erase(choice + 1, goods.props.end());
        }
    }
    PayReward(
        {.goods = goods, .sources = RewardSource::kGoldChest, .exit_delay = 2, .mark = mark, .done = done});
    return true;
}
