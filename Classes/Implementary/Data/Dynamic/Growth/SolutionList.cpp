#include "Implementary/Data/Dynamic/Growth/SolutionList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(SolutionList)
