// Plays a script of plain lines as a player would, through real touches and keys.
// tests/session/README.md lists the commands.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

class Runner;

class Session {
public:
    // The patience is how many seconds a thing may take to appear.
    explicit Session(Runner& runner, double patience = 30) : runner_(runner), patience_(patience) {}

    // Returns false at the first line that fails, and prints it, the reason and what is on the screen.
    bool Play(const std::string& file);
    bool PlayText(std::string_view script, const std::string& name);

    // --- For the lines that others add, see ScriptLines
    std::string Run(const std::string& line);  // what went wrong; empty when all went well
    bool Pass(double secs);                    // runs at least one frame; false once the game has ended
    bool Until(double secs, const std::function<bool()>& is_true);
    // Returns the place once a finger can reach the thing; empty, with a `fault`, if that takes too long.
    std::optional<Vec2> Reach(const std::string& what, std::string& fault);
    bool Stroke(Vec2 from, Vec2 to, double secs);
    Runner& runner() const { return runner_; }
    double patience() const { return patience_; }
    bool has_ended() const { return ended_; }  // the window was closed, or the game has quit

private:
    using Words = std::vector<std::string>;  // quoted ones keep their quotes
    struct Command;
    static const std::vector<Command>& Commands();

    // All of these answer what went wrong; an empty text when all went well.
    std::string Wait(const Words& words);
    std::string Tap(const Words& words);
    std::string Hold(const Words& words);
    std::string Drag(const Words& words);
    std::string Scroll(const Words& words);
    std::string Type(const Words& words);
    std::string Erase(const Words& words);
    std::string Expect(const Words& words);
    std::string Back(const Words& words);
    std::string Background(const Words& words);
    std::string Resize(const Words& words);
    std::string Shot(const Words& words);
    std::string Tree(const Words& words);
    std::string End(const Words& words);

    Runner& runner_;
    double patience_;
    bool ended_ = false;
};
