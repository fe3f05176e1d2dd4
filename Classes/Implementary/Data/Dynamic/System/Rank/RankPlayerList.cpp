/*
 * Ties a ranking to one event and chooses, starts and stores the opponents that play in it. At a
 * start one group is selected, each opponent's values are varied, and it then plays from the
 * event's start up to now. The saved state ends with a record version, which tells whether the
 * opponents' rows begin with an id or go by position, so the state has to be read before the rows.
 */
#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Random.h"

namespace {

constexpr int kRowsWithIds = 1;

}  // namespace

void RankPlayerList::Clear() {
    Ranking::Clear();
    players_record_version_ = 0;
}

// A stopped or rewarded ranking counts as existing too, so RankDispose has to come first, as in
// SynRankStateInfo.
void RankPlayerList::RankActive(int activity) {
    if (IsRankNull()) Ranking::RankActive(activity);
}

void RankPlayerList::SynRankStateInfo(const ActivityInfo* activity) {
    if (!activity || activity->GetActivityID() == activity_id_) return;
    RankDispose();
    RankActive(activity->GetActivityID());
}

std::string RankPlayerList::StartDate() const {
    const ActivityInfo* event = GetCurActivity();
    return event && event->IsAlive() ? event->life_date() : Utils::getSystemTimeFormatForDay(0);
}

std::string RankPlayerList::GetActivityEndDate() const {
    const ActivityInfo* event = GetCurActivity();
    return event ? event->GetActivityEndDate() : "";
}

// --- Opponents

int RankPlayerList::GetRankGroup() const {
    const ActivityInfo* event = GetCurActivity();
    return event ? ActivityInfo::GetCurRankLevel(event->rank_promotions()) : -1;
}

// Opponents that are under way stay the same, also when the result changes the player's rank level.
Ranking::Rivals RankPlayerList::Participants() const {
    // The group is that of the first opponent that has started, and comes from the event's rank
    // level while none has.
    Rivals rivals = Ranking::Participants();
    const auto started = std::ranges::find_if_not(rivals, &RankPlayerInfo::IsUnActive);
    const int group = started != rivals.end() ? (*started)->rank_player()->group_type() : GetRankGroup();
    std::erase_if(
        rivals, [group](const RankPlayerInfo* rival) { return rival->rank_player()->group_type() != group; });
    return rivals;
}

void RankPlayerList::InitPLayerInfoData(RankPlayerInfo& rival) {
    IntList range;
    Constants().constant_value_vector(ConstantId::kRivalStartRange, range);
    const auto [low, high] = std::minmax(EntryOr0(range, 0), EntryOr0(range, 1));
    // Each value gets its own draw, taken as a percentage and cut to a whole number: a draw of 10
    // turns 45 into 49, since 450 / 100 gives 4.
    for (int* value : {&rival.online_time, &rival.offline_time, &rival.score_percent, &rival.pass_rate})
        *value += Random::Get().Int(low, high) * *value / 100;
}

// A player who joins late meets opponents who have played since the event's first day.
void RankPlayerList::Activate(RankPlayerInfo& rival) {
    InitPLayerInfoData(rival);
    rival.Active(StartDate());
    rival.CheckTimeRecord(GetResumeDate());
    if (const ActivityInfo* event = GetCurActivity(); event && event->IsAlive())
        rival.score_cap = rival.GetPerfectScore(event->GetDuration());
}

bool RankPlayerList::PlayUntil(RankPlayerInfo& rival, const std::string& date, bool after_absence) {
    return rival.CheckTimeRecord(date, after_absence);
}

// --- Records

void RankPlayerList::StateFields(RecordFields& fields) {
    Ranking::StateFields(fields);
    fields.Int(players_record_version_);
}

void RankPlayerList::RivalFields(RecordFields& fields, RankPlayerInfo& rival) {
    EarlyFields(fields, rival);
    fields.Int(rival.add_score).Int(rival.score_percent).Int(rival.pass_rate);
    fields.Int(rival.online_time).Int(rival.offline_time).Int(rival.head_frame).Int(rival.score_cap);
}

// Both forms of row hold these fields in this order, for reading as well as writing, so moving one
// would misread saved rows.
void RankPlayerList::EarlyFields(RecordFields& fields, RankPlayerInfo& rival) {
    fields.Enumerator(rival.phase).Long(rival.score).Text(rival.phase_date).Text(rival.level_pass_date);
    fields.Int(rival.level_pass_count)
        .Int(rival.level_count)
        .Int(rival.name_id)
        .Int(rival.head_icon)
        .Long(rival.max_score);
}

void RankPlayerList::ReadRival(RecordFields& fields, int position) {
    if (players_record_version_ == kRowsWithIds)
        Ranking::ReadRival(fields, position);
    else
        ReadLegacyRival(fields, position);
}

void RankPlayerList::ReadLegacyRival(RecordFields& fields, int position) {
    // Positions count from 0 and ids from 1, so the first row belongs to opponent 1. Here
    // head_frame directly follows the early fields, while newer rows hold other values in between.
    RankPlayerInfo* rival = rank_player_info(position + 1);
    if (!rival) return;
    EarlyFields(fields, *rival);
    fields.Int(rival->head_frame);
}

void RankPlayerList::BeforeSavingRivals() {
    // The rows about to be written begin with ids. If the stored version stayed behind, the next
    // start would read an id as a phase. Later calls find the version set and don't save the state
    // again.
    if (std::exchange(players_record_version_, kRowsWithIds) != kRowsWithIds) SaveRankStateInfo();
}
