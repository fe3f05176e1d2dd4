// The lottery activity.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LotteryList : public RuntimeList {};
