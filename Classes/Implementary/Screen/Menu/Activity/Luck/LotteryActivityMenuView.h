// The grand draw: a light runs round sixteen plates and stops at a prize. Some hold pieces of an outfit.
// After the event the menu stays open for a time of grace, in which players can use up their tokens.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Activity/EventView.h"

class RewardInfo;
class Skeleton;

class LotteryActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override;
    void RefreshTexts() override;
    bool CloseAllUI() override;
    bool EnterInfo(const ActivityCall& call);

    // --- Messages on the map: when the event's time is over, and when its time of grace is over
    static bool ShowStartLeftTimeTips(const ActivityCall& call);
    static bool ShowEndLifeReward(const ActivityCall& call);

private:
    enum : Id { kInfo, kRule };
    enum class Draw { Single, Five, Free };

    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override;
    bool IsTimeOver(Id id) const override;

    void Fill();
    void ArrangeForWidth();
    void FillPlate(int slot);
    void ShowState();
    void SetDrawing(bool is_drawing);
    void Start(Draw draw);
    void RunLight(std::vector<int> slots, bool is_quick);
    void ShowPrize(int slot, const Callback& next);
    void TellOfTooFewTokens();
    void GoToShop();
    void SwapPieces();
    void TogglePreview(int slot);
    void StopMusic();
    Node* Plate(int slot) const;

    Node *preview_ = nullptr, *prize_ = nullptr;
    Skeleton* model_ = nullptr;  // the figure that wears the grand prize
    int light_ = 1;              // the plate at which the light stopped last
    bool has_music_ = false, is_drawing_ = false;
    std::vector<bool> pays_gems_;  // for each prize of this draw: gems take the place of pieces
};
