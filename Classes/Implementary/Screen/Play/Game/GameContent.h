// The kitchen of the running level: one class for every chapter, each with a layout of its own. It knows no
// rules. It hands the layout's widgets to the level's objects, and shows what they ask for.
#pragma once

#include <array>

#include "Implementary/GameObject/GameAniObject.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/Screen/Play/Game/GameView.h"
#include "Implementary/Screen/Play/Game/Lane.h"

class GameContent final : public GameView, public LevelStage {
public:
    using GameView::GameView;

    void InitView(Node* root) override;
    void RefreshData() override;
    void RefreshDataOnScreenSizeChanged(Vec2) override { FitBoardsToRoom(); }
    void Open() override;
    void Close() override;
    void Dispose() override;

    void GameStart() override;
    void GameNext() override;
    void GameReplay() override;
    void GameAddTime() override { HideBanner(); }
    void GameAddGuests() override { HideBanner(); }
    static void PlayBgm();
    static void KeepBgm();              // starts the music if it isn't playing
    bool CheckNewItems(Callback then);  // reveals what this level unlocks; false if there is nothing

    // --- Orders and guests
    Node* mission_node() const override { return missions_.node; }
    Node* node_missions_pos(EFoodMissionPosType pos) const { return missions_.Place(pos); }
    Node* node_guests_pos(EFoodMissionPosType pos) const { return guests_.Place(pos); }
    Node* CloneMissionLayout(EFoodMissionPosType pos) override { return missions_.NewPanel(pos); }
    Node* CloneGuestLayout(EFoodMissionPosType pos) override { return guests_.NewPanel(pos); }
    Vec2 MissionExit(bool right) const override { return missions_.Exit(right); }
    Vec2 GuestExit(bool right) const override { return guests_.Exit(right); }
    void EnterMissions() { ShowLanes(true); }
    void ExitMissions() { ShowLanes(false); }

    // --- What flies, pops and opens (GameContentEffects.cpp)
    void BingoMissionFood(GameMakingFood* slot, EFoodMissionPosType pos, int index, Callback done) override;
    void GetReward(EFoodMissionPosType pos, int amount, Callback done, bool fly_icon) override;
    void GetFee(EFoodMissionPosType pos, int amount, Callback done = {},
                std::function<void(Node*)> shown = {}) override;
    void GetLove(Node* bubble, int amount, Callback done) override;
    void AddActivityGoods(int kind, Node* from, Callback done = {}) override;
    void HideRewards();
    Node* trash_node() const override { return trash_.node(); }
    void OpenTrash() override;
    void CloseTrash();
    void ShowSugarEffect() override;
    void HideSugarEffect() override;
    void ShakeContent();

private:
    void FitBoardTemplate();
    void FitBoardsToRoom();
    void PlayBgAni();
    void Celebrate(Node* item);
    void ShowLanes(bool shown);
    void HideBanner();
    void InitAniSpineTrash();
    void AdjustSugarEffectPos();
    std::vector<Armature*> SugarEffects() const;
    Ref<Node> CreateSubstituteFood(GameMakingFood* slot, EFoodMissionPosType pos, int index) const;
    void BingoMissionFoodComplete(EFoodMissionPosType pos, int index, Callback done);

    Node *layout_root_ = nullptr, *content_node_ = nullptr, *end_image_ = nullptr;
    Lane missions_, guests_;
    GameAniObject trash_;  // a skeleton or an armature
    std::array<GameAniObject, kMissionPositions> reward_coins_;
};
