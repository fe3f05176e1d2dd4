/*
 * Plays the guild screens by scripted taps against a host service whose behaviour each test sets
 * with Tell. A test usually puts the player into a guild, chooses how a method will answer, opens
 * a tab and taps, then compares the screen, the wallet and the calls the host has counted. The
 * answer has to be chosen before the tap that sends the request. Many waits are picked around the
 * time limit, after which the game stops waiting and shows a message, while a late answer may
 * still arrive and count.
 */
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/GameGuild/GuildInvitePanel.h"
#include "Implementary/Screen/Menu/GameGuild/GuildPhrases.h"
#include "engine/widgets/TextField.h"
#include "tests/game/Guild/GuildFixture.h"

namespace {

class GuildMenu : public InGuilds {
protected:
    static GuildView& Menu() { return *Views().GetGuildView(); }
    // The script runs only if the menu agreed to open; its second lets the tab appear before a
    // test taps on it.
    bool Open(EGuildMenuType tab) { return Menu().EnterGameGuild(tab, true) && Script("wait 1"); }
};

TEST_F(GuildMenu, AFounderGetsWhatHeChose) {
    EconomyList& wallet = Wallet();
    // Brings the wallet to 60 gems whatever the profile starts with, so that the 10 left at the
    // end show a price of 50.
    wallet.RecoverGem(60 - wallet.gem());
    ASSERT_EQ(Player().level(), 12);
    ASSERT_TRUE(Open(EGuildMenuType::CreateTeam));
    // The level goes from 12 down to 10 and up again. The call must carry the 12 shown last, not a
    // value passed on the way.
    ASSERT_TRUE(
        Script("tap Node_state/Image_left\ntap Node_level/Image_right\ntap Node_level/Image_right\n"
               "wait 0.5\nexpect Image_level \"12\"\ntap Node_level/Image_left\nwait 0.5\nexpect Image_level "
               "\"10\"\n"
               "tap Node_level/Image_right\ntap Button_create\nwait for Image_photo\n"
               "called CreateGuildWithName \"badge1 2 12\""));
    EXPECT_EQ(wallet.gem(), 10);
}

TEST_F(GuildMenu, ASilentServiceGivesTheScreenBack) {
    const struct {
        EGuildMenuType tab;
        const char *method, *tap;
    } kCases[] = {{EGuildMenuType::JoinTeam, "ApplyJoinGuild",
                   "scroll Node_join_team/ScrollView_list to \"Ask to join\"\ntap \"Ask to join\""},
                  {EGuildMenuType::JoinTeam, "JoinGuild", "tap \"Join\""},
                  {EGuildMenuType::Chat, "SendMessageWithContent", "tap Image_photo\ntap Image_face_1"},
                  {EGuildMenuType::Chat, "SendHelpRequestWithType", "tap Button_request"}};
    // All rows run in one game, so each has to close its message and leave the menu before the
    // next one opens a tab.
    for (const auto& [tab, method, tap] : kCases) {
        Tell(std::string("answer ") + method + " never");
        ASSERT_TRUE(Open(tab) && Script(tap)) << method;
        // After half a second the game still waits; 11 seconds later it must have given up by
        // itself, since no answer ever comes.
        Play(0.5);
        EXPECT_TRUE(IsWaiting()) << method;
        Play(11);
        EXPECT_FALSE(IsWaiting());
        CurrentScreen()->OnBackKeyPressed();  // closes the message
        Menu().ExitGameGuild();
        Play(2);
    }
}

TEST_F(GuildMenu, OnlyARepeatedHelpIsCalledOne) {
    // The same code 1028 has a text of its own when it answers a help request; for joining it must
    // lead to the general message.
    Tell("answer JoinGuild fail 1028");
    ASSERT_TRUE(Open(EGuildMenuType::JoinTeam));
    EXPECT_TRUE(
        Script("tap \"Join\"\nwait for Panel_bg\nwait 1\n"
               "expect \"That didn't work. Please try again later.\""));
}

TEST_F(GuildMenu, WhoHasTheInboxFullOfEnergyAsksForNoMore) {
    ASSERT_EQ(Join(), "yes ");
    // A gift counts through two entries, the task message and an inbox message whose key is its
    // id, so both are made and every id is different.
    for (int gift = 0; gift < Guilds().GetEnergyMsgMaxNum(); ++gift) {
        GuildMessageInfo task;
        task.msg_id = "gift" + std::to_string(gift);
        task.type = QZMessageType_ReceiveHelp;
        task.help_type = kHelpEnergy;
        task.msg_from = "u1";
        Messages().AddTaskMsg(task);
        Inbox().GenerateMsg(kMsgGuildHelp, task.msg_id);
    }
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    // The tap has to end in a message with an OK button, and the count of 0 shows that the request
    // was stopped before it reached the service.
    EXPECT_TRUE(
        Script("tap Button_request\nwait for Panel_bg/Button_ok\ncalled SendHelpRequestWithType 0 times"));
}

TEST_F(GuildMenu, TheChatShowsWhatThePlayerWritesAndLeavesHimWhereHeReads) {
    ASSERT_EQ(Join(), "yes ");
    for (const char* cook : {"Yuki", "Omar", "Mina", "Tom"}) {
        Tell(std::string("guild ") + cook + " joins");
        Tell(std::string("guild ") + cook + " asks");
    }
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    ASSERT_TRUE(
        Script("tap Image_chat\ntap \"Hello, kitchen!\"\nwait for no Panel_chat_content\nwait 1\n"
               "expect \"Hello, kitchen!\""));
    // Six more lines push the player's own words out of view, because the list follows the newest
    // line as long as he is at its end.
    for (const char* words : {"One", "Two", "Three", "Four", "Five", "Six"})
        Tell(std::string("guild Yuki writes ") + words);
    ASSERT_TRUE(Script("wait 1\nexpect \"Six\"\nexpect no \"Hello, kitchen!\""));
    // Dragging back finds his words again: "expect no" above meant out of view, not removed.
    ASSERT_TRUE(Script("drag ScrollView_list by 0 -900\nwait 1\nexpect \"Hello, kitchen!\""));
    // Now he reads further up, so neither a new line nor a change to a request may move the list;
    // "Seven" stays below, out of sight.
    Tell("guild Yuki writes Seven");
    Tell("guild Yuki helps Omar");
    EXPECT_TRUE(Script("wait 1\nexpect \"Hello, kitchen!\"\nexpect no \"Seven\""));
}

// An answer that is 12 seconds late comes after the game has told the player that there is none.
TEST_F(GuildMenu, HelpAndTheFirstGuildArePaidOnceWheneverTheAnswerComes) {
    EconomyList& wallet = Wallet();
    int coins = wallet.coin(), gems = wallet.gem();
    Tell("answer JoinGuild late 12");
    // The player dismisses the message after 11 seconds, before the answer at 12. No gems have
    // come by then; the wait of 3 seconds below passes that moment and brings the 10.
    ASSERT_TRUE(Open(EGuildMenuType::JoinTeam) && Script("tap \"Join\"\nwait 11\ntap Panel_bg/Button_ok"));
    EXPECT_EQ(wallet.gem(), gems);
    ASSERT_TRUE(Script("wait 3\nexpect Button_request"));
    // The sum is raised inside the check, which works because EXPECT_EQ evaluates each argument
    // once. The same holds for the coins below.
    EXPECT_EQ(wallet.gem(), gems += 10);
    Tell("guild Yuki joins");
    // Every way must add exactly 50 coins, 200 in all. "twice" would show a double payment, and
    // "late 12" a payment lost with the time limit.
    for (const char* how : {"normal", "late 3", "late 12", "twice"}) {
        Tell("guild Yuki asks");
        ASSERT_TRUE(Open(EGuildMenuType::Chat));
        Tell(std::string("answer HelpWithMessage ") + how);
        ASSERT_TRUE(Script("tap Button_help"));
        // The menu closes right after the tap, so the payment can't depend on the screen; 15
        // seconds outlast the latest answer.
        Menu().ExitGameGuild();
        Play(15);
        EXPECT_EQ(wallet.coin(), coins += 50) << how;
    }
    // Four helps later the gems are unchanged, so the reward for the first guild hasn't been given
    // again.
    EXPECT_EQ(wallet.gem(), gems);
}

// The first help is answered while the second one still waits for its answer.
TEST_F(GuildMenu, TwoHelpsUnderWayAreBothPaid) {
    ASSERT_EQ(Join(), "yes ");
    for (const char* cook : {"Yuki", "Omar"}) {
        Tell(std::string("guild ") + cook + " joins");
        Tell(std::string("guild ") + cook + " asks");
    }
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    const int coins = Wallet().coin();
    Tell("answer HelpWithMessage late 15");
    // The first answer is due at 15 seconds and the second tap comes shortly after 11, so the two
    // overlap. The first row still has its button then, hence Button_help[2]. The last 20 seconds
    // cover the second answer too.
    ASSERT_TRUE(
        Script("tap Button_help\nwait 11\ntap Panel_bg/Button_ok\nwait for no Panel_bg\n"
               "tap Button_help[2]\nwait 20\nexpect no Button_help"));
    EXPECT_EQ(Wallet().coin(), coins + 100);
}

// The row of a closed request disappears, whichever error the service reports.
TEST_F(GuildMenu, HelpThatComesTooLateIsExplained) {
    ASSERT_EQ(Join(), "yes ");
    Tell("guild Yuki joins");
    // The answer is sent by hand further down, so each round can choose the error code the game
    // hears.
    Tell("answer HelpWithMessage missing");
    // The two codes lead to different texts, 600408 and 600401, but both must take the button
    // away.
    for (const auto& [refusal, words] : {std::pair{"1028", 600408}, {GameGuildManager::kGone, 600401}}) {
        Tell("guild Yuki asks");
        ASSERT_TRUE(Open(EGuildMenuType::Chat) && Script("tap Button_help\nwait 1"));
        Tell(std::string("send GameGuild onHelpWithMessage 0 \"") + refusal + "\"");
        EXPECT_TRUE(Says(words) && Script("expect no Button_help")) << refusal;
    }
}

TEST_F(GuildMenu, WhoComesBackToTheChatBeforeItAnswersHearsNoComplaint) {
    ASSERT_EQ(Join(), "yes ");
    Tell("answer LoginChatCompletion late 3");
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    // He is back after about one second, while the answer needs 3. The 12 seconds outlast the time
    // limit, so a complaint left over from the first visit would show.
    EXPECT_TRUE(Script("tap Image_my_team_tab\nwait 1\ntap Image_chat_tab\nwait 12\nexpect no Panel_bg"));
}

TEST_F(GuildMenu, WhoLeavesTheChatBeforeItAnswersMissesNothingTheNextTime) {
    ASSERT_EQ(Join(), "yes ");
    Tell("guild Yuki joins");
    Play(1);
    Tell("guild Yuki writes Soup");
    Tell("answer LoginChatCompletion late 3");
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    // The menu closes before the answer at 3 seconds, which then arrives with no chat on screen.
    // The second visit must still fetch what Yuki wrote.
    Menu().ExitGameGuild();
    Play(5);
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    EXPECT_TRUE(Script("wait for \"Soup\""));
}

TEST_F(GuildMenu, WhoHasLeftSeesOtherGuildsHoweverLateTheAnswer) {
    // With "late 12" the game has given up before the answer comes; 15 seconds cover both, and the
    // list of guilds must appear either way. The second round can join again only because the
    // first really left.
    for (const char* how : {"normal", "late 12"}) {
        ASSERT_EQ(Join(), "yes ");
        Tell(std::string("answer QuitGuild ") + how);
        ASSERT_TRUE(Open(EGuildMenuType::MyTeam));
        EXPECT_TRUE(
            Script("tap Button_about\ntap Button_exit_team\ntap Panel_bg/Button_yes\nwait 15\n"
                   "expect \"Join\""))
            << how;
        Menu().ExitGameGuild();
        Play(1);
    }
}

// At present no button leads to the bar for typed words or to the invitations.
TEST_F(GuildMenu, TypedWordsAndInvitationsWork) {
    ASSERT_EQ(Answer(&GameGuildManager::CreatMyTeam, "", "badge1", 1, 5, ""), "yes ");
    ASSERT_TRUE(Open(EGuildMenuType::Chat));
    Menu().phrases->EnterChatInput();
    // The first tap on send has nothing typed, and the final count of one call shows that it sent
    // nothing. In the typed words the bar becomes a space, which with its two neighbours makes
    // three.
    ASSERT_TRUE(
        Script("tap Image_send\nwait 1\nback\nwait 1\ntap TextField_text\ntype \"Soup | of the day\"\n"
               "tap Image_send\nwait for \"Soup   of the day\"\ncalled SendMessageWithContent 1 times"));

    Menu().invite_panel->EnterInviteMenu();
    // One candidate is selected before the button is tapped, and the call count shows a single
    // invitation for him.
    ASSERT_TRUE(
        Script("wait 1\ntap Layout_invite_user_template[1]/Image_select_bg\n"
               "tap Panel_invite/Button_invite\nwait for \"Your invitations are on their way.\"\n"
               "called InviteUser 1 times"));
}

}  // namespace
