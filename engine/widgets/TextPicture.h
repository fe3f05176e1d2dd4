// Texts as pictures. Equal texts share one, which is freed with the last text that shows it.
#pragma once

#include "engine/widgets/TextLayout.h"

class TextPicture : public Object {
public:
    // `scale` is the number of pixels for a unit.
    static Ref<TextPicture> Of(const TextStyle& style, float scale);

    Ref<Picture> picture;  // null if there is nothing to see
    Rect box;              // in units, from the lower left corner of the text's own box
    float scale = 1;
};
