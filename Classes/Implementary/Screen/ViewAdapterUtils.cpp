#include "Implementary/Screen/ViewAdapterUtils.h"

#include "engine/scene/Node.h"

float ViewAdapterUtils::GetBestScale(const Node* node, float widest, float smallest) {
    if (!node || node->Size().y <= 0 || widest <= 1 || smallest < 0 || smallest > 1) return 1;
    const float ratio = node->Size().x / node->Size().y;
    return ratio >= widest ? 1 : (1 - smallest) * (ratio - 1) / (widest - 1) + smallest;
}
