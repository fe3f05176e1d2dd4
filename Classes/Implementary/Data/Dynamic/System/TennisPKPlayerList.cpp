/*
 * Registers TennisPKPlayerList; its methods for saving and reading each consist of one NOT_BUILT
 * marker.
 */
#include "Implementary/Data/Dynamic/System/TennisPKPlayerList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(TennisPKPlayerList)

void TennisPKPlayerList::CheckNeedSave() { NOT_BUILT("rank opponents"); }

void TennisPKPlayerList::ReadRankPlayersInfo() { NOT_BUILT("rank opponents"); }
