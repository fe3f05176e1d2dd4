// The daily tasks.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class DailyTaskList : public RuntimeList {};
