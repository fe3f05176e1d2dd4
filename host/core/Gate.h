// Every call that the game makes to the host passes here, and every answer, so that a script or a test can
// make any method misbehave as real services do, and can see what was called.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/HostAnswers.h"

namespace host {

inline const std::string kBridge = "com/orvane/tessmoor/bridge/";

class Gate;

// One call that the game makes to the host. It may be kept, and answered later. The game never hears the
// answer inside the call.
struct Call {
    Gate* gate;
    std::string class_path, method;
    Value::List arguments;

    Value operator[](size_t at) const { return at < arguments.size() ? arguments[at] : Value(); }
    Value Request() const;  // the first argument, read as JSON

    void Answer(const std::string& entry, Value::List values = {}) const {
        AnswerAs(class_path, entry, values);
    }
    void AnswerAs(const std::string& other_class, const std::string& entry, Value::List values) const;
    // Answers a request that came with a number: its last argument, or "funcId" in its JSON.
    void AnswerRequest(const Value::Map& answer) const;
};

struct Method {
    // How a method fails. Only methods that have a Failure need the network.
    using Failure = std::function<void(const Call&, int code)>;

    Method(const char* name, Value always = {}) : name(name), run([always](const Call&) { return always; }) {}
    template <std::invocable<const Call&> Function>
    Method(const char* name, Function function, Failure fail = {}) : name(name), fail(std::move(fail)) {
        run = [function](const Call& call) -> Value {
            if constexpr (std::is_void_v<decltype(function(call))>)
                return function(call), Value();
            else
                return function(call);
        };
    }

    std::string name;
    std::function<Value(const Call&)> run;
    Failure fail;
};

class Gate {
public:
    static constexpr int kNoNetwork = 4000;

    struct Rule {
        enum Kind { Normal, Late, Twice, Fail, Wrong, Never, Missing } kind = Normal;
        double number = 0;  // Late: seconds; Fail: the code
        enum Flaw { Any, NoJson, NoValues, NoIds, OtherProduct } flaw = Any;
    };

    ~Gate();

    void Add(const std::string& class_path, std::vector<Method> methods);
    // Sets the rule for all methods of this name; "*" sets it for methods without a rule of their own.
    // Returns false if there is no such method.
    bool SetRule(const std::string& method, Rule rule);
    void Answer(const std::string& method, const std::string& class_path, const std::string& entry,
                Value::List values);

    void Note(const std::string& method, const Value::List& arguments);  // records a call or a web request
    int Calls(const std::string& method) const;
    bool WasCalledWith(const std::string& method, const std::string& text) const;  // in one of its last calls

    bool online = true;

private:
    struct Heard {
        int count = 0;
        std::deque<Value::List> last;
    };
    void Register(const std::string& class_path, const Method& method);
    Rule RuleOf(const std::string& method) const;

    std::vector<std::pair<std::string, Method>> methods_;  // with their classes
    int delayed_ = 0;
    // Guards `rules_` and `heard_`: other threads call methods for crash logs and archives.
    mutable std::mutex lock_;
    std::map<std::string, Rule> rules_;
    std::map<std::string, Heard> heard_;
};

}  // namespace host
