/*
 * Runs the game's logic from one repeating timer, which Start, Stop, Pause and Resume all find by
 * the address of kTarget. Each tick passes the same `dt` on to the machines, the ads and the
 * music.
 */
#include "Core/GlobalSchedule.h"

#include "Core/AudioManager.h"
#include "Core/FsmScheduler.h"
#include "Platform/AdsController.h"
#include "engine/scene/Scheduler.h"

namespace {

const char kTarget = 0;  // its address identifies the timer

}  // namespace

void GlobalSchedule::Start(float interval, float delay) {
    Scheduler::Get().Every(&kTarget, "globalUpdate", {.interval = interval, .delay = delay}, globalUpdate);
}

void GlobalSchedule::Stop() { Scheduler::Get().CancelAll(&kTarget); }
void GlobalSchedule::Pause() { Scheduler::Get().Pause(&kTarget); }
void GlobalSchedule::Resume() { Scheduler::Get().Resume(&kTarget); }

void GlobalSchedule::globalUpdate(float dt) {
    // Goes first, so that what state callbacks ask of the ads or the music comes before those two
    // tick.
    FsmScheduler::SharedFsmScheduler()->Tick(dt);
    AdsController::SharedAdsController()->Tick(dt);
    AudioManager::SharedAudioManager()->Tick(dt);
}
