/*
 * Keeps the list of orders and answers questions about it: which ones are free, hold a position at
 * the counter, are coming, or are running and least patient. Where filters the list by one of the
 * order's own tests. GetPosMissions builds on it, and the counts and the coming and running
 * selections start from there. GetRunningMissionsForWaitingTime in turn is the base for picking an
 * order that needs a dish, a cake or automatic serving. The list owns the orders; results are raw
 * pointers, so use them before the list is cleared or shortened.
 */
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

namespace {

using Missions = FoodMissionCollection::Missions;

GameFoodMission* First(const Missions& orders) { return orders.empty() ? nullptr : orders.front(); }

int CountOf(const Missions& orders, bool (GameFoodMission::*test)() const) {
    return static_cast<int>(std::count_if(orders.begin(), orders.end(), std::mem_fn(test)));
}

}  // namespace

// --- The list

bool FoodMissionCollection::InitFoodMissions(int count, bool leave_unready) {
    // Old orders go first, so a second call replaces the list instead of adding to it. A count of
    // 0 leaves it empty and still returns true.
    ClearFoodMissions();
    for (int i = 0; i < count; ++i) {
        GameFoodMission* order = AddMission();
        // Sets full patience and the Ready state. With leave_unready this is left to the caller.
        if (!leave_unready) order->MissionReady();
    }
    return true;
}

void FoodMissionCollection::ClearFoodMissions() {
    // Dropping the reference isn't enough: Clear hands the guest back and takes the board off the
    // screen.
    for (const auto& order : missions_) order->Clear();
    missions_.clear();
}

void FoodMissionCollection::ResetFoodMissions() {
    for (const auto& order : missions_) order->Reset();
}

GameFoodMission* FoodMissionCollection::AddMission() {
    return missions_.emplace_back(GameFoodMission::Create()).get();
}

void FoodMissionCollection::RemoveMission(GameFoodMission* order) {
    const int index = game_mission_index(order);
    if (index < 0) return;
    // Must come before the erase, which may drop the last reference. The caller's pointer may
    // dangle afterwards, and orders behind this one move down by one index.
    order->Clear();
    missions_.erase(missions_.begin() + index);
}

GameFoodMission* FoodMissionCollection::game_mission(int index) const {
    GameFoodMission* order = Neighbour(index, false);
    // An index out of range is logged but still returns null, so the caller has to check.
    // Neighbour does the same lookup silently.
    if (!order) LogFault("game_mission: asked for order %d of %d", index, game_mission_size());
    return order;
}

GameFoodMission* FoodMissionCollection::Neighbour(int index, bool wrap) const {
    const int size = game_mission_size();
    // Adding size before the second modulo keeps a negative index in range: with 4 orders, -1
    // becomes 3 and 4 becomes 0. The size test avoids a division by zero.
    if (wrap && size > 0) index = (index % size + size) % size;
    return index >= 0 && index < size ? missions_[index].get() : nullptr;
}

int FoodMissionCollection::game_mission_index(const GameFoodMission* order) const {
    const auto at = std::find(missions_.begin(), missions_.end(), order);
    return at == missions_.end() ? -1 : static_cast<int>(at - missions_.begin());
}

// Matches keep the sequence of the list, so First(Where(...)) gives the earliest one in it.
Missions FoodMissionCollection::Where(Test test) const {
    Missions found;
    for (const auto& order : missions_)
        if ((*order.*test)()) found.push_back(order);
    return found;
}

// Also removes the chosen order from the caller's list, so repeated calls on the same list don't
// pick it twice.
GameFoodMission* FoodMissionCollection::TakeRandom(Missions& orders) {
    if (orders.empty()) return nullptr;
    GameFoodMission* order = orders[Random::Get().Int(0, static_cast<int>(orders.size()) - 1)];
    Utils::RemoveVectorElement(orders, order);
    return order;
}

void FoodMissionCollection::GetGameMissions(Missions& out) const {
    out.assign(missions_.begin(), missions_.end());
}
void FoodMissionCollection::GetFreeMissions(Missions& out) const { out = Where(&GameFoodMission::IsFree); }
bool FoodMissionCollection::IsCurMissionsFree() const {
    // An empty list counts as free, since both sizes are 0.
    return Where(&GameFoodMission::IsFree).size() == missions_.size();
}
bool FoodMissionCollection::IsCurMissionsBusy() const { return !Where(&GameFoodMission::IsBusy).empty(); }
GameFoodMission* FoodMissionCollection::GetTimeGonePosMission() const {
    return First(Where(&GameFoodMission::IsTimeOut));
}

GameFoodMission* FoodMissionCollection::GetNextRandomMission() const {
    // TakeRandom shortens only this local copy; missions_ stays as it is.
    Missions free = Where(&GameFoodMission::IsFree);
    return TakeRandom(free);
}

// --- The positions

int FoodMissionCollection::GetGameMissionsNumMax() const {
    return Level().is_mini_game() ? 1 : kMissionPositions;
}

GameFoodMission* FoodMissionCollection::GetPosMission(EFoodMissionPosType pos) const {
    // The position value counts only while the order really holds it, so both are tested.
    for (const auto& order : missions_)
        if (order->IsHoldMissionPos() && order->pos_type() == pos) return order;
    return nullptr;
}

GameFoodMission* FoodMissionCollection::GetOnePosMission() const {
    return First(Where(&GameFoodMission::IsHoldMissionPos));
}

Missions FoodMissionCollection::GetPosMissions() const {
    Missions held = Where(&GameFoodMission::IsHoldMissionPos);
    // The comparator says whether a belongs behind b, so ">" sorts upwards: the lowest position
    // value comes first.
    Utils::SortVector(held, [](int, auto* a, auto* b) { return a->pos_type() > b->pos_type(); });
    return held;
}

int FoodMissionCollection::GetRunningPosTypeMissionsNum() const {
    return CountOf(GetPosMissions(), &GameFoodMission::is_mission_state_running);
}

int FoodMissionCollection::GetNotRunningPosTypeMissionsNum() const {
    return CountOf(GetPosMissions(), &GameFoodMission::IsMissionComing);
}

void FoodMissionCollection::GetComingMissions(Missions& out, bool nearest_first) const {
    out = GetPosMissions();
    // Erasing keeps the sequence, so without nearest_first the result still runs from left to
    // right.
    std::erase_if(out, std::not_fn(&GameFoodMission::is_mission_state_comein));
    if (nearest_first)
        Utils::SortVector(out, [](int, auto* a, auto* b) {
            // Compares the walking time that is left, not the time of departure: an order with 1 s
            // to go comes before one with 3 s.
            return a->GetMissionComeInDuration() > b->GetMissionComeInDuration();
        });
}

int FoodMissionCollection::GetCurMachineMissionFoodsNum(const MachineInfo* machine) const {
    int count = 0;
    for (const GameFoodMission* order : GetPosMissions()) count += order->GetMachineFoodNum(machine);
    return count;
}

// --- Running orders

void FoodMissionCollection::GetRunningMissionsForWaitingTime(Missions& out, bool skip_animating,
                                                             int base_food) const {
    out = GetPosMissions();
    std::erase_if(out, [=](const GameFoodMission* order) {
        // IsTimerChanging is true while the patience bar is being refilled. Orders that are only
        // coming or already leaving drop out by the first test.
        return !order->is_mission_state_running() || (skip_animating && order->IsTimerChanging()) ||
               (base_food != 0 && !order->ExistMissionBaseFood(base_food));
    });
    // Sorts by the patience that remains: of 12 s, 5 s and 8 s, the order with 5 s comes first.
    // The callers that take the first entry depend on this.
    Utils::SortVector(out, [](int, auto* a, auto* b) { return a->mission_time() > b->mission_time(); });
}

void FoodMissionCollection::GetRunningWaitingMissions(Missions& out) const {
    GetRunningMissionsForWaitingTime(out, false, 0);
    // Beginners' guests wait on when their patience is over.
    std::erase_if(out, [](const GameFoodMission* order) {
        return !order->IsMissionWaiting() || (order->IsTimeOut() && !Level().IsNoLimit());
    });
}

void FoodMissionCollection::GetRunningMissionsFoods(std::vector<MainFoodInfo*>& out, bool skip_animating,
                                                    int base_food) const {
    // Foods are gathered order by order into the same list, those of the least patient guest
    // first.
    Missions running;
    GetRunningMissionsForWaitingTime(running, skip_animating, base_food);
    for (const GameFoodMission* order : running) order->GetAdjustMissionFoods(out, base_food, true);
}

bool FoodMissionCollection::IsMissionUseCake(const GameFoodMission* order) const {
    const Node* cakes = Hud() ? Hud()->cakes_node() : nullptr;
    // A cake is found by its tag, which equals the position of the order it is meant for. Without
    // a HUD there are no cakes, and an order without a position is never looked up.
    return cakes && order->IsHoldMissionPos() && cakes->ChildByTag(order->pos_type());
}

GameFoodMission* FoodMissionCollection::GetTimeLowestPosMission() const {
    Missions running;
    GetRunningMissionsForWaitingTime(running, false, 0);
    // A refill raises the patience value at once, so a full order drops out even while its bar is
    // still moving. Skipping orders that already have a cake keeps a second one from going to the
    // same guest.
    std::erase_if(running, [this](const GameFoodMission* order) {
        return order->IsTimeFull() || IsMissionUseCake(order);
    });
    return First(running);
}

GameFoodMission* FoodMissionCollection::GetCanAutoFinishMissionFood() const {
    Missions running;
    // Unlike the choice for a cake, this one passes over orders whose bar is being refilled.
    GetRunningMissionsForWaitingTime(running, true, 0);
    std::erase_if(running, [](const GameFoodMission* order) {
        return order->IsTimeFull() || !order->CanAutoFinishMissionFood();
    });
    return First(running);
}
