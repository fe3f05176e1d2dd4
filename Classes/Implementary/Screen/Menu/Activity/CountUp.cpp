/*
 * Adds a step to the number that the text shows, and repeats through a delay on the text until the
 * target is reached, so the text itself holds the count between steps.
 */
#include "Implementary/Screen/Menu/Activity/CountUp.h"

#include <algorithm>
#include <string>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/widgets/Text.h"

int CountUpStep(int difference) {
    constexpr int kFewest = 10, kSteps = 100;
    // Rounds up: a difference of 250 gives (250 + 99) / 100 = 3, so 84 steps cover it.
    return difference < kFewest ? 1 : std::max(1, (difference + kSteps - 1) / kSteps);
}

void CountUp(Text* text, int target, int step, Callback done) {
    constexpr EAudioId kStepSound = 10;
    const int next = Utils::ToInt(text->String()) + step;
    text->SetString(std::to_string(std::min(next, target)));
    if (next >= target) return Run(done);
    Sounds().PlayEffect(kStepSound);
    Animations().DelayTimeFunc(text, 0, [=] { CountUp(text, target, step, done); });
}
