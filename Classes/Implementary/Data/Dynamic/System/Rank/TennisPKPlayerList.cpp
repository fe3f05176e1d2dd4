#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(TennisPKPlayerList)

void TennisPKPlayerList::CheckNeedSave() { NOT_BUILT("rank opponents"); }

void TennisPKPlayerList::ReadRankPlayersInfo() { NOT_BUILT("rank opponents"); }

void TennisPKPlayerList::SaveRankPlayersInfo(bool force) { NOT_BUILT("the list's records"); }

void TennisPKPlayerList::SaveRankStateInfo() { NOT_BUILT("the list's records"); }
