// Tutorials and the pointing hand, for the maps and the chapter screen. A function returns true if a tutorial
// starts; `done` runs at its end. Otherwise `done` never runs.
#pragma once

#include "Core/Callback.h"
#include "engine/base/Math.h"

class Node;

namespace MapGuides {

bool StartTutor(int tutor, float delay, const Callback& done = {}, bool allow_outside = false);
// Starts the tutorial that introduces a booster on the chapter screen, if one is due.
bool StartBoosterTutor(const Callback& done);
// After failures: shows again how to use the booster marked as helpful, if the player has it. Returns that
// booster, or 0.
int RepeatBoosterTutor(const Callback& done);

void PointAt(const Node* target);  // the hand points at `target` for a second
// Shows sparkles on a pressed button, and runs `then` a moment later.
void ShowClick(Node* button, const Callback& then);

}  // namespace MapGuides
