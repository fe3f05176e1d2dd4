// A number that counts up to its new value, a step each frame, each with a sound.
#pragma once

#include "Core/Callback.h"

class Text;

// From the number that the text shows. It ends with the text's actions.
void CountUp(Text* text, int target, int step, Callback done);
int CountUpStep(int difference);  // reaches it in a hundred steps or so
