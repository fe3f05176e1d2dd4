// The screen of the mini cooking game: one guest at a time, ready dishes to tap, and a tray that serves three
// of them together. It knows no rules, and doesn't start the level: the HUD does, after the start card.
#pragma once

#include "Implementary/GameObject/GameAniObject.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/Screen/Play/Game/Lane.h"
#include "Implementary/Screen/Play/Mini/MiniResult.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"

class MiniMakingFood;

class MinCookingGame final : public ViewLogic, public LevelStage {
public:
    static constexpr int kMostDishes = 8;
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override;
    void RefreshData() override;
    void Close() override;
    void Dispose() override;

    void GameStart() override;
    void LevelClose() override;
    // The dishes leave first, then the result shows. All its buttons lead to the map.
    void EnterResultSuccess();
    void EnterResultFailed();

    // --- Orders and guests
    Node* mission_node() const override { return missions_.node; }
    Node* CloneMissionLayout(EFoodMissionPosType pos) override { return missions_.NewPanel(pos); }
    Node* CloneGuestLayout(EFoodMissionPosType pos) override { return guests_.NewPanel(pos); }
    Vec2 MissionExit(bool right) const override { return missions_.Exit(right); }
    Vec2 GuestExit(bool right) const override { return guests_.Exit(right); }

    // --- Effects (MinCookingGameEffects.cpp). One that can't be shown calls back at once.
    void PushMissionFood(Widget* dish, int place, Callback arrived);
    void BingoMiniFood(Widget* dish, int index, Callback arrived, float delay) override;
    void EffectMistake(Callback over);
    void GetReward(EFoodMissionPosType pos, int amount, Callback done, bool fly_icon) override;

private:
    struct Flight {
        std::string name;
        float scale = 1, delay = 0;
    };

    void PlaceFoods(Node* showcase);
    // Moves the dishes one after the other; `done` runs after the last.
    static void MoveFoods(void (MiniMakingFood::*move)(float, Callback), Callback done);
    void ShowResult(bool won);
    void FlyDish(Widget* dish, const Node* target, const Flight& flight, Callback arrived);

    Node *root_ = nullptr, *mistake_ = nullptr, *banner_ = nullptr;
    Lane missions_, guests_;
    GameAniObject coin_;
    MiniResult won_, lost_;
    ButtonLock buttons_;
};
