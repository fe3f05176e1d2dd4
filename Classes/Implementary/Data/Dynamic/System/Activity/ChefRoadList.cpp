/*
 * Builds the steps of a chef road from the rewards in its event's table row, decides which of them
 * can be collected, and stores them with the grade and points shown last. Load builds the steps
 * before it reads the saved states, because a saved row finds its step by index. last_points_ and
 * last_grade_ stay behind the event until SynChefRoadData catches up, so GetClimb has to run
 * before it to find the gap. While the pass runs, the boxes wait for last_grade_, too.
 */
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

REGISTER_BUILT(ChefRoadList)

namespace {

const ActivityInfo* RunningPass() { return Events().GetProgressChefRoadActivity(-1); }

int GradeNow(const ActivityInfo& pass) { return pass.chef_road_grade(); }

// The points at which a grade begins.
int StartOf(const ActivityInfo& pass, int grade) {
    // With goals 10, 25 and 45 and a value(0) of 20, grade 3 starts at objective(1), which is 25,
    // and grade 4 at 45. Grade 6 of a pass with boxes starts at 45 + 2 * 20 = 85.
    const StaticActivity& row = *pass.static_activity();
    const int beyond = grade - row.objectives_size() - 1;
    if (beyond <= 0 || !pass.Is(ActivityType::kChefRoad3)) return row.objective(grade - 2);
    return row.objective_final() + beyond * row.value(0);
}

}  // namespace

ChefRoadList::ChefRoadList() : StoredList(RecordId::kChefRoad) {}

void ChefRoadList::Load() {
    ResetInfos();
    // Without a running pass, the first chef road row that has rewards gives the steps, so that
    // the saved states have somewhere to go.
    for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
        if (steps_.empty() && row->is(ActivityKinds::kChefRoads)) BuildSteps(*row);
    ReadChefRoadInfo();
}

void ChefRoadList::Forget() {
    steps_.clear();
    last_points_ = 0;
    last_grade_ = 1;
    box_claims_ = {};
}

// A pass may begin while ActivityList is still reading the events, and hasn't loaded this list yet.
void ChefRoadList::Reset() {
    if (!is_loaded()) Initialize();
    Forget();
    ResetInfos();
    SaveChefRoadInfo();
}

// Puts every step back into its first state; the shown grade and points and the box claims stay.
void ChefRoadList::ResetInfos() {
    steps_.clear();
    if (const ActivityInfo* pass = RunningPass()) BuildSteps(*pass->static_activity());
}

// The row lists its rewards track by track.
void ChefRoadList::BuildSteps(const StaticActivity& row) {
    const int tracks = row.is(ActivityType::kChefRoad3) ? 3 : 2;
    // 30 rewards on three tracks make 10 grades, so index 12 is grade 12 % 10 + 1 = 3 on track 1,
    // and starts locked. If there are fewer rewards than tracks, all are on the free track, and
    // the loop never divides by 0.
    const int count = row.reward_size(), grades = count < tracks ? count : count / tracks;
    for (int index = 0; index < count; ++index)
        steps_.push_back({.index = index,
                          .grade = index % grades + 1,
                          .reward_id = row.reward_id(index),
                          .track = index / grades,
                          .state = index < grades ? ChefRoadInfo::kUnlocked : ChefRoadInfo::kLocked});
}

// Leaves the states alone. A step beyond the end of the row keeps its old reward.
void ChefRoadList::ResetRewardInfos() {
    const ActivityInfo* pass = RunningPass();
    for (ChefRoadInfo& step : steps_)
        if (pass && step.index < pass->static_activity()->reward_size())
            step.reward_id = pass->static_activity()->reward_id(step.index);
}

// The first field tells the rows apart: below 0 come grade and points, a step's index brings its
// state and track, and the number of steps brings the box claims, but only if exactly three
// follow.
void ChefRoadList::ReadChefRoadInfo() {
    const auto read = [this](RecordFields& fields) {
        if (!fields.HasMore()) return;
        const int index = fields.NextInt();
        if (index < 0)
            fields.Int(last_grade_).Int(last_points_);
        else if (ChefRoadInfo* step = GetChefRoadInfo(index))
            fields.Enumerator(step->state).Int(step->track);
        else if (index == std::ssize(steps_) && fields.Left() == std::ssize(box_claims_))
            for (int& claim : box_claims_) fields.Int(claim);
    };
    RecordFields::ReadRows(Stored(), read, kRowsBySemicolon);
    last_grade_ = std::max(last_grade_, 1);
}

// Without steps, what was stored before stays. States are written as numbers, so the order of
// EState is part of the saved data.
void ChefRoadList::SaveChefRoadInfo() {
    if (steps_.empty()) return;
    Utils::Rows<int> rows{{-1, last_grade_, last_points_}};
    for (const ChefRoadInfo& step : steps_) rows.push_back({step.index, step.state, step.track});
    rows.push_back({static_cast<int>(steps_.size()), box_claims_[0], box_claims_[1], box_claims_[2]});
    Store(Utils::ToStringFromInt2dArray(rows, "[", "]", ";"));
}

// --- Grades

bool ChefRoadList::HasBoxes(const ActivityInfo* pass) { return pass && pass->Is(ActivityType::kChefRoad3); }

// The reverse of StartOf: with goals 10, 25 and 45 and a value(0) of 20, 90 points reach grade 4
// by the goals, and (90 - 45) / 20 = 2 more beyond them, so grade 6.
int ChefRoadList::getGrade(const ActivityInfo* pass, int points) {
    if (!pass) return 1;
    const StaticActivity& row = *pass->static_activity();
    const int grade = row.objective_index(points) + 2, beyond = points - row.objective_final();
    return HasBoxes(pass) && beyond > 0 && row.value(0) != 0 ? grade + beyond / row.value(0) : grade;
}

// With goals 10, 25 and 45, the first three grades take 10, 15 and 20 points. From grade 4 on,
// each takes value(0), or 0 in a pass without boxes.
int ChefRoadList::getGradeStageExt(const ActivityInfo* pass, int grade) {
    if (!pass) return 0;
    const StaticActivity& row = *pass->static_activity();
    if (grade <= 1) return row.objective(0);
    if (grade > row.objectives_size()) return HasBoxes(pass) ? row.value(0) : 0;
    return row.objective(grade - 1) - row.objective(grade - 2);
}

int ChefRoadList::getCurExp(const ActivityInfo* pass) {
    if (!pass || (!HasBoxes(pass) && pass->progress() >= pass->GetLastObjective())) return 0;
    return pass->progress() - StartOf(*pass, getGrade(pass, pass->progress()));
}

int ChefRoadList::getLastExp(const ActivityInfo* pass) const {
    return pass ? last_points_ - StartOf(*pass, last_grade_) : 0;
}

// `pass` must not be null. From grade 2 with 4 of 15 points up to grade 4, the stages are {2, 4,
// 15, 15}, {3, 0, 20, 20} and {4, 0, points now, full}. Within one grade there is a single stage,
// from the old points to the new.
std::vector<ChefRoadStage> ChefRoadList::GetClimb(const ActivityInfo* pass) const {
    std::vector<ChefRoadStage> stages;
    const int now = std::max(GradeNow(*pass), last_grade_);
    int from = getLastExp(pass);
    for (int grade = last_grade_; grade < now; ++grade, from = 0) {
        const int full = getGradeStageExt(pass, grade);
        stages.push_back({grade, from, full, full});
    }
    stages.push_back({now, from, getCurExp(pass), getGradeStageExt(pass, now)});
    return stages;
}

void ChefRoadList::SynChefRoadData(const ActivityInfo* pass) {
    if (!pass) return;
    last_points_ = pass->progress();
    last_grade_ = std::max(GradeNow(*pass), 1);
    SaveChefRoadInfo();
}

// --- Steps

ChefRoadInfo* ChefRoadList::GetChefRoadInfo(int index) {
    return index >= 0 && index < std::ssize(steps_) ? &steps_[index] : nullptr;
}

bool ChefRoadList::HasPurchasedGift(const ActivityInfo* pass, int gift_index) {
    const GiftInfo* gift = pass ? Gifts().gift(pass->static_activity()->gift_id(gift_index)) : nullptr;
    const PurchaseInfo* purchase = gift ? gift->GetGiftPurchase() : nullptr;
    return purchase && gift->HasPurchasedGift(purchase->static_purchase()->id());
}

// Track 1 needs the event's gift 0, track 2 its gift 1. The free track is open even without a
// pass.
bool ChefRoadList::IsTrackOpen(const ActivityInfo* pass, int track) {
    const int last = HasBoxes(pass) ? ChefRoadInfo::kSecondPaid : ChefRoadInfo::kPaid;
    return track == ChefRoadInfo::kFree || (track <= last && HasPurchasedGift(pass, track - 1));
}

// Looks at purchases only, not at grades, and doesn't save.
void ChefRoadList::RefreshChefRoadInfoVipState(const ActivityInfo* pass) {
    for (ChefRoadInfo& step : steps_)
        if (pass && step.IsLock() && IsTrackOpen(pass, step.track)) step.state = ChefRoadInfo::kUnlocked;
}

// On purpose, even collected steps are locked again if their track isn't bought.
bool ChefRoadList::RefreshChefRoadInfo(const ActivityInfo* pass) {
    if (!pass) return false;
    bool changed = false;
    for (ChefRoadInfo& step : steps_) {
        const bool is_open = IsTrackOpen(pass, step.track),
                   was_reached = step.state >= ChefRoadInfo::kCollectable;
        // Skips what already fits. That leaves open steps whose grade has been reached, and steps
        // once collectable on a track that is closed now.
        if (is_open == was_reached || (is_open && step.grade > GradeNow(*pass))) continue;
        step.state = is_open ? ChefRoadInfo::kCollectable : ChefRoadInfo::kLocked;
        changed = true;
    }
    if (changed) SaveChefRoadInfo();
    return changed;
}

int ChefRoadList::GetRewardNums(bool collectable) const {
    const ActivityInfo* pass = RunningPass();
    return static_cast<int>(std::ranges::count_if(steps_, [&](const ChefRoadInfo& step) {
        if (!pass || step.grade > GradeNow(*pass) || step.reward_id < 1) return false;
        // Doesn't ask IsCanGetReward: the steps of a grade reached in the last level, or of a pass whose
        // payment came late, become collectable only when the road is shown.
        return collectable ? !step.IsRewardOver() && IsTrackOpen(pass, step.track)
                           : step.IsLock() && step.track != ChefRoadInfo::kFree;
    }));
}

// Steps without a reward don't hold this up, and a road without steps counts as done.
bool ChefRoadList::IsGetAllReward() const {
    return std::ranges::all_of(
        steps_, [](const ChefRoadInfo& step) { return step.IsRewardOver() || step.reward_id <= 0; });
}

// --- Boxes

int ChefRoadList::NextClaimableBox(const ActivityInfo* pass, int cap) const {
    if (!HasBoxes(pass)) return -1;
    // After the pass's end, the grades that the road hasn't shown yet count, too.
    const int reached = pass->IsTimeOut() ? GradeNow(*pass) : last_grade_;
    const int limit = cap >= 0 ? std::min(cap, reached) : reached;
    // Grade n + 1 begins at the last of n goals, so the first box belongs to grade n + 2, one full
    // span later.
    if (limit < pass->GetObjectiveSize() + 2) return -1;
    int next = -1;
    // Finds the open track that is furthest behind, and the lower one on a tie: with limit 7 and
    // claims 6, 5 and 5, track 1.
    for (int track = 0; track < std::ssize(box_claims_); ++track)
        if (IsTrackOpen(pass, track) && box_claims_[track] < (next < 0 ? limit : box_claims_[next]))
            next = track;
    return next;
}

bool ChefRoadList::ClaimNextBox(const ActivityInfo* pass, int cap) {
    const int track = NextClaimableBox(pass, cap);
    if (track < 0) return false;
    // The first claim on a track jumps from 0 to the first grade with a box, 5 for three goals;
    // later claims add 1.
    box_claims_[track] = std::max(box_claims_[track] + 1, pass->GetObjectiveSize() + 2);
    return true;
}

// --- Badges for sale

GiftInfo* ChefRoadList::GetBadgeGift(const ActivityInfo* pass) {
    return pass ? pass->GetTypeGift(StaticGift::kChefRoadGift) : nullptr;
}

bool ChefRoadList::IsShowBadgeGift(const ActivityInfo* pass) {
    return Channel().IsChinaChannel() && GetBadgeGift(pass);
}
