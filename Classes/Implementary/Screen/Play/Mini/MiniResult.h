// The card at the end of a mini game: a cook who cheers or is sad, and the ways out.
#pragma once

#include <initializer_list>
#include <string>

#include "Core/Callback.h"
#include "Implementary/Screen/Play/Game/ButtonLock.h"

class Node;
class Skeleton;

class MiniResult {
public:
    struct Way {
        std::string button;  // on the card
        Callback go;         // when the card has gone
    };

    void Bind(Node* root, const char* name);
    Widget* mask() const { return mask_; }
    Widget* card() const { return card_; }

    // The close button leads where the last of `ways` does. If the card can't be shown, the player goes there
    // at once.
    void Enter(bool won, ButtonLock& buttons, std::initializer_list<Way> ways);

private:
    Widget *mask_ = nullptr, *card_ = nullptr;  // owned by the layout
    Skeleton* cook_ = nullptr;
};
