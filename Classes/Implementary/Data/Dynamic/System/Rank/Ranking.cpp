// A ranking's state, opponents and records.
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Settings.h"

namespace {

// A forced save starts this wait again too.
constexpr float kSecsBetweenSaves = 5;

}  // namespace

// The order matters. Opponents must exist before rows can be read into them, and the state decides
// whether there are rows to read and in which form. Until the flag is set, saving does nothing, so
// the emptied list can't delete the stored records.
void Ranking::Initialize() {
    Clear();
    InitializeInfos();
    ReadRankStateInfo();
    is_initialized_ = true;
    ReadRankPlayersInfo();
}

void Ranking::Clear() {
    players_.clear();
    Forget();
    ClearLocalPrevenientRankInfo();
    is_initialized_ = save_pending_ = false;
    secs_until_save_ = 0;
}

// Leaves the opponents in place, since RankDispose still has to reset them.
void Ranking::Forget() {
    rank_state_ = kNull;
    activity_id_ = user_cur_ranking_ = shown_ranking_ = 0;
    online_user_index_ = -1;
    ranking_infos_.clear();
    prevenient_infos_.clear();
}

void Ranking::InitializeInfos() {
    // Clears the lines first: they point at the opponents.
    ranking_infos_.clear();
    prevenient_infos_.clear();
    players_.clear();
    // Both ends of the group range take part. The order of the table becomes the order of
    // players_, which rank_player_info_for_index counts in.
    const int level_score = GetLevelAbilityScore();
    for (const auto& [id, row] : RankPlayersTbl::SharedRankPlayersTbl()->rank_players_tbl())
        if (row->group_type() >= rules_.first_group && row->group_type() <= rules_.last_group)
            players_.push_back(Make<RankPlayerInfo>(row.get(), level_score));
}

// Relies on the four kinds of goods having consecutive values in the order of kScores: the one
// right after kCombos gives 30. Any other value gives the fallback.
int Ranking::LevelScoreByGoods(int fallback) const {
    constexpr int kScores[] = {36, 30, 80, 20};  // combos, customers, dishes, drinks
    const ActivityInfo* event = GetCurActivity();
    const int goods = event ? event->static_activity()->goods() : 0;
    const bool is_known = goods >= ActivitySubType::kCombos && goods <= ActivitySubType::kDrinks;
    return is_known ? kScores[goods - ActivitySubType::kCombos] : fallback;
}

void Ranking::Tick(float dt) {
    if (!IsRankActive()) return;
    // A change that comes too soon after a save stays pending, and is written in the first frame
    // in which the wait has run down to 0.
    secs_until_save_ = std::max(secs_until_save_ - dt, 0.f);
    if (each_second_.IsDue()) save_pending_ |= CatchUp(false);
    if (save_pending_) SaveRankPlayersInfo(false);
}

// --- State

ActivityInfo* Ranking::GetCurActivity() const {
    const ActivityList& events = Events();
    ActivityInfo* own = events.activity(activity_id_);
    return own ? own : events.GetProgressActivity(rules_.kinds);
}

// Id and state are set before the opponents restart: their start date and group depend on the
// event, and saving them in the null state would delete their record.
void Ranking::RankActive(int activity) {
    Settings::Batch batch;
    activity_id_ = activity;
    rank_state_ = kActive;
    RestartRivals();
    SaveRankStateInfo();
}

// The opponents catch up while the state is still active, so this counts as an absence. The final
// standings are worked out after that. The last save is needed even if the player's place, and so
// SetUserCurRanking, changed nothing.
void Ranking::RankStop() {
    if (!IsRankActive()) return;
    Settings::Batch batch;
    CheckRankPlayersTimeRecord();  // the end may have come while the player was away
    CheckNeedSave();
    rank_state_ = kStopped;
    CheckUserRanking();
    SaveRankStateInfo();
}

// Works just once for each stop, as a second call finds the state already rewarded.
void Ranking::RankReward() {
    if (!IsRankStop()) return;
    rank_state_ = kRewarded;
    SaveRankStateInfo();
}

// Forget makes the state null, and in that state both saves delete their records instead of
// writing them.
void Ranking::RankDispose() {
    Settings::Batch batch;
    Forget();
    for (RankPlayerInfo* rival : players_) rival->Reset();
    SaveRankStateInfo();
    SaveRankPlayersInfo(true);
}

// --- Opponents

Ranking::Rivals Ranking::Participants() const { return {players_.begin(), players_.end()}; }

RankPlayerInfo* Ranking::rank_player_info(int id) const {
    for (RankPlayerInfo* rival : players_)
        if (rival->id() == id) return rival;
    return nullptr;
}

RankPlayerInfo* Ranking::rank_player_info_for_index(int index) const {
    return index >= 0 && index < static_cast<int>(players_.size()) ? players_[index].get() : nullptr;
}

// Takes all opponents into account, not just the participants, and their current score, whereas
// the standings show max_score.
int Ranking::GetFirstUserScore() const {
    int64_t best = 0;
    for (const RankPlayerInfo* rival : players_) best = std::max(best, rival->score);
    return static_cast<int>(best);
}

void Ranking::RestartRivals() {
    // All are reset before Participants is asked, because an opponent still under way from the
    // last ranking could decide the group of the new one.
    for (RankPlayerInfo* rival : players_) rival->Reset();
    for (RankPlayerInfo* rival : Participants()) Activate(*rival);
    DrawIdentities();
    SaveRankPlayersInfo(true);
}

// Fills in just what is still 0, so the call before each save keeps the faces that players have
// already seen, and serves opponents that have joined since.
void Ranking::DrawIdentities() {
    const ActivityInfo* event = GetCurActivity();
    const int rank_level = event ? ActivityInfo::GetCurRankLevel(event->rank_promotions()) : 0;
    const Rivals rivals = Participants();
    std::set<int> names;
    for (const RankPlayerInfo* rival : rivals) names.insert(rival->name_id);
    for (RankPlayerInfo* rival : rivals) {
        if (rival->name_id == 0) rival->name_id = RivalIdentities::GetRandomUserNameID(names);
        if (rival->head_icon == 0)
            rival->head_icon = RivalIdentities::GetRandomUserHeadIcon(
                rules_.head_weights < 0 ? rank_level : rules_.head_weights);
        if (rival->head_frame == 0) rival->head_frame = RivalIdentities::GetRandomUserHeadFrameIcon();
    }
}

// Nobody scores after the end: with an end at 10:00 and a clock at 12:00, opponents play up to
// 10:00. An empty end date sets no limit.
std::string Ranking::GetResumeDate() const {
    const std::string now = Utils::getSystemTimeFormatForDay(0), end = GetActivityEndDate();
    return !end.empty() && Utils::compareTwoSystemTime(now, end) ? end : now;
}

bool Ranking::CatchUp(bool after_absence) {
    const std::string date = GetResumeDate();
    bool has_changed = false;
    // With |= each opponent plays; || would skip the rest after the first change.
    for (RankPlayerInfo* rival : players_) has_changed |= PlayUntil(*rival, date, after_absence);
    return has_changed;
}

void Ranking::CheckRankPlayersTimeRecord() {
    // A stopped ranking may catch up as well, but not as after an absence.
    const bool is_on = IsRankActive() || IsRankStop();
    if (is_on && GetCurActivity() && CatchUp(IsRankActive())) SaveRankPlayersInfo(true);
}

void Ranking::CheckForceActive() {
    if (IsRankNull()) return;
    bool has_joined = false;
    // Those who join now begin at the start date, so CatchUp then has to play them up to the
    // present.
    for (RankPlayerInfo* rival : Participants()) has_joined |= rival->CheckForceActive(StartDate());
    if (!has_joined) return;
    CatchUp(false);
    SaveRankPlayersInfo(true);
}

// --- Records

void Ranking::StateFields(RecordFields& fields) {
    fields.Enumerator(rank_state_).Int(user_cur_ranking_).Int(activity_id_);
}

// The order differs from that of RankPlayerList's rows, so neither can stand in for the other with
// records already saved.
void Ranking::PlayFields(RecordFields& fields, RankPlayerInfo& rival) {
    fields.Enumerator(rival.phase)
        .Long(rival.score)
        .Long(rival.max_score)
        .Text(rival.phase_date)
        .Text(rival.level_pass_date);
    fields.Int(rival.level_pass_count)
        .Int(rival.level_count)
        .Int(rival.name_id)
        .Int(rival.head_icon)
        .Int(rival.head_frame);
}

void Ranking::ReadRankStateInfo() {
    ReadFields(rules_.state_record, [this](RecordFields& fields) { StateFields(fields); });
    // The stored place counts as shown already, so a restart alone doesn't look like a climb.
    UpdateUserCurRankingDisplay();
}

void Ranking::SaveRankStateInfo(bool remove) {
    if (!is_initialized_) return;
    if (remove || IsRankNull())
        Delete(rules_.state_record);
    else
        StoreFields(rules_.state_record, [this](RecordFields& fields) { StateFields(fields); });
}

void Ranking::Delete(ERecordId record) {
    if (!Records().GetStringRecord(record).empty()) Records().DeleteRecordForKey(record);
}

void Ranking::ReadRankPlayersInfo() {
    if (!is_initialized_) return;
    if (IsRankNull()) return Delete(rules_.players_record);
    // Counts each row, also one that finds no opponent, since old rows are matched by position.
    int position = 0;
    RecordFields::ReadRows(Records().GetStringRecord(rules_.players_record),
                           [&](RecordFields& fields) { ReadRival(fields, position++); });
    // Comes after the rows, so that it sees which values they left open.
    for (RankPlayerInfo* rival : players_) rival->TakeMissingValuesFromRow();
}

void Ranking::ReadRival(RecordFields& fields, int) {
    // The id must be taken off first, as the other fields follow it. A row whose opponent isn't in
    // the list is dropped.
    if (RankPlayerInfo* rival = rank_player_info(fields.NextInt())) RivalFields(fields, *rival);
}

void Ranking::SaveRankPlayersInfo(bool force) {
    if (!is_initialized_) return;
    // Marked as pending before the wait is checked, so a save that is put off isn't lost: Tick or
    // CheckNeedSave makes up for it.
    save_pending_ = !IsRankNull();
    if (IsRankNull()) return Delete(rules_.players_record);
    if (!force && secs_until_save_ > 0) return;
    save_pending_ = false;
    secs_until_save_ = kSecsBetweenSaves;
    const Rivals rivals = Participants();
    if (rivals.empty()) return;

    Settings::Batch batch;
    // Both steps come before the rows are written: the first completes what goes into them, the
    // second may save the state that tells how to read them.
    DrawIdentities();
    BeforeSavingRivals();
    const auto write = [this](RecordFields& fields, RankPlayerInfo* rival) {
        RivalFields(fields.AddInt(rival->id()), *rival);
    };
    Records().SetStringRecord(rules_.players_record, RecordFields::WriteRows(rivals, write));
}

void Ranking::CheckNeedSave() {
    if (save_pending_) SaveRankPlayersInfo(true);
}
