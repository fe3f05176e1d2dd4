// A named addition to a node: it hears when it is added and removed, when the node enters and leaves the
// running scene, and every frame in between.
#pragma once

#include <string>

#include "engine/base/Object.h"

class Node;

class Component : public Object {
public:
    explicit Component(std::string name) : name_(std::move(name)) {}
    const std::string& Name() const { return name_; }
    Node* Owner() const { return owner_; }

    virtual void OnAdded() {}
    virtual void OnRemoved() {}
    virtual void OnEnter() {}
    virtual void OnExit() {}
    virtual void Update(float dt) {}

private:
    friend class Node;
    std::string name_;
    Node* owner_ = nullptr;
};
