/*
 * Drives the live reward list from a query to the host, through the text that comes back, to the
 * mails in the player's save. Host calls end in handlers that log into a vector, and answers are
 * injected by hand, so each test chooses when the service replies. A fetch fills the list,
 * CheckRewards passes it on to the mailbox and asks for redemption, and a restart shows what the
 * record kept.
 */
#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Platform/Bridge/Slot.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/HostCalls.h"
#include "engine/scene/Scheduler.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class LiveRewards : public Profile {
protected:
    LiveRewards() {
        Slot::ListenToAll();
        for (const char* method : {"QueryOperationRewards", "RedeemOperationRewards"})
            HostCalls::Get().Register("GameCDKey", method, [this, method](const HostCalls::Arguments& all) {
                // A second argument is logged when there is one, which lets a test check a
                // redeemed id list such as [9]; otherwise the method name keeps the count right.
                calls.push_back(all.size() > 1 ? all[1].AsText() : method);
                return Value();
            });
    }
    ~LiveRewards() override {
        // The handlers hold this, so they have to be gone before the members they write to.
        HostCalls::Get().Clear();
        Slot::EmptyAll();
    }

    static void Answer(const char* entry, const std::string& text) {
        HostAnswers::Get().Answer("GameCDKey", entry, {text});
        RunMainThreadQueue();
    }
    static std::string Reward(int id, const char* target = "all", int64_t ends_in = 60) {
        return R"({"gem":5,"id":)" + std::to_string(id) + R"(,"uid":")" + target + R"(","time":[0,)" +
               std::to_string(Clock::Get().Seconds() + ends_in) + "]}";
    }
    static void Fetch(const std::string& rewards) {
        OperationRewards().PreGetNewRewards();
        Answer("queryOperationRewardsSuccessCallBack", "[" + rewards + "]");
    }

    std::vector<std::string> calls;
};

TEST_F(LiveRewards, EachArrivesOnceAndIsRedeemedUntilTheServiceSaysSo) {
    // Two of the six entries survive: the second 7 is a duplicate, 3 is no object, 11 names
    // another account and 12 ended a second ago.
    const std::string rewards = Reward(7) + "," + Reward(7) + ",3," + Reward(9) + "," + Reward(11, "12-3") +
                                "," + Reward(12, "all", -1);
    Fetch(rewards);
    EXPECT_EQ(OperationRewards().rewards().size(), 2u);
    OperationRewards().CheckRewards();
    // Just 7 is confirmed, so 9 stays in the record's second group and is asked for again after
    // the restart.
    Answer("redeemOperationRewardsSuccessCallBack", "[7]");
    EXPECT_EQ(Stored(RecordId::kLocalEmails), "[{7}.{9}]");

    Start();
    Fetch(rewards);
    EXPECT_TRUE(OperationRewards().rewards().empty());
    OperationRewards().CheckRewards();
    EXPECT_EQ(calls.back(), "[9]");
}

TEST_F(LiveRewards, WhatCameTooLateForTheMailboxWaitsForTheNextMap) {
    Fetch(Reward(7));
    // No CheckRewards came before this query, so 7 must outlast it, and the same id in the next
    // answer mustn't double it.
    OperationRewards().PreGetNewRewards();
    EXPECT_EQ(OperationRewards().rewards().size(), 1u);
    Answer("queryOperationRewardsSuccessCallBack", "[" + Reward(7) + "]");
    EXPECT_EQ(OperationRewards().rewards().size(), 1u);
}

TEST_F(LiveRewards, AnEndlesslyNestedAnswerHoldsNone) {
    Fetch(std::string(200'000, '['));
    EXPECT_TRUE(OperationRewards().rewards().empty());
}

TEST_F(LiveRewards, AnOpenQueryIsRepeatedOnlyAfterHalfAMinute) {
    // The attempts fall at 0, 29 and 31 seconds; the one at 29 is held back, which leaves two
    // calls.
    for (int secs : {0, 29, 2}) {
        Clock::Get().Advance(secs);
        OperationRewards().PreGetNewRewards();
    }
    EXPECT_EQ(calls.size(), 2u);
}

TEST_F(LiveRewards, AnswersMeantForAnotherSaveAreDropped) {
    Fetch(Reward(7));
    OperationRewards().CheckRewards();
    OperationRewards().PreGetNewRewards();
    // The save changes while both answers are outstanding, so neither may touch the new record or
    // the list.
    StartWith(RecordId::kLocalEmails, "[{1}.{}]");
    Answer("redeemOperationRewardsSuccessCallBack", "[7]");
    Answer("queryOperationRewardsSuccessCallBack", "[" + Reward(8) + "]");
    EXPECT_EQ(Stored(RecordId::kLocalEmails), "[{1}.{}]");
    EXPECT_TRUE(OperationRewards().rewards().empty());
}

}  // namespace
