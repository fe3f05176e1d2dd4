// How the board of a won level comes in: a flash, the title, confetti, the cook, the turning light.
#pragma once

class Skeleton;
class Widget;

class WinShow {
public:
    void Bind(Widget* panel, int cook_ani);  // `panel` holds a "panel_mask" and an "Image_bg"
    void Play();

private:
    Widget *panel_ = nullptr, *mask_ = nullptr, *board_ = nullptr;
    Skeleton* cook_ = nullptr;
    int cook_ani_ = 0;
    float title_y_ = 0;
};
