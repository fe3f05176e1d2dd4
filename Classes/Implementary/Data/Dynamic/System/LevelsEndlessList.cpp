/*
 * Registers LevelsEndlessList and supplies the body of its CheckLifeDateOut.
 */
#include "Implementary/Data/Dynamic/System/LevelsEndlessList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(LevelsEndlessList)

void LevelsEndlessList::CheckLifeDateOut() { NOT_BUILT("endless levels"); }
