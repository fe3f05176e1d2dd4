// Lines of session scripts that the host or the game adds to the engine's own.
//
//     ScriptLines::Get().Add({"coins", "coins AMOUNT", 1, 1, [](Session&, const ScriptLine::Words& words) {
//         return Coins() == std::stoi(words[0]) ? "" : "there are other coins";
//     }});
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

class Session;

struct ScriptLine {
    using Words = std::vector<std::string>;  // after the name; quoted ones keep their quotes

    std::string name;  // one word, or two: "play level"
    std::string usage;
    size_t min_words = 0, max_words = 0;
    std::function<std::string(Session&, const Words&)> run;  // what went wrong; empty when all went well

    // "#" starts a comment, outside quotes. In quotes, \n is the return key and \" a quote.
    static Words Split(const std::string& line);
    static bool IsQuoted(const std::string& word);
    static std::string Unquoted(const std::string& word);
};

class ScriptLines {
public:
    static ScriptLines& Get();

    // Takes the place of a line of the same name. Always true, so that it can initialise a static.
    bool Add(ScriptLine line);
    const ScriptLine* Find(const std::string& name) const;

private:
    std::map<std::string, ScriptLine> lines_;
};
