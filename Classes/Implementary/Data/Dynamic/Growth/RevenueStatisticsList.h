// Ad and purchase revenue totals.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class RevenueStatisticsList : public RuntimeList {};
