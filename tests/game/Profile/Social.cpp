/*
 * Checks what reaches the player from outside: notices, mails, operation rewards, guild messages,
 * friends and shares. Texts and ids from there are put through the records and read back, so
 * separators, duplicates and malformed entries show whether a record holds. Tests that load a
 * static table restart afterwards where the lists are built from it. Waiting is simulated through
 * the clock, the scheduler or a direct Tick, depending on what the tested list listens to.
 */
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/System/Social/EmailList.h"
#include "Implementary/Data/Dynamic/System/Social/GameNoticeList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/System/Social/OperationReward.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Player/SocialSharedTbl.h"
#include "Implementary/Data/Static/System/StaticEmailTbl.h"
#include "engine/scene/Scheduler.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class Social : public Profile {
protected:
    // The mail table is shared by the whole process, so mails left in it would turn up in later
    // tests.
    ~Social() override { StaticEmailTbl::SharedStaticEmailTbl()->Clear(); }
};

TEST_F(Social, ANoticeIsDueInItsHoursOnceAlsoOnTheThirtyFirst) {
    constexpr int64_t kFebruary = 1801440000;  // 1 February 2027, 00:00 UTC; the notice ends at 05:00
    GameNoticeList& notices = *PlayerLists::GetGameNoticeList();
    const auto is_due_at = [&](int hours) {
        Clock::Get().Fix(kFebruary + hours * kHour);
        notices.Initialize();
        return notices.IsExistGameNotice();
    };
    // This is 24 January at 05:00, the very hour the notice begins; like the hour of its end
    // below, it lies outside. The 14 hours before February give the 31st at 10:00, where day 31
    // must still count as earlier than day 1 of the next month.
    EXPECT_FALSE(is_due_at(-8 * 24 + 5));
    EXPECT_FALSE(is_due_at(5));
    ASSERT_TRUE(is_due_at(-14));
    notices.GetSingleGameNotice()->is_seen = true;
    notices.SaveGameNotices();
    // The first three hours lie within the notice's time, so just the stored mark keeps it away; 6
    // is past its end.
    for (int hours : {-13, 1, 4, 6}) EXPECT_FALSE(is_due_at(hours)) << hours;

    Store(RecordId::kGameNotices, "[<1.0.0.{2027,1,24,5}.{2027,2,1,5}.7.8.9>]");
    EXPECT_TRUE(is_due_at(-14)) << "with other texts it is another notice";
}

TEST_F(Social, ALocalMailComesOnceAndOnlyToItsPlayer) {
    Read(*StaticEmailTbl::SharedStaticEmailTbl(), R"([{"ID":1},{"ID":2,"UserID":"9-9"},{"ID":3},{"ID":4}])");
    // Mail 1 is already read and mail 2 belongs to another player, which leaves 3 and 4.
    StartWith(RecordId::kEmailReadId, "{1}");
    EmailList& mails = *PlayerLists::GetEmailList();
    std::vector<const StaticEmail*> unread;
    mails.GetAllUnreaded(unread);
    mails.MarkAllReaded();
    Start();
    // The same vector is passed again: its two mails come from the first call, and this one must
    // add none.
    mails.GetAllUnreaded(unread);
    ASSERT_EQ(unread.size(), 2u);
    EXPECT_EQ(unread[0]->id(), 3);
}

TEST_F(Social, AnOperationRewardNamesWholeAccounts) {
    const struct {
        const char *target, *account;
        bool fits;
    } kCases[] = {{"all", "", true},
                  {"12-3", "12-3", true},
                  {"112-34,12-3", "12-3", true},
                  {"112-34", "12-3", false},
                  {"7-1 12-30;5-12-3", "12-3", false},
                  {"12-3", "", false},
                  {"", "", false}};
    for (const auto& given : kCases)
        EXPECT_EQ(OperationReward{.target = given.target}.IsFor(given.account), given.fits) << given.target;
}

TEST_F(Social, AnOperationRewardKeepsOnlyWhatCanBePaidAndShown) {
    rapidjson::Document json;
    // Each broken part falls away by itself and the rest is kept. The negative gems become 0; a
    // zero amount, a lone 7, an id given as text and a negative id are dropped. The title of
    // digits is replaced, and the content loses its last space but keeps its first.
    json.Parse(
        R"({"id":5,"gem":-3,"time":[1],"title":"99999999","content":" Sorry! ","coins":[[1,0],[1,50],7],
                   "props":[[3,2],[999,1],["3",1]],"rewards":[[63,1],[-8,1]]})");
    const OperationReward reward = OperationReward::Read(json);
    using Amounts = OperationReward::Amounts;
    EXPECT_EQ(reward.gems, 0);
    EXPECT_EQ(reward.coins, (Amounts{{1, 50}}));
    EXPECT_EQ(reward.props, (Amounts{{3, 2}}));
    EXPECT_EQ(reward.rewards, (Amounts{{63, 1}}));
    EXPECT_EQ(reward.title, "30644");
    EXPECT_EQ(reward.content, " Sorry!");
}

TEST_F(Social, GuildMessagesAreMarkedAndPrunedWhenTheGuildStaysSilent) {
    // Three messages come in but two are kept, as the same type from the same sender isn't
    // doubled. In the record the middle field turns from 1 to 0 on reading.
    for (EMsgType type : {kMsgGuildHelp, kMsgGuildHelp, kMsgGuildApplication})
        Messages().GenerateMsg(type, "a1");
    Messages().msg_for_index(0)->ReadMsg();
    EXPECT_EQ(Stored(RecordId::kMessages), "[{2,0,a1}.{6,1,a1}]");
    EXPECT_TRUE(Messages().HasCanReadMsg());

    const auto wait = [](int secs) {
        for (int second = 0; second < secs; ++second) Scheduler::Get().Tick(1);
    };
    // The list is emptied in memory while the record stays. The 20 seconds before the restart
    // don't count: the messages are still there 10 seconds after it and gone by 15.
    Messages().Clear();
    wait(20);
    Start();
    wait(10);
    EXPECT_EQ(Messages().msgs_size(), 2);
    wait(5);
    EXPECT_EQ(Stored(RecordId::kMessages), "[]");
}

TEST_F(Social, AFriendsNameAndIdCanNeitherBreakTheRecordNorLeaveTheFolder) {
    // The name is full of the dots, commas and braces that divide a record, so stored raw it would
    // split into other friends or fields.
    Friends().AddFriend("123", "Dr. Ann, {the} cook", "");
    Friends().AddFriend("456", "Bo", "");
    Friends().SaveFacebookFriend();
    Start();
    ASSERT_EQ(Friends().getFriends().size(), 2u);
    EXPECT_EQ(Friends().GetFriendWithId("456")->name(), "Bo");
    EXPECT_TRUE(FacebookFriend::GetPicturePath("123").ends_with("123.jpeg"));
    // The id becomes a file name, so one with a path in it, or an empty one, gets no path at all.
    for (const char* id : {"../settings", "a/b", ""}) EXPECT_EQ(FacebookFriend::GetPicturePath(id), "");

    // Friends read from the record count as inactive until they are added again, so 456 stays and
    // 123 goes.
    Friends().AddFriend("456", "Bo", "");
    Friends().DeleteInactiveFriends();
    EXPECT_FALSE(Friends().IsExistedFriend("123"));
}

TEST_F(Social, FriendsWithEnergyComeFirstAndThoseJustAskedLast) {
    for (const char* id : {"asked", "idle", "giver"}) Friends().AddFriend(id, id, "");
    FacebookFriend &asked = *Friends().GetFriendWithId("asked"), &giver = *Friends().GetFriendWithId("giver"),
                   &idle = *Friends().GetFriendWithId("idle");
    asked.last_request_time = Clock::Get().Seconds() - 11 * kHour - 1800;
    // The same request arrives twice under one id and must be kept once, as the count of 1 below
    // shows.
    for (int times = 0; times < 2; ++times)
        giver.AddAppRequest({.id = "r1", .message = FacebookRequest::kSendsEnergy});

    FacebookFriendList::Friends sorted;
    Friends().GetSortFriends(sorted);
    EXPECT_EQ(sorted, (FacebookFriendList::Friends{&giver, &idle, &asked}));
    EXPECT_EQ(asked.GetWaitTime(), 1);
    // A request time in the future mustn't lock a friend out, so idle can be asked at once, while
    // asked still has to wait.
    idle.last_request_time = Clock::Get().Seconds() + 48 * kHour;  // the clock was ahead
    EXPECT_EQ(Friends().GetCanSendInviteFriends(), std::vector<std::string>{"idle"});
    EXPECT_EQ(giver.GetAppRequestIdWithReceivedEnergy().size(), 1u);
    giver.DeleteReceivedEnergyAppRequests();
    EXPECT_FALSE(Friends().IsReceivedFacebookRequest());
}

TEST_F(Social, AShareThatCantBeMadeSaysSoAndAMadeOnePays) {
    SocialSharedItemList& shares = SocialShares();
    std::vector<bool> answers;
    const auto note = [&](bool shared) { answers.push_back(shared); };
    shares.GetShareSocialItemReward(kShareChapter, 1, {});
    EXPECT_EQ(Wallet().gem(), 2);

    // Item 1 names chapters 5 and 6, and item 2 names none and serves the others. So 6 finds the
    // first and 7 the second. Both are returned even though the callback reports false each time.
    Read(*SocialSharedTbl::SharedSocialSharedTbl(),
         R"([{"ID":1,"DataType":1,"DataID":"{5,6}"},{"ID":2,"DataType":1}])");
    Start();
    EXPECT_EQ(shares.ShareSocialItemWithType(kShareChapter, 6, kShareToWeibo, note),
              shares.social_shared_item(1));
    EXPECT_EQ(shares.ShareSocialItemWithType(kShareChapter, 7, 9, note), shares.social_shared_item(2));
    EXPECT_EQ(answers, (std::vector{false, false}));
}

TEST_F(Social, OnlyTheMomentOfReachingATimedGoalCountsForItsShare) {
    SocialSharedItemList& shares = SocialShares();
    // One false mark spoils the true one after it. Taking the marks clears them, so the next true
    // mark counts on its own.
    shares.MarkTimeLevel(false);
    shares.MarkTimeLevel(true);
    EXPECT_FALSE(shares.TakeTimeLevelMarks());
    shares.MarkTimeLevel(true);
    EXPECT_TRUE(shares.TakeTimeLevelMarks());

    shares.ResetFailShareTime();
    // 899 seconds are too few and 901 are enough, which puts the limit at about a quarter of an
    // hour.
    shares.Tick(899);
    EXPECT_FALSE(shares.IsShowFailShare());
    shares.Tick(2);
    EXPECT_TRUE(shares.IsShowFailShare());
}

}  // namespace
