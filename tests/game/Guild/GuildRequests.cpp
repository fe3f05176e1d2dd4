/*
 * Calls the guild manager's requests directly, mostly without a screen, and checks what their
 * answers leave in the lists, the records, the inbox and the wallet. Tell decides how the host's
 * service behaves or what other members do there; Answer makes one request and returns its result
 * as text, such as "yes " or "no:1 ". What others do reaches the game only with a later request,
 * so the tests refresh or query before they look. Some tests restart the game, change the account
 * or move to a second device to see what survives.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Social/MsgInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "engine/base/Clock.h"
#include "tests/game/Guild/GuildFixture.h"

namespace {

using GuildRequests = InGuilds;

TEST_F(GuildRequests, AMemberOnANewDeviceHasHisGuildBeforeHeOpensIt) {
    ASSERT_EQ(Join(), "yes ");
    Tell("guild Yuki joins");
    Tell("guild Yuki asks");
    // With the records emptied before the restart, the service is the only source for the guild,
    // its members and its chat.
    for (ERecordId record : {87, 88, 92, 93, 94, 95}) Records().SetStringRecord(record, "");
    ASSERT_TRUE(Restart() && Script("ledger\nwait 2"));
    EXPECT_EQ(Guilds().CurrentUserTeamId(), "3310");
    EXPECT_EQ(Members().GetMyTeamUserSize(), 11);
    EXPECT_EQ(Messages().GetSortChatMsgs(false).size(), 1u);
    // It isn't enough to know the guild in memory: the sign-in must also have written it back, for
    // a later start.
    for (ERecordId record : {RecordId::kGuildMyTeam, RecordId::kGuildOwnTeam, RecordId::kGuildOwnUser})
        EXPECT_NE(Stored(record).find("3310"), std::string::npos) << record;
}

TEST_F(GuildRequests, WhoStartsOfflineHasHisGuildOnceThereIsANetwork) {
    ASSERT_EQ(Join(), "yes ");
    Tell("network off");
    ASSERT_TRUE(Restart() && Script("ledger\nwait 2"));
    // A start without a network ends without a sign-in, and nothing repeats it until the player
    // taps the guild's picture below.
    EXPECT_FALSE(Guilds().IsSignedIn());
    Tell("network on");
    EXPECT_TRUE(Script("tap Image_guild\nwait for \"Ask the guild\""));
}

TEST_F(GuildRequests, TheNextPlayerOnTheDeviceIsNobodyInTheLastOnesGuild) {
    ASSERT_EQ(Join(), "yes ");
    const std::string last = Guilds().CurrentUserId();
    ASSERT_NE(Guilds().OldUserId(), "");
    // Logging in to the chat gives IsLoggedIn something to lose, so that the check after the
    // logout means something.
    Answer(&GameGuildManager::LoginChat);
    Tell("called UpdateLevel 1 times");
    Accounts().LogoutAll(true, false, {});
    EXPECT_FALSE(Guilds().IsSignedIn() || Guilds().IsLoggedIn() || Guilds().IsCurrentUser(last));
    EXPECT_EQ(Guilds().OldUserId(), Accounts().GetOstrelUserID());
    // Nobody is signed in to the guilds now, so this must not reach the service; the count below
    // is still the 1 from before.
    Guilds().UpdatdLevelInfo();
    Play(2);
    Tell("called UpdateLevel 1 times");
    ASSERT_NE(Accounts().GetGuildUserID(), last);
    bool knows_him = false;
    // The callback writes to a local variable, so the game has to play on until the answer is in,
    // before the test ends.
    Guilds().InitGuildContents([&](bool ok, const std::string&) { knows_him = ok; },
                               GameGuildManager::kServiceVersion);
    Play(2);
    EXPECT_TRUE(knows_him && Guilds().IsSignedIn());
    EXPECT_FALSE(Guilds().IsJoinedTeam());
}

TEST_F(GuildRequests, TwoDevicesMeetInOneGuild) {
    ASSERT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 1, 5, ""), "yes ");
    // Both ids are kept as copies, because after StartOnDevice the manager speaks for the second
    // player.
    const std::string guild = Guilds().CurrentUserTeamId(), founder = Guilds().CurrentUserId();
    EXPECT_EQ(Answer(&GameGuildManager::SendChatTextMessage, "///guild_face_1"), "yes ");
    ASSERT_TRUE(StartOnDevice("second"));
    EXPECT_EQ(Join(guild), "yes ");
    EXPECT_EQ(Answer(&GameGuildManager::GetChatMessageList), "yes ");
    ASSERT_EQ(Messages().GetSortChatMsgs(false).size(), 1u);
    EXPECT_EQ(Messages().GetSortChatMsgs(false)[0].msg_from, founder);
}

TEST_F(GuildRequests, EachRequestAnswersOnceHoweverTheServiceDoes) {
    const struct {
        // An answer after 7 seconds is still in time for this list. A second answer must not be
        // heard twice, and a method the host lacks ends like silence, with NetConnectError. Code
        // 4000 is turned into words, while other tests see code 1 passed on as a number.
        const char *method, *how, *answer;
    } kCases[] = {{"GetRecommondedGuilds", "never", "no:NetConnectError "},
                  {"GetRecommondedGuilds", "late 7", "yes "},
                  {"GetRecommondedGuilds", "twice", "yes "},
                  {"GetRecommondedGuilds", "fail 4000", "no:Connection refused "},
                  {"GetRecommondedGuilds", "missing", "no:NetConnectError "}};
    for (const auto& [method, how, answer] : kCases) {
        Tell(std::string("answer ") + method + " " + how);
        EXPECT_EQ(Answer(&GameGuildManager::GetJoinTeamList), answer) << how;
    }
}

TEST_F(GuildRequests, AGuildCanBeJoinedFromItsRowAfterTheListWasEmptied) {
    Answer(&GameGuildManager::GetJoinTeamList);
    // The rows are copied, not pointed to, since the next line empties the list that holds them.
    // Both requests must then manage with the row alone.
    const GuildTeamInfo open = *Guilds().GetTeamInfo("3310"), asked = *Guilds().GetTeamInfo("1946");
    Guilds().CleanToJoinTeamInfo();
    // An application that waits at 1946 doesn't keep the player from joining 3310 at once.
    EXPECT_EQ(Answer(&GameGuildManager::ApplyJoinTeam, asked), "yes ");
    EXPECT_EQ(Answer(&GameGuildManager::JoinTeam, open), "yes ");
}

TEST_F(GuildRequests, TheServiceLearnsTheLevelAlsoWhenTheSignInTimesOut) {
    Tell("answer GetUserInfo never");
    Tell("called UpdateLevel 1 times");
    // The sign-in gets no answer, and 12 seconds let it run out of time. The level must be sent
    // all the same, so the count goes from 1 to 2.
    ASSERT_TRUE(Restart() && Script("ledger\nwait 12"));
    Tell("called UpdateLevel 2 times");
}

TEST_F(GuildRequests, ARequestFromATimeWhenTheClockWasAheadBlocksNoOther) {
    ASSERT_EQ(Answer(&GameGuildManager::SendRequestEnergyMessage, 5), "no:you are not in guild ");
    constexpr int64_t kDay = 86400;
    // A request made a minute ago still blocks the next one; this is the ordinary case that the
    // one below is compared with.
    Guilds().CurrenUserInfo().last_request_time = Clock::Get().Seconds() - 60;
    EXPECT_GT(Guilds().SecondsToNextRequest(), 0);
    // Five days ahead is 432000 seconds. Simply adding the pause to that time would block the
    // player for days, so a time in the future has to count as no request at all.
    Guilds().CurrenUserInfo().last_request_time = Clock::Get().Seconds() + 5 * kDay;
    EXPECT_LE(Guilds().SecondsToNextRequest(), 0);
}

TEST_F(GuildRequests, TheHostsCooksHaveNamesOfTheirOwn) {
    ASSERT_EQ(Join("5102"), "yes ");
    std::set<std::string> names;
    for (const GuildUserInfo& member : Members().GetSortMyTeamUser()) names.insert(member.user_name);
    // A set keeps equal names once, so the sizes agree only if no two members share a name. ssize
    // gives a signed number to compare with the list's size.
    EXPECT_EQ(std::ssize(names), Members().GetMyTeamUserSize());
}

// The type of help doesn't matter, since other versions of the service use other types.
TEST_F(GuildRequests, TwoHelpsOfOneSenderAreTwoMessages) {
    ASSERT_EQ(Join(), "yes ");
    // The service itself stays silent, so the messages sent by hand below are the ones that
    // arrive.
    Tell("answer GetIncommingHelp never");
    Guilds().QueryIncomingHelpMessageList();
    for (const char* id : {"h1", "h2"})
        Tell(std::string("send GameGuild onGetIncommingHelpResponse ") + id +
             " U7 3310 \"\" 1000 110 0 \"\" 5 1 1 0 0");
    Play(0.1f);
    // Both come from U7 with the same type, so only the ids h1 and h2 tell them apart.
    EXPECT_EQ(Inbox().msgs_size(), 2);
    // A repeated application adds no second message.
    for (const char* id : {"a1", "a2"})
        Tell(std::string("send GameGuild onGetIncommingHelpResponse ") + id +
             " U7 3310 \"\" 1000 108 0 \"\" 5 1 1 0 0");
    Play(0.1f);
    // Applications of type 108 go by the sender instead: a1 adds one message, and a2 from the same
    // U7 none, which makes 3.
    EXPECT_EQ(Inbox().msgs_size(), 3);
}

TEST_F(GuildRequests, HelpThatAnotherDeviceHasCollectedIsNotPaidAgain) {
    ASSERT_EQ(Join(), "yes ");
    Tell("answer GetIncommingHelp never");
    Guilds().QueryIncomingHelpMessageList();
    // Sends message h1 again with other helpers, another status and another count, as the service
    // does when help has been added or collected.
    const auto hear = [this](const std::string& helpers, int status, int received) {
        Tell("send GameGuild onGetIncommingHelpResponse h1 " + helpers + " 3310 \"\" 1000 111 " +
             std::to_string(status) + " \"\" 5 " + std::to_string(received) + " 1 0 0");
        Play(0.1f);
    };
    // Status 1 says that the gifts of U7 and U8 were already collected elsewhere, so nothing
    // enters the inbox.
    hear("U7,U8", 1, 2);
    EXPECT_EQ(Inbox().msgs_size(), 0);
    hear("U9", 0, 3);
    ASSERT_EQ(Inbox().msgs_size(), 1);
    // The count rises from 2 to 3 with status 0. Only U9 may be waiting now; the two from before
    // would be paid a second time.
    EXPECT_EQ(Guilds().GetUnionMsgInfo("h1")->msg_from, "U9");
}

TEST_F(GuildRequests, MembersThatAreNotNamedGoButNotWithAFailure) {
    ASSERT_EQ(Join(), "yes ");
    const int members = Members().GetMyTeamUserSize();
    // A failure says nothing about who is in the guild, so the list must stay whole instead of
    // being emptied.
    Tell("answer GetGuildMembers fail 1");
    EXPECT_EQ(Answer(&GameGuildManager::GetMyTeamUserList), "no:1 ");
    EXPECT_EQ(Members().GetMyTeamUserSize(), members);
    // Six seconds are too long for this request, though the list of guilds still accepts an answer
    // after seven.
    Tell("answer GetGuildMembers late 6");
    Tell("guild Yuki joins");
    EXPECT_EQ(Answer(&GameGuildManager::GetMyTeamUserList), "no:NetConnectError ");
    // The caller has been told of a failure, yet the list takes over what came late, here with
    // Yuki as one member more.
    EXPECT_EQ(Members().GetMyTeamUserSize(), members + 1) << "a late answer still counts";
}

TEST_F(GuildRequests, WhoIsAcceptedOrRemovedWhilePlayingKnowsAtTheNextRefresh) {
    Answer(&GameGuildManager::GetJoinTeamList);
    ASSERT_EQ(Answer(&GameGuildManager::ApplyJoinTeam, *Guilds().GetTeamInfo("1946")), "yes ");
    Tell("guild accepts");
    // The game isn't told of the acceptance; it finds out by asking, and this one request also
    // brings the 25 members.
    Answer(&GameGuildManager::RefreshGuild);
    EXPECT_EQ(Guilds().CurrentUserTeamId(), "1946");
    EXPECT_EQ(Members().GetMyTeamUserSize(), 25);
    EXPECT_TRUE(Guilds().IsJoinedTeam() && !Guilds().IsTeamAdmin() && !Guilds().IsTeamManager());

    Tell("guild removes");
    Answer(&GameGuildManager::RefreshGuild);
    EXPECT_EQ(Guilds().CurrentUserTeamId(), "");
    // The two records are joined for a single check: an empty list of members, then an empty row
    // for the guild.
    EXPECT_EQ(Stored(RecordId::kGuildMyTeam) + Stored(RecordId::kGuildOwnTeam), "[]{}");
}

TEST_F(GuildRequests, AnApplicationIsAnsweredWithTheWholeRecord) {
    ASSERT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 2, 5, ""), "yes ");
    const std::string guild = Guilds().CurrentUserTeamId();
    Tell("guild Yuki applies");
    Answer(&GameGuildManager::QueryApplyToTeamMessageList);
    ASSERT_EQ(Inbox().msgs_size(), 1);
    // The inbox message's key is the id of the application, and the manager finds the whole
    // message by it.
    const std::string id = Inbox().msg_for_index(0)->key();
    EXPECT_EQ(Answer(&GameGuildManager::HandleApplyToMyTeam, id, true), "yes ");
    // The service wants every field of the application, not just its id, followed by the decision
    // as true.
    EXPECT_TRUE(Script("called HandleApplication \"msg_id>" + id + ";msg_from>Yuki;msg_to>" + guild +
                       ";msg_type>108;msg_staus>0;msg_target>0;msg_received>0;msg_helpType>0; true\""));
    Answer(&GameGuildManager::GetMyTeamUserList);
    EXPECT_TRUE(Members().IsTeamMember("Yuki"));
}

TEST_F(GuildRequests, ALeaderWhoCannotQuitAfterHandingOverCanTryAgain) {
    ASSERT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 1, 5, ""), "yes ");
    Tell("guild Yuki joins");
    // The members are fetched after Yuki has joined, so that the list knows her when the guild is
    // handed over.
    Answer(&GameGuildManager::GetMyTeamUserList);
    Tell("answer QuitGuild fail 1");
    // This is two requests in a row: the transfer succeeds and the quitting fails. The player is
    // then an ordinary member, who can leave with QuitTeam and needn't hand over again.
    EXPECT_EQ(Answer(&GameGuildManager::TransferTeamAndQuitTeam, std::string("Yuki")), "no:1 ");
    EXPECT_FALSE(Guilds().IsTeamAdmin());
    Tell("answer QuitGuild normal");
    EXPECT_EQ(Answer(&GameGuildManager::QuitTeam), "yes ");
    EXPECT_FALSE(Guilds().IsJoinedTeam());
}

// Nothing in the game calls these functions at present.
TEST_F(GuildRequests, WhatNobodyCallsWorks) {
    EXPECT_EQ(Answer(&GameGuildManager::SearchTeam, std::string("31")), "yes ");
    EXPECT_EQ(GuildTeams().GetSortSearchedTeams().size(), 1u);
    ASSERT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 1, 5, ""), "yes ");
    EXPECT_EQ(Answer(&GameGuildManager::GetInviteUserList), "yes ");
    const auto users = GuildCandidates().GetSortInviteUser();
    ASSERT_FALSE(users.empty());
    EXPECT_EQ(
        Answer(&GameGuildManager::InviteUserJoinMyTeam, std::vector{users[0].user_id, std::string("X")}),
        "yes ");
    // The invitation carries the user's id with role 1 in the service's own notation, where '>'
    // separates a name from its value.
    EXPECT_TRUE(Script("called InviteUser \"user_info@user_id>" + users[0].user_id + ";role>1;\""));

    const std::string guild = Guilds().CurrentUserTeamId();
    // Starts at -1 so that the 0 expected below can only have come from the callback.
    int code = -1;
    GuildService().UserTransfer(Guilds().CurrentUserId(), "another",
                                [&](int answer, const auto&) { code = answer; });
    Play(1);
    EXPECT_EQ(code, 0);
    EXPECT_EQ(GuildService().GetMyGuildId(), "") << "the membership went to the other account";
}

TEST_F(GuildRequests, AMemberIsInvitedNowhereAnyMore) {
    constexpr int kGuildLesson = 47;
    Tell("guild Yuki invites");
    Tell("guild Omar invites");
    ASSERT_EQ(Answer(&GameGuildManager::QueryIncomingInviteMessageList), "yes ");
    ASSERT_EQ(Inbox().msgs_size(), 2);
    EXPECT_FALSE(TutorManager::IsTutorLimit(kGuildLesson));
    // Only the first invitation is accepted. The refresh then finds the player in a guild, and the
    // second invitation has to leave the inbox as well.
    ASSERT_EQ(Answer(&GameGuildManager::HandleInvitation, Inbox().msg_for_index(0)->key(), true), "yes ");
    ASSERT_EQ(Answer(&GameGuildManager::RefreshGuild), "yes ");
    EXPECT_NE(Guilds().CurrentUserTeamId(), "");
    EXPECT_EQ(Inbox().msgs_size(), 0);
    // The guild lesson was still open above; membership is what closes it.
    EXPECT_TRUE(TutorManager::IsTutorLimit(kGuildLesson));
}

TEST_F(GuildRequests, AFounderPaysOnce) {
    EconomyList& wallet = Wallet();
    // From 60 gems one founding leaves 10. The second attempt is refused for the membership and
    // must leave the 10 untouched.
    wallet.RecoverGem(60 - wallet.gem());
    ASSERT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 1, 5, ""), "yes ");
    EXPECT_EQ(wallet.gem(), 10);
    EXPECT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 1, 5, ""),
              "no:already in guild, can't create guild ");
    EXPECT_EQ(wallet.gem(), 10);
}

}  // namespace
