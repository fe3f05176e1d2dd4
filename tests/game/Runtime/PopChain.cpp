// The chain of pop-ups, with stand-ins that show nothing and that the test closes.
#include "Implementary/GameObject/Popups/PopChain.h"

#include "tests/game/Screen/ContentFixture.h"

namespace {

class PopChains : public ContentFixture {
protected:
    void SetUp() override {
        ContentFixture::SetUp();
        ShowEmptyScreen();
    }

    // The count is behind a shared pointer, so copies of the check use up the same one. With 1000,
    // a check stays due for longer than CloseAll goes on.
    PopCheck Due(const char* name, int times = 1000, bool is_queue = false) {
        return {name,
                [=, this, left = std::make_shared<int>(times)](const Continuations& ways) {
                    if ((*left)-- <= 0) return false;
                    story += std::string(name) + " ";
                    shown = ways;
                    return true;
                },
                is_queue};
    }
    void Begin(std::vector<PopStage> stages) {
        RunPopChain(std::move(stages), cap, {[this] { story += "next"; }, [this] { story += "finish"; }});
    }
    void CloseAll() {
        // shown is emptied before next() runs, because next() may show another pop-up, which fills
        // it again. The limit of 20 stops a chain that would never end.
        for (int most = 20; most > 0 && shown.next; --most) std::exchange(shown, {}).next();
    }

    PopCap cap;
    Continuations shown;
    std::string story;
};

// mail and sign-in don't count. beginner and private fill the cap, so third, piggy and push are
// passed over, while tip, in a stage without a cap, still shows.
TEST_F(PopChains, TwoOffersAreEnough) {
    Begin({{"notices", {Due("mail")}},
           {"day", {Due("sign-in")}},
           {.name = "offers",
            .checks = {Due("beginner"), Due("private"), Due("third")},
            .capped = true,
            .counts = true},
           {.name = "gifts", .checks = {Due("piggy")}, .capped = true, .counts = true},
           {"tips", {Due("tip")}},
           {.name = "prompts", .checks = {Due("push")}, .repeats = false, .capped = true}});
    CloseAll();
    EXPECT_EQ(story, "mail sign-in beginner private tip next");
}

// welcome is a queue and due twice, so it shows twice; mail stays due but shows once. After push
// its stage doesn't go on, so rate never shows.
TEST_F(PopChains, OnlyQueuesShowAgainAndOnlySomeStagesGoOnAfterAPopUp) {
    Begin({{"notices", {Due("welcome", 2, true), Due("mail")}},
           {.name = "prompts", .checks = {Due("push"), Due("rate")}, .repeats = false}});
    CloseAll();
    EXPECT_EQ(story, "welcome welcome mail push next");
}

TEST_F(PopChains, ChecksThatMisbehaveNeitherCountNorForkTheChain) {
    Callback late;
    const PopCheck at_once{"at once", [](const Continuations& ways) { return ways.next(), true; }};
    const PopCheck refuses{"refuses", [&](const Continuations& ways) { return late = ways.next, false; }};
    Begin({{.name = "offers",
            .checks = {at_once, refuses, Due("offer"), Due("second")},
            .capped = true,
            .counts = true}});
    // The chain has moved on since this check refused, so the continuation it kept must do
    // nothing.
    late();
    EXPECT_EQ(story, "offer ");
    // The first call leads to the second offer. The other two come from a pop-up that is already
    // closed and must change nothing.
    const Continuations first = shown;
    first.next();
    first.next();
    first.finish();
    EXPECT_EQ(story, "offer second ");
    CloseAll();
    EXPECT_EQ(story, "offer second next");
}

TEST_F(PopChains, APopUpThatLeadsElsewhereEndsIt) {
    Begin({{"events", {Due("event"), Due("other")}}});
    // shown still holds its next after this, and CloseAll calls it; a chain that has finished must
    // ignore that.
    shown.finish();
    CloseAll();
    EXPECT_EQ(story, "event finish");
}

TEST_F(PopChains, ItEndsWithItsScreen) {
    Begin({{"notices", {Due("mail"), Due("welcome")}}});
    ShowEmptyScreen();
    // The continuation outlives its screen, but using it must neither show welcome nor end the
    // chain with next.
    CloseAll();
    EXPECT_EQ(story, "mail ");
}

}  // namespace
