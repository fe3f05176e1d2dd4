/*
 * Plays one fireworks animation in the middle of a node, with a bang sound. The callback goes
 * along with the animation; where no parent exists or the animation can't start, it runs here at
 * once and no sound plays.
 */
#include "Implementary/Screen/Menu/Gift/FireworksView.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "engine/scene/Node.h"

REGISTER_VIEW(FireworksView)

void FireworksView::PlayFireworks(const Callback& done) {
    const FireworksView* view = CurrentScreen() ? Views().GetFireworksView() : nullptr;
    PlayFireworksWithParent(view ? view->sky_ : nullptr, 1, done);
}

void FireworksView::PlayFireworksWithParent(Node* parent, int order, const Callback& done) {
    constexpr int kFireworks = 30;
    constexpr EAudioId kBangs = 116;
    if (!parent) return Run(done);
    // Children that share order 0 with the fireworks move up to 1, so that the fireworks end up
    // behind them. They keep that order afterwards. The loop walks a copy of the list, so
    // reordering can't disturb it.
    if (order == 0)
        for (const Ref<Node>& child : std::vector(parent->Children()))
            if (child->Order() == 0) child->SetOrder(1);
    if (!PlayAniNode(parent, kFireworks, parent->Size() / 2, order, kFireworks, done)) return Run(done);
    Sounds().PlayEffect(kBangs);
}
