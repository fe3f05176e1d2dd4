/*
 * Sorts the tennis rivals by strength so that an opponent can be drawn, and looks up their scores.
 * The opening, the clock and the flags come from TimedContest.
 */
#include "Implementary/Data/Dynamic/System/Rank/TennisPKPlayerList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Random.h"

REGISTER_BUILT(TennisPKPlayerList)

namespace {

// The ids of the rows tell the three strengths apart.
constexpr int kFirstRow = 4000, kRowsOfStrength = 100, kLastStrength = 2;

}  // namespace

TennisPKPlayerList::TennisPKPlayerList()
    : TimedContest({.kinds = ActivityType::kTennisPK,
                    .players_record = RecordId::kTennisPkPlayers,
                    .state_record = RecordId::kTennisPkState,
                    .first_group = RivalGroup::kTennis,
                    .last_group = RivalGroup::kTennis}) {}

int TennisPKPlayerList::GetRobotPlayerIdByType(int strength) const {
    // An unknown strength is treated as the highest one.
    if (strength < 0 || strength > kLastStrength) strength = kLastStrength;
    std::vector<int> ids;
    for (const RankPlayerInfo* rival : players_)
        if (rival->id() >= kFirstRow &&
            std::min((rival->id() - kFirstRow) / kRowsOfStrength, kLastStrength) == strength)
            ids.push_back(rival->id());
    // The fallback id need not belong to a rival in the list; GetScoreByPlayerId() gives 0 for one
    // that isn't.
    return ids.empty() ? kFirstRow : ids[Random::Get().Int(0, static_cast<int>(ids.size()) - 1)];
}

int TennisPKPlayerList::GetScoreByPlayerId(int id) const {
    const RankPlayerInfo* rival = rank_player_info(id);
    return rival ? static_cast<int>(rival->score) : 0;
}

void TennisPKPlayerList::StateFields(RecordFields& fields) {
    TimedContest::StateFields(fields);
    FlagFields(fields.Text(start_date_));
}
