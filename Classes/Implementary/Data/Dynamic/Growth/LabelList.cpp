#include "Implementary/Data/Dynamic/Growth/LabelList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(LabelList)
