// Looks at the running level as a player would and says what to tap next. It changes nothing, and remembers
// nothing from one look to the next.
#pragma once

#include <optional>

#include "host/player/Assignment.h"

class BaseFoodInfo;
class GameBaseFood;
class Node;
class ProcessMachine;
class ProcessMakingFood;
class ProductMachine;

class Cook {
public:
    struct Tap {
        Node* target = nullptr;
        bool throws_away = false;  // a double tap
    };
    // Orders younger than `reaction` seconds haven't been noticed yet.
    static std::optional<Tap> NextTap(float reaction);

private:
    // The urgency of each kind of tap: the highest one is made.
    enum EUrge { kAhead = 1, kMakeRoom, kAdd, kStart, kTakeOff, kBake, kServe, kRescue };

    Cook(const Assignment::Dishes& wanted, float least_patience);
    void Consider(int urge, Node* target, bool throws_away = false);

    void Serve();
    bool WaitsForCombo(int ready) const;
    void MoveOn(const Carrier& carrier);
    void MakeRoom();
    void Tend(ProcessMakingFood& slot);
    void Supply(GameBaseFood& food);
    void Add(const BaseFoodInfo& food, Node* target, int urge, bool must_go);
    void StartProducer(ProductMachine& machine, const BaseFoodInfo& food);
    int UrgeToCook(const GameBaseFood& food, const ProcessMachine& stove) const;  // 0: not now

    const Assignment plan_;
    const float least_patience_;
    int urge_ = 0;
    Tap tap_;
};
