// The hand that shows an idle cook the next tap for the least patient guest.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/BaseFood/GameBaseFood.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/GameObject.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Tutor/DishWay.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"

namespace {

// True for steps that a booster or a developer's helper does: they need no hint.
bool CheckFoodTutorPropFilter(DishStep step) {
    using enum DishStep;
    const UserInfo& user = User();
    switch (step) {
        case Cook:
        case CookSide:
        case Bake:
        case SecondStage:
        case Produce:
        case ProduceSide:
        case TakeProduct:
            // Both flags are needed: is_ai_make_ without is_dev_ leaves the hints on.
            return user.is_dev_ && user.is_ai_make_;
        case Plate:
        case TakeCooked:
        case TakeSecondStage:
        case TakeSideProduct:
        case AddTopping:
        case TakeFromRack:
        case TakeFromOtherRack:
            return user.is_dev_ && user.is_ai_match_;
        case Serve:
            // Serving is the one step that a booster can also take over, so here a player without
            // is_dev_ may lose the hint as well.
            return Boosters().IsSubmitFoodHelper() || (user.is_dev_ && user.is_ai_submit_);
        default:
            // Steps not listed above, such as TakeCookedSide and AddSideProduct, keep their hint.
            return false;
    }
}

// Null means that this dish has nothing to point at, and the caller then tries the next one.
const GameObject* NextTapFor(const MainFoodInfo& dish) {
    if (Level().is_mini_game()) {
        const int id = dish.static_mainfood()->id();
        MiniFoodVector* tray = Machines().mini_food_vector();
        // The food is not on the tray yet, so the hand goes to the slot that makes it.
        if (!tray || !tray->ExistFood(id)) return Slots().mini_makingfood(id);
        return tray->CheckCurFoodsMission(false) ? tray : nullptr;
    }
    // The way is built ungated, so toppings are not held back by their condition level.
    const DishWay way(dish, false);
    const DishStep step = way.GetNewFoodCurTutorID();
    return CheckFoodTutorPropFilter(step) ? nullptr : way.GetFoodTutorTarget(step);
}

}  // namespace

bool TutorManager::CheckCurMissionTutor() {
    constexpr float kSecs = 4.5f;
    TutorView* overlay = Views().GetExistTutorView();
    const GameFoodMission* order = Orders().GetTimeLowestPosMission();
    // These checks come before any search: without an overlay or an order there is nothing to do,
    // and a hand already on show is not moved.
    if (!overlay || overlay->IsHandShown() || !order || GuardsScreen()) return false;
    for (const MainFoodInfo* dish : order->OfferedFoods(true)) {
        const GameObject* target = NextTapFor(*dish);
        // The first dish with a touchable target ends the loop, whatever AutoHandTips returns.
        // Half the size is the middle in the node's own space: 80 by 60 gives (40, 30), which
        // ToWorld then converts.
        if (const Node* node = target ? target->touch_node() : nullptr)
            return overlay->AutoHandTips(node->ToWorld(node->Size() / 2), kSecs, true);
    }
    return false;
}

void TutorManager::ClearCurMissionTutor() {
    if (TutorView* overlay = Views().GetExistTutorView()) overlay->EndHandTipsOnPlay();
}
