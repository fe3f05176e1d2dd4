// Fireworks for a big reward. They are no pop-up: other pop-ups don't wait for them, and nothing closes them.
#pragma once

#include "Implementary/Screen/ViewLogic.h"

class FireworksView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    // Each call has fireworks of its own, so none cuts another off. `done` runs once: at their end, or at
    // once when they can't be shown.
    static void PlayFireworks(const Callback& done = {});  // over all menus of the running screen
    // In the middle of `parent`. Order 0: behind all its children.
    static void PlayFireworksWithParent(Node* parent, int order, const Callback& done = {});

    void InitView(Node* root) override { Bind(root, {{"Panel_sky", sky_}}); }
    bool CloseAllUI() override { return false; }

private:
    Node* sky_ = nullptr;
};
