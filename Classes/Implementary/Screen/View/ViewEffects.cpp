#include "Implementary/Screen/View/ViewEffects.h"

#include <string>

#include "Core/Common.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"

namespace {

ActionCollection& Animations() { return *Common::SharedActionCollection(); }

void ForEachStar(Node* node, const std::function<void(Node* star, float delay)>& run) {
    if (!node) return;
    for (int n = 1; Node* star = node->Child("Image_star" + std::to_string(n)); ++n)
        run(star, Random::Get().Float(0, 3));
}

}  // namespace

void ViewEffects::RunStarsEffect(Node* node, bool stop) {
    ForEachStar(node, [stop](Node* star, float delay) {
        if (stop) star->StopAllActions();
        star->SetScale(1);
        Animations().DelayTimeFunc(star, delay,
                                   [star] { Animations().ScaleAvgNode(star, 0.13f, 2.5f, true); });
    });
}

void ViewEffects::RunBalloonEffect(Node* node) {
    ForEachStar(node, [](Node* star, float delay) {
        Animations().DelayTimeFunc(star, delay, [star] {
            Animations().NodeFlutter(star, star->Position(), {30, 20});
        });
    });
}
