#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(MiniEscapeList)
