// The real-name service. Each of the store's accounts is unregistered, an adult's or a minor's; a minor's
// time runs down while the game runs, and their money with each payment. Names and numbers are neither kept
// nor logged.
#include "engine/base/Clock.h"
#include "engine/scene/Scheduler.h"
#include "host/core/Host.h"

namespace host {

namespace {

constexpr int kMinorsMinutes = 60, kMinorsYuan = 200;
constexpr int kBadNumber = 3;
const char kOverseas[] = "QZRealNameAntiaddiction", kChina[] = "MerrowRealNameAntiaddiction";

class RealNames {
public:
    explicit RealNames(Host& host) : host_(host) {}

    std::string Id() const { return "person" + SignedInId(host_, "others"); }
    Value Person() const { return host_.device.Get("real-names", Id()); }  // an empty value: unregistered

    void Register(bool is_adult, int minutes = kMinorsMinutes, int yuan = kMinorsYuan) {
        host_.device.Set("real-names", Id(),
                         Value::Map{{"adult", is_adult}, {"time", minutes}, {"money", yuan * PerYuan()}});
    }
    void Forget() { host_.device.Set("real-names", Id(), {}); }
    int PerYuan() const { return host_.InChina() ? 1 : 100; }

    void Spend(const char* what, int amount) {
        Value::Map person = Person().AsMap();
        if (person.empty() || person["adult"].AsBool()) return;
        person[what] = std::max(0, person[what].AsInt() - amount);
        host_.device.Set("real-names", Id(), person);
    }

    // An identity number has 18 places, with the day of birth from the seventh on.
    void Check(const Call& call) {
        const std::string number = call[1].AsText();
        const int born = number.size() == 18 ? Value(number.substr(6, 8)).AsInt() : 0;
        const std::tm now = Clock::Get().Local();
        const int today = (now.tm_year + 1900) * 10000 + (now.tm_mon + 1) * 100 + now.tm_mday;
        if (call[0].AsText().empty() || born < 19000101 || born > today) return Refuse(call, kBadNumber);
        Register(today - born >= 18 * 10000);
        call.AnswerAs(kOverseas, "RegOnAntiAddictionCallback", {true, "", 0});
    }
    static void Refuse(const Call& call, int code) {
        call.AnswerAs(kOverseas, "RegOnAntiAddictionCallback", {false, "not registered", code});
    }

    void Certify(const Call& call) {
        const auto as = [=, this](bool is_adult) {
            return [=, this] {
                Register(is_adult);
                call.Answer("onRealNameCertification", {true, 0});
            };
        };
        host_.sheets.Show({.title = "Test certification",
                           .icon = "icon/key.png",
                           .text = "Who plays? A minor's time and spending are limited.",
                           .note = "This check is a stand-in. Nothing leaves this computer.",
                           .choices = {{"Adult", as(true)},
                                       {"Minor", as(false)},
                                       {"Cancel", [call] {
                                            call.Answer("onRealNameCertification", {false, 0});
                                        }}}});
    }

private:
    Host& host_;
};

}  // namespace

void AddRealNames(Host& host) {
    const auto names = std::make_shared<RealNames>(host);
    const auto is_registered = [names](const Call&) { return !names->Person().IsNone(); };
    const auto left = [names](const char* what) {
        return [=](const Call&) { return names->Person()[what].AsInt(); };
    };
    const auto may_pay = [names](const Call& call) {
        const Value person = names->Person();
        return person["adult"].AsBool() || call[0].AsInt() <= person["money"].AsInt();
    };
    host.gate.Add(
        host.InChina() ? kChina : kOverseas,
        {{"regOnAntiAddiction", [names](const Call& call) { names->Check(call); }, RealNames::Refuse},
         {"loginOutOnAntiAddiction",
          [](const Call& call) { call.AnswerAs(kOverseas, "LoginOutOnAntiAddictionCallback", {true}); }},
         {"isRegOnAntiAddiction", is_registered},
         {"isAdultOnAntiAddiction", [names](const Call&) { return names->Person()["adult"].AsBool(); }},
         {"getAntiAddictionUserType",
          [names](const Call&) { return int{!names->Person()["adult"].AsBool()}; }},
         {"getAntiAddictionUserId", [=](const Call& call) { return is_registered(call) ? names->Id() : ""; }},
         {"canPayOnAntiAddiction", may_pay},
         {"payOnAntiAddiction", [names](const Call& call) { names->Spend("money", call[0].AsInt()); }},
         {"maxAmountOnAntiAddiction", kMinorsYuan * names->PerYuan()},
         {"leftAmountOnAntiAddiction", left("money")},
         {"maxTimeOnAntiAddiction", kMinorsMinutes},
         {"leftTimeOnAntiAddiction", left("time")}});
    if (host.InChina())
        host.gate.Add(kChina,
                      {{"IsRealNameCertification", is_registered},
                       {"RealNameCertificationDialog", [names](const Call& call) { names->Certify(call); },
                        [](const Call& call, int code) {
                            call.Answer("onRealNameCertification", {false, code});
                        }}});
    Scheduler::Get().Every(&host, "minors", {.interval = 60}, [names](float) { names->Spend("time", 1); });

    host.AddLine("player", "player adult | player unregistered | player minor [MINUTES YUAN]", 1, 3,
                 [names](const Words& words) {
                     if (words[0] == "unregistered")
                         names->Forget();
                     else if (words[0] == "minor" && words.size() == 3)
                         names->Register(false, Value(words[1]).AsInt(), Value(words[2]).AsInt());
                     else if (words[0] == "minor" || words[0] == "adult")
                         names->Register(words[0] == "adult");
                     else
                         return Host::kMiswritten;
                     return "";
                 });
}

}  // namespace host
