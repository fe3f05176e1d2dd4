#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"

#include <algorithm>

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
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(CookingSkillPlayerList)

namespace {

constexpr int kLevelsBetweenPops = 10;
constexpr int kCoinSourceOfStart = 15;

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

void CookingSkillPlayerList::AddCompleteLevelCounts() {
    completed_level_count_ = completed_level_count_ % kLevelsBetweenPops + 1;
}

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
    for (int count : counts) {
        std::vector<int> candidates;
        for (const RankPlayerInfo* rival : players_)
            if (rival->rank_player()->group_type() == group) candidates.push_back(rival->id());
        for (; count > 0 && !candidates.empty(); --count) {
            chosen.push_back(candidates[Random::Get().Int(0, static_cast<int>(candidates.size()) - 1)]);
            std::erase(candidates, chosen.back());
        }
        ++group;
    }
    KeepOnly(chosen);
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
    rival.score_cap = rival.CalMaxGetScore();
}

// Lines carry their last place, which decides between equal scores.
Ranking::Standings CookingSkillPlayerList::RivalLines() const {
    Standings lines = IsRankNull() ? Standings() : TimedContest::RivalLines();
    for (RankingInfo& line : lines) {
        line.player_id = std::to_string(line.player->id());
        const auto before = std::ranges::find(ranking_infos_, line.player, &RankingInfo::player);
        if (before != ranking_infos_.end()) line.rank = before->rank;
    }
    return lines;
}

// --- Records

void CookingSkillPlayerList::StateFields(RecordFields& fields) {
    TimedContest::StateFields(fields);
    FlagFields(fields.Text(start_date_).Int(completed_level_count_));
}

void CookingSkillPlayerList::RivalFields(RecordFields& fields, RankPlayerInfo& rival) {
    PlayFields(fields, rival);
    fields.Int(rival.score_cap);
}

// --- Real players

void CookingSkillPlayerList::UpdateRunningRannkPlayers(int top_count, int window, int64_t below_score,
                                                       const std::function<void(bool)>& done) {
    NOT_BUILT("the platform's rank list");
    CheckUserRanking();
    if (done) done(false);
}

void CookingSkillPlayerList::UploadRankUserScore(int64_t score) { NOT_BUILT("the platform's rank list"); }
