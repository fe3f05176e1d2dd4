/*
 * Signs in and buys on the channel GooglePC, with the host playing browser, token service and
 * store. SetUp starts the game; SignIn and Buy then go through GooglePCInterface, and their
 * callbacks append to `heard`, so one text shows which answers came and in what order. Tell sets
 * what a web service answers, or checks how often it was called. What must outlive a request is
 * read back from the records with Stored.
 */
#include <fstream>

#include "Core/RecordInterface.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Shared/GPPC/CodeVerifier.h"
#include "Shared/GPPC/GooglePCInterface.h"
#include "engine/base/Random.h"
#include "engine/net/Http.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

const char kProduct[] = "larderfell.p001";

class PcStore : public OnChannel {
protected:
    static GooglePCInterface& Pc() { return *GooglePCInterface::SharedInstance(); }
    static std::string Stored(const char* key) {
        return RecordInterface::SharedRecordInterface()->GetString(key, {});
    }

    void SetUp() override { ASSERT_TRUE(StartOn("GooglePC")); }
    void SignIn() {
        ASSERT_TRUE(Pc().LoginGooglePC([this] { heard += "in "; }));
        Play(1);
    }
    // Shows the waiting screen itself, so that a test can check that the end of an order, good or
    // bad, takes it away.
    void Buy() {
        CurrentScreen()->ShowWaiting(0, true);
        Pc().GetShopDetail(
            kProduct, [this](const std::string&, const std::string& product, auto&&...) { heard += product; },
            [this] { heard += "failed"; });
        Play(10);
    }

    std::string heard;
};

TEST(CodeVerifier, ComesFromTheSecureSourceOrNotAtAll) {
    const TempFolder folder;
    // 32 bytes make 43 characters of base64url without padding. The bytes 0, 1, 2 become "AAEC".
    std::string bytes(32, 0);
    std::iota(bytes.begin(), bytes.end(), 0);
    std::ofstream(folder / "random") << bytes;
    const auto verifier = GenerateCodeVerifier_GooglePC((folder / "random").c_str());
    ASSERT_EQ(verifier, "AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8");
    EXPECT_EQ(CodeChallenge_GooglePC(*verifier), "6oZqdX5MOLq_qBJ8vppAnT4fk6AP8UiP9zX8-Rev_9A");
    // /dev/null can be opened but gives no bytes, which must yield no verifier instead of a short
    // or empty one.
    EXPECT_FALSE(GenerateCodeVerifier_GooglePC("/dev/null"));
}

TEST_F(PcStore, NoDailyTaskAsksForAVideo) {
    // The tasks are drawn at random, so a single draw could miss a video task by luck. The seed is
    // printed to repeat a failure.
    for (uint32_t seed = 0; seed < 50; ++seed) {
        Random::Get().Seed(seed);
        DailyTasks().GenerateTasks();
        for (const auto& task : DailyTasks().tasks())
            EXPECT_NE(task->static_daywork()->logic_type(), DayWorkKind::kVideo) << seed;
    }
}

TEST_F(PcStore, OnlyTheLatestSignInsRedirectCountsAndOnlyOnce) {
    std::vector<std::string> pages;
    // Only collects the pages. The redirects happen when the test sends them, in the order it
    // chooses.
    SetStandInBrowser([&](const std::string& url) { return pages.push_back(url), true; });
    SignIn();
    SignIn();
    ASSERT_EQ(pages.size(), 2u);
    // The second sign-in has replaced this one, so its redirect must not lead to a request for a
    // token.
    Http::Send({.url = pages[0]}, {});
    Play(1);
    Tell("called /oauth2/v4/token 0 times");
    for (int again = 0; again < 2; ++again) Http::Send({.url = pages[1]}, {});
    Play(1);
    Tell("called /oauth2/v4/token 1 times");
    EXPECT_EQ(heard, "in ");
    EXPECT_EQ(Stored("google_pc_uid"), "player1");

    // An answer without a token must leave the stored one in place.
    Tell("web /oauth2/v4/token 200 {}");
    Pc().RefreshTokenNow();
    Play(1);
    EXPECT_EQ(Stored("win32PCTokenKey"), "stand-in-access");
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(disk / "first.db").permissions(),
              perms::owner_read | perms::owner_write);
}

TEST_F(PcStore, APaidOrderIsVerifiedConsumedAndHandedOut) {
    SignIn();
    Buy();
    EXPECT_EQ(heard, std::string("in ") + kProduct);
    Tell("called /v1/consumePurchase 1 times");
    EXPECT_FALSE(IsWaiting());
}

TEST_F(PcStore, APlayerWhoPaysLateIsAskedAndServed) {
    SignIn();
    Tell("sheets show");
    Buy();
    // Without "sheets show" the sheet would pay by itself. Here the payment comes late, and
    // Button_yes answers the game's question.
    ASSERT_TRUE(Script("wait 25\ntap Sheet_pay\ntap Button_yes\nwait for no Button_yes"));
    EXPECT_EQ(heard, std::string("in ") + kProduct);
}

TEST_F(PcStore, AnOrderWithoutAVerdictFailsAndIsFoundLater) {
    SignIn();
    // An empty answer is neither a yes nor a no: the order fails for now, but must not be
    // consumed, or it could not be found again.
    Tell("web /v1/verifyPurchase 200 {}");
    Buy();
    EXPECT_EQ(heard, "in failed");
    EXPECT_FALSE(IsWaiting());
    Pc().RefreshTokenNow();
    Play(3);
    Tell("called /v1/consumePurchase 0 times");
    EXPECT_THAT(Stored("google_pc_undelivered"), testing::Not(testing::HasSubstr(kProduct)));

    // Once the service gives a verdict, the next refresh finds the open order, consumes it and
    // notes it as undelivered.
    Tell("web /v1/verifyPurchase normal");
    Pc().RefreshTokenNow();
    Play(3);
    Tell("called /v1/consumePurchase 1 times");
    EXPECT_THAT(Stored("google_pc_undelivered"), testing::HasSubstr(kProduct));
}

}  // namespace
