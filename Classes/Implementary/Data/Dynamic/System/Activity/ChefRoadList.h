// The season pass, or chef road. Its event has the points and the grade. This list has its rewards, on a free
// and one or two paid tracks, and the boxes for each grade beyond the last goal, which only passes of the
// kind kChefRoad3 have.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadInfo.h"

class ActivityInfo;
class FunctionPropInfo;
class GiftInfo;
class RewardInfo;
class StaticActivity;
class StaticRes;

// One grade's share of the points earned since the view showed the road last: "4/10" to "10/10".
struct ChefRoadStage {
    int grade, from, to, full;

    bool operator==(const ChefRoadStage&) const = default;
};

class ChefRoadList : public StoredList {
public:
    enum ERewardKind { kNothing, kCoins, kGems, kProps, kRole, kCloth, kHead, kHeadFrame };

    ChefRoadList();
    void Reset();             // for a new pass
    void ResetInfos();        // builds the steps again, from the pass that runs
    void ResetRewardInfos();  // reads the steps' rewards again, after the table has changed
    void ReadChefRoadInfo();
    void SaveChefRoadInfo();

    // --- Grades, from 1, and the points within them
    static int getGrade(const ActivityInfo* pass, int points);
    static int getGradeStageExt(const ActivityInfo* pass, int grade);  // how many points this grade takes
    static int getCurExp(const ActivityInfo* pass);
    // The grade and points that the pass's view showed last, and from which its animation starts.
    int last_grade() const { return last_grade_; }
    int getLastExp(const ActivityInfo* pass) const;
    std::vector<ChefRoadStage> GetClimb(const ActivityInfo* pass) const;  // from last_grade() up to now
    void SynChefRoadData(const ActivityInfo* pass);

    // --- Steps
    const std::vector<ChefRoadInfo>& steps() const { return steps_; }
    ChefRoadInfo* GetChefRoadInfo(int index);
    static bool HasPurchasedGift(const ActivityInfo* pass, int gift_index);
    void RefreshChefRoadInfoVipState(const ActivityInfo* pass);
    bool RefreshChefRoadInfo(const ActivityInfo* pass);  // true: some steps have changed, and are saved
    // Counts rewards of the grades reached: if `collectable`, those to collect, else those that a purchase
    // would open.
    int GetRewardNums(bool collectable) const;
    bool IsGetAllReward() const;

    // --- What a step holds; null or 0 without a reward
    RewardInfo* getRewardInfo(int index) const;
    FunctionPropInfo* getPropInfo(int index) const;
    ERewardKind getRewordType(int index) const;
    int getRewordNums(int index) const;
    const StaticRes* getRewordIcon(int index) const;
    static int GetRewwardNumByRewardId(int reward_id);
    // The grade that gives this item; -1: none.
    int getHeadFrameGrade(int id) const { return GradeOf({kHeadFrame}, id); }
    int getHeadGrade(int id) const { return GradeOf({kHead}, id); }
    int getRoleGrade(int id) const { return GradeOf({kRole, kCloth}, id); }
    // Minutes without their unit; empty if `prop` isn't of the kind that the function's name says.
    static std::string GetAttachKeepTimeStr(const FunctionPropInfo* prop, int count);
    static std::string GetEnergyTimeStr(const FunctionPropInfo* prop, int count);

    // --- Boxes, up to the last grade shown or a lower `cap`. The caller pays the box, and saves the list.
    int NextClaimableBox(const ActivityInfo* pass, int cap = -1) const;  // its track; -1: none
    bool ClaimNextBox(const ActivityInfo* pass, int cap = -1);
    static std::vector<int> GetBoxRewards(const ActivityInfo* pass, int track);
    static int SelectBoxReward(const ActivityInfo* pass, int track);  // -1: none

    static GiftInfo* GetBadgeGift(const ActivityInfo* pass);
    static bool IsShowBadgeGift(const ActivityInfo* pass);

private:
    void Load() override;
    void Forget() override;
    void BuildSteps(const StaticActivity& row);
    static bool HasBoxes(const ActivityInfo* pass);
    static bool IsTrackOpen(const ActivityInfo* pass, int track);
    int GradeOf(std::initializer_list<ERewardKind> kinds, int object_id) const;

    std::vector<ChefRoadInfo> steps_;
    int last_points_ = 0, last_grade_ = 1;
    std::array<int, 3> box_claims_{};  // the grade of the last box taken on each track
};
