/*
 * Checks the guild's stored lists (members, messages and guilds) and the word helpers without
 * opening a screen. The fixture gives the player the guild "G1" with five members; a test then
 * adds messages or rows, saves them and calls Load to read them back as a new start would. Several
 * results depend on the member list, because chat messages are filtered by sender, so the members
 * are saved before any test can load again. Other tests write a record by hand first and compare
 * what the lists make of it, or what they write back.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildMessageList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildTeamList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildUserList.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/Data/Dynamic/System/Social/MsgList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "engine/base/HostCalls.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class GuildLists : public Profile {
protected:
    GuildLists() {
        // The answer must match the "G1" in the members' team_id and in the messages that Said
        // builds. It is registered before Load, so it is there when the lists initialize, and the
        // destructor removes it because the host call table is shared.
        HostCalls::Get().Register("GameGuild", "GetMyGuildId",
                                  [](const Value::List&) { return Value("G1"); });
        Load();
        // The level comes from the digit's character code: '1' is 49, so U1, U3 and U5 get 21, and
        // '2' is 50, so U2 and U4 get 20.
        for (const char* id : {"U1", "U2", "U3", "U4", "U5"})
            Members().AddMyTeamUser({.user_id = id,
                                     .user_name = "600120",
                                     .user_icon = "avatar3",
                                     .team_id = "G1",
                                     .role = GuildUserRoleType(4),
                                     .level = 20 + id[1] % 2});
        // Without this save a later Load would find no members, and Shown would drop every message
        // for want of a known sender.
        Members().SaveMyTeamUser();
    }
    ~GuildLists() override { HostCalls::Get().Remove("GameGuild", "GetMyGuildId"); }

    static GuildUserList& Members() { return GuildMembers(); }
    static GuildMessageList& Messages() { return GuildMessages(); }
    static GuildTeamList& Teams() { return GuildTeams(); }
    static void Load() {
        for (RuntimeList* list : std::initializer_list<RuntimeList*>{&Teams(), &Members(), &Messages()})
            list->Initialize();
    }
    // Times are in milliseconds, and a negative secs_ago lies in the future. Any type but text,
    // even an event or an application, becomes an energy message with a target of 5, so a received
    // of 5 means a request that is full.
    static GuildMessageInfo Said(const std::string& id, const std::string& from, int type, int secs_ago,
                                 int received = 0) {
        const bool is_text = type == QZMessageType_TextOnChatRoom;
        return {.msg_id = id,
                .msg_from = from,
                .msg_to = "G1",
                .timestamp = (Clock::Get().Seconds() - secs_ago) * 1000,
                .type = type,
                .status = 0,
                .target = is_text ? 0 : 5,
                .received = received,
                .help_type = is_text ? 0 : kHelpEnergy,
                .msg_team_id = "G1"};
    }
    // Each id is followed by a space, so the expected strings end in one, and they check the order
    // as well as the selection.
    static std::string Shown() {
        std::string ids;
        for (const GuildMessageInfo& message : Messages().GetSortChatMsgs(false)) ids += message.msg_id + " ";
        return ids;
    }
};

TEST_F(GuildLists, ARequestIsStoredAsOtherVersionsReadIt) {
    GuildMessageInfo request = Said("m2", "U2", QZMessageType_AskForHelpOnChatRoom, 0);
    // The record is compared character by character, so the time has to be fixed rather than taken
    // from the clock.
    request.timestamp = 1798279200000;
    Messages().AddChatMsg(request);
    request.received = 2;
    Messages().ChangeChatMsg(request);
    Messages().SaveGuildChatMessages();
    // Said sets neither a name nor a picture; 600120 and avatar3 in the row are those of the
    // member U2.
    EXPECT_EQ(Stored(RecordId::kGuildChat),
              "[<m2^U2^G1^^1798279200000^600120^5^2^1^0^2^0^0^1^150^G1^avatar3>]");
    Load();
    EXPECT_EQ(Shown(), "m2 ");
}

TEST_F(GuildLists, TheChatShowsMembersWordsAndThenWhoStillNeedsHelp) {
    constexpr int kText = QZMessageType_TextOnChatRoom, kRequest = QZMessageType_AskForHelpOnChatRoom;
    Messages().AddChatMsg(Said("open", "U2", kRequest, 900));
    Messages().AddChatMsg(Said("later", "U3", kText, 10));
    Messages().AddChatMsg(Said("done", "U4", kRequest, 800, 5));
    Messages().AddChatMsg(Said("event", "U4", QZMessageType_NewMember, 7));
    Messages().AddChatMsg(Said("earlier", "U2", kText, 20));
    Messages().AddChatMsg(Said("stranger", "X9", kText, 5));
    // Text comes first, oldest to newest: 20 seconds ago before 10, though added the other way
    // round. Requests follow. "done" has 5 of 5 helps, "event" is no text, and X9 isn't among the
    // five members.
    EXPECT_EQ(Shown(), "earlier later open ");

    Messages().AddChatMsg(Said("ahead", "U5", kRequest, -1));
    EXPECT_EQ(Shown(), "earlier later open ahead ") << "the service's clock may be ahead";
    // This message carries the id of U2's request but comes from the player himself, which is how
    // CheckHelpedMessages knows the request he has helped.
    Messages().AddChatMsg(Said("open", Guilds().CurrentUserId(), QZMessageType_HelpOther, 1, 1));
    Messages().CheckHelpedMessages();
    EXPECT_EQ(Shown(), "earlier later ahead ") << "whom the player has helped goes";
}

TEST_F(GuildLists, GiftsOfLaterHelpersJoinThoseThatWait) {
    // Reports the same message m1 again and returns the list's own entry, so a change made through
    // the pointer is saved with the list.
    const auto hear = [](const std::string& helpers, int received) {
        GuildMessageInfo gift = Said("m1", helpers, QZMessageType_ReceiveHelp, 0, received);
        Messages().AddTaskMsg(gift);
        return Messages().GetGuildTaskMsgInfoWithId("m1");
    };
    hear("U1,U2,U3,U4", 4)->msg_from = "U1,U2";  // the gifts of U3 and U4 were collected
    Messages().SaveGuildTaskMessages();
    Load();
    EXPECT_EQ(hear("U1,U2,U3,U4", 4)->msg_from, "U1,U2") << "the service missed that";
    // The new report counts 5 helps and names U5 alone; he is appended to the two whose gifts
    // still wait, and U3 and U4 stay away.
    EXPECT_EQ(hear("U5", 5)->msg_from, "U1,U2,U5");

    GuildMessageInfo& gift = *Messages().GetGuildTaskMsgInfoWithId("m1");
    // An empty msg_from with is_helped set stands for a message whose gifts are all collected.
    // Even a report that names all five helpers must leave it so after a load.
    gift.msg_from.clear();
    gift.is_helped = true;
    Messages().SaveGuildTaskMessages();
    Load();
    EXPECT_TRUE(hear("U1,U2,U3,U4,U5", 5)->is_helped) << "what was paid isn't paid again";
}

TEST_F(GuildLists, GuildsOutliveARestartButNotARowThatIsCut) {
    const std::string whole = "{T1,Cooks,badge2,U5,Hello,0,0,7000000000,0,10,0,12,1}";
    // Rows are separated by a dot. T9 has two fields instead of thirteen and is dropped, while the
    // complete row after it is still read.
    Store(RecordId::kGuildJoinTeams, "[{T9,Short}." + whole + "]");
    // The player's own guild is read more leniently: two fields are enough to give its name.
    Store(RecordId::kGuildOwnTeam, "{T2,Chefs}");
    Load();
    ASSERT_EQ(Teams().GetSortAvailableJoinTeams().size(), 1u);
    // 7000000000 doesn't fit into 32 bits, so this also guards the width of the time when it is
    // parsed.
    EXPECT_EQ(Teams().GetSortAvailableJoinTeams()[0].create_time, 7000000000);
    EXPECT_EQ(Teams().GetMyTeamInfo().team_name, "Chefs");
    Teams().AddAvailableJoinTeam({.team_id = "T1", .team_name = "Others"});
    Teams().SaveGuildTeamInfos(RecordId::kGuildJoinTeams);
    EXPECT_EQ(Stored(RecordId::kGuildJoinTeams), "[" + whole + "]") << "a known guild stays as it is";
    // A known badge adds its number to 131000, so badge16 gives 131016; badge17 is beyond the last
    // one and falls back to 131000.
    for (const auto& [badge, picture] : {std::pair{"badge16", 131016}, {"badge17", 131000}, {"", 131000}})
        EXPECT_EQ(GuildTeamList::BadgePicture(badge), picture);
}

TEST_F(GuildLists, OnlyKnownFacesPhrasesAndNamesAreMoreThanPlainText) {
    // A code counts only when it is the whole message and its number is known. Face 3 exists and 9
    // doesn't; phrase 0 becomes text 600090, while 99 stays as it was sent.
    const struct {
        std::string sent;
        int face;
        std::string shown;
    } kCases[] = {{"///guild_face_3", 3, "///guild_face_3"},
                  {"///guild_face_9", 0, "///guild_face_9"},
                  {"///guild_chat_content_0", 0, Texts().str(600090)},
                  {"///guild_chat_content_99", 0, "///guild_chat_content_99"},
                  {"see ///guild_face_3", 0, "see ///guild_face_3"}};
    for (const auto& [sent, face, shown] : kCases) {
        EXPECT_EQ(GuildWords::FaceIn(sent), face) << sent;
        EXPECT_EQ(GuildWords::Shown(sent), shown);
    }
    // A stored name may be the number of a text, as 600115 is for "Alba". A name that is no such
    // number, like "Ann", gives way to the user id.
    for (const auto& [stored, shown] :
         {std::pair{"600115", "Alba"}, {"12", "Ada"}, {"Ann", "U7"}, {"", "U7"}})
        EXPECT_EQ(GuildWords::NameOf(stored, "U7"), shown) << stored;
}

TEST_F(GuildLists, AnApplicationThatWaitsComesBackIntoTheInboxOnce) {
    GuildMessageInfo application = Said("a9", "U4", QZMessageType_Application, 60);
    EXPECT_TRUE(Messages().AddTaskMsg(application));
    application.msg_id = "a10";
    // The applicant decides, not the message id: a10 is refused because U4 already has a9 waiting.
    EXPECT_FALSE(Messages().AddTaskMsg(application)) << "he asks again";
    // Two rounds stand for two starts of the game; the second finds a9 in the inbox and adds
    // nothing.
    for (int start = 0; start < 2; ++start) Messages().CheckForApplyToJoinGuildMessage();
    EXPECT_EQ(Stored(RecordId::kMessages), "[{6,1,a9}]");
}

}  // namespace
