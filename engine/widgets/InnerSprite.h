// The sprites that widgets draw their pictures with. They fill the widget's box and have no parent.
#pragma once

#include "engine/render/Sprite.h"

inline Ref<Sprite> InnerSprite() {
    auto sprite = Make<Sprite>();
    sprite->SetAnchor({});
    return sprite;
}

inline Ref<Sprite> CloneInner(const Ref<Sprite>& sprite) {
    if (!sprite) return nullptr;
    const Ref<Node> copy = sprite->Clone();
    return static_cast<Sprite*>(copy.get());
}
