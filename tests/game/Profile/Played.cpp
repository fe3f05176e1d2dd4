// Playing a level or the minigame changes the player's profile.
#include "Core/Names/RecordIds.h"
#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/MinigameList.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/UtilsTime.h"
#include "tests/game/Level/PlayedLevel.h"

namespace {

class ProfileInPlay : public PlayedLevel {};

TEST_F(ProfileInPlay, AWonLevelRaisesExperienceTasksAndWorks) {
    User().FulfilTutor(TutorId::kDailyTasks);
    DailyTaskList& tasks = *PlayerLists::GetDailyTaskList();
    // The record bears the current day and must be stored before Initialize reads it. All three
    // tasks begin at zero, so the progress checked below comes from this one level.
    Records().SetStringRecord(
        RecordId::kDailyTasks,
        "[" + Utils::getSystemYearDay() + ";1;1;0;0;0;{(4001,0,0,1,1).(4002,0,0,1,1).(4003,0,0,1,1)}]");
    tasks.Initialize();
    Enter({{"ConditionType", 7}});  // three rules at once
    ASSERT_TRUE(PlayOut(true));
    Play(1);

    EXPECT_GT(PlayerLists::GetPlayerInfo()->exp(), 0);
    // A won level counts once for the first task, while the other two rise by each dish and each
    // order, five in this level.
    EXPECT_EQ(tasks.tasks()[0]->progress(), 1) << "levels";
    EXPECT_EQ(tasks.tasks()[1]->progress(), 5) << "dishes";
    EXPECT_EQ(tasks.tasks()[2]->progress(), 5) << "orders";
    const ChapterWorkList& works = *PlayerLists::GetChapterWorkList();
    EXPECT_EQ(works.GetChapterWorkInfoForKey(ChapterWorkKind::kWin, 0)->GetCurProgress(), 1);
    EXPECT_EQ(works.GetChapterWorkInfoForKey(ChapterWorkKind::kOrder, 1)->GetCurProgress(), 5);
    using namespace ChapterWorkKind;
    // The first pair names its type and the bare braces after it are converted to that type. One
    // level sets all three rules, so each of the three works must advance by one.
    for (const auto& [work, rule] : {std::pair{kNoGuestMistake, 1}, {kNoDustbin, 2}, {kNoBurntFood, 3}})
        EXPECT_EQ(works.GetChapterWorkInfoForKey(work, rule)->GetCurProgress(), 1) << "rule " << rule;
}

TEST_F(ProfileInPlay, TheMinigamePlaysInTheDinersKitchenAndPays) {
    // The coins are read before the level is entered, so the check covers whatever the minigame
    // adds on top. It asks for at least 30 more and leaves room for a better result.
    const int coins = Coins();
    Enter({}, PlayerLists::GetMinigameList()->minigame(1)->GetCurLevel()->id(), 0);
    ASSERT_TRUE(PlayOut(true));
    EXPECT_TRUE(Level().is_level_state_success());
    EXPECT_GE(Coins(), coins + 30);
}

}  // namespace
