/*
 * Stands between the game's calls and the services' methods, and bends both by rules that are set
 * per method name. A registered call is noted, then run or made to fail; its answer comes back
 * through Gate::Answer, which may drop, delay, double or spoil it before HostAnswers gets it.
 * Rules and notes share one lock, which is held only while they're read or changed, not while a
 * method runs.
 */
#include "host/core/Gate.h"

#include <algorithm>

#include "engine/scene/Scheduler.h"
#include "host/core/JsonText.h"

namespace host {

namespace {

// Older calls are dropped, though the count goes on.
constexpr size_t kCallsKept = 64;

bool IsText(const Value& value) { return value.GetKind() == Value::Kind::Text; }
// Judged by the first character alone: a leading space makes it plain text.
bool IsJson(const Value& value) { return IsText(value) && value.AsText().find_first_of("{[") == 0; }

// Blanks the texts among the outermost members: {"id":"a7","n":3} becomes {"id":"","n":3}. Plain
// text becomes empty, and other kinds stay as they are.
Value WithoutIds(const Value& value) {
    if (!IsJson(value)) return IsText(value) ? "" : value;
    Value::Map members = ParseJson(value.AsText()).AsMap();
    for (auto& [name, member] : members)
        if (IsText(member)) member = "";
    return ToJson(members);
}

void Spoil(Value::List& values, Gate::Rule::Flaw flaw) {
    using Rule = Gate::Rule;
    // Settles "Any" first, by what the values offer, so that the lines below see a definite flaw.
    if (flaw == Rule::Any) flaw = std::ranges::any_of(values, IsJson) ? Rule::NoJson : Rule::NoValues;
    if (flaw == Rule::NoValues) values.clear();
    if (const auto first = std::ranges::find_if(values, IsText);
        flaw == Rule::OtherProduct && first != values.end())
        *first = "another.product";
    for (Value& value : values) {
        if (flaw == Rule::NoJson && IsJson(value)) value = "<html>Bad gateway</html>";
        if (flaw == Rule::NoIds) value = WithoutIds(value);
    }
}

}  // namespace

Value Call::Request() const { return ParseJson((*this)[0].AsText()); }

void Call::AnswerAs(const std::string& other_class, const std::string& entry, Value::List values) const {
    gate->Answer(method, other_class, entry, std::move(values));
}

void Call::AnswerRequest(const Value::Map& answer) const {
    // Without arguments the index wraps round to a huge number, for which operator[] gives an
    // empty value. The request's JSON is then asked for the number.
    const Value last = (*this)[arguments.size() - 1];
    const int number = last.GetKind() == Value::Kind::Int ? last.AsInt() : Request()["funcId"].AsInt();
    AnswerAs(kBridge + "AndroidCommon", "CallbackCPPFunction", {number, ToJson(answer)});
}

// Timers and registered functions hold a pointer to this gate, so both must go before it does.
Gate::~Gate() {
    Scheduler::Get().CancelAll(this);
    for (const auto& [class_path, method] : methods_) HostCalls::Get().Remove(class_path, method.name);
}

void Gate::Add(const std::string& class_path, std::vector<Method> methods) {
    for (Method& method : methods) {
        // Must come before the move, which empties the method.
        Register(class_path, method);
        methods_.emplace_back(class_path, std::move(method));
    }
}

void Gate::Register(const std::string& class_path, const Method& method) {
    const auto run = [this, class_path, method](const Value::List& arguments) {
        Note(method.name, arguments);
        const Call call{this, class_path, method.name, arguments};
        // A method without a Failure runs even when offline or under a Fail rule.
        if (!method.fail) return method.run(call);
        const Rule rule = RuleOf(method.name);
        if (rule.kind != Rule::Fail && online) return method.run(call);
        // A Fail rule goes before the lost network: with code 7 the game gets 7 even when offline,
        // and 4000 only without such a rule.
        method.fail(call, rule.kind == Rule::Fail ? static_cast<int>(rule.number) : kNoNetwork);
        return Value();
    };
    // Shares `run`, since HostCalls copies the registered function for each call.
    HostCalls::Get().Register(
        class_path, method.name,
        [run = std::make_shared<decltype(run)>(run)](const auto& all) { return (*run)(all); });
}

bool Gate::SetRule(const std::string& name, Rule rule) {
    bool is_known = name == "*";
    // Goes through the whole list, as several classes can have a method of this name. Any rule but
    // Missing registers it again, which brings back one that was removed.
    for (const auto& [class_path, method] : methods_) {
        if (method.name != name) continue;
        is_known = true;
        if (rule.kind == Rule::Missing)
            HostCalls::Get().Remove(class_path, name);
        else
            Register(class_path, method);
    }
    std::lock_guard guard(lock_);
    // Kept even for an unknown name, though the result is then false.
    rules_[name] = rule;
    return is_known;
}

// The method's own rule comes first, then "*". A Normal rule counts as none, so it doesn't shield
// a method from "*". The copy lets callers go on without the lock.
Gate::Rule Gate::RuleOf(const std::string& method) const {
    std::lock_guard guard(lock_);
    for (const std::string& name : {method, std::string("*")})
        if (const auto found = rules_.find(name); found != rules_.end() && found->second.kind != Rule::Normal)
            return found->second;
    return {};
}

void Gate::Answer(const std::string& method, const std::string& class_path, const std::string& entry,
                  Value::List values) {
    const Rule rule = RuleOf(method);
    if (rule.kind == Rule::Never) return;
    if (rule.kind == Rule::Wrong) Spoil(values, rule.flaw);
    // Captures copies, as a late answer is sent after this function has returned; they're taken
    // after the spoiling. The unused float lets the scheduler call it too.
    const auto send = [=](float = 0) { HostAnswers::Get().Answer(class_path, entry, values); };
    if (rule.kind == Rule::Late)
        return Scheduler::Get().Once(this, std::to_string(++delayed_), static_cast<float>(rule.number), send);
    send();
    if (rule.kind == Rule::Twice) send();
}

void Gate::Note(const std::string& method, const Value::List& arguments) {
    std::lock_guard guard(lock_);
    Heard& heard = heard_[method];
    ++heard.count;
    heard.last.push_back(arguments);
    if (heard.last.size() > kCallsKept) heard.last.pop_front();
}

int Gate::Calls(const std::string& method) const {
    std::lock_guard guard(lock_);
    const auto found = heard_.find(method);
    return found == heard_.end() ? 0 : found->second.count;
}

// Searches only the calls that are still kept. Each is spelled as one line, so the text may span
// two arguments.
bool Gate::WasCalledWith(const std::string& method, const std::string& text) const {
    std::lock_guard guard(lock_);
    const auto found = heard_.find(method);
    return found != heard_.end() &&
           std::ranges::any_of(found->second.last, [&](const Value::List& arguments) {
               return Spelled(arguments).find(text) != std::string::npos;
           });
}

}  // namespace host
