/*
 * Runs the game's web requests against the host's services: time, prizes, rank lists and Facebook.
 * The fixture stops at the title, as no map is needed. Requests are answered only while the game
 * runs, so a test asks, calls Play, and then reads what the callbacks collected.
 */
#include "Platform/Facebook/FacebookRecords.h"
#include "Platform/Web/AmazonMoments.h"
#include "Platform/Web/NetTime.h"
#include "engine/base/Files.h"
#include "engine/base/HostAnswers.h"
#include "tests/game/Platform/OnChannel.h"

namespace {

class WebServices : public OnChannel {
protected:
    void SetUp() override {
        TakeDevice("Amazon");
        ASSERT_TRUE(StartToTitle());
    }
    // Returns the link's query, such as "?id=1", for a prize, and the message for a refusal. The
    // leading '?' tells the two apart.
    std::string Campaign(const std::string& campaign) {
        std::string heard;
        AmazonMoments::GetReward(campaign,
                                 [&](bool success, const std::string& link, const std::string& message) {
                                     heard += success ? link.substr(link.find('?')) : message;
                                 });
        Play(1);
        return heard;
    }
};

TEST(NetTime, ComparesMomentsAlsoAcrossMidnight) {
    constexpr int64_t kMidnight = 1798329600;
    // X-Update also contains "date:", so the name must match from the start of its line.
    const char* headers =
        "HTTP/2 404\r\nX-Update: Thu, 01 Jan 2026 00:00:00 GMT\r\ndate: Sat, 26 Dec 2026 23:59:59 GMT\r\n";
    // The header is one second before midnight, the clock 30 seconds after it: 31 seconds apart is
    // accepted, and the clock's time comes back. At 3601 seconds apart the answer is -1.
    Clock::Get().Fix(kMidnight + 30);
    EXPECT_EQ(NetTime::ParseTime(headers), kMidnight + 30);
    Clock::Get().Advance(3570);
    EXPECT_EQ(NetTime::ParseTime(headers), -1);
    EXPECT_EQ(NetTime::ParseTime("Date: soon\r\n"), 0);
    Clock::Get().Release();
}

TEST_F(WebServices, TellATrueClockFromAFalseOne) {
    const auto ask = [&](const char* line) {
        std::vector<int64_t> answers;
        Tell(line);
        // Cuts a real time down to 1 and leaves -1 for a false clock and 0 for an unknown time.
        Platform().GetServerTime(false,
                                 [&](int64_t seconds) { answers.push_back(std::min<int64_t>(seconds, 1)); });
        Play(1);
        return answers;
    };
    EXPECT_THAT(ask("clock off 3000"), testing::ElementsAre(1));
    EXPECT_THAT(ask("web /time/ 503"), testing::ElementsAre(1));
    EXPECT_THAT(ask("clock off -7200"), testing::ElementsAre(-1));
    EXPECT_THAT(ask("network off"), testing::ElementsAre(0));
}

TEST_F(WebServices, ACampaignGivesItsPrizesAndThenSaysWhyNot) {
    const char* campaign = R"({"campaignId": "c", "momentId": "m", "rewardGroupId": "g"})";
    EXPECT_EQ(Campaign(campaign), "?id=1");
    int stock = 0;
    AmazonMoments::GetRewardInfo(campaign,
                                 [&](bool, int remaining, const std::string&) { stock = remaining; });
    Play(1);
    // The first prize is gone and four are left. The loop takes those, so the next request finds
    // none.
    EXPECT_EQ(stock, 4);
    while (stock--) Campaign(campaign);
    EXPECT_EQ(Campaign(campaign), "All prizes are gone.");
    // Status 200 with a body that is no JSON must still give the player a message, not silence or
    // a link.
    Tell("web /prod/GetReward 200 <html>");
    EXPECT_THAT(Campaign(campaign), testing::Not(testing::AnyOf("", testing::StartsWith("?"))));
}

TEST_F(WebServices, ARankListKeepsScoresBeyond32Bits) {
    // Cut to 32 bits, this score would be 705032704.
    Platform().UploadUserRankScore("", "day", "u1", "Ann", "", 5'000'000'000);
    std::string heard;
    Platform().CheckRankList(
        "", "day", 0,
        [&](const std::string&, const std::string& name, int64_t score, int64_t, int64_t) {
            heard += " " + name + " " + std::to_string(score) + " ";
            return true;
        },
        [&](int state) { heard += std::to_string(state); }, {});
    Play(1);
    // The state comes twice, 0 before the rows and 1 after them.
    EXPECT_EQ(heard, "0 Ann 5000000000 1");
}

TEST_F(WebServices, FacebookListsFriendsAndCarriesEnergy) {
    std::remove(
        (Files::Get().WritablePath() + "player1.jpeg").c_str());  // an earlier test may have fetched it
    std::string heard;
    // Each request starts in the answer to the one before: login, then friends, then energy for
    // the second friend.
    Platform().FacebookLogin([&](int result, int) {
        Platform().GetFacebookFriends([&](const quillon::FBInvitableFriendsInfo& info) {
            heard += info.friends.at(1).getName();
            Platform().SendEnergyToFacebookFriends({info.friends[1].getUserId()}, "", "",
                                                   [&](bool, const std::string& answer) { heard += answer; });
        });
    });
    Play(1);
    EXPECT_EQ(heard, R"(Basil Crumb{"request":"sent","to":["friend2"]})");
    Tell("called /graph/player1/picture");

    // Put into the address as it stands, this id would lead to the picture of "b". The name is a
    // number where a text is expected.
    HostAnswers::Get().Answer("FacebookX", "onGetUserInfo", {R"({"id": "a/../b", "name": 3})"});
    Play(1);
    Tell("called /graph/b/picture 0 times");
}

}  // namespace
