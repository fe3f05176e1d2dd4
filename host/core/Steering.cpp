// The script lines that steer the host's answers and its sheets.
#include <algorithm>

#include "host/core/Host.h"

namespace host {

namespace {

// The word's place in the list; -1 when it isn't there.
int PlaceOf(const std::string& word, std::initializer_list<const char*> list) {
    const auto found = std::ranges::find(list, word);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

// The places in both lists are cast to `Rule::Kind` and `Rule::Flaw`, so the words must stand in
// the order of those enumerators. "answer pay late 2" gives place 1 and the number 2; "wrong"
// without a detail finds "" at place 0.
std::string SetRule(Gate& gate, const Words& words) {
    using Rule = Gate::Rule;
    const std::string detail = words.size() > 2 ? words[2] : "";
    const int kind = PlaceOf(words[1], {"normal", "late", "twice", "fail", "wrong", "never", "missing"});
    const int flaw = kind == Rule::Wrong ? PlaceOf(detail, {"", "json", "values", "ids", "product"}) : 0;
    if (kind < 0 || flaw < 0 || ((kind == Rule::Late || kind == Rule::Fail) && detail.empty()))
        return Host::kMiswritten;
    const Rule rule{static_cast<Rule::Kind>(kind), Value(detail).AsDouble(), static_cast<Rule::Flaw>(flaw)};
    return gate.SetRule(words[0], rule) ? "" : "the host has no such method";
}

std::string ExpectCall(const Gate& gate, const Words& words) {
    const int calls = gate.Calls(words[0]);
    // Two words mean a search for a text, even if the second is a number: "called pay 2" looks for
    // a call that holds "2", while "called pay 2 times" compares the count. "0 times" holds if no
    // call came.
    if (words.size() == 2)
        return gate.WasCalledWith(words[0], words[1]) ? "" : "no call of it holds this text";
    if (words.size() == 3 && words[2] != "times") return Host::kMiswritten;
    const bool holds = words.size() == 1 ? calls > 0 : calls == Value(words[1]).AsInt();
    return holds ? "" : "it was called " + std::to_string(calls) + " times";
}

}  // namespace

void AddSteering(Host& host) {
    host.AddLine("answer",
                 "answer METHOD late SECONDS | twice | fail CODE | wrong [json|values|ids|product] | never | "
                 "missing | normal",
                 2, 3, [&](const Words& words) { return SetRule(host.gate, words); });
    host.AddLine(
        "called", "called METHOD | called METHOD \"TEXT\" | called METHOD COUNT times", 1, 3,
        [&](const Words& words) { return ExpectCall(host.gate, words); }, true);
    host.AddLine("send", "send CLASS ENTRY VALUE...", 2, 15, [](const Words& words) {
        // The first two words are the class and its entry, and the rest is passed on as the
        // values; with nothing after them the list is empty.
        HostAnswers::Get().Answer(words[0], words[1], {words.begin() + 2, words.end()});
        return "";
    });
    host.AddLine("sheets", "sheets confirm | sheets show", 1, 1, [&](const Words& words) {
        // Show() reads this switch when a sheet is asked for, so it acts on later sheets; one that
        // is open or waiting stays as it is.
        host.sheets.confirms = words[0] == "confirm";
        return host.sheets.confirms || words[0] == "show" ? "" : Host::kMiswritten;
    });
}

}  // namespace host
