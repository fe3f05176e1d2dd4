/*
 * Reads a script and carries it out line by line until one fails. PlayText hands each line to Run,
 * which splits it and looks up the name, first among the added lines and then in the built-in
 * table, so an added line can replace a built-in command. A step answers with an empty text or
 * with its fault, and the first fault is printed with the line's number and what is on the screen.
 */
#include "engine/run/Session.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/run/Runner.h"
#include "engine/run/ScriptLines.h"
#include "engine/run/Sight.h"

struct Session::Command {
    const char* name;
    const char* usage;
    size_t min_words, max_words;  // after the name
    std::string (Session::*run)(const Words& words);
};

const std::vector<Session::Command>& Session::Commands() {
    // Run checks the word limits before the call, so a step may read up to its minimum without
    // checking. Where one command has several forms, the limits span them all, and the step itself
    // tells them apart.
    static const std::vector<Command> commands{
        {"wait", "wait SECONDS | wait for WHAT | wait for no WHAT", 1, 3, &Session::Wait},
        {"tap", "tap WHAT", 1, 1, &Session::Tap},
        {"hold", "hold WHAT SECONDS", 2, 2, &Session::Hold},
        {"drag", "drag WHAT to WHAT | drag WHAT by X Y", 3, 4, &Session::Drag},
        {"scroll", "scroll VIEW to WHAT", 3, 3, &Session::Scroll},
        {"type", "type \"TEXT\"", 1, 1, &Session::Type},
        {"erase", "erase CHARACTERS", 1, 1, &Session::Erase},
        {"expect", "expect WHAT | expect no WHAT | expect WHAT \"TEXT\"", 1, 2, &Session::Expect},
        {"back", "back", 0, 0, &Session::Back},
        {"background", "background SECONDS", 1, 1, &Session::Background},
        {"resize", "resize WIDTH HEIGHT", 2, 2, &Session::Resize},
        {"shot", "shot FILE.png", 1, 1, &Session::Shot},
        {"tree", "tree", 0, 0, &Session::Tree},
        {"end", "end", 0, 0, &Session::End},
    };
    return commands;
}

std::string Session::Run(const std::string& line) {
    const Words words = ScriptLine::Split(line);
    // Blank lines and pure comments succeed, even after the game has ended.
    if (words.empty()) return {};
    // Names of two words are tried first: the first word alone may name another line.
    const ScriptLine* added = words.size() > 1 ? ScriptLines::Get().Find(words[0] + " " + words[1]) : nullptr;
    // How many words belong to the name: "play level 3" found as "play level" leaves just "3" for
    // the step.
    const size_t named = added ? 2 : 1;
    if (!added) added = ScriptLines::Get().Find(words[0]);
    if (added) {
        const ScriptLine line = *added;  // a copy, since the line may be replaced while it runs
        const Words rest(words.begin() + named, words.end());
        if (rest.size() < line.min_words || rest.size() > line.max_words) return "write it as " + line.usage;
        return ended_ ? "the game has ended" : line.run(*this, rest);
    }
    for (const Command& command : Commands()) {
        if (words[0] != command.name) continue;
        const Words rest(words.begin() + 1, words.end());
        if (rest.size() < command.min_words || rest.size() > command.max_words)
            return std::string("write it as ") + command.usage;
        // The end of the game is what "end" waits for, so it alone may still run then.
        if (ended_ && command.run != &Session::End) return "the game has ended";
        return (this->*command.run)(rest);
    }
    return "there is no such command";
}

bool Session::Play(const std::string& file) {
    std::ifstream in(file);
    std::stringstream text;
    text << in.rdbuf();
    // A directory can open like a file on some systems, so it is asked for separately. An empty
    // file only marks `text` as failed, not `in`, and plays as a script without lines.
    if (!in || std::filesystem::is_directory(file))
        return std::fprintf(stderr, "%s: can't be read\n", file.c_str()), false;
    return PlayText(text.str(), file);
}

bool Session::PlayText(std::string_view script, const std::string& name) {
    std::istringstream in{std::string(script)};
    std::string line;
    // Blank lines and comments count as well, so the number matches the file.
    for (int number = 1; std::getline(in, line); ++number) {
        const std::string fault = Run(line);
        if (fault.empty()) continue;
        // A failed line has at least one word, so something is left after the indent.
        line.erase(0, line.find_first_not_of(" \t"));
        std::fprintf(stderr, "%s:%d: %s: %s\nOn the screen after %.1f s:\n%s", name.c_str(), number,
                     line.c_str(), fault.c_str(), runner_.Seconds(), DescribeScreen().c_str());
        return false;
    }
    return true;
}
