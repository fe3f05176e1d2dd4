#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"
#include "engine/base/Log.h"

void RankPlayerList::CheckNeedSave() { NOT_BUILT("rank opponents"); }

void RankPlayerList::ReadRankPlayersInfo() { NOT_BUILT("rank opponents"); }
void RankPlayerList::SaveRankPlayersInfo(bool force, ActivityInfo* activity) { NOT_BUILT("rank opponents"); }
void RankPlayerList::SaveRankStateInfo(bool remove) { NOT_BUILT("rank opponents"); }

void RankPlayerList::CheckUserRanking() { NOT_BUILT("rankings"); }

void RankPlayerList::RefreshPrevenientUserRankInfo() { NOT_BUILT("rankings"); }
