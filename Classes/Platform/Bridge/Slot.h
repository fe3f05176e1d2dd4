// Where callbacks wait for the host's answers: one slot for each entry, so that a new request takes the place
// of one that waits. An answer that finds its slot empty is dropped.
//
//     Slot::Once(Entry::Clipboard, done);
//     Tell(kCommon, "GetStringFromClipboard");
//
// A callback gets the answer's values as its own parameters' types; values that an entry doesn't bring are 0
// or empty. An answer with fewer values than its entry declares counts as a failure where the entry can
// report one (it's one of a pair, or brings a bool), and is dropped otherwise.
#pragma once

#include <functional>
#include <type_traits>
#include <utility>

#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/Bridge/Entry.h"

class Slot {
public:
    // The callback leaves its slot before it runs, so it may call Once again.
    template <class Function>
    static void Once(Entry entry, Function done) {
        Set(entry, Adapt(std::function(std::move(done))), false);
    }
    template <class Function>
    static void Kept(Entry entry, Function listener) {
        Set(entry, Adapt(std::function(std::move(listener))), true);
    }
    // Only the first of the two answers counts.
    template <class Done, class Failed>
    static void Pair(Entry success, Done done, Entry failure, Failed failed) {
        SetPair(success, Adapt(std::function(std::move(done))), failure,
                Adapt(std::function(std::move(failed))));
    }
    // For an entry with a result. The function runs on the host's thread.
    template <class Function>
    static void Provide(Entry entry, Function answer) {
        SetProvider(entry, Adapt(std::function(std::move(answer))));
    }
    static void Empty(Entry entry) { Set(entry, {}, false); }

    // Answers in the host's place, in a later frame: for a method that the host lacks.
    static void Answer(Entry entry, Value::List values);

    static void ListenToAll();
    static void EmptyAll();

private:
    using Hear = std::function<Value(const Value::List&)>;

    template <class Result, class... Parameters>
    static Hear Adapt(std::function<Result(Parameters...)> function) {
        if (!function) return {};
        return [function = std::move(function)](Value::List values) {
            values.resize(sizeof...(Parameters));
            return Invoke(function, values, std::index_sequence_for<Parameters...>());
        };
    }
    template <class Result, class... Parameters, size_t... at>
    static Value Invoke(const std::function<Result(Parameters...)>& function, const Value::List& values,
                        std::index_sequence<at...>) {
        if constexpr (std::is_void_v<Result>)
            return function(host_call::As<std::decay_t<Parameters>>(values[at])...), Value();
        else
            return function(host_call::As<std::decay_t<Parameters>>(values[at])...);
    }

    static void Set(Entry entry, Hear hear, bool kept);
    static void SetPair(Entry success, Hear done, Entry failure, Hear failed);
    static void SetProvider(Entry entry, Hear answer);
};
