/*
 * Plays video ads against a simulated host and checks what the caller hears, what is counted and
 * what is reported. Show asks for a video, and Video queues the host's answers and runs the main
 * thread's queue to deliver them. Further tests cover report numbers, paying players and the
 * waiting time between ads.
 */
#include "Platform/AdsController.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

// An ad network with a video ready. Video() answers with the given results.
class AdShowsTest : public PlayerFixture {
protected:
    // The handlers must be in place before Show; the second one counts how often a video was
    // really started.
    AdShowsTest() {
        HostCalls::Get().Register("AdsManager", "canPlayVideo", [](const auto&) { return Value(true); });
        HostCalls::Get().Register("AdsManager", "playVideoAD",
                                  [this](const auto&) { return ++shown_, Value(); });
    }
    // The controller is shared, so a closing answer ends any video that a test has left open.
    ~AdShowsTest() override { Video({EAdResultCode_Close}); }

    static void Video(std::initializer_list<EAdResultCode> results) {
        // All results are queued before the queue runs, so they arrive in one go and in this
        // order.
        for (const EAdResultCode code : results)
            HostAnswers::Get().Answer("AdsManager", "handleVideoAdCallback", {16, code, "a", "b"});
        RunMainThreadQueue();
    }
    void Show() {
        User().ShowVideoAd(4, [this](EAdPlatformType network, EAdResultCode code) {
            heard_.push_back({network, code});
        });
    }

    using Heard = std::vector<std::pair<int, int>>;
    int shown_ = 0;
    Heard heard_;
};

TEST_F(AdShowsTest, AVideoIsCountedAndRewardedOnce) {
    Show();
    Video({EAdResultCode_Show});
    EXPECT_TRUE(AdsController::SharedAdsController()->IsAdsNow());
    // The second reward is dropped, and closing ends the ad without another call to the caller.
    Video({EAdResultCode_Reward, EAdResultCode_Reward, EAdResultCode_Close});
    EXPECT_EQ(heard_, (Heard{{16, EAdResultCode_Show}, {16, EAdResultCode_Reward}}));
    EXPECT_FALSE(AdsController::SharedAdsController()->IsAdsNow());
    EXPECT_EQ(User().total_watch_video_ads_, 1);
    // ASSERT stops the test here, as the next line would read beyond a shorter list.
    ASSERT_EQ(reports_[6].size(), 2u);
    EXPECT_EQ(reports_[6][1], (GrowthTexts{{14, "4"}, {15, "3"}, {192, "0"}, {392, "a"}, {393, "b"}}));
    // Network 16 is reported as 15, as Platform2FeatureParamValue gives for it.
    EXPECT_EQ(reports_[48][0][75], "15");
}

TEST_F(AdShowsTest, WithoutAVideoTheCallerHearsSoAtOnce) {
    // Without this handler no video is available, and the caller gets the error during Show
    // itself, with no queue to run.
    HostCalls::Get().Remove("AdsManager", "canPlayVideo");
    Show();
    EXPECT_EQ(heard_, (Heard{{EAdPlatformType_Null, EAdResultCode_Error}}));
    heard_.clear();
    // In this mode the reward comes at once; no video starts and none is counted.
    User().is_economy_free_ = true;
    Show();
    EXPECT_EQ(heard_, (Heard{{EAdPlatformType_Free, EAdResultCode_Reward}}));
    EXPECT_EQ(shown_, 0);
    EXPECT_EQ(User().total_watch_video_ads_, 0);
}

TEST(AdShows, NumbersPlacesAndNetworksForReports) {
    // Networks 15 and 16 share one value, and -1 stands for those without any.
    const std::pair<int, int> networks[] = {{-1, -1}, {15, 15}, {16, 15}, {17, 17},
                                            {37, -1}, {38, 37}, {39, -1}};
    for (const auto& [network, value] : networks)
        EXPECT_EQ(AdShows::Platform2FeatureParamValue(network), value);
    // Place 16 has no value, so the places after it move down by one: 17 gives 16.
    const std::pair<int, int> videos[] = {{15, 15}, {16, -1}, {17, 16}, {18, 17}, {19, -1}};
    for (const auto& [place, value] : videos) EXPECT_EQ(AdShows::VideoAdPos2FeatureParamValue(place), value);
    EXPECT_EQ(AdShows::PopAdPos2FeatureParamValue(6), 7);
}

TEST_F(AdShowsTest, WhoPaidHasNoInterstitials) {
    User().CheckNoInterstitialAds();
    EXPECT_FALSE(User().isNoInterstitialAds());
    User().UpdatePurchaseSum(1);
    // The purchase alone is not tested for an effect; the check is repeated after it, and the
    // result is also kept in record 50.
    User().CheckNoInterstitialAds();
    EXPECT_TRUE(User().isNoInterstitialAds());
    EXPECT_TRUE(Records().GetBoolRecord(50));
}

TEST(AdsController, AKindWaitsForItsInterval) {
    AdParms pace;
    // 209 is too short and 211 is enough. Reset starts the wait again, now with a limit of 160.
    pace.Tick(209);
    EXPECT_FALSE(pace.Check());
    pace.Tick(2);
    EXPECT_TRUE(pace.Check());
    pace.Reset();
    EXPECT_FALSE(pace.Check());
    EXPECT_EQ(pace.ad_limit_time_, 160);
}

}  // namespace
