// The services that live as long as the game, by role.
#pragma once

class ActionCollection;

class Common {
public:
    static ActionCollection* SharedActionCollection();  // animations of nodes
};
