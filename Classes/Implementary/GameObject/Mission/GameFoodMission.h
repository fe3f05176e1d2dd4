// One guest's order: its dishes, the board that shows them, the guest's patience, and the way from the queue
// to the door. FoodMissionCollection owns the orders, and uses each again once it is back in Ready.
//
// Its node, a copy of the view's template, lives from MissionActive until the guest has gone. Every delay is
// an action on that node or below it, so Pause holds them all.
#pragma once

#include "Implementary/GameObject/GameAniEventObject.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Mission/MissionFoods.h"

class GameGuest;
class Progress;

enum EPlannedMissionType { kPlannedNone, kPlannedCake, kPlannedAuto };  // the booster that is on its way
enum EGameFoodMissionPlannedFoodType { kPlanRandomFood, kPlanDearestFood, kPlanCheapestFood };

class GameFoodMission final : public GameAniEventObject, public MissionFoods {
public:
    static Ref<GameFoodMission> Create() { return Make<GameFoodMission>(); }

    // --- Life (GameFoodMission.cpp). Running ends in Complete or TimeOut; both lead to ComeOut.
    void MissionReady();
    void MissionActive();            // takes a position, a guest and a board, all still hidden
    float MissionComeIn(bool walk);  // returns the seconds that the walk takes
    void UpdateMissionComeIn();      // goes on walking, at the current speed
    void MissionRun();
    bool Tick(float dt);
    void MissionTimeOut();
    void MissionComeOut(bool quiet);
    void Reset();  // gives its guest and its board back
    void DestroyMission() { Reset(); }
    void Clear() override;
    void Pause() { SetPaused(true); }
    void Resume() { SetPaused(false); }
    bool CheckNewFoodTutor();
    // The returned callback does nothing once this guest has gone: the object serves others later.
    Callback WhileHere(Callback run);

    bool is_mission_state_ready() const { return state_ == State::Ready; }
    bool is_mission_state_active() const { return state_ == State::Active; }
    bool is_mission_state_comein() const { return state_ == State::ComeIn; }
    bool is_mission_state_running() const { return state_ == State::Running; }
    bool is_mission_state_complete() const { return state_ == State::Complete; }
    bool is_mission_state_timeout() const { return state_ == State::TimeOut; }
    bool is_mission_state_comeout() const { return state_ == State::ComeOut; }
    bool IsFree() const { return is_mission_state_ready(); }
    bool IsInactiveMission() const { return IsFree() && !IsHoldMissionPos(); }
    bool IsMissionComing() const { return is_mission_state_active() || is_mission_state_comein(); }
    bool IsMissionLeave() const { return state_ >= State::Complete; }
    bool IsBusy() const {
        return is_mission_state_complete() || is_mission_state_timeout() || IsMissiongBingoNow();
    }
    EFoodMissionPosType pos_type() const { return pos_type_; }
    bool IsHoldMissionPos() const { return pos_type_ != kNoMissionPos; }
    GameGuest* guest() const;
    Node* guest_node() const;  // the panel on which the guest stands

    // --- The walk, in the space of the panels' parents
    Vec2 GetMissionInnerPos() const { return initial_pos(); }
    Vec2 GetMissionConmeInPos() const { return GetMissionInnerPos() - WayIn(); }
    Vec2 GetMissionComeOutPos() const { return LevelStage::Current().MissionExit(is_left_side_); }
    Vec2 GetGuestInnerPos() const;
    Vec2 GetGuestComeInPos() const { return GetGuestInnerPos() - WayIn(); }
    float GetMissionComeInDuration() const;  // seconds still to walk
    float GetMissionExitDur() const;

    // --- Patience, in seconds
    float mission_time() const { return mission_time_; }
    void SetMissionTime(float secs);
    float GetLeftTime() const;                   // how long the guest has waited
    float GetTimePercent(float less = 0) const;  // 0 to 100
    bool IsTimeOut() const { return mission_time_ <= 0; }
    bool IsTimeFull() const;
    bool IsTimeLow() const;
    bool IsFeeTimeOut() const;
    bool IsTimerChanging() const;  // the bar fills, and the patience stands still meanwhile
    // The Recover functions return how long the bar takes to fill. `on_full` also runs when another refill
    // takes over.
    float RecoverMissionTime(float secs);
    float RecoverMissionFullTime(Callback on_full = {});

    // --- Serving and paying (GameFoodMissionServing.cpp)
    // BingoFood and BingoMiniFood return the place that takes the dish, or -1.
    int BingoFood(GameMakingFood* slot, int food_id, const OnFoodServed& begin, const OnFoodServed& complete);
    int BingoMiniFood(Widget* dish, int food_id, const OnFoodServed& begin, const OnFoodServed& complete,
                      float delay);
    void BingoMissionFood(int index, const OnFoodServed& begin, const OnFoodServed& complete);
    void MissionComplete();
    void CollectNow();  // collects a completed order's payment, if that still flies
    int GetMissionTurnover() const;
    int GetMissionFee(int turnover = -1, int percent = -1) const;  // -1: the order's own value
    OrderPayment GetPayment() const;

    void GetAdjustMissionFoods(Foods& out, int base_food, bool waiting_only) const;  // base food 0: any
    // Replaces the order's dishes with scarce ones, or at difficulty 0 with ready ones. False: there were
    // none.
    bool GetAdjustHardMissionFoods(Foods& out);
    void TranslateMissionDifficulty();
    void ExchangeMission(GameFoodMission* other);  // swaps their dishes

    // --- Boosters
    void PlanMissionBegin(Vec2 world, float scale, EPlannedMissionType type);  // stops the patience
    void PlanMissionEnd() { is_planning_ = false; }
    bool IsPlannedMission() const { return planned_type_ != kPlannedNone; }
    bool IsPlannedMissionCake() const { return planned_type_ == kPlannedCake; }
    bool IsPlannedMissionAuto() const { return planned_type_ == kPlannedAuto; }
    bool CanAutoFinishMissionFood() const { return !IsPlannedMissionFood() && HasWaitingMissionFood(); }
    int FindAutoFinishMissionFood(EGameFoodMissionPlannedFoodType kind) const;
    bool PlanMissionFood(int index);
    bool IsPlannedMissionFood() const { return planned_food_index_ >= 0; }
    Node* GetPlannedMissionFoodNode() const;
    bool AutoFinishMissionFood(const OnFoodServed& begin, const OnFoodServed& complete);

    // --- Marks set by the queue
    bool is_sugar_mark = false;   // it stood at the counter when the candy was used
    int surprise_chest_type = 0;  // 1 ordinary, 2 gold
    bool is_drive_in = false;

    // --- The board (GameFoodMissionBoard.cpp); null without a node
    ImageView* GetMissionBoard() const;
    Node* GetMissionTimeBar() const;
    Progress* GetMissionTimer() const;
    Node* GetMissionLoveImg() const;
    Node* GetMissionTipsDetail(int index) const;       // the panel of a dish
    Node* GetMissionTipsDetailRight(int index) const;  // its check mark
    bool IsShowMissionTips() const;
    void RefreshMissionFoods(bool reset);
    void RefreshMission(const Foods& foods, bool reset);
    void LayoutMissionTips(bool delayed);  // closes the gaps between the waiting dishes
    static Color GetDurationBarColor(float percent);

private:
    enum class State { Ready, Active, ComeIn, Running, Complete, TimeOut, ComeOut };

    Vec2 WayIn() const;
    void SetOrders(int order);
    void Walk(Vec2 board_to, Vec2 guest_to, float secs, Callback arrived);
    void Arrive();
    void BeginService();
    void ShowMood();
    void LeaveUnserved();
    void MissionGone();
    void SetPaused(bool paused);
    float Refill(float secs, Callback on_full);
    int Accept(int food_id);
    void ShowServed(int index);
    void PayCompleted();
    static void Collect(const OrderPayment& payment);

    void PrepareBoard();
    void ShowMissionTips();
    void HideMissionTips();
    void RefreshMissionFood(Node* panel, MainFoodInfo* food);
    void RefreshMissonFoodBubble(Node* panel, const MainFoodInfo* food, int order);
    void LayoutMissionTipsEx();
    enum EBar { kBarCalm = 20066, kBarNoTip = 20067, kBarLow = 20068 };  // pictures of the patience bar
    void RefreshProgress(EBar look);
    void RefreshBadges();
    void ShowSurpriseChest();
    void ShowSurpriseChestComplete();

    State state_ = State::Ready;
    int visit_ = 0;  // counts the guests that it has served
    EFoodMissionPosType pos_type_ = kNoMissionPos;
    Weak<GameObject> guest_;    // lent by RoleCollection
    bool is_left_side_ = true;  // walks from the left to the right
    float mission_time_ = 0;
    Callback on_refilled_, collect_;

    bool is_planning_ = false;
    // On purpose, Reset keeps these two: they stay for all later guests of this object.
    int planned_food_index_ = -1;
    EPlannedMissionType planned_type_ = kPlannedNone;

    Weak<Node> timer_;
};
