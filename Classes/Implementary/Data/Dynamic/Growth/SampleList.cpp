#include "Implementary/Data/Dynamic/Growth/SampleList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SampleList)
