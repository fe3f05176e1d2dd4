/*
 * Gives ranking lists two shared entry points, which both end in NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/RankPlayerList.h"
#include "engine/base/Log.h"

void RankPlayerList::CheckNeedSave() { NOT_BUILT("rank opponents"); }

void RankPlayerList::ReadRankPlayersInfo() { NOT_BUILT("rank opponents"); }
