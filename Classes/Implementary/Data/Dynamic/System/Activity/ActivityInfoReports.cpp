// Reports about an event to the growth engine.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

using namespace ActivityKinds;

namespace {

// The sources under which each kind's rewards are reported.
constexpr std::pair<EActivityType, GrowthParamIndexPackage> kSources[] = {
    {kPhotoParty, RewardSource::kPhotoParty}, {kPhotoResetParty, RewardSource::kNewPhotoParty},
    {kDiceParty, RewardSource::kDiceParty},   {kAdventureParty, RewardSource::kAdventure},
    {kTopService, RewardSource::kTopService}, {kColorfulParty, RewardSource::kColourfulParty},
    {kDinnerRush, RewardSource::kDinnerRush}, {kCleanPlate, RewardSource::kCleanPlate},
};

// The zeros stand for kinds that have neither a ranking nor a boat race.
struct Result {
    int place = 0, score = 0, first_score = 0, stage = 0;
};

// Rankings leave the stage at 0. In the boat race the stage is sent counting from 1.
Result ResultOf(const ActivityInfo& event) {
    if (event.Is(kRanks)) {
        const Ranking& ranking = *event.GetRanking();
        return {ranking.user_cur_ranking(), ranking.GetUserScore(), ranking.GetFirstUserScore()};
    }
    if (!event.Is(kMotorBoatRace)) return {};
    const RobotList& race = BoatRivals();
    const RobotInfo *own = race.FindMotorBoatRaceRobotByIdx(0),
                    *leader = race.FindTheFirstMotorBoatRaceRobot();
    // The robot at index 0 stands for the player only if it is marked is_myself. Otherwise the
    // report gives place 1 and score 0, though the leader's score is still filled in.
    const bool takes_part = own && own->is_myself;
    return {takes_part ? race.GetMotorBoatRaceRobotPlayerRank() : 1, takes_part ? own->score : 0,
            leader ? leader->score : 0, event.GetMotorBoatRaceCurStage() + 1};
}

// The values come as a copy, so the event's id can be added here for all reports without touching
// the caller's list.
void Report(const ActivityInfo& event, int feature, GrowthValues values) {
    values[ParamId::kActivity] = event.GetActivityID();
    Growth().Report(feature, values);
}

}  // namespace

// An index of 0 is sent as -1, and the gifts taken from sub-chapters are added afterwards. Index 3
// with one gift gives 4, but index 0 with two gifts gives 1.
int ActivityInfo::GetProgress2FeatureParamIndexValue() const {
    const int reached = GetCurProgressRunningIndex();
    return (reached == 0 ? -1 : reached) + GetBranchPartySubChapterGiftGotNum();
}

// The order of the checks matters: chef roads start at 1, so they must answer before the line that
// gives 0 for every other start.
int ActivityInfo::GetActivityProgress(bool is_start) const {
    if (Is(kChefRoads)) return is_start ? 1 : custom_data_;
    if (is_start) return 0;
    if (Is(kCommonRanks)) return GetRanking()->IsUserInRanking() ? 1 : 0;
    if (Is(kPondTreasure)) return progress_;
    if (Is(kMotorBoatRace)) return GetMotorBoatRaceCurStageProgress();
    // GetReward() reports before it raises reward_got_count_, so the reward now being taken is
    // added here: the third one is sent as 3 while the count is still 2.
    if (Is(kPlainGoods) && !IsGotFinalReward()) return reward_got_count_ + 1;
    return GetProgress2FeatureParamIndexValue();
}

// When the kind is not in kSources, the result is false and package stays as the caller left it.
bool ActivityInfo::GetGrowthParamIndexPackage(GrowthParamIndexPackage& package) const {
    for (const auto& [kind, sources] : kSources) {
        if (!Is(kind)) continue;
        package = sources;
        return true;
    }
    return false;
}

void ActivityInfo::HandleFeatureActivtyProgress(bool is_start, bool is_race_result) const {
    if (Is(kDriveIn)) return;
    int value = GetActivityProgress(is_start), attempt = life_count_, stage = 0;
    if (Is(kMotorBoatRace)) {
        // Gains and rewards during a boat race send nothing; just its start and its result do.
        if (!is_start && !is_race_result) return;
        stage = GetMotorBoatRaceCurStage() + 1;
        // The attempt is the one that has just been made or begun: after two failures on this
        // stage it is 3.
        attempt = GetMotorBoatRaceCurStageFailCount() + 1;
    } else if (Is(kLongCollects)) {
        stage = 1;
        if (!is_start) value = row_->objective_pre_index(progress_);
        // Without this, gains between two objectives would be reported again after the reward was
        // taken: with value 2 and two rewards taken, nothing is sent. Once the last objective is
        // fulfilled, the report goes out regardless.
        if (!is_start && reward_got_count_ >= value && !IsCurProgressFinalFulfil()) return;
    } else if (Is(kChefRoads)) {
        stage = attempt = 1;
    }
    ReportProgress(value, attempt, stage);
}

// A stage of 0 marks a kind that has no stages. For kinds without an attempt count of their own,
// the attempt is the event's life_count_.
void ActivityInfo::ReportProgress(int value, int attempt, int stage) const {
    Report(*this, FeatureId::kActivityProgress,
           {{ParamId::kActivityKind, GetActivityType()},
            {ParamId::kActivityStep, attempt},
            {ParamId::kActivityValue, value},
            {ParamId::kActivityStage, stage}});
}

// Place and scores are read from the ranking at the moment of the call, while group, level and
// stage are passed in. HandleRankTimeOut() reads those three after it has stopped the ranking.
void ActivityInfo::HandleFeatureActivtyRank(int group, int level, int stage) const {
    const Result result = ResultOf(*this);
    Report(*this, FeatureId::kActivityRank,
           {{ParamId::kRevenueLabel, GrowthSamples().RevenueLabel()},
            {ParamId::kRankGroup, group},
            {ParamId::kRankRoundsLeft, level},
            {ParamId::kRankStage, stage},
            {ParamId::kRanking, result.place},
            {ParamId::kScore, result.score},
            {ParamId::kFirstScore, result.first_score},
            {ParamId::kActivityStage, result.stage}});
}

// Computes the final places first, because RunOut() waits while a menu shows the event.
void ActivityInfo::HandleRankTimeOut(bool report) {
    // The ranking is stopped even when no report is wanted.
    RankStop();
    if (report)
        HandleFeatureActivtyRank(GetCurRankGroupID(), GetCurRankLevel(custom_data_), GetCurRankStage());
}

// Must be sent before GiveUpProgress(), as RecoverFromKill() does, since progress_ still has to
// hold what the player is about to lose.
void ActivityInfo::HandleFeatureActivtyKillingProcess() const {
    Report(*this, FeatureId::kKillingProgress,
           {{ParamId::kChapter, extra_data1},
            {ParamId::kLevel, extra_data2},
            {ParamId::kGrade, extra_data3},
            {ParamId::kActivityValue, progress_}});
}

// --- Chef roads

void ActivityInfo::HandleFeatureActivtyChefRoadUpGrade() const {
    // The pass is looked up for the grade after the last one in the chef road list, while the
    // value sent below comes from the event's own custom_data_. Both are one ahead of what is
    // stored.
    const int next_grade = ChefRoad().last_grade() + 1;
    Report(*this, FeatureId::kChefRoadUpgrade,
           {{ParamId::kActivityValue, custom_data_ + 1},
            {ParamId::kChefRoadUpgrade, GetActivityVipGot()},
            {ParamId::kChefRoadPass, ChefRoadList::getGradeStageExt(this, next_grade)}});
}

void ActivityInfo::HandleFeatureChefRoadActivtyGoldCoupon(int value) const {
    Report(*this, FeatureId::kChefRoadGoldCoupon, {{ParamId::kGoldCoupon, value}});
}

void ActivityInfo::HandleFeatureActivtyChefRoadGemUpGradePop(int value) const {
    Report(*this, FeatureId::kChefRoadGemUpgradePop, {{ParamId::kActivityValue, value}});
}

void ActivityInfo::HandleFeatureActivtyChefRoadGemUpGradeSuccess(int value) const {
    Report(*this, FeatureId::kChefRoadGemUpgrade, {{ParamId::kActivityValue, value}, {ParamId::kChoice, 0}});
}
