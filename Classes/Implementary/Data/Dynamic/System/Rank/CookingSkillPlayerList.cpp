/*
 * Runs a timed contest against a few simulated rivals drawn at random, or shows the standings of
 * real players fetched from a database. ChooseRivals draws the rivals and stores their ids,
 * Initialize narrows the players to those ids again, and RankDispose deletes them. For real
 * players, lines are collected in an Inbox on the host's thread and become standings when the list
 * is reported whole. If that fails, CheckUserRanking provides the simulated standings.
 */
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"

#include <algorithm>
#include <mutex>

#include "Core/Built.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(CookingSkillPlayerList)

namespace {

constexpr int kLevelsBetweenPops = 10;
constexpr int kCoinSourceOfStart = 15;

const char kRankingPath[] = "activity_rank";
constexpr int kListIsWhole = 1, kListFailed = 2;

// Lines of real players arrive on the host's thread, and wait here until their list is whole.
struct Inbox {
    struct Line {
        std::string id, name;
        int64_t score, index, total;
    };
    // The returned vector is built before the guard lets go, so no line can arrive in the middle
    // of the move.
    std::vector<Line> Take() {
        const std::lock_guard guard(lock);
        return std::move(lines);
    }

    std::mutex lock;
    std::vector<Line> lines;
    bool is_closed = false;  // only the main thread uses it
};

}  // namespace

CookingSkillPlayerList::CookingSkillPlayerList()
    : TimedContest({.kinds = ActivityType::kCookingSkill,
                    .players_record = RecordId::kCookingSkillPlayers,
                    .state_record = RecordId::kCookingSkillState,
                    .first_group = RivalGroup::kCookingSkill,
                    .last_group = RivalGroup::kSingleParty - 1,
                    .top_count = 1,
                    .shown = 4}) {}

void CookingSkillPlayerList::Initialize() {
    TimedContest::Initialize();
    std::vector<int> chosen;
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kCookingSkillIdentities),
                           [&](RecordFields& fields) { chosen.push_back(fields.NextInt()); });
    // Without stored ids all rivals stay; KeepOnly with an empty list would erase every one.
    if (!chosen.empty()) KeepOnly(chosen);
}

void CookingSkillPlayerList::Clear() {
    TimedContest::Clear();
    completed_level_count_ = 0;
}

int CookingSkillPlayerList::GetLifeLeftSecs() const {
    return ConstantValue(ConstantId::kCookingSkillHours) * ActivityCalendar::kHour;
}

int CookingSkillPlayerList::GetLevelAbilityScore() const {
    return ConstantValue(ConstantId::kCookingSkillLevelScore);
}

// A contest begins with an hour of free energy.
void CookingSkillPlayerList::OpenRankingSkill() {
    Settings::Batch batch;
    // Zeroed before Open, since the count is one of the state fields: whatever is stored while
    // opening already holds 0.
    completed_level_count_ = 0;
    if (!Open()) return;
    FunctionPropInfo* energy =
        PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kEnergy1Hour);
    if (!energy) return;
    int count = 1;
    energy->RewardProp(count, false, 0, -1, kCoinSourceOfStart, true);
    ActivityHud::RefreshEnergy();
}

void CookingSkillPlayerList::RankDispose() {
    Settings::Batch batch;
    completed_level_count_ = 0;
    TimedContest::RankDispose();
    Delete(RecordId::kCookingSkillIdentities);
}

// Runs from 1 to 10 and round again: 9 becomes 10, and 10 becomes 1. A pop-up that nobody asked
// for at 10 therefore lapses with the next level.
void CookingSkillPlayerList::AddCompleteLevelCounts() {
    completed_level_count_ = completed_level_count_ % kLevelsBetweenPops + 1;
}

// Asking uses the pop-up up: after a true answer the count is 0, and ten more levels are needed
// for the next one.
bool CookingSkillPlayerList::IsPopCookingSkillMenu() {
    if (completed_level_count_ < kLevelsBetweenPops) return false;
    completed_level_count_ = 0;
    return true;
}

// --- Opponents

void CookingSkillPlayerList::ChooseRivals() {
    IntList counts;
    Constants().constant_value_vector(ConstantId::kCookingSkillRivals, counts);
    std::vector<int> chosen;
    int group = RivalGroup::kCookingSkill;
    // The position of a count chooses its group, starting at kCookingSkill: counts 2 and 1 draw
    // two rivals from the first group and one from the next.
    for (int count : counts) {
        std::vector<int> candidates;
        for (const RankPlayerInfo* rival : players_)
            if (rival->rank_player()->group_type() == group) candidates.push_back(rival->id());
        // Stops early if a group has fewer candidates than its count; then all of them are taken.
        for (; count > 0 && !candidates.empty(); --count) {
            chosen.push_back(candidates[Random::Get().Int(0, static_cast<int>(candidates.size()) - 1)]);
            // Removed at once, so that no rival is drawn twice.
            std::erase(candidates, chosen.back());
        }
        ++group;
    }
    KeepOnly(chosen);
    // The draw is random, so its ids must be stored for Initialize to restore the same rivals.
    Records().SetStringRecord(
        RecordId::kCookingSkillIdentities,
        RecordFields::WriteRows(chosen, [](RecordFields& fields, int id) { fields.AddInt(id); }));
}

void CookingSkillPlayerList::KeepOnly(const std::vector<int>& ids) {
    std::erase_if(players_,
                  [&](const RankPlayerInfo* rival) { return !Utils::ExistVectorElement(ids, rival->id()); });
}

void CookingSkillPlayerList::Activate(RankPlayerInfo& rival) {
    TimedContest::Activate(rival);
    // Caps the rival at about what one online phase can earn. RivalFields keeps the cap with the
    // rival's other values.
    rival.score_cap = rival.CalMaxGetScore();
}

// Lines keep their place in the last standings, which decides between equal scores.
Ranking::Standings CookingSkillPlayerList::RivalLines() const {
    Standings lines = IsRankNull() ? Standings() : TimedContest::RivalLines();
    for (RankingInfo& line : lines) {
        line.player_id = std::to_string(line.player->id());
        const auto before = std::ranges::find(ranking_infos_, line.player, &RankingInfo::player);
        // A rival without a line in the last standings keeps the rank it came with.
        if (before != ranking_infos_.end()) line.rank = before->rank;
    }
    return lines;
}

// --- Records

void CookingSkillPlayerList::StateFields(RecordFields& fields) {
    TimedContest::StateFields(fields);
    // The order of the fields is the record's format; changing it would misread states already
    // stored.
    FlagFields(fields.Text(start_date_).Int(completed_level_count_));
}

void CookingSkillPlayerList::RivalFields(RecordFields& fields, RankPlayerInfo& rival) {
    PlayFields(fields, rival);
    fields.Int(rival.score_cap);
}

// --- Real players

void CookingSkillPlayerList::UpdateRunningRannkPlayers(int top_count, int window, int64_t below_score,
                                                       const std::function<void(bool)>& done) {
    // `done` is captured by copy because on_state may call this after the function has returned,
    // when the caller's reference could be gone.
    const auto fall_back = [this, done] {
        CheckUserRanking();
        if (done) done(false);
    };
    if (database.empty() || Channel().IsChinaChannel()) return fall_back();
    SetUserCurRanking(0);
    online_user_index_ = -1;
    // Shared by both callbacks, so it lives until the host has dropped the last of them.
    const auto inbox = std::make_shared<Inbox>();
    const auto on_line = [inbox](const std::string& id, const std::string& name, int64_t score, int64_t index,
                                 int64_t total) {
        const std::lock_guard guard(inbox->lock);
        inbox->lines.push_back({id, name, score, index, total});
        return true;
    };
    const auto on_state = [=, this](int state) {
        // Other states return before the exchange and leave the inbox open. The first final state
        // closes it, and a later one is ignored, so `done` isn't called twice.
        if ((state != kListIsWhole && state != kListFailed) || std::exchange(inbox->is_closed, true)) return;
        const std::vector<Inbox::Line> lines = inbox->Take();
        // A whole list without lines counts as a failure too.
        if (state == kListFailed || lines.empty()) return fall_back();
        ClearRankingInfos();
        for (const Inbox::Line& line : lines)
            PushRankingInfo(top_count, line.score, line.index, line.total, line.id, line.name);
        FilterRankingInfosForUser(top_count, window);
        PostRankingInfosComplete(top_count + window, below_score);
        if (done) done(true);
    };
    Platform().CheckRankList(database, kRankingPath, below_score, on_line, on_state,
                             GetActivityUserPhotoPath);
}

void CookingSkillPlayerList::UploadRankUserScore(int64_t score) {
    const UserInfo& user = User();
    // Without a database or a Firebase user id the score is silently not sent.
    if (!database.empty() && user.ExistFirebaseUserID())
        Platform().UploadUserRankScore(database, kRankingPath, user.firebase_user_id_,
                                       user.firebase_user_text2_, user.firebase_user_text3_, score);
}
