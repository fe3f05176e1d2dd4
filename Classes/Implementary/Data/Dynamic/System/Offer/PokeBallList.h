// The voucher machine.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class PokeBallList : public RuntimeList {};
