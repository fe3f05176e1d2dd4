/*
 * Shows a play of the cooking game from the bare stage to the result card. InitView finds the
 * nodes, and RefreshData hides and refills them for a play, so that a view can be used again.
 * GameStart then shows the lanes and brings in the dishes; LevelClose hangs out the banner. Both
 * results go through ShowResult, which sends the dishes away with the same MoveFoods and opens the
 * card from its last callback.
 */
#include "Implementary/Screen/Play/Mini/MinCookingGame.h"

#include <numeric>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Machine/MachineCollection.h"
#include "Implementary/GameObject/Machine/MiniFoodVector.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/MakingFood/MiniMakingFood.h"
#include "Implementary/GameObject/Role/RoleCollection.h"
#include "Implementary/Screen/Menu/Player/Minigame/MinGameTipView.h"
#include "Implementary/Screen/Play/Game/GameContent.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/SpineCache.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/Widget.h"

REGISTER_VIEW(MinCookingGame)

void MinCookingGame::InitView(Node* root) {
    constexpr int kCoinTimeline = 14;
    root_ = root;
    Bind(root, {{"Image_mistake", mistake_}, {"Image_end", banner_}});
    missions_.BindHatch(GetChild<Node>(root, "Node_mission"), "Panel_mission");
    guests_.BindHatch(GetChild<Node>(root, "Node_guest"), "Panel_guest");
    coin_.InitEditorAni(GetChild<Node>(root, "FileNode_coin"), kCoinTimeline);
    won_.Bind(root, "result_success");
    lost_.Bind(root, "result_faild");
    // Dispose undoes this with ClearAllGuestsAni.
    Guests().InitAllGuestsAni();
}

// Puts the dishes on other places each time, so that they can't be learnt.
void MinCookingGame::PlaceFoods(Node* showcase) {
    constexpr int kByTheClock = 3;
    std::vector<int> places(kMostDishes);
    std::iota(places.begin(), places.end(), 1);
    Utils::RandomSortVector(places, kByTheClock);
    // Dish i goes to the place with the number places[i]: if the shuffle begins with 5,
    // Image_food_1 lies on Node_food_5. There are kMostDishes places, so further dishes are left
    // out.
    for (int i = 0; i < std::min(Slots().GetMiniMakingFoodNum(), kMostDishes); ++i) {
        Widget* slot = GetChild<Widget>(showcase, "Image_food_" + std::to_string(i + 1));
        const Node* place = GetChild<Node>(showcase, "Node_food_" + std::to_string(places[i]));
        if (slot && place) slot->SetPosition(place->Position());
        Slots().mini_makingfood_for_index(i)->RefreshRes(slot);
        // Hidden for now; the dishes enter in GameStart.
        SetShown(slot, false);
    }
}

void MinCookingGame::RefreshData() {
    SetShown({mistake_, banner_, missions_.node, guests_.node, coin_.node(), won_.mask(), lost_.mask()},
             false);
    // Each play has dishes and a tray of its own: a view that was kept still shows the last play's.
    if (MiniFoodVector* tray = Machines().mini_food_vector())
        tray->RefreshRes(GetChild<Widget>(root_, "Image_target"),
                         {std::bind_front(&MinCookingGame::PushMissionFood, this),
                          std::bind_front(&MinCookingGame::EffectMistake, this)});
    PlaceFoods(GetChild<Node>(root_, "Image_foods"));
    DelayTimeFunc(Screens().transition_secs(), GameContent::PlayBgm, root_);
}

void MinCookingGame::Close() { Sounds().StopAllEffect(); }

void MinCookingGame::Dispose() {
    coin_.Clear();
    Guests().ClearGuests();
    Guests().ClearAllGuestsAni();
    SpineCache::SharedSpineCache()->RemoveAllData();
}

// --- Called by the level

void MinCookingGame::GameStart() {
    SetShown(banner_, false);
    SetShown({missions_.node, guests_.node}, true);
    MoveFoods(&MiniMakingFood::EnterFood, {});
}

void MinCookingGame::MoveFoods(void (MiniMakingFood::*move)(float, Callback), Callback done) {
    constexpr float kSecsBetween = 0.1f;
    const int count = std::min(Slots().GetMiniMakingFoodNum(), kMostDishes);
    // Without dishes there is no last one to call back, and the result card would not open.
    if (count == 0) return Run(done);
    // The starts are 0.1 seconds apart, 0, 0.1, 0.2 and 0.3 for four dishes, and `done` goes with
    // the last.
    for (int i = 0; i < count; ++i)
        (Slots().mini_makingfood_for_index(i)->*move)(kSecsBetween * static_cast<float>(i),
                                                      i == count - 1 ? done : Callback());
}

void MinCookingGame::LevelClose() {
    constexpr EAudioId kLastOrders = 114;
    // A banner that already hangs isn't dropped again, nor is the sound repeated; GameStart hides
    // it for the next play.
    if (!banner_ || banner_->Visible()) return;
    // With a root 700 high and a banner 100 high, the two points of the move have a y of 800 and
    // 700.
    const Vec2 hanging{banner_->Position().x, root_->Size().y};
    banner_->Show();
    Animations().MoveTo(banner_, hanging + Vec2{0, banner_->Size().y}, hanging);
    Sounds().PlayEffect(kLastOrders);
}

// --- Results

void MinCookingGame::EnterResultSuccess() {
    // The card is filled now, though it opens after the dishes have left.
    ShowMainReward(GetChild<Node>(won_.card(), "Image_total"), Goods(FindReward(kMiniCookingReward)));
    ShowResult(true);
}

void MinCookingGame::EnterResultFailed() {
    LevelFlow::RecordFailure();
    ShowResult(false);
}

void MinCookingGame::ShowResult(bool won) {
    const auto leave = [won] {
        LevelFlow::LeaveFor(won ? EScreenAppointStateType_WonContinue : EScreenAppointStateType_LostQuit);
    };
    buttons_.Unlock();
    // Can run after this method has returned, hence the copy of `won`.
    MoveFoods(&MiniMakingFood::ExitFood, [=, this] {
        (won ? won_ : lost_).Enter(won, buttons_, {{won ? "Button_continue" : "Button_replay", leave}});
    });
}
