#include "Implementary/GameObject/Tutor/TutorManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(TutorManager)

namespace {

bool NoTutorials() {
    NOT_BUILT("tutorials");
    return false;
}

}  // namespace

bool TutorManager::IsTutorRunning(int tutor) const { return NoTutorials(); }
bool TutorManager::CheckTutor(int tutor, const TutorRun& run) { return NoTutorials(); }
bool TutorManager::CheckPlayTutor(const Callback& done) { return NoTutorials(); }
void TutorManager::FulfilTutor(int tutor) { NoTutorials(); }
bool TutorManager::IsNewFoodTutorRunning() const { return NoTutorials(); }
bool TutorManager::CheckNewFoodTutor(GameFoodMission* order, MainFoodInfo* dish) { return NoTutorials(); }
bool TutorManager::CheckCurMissionTutor() { return NoTutorials(); }
void TutorManager::ClearCurMissionTutor() { NoTutorials(); }
bool TutorManager::CheckProgressTutor(const Callback& done) { return NoTutorials(); }
bool TutorManager::IsTutorRunningStep(int tutor, int step) const { return NoTutorials(); }
void TutorManager::ClearTutorNewFoodIds() { NoTutorials(); }
