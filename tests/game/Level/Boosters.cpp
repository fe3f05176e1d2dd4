// What boosters do in a running level, and what their widgets show.
#include "Core/Names/FeatureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Text.h"
#include "tests/game/Level/PlayedLevel.h"

namespace {

using namespace BoosterId;

class Booster : public PlayedLevel {
protected:
    // A booster's widget on the screen, named "Panel_booster".
    Widget* Slot() {
        const Ref<Panel> slot = Make<Panel>();
        slot->SetSize({100, 100});
        slot->SetPosition(100, 560);
        slot->SetTouchOn(true);
        slot->AddChild(Make<Node>(), 0, "Image_select");
        slot->AddChild(Make<Text>(), 0, "Text_num");
        CurrentScreen()->AddChild(slot, 1000, "Panel_booster");
        return slot.get();
    }
    bool Touch() { return Script("tap Panel_booster\nwait 0.6"); }
};

TEST_F(Booster, IsAttachedByATouchAndCostsOneWhenThePlayGoesOn) {
    Enter();
    const GameFunctionProp* booster = Stocked(kSlowCombo);
    Boosters().RefreshProp(kSlowCombo, Slot(), true, true);
    for (const bool attached : {true, false, true}) {
        ASSERT_TRUE(Touch());
        EXPECT_EQ(booster->IsAttach(), attached);
    }
    EXPECT_TRUE(Boosters().UseAttachProps(false));
    EXPECT_FALSE(Boosters().UseAttachProps(false));
    ASSERT_TRUE(Touch());
    EXPECT_EQ(GameLevel::GetComboTime(), 8) << "a used one can't be taken off";
    EXPECT_EQ(booster->prop_info()->GetProp(), 2);
}

TEST_F(Booster, ChosenForALevelIsSparedOnlyUntilThatBegins) {
    Enter();
    for (const bool has_begun : {false, true}) {
        Stocked(kSlowCombo)->Attach();
        Boosters().KeepForLevel();
        if (has_begun) Boosters().UseAttachProps(true);
        Boosters().KeepForLevel();  // the game calls it whenever the player looks at the upgrades
        Boosters().ResetAllProps();
        EXPECT_EQ(Boosters().IsAttachProp(kSlowCombo), !has_begun) << "the next try would have it for free";
    }
}

TEST_F(Booster, KeptTimeStandsInForTheStockAndShowsWhatIsLeft) {
    Enter();
    const GameFunctionProp* plain = Stocked(kNoBurn);
    GameFunctionProp* kept = Boosters().GetNoCookFailedKeepProp();
    kept->prop_info()->AddAttachKeepTime(30);
    Widget* slot = Slot();
    Boosters().RefreshProp(kNoBurn, slot, true, true);
    EXPECT_FALSE(Boosters().UseAttachProps(true));
    EXPECT_EQ(Boosters().GetCurUsedNoCookFailedProp(), kept);
    EXPECT_EQ(plain->prop_info()->GetProp(), 3);

    const Text* left = slot->ChildAs<Text>("Text_num");
    const std::string at_first = left->String();
    Play(5);
    EXPECT_NE(left->String(), at_first);
}

TEST_F(Booster, TheGuardAgainstBurningIsOfferedOnlyWhereFoodBurns) {
    Widget* slot = Slot();
    slot->AddChild(Make<Node>(), 0, "Image_lock");
    for (const auto& [reached, chapter, level, burns] : {std::tuple{0, 3, 1, true},
                                                         {0, 4, 1, false},
                                                         {0, 1420, 1, false},
                                                         {0, 5, 1, false},
                                                         {0, 6, 1, true},
                                                         {3, 8, 3, false},
                                                         {4, 8, 4, true},
                                                         {5, 8, 1, true}}) {
        LevelList& levels = *PlayerLists::GetLevelList();
        PlayerLists::GetChapterList()->ForcePassTilLevel(levels.level(chapter, reached), false);
        Runtime().SelectLevel(levels.level(chapter, level));
        Boosters().RefreshProp(kNoBurn, slot, true, false);
        EXPECT_EQ(slot->Visible(), burns) << chapter << " " << level << ", reached " << reached;
    }
}

TEST_F(Booster, DoubleCoinsAreOfferedOnlyWhereCoinsArePaidOrWanted) {
    Widget* slot = Slot();
    slot->AddChild(Make<Node>(), 0, "Image_lock");
    GameFunctionProp& booster = *Stocked(kDoubleIncome);
    const int party = PlayerLists::GetLevelList()->level(1420, 1)->id();
    for (const auto& [level, objective, is_offered] : {std::tuple{kFirstLevel, kObjectiveFood, true},
                                                       {party, kObjectiveFood, false},
                                                       {party, kObjectiveFee, false},
                                                       {party, kObjectiveTurnover, true},
                                                       {party, kObjectiveCombo, true}}) {
        Arrange({{"ObjectiveType", objective}}, level, 0);
        booster.Attach();
        Boosters().RefreshProp(kDoubleIncome, slot, true, false);
        EXPECT_EQ(slot->Visible(), is_offered) << level << " " << objective;
        EXPECT_EQ(booster.IsAttach(), is_offered) << "one that can't be seen isn't used up";
    }
}

TEST_F(Booster, OneWhoseStockHasGoneHasNoEffect) {
    GameFunctionProp* booster = Stocked(kDoubleIncome);
    booster->Attach();
    booster->prop_info()->ClearProp();
    Enter();
    EXPECT_FALSE(Boosters().IsDoubleFoodIncome());
}

TEST_F(Booster, TimersStartTogetherAndEndTogether) {
    Enter();
    EXPECT_EQ(Boosters().UseAttachTimerProps(), 0);
    Stocked(kInstantCookTimer);
    Stocked(kAutoServeTimer);
    EXPECT_EQ(Boosters().UseAttachTimerProps(), 30);
    EXPECT_TRUE(Boosters().IsMomentCookFinish() && Boosters().IsSubmitFoodHelper());
    Boosters().ResetAttachTimerProps(true);
    EXPECT_FALSE(Boosters().IsMomentCookFinish() || Boosters().IsSubmitFoodHelper());
}

TEST_F(Booster, AVideoBringsOneThatTheLevelDoesNotHaveYet) {
    const auto drawn = [] {
        std::set<int> ids;
        for (int draw = 0; draw < 60; ++draw) ids.insert(Boosters().GetRandomAttachTimerProp()->id());
        return ids;
    };
    const std::set all{kInstantCookTimer, kAutoServeTimer, kSlowComboTimer};
    EXPECT_EQ(drawn(), all);
    Boosters().game_prop(kInstantCook)->Attach();
    Boosters().game_prop(kSlowComboKeep)->Attach();
    EXPECT_EQ(drawn(), std::set{kAutoServeTimer});
    Boosters().game_prop(kAutoServe)->Attach();
    EXPECT_EQ(drawn(), all) << "there is nothing else";
}

TEST_F(Booster, CandyStopsClockPatienceAndArrivalsButNotInAPause) {
    Enter({{"LimitType", kLimitDuration}, {"Limit", 60}});
    GameFunctionProp* candy = Stocked(kCandy);
    Widget* button = Slot();
    candy->RefreshPropRes(button, false);
    EXPECT_FALSE(candy->HandleMomentPropTouchListener(button)) << "nobody is there";
    const GameFoodMission* guest = NextGuest();
    ASSERT_TRUE(Touch());
    const float time = Level().time_left();
    EXPECT_FALSE(candy->HandleMomentPropTouchListener(button)) << "one at a time";
    Play(4);
    Level().LevelPause();
    Play(20);
    Level().LevelResume();
    Play(4);
    EXPECT_TRUE(guest->IsTimeFull());
    EXPECT_EQ(Level().time_left(), time);
    EXPECT_EQ(Waiting().size(), 1u);
    EXPECT_FALSE(button->Enabled());
    Play(6);
    EXPECT_TRUE(button->Enabled());
    EXPECT_EQ(Waiting().size(), 2u);
    EXPECT_EQ(candy->prop_info()->GetProp(), 2);

    ASSERT_TRUE(Touch());
    Level().ExitLevel();
    EXPECT_FALSE(Boosters().IsSugarDuration()) << "it would stop the next level's clock";
}

TEST_F(Booster, CandyThatOutlastsItsLevelDoesNotHoldTheNextOnesGuests) {
    Enter({{"Limit", 1}, {"Objective", 1}});
    const GameFoodMission* guest = NextGuest();
    ASSERT_TRUE(Stocked(kCandy)->HandleMomentPropTouchListener(Slot()));
    ServeAll(guest);
    ASSERT_TRUE(Until([] { return Level().is_level_state_success(); }, 5));
    ASSERT_TRUE(Boosters().IsSugarDuration());
    Level().LevelGoNext();
    Level().LevelStart(true);
    EXPECT_TRUE(Until([] { return !Waiting().empty(); }, 20));
}

TEST_F(Booster, CakeRefillsTheLeastPatientGuestAlsoWhenCandyCutsIn) {
    Enter({{"Limit", 1}});
    GameFunctionProp* cake = Stocked(kCake);
    int uses = 0;
    FeatureList::on_event = [&](int feature, const GrowthTexts&) { uses += feature == FeatureId::kPropUsed; };
    EXPECT_FALSE(cake->HandleMomentPropTouchListener(nullptr)) << "nobody is there";
    GameFoodMission* guest = NextGuest();
    guest->SetMissionTime(5);
    EXPECT_TRUE(cake->HandleMomentPropTouchListener(nullptr));
    FeatureList::on_event = nullptr;
    EXPECT_EQ(uses, 1);
    EXPECT_EQ(cake->prop_info()->GetProp(), 2);
    Play(0.5f);
    EXPECT_TRUE(guest->IsTimeFull() && guest->IsTimerChanging());

    ASSERT_TRUE(Stocked(kCandy)->HandleMomentPropTouchListener(nullptr));
    Play(15);
    EXPECT_FALSE(guest->IsTimeFull()) << "the guest would wait for ever";
}

TEST_F(Booster, OneServesAWaitingDishByItself) {
    Enter({{"Limit", 1}});
    NextGuest();
    Play(1);
    EXPECT_TRUE(Stocked(kAutoServe)->HandleFeiJiPropTouchListener(nullptr));
    ASSERT_TRUE(PlayOut(false));
    EXPECT_EQ(Level().GetLoveReward(), 1);
}

}  // namespace
