/*
 * Plays the effects of the cooking screen and tells the caller when to go on. A served or
 * substituted dish flies as a copy made by FlyDish, while the original stays where it is. Mistakes
 * and coins each reuse one node of the layout, which is shown and hidden again. The paths for a
 * missing node run the callback too, so that the play can't get stuck on them.
 */
#include "Core/GameAudioManager.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/Screen/Play/Game/GoalFlights.h"
#include "Implementary/Screen/Play/Mini/MinCookingGame.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Widget.h"

void MinCookingGame::FlyDish(Widget* dish, const Node* target, const Flight& flight, Callback arrived) {
    constexpr float kSecs = 0.3f;
    if (!dish || !target) return Run(arrived);
    const Ref<Node> copy = dish->Clone();
    copy->SetName(flight.name);
    static_cast<Widget*>(copy.get())->SetPins({});
    // The dish and the root have their own coordinates, so the place goes through the world's to
    // make the copy start right over the dish.
    copy->SetPosition(root_->FromWorld(dish->AnchorToWorld()));
    root_->AddChild(copy);
    // Moving and scaling take the same 0.3 seconds; with a delay of 0.2, `arrived` runs after 0.5,
    // just before the copy removes itself.
    copy->Run(Sequence(
        {Wait(flight.delay),
         Together({MoveTo(root_->FromWorld(target->AnchorToWorld()), kSecs), ScaleTo(flight.scale, kSecs)}),
         Call([arrived = std::move(arrived)] { Run(arrived); }), RemoveSelf()}));
}

void MinCookingGame::PushMissionFood(Widget* dish, int place, Callback arrived) {
    // Without a tray the target is null, and FlyDish calls back at once.
    const MiniFoodVector* tray = Machines().mini_food_vector();
    FlyDish(dish, tray ? tray->GetFoodItem(place) : nullptr, {"PushFood_Mini" + std::to_string(place), 0.95f},
            std::move(arrived));
}

void MinCookingGame::BingoMiniFood(Widget* dish, int index, Callback arrived, float delay) {
    const GameFoodMission* order = Orders().GetOnePosMission();
    FlyDish(dish, order ? order->GetMissionTipsDetail(index) : nullptr,
            {"SubstituteFood_Mini" + std::to_string(index), 0.4f, delay}, std::move(arrived));
}

void MinCookingGame::EffectMistake(Callback over) {
    constexpr EAudioId kWrong = 147;
    constexpr float kSoundSecs = 0.15f, kStaySecs = 0.8f;
    if (!mistake_) return Run(over);
    // Hides the sign before handing on, so that `over` finds it gone.
    const Callback go = [this, over = std::move(over)] {
        mistake_->Hide();
        Run(over);
    };
    mistake_->Show();
    Animations().UIRewardBtnEaseIn(mistake_, 0, true, [this, go] { DelayTimeFunc(kStaySecs, go, mistake_); });
    DelayTimeFunc(
        kSoundSecs, [] { Sounds().PlayEffect(kWrong); }, root_);
}

void MinCookingGame::GetReward(EFoodMissionPosType, int, Callback done, bool fly_icon) {
    constexpr EAudioId kCoinSound = 105;
    constexpr float kLyingSecs = 1, kFadeSecs = 0.2f;
    if (!coin_.node()) return Run(done);
    // The last guest's coin may still be running, so it is brought back to its start first.
    coin_.StopAll();
    coin_.GoInitial();
    coin_.SetVisible(true);
    SetShown(GetChild<Node>(coin_.node(), "coin/prop"), Boosters().IsUsedProp(BoosterId::kDoubleIncome));
    coin_.PlayEditorAction(false);
    Sounds().PlayEffect(kCoinSound);

    // The delay doesn't run on the coin: the next guest's coin would stop it, and this money would be lost.
    const auto collect = [this, fly_icon, done = std::move(done)] {
        // Here `done` doesn't wait for the 0.2 seconds of fading; in the other case FlyCoinToGoal
        // gets it.
        if (!fly_icon) {
            Animations().FadeOutNode(coin_.node(), kFadeSecs, {}, true, 0, true);
            return Run(done);
        }
        coin_.SetVisible(false);
        FlyCoinToGoal(coin_.GetWorldPos(), done);
    };
    DelayTimeFunc(kLyingSecs, collect, root_);
}
