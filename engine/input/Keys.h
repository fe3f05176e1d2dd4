// Keys, text input and shakes. Escape is the device's back key.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Node;

enum class Key { Back, Backspace, Return, Other };

class Keys {
public:
    static Keys& Get();
    Keys();
    ~Keys();

    // Calls `released` for a key that is released while the node is in the current scene. A node with a
    // global order above 0 takes the keys from all nodes below it.
    void Listen(Node* node, std::function<void(Key)> released);
    void Remove(Node* node);
    void Release(Key key);

private:
    struct State;
    std::unique_ptr<State> state_;
};

// Receives typed text; only one receiver does at a time.
class TextReceiver {
public:
    virtual ~TextReceiver();  // detaches
    // A whole chunk, as the keyboard gives it; a line feed is the return key.
    virtual void Insert(std::string_view chunk) = 0;
    virtual void DeleteBackward() = 0;
    virtual void Attached() {}
    virtual void Detached() {}

    // Both raise the engine's event, "keyboard_show" or "keyboard_hide".
    bool AttachKeyboard();
    bool DetachKeyboard();
    static TextReceiver* Current();
};

// A sample of the accelerometer, which reports only while switched on. On a desktop a key injects shakes.
struct Shake {
    double x = 0, y = 0, z = 0, time = 0;
};
class Accelerometer {
public:
    static Accelerometer& Get();
    void SwitchOn(std::function<void(const Shake&)> sample) { sample_ = std::move(sample); }
    void SwitchOff() { sample_ = nullptr; }
    void Inject(const Shake& shake) {
        if (auto run = sample_) run(shake);
    }

private:
    std::function<void(const Shake&)> sample_;
};
