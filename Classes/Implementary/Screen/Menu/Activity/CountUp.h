// A number that counts up to its new value, a step each frame, each with a sound.
#pragma once

#include "Core/Callback.h"

class Text;

// Starts from the number in `text`, and stops with the actions of `text`.
void CountUp(Text* text, int target, int step, Callback done);
int CountUpStep(int difference);  // about a hundredth of `difference`, at least 1
