#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"

#include "Core/Built.h"

REGISTER_BUILT(SingleEndlessList)
