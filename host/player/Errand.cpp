/*
 * Decides what the player does next on the map: open a chapter, open a chest, buy an upgrade, play
 * a level or travel. Next works through the city's chapters in order and takes the first thing to
 * do. Wherever it picks a level, the choice passes through Prepare, which may put an upgrade
 * first. Nothing is carried out here, so the caller has to perform the errand before asking again,
 * or it gets the same answer.
 */
#include "host/player/Errand.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"

namespace {

std::vector<ChapterInfo*> ChaptersOf(const MapInfo& city) {
    std::vector<ChapterInfo*> chapters;
    for (int i = 0; i < city.GetChapterSize(); ++i)
        if (ChapterInfo* chapter = city.GetChapter(i); chapter && !chapter->IsComingSoon())
            chapters.push_back(chapter);
    return chapters;
}

// Returns the open level with the fewest grades won, leaving out `but` and levels with all grades won.
LevelInfo* LeastPlayed(const ChapterInfo& chapter, const LevelInfo* but) {
    // A closed chapter yields null. On a tie the earlier level stays, so levels are played in
    // their order.
    LevelInfo* least = nullptr;
    for (int i = 0; chapter.is_open && i < chapter.GetLevelSize(); ++i) {
        LevelInfo* level = chapter.GetLevel(i);
        if (level != but && level->CanLevelGradeUp() && (!least || level->progress < least->progress))
            least = level;
    }
    return least;
}

// First buys what the level recommends; other upgrades only with twice their price in the wallet.
Errand Prepare(MapInfo& city, ChapterInfo& chapter, LevelInfo& level, bool is_for_coins) {
    constexpr int kSpareFactor = 2;
    const std::vector<int> targets = level.static_level()->target_ids(level.next_progress());
    // The whole kitchen is searched for recommended upgrades before any other is considered. With
    // a price of 300, a recommended step is bought from 300 coins on, another one only from 600.
    for (const bool only_recommended : {true, false})
        for (const EChapterInfoSubType tab : {EChapterInfoSubType_Machine, EChapterInfoSubType_BaseFood}) {
            const KitchenUpgrades items(chapter, tab);
            // Nothing is bought on the way to a play for coins, since the coins are meant for the
            // level that was lost.
            for (int i = 0; i < items.size() && !is_for_coins; ++i) {
                const KitchenUpgrade item = items[i];
                if (!item.IsUnlocked() || item.IsAtTop() || item.IsLent()) continue;
                const int wanted = item.food()
                                       ? MainFoodInfo::GetLevelForBaseFood(&item.food()->row(), targets)
                                       : MainFoodInfo::GetLevelForMachine(&item.machine()->row(), targets);
                const int needed = item.next_cost() * (only_recommended ? 1 : kSpareFactor);
                // An item counts as recommended while its bought level is below what the level's
                // targets call for. The second round ignores that and looks at the price alone.
                // One step is returned at a time, so a larger gap takes several errands.
                if ((!only_recommended || item.bought_level() < wanted) && needed <= Wallet().coin())
                    return {Errand::Upgrade, &city, &chapter, {tab, item.id()}};
            }
        }
    return {Errand::Play, &city,       &chapter, {EChapterInfoSubType_Level, level.GetLevelId()},
            &level,       is_for_coins};
}

}  // namespace

Errand Errand::Next(const LevelInfo* stuck) {
    MapInfo* city = PlayerLists::GetMapList()->GetCurMap();
    // An empty errand tells the caller that there is nothing left to do.
    if (!city) return {};
    const std::vector<ChapterInfo*> chapters = ChaptersOf(*city);
    const auto play = [&](ChapterInfo& chapter, LevelInfo& level) {
        // Only the very level the player is stuck on is replaced, by the least played other one of
        // its chapter. If there is none, it's tried again as a normal play, for which upgrades may
        // be bought.
        LevelInfo* easier = &level == stuck ? LeastPlayed(chapter, stuck) : nullptr;
        return Prepare(*city, chapter, easier ? *easier : level, easier != nullptr);
    };
    for (ChapterInfo* chapter : chapters) {
        if (chapter->CheckChapterCanOpen()) {
            // Developers walk into a closed restaurant; its first level opens it.
            const bool walks_in = User().is_debug_ || User().is_level_edit_;
            LevelInfo* first = walks_in ? chapter->GetLevel(0) : nullptr;
            return first ? play(*chapter, *first) : Errand{OpenChapter, city, chapter};
        }
        // Rewards come before further levels of the chapter.
        if (chapter->is_open && (chapter->CheckChapterLevelsOpen() || chapter->CanGetReward()))
            return {OpenChest, city, chapter};
        // LeastPlayed returns the lowest progress, so if that isn't kOpen, the chapter has no
        // fresh level left and the search goes on to the next chapter.
        if (LevelInfo* level = LeastPlayed(*chapter, nullptr); level && level->progress == LevelInfo::kOpen)
            return play(*chapter, *level);
    }
    const MapInfo* next = city->GetNextMap();
    const bool is_done =
        std::ranges::all_of(chapters, [](const ChapterInfo* one) { return one->IsAllLevelPass(1); });
    // These two lines belong in this order: the first returns when there is no next city, so the
    // second can use `next` without a test.
    if (is_done && (!next || next->IsComingSoon())) return {};
    if (is_done && (next->is_open || next->IsConditionFulfil())) return {Travel, city};
    // Reached when levels are still closed or the next city's condition isn't met. Playing a level
    // that can still give a key is the way on; without one the errand is empty.
    LevelInfo* with_key = city->GetCanGetKeyLevel(true);
    ChapterInfo* chapter =
        with_key ? city->GetChapterForClsID(with_key->static_level()->chapter_id()) : nullptr;
    return chapter ? play(*chapter, *with_key) : Errand{};
}
