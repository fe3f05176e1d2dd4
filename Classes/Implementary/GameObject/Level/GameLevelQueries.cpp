/*
 * Answers questions about the level in play and picks main foods to suit a given difficulty. The
 * level may be absent, so the queries test level_ or the chapter and then give false, null or 0.
 * Figures that depend on the grade go through played(), which also requires that a play has been
 * entered. GetScarceMainFoods uses the foods in the making slots for the easiest setting, and
 * otherwise ranks the machines and draws random foods from the first few.
 */
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/GameMachine.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/MakingFood/GameMakingFood.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"

// Only casts, so the result is null without a level and callers have to check level_ or played()
// first.
LevelInfo* GameLevel::level_info() const { return static_cast<LevelInfo*>(level_.get()); }
// Falls back to the level chosen for entry, so the fee queries below also work before a level is
// loaded.
LevelInfo* GameLevel::GetLevelInfo() const { return level_ ? level_info() : Runtime().GetEnterLevelInfo(); }
ChapterInfo* GameLevel::chapter_info() const { return level_ ? level_info()->GetChapterInfo() : nullptr; }

int GameLevel::LevelGrade2FeatureParamIndex() const {
    return LevelInfo::LevelGrade2FeatureParamIndex(grade());
}
bool GameLevel::IsHardLevel() const { return level_ && level_info()->IsHardLevel(); }
bool GameLevel::IsMiniGameLevel() const { return level_ && level_info()->IsMiniGameLevel(); }
bool GameLevel::IsActivityLevel() const {
    return chapter_info() && chapter_info()->IsActivityLevel(level_info());
}
bool GameLevel::IsActivityPropLevel() const {
    return chapter_info() && chapter_info()->IsActivityPropLevel(level_info());
}
bool GameLevel::IsWinningSteakActivityLevel() const {
    return level_ && level_info()->IsMainlineLevel() && !IsHardLevel();
}
bool GameLevel::IsZillionaireEndless() const {
    return chapter_info() && chapter_info()->IsSingleEndlessChapter();
}

// Single parties keep the player's place in the chapter themselves.
bool GameLevel::IsNeedUpdatePartyChapterCurIndex() {
    // Without a party the answer is true as well, and the chapter index is left to the caller.
    const ActivityInfo* party = ActivityManager::GetCurPlayParty();
    return !party || !party->IsSingleParty();
}

// The gate for figures that need a valid grade. A negative entered_progress_ means that no play
// has been entered, even if a level is already loaded.
const LevelInfo* GameLevel::played() const { return entered_progress_ >= 0 ? level_info() : nullptr; }

float GameLevel::GetLevelMissionAppearTime() const {
    return played() ? played()->GetMissionAppearTime(grade()) : 0;
}
float GameLevel::GetMissionComeInDuration() const {
    return played() ? played()->GetGuestMoveTime(grade()) : 0;
}
float GameLevel::GetFullWaitingTime() const { return played() ? played()->GetFullWaitingTime(grade()) : 0; }
float GameLevel::GetNoFeeDuration() const { return played() ? played()->GetNoFeeDuration(grade()) : 0; }

float GameLevel::GetUserCurMissionTime() const {
    const int finished = Orders().finished_num();
    // Average wait per finished order plus the time an order takes to appear: 2 orders with 18
    // seconds of waiting and 1.5 to appear give 10.5. With none finished the result is 0, which
    // avoids a division by zero.
    return finished > 0
               ? Orders().user_wait_time() / static_cast<float>(finished) + GetLevelMissionAppearTime()
               : 0;
}

float GameLevel::GetFeeRatio() const { return GetLevelInfo() ? GetLevelInfo()->GetFeeRatio() : 0; }
int GameLevel::GetFee(int amount, int percent) const {
    return GetLevelInfo() ? GetLevelInfo()->GetFee(amount, percent) : 0;
}
bool GameLevel::AllowFee() const { return level_ && level_info()->id() > 1; }

namespace {

void AddReadyFoods(std::vector<MainFoodInfo*>& out, int count) {
    std::vector<GameMakingFood*> slots;
    Slots().GetProductMakingFoods(slots);
    // count limits the slots looked at, not the foods added. A slot without a main food uses up
    // its turn, so fewer than count may be added.
    for (int i = 0; i < count && i < std::ssize(slots); ++i)
        if (MainFoodInfo* food = slots[i]->GetMainFood()) out.push_back(food);
}

// Machines that the orders haven't crowded yet come first, led by the machines that an upgrade would help.
std::vector<GameMachine*> MachinesByScarcity(int crowded_above) {
    // Pairs compare by group first, then by the second number. Group 0 can still be upgraded and
    // goes by lowest level, group 1 by most free places, which is why that number is negated, and
    // group 2 is crowded and goes by fewest needed foods.
    const auto rank = [=](GameMachine* machine) {
        const MachineInfo& info = *machine->machine_info();
        const int needed = Orders().GetCurMachineMissionFoodsNum(&info);
        if (needed > crowded_above) return std::pair{2, needed};
        if (!info.IsLevelMax() && info.IsPassConditionLevel()) return std::pair{0, info.GetCurLv()};
        return std::pair{1, -machine->GetFreeNum()};
    };
    std::vector<GameMachine*> machines;
    Machines().GetChapterMainFoodMachines(machines);
    Utils::SortVector(machines, [&](int, GameMachine* a, GameMachine* b) { return rank(a) > rank(b); });
    return machines;
}

}  // namespace

// Appends to out and never clears it. Difficulty 1 adds nothing, and fewer than count foods may be
// added in the other cases too.
void GameLevel::GetScarceMainFoods(std::vector<MainFoodInfo*>& out, int count,
                                   EGameLevelDifficultType difficulty) const {
    if (difficulty == 1) return;
    if (difficulty == 0) return AddReadyFoods(out, count);

    struct Mix {
        int foods, from_first_machine;
    };
    constexpr Mix kMixes[] = {{1, 1}, {2, 1}, {2, 2}, {3, 1}, {3, 2}, {3, 3}};  // of difficulties 2 to 7
    // Difficulties outside 2 to 7 that get this far use three foods from three machines.
    const Mix mix = difficulty >= 2 && difficulty <= 7 ? kMixes[difficulty - 2] : Mix{3, 1};
    // The more foods the first machine has to supply, the later it counts as crowded: above 3
    // needed foods for one, above 9 for three.
    const std::vector<GameMachine*> machines = MachinesByScarcity(3 * mix.from_first_machine);
    for (int i = 0; i < std::min(mix.foods, count); ++i) {
        // The first from_first_machine foods come from machine 0, and each later one from the next
        // machine. For the mix {3, 2} the indexes are 0, 0 and 1. As each food is drawn at random,
        // the same one can come up twice.
        const int machine = std::max(i + 1 - mix.from_first_machine, 0);
        if (machine >= std::ssize(machines)) return;
        const MachineInfo& info = *machines[machine]->machine_info();
        if (MainFoodInfo* food = info.GetRandomMainFoodInfo(Runtime().enter_level_id_))
            out.push_back(food);
        else
            LogFault("machine %d makes no dish", info.row().id());
    }
}
