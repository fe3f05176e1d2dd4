/*
 * Holds the waiting callbacks and routes the host's answers to them. Set and SetPair fill the
 * slots first and then listen on every class that kEntries lists for the entry. An answer passes
 * through Hear, which checks the number of values, to Deliver, which clears slots and runs the
 * callback.
 */
#include "Platform/Bridge/Slot.h"

#include <optional>

#include "Platform/Bridge/EntryTable.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/Log.h"
#include "engine/scene/Scheduler.h"

namespace {

using host_classes::kEntries;

struct Waiting {
    HostCalls::Method hear;
    bool kept = false;
    std::optional<Entry> other;  // the other entry of a pair
    bool is_failure = false;
};

Waiting& At(Entry entry) {
    // Never destroyed: callbacks hold objects that may not outlive the engine.
    static auto* slots = new std::array<Waiting, static_cast<size_t>(Entry::Count)>;
    return (*slots)[static_cast<size_t>(entry)];
}

void Deliver(Entry entry, const Value::List& values) {
    // A copy, because the slot is cleared before the callback runs.
    const Waiting waiting = At(entry);
    if (!waiting.kept) At(entry) = {};
    // Clears the twin as well, so a late failure after a success finds nothing to run.
    if (waiting.other) At(*waiting.other) = {};
    if (waiting.hear) waiting.hear(values);
}

// Either half of a pair that comes up short ends in the failure callback, with an empty list.
void Hear(const EntryRow& row, const Value::List& values) {
    if (values.size() >= row.parameters.size()) return Deliver(row.entry, values);
    LogFault("%s: the answer lacks values", row.name);
    const Waiting& waiting = At(row.entry);
    if (waiting.other)
        Deliver(waiting.is_failure ? row.entry : *waiting.other, {});
    else if (!waiting.kept && row.parameters.find('Z') != row.parameters.npos)
        Deliver(row.entry, {});  // the missing bool reads as false
}

// Rows with a result are skipped: SetProvider serves those.
void Listen(const EntryRow& row) {
    for (const char* class_path : row.classes)
        if (class_path && row.result == 'V')
            HostAnswers::Get().Listen(class_path, row.name,
                                      [&row](const auto& values) { Hear(row, values); });
}

void Listen(Entry entry) {
    for (const EntryRow& row : kEntries)
        if (row.entry == entry) Listen(row);
}

}  // namespace

void Slot::Set(Entry entry, Hear hear, bool kept) {
    At(entry) = {.hear = std::move(hear), .kept = kept};
    Listen(entry);
}

void Slot::SetPair(Entry success, Hear done, Entry failure, Hear failed) {
    At(success) = {.hear = std::move(done), .other = failure};
    At(failure) = {.hear = std::move(failed), .other = success, .is_failure = true};
    Listen(success);
    Listen(failure);
}

void Slot::SetProvider(Entry entry, Hear answer) {
    for (const EntryRow& row : kEntries)
        if (row.entry == entry) HostAnswers::Get().Provide(row.classes[0], row.name, answer);
}

void Slot::Answer(Entry entry, Value::List values) {
    RunOnMainThread([entry, values = std::move(values)] { Deliver(entry, values); });
}

void Slot::ListenToAll() {
    for (const EntryRow& row : kEntries) Listen(row);
}

// Providers live in HostAnswers, not in the slots, so they are replaced there by empty functions.
void Slot::EmptyAll() {
    for (const EntryRow& row : kEntries) {
        At(row.entry) = {};
        if (row.result != 'V') SetProvider(row.entry, {});
    }
}
