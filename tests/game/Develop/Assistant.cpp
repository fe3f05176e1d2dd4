/*
 * Tests the game's client of its assistant against a real server, a node process that each test
 * starts in its constructor and ends in its destructor. The game connects to the port that this
 * process prints. From then on the tests run frame after frame until an answer, a pushed file or a
 * log line shows up.
 */
#include <sys/types.h>

#include <csignal>
#include <cstdio>
#include <fstream>

#include "Platform/ASTController.h"
#include "tests/MainThread.h"
#include "tests/game/Develop/DevMenus.h"

namespace {

// Runs the program that the game's assistant connects to.
class Assistant : public DevMenus {
protected:
    Assistant() {
        std::filesystem::create_directories(disk / "pushed");
        // The shell prints its own process id, and `exec` then turns that same process into node.
        // So the first line read is the id of the server itself, and a signal to it doesn't stop
        // at a shell in between.
        const std::string command = "echo $$; exec node tools/assistant.mjs '" + (disk / "pushed") + "' 0";
        server_ = popen(command.c_str(), "r");
        pid_ = std::stoi(ReadLine());
        const std::string listening = ReadLine();
        // The port is what follows the last space: a line that ends in " 8123" gives
        // "localhost:8123".
        host = "localhost:" + listening.substr(listening.rfind(' ') + 1);
    }
    ~Assistant() override {
        // pclose waits for the process to end, so the signal has to go first.
        kill(pid_, SIGTERM);
        pclose(server_);
    }
    static ASTController& Game() { return *ASTController::SharedController(); }
    bool Wait(const std::function<bool()>& until) {
        return WorkUntil(until, [this] { runner->Frame(); });
    }
    bool Connect() {
        Game().SetUseAssistantRes(true);
        Game().Start(host, false);
        return Wait([] { return Game().IsConnected(); });
    }
    void Push(const std::string& file, const std::string& text) {
        // The stream is a temporary, so the file is written and closed before Push returns.
        std::ofstream(disk / "pushed/" + file) << text;
    }

    std::string host;

private:
    std::string ReadLine() {
        // The last character is cut off as the line break, so a line may hold at most 198 others.
        // The end of the output gives an empty string.
        char line[200] = {};
        return std::fgets(line, sizeof line, server_) ? std::string(line, std::strlen(line) - 1) : "";
    }
    FILE* server_ = nullptr;
    pid_t pid_ = 0;
};

TEST_F(Assistant, AnswersBothKindsOfRequest) {
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(Connect());
    std::string answers;
    // A null value means that the request got no answer, and is noted as "-".
    const auto note = [&answers](const Value::Map* value) {
        answers += value ? Value(*value)["heard"].AsText() : "-";
    };
    Game().SendDataWithWebSocket("ws:request-ping", "a", note);
    ASSERT_TRUE(Wait([&] { return answers == "a"; }));
    Game().SendDataWithHttp("request-shared-levels", "b", note);
    ASSERT_TRUE(Wait([&] { return answers == "ab"; }));
    Game().SendDataWithWebSocket("ws:request-ping", "c", note);
    // No frame runs after the request, and none after Stop, so the callback has to come before
    // Stop returns.
    Game().Stop();
    EXPECT_EQ(answers, "ab-") << "a request that the end of the connection cuts off hears of it";
}

TEST_F(Assistant, PushedFilesComeBeforeTheGamesOwn) {
    ASSERT_TRUE(StartToTitle());
    ASSERT_TRUE(Connect());
    Push("pushed.txt", "new");
    ASSERT_TRUE(Wait([] { return Files::Get().Read("pushed.txt") == "new"; }));
    ASSERT_TRUE(Script("wait for \"Restart Game\""));
    Files::Get().AddSearchPath("language", true);  // as an update of the game does
    Game().AddSearchPaths();
    EXPECT_TRUE(Files::Get().SearchPaths().front().ends_with("Resources_Assistant/data/"));
}

TEST_F(Assistant, AsksARefusingHostFiveTimesAndOnceMoreAfterAnAbsence) {
    ASSERT_TRUE(StartToTitle());
    int starts = 0;
    SetLogSink([&](std::string_view line) { starts += line.find("Start host") != line.npos; });
    Game().Start("localhost:1", false);
    ASSERT_TRUE(Wait([&] { return starts == 5; }));
    for (int frame = 0; frame < 600; ++frame) runner->Frame();
    EXPECT_EQ(starts, 5);
    Game().EnterBackgroud();
    Game().EnterForegroud();
    ASSERT_TRUE(Wait([&] { return starts == 6; }));
    for (int frame = 0; frame < 600; ++frame) runner->Frame();
    EXPECT_EQ(starts, 6);
    // The sink refers to the local `starts`, so it must go before the test returns.
    SetLogSink({});
}

}  // namespace
