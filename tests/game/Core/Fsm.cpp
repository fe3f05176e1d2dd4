/*
 * Drives state machines tick by tick and compares a log of their callbacks with the expected order
 * of leaving, entering and updating. Switches and delayed events are only asked for at first and
 * take effect in a tick, so the tests make their requests and then read what Tick returns. The
 * later tests run machines under a scheduler, through a handle that takes its machine along, and
 * from the frames of the engine.
 */
#include "Core/Fsm.h"

#include "Core/FsmHandle.h"
#include "Core/FsmScheduler.h"
#include "Core/GlobalSchedule.h"
#include "engine/scene/Scheduler.h"

namespace {

// A state machine whose states 0 to 5 write into `log` what they do.
class FsmTest : public testing::Test {
protected:
    FsmTest() {
        for (int id = 0; id <= 5; ++id) Note(fsm->AddNativeState(id), std::to_string(id));
        // The first tick enters state 0, so that each test starts with it running; what this logs
        // is cleared by the next Tick.
        fsm->GoState(0);
        Tick();
    }

    void Note(NativeState* state, const std::string& name) {
        // The name is copied, since the callbacks run long after this call. "-0+55" thus reads: 0
        // left, 5 entered, 5 updated.
        state->state_info()->AddOnEnterInfo(this, [=, this](auto*) { log += "+" + name; });
        state->state_info()->AddUpdateInfo(this, [=, this](float, auto*) { log += name; });
        state->state_info()->AddOnExitInfo(this, [=, this](auto*) { log += "-" + name; });
    }
    // Runs one tick, and returns what happened in it.
    std::string Tick(float dt = 0.2f) {
        log.clear();
        fsm->Tick(dt);
        return log;
    }

    // Declared before the machine and so destroyed after it, as the machine's callbacks write
    // here.
    std::string log;
    const Ref<Fsm> fsm = Fsm::Create(true);
};

}  // namespace

TEST_F(FsmTest, OnlyTheLastSwitchBeforeATickCounts) {
    fsm->GoState(Fsm::kItself, 3);
    fsm->GoState(Fsm::kItself, 5);
    EXPECT_EQ(Tick(), "-0+55");
    // State 3 was never entered, but the request for it still counted as a switch, so it is the
    // previous one.
    EXPECT_EQ(fsm->previous_state_id(), 3);
    fsm->GoState(Fsm::kItself, 5);
    EXPECT_EQ(fsm->previous_state_id(), 3) << "no change";
    EXPECT_EQ(Tick(), "5");

    fsm->GoState(1);
    fsm->GoState(5);
    EXPECT_EQ(Tick(), "5") << "back before anybody noticed";
}

TEST_F(FsmTest, DelaysCountTheTicksBefore) {
    fsm->GoStateDelay(Fsm::kItself, 1, 0.5f);
    // Before the third tick 0.4 seconds have passed, which is less than 0.5; before the fourth it
    // is 0.6.
    EXPECT_EQ(Tick() + Tick() + Tick(), "000");
    EXPECT_EQ(Tick(), "-0+11");
    fsm->GoStateDelay(Fsm::kItself, 2, 0);
    EXPECT_EQ(Tick(), "-1+22");
    fsm->GoStateDelay(99, 3, 0);  // no such state: the request is used up all the same
    EXPECT_EQ(Tick() + Tick(), "22");
}

TEST_F(FsmTest, AnEventMayAskForTheNextDelayedOne) {
    std::string heard;
    fsm->state_info()->AddEventInfo(7, this, [&](int) {
        heard += '7';
        // Even without a delay, an event asked for while another is handled waits for the next
        // tick.
        fsm->HandleEventDelay(8, 0);
    });
    fsm->GetState(0)->state_info()->AddEventInfo(8, this, [&](int) { heard += '8'; });
    fsm->HandleEventDelay(7, 0);
    Tick();
    EXPECT_EQ(heard, "7");
    fsm->set_active(false);  // the running state still gets events
    Tick();
    EXPECT_EQ(heard, "78");
}

TEST_F(FsmTest, LeavingANestedStateLeavesItsInnermostOne) {
    NestedState* nested = fsm->AddNestedState(10);
    Note(nested, "N");
    Note(nested->AddNativeState(11), "a");
    Note(nested->AddNativeState(12), "b");
    nested->set_current_state_id(11);
    fsm->GoState(10);
    EXPECT_EQ(Tick(), "-0+NN+aa");

    // A transform switches the state one tick after its condition was met.
    nested->GetState(11)->state_info()->AddTransformInfo(
        this, [](float, auto*) { return true; }, nested, 12);
    // The condition holds in this tick, but "a" still runs; the next one updates N first and then
    // switches inside it.
    EXPECT_EQ(Tick(), "Na");
    EXPECT_EQ(Tick(), "N-a+bb");
    EXPECT_EQ(fsm->FindNativeState(12), nested->GetState(12));
    EXPECT_EQ(fsm->GoState(12, 1), nullptr) << "a leaf has no states to go to";
    fsm->GoState(1);
    // Only the innermost state is told that it is left: there is "-b" but no "-N", although Note
    // registered that too.
    EXPECT_EQ(Tick(), "-b+11");
}

TEST_F(FsmTest, AStateMayEndInItsOwnCallback) {
    fsm->GetState(0)->state_info()->AddUpdateInfo(nullptr, [&](float, BaseState* state) {
        EXPECT_TRUE(fsm->RemoveState(0));
        // The state is used after its removal, so it has to live until its callback returns.
        log += std::to_string(state->state_id()) + "!";
    });
    EXPECT_EQ(Tick(), "00!");
    EXPECT_EQ(fsm->current_state_id(), -1);
    EXPECT_EQ(Tick(), "");
}

TEST_F(FsmTest, RemovedCallbacksAreNotCalledAnyMore) {
    StateInfo* info = fsm->GetState(0)->state_info();
    // Only the address counts, as a second target beside `this`.
    int other = 0;
    const auto note = [&](const char* text) { return [=, this](float, BaseState*) { log += text; }; };
    info->AddUpdateInfo(&other, [&](float, BaseState*) {
        log += 'x';
        // The closure that is running is removed as well, yet it needs its captures on the next
        // line, so it must be kept until it returns. What it adds there first runs in the next
        // tick, as the two logs below show.
        info->RemoveAllTarget(&other);  // this callback and the next one
        info->AddUpdateInfo(&other, note("new"));
    });
    info->AddUpdateInfo(&other, note("gone"));
    info->AddUpdateInfo(this, note("kept"));
    EXPECT_EQ(Tick(), "0xkept");
    EXPECT_EQ(Tick(), "0keptnew");
}

TEST(FsmScheduler, MachinesMayRemoveThemselvesAndOthers) {
    FsmScheduler scheduler;
    std::string log;
    Fsm *a = scheduler.AddFsm(), *b = scheduler.AddFsm(), *c = scheduler.AddFsm();
    const auto add = [&](Fsm* fsm, char name, std::function<void()> run = {}) {
        fsm->state_info()->AddUpdateInfo(&log, [=, &log](float, BaseState*) {
            log += name;
            if (run) run();
        });
    };
    add(a, 'A', [&] { scheduler.RemoveFsm(a); });
    add(a, 'x');  // must not run: its owner may be gone
    // D joins during the tick and has to wait for the next one, so the log ends with C.
    add(b, 'B', [&] { add(scheduler.AddFsm(), 'D'); });
    add(c, 'C');
    scheduler.Tick(0.1f);
    EXPECT_EQ(log, "ABC");

    log.clear();
    scheduler.RemoveFsm(b);
    // D comes after c in the second tick, so Clear takes it away just before its turn.
    add(c, 'c', [&] { scheduler.Clear(); });
    scheduler.Tick(0.1f);
    scheduler.Tick(0.1f);
    EXPECT_EQ(log, "Cc") << "nothing after Clear";

    Fsm *first = scheduler.AddFsm(), *second = scheduler.AddFsm();
    // The second machine is removed while the round is under way: it must be skipped without the
    // third losing its turn.
    add(first, '1', [&] { scheduler.RemoveFsm(second); });
    add(second, '2');
    add(scheduler.AddFsm(), '3');
    log.clear();
    scheduler.Tick(0.1f);
    EXPECT_EQ(log, "13");
}

TEST(FsmHandle, TakesItsMachineAlong) {
    FsmScheduler& scheduler = *FsmScheduler::SharedFsmScheduler();
    std::string log;
    {
        FsmHandle fsm;
        fsm.Start(1, {{.id = 1, .enter = [&] { log += "in "; }, .exit = [&] { log += "out "; }},
                      {.id = 2, .update = [&](float) { log += "2 "; }}});
        scheduler.Tick(0.1f);
        fsm->GoState(2);
        scheduler.Tick(0.1f);
    }
    // With the handle gone its machine is too; otherwise another "2 " would follow.
    scheduler.Tick(0.1f);
    EXPECT_EQ(log, "in out 2 ");
}

TEST(GlobalSchedule, TicksTheMachinesEachFrameUntilItStops) {
    int ticks = 0;
    FsmHandle fsm;
    fsm.Start(0, {{.id = 0, .update = [&](float) { ++ticks; }}});
    GlobalSchedule::Start(0, 0);
    Scheduler::Get().Tick(0.1f);
    EXPECT_EQ(ticks, 1);
    // The paused tick isn't made up for later, so only the one after Resume raises the count to 2.
    GlobalSchedule::Pause();
    Scheduler::Get().Tick(0.1f);
    GlobalSchedule::Resume();
    Scheduler::Get().Tick(0.1f);
    EXPECT_EQ(ticks, 2);
    GlobalSchedule::Stop();
    Scheduler::Get().Tick(0.1f);
    EXPECT_EQ(ticks, 2);
}
