#include "Implementary/GameObject/Tutor/TutorManager.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(TutorManager)
