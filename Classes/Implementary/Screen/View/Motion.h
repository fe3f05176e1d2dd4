// Movements that many views give to their widgets.
#pragma once

#include "Core/Callback.h"

class Armature;
class Node;

void Breathe(Node* node, float scale = 1);

// Plays an armature of the animation table over `at`, with its number as tag. If the armature or `at` is
// missing, `done` runs at once, so that no sequence waits for it.
Armature* PlayOnce(Node* host, int animation, const Node* at, const Callback& done, float speed = 1);
// Moves the node and what it holds by the timeline of an animation's layout, for ever.
void LoopTimeline(Node* node, int animation);
