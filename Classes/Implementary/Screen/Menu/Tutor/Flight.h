// What the source files of RewardFlights share: one flight's description, and the counter that steps with it.
#pragma once

#include <algorithm>
#include <string>

#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"

// How icons of one kind move.
struct FlightStyle {
    float delay = 0.4f, scale = 0.7f;
    int frames = 18;  // of 1/45 s
    bool has_trail = false;
    Vec2 float_area{10, 20};
};

// Splits an amount into a few steps, one for each icon that flies.
struct Steps {
    static int For(int amount) { return amount <= 10 ? amount : amount <= 50 ? 10 : 20; }
    // How much of `amount` is still to come after `step`, which counts from 0.
    static int Left(int amount, int steps, int step) {
        return step + 1 >= steps ? 0 : amount - (step + 1) * std::max(1, amount / steps);
    }
};

struct RewardFlights::Flight {
    int amount = 0, icons = Steps::For(amount);
    Node *source = nullptr, *target = nullptr;  // no target: only the amount shows
    const StaticRes* picture = nullptr;
    const char* count_template = "Text_element_badge";  // null: shows no amount
    std::string words = "+" + std::to_string(amount);
    FlightStyle style = {};
    Vec2 offset = {};
    int hud_blocks = 0;  // the HUD's blocks that slide in for the flight
    int arrival_sound = 122, launch_sound = 0;
    bool bumps = true;  // bumps the target at each arrival
    OnStepOf on_step = {};
    Callback on_end = {};
};

// The HUD's counter of coins or of gems.
struct HudMoney {
    static const HudMoney kCoins, kGems;

    static HudMoney CoinsOf(int city);  // 0: the city shown

    int Balance() const;
    void Refresh() const;
    void Show(int count, bool is_gain) const;

    bool is_coins;
    int block;
    const char* icon;
    int sound;
    int city = 0;  // not 0: the counter shows the coins of this other city for a while
};

void BumpNode(Node* node);
