// Slides the blocks of the home HUD out of the way and back, and keeps them clear of the device's cut-out.
//
// A block is in while the last hide or show wanted it in, or somebody borrows it: a reward that flies to it,
// a menu that points at it. A show asks for the blocks of the override, if there is one, and passes over
// invisible ones: Join brings them in when they become visible.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Hud/HudBlocks.h"
#include "Implementary/Screen/Menu/Hud/HudPart.h"

class HudSlides : public HudPart {
public:
    explicit HudSlides(HudParts& hud);

    void Hide(int blocks, int layer, bool enabled, const Callback& done);
    void Show(int blocks, int layer, bool enabled, bool immediate, Vec2 offset);
    // `energy_place`: where the energy for parties stands during the override.
    void SetOverride(int blocks, int layer, const Node* energy_place = nullptr) {
        override_blocks_ = blocks, override_layer_ = layer, energy_place_ = energy_place;
    }
    bool IsIn(int block) const;
    void Join(int block);  // slides in a block that has just become visible

    void Borrow(int blocks);
    void GiveBack(int blocks);
    void BorrowForFlight(int blocks, float secs);  // also lifts the HUD above the menus
    // While the count is above 0, the HUD lies below the flying rewards, whatever layer is asked for.
    void CountRewardFlight(int change);

    void SetHomeX(int block, float x);
    void Reset();
    void Resize(Vec2 growth);
    void AdjustUI();

private:
    struct Kind;
    struct Block {
        const Kind* kind;
        Node* node;
        Vec2 home, offset = {};
        bool wanted = true;
        int borrowers = 0;

        bool IsIn() const { return wanted || borrowers > 0; }
    };
    Vec2 Target(const Block& block) const;
    void Slide(Block& block, bool immediate, Callback done = {});
    void Put(Block& block, Vec2 place);
    void RefreshLayer();

    std::vector<Block> blocks_;  // never changes its length
    int override_blocks_ = HudBlock::kAll, override_layer_ = HudLayer::kUsual;
    Weak<const Node> energy_place_;
    int layer_ = HudLayer::kUsual;
    int flights_to_blocks_ = 0, reward_flights_ = 0;
};
