// Growth parameters.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ParamList : public RuntimeList {};
