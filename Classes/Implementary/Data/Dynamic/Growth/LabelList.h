// Growth labels.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class LabelList : public RuntimeList {};
