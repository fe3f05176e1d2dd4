// The scripted tutorials.
#pragma once

#include "engine/base/Object.h"

class TutorManager : public Object {};
