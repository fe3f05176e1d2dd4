// The dice board: a ring of cells, and the player's token on it.
//
// The die is loaded. A throw takes a face from the bag of the current phase, and shows the distance to the
// next cell of that face's value. An empty bag begins the next phase.
#pragma once

#include <array>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireInfo.h"

class ActivityInfo;
class FunctionPropInfo;
class RecordFields;

class SinglePhotoZillionaireList : public RuntimeList {
public:
    static constexpr int kCells = 30;
    static constexpr std::array<int, 6> kFaces = {1, 3, 1001, 1002, 17, 50};  // 50 leads to the next gift
    using Bag = std::array<int, kFaces.size()>;                               // throws left of each face
    using Bags = std::array<Bag, 3>;  // of the first phase, the next two, and all later ones

    void Initialize() override;
    void Clear() override;
    void ReadZillionaireInfo();
    void SaveZillionaireInfo();
    void ResetZillionaireInfo(const ActivityInfo* party);  // takes the party's cells
    void Reset();  // for a new life; the player's dice are taken away, too

    // --- Throws
    int GetSeZiValue();  // moves the token, and returns by how many cells
    int phase() const { return phase_; }
    int position() const { return position_; }  // -1: on the start field
    int previous_position() const { return previous_position_; }

    // --- Cells; null or 0 if there is no such cell
    SinglePhotoZillionaireInfo* GetZillionaireInfo(int index);
    RewardInfo* GetRewardInfo(int index) const;
    FunctionPropInfo* GetPropInfo(int index) const;
    enum ERewardKind { kNothing, kCoins, kGems, kProps };
    ERewardKind GetRewordType(int index) const;
    int GetRewordNums(int index) const;

    static void HandleFeaturActivityDiceGet(int chapter, int level, int source, int count);
    static void HandleFeaturActivityDiceConsume(int steps, int reward);

    bool board_flag = true;  // false from a won level on, until the party has counted it

private:
    void Begin(const Bags& bags);
    void RowFields(RecordFields& fields, int row);
    bool HasCell(int index) const { return index >= 0 && index < static_cast<int>(cells_.size()); }
    Bag& CurBag();
    void ResetSeDistribute();
    int GetNextStep(int face);
    void UpdateStep(int steps);
    void TakeCells(const StaticActivity* row);

    std::vector<SinglePhotoZillionaireInfo> cells_;
    Bags bags_ = {};
    int phase_ = 1, position_ = -1, previous_position_ = -1;
    bool is_initialized_ = false;
};
