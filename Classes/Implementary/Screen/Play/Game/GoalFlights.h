// Pictures that fly from a kitchen to the HUD, in front of both. Without a HUD nothing flies, and `done` runs
// at once.
#pragma once

#include "Core/Callback.h"
#include "Core/GameAudioManager.h"
#include "engine/scene/Node.h"

class Sprite;
class StaticRes;

inline constexpr Vec2 kGoalIconSize{64, 64};  // of a guest's payment, on the counter and in flight

struct Flyer {
    Flyer(const StaticRes* picture, Vec2 world, Vec2 size = kGoalIconSize);
    Callback ArriveAtGoal(Callback done) const;  // the node stays a moment longer for its trail to fade

    Node* node = nullptr;  // null without a HUD
    Sprite* sprite = nullptr;
};

void FlyBentToGoal(int picture, Vec2 world, bool rise_first, EAudioId sound, Callback done);
void FlyCoinToGoal(Vec2 world, Callback done);
