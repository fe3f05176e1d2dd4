// The long-term sign-in milestones.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DaySignLongTermList : public RuntimeList {};
