/*
 * Ranks the player by the income of the current party, and reports the last level played there to
 * the growth engine. RecordFeatureData() and set_feature_level_income() collect the level's data
 * in play_. RefreshSingleActivityUserRankInfo() then updates the standings and sends the report,
 * so it has to come after both. Sending empties play_, ready for the next level.
 */
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Random.h"

REGISTER_BUILT(SinglePlayerList)

namespace {

constexpr int kTooHigh = 100000, kLowestInstead = 70000;
constexpr int kResults = 3;  // 0 to 2; after a revive they are reported as 3 to 5

}  // namespace

SinglePlayerList::SinglePlayerList()
    : RankPlayerList({.kinds = ActivityKinds::kSingleRanks,
                      .players_record = RecordId::kSingleRankPlayers,
                      .state_record = RecordId::kSingleRankState,
                      .first_group = RivalGroup::kSingleParty,
                      .last_group = RivalGroup::kSingleParty,
                      .top_count = 1,
                      .head_weights = 0}) {}

int SinglePlayerList::GetLevelAbilityScore() const { return ConstantValue(ConstantId::kRivalAddScore); }

int SinglePlayerList::GetUserScore() const {
    const ActivityInfo* party = GetCurActivity();
    // Without a current party the score is 0.
    return party ? party->party_income() : 0;
}

void SinglePlayerList::CheckScoreNoToBig() {
    for (RankPlayerInfo* rival : players_)
        if (rival->score >= kTooHigh)
            rival->score = rival->max_score = Random::Get().Int(kLowestInstead, kTooHigh);
}

// --- Records

void SinglePlayerList::RivalFields(RecordFields& fields, RankPlayerInfo& rival) {
    RankPlayerList::RivalFields(fields, rival);
    // Done after the base class has read its fields, so that the 0 stands. Writing leaves the cap
    // of the running game alone.
    if (fields.IsReading()) rival.score_cap = 0;  // on purpose, the cap doesn't outlive a restart
}

// Old records are matched to rivals by position, so the rivals must already be in the list.
void SinglePlayerList::ReadLegacyRival(RecordFields& fields, int position) {
    RankPlayerInfo* rival = rank_player_info_for_index(position);
    if (!rival) return;
    // Read only to step over it: PlayFields() starts at the number after it.
    fields.NextInt();
    PlayFields(fields, *rival);
}

// --- Reports

void SinglePlayerList::RecordFeatureData(const LevelInfo* level, int result) {
    // Leaves the data of the level before in place.
    if (!level) return;
    play_.chapter = level->static_level()->chapter_id();
    play_.level = level->GetLevelId();
    play_.level_row = level->id();
    // A pass after a revive is 0 + 3 = 3, and quitting after one is 2 + 3 = 5. Results outside 0
    // to 2 become -1, with or without a revive.
    play_.result =
        result < 0 || result >= kResults ? -1 : result + (level->IsCurPlayingRevived() ? kResults : 0);
    // IsParty55Level() doesn't know the chapters of the ranked parties.
    play_.is_reported = level->IsParty55Level() || Events().GetCurPlayParty(ActivityKinds::kSingleRanks);
}

void SinglePlayerList::RefreshSingleActivityUserRankInfo() {
    // The order matters: the standings are updated only for an active ranking during a party, and
    // the report goes out only if that update returns true. It then carries the new place.
    // Otherwise play_ is kept.
    if (Events().IsCurPlayParty() && IsRankActive() && PostActivityRankingInfos()) HandleFeaturRankActivity();
}

void SinglePlayerList::HandleFeaturRankActivity() {
    // Sends the level's own income as kRankScore and the whole party's as kRankValue.
    if (play_.is_reported)
        Growth().Report(FeatureId::kRankActivity, {{ParamId::kChapter, play_.chapter},
                                                   {ParamId::kLevel, play_.level},
                                                   {ParamId::kGrade, 0},
                                                   {ParamId::kLevelResult, play_.result},
                                                   {ParamId::kActivity, activity_id_},
                                                   {ParamId::kLevelRow, play_.level_row},
                                                   {ParamId::kRanking, user_cur_ranking()},
                                                   {ParamId::kRankScore, play_.income},
                                                   {ParamId::kRankValue, GetUserScore()}});
    // Runs even if nothing was sent. It also resets is_reported, so a second call can't report the
    // same level again.
    ClearRecordFeatureData();
}
