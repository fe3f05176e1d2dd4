// The board that several views show for a lost level: the level's name, its goal and rule, what was reached.
#pragma once

#include "Core/Ids.h"

class Node;
class Skeleton;
class Widget;

class FailureBoard {
public:
    static constexpr EAudioId kSound = 112;

    void Bind(Widget* board, int cook_ani);
    void Show(bool shows_energy);  // fills the board; its title and the lost energy appear a moment later
    Widget* close() const { return close_; }

private:
    void ShowLostEnergy();

    Widget *board_ = nullptr, *close_ = nullptr;
    Skeleton* cook_ = nullptr;
    int cook_ani_ = 0;
};
