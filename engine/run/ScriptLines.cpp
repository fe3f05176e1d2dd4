/*
 * Cuts script lines into words and keeps the added lines by name. Split leaves the quotes on, so
 * that later steps can tell a quoted word from a plain one, and Unquoted strips them when the text
 * itself is needed.
 */
#include "engine/run/ScriptLines.h"

#include <utility>

ScriptLine::Words ScriptLine::Split(const std::string& line) {
    std::vector<std::string> words;
    bool in_word = false, quoted = false;
    for (size_t i = 0; i < line.size(); ++i) {
        char c = line[i];
        if (!quoted && c == '#') break;
        if (!quoted && std::isspace(static_cast<unsigned char>(c))) {
            in_word = false;
            continue;
        }
        if (!std::exchange(in_word, true)) words.emplace_back();
        if (c == '"') quoted = !quoted;
        // This comes after the quote test, so an escaped quote doesn't end the quotes: "a \"b\" c"
        // stays one word.
        if (quoted && c == '\\' && i + 1 < line.size()) c = line[++i] == 'n' ? '\n' : line[i];
        words.back() += c;
    }
    return words;
}

bool ScriptLine::IsQuoted(const std::string& word) {
    return word.size() > 1 && word.front() == '"' && word.back() == '"';
}

std::string ScriptLine::Unquoted(const std::string& word) {
    return IsQuoted(word) ? word.substr(1, word.size() - 2) : word;
}

ScriptLines& ScriptLines::Get() {
    static ScriptLines lines;
    return lines;
}

bool ScriptLines::Add(ScriptLine line) {
    // Copied first, as the move empties the line's own name.
    const std::string name = line.name;
    lines_[name] = std::move(line);
    return true;
}

const ScriptLine* ScriptLines::Find(const std::string& name) const {
    const auto found = lines_.find(name);
    return found == lines_.end() ? nullptr : &found->second;
}
