// Runs the actions of all nodes, in the order in which they were started. Nodes own no list of their own:
// their actions are linked with each other.
#pragma once

#include <vector>

#include "engine/scene/Action.h"

class ActionRunner {
public:
    static ActionRunner& Get();

    void Add(Node* node, Ref<Action> action);
    // Stops the action where it is: its end isn't shown.
    void Stop(Action* action);
    void StopAll(Node* node);
    // Held actions wait: their node is paused or not in the running scene.
    void Hold(Node* node, bool held);
    void Tick(float dt);
    static Action* Next(const Action* action) { return action->next_; }  // of the same node

    // --- For actions made of others
    // Starts the step if necessary, then moves it on.
    static bool Go(Action& step, Node* target, float dt);
    // Starts the step if necessary, then shows it at `t`, a share of its duration: for steps inside Eased().
    static void Show(Action& step, Node* target, float t);
    // Shows the step's end and calls its Stop().
    static void Finish(Action& step, Node* target);
    static void Rewind(Action& step) { step.started_ = false; }
    static float LeftOver(const Action& step) { return step.left_over_; }
    // True once the action that runs now was stopped from inside itself: it must do nothing further.
    static bool Interrupted();

    // Sets the scale without making the node forget its rest scale.
    static void Scale(Node* node, Vec2 scale);

private:
    struct Entry {
        Ref<Action> action;  // null: stopped
        bool held = false;
    };
    void Advance(Action* action, float dt);
    Ref<Action> Take(Action* action);  // removes it from the list and from its node
    void Sweep();

    std::vector<Entry> entries_;
    Action* current_ = nullptr;  // the action being moved on; null once it was stopped from inside
    Ref<Action> stopped_;        // keeps an action alive that was stopped while it ran
    bool ticking_ = false, has_gaps_ = false;
};
