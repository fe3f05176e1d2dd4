#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"

#include "Core/Built.h"

REGISTER_BUILT(MiniEscapeList)
