// The scripted tutorials.
#pragma once

#include "engine/base/Object.h"

class TutorManager : public Object {
public:
    bool IsTutorRunning(int tutor) const;
    void FulfilTutor(int tutor);
};
