/*
 * Gathers dishes in a fixed number of places and hands them in together when the player taps.
 * PushFood records a dish at once, while its picture appears only when the flight ends. A tap
 * compares the dishes with the current order and then submits them, reports a mistake or leaves
 * them as they are. These paths end in ClearFoods when the places must be emptied, and it raises
 * round_ so that late arrivals can be told apart.
 */
#include "Implementary/GameObject/Machine/MiniFoodVector.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Widget.h"

void MiniFoodVector::RefreshRes(Widget* view, Stage stage) {
    InitObj(view);
    stage_ = std::move(stage);
    for (int place = 0; place < kPlaces; ++place) Kitchen::ShowTouchArea(GetFoodItem(place));
    if (view) view->SetTouchOn(true);
    // The listener holds only a weak reference, so a tap after this object is gone does nothing.
    ClickListeners::AddTouchListener(view, [self = Weak<MiniFoodVector>(this)] {
        if (self) self->TouchVector();
    });
    ClearFoods();
}

Widget* MiniFoodVector::GetFoodItem(int place) const {
    return WidgetLookup::GetChild<Widget>(node(), "Panel_item" + std::to_string(place + 1));
}

bool MiniFoodVector::PushFood(MainFoodInfo* dish, Widget* picture) {
    if (!CanPushFood()) return false;
    // Read before the dish is added: with two dishes held, the new one gets place 2, which is
    // Panel_item3.
    const int place = GetFoodsNum();
    dishes_.push_back(dish);
    UnLock();
    // Guards against a flight that outlasts its round. A dish pushed in round 4 is ignored on
    // arrival if ClearFoods has made it 5, or if the places are just being emptied.
    const Callback arrived = [self = Weak<MiniFoodVector>(this), round = round_, place, dish] {
        if (self && self->round_ == round && !self->is_emptying_) self->PushFoodComplete(place, dish);
    };
    if (stage_.fly)
        stage_.fly(picture, place, arrived);
    else
        arrived();
    return true;
}

void MiniFoodVector::PushFoodComplete(int place, MainFoodInfo* dish) {
    Widget* item = GetFoodItem(place);
    const MiniMakingFood* source = Slots().mini_makingfood(dish->static_mainfood()->id());
    if (const Ref<Widget> picture = item && source ? source->CloneDisplayFood(item->Size()) : nullptr) {
        item->RemoveAllChildren();
        picture->SetPosition(item->Size() * 0.5f);
        item->AddChild(picture);
    }
    // Passing false only asks whether the order is complete; nothing is cleared and no mistake is
    // reported.
    if (CheckCurFoodsMission(false)) Kitchen::AskMiniTutor(asked_tutor_);
}

bool MiniFoodVector::CheckCurFoodsMission(bool act) {
    GameFoodMission* order = Orders().GetOnePosMission();
    return order && order->is_mission_state_running() && CheckFoodsMission(*order, act);
}

// True only for a full set that matches a running order. With `act`, a full set that does not
// match, or a partial one that fails ExistMissionFoods, goes to CheckMistake; a partial one that
// passes it stays and waits for more.
bool MiniFoodVector::CheckFoodsMission(GameFoodMission& order, bool act) {
    const bool full = GetFreeNum() == 0;
    if (!order.is_mission_state_running()) {
        if (act && full) ClearFoods();
        return false;
    }
    if (full && order.CompareMissionFoods(dishes_)) return true;
    if (act && (full || !order.ExistMissionFoods(dishes_))) CheckMistake();
    return false;
}

bool MiniFoodVector::TouchVector() {
    if (is_emptying_ || !CheckCurFoodsMission(true)) return Kitchen::CountTap(false);
    is_emptying_ = true;
    const Weak<MiniFoodVector> self(this);
    // A copy, because ClearFoods may empty dishes_ while the loop still needs the ids. The check
    // above passed only with all places full, so each index is valid.
    const std::vector<MainFoodInfo*> dishes = dishes_;
    for (int place = 0; place < kPlaces; ++place) {
        const bool last = place == kPlaces - 1;
        const bool taken = Level().SubmitMiniFood(
            GetFoodItem(place), dishes[place]->static_mainfood()->id(),
            [item = Weak<Widget>(GetFoodItem(place))](GameFoodMission*, int) {
                if (item) item->RemoveAllChildren();
            },
            [self, last](GameFoodMission*, int) {
                if (self && last) self->ClearFoods();
            },
            0);
        // Only the callback of the last place clears the dishes. If that dish is not taken, they
        // are cleared here instead, or is_emptying_ would stay set and block further taps.
        if (last && !taken) ClearFoods();
    }
    return Kitchen::CountTap(true);
}

void MiniFoodVector::CheckMistake() {
    if (!stage_.mistake) return ClearFoods();
    // Stays set until the callback of `mistake` runs ClearFoods, so taps and arriving pictures are
    // ignored meanwhile.
    is_emptying_ = true;
    Lock();
    stage_.mistake([self = Weak<MiniFoodVector>(this)] {
        if (self) self->ClearFoods();
    });
}

void MiniFoodVector::ClearFoods() {
    for (int place = 0; place < kPlaces; ++place)
        if (Widget* item = GetFoodItem(place)) item->RemoveAllChildren();
    dishes_.clear();
    ++round_;
    is_emptying_ = false;
    // Empty places stay locked until PushFood unlocks them.
    Lock();
}

void MiniFoodVector::Clear() {
    // Goes first because it finds the places through node(), before the base class does its own
    // clearing.
    ClearFoods();
    GameObject::Clear();
}

int MiniFoodVector::GetFoodIndex(const MainFoodInfo* dish) const {
    // If a dish lies in several places, the first is returned.
    const auto found = std::ranges::find(dishes_, dish);
    return found == dishes_.end() ? -1 : static_cast<int>(found - dishes_.begin());
}

bool MiniFoodVector::ExistFood(int dish_id) const { return GetFoodIndex(Kitchen::Dish(dish_id)) >= 0; }
