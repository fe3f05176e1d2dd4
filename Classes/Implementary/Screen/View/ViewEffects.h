// Effects that decorate a view.
#pragma once

class Node;

class ViewEffects {
public:
    // On the node's children "Image_star1", "Image_star2" and so on, up to the first number that is missing.
    // Each sets in at a moment of its own within 3 s, and goes on until its actions are stopped.
    static void RunStarsEffect(Node* node, bool stop = true);  // swells and shrinks
    static void RunBalloonEffect(Node* node);                  // drifts
};
