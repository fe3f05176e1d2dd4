/*
 * Remembers the layout scale of the root's direct children once, when it is built, and multiplies
 * it by one common factor whenever the screen's size changes. The nodes are held by plain
 * pointers, so they must outlive this object.
 */
#include "Implementary/Screen/Menu/Hud/FrameMenuLayoutAdapter.h"

#include <set>

#include "Implementary/Screen/ViewAdapterUtils.h"
#include "engine/scene/Node.h"

FrameMenuLayoutAdapter::FrameMenuLayoutAdapter(Node* root) : root_(root) {
    // These aren't scaled here: the mask fills the screen, and the others go into lists that scale them.
    static const std::set<std::string> kUnscaled = {"Panel_gift_template", "Panel_activity_template",
                                                    "Panel_piggy_btn",     "Panel_process_reward",
                                                    "Image_month_card",    "Panel_mystic_shop_btn",
                                                    "Panel_city_tea",      "Image_donotpopad_gift",
                                                    "Image_free_gems",     "Panel_mask"};
    for (const Ref<Node>& child : root->Children())
        if (!kUnscaled.contains(child->Name())) drawn_.emplace_back(child.get(), child->Scale());
    Adapt();
}

void FrameMenuLayoutAdapter::Adapt() {
    scale_ = ViewAdapterUtils::GetBestScale(root_, 1.87f, 0.45f);
    // Starts from the stored scale, so repeated calls don't add up: 0.8 with a factor of 0.5 gives
    // 0.4 each time.
    for (const auto& [block, scale] : drawn_) block->SetScale(scale * scale_);
}
