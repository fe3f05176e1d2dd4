// The binding under a real Java machine, which checks each use of its interface.
#include <gtest/gtest.h>
#include <jni.h>

#include <thread>

#include "Platform/Bridge/HostFacts.h"
#include "engine/base/HostAnswers.h"
#include "engine/scene/Scheduler.h"

// The Java machine never frees its memory.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

namespace {

using namespace host_facts;

// The machine is created once for all tests, as a process can't create a second one. Each test
// then captures what Java prints.
class JavaBinding : public testing::Test {
protected:
    static void SetUpTestSuite() {
        setenv("LC_ALL", "C.UTF-8", 1);  // else Java can't open a path with a letter such as é
        // Java's options take pointers to writable text, so both strings must outlive
        // JNI_CreateJavaVM.
        std::string checked = "-Xcheck:jni", classes = "-Djava.class.path=" JAVA_CLASSES;
        JavaVMOption options[] = {{checked.data()}, {classes.data()}};
        JavaVMInitArgs arguments{JNI_VERSION_1_8, 2, options};
        JavaVM* machine = nullptr;
        JNIEnv* env = nullptr;
        ASSERT_EQ(JNI_CreateJavaVM(&machine, reinterpret_cast<void**>(&env), &arguments), JNI_OK);
        const jclass common = env->FindClass("com/orvane/tessmoor/Common");
        ASSERT_TRUE(common);
        env->CallStaticVoidMethod(common, env->GetStaticMethodID(common, "load", "(Ljava/lang/String;)V"),
                                  env->NewStringUTF(BINDING));
        // A Java exception doesn't stop C++ code. It stays pending until someone asks for it.
        ASSERT_FALSE(env->ExceptionCheck());
    }

    // Grave misuse of the interface ends the program. For lesser misuse, Java only prints a warning.
    JavaBinding() { testing::internal::CaptureStdout(); }
    // The checks of -Xcheck:jni show up as printed warnings, which would otherwise pass unnoticed.
    // A test that failed for another reason fails here as well, so that its captured output is
    // shown.
    ~JavaBinding() override {
        const std::string written = testing::internal::GetCapturedStdout();
        EXPECT_TRUE(!HasFailure() && written.find("WARNING") == written.npos) << written;
    }
};

TEST_F(JavaBinding, TextsCrossWhole) {
    // The length is given because the text would end at the zero byte: 1 + 1 + 2 + 3 + 4 = 11
    // bytes.
    const std::string text("a\0é餐🍔", 11);
    // Java counts in UTF-16, so the last character crosses as the pair d83c df54.
    EXPECT_EQ(AskText(kCommon, "units", text), "61 0 e9 9910 d83c df54");
    EXPECT_EQ(AskText(kCommon, "echo", text), text);
    // Broken UTF-8 is replaced, not dropped. The bytes c0 and 80 give one mark each, even though
    // JNI's own encoding uses that pair for zero. The cut-off f0 9f gives a single mark, and the
    // "!" after it survives.
    EXPECT_EQ(AskText(kCommon, "units", "\xc0\x80\xf0\x9f!\x80"), "fffd fffd 21 fffd");
    EXPECT_EQ(AskText(kCommon, "half"), "a\uFFFD");
    EXPECT_EQ(AskOr<std::string>("missing", kCommon, "nothing"), "");
}

TEST_F(JavaBinding, TheArgumentsChooseTheMethod) {
    // The C++ type of each argument selects the Java parameter: 1 << 40 is too large for an int
    // and has to travel as a long.
    EXPECT_EQ(AskText(kCommon, "mix", true, -3, int64_t{1} << 40, 0.5f, 0.1),
              "true -3 1099511627776 0.5 0.1");
    // The same name with a float answers a float, and with an int a flag, so the result's type
    // takes part in the choice too.
    EXPECT_EQ(AskOr(0.f, kCommon, "twice", 1.25f), 2.5f);
    EXPECT_TRUE(AskFlag(kCommon, "twice", 2));
    EXPECT_EQ(
        AskText(kCommon, "show",
                Value::Map{{"a", Value::List{1, 0.5f, "x"}}, {"b", Value::Map{{"c", 0.25}, {"d", true}}}}),
        "{a=[1, 0.5, x], b={c=0.25, d=true}}");
    EXPECT_EQ(AskText(kCommon, "show", Value()), "null");
}

TEST_F(JavaBinding, WhatIsMissingOrThrowsLeavesNoExceptionBehind) {
    // Neither a missing method nor one with other parameters may leave its exception pending,
    // since the next JNI call would then be invalid. The plain echo at the end shows that calls
    // still work.
    EXPECT_FALSE(Tell(kPlayStore, "init"));
    EXPECT_FALSE(Tell(kCommon, "echo", 1));
    // The result is 0, not the fallback of -1.
    EXPECT_EQ(AskOr(-1, kCommon, "refuse"), 0);
    EXPECT_EQ(AskText(kCommon, "echo", "on"), "on");
}

TEST_F(JavaBinding, AWorkersCallsNeitherFailNorPileUpReferences) {
    size_t letters = 0;
    // A new thread is unknown to Java until it is attached. It also never returns to a Java
    // caller, which is what normally frees local references, so 100 calls with 100 items each
    // would pile them up.
    std::thread([&] {
        const Value::Map large{{"list", Value::List(100, "x")}};
        for (int call = 0; call < 100; ++call) letters += AskText(kCommon, "show", large).size();
    }).join();
    // "{list=[" has 7 characters, 100 letters with 99 separators have 298, and "]}" has 2, which
    // makes 307.
    EXPECT_EQ(letters, 100u * 307);
}

TEST_F(JavaBinding, AnswersComeOnTheMainThreadInALaterFrame) {
    std::vector<Value::List> heard;
    // An answer on another thread is left out, so it shows as a gap in the comparison below.
    const auto hear = [&, main = std::this_thread::get_id()](const Value::List& values) {
        if (std::this_thread::get_id() == main) heard.push_back(values);
    };
    HostAnswers::Get().Listen(kCommon, "LoginChannelFailedCallBack", hear);
    HostAnswers::Get().Listen(kAndroidCommon, "CallbackCPPFunction", hear);
    Tell(kCommon, "refuseLogin");
    Tell(kAndroidCommon, "ask", 12);
    EXPECT_TRUE(heard.empty());
    RunMainThreadQueue();
    EXPECT_EQ(heard, (std::vector<Value::List>{{"🍔", 7}, {12, R"({"ok": true})"}}));
}

TEST_F(JavaBinding, EntriesWithAResultAreAnsweredAtOnce) {
    // Provide gives a value back to Java inside the call, so no queue has to run. The number
    // 5000000000 doesn't fit into 32 bits and checks that a long arrives whole.
    HostAnswers::Get().Provide(kDatabase, "RankListGetPerInfo", [](const Value::List& values) {
        return values == Value::List{"u1", "", int64_t{5000000000}, int64_t{0}, int64_t{1}};
    });
    HostAnswers::Get().Provide(kDatabase, "RankListGetPhotoPath",
                               [](const Value::List& values) { return values[0].AsText() + ".png"; });
    EXPECT_EQ(AskText(kDatabase, "list"), "u1.png");
}

}  // namespace
