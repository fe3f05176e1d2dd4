/*
 * Puts questions to the headless host through HostCalls and collects what comes back through
 * HostAnswers, as one line of text for each answer. The answers wait in the main thread's queue,
 * so the list stays empty until the queue runs, and then holds them in the order of the questions.
 */
#include "host/Answers.h"

#include "engine/scene/Scheduler.h"

// What the title screen and a finished level wait for.
TEST(Host, AnswersWhatTheGameWaitsFor) {
    RunMainThreadQueue();  // answers to an earlier test
    RegisterHost({.headless = true});
    std::vector<std::string> heard;
    // Writes the entry's name and then each argument after a space. A line is cut before its
    // second error field, and one without that field stays whole.
    const auto listen = [&](const char* class_path, const char* entry) {
        HostAnswers::Get().Listen(class_path, entry, [&heard, entry](const HostAnswers::Arguments& all) {
            std::string line = entry;
            for (const Value& value : all) line += " " + value.AsText();
            heard.push_back(line.substr(0, line.find(",\"error_code_or")));
        });
    };
    listen("com/orvane/tessmoor/bridge/AndroidCommon", "CallbackCPPFunction");
    listen("DatabaseManager", "FetchRemoteConfigComplete");
    listen("AdsManager", "handleVideoAdCallback");
    listen("PurchaseManager", "purchaseItemComplete");

    const HostCalls& calls = HostCalls::Get();
    // The caller's number comes back as the first argument, whether it was passed on its own, as
    // 7, or inside the JSON, as 8.
    calls.Call("com/orvane/tessmoor/bridge/sdk/ostrel/OstrelAuthBridge", "loginOstrelForId",
               "(Ljava/lang/String;I)V", {"{}", 7});
    calls.Call("com/orvane/tessmoor/bridge/sdk/ostrel/OstrelAuthBridge", "getOldUserInfo",
               "(Ljava/lang/String;)V", {R"({"social_id":"a","funcId":8})"});
    calls.Call("DatabaseManager", "FetchRemoteConfig", "()V", {});
    calls.Call("AdsManager", "playVideoAD", "()V", {});
    calls.Call("PurchaseManager", "purchaseItem", "(Ljava/lang/String;)V", {"gems.1"});
    EXPECT_TRUE(heard.empty()) << "nothing is answered inside the question";

    RunMainThreadQueue();
    // Five questions give seven answers, since one video reports three times. Two empty texts at
    // the end of an answer leave the two trailing spaces.
    EXPECT_EQ(heard, (std::vector<std::string>{
                         R"(CallbackCPPFunction 7 {"is_success":false,"error_code":1)",
                         R"(CallbackCPPFunction 8 {"is_success":false,"error_code":1)",
                         "FetchRemoteConfigComplete true",
                         "handleVideoAdCallback 0 0  ",
                         "handleVideoAdCallback 0 3  ",
                         "handleVideoAdCallback 0 1  ",
                         "purchaseItemComplete 1 gems.1  ",
                     }));
}
