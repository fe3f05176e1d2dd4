/*
 * Plays ads against a simulated host and checks what the player gets, what the game does meanwhile
 * and which revenue events go out. Tell() sets how the host will answer, Script() and Play() let
 * game time pass, and the assertions then read the outcome. Because answers are set in advance, a
 * Tell() has to come before the call that it should affect. Revenue takes another path: an event
 * from the host raises the saved totals, and the attribution calls are overheard. The last test
 * builds event parameters without a running game.
 */
#include "Core/GameAudioManager.h"
#include "Implementary/Data/Dynamic/Growth/RevenueStatisticsList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Platform/AdsController.h"
#include "Platform/AnalyticController.h"
#include "Platform/Bridge/HostClasses.h"
#include "engine/base/HostAnswers.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

using namespace host_classes;

class Ads : public OnChannel {
protected:
    // Reports one shown ad as the host would. The revenue is put between quotes in the JSON, so
    // texts such as "nan" also reach the game. The short Play() gives the event time to be
    // handled.
    void Earn(const std::string& revenue) {
        HostAnswers::Get().Answer(
            kAndroidCommon, "DispatchEvent",
            {"ADMOB_AD_SHOWED",
             R"({"adPlatform": "AdMob", "adType": "interstitial", "revenue": ")" + revenue + "\"}"});
        Play(0.1f);
    }
    // The ids of the revenue events among the attribution events that were sent.
    static std::vector<int> Milestones(const std::vector<Value::List>& events) {
        // Matches the first item of an event, its code, with the rows 650 to 691 and 837 to 839 of
        // the event table. Ids without a row are passed over and events with other codes add
        // nothing. The result keeps the order of sending, which the tests compare too.
        std::vector<int> rows;
        for (const Value::List& event : events)
            for (const auto& [first, last] : {std::pair{650, 691}, {837, 839}})
                for (int id = first; id <= last; ++id)
                    if (const auto* row =
                            GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()->growth_adjust_event(id))
                        if (row->event_code() == event[0].AsText()) rows.push_back(id);
        return rows;
    }
};

TEST_F(Ads, AVideoHasOneOutcomeWhateverTheServiceDoes) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("sheets show");
    // Switching the answer to never after one second holds back the end of a video that has begun.
    // The game gives up within the next 95 seconds and reports unpaid, and the result sent by hand
    // afterwards still pays.
    const char* ends_late =
        "wait 1\nanswer playVideoAD never\nwait 95\nsend AdsManager handleVideoAdCallback 0 3 a b";
    const struct {
        const char *before, *during, *outcome;
    } cases[] = {{"answer playVideoAD normal", "wait 1", "paid"},
                 {"answer playVideoAD twice", "wait 1", "paid"},
                 {"answer playVideoAD normal", "tap Sheet_visit", "paid"},
                 {"answer playVideoAD normal", "tap Sheet_skip", "unpaid"},
                 {"answer playVideoAD fail 3", "wait 1", "unpaid"},
                 {"answer playVideoAD never", "wait 120", "unpaid"},
                 {"answer playVideoAD normal", "wait 1\nanswer playVideoAD never\nwait 120", "unpaid"},
                 {"answer playVideoAD normal", ends_late, "unpaid, then paid"},
                 {"answer playVideoAD missing", "wait 25", "unpaid"},
                 {"answer playVideoAD late 25", "wait 40", "unpaid, then paid"},
                 {"ads none", "wait 1", "unpaid"}};
    for (const auto& [before, during, expected] : cases) {
        std::string outcome;
        Tell(before);
        // The text records order and number of the callbacks. A second "unpaid" would give
        // "unpaidunpaid", and a failure after a payment "paidunpaid", so a doubled outcome fails
        // the comparison.
        WatchVideo(
            {}, [&] { outcome += outcome.empty() ? "paid" : ", then paid"; }, [&] { outcome += "unpaid"; },
            false);
        ASSERT_TRUE(Script(during));
        Play(6);
        EXPECT_EQ(outcome, expected) << before << ", " << during;
        // The cases share one running game. A wait or an ad left open here would spoil the next
        // case.
        EXPECT_FALSE(IsWaiting());
        EXPECT_FALSE(AdsController::SharedAdsController()->IsAdsNow()) << before << ", " << during;
    }
}

TEST_F(Ads, AVideoThatComesAfterAllTakesBackThatThereIsNone) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("answer playVideoAD late 25");
    WatchVideo({}, {}, {});
    // At 21 seconds the game has given up and shows its notice. The video arrives at 25, so by 26
    // the notice has to be gone. The last ten seconds let the video end before the next one
    // starts.
    ASSERT_TRUE(Script("wait 21\nexpect Panel_bg\nwait 5\nexpect no Panel_bg\nwait 10"));

    // The late video closes only its own notice: another message stays open.
    WatchVideo({}, {}, {});
    ASSERT_TRUE(Script("wait 21"));
    // This message opens four seconds before the late video arrives and has to be there still at
    // 31 seconds.
    Say("Another one");
    EXPECT_TRUE(Script("wait 10\nexpect \"Another one\""));
}

TEST_F(Ads, TheMapHasItsMusicAgainAfterAVideoThatFailsOnceItHasBegun) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("answer playVideoAD never");
    WatchVideo({}, {}, {}, false);
    // The host itself stays silent, so the two results sent here are the whole course of the
    // video: Show must stop the music and Error must bring it back.
    for (const EAdResultCode result : {EAdResultCode_Show, EAdResultCode_Error}) {
        Tell("send AdsManager handleVideoAdCallback 0 " + std::to_string(result) + " a b");
        Play(1);
        EXPECT_EQ(Sounds().IsBgMusicPlaying(), result == EAdResultCode_Error);
    }
}

TEST_F(Ads, AnInterstitialHoldsTheGameUntilItEndsAndNeverShowsOnPc) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    Tell("sheets show");
    AdsController* ads = AdsController::SharedAdsController();
    ASSERT_TRUE(ads->IsPopAdEnable({}, true));
    User().ShowPopAd({}, {}, true, {});
    // One second in, the interstitial is still running. Two seconds later it must have ended and
    // released the game.
    Play(1);
    EXPECT_TRUE(ads->IsAdsNow());
    Play(2);
    EXPECT_FALSE(ads->IsAdsNow());

    ASSERT_TRUE(StartOn("GooglePC", "second"));
    EXPECT_FALSE(AdsController::SharedAdsController()->IsPopAdEnable({}, true));
}

TEST_F(Ads, NoneShowsBeforeTheTermsAreAccepted) {
    ASSERT_TRUE(StartOn("Amazon"));
    // The first start on this device must not call for a splash ad at all, but the next start
    // must.
    EXPECT_TRUE(Script("called PlaySplashAD 0 times"));
    ASSERT_TRUE(Restart());
    EXPECT_TRUE(Script("called PlaySplashAD"));
}

TEST_F(Ads, EachMilestoneOfRevenueIsSentOnce) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const auto events = Overhear(kAnalytics, "AnalyticEventForAdjust");
    Tell("online 1000");
    // The usable amounts add up to 0.03 + 0.035 + 0.2 = 0.265. If "nan" or "inf" were added, the
    // total could never become a finite number again.
    for (const char* revenue : {"0.03", "nan", "0.035", "inf", "0.2"}) Earn(revenue);
    EXPECT_THAT(Milestones(*events), testing::ElementsAre(655, 839, 654, 838, 659, 837));

    ASSERT_TRUE(Restart());
    // Clearing leaves just the events after the restart. There must be none: the milestones sent
    // before are remembered, and the total goes on from its saved value, 0.265 + 0.01 = 0.275.
    events->clear();
    Earn("0.01");
    EXPECT_THAT(Milestones(*events), testing::IsEmpty());
    EXPECT_NEAR(RevenueTotals().ad_revenue(), 0.275, 1e-6);
}

TEST_F(Ads, APlayerAmongTheBestOfHisRegionIsReported) {
    ASSERT_TRUE(StartOn("GooglePlay"));
    const auto events = Overhear(kAnalytics, "AnalyticEventForAdjust");
    for (const std::string id : {"1000", "1003"})
        Tell("online " + id + R"( [{"reg":"no-us","ad":[9,9,9,9,9,9,0.5,0.4],"adiap":[9,9,9,9,9,9,9,9]}])");
    // This revenue lies between the last two values of "ad", 0.5 and 0.4, and far below the
    // others, which are all 9. One payment crosses several milestones at once, so the expected
    // list also fixes their order.
    Earn("0.45");
    EXPECT_THAT(Milestones(*events), testing::ElementsAre(683, 667, 659, 837, 838, 839));
}

TEST(AnalyticController, AValueCannotBreakTheJsonAndTheFirstOfAKeyStays) {
    AnalyticController events;
    events.AnalyticParamsBegin("gift", "");
    events.PushAnalytic("code", "a\"b");
    events.PushAnalytic("code", "x");
    // The quote inside the value is escaped, so it does not end the JSON string early. The second
    // push with the key "code" changes nothing.
    EXPECT_EQ(events.GetParamsJson(), R"([{"key":"code","value":"a\"b"}])");
}

}  // namespace
