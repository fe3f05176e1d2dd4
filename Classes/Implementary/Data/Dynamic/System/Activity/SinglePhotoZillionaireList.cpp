/*
 * Runs the dice board: takes the cells from a party's row, draws loaded throws and moves the token
 * around the ring. GetSeZiValue() is the centre: it draws a face from the bag of the phase, turns
 * it into a distance, moves the token and saves. Bags, phase and position are shared by these
 * steps and make up the record, while the cells come from the static table. Initialize() has to
 * run before a save has any effect.
 */
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(SinglePhotoZillionaireList)

namespace {

using Board = SinglePhotoZillionaireList;

// On purpose, the three sets of bags differ a little.
constexpr Board::Bags kFirstBags = {{{3, 3, 1, 2, 1, 0}, {3, 3, 1, 1, 1, 1}, {3, 3, 2, 0, 1, 1}}};
// The numbers follow the order of kFaces, and each bag holds ten throws: here the first bag has
// face 1 three times, face 3 four times, 1001 once and 1002 twice.
constexpr Board::Bags kResetBags = {{{3, 4, 1, 2, 0, 0}, {3, 3, 1, 1, 1, 1}, {3, 3, 2, 0, 1, 1}}};
constexpr Board::Bags kRefilledBags = {{{3, 4, 1, 2, 0, 0}, {3, 3, 2, 1, 1, 0}, {3, 3, 2, 0, 1, 1}}};

constexpr int kFaceCount = Board::kFaces.size(), kGiftFace = kFaceCount - 1;
constexpr int kHeadRow = -1;  // the number of the record's first row; the other rows are bags, from 1

FunctionPropInfo* Dice() {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kDice);
}

}  // namespace

void SinglePhotoZillionaireList::Initialize() {
    Clear();
    // The first dice party row that yields cells is taken.
    for (const auto& [id, row] : StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl())
        if (row->is(ActivityType::kDiceParty) && cells_.empty()) TakeCells(row);
    ReadZillionaireInfo();
    // Set last, as it unlocks SaveZillionaireInfo(): a save before the record was read would
    // overwrite it with the first bags.
    is_initialized_ = true;
}

void SinglePhotoZillionaireList::Clear() {
    cells_.clear();
    Begin(kFirstBags);
    is_initialized_ = false;
}

void SinglePhotoZillionaireList::Begin(const Bags& bags) {
    bags_ = bags;
    phase_ = 1;
    // From -1, a throw of 1 leads to cell 0.
    position_ = previous_position_ = -1;
    board_flag = true;
}

void SinglePhotoZillionaireList::TakeCells(const StaticActivity* row) {
    // The cells are built anew, so gift marks set by the menu are lost and pointers from
    // GetZillionaireInfo() become invalid.
    cells_.clear();
    for (int index = 0; index < row->reward_size(); ++index) cells_.emplace_back(row, index);
}

void SinglePhotoZillionaireList::ResetZillionaireInfo(const ActivityInfo* party) {
    // Token, phase and bags stay as they are; Reset() is what starts them afresh.
    TakeCells(party->static_activity());
}

void SinglePhotoZillionaireList::Reset() {
    Settings::Batch batch;
    Begin(kResetBags);
    SaveZillionaireInfo();
    PlayerLists::GetSinglePlayerList()->SaveRankStateInfo(true);
    if (Dice()) Dice()->ClearProp();
}

// --- The record

void SinglePhotoZillionaireList::RowFields(RecordFields& fields, int row) {
    if (row < 0) fields.Int(phase_).Int(position_);
    // Rows 1 to 3 map to bags 0 to 2. Any other number is ignored, so a damaged record cannot
    // write outside the bags.
    if (row < 1 || row > static_cast<int>(bags_.size())) return;
    for (int& throws : bags_[row - 1]) fields.Int(throws);
}

void SinglePhotoZillionaireList::SaveZillionaireInfo() {
    if (!is_initialized_) return;
    // The row's number is written in front of its fields, and the reader takes it first to know
    // which fields follow.
    const auto write = [this](RecordFields& fields, int row) { RowFields(fields.AddInt(row), row); };
    Records().SetStringRecord(RecordId::kZillionaire, RecordFields::WriteRows(std::array{kHeadRow, 1, 2, 3},
                                                                              write, kRowsBySemicolon));
}

void SinglePhotoZillionaireList::ReadZillionaireInfo() {
    const auto read = [this](RecordFields& fields) { RowFields(fields, fields.NextInt()); };
    if (!RecordFields::ReadRows(Records().GetStringRecord(RecordId::kZillionaire), read, kRowsBySemicolon))
        return;
    // The position is an index into the ring, so a stored value outside -1 to 29 is pulled to the
    // nearer end.
    position_ = std::clamp(position_, -1, kCells - 1);

    // Early versions kept the dice on the event.
    ActivityInfo* party = Events().GetProgressActivity(ActivityType::kDiceParty);
    if (!party || party->unclaimed_dice() <= 0 || !Dice()) return;
    Settings::Batch batch;
    Dice()->AddProp(party->unclaimed_dice());
    party->ClaimDice();
}

// --- Throws

SinglePhotoZillionaireList::Bag& SinglePhotoZillionaireList::CurBag() {
    // Phase 1 draws from bag 0, phases 2 and 3 from bag 1, and phase 4 and later from bag 2.
    return bags_[phase_ <= 1 ? 0 : phase_ <= 3 ? 1 : 2];
}

void SinglePhotoZillionaireList::ResetSeDistribute() {
    // All three bags are refilled, not just the empty one. Phase 3 thus finds bag 1 full again
    // after phase 2 has used it up.
    bags_ = kRefilledBags;
    ++phase_;
}

int SinglePhotoZillionaireList::GetSeZiValue() {
    if (cells_.empty()) return 0;
    // At least one face must have a throw left, or the search below would never end.
    if (std::ranges::max(CurBag()) < 1) ResetSeDistribute();
    // The search never begins at the gift face, which thus comes late.
    int face = Random::Get().Int(0, kGiftFace - 1);
    while (CurBag()[face] < 1) face = (face + 1) % kFaceCount;
    // The throw is charged before the distance is known; GetNextStep() hands it back if a gift
    // takes its place.
    --CurBag()[face];

    const int steps = GetNextStep(face);
    // In free play the token moves one cell at a time, though the bag is still charged.
    UpdateStep(User().is_economy_free_ ? 1 : steps);
    SaveZillionaireInfo();
    return User().is_economy_free_ ? 1 : steps;
}

int SinglePhotoZillionaireList::GetNextStep(int face) {
    Bag& bag = CurBag();
    // Looks no further than six cells ahead, the highest number that a die can show.
    for (int steps = 1; steps <= kFaceCount; ++steps) {
        // Wraps by the number of cells, while UpdateStep() wraps by kCells. A party needs exactly
        // kCells rewards for the cell found here to be the one reached.
        const SinglePhotoZillionaireInfo& cell = cells_[(position_ + steps) % cells_.size()];
        // From phase 2 on, a gift cell that comes before the wanted one wins if the bag still has
        // a gift throw. Say face 3 was drawn and lies four cells ahead, with a gift two ahead: the
        // result is 2, face 3 gets its throw back and the gift throw is spent.
        if (phase_ > 1 && bag[kGiftFace] > 0 && cell.IsGiftReward()) {
            ++bag[face];
            --bag[kGiftFace];
            return steps;
        }
        if (cell.value() == kFaces[face]) return steps;
    }
    // No cell of that value is within reach, so the token moves by one; the throw stays spent.
    return 1;
}

void SinglePhotoZillionaireList::UpdateStep(int steps) {
    previous_position_ = position_;
    // From cell 28, three steps lead to 31 % 30 = cell 1.
    position_ = (position_ + steps) % kCells;
}

// --- Cells

SinglePhotoZillionaireInfo* SinglePhotoZillionaireList::GetZillionaireInfo(int index) {
    return HasCell(index) ? &cells_[index] : nullptr;
}

RewardInfo* SinglePhotoZillionaireList::GetRewardInfo(int index) const {
    return HasCell(index) ? cells_[index].getRewardInfo() : nullptr;
}

FunctionPropInfo* SinglePhotoZillionaireList::GetPropInfo(int index) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardProp(0, false) : nullptr;
}

SinglePhotoZillionaireList::ERewardKind SinglePhotoZillionaireList::GetRewordType(int index) const {
    const RewardInfo* reward = GetRewardInfo(index);
    if (!reward) return kNothing;
    // A reward with several parts counts as the first that matches: coins, then gems, then props.
    if (reward->GetRewardCoin() > 0) return kCoins;
    if (reward->GetRewardGem() > 0) return kGems;
    return reward->GetRewardPropsSize(false) > 0 ? kProps : kNothing;
}

int SinglePhotoZillionaireList::GetRewordNums(int index) const {
    const RewardInfo* reward = GetRewardInfo(index);
    const ERewardKind kind = GetRewordType(index);
    // A missing reward is kNothing too, so the pointer is not null below.
    if (kind == kNothing) return 0;
    return kind == kCoins  ? reward->GetRewardCoin()
           : kind == kGems ? reward->GetRewardGem()
                           : reward->GetRewardPropNum(0, false);
}

// --- Reports

void SinglePhotoZillionaireList::HandleFeaturActivityDiceGet(int chapter, int level, int source, int count) {
    Growth().Report(FeatureId::kDiceGot, {{ParamId::kChapter, chapter},
                                          {ParamId::kLevel, level},
                                          {ParamId::kDiceSource, source},
                                          {ParamId::kCount, count}});
}

// The throw itself sends no report; whoever handles it has to call this.
void SinglePhotoZillionaireList::HandleFeaturActivityDiceConsume(int steps, int reward) {
    Growth().Report(FeatureId::kDiceUsed, {{ParamId::kCellsMoved, steps}, {ParamId::kBoardReward, reward}});
}
