#include "Implementary/Data/Dynamic/System/Activity/MagicRun.h"

#include <algorithm>
#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Function/MagicalBoxTbl.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

namespace {

const MagicalBox* RowOf(int round) { return MagicalBoxTbl::SharedMagicalBoxTbl()->magical_reward(round); }

std::vector<int> Shuffled(int round) {
    const MagicalBox* row = RowOf(round);
    if (!row) return {};
    std::vector<int> rewards(row->reward_ids().begin(), row->reward_ids().end());
    for (size_t left = rewards.size(); left > 1; --left)
        std::swap(rewards[left - 1],
                  rewards[static_cast<size_t>(Random::Get().Int(0, static_cast<int>(left) - 1))]);
    return rewards;
}

// Puts the rewards into the boxes in order, but skips the box `clown`.
MagicRun::Boxes Spread(const std::vector<int>& rewards, int clown) {
    MagicRun::Boxes boxes{};
    int next = 0;
    for (int box = 0; box < MagicRun::kBoxes; ++box)
        if (box != clown) boxes[static_cast<size_t>(box)] = EntryOr0(rewards, next++);
    return boxes;
}

}  // namespace

MagicRun::MagicRun(ActivityInfo* event) : event_(event) {}
MagicRun::~MagicRun() = default;

int MagicRun::round() const { return event_->custom_data2_; }
bool MagicRun::IsWon() const { return event_->reward_got_count_ > 0; }
int MagicRun::clown_box() const { return event_->day_pop_count; }
bool MagicRun::PlaysOn() const { return event_->is_continue_; }
const std::vector<int>& MagicRun::prizes() const { return event_->custom_list2; }
bool MagicRun::IsJoinFree() const { return event_->time_stamp == 0; }
bool MagicRun::IsPlayingOnFree() const { return event_->custom_data_ == 0; }

int MagicRun::JoinGems() { return Constants().constant_value(ConstantId::kMagicBoxJoinGems); }
int MagicRun::PlayOnGems() const {
    const MagicalBox* row = RowOf(round());
    return row ? row->punishment() : 0;
}

int MagicRun::GrandPrize() {
    const MagicalBox* row = RowOf(kRounds + 1);
    return row ? EntryOr0(row->reward_ids(), 0) : 0;
}

std::vector<int> MagicRun::AllPrizes() const {
    std::vector<int> all = prizes();
    if (IsWon()) all.push_back(GrandPrize());
    return all;
}

// --- Its course

void MagicRun::Join(bool for_free) {
    End();
    if (for_free) event_->time_stamp = Clock::Get().Seconds();
    event_->custom_data2_ = 1;
    ActivityInfo::Save();
}

void MagicRun::PlayOn(bool for_free) {
    if (for_free) event_->custom_data_ = 1;
    event_->is_continue_ = true;
    ActivityInfo::Save();
}

int MagicRun::ClownChance() {
    const MagicalBox* row = RowOf(round());
    if (!row || row->clown_rate() >= 0) return row ? row->clown_rate() : 0;
    if (rises_from_ == 0) rises_from_ = MagicalBoxTbl::SharedMagicalBoxTbl()->getBeginAddRateIndex();
    IntList base_and_step;
    Constants().constant_value_vector(ConstantId::kMagicBoxClownRate, base_and_step);
    return round() < rises_from_
               ? row->clown_rate()
               : EntryOr0(base_and_step, 0) + EntryOr0(base_and_step, 1) * (round() - rises_from_);
}

MagicRun::Boxes MagicRun::Draw(int box) {
    const std::vector<int> rewards = Shuffled(round());
    chance_ = ClownChance();
    if (rewards.size() >= kBoxes) return Spread(rewards, kNone);
    if (Random::Get().Int(0, 100) >= chance_) {
        const int other = Random::Get().Int(0, kBoxes - 2);
        return Spread(rewards, other < box ? other : other + 1);
    }
    rises_from_ = round() + 1;
    event_->day_pop_count = box;
    ActivityInfo::Save();
    return Spread(rewards, box);
}

MagicRun::Boxes MagicRun::DrawBesideClown() const { return Spread(Shuffled(round()), clown_box()); }

void MagicRun::Win(int reward) {
    if (reward > 0) event_->custom_list2.push_back(reward);
    event_->reward_got_count_ = round() >= kRounds ? 1 : 0;
    event_->custom_data2_ = std::min(round() + 1, kRounds);
    event_->custom_data4_ = chance_;
    event_->day_pop_count = kNone;
    event_->is_continue_ = false;
    ActivityInfo::Save();
}

void MagicRun::End() {
    const Settings::Batch together;
    event_->custom_data2_ = event_->custom_data4_ = event_->reward_got_count_ = 0;
    event_->day_pop_count = kNone;
    event_->is_continue_ = false;
    event_->custom_list2.clear();
    rises_from_ = 0;
    ActivityInfo::Save();
    // If the event's time is over, only the run has kept it alive.
    if (event_->IsTimeOut()) event_->EndLife(false);
}
