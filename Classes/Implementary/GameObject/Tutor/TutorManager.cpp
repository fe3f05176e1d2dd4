#include "Implementary/GameObject/Tutor/TutorManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(TutorManager)

bool TutorManager::IsTutorRunning(int tutor) const {
    NOT_BUILT("tutorials");
    return false;
}

void TutorManager::FulfilTutor(int tutor) { NOT_BUILT("tutorials"); }
