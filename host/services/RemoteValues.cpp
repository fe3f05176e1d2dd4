// Answers calls for remote values, whichever service they ask, from online.json in the services' folder.
#include "engine/base/Files.h"
#include "host/core/Host.h"

namespace host {

namespace {

// How many dollars a new player must bring in to count among the best: eight steps, the highest first.
std::string RevenueThresholds(double least) {
    Value::List ads, all;
    for (int step = 8; step > 0; --step) {
        ads.push_back(least * step);
        all.push_back(least * step * 4);
    }
    return ToJson(Value::List{Value::Map{{"reg", "no-us"}, {"ad", ads}, {"adiap", all}}});
}

// Scripts may name a value by its row of the game's table.
std::string NameOf(const std::string& name_or_id) {
    const Value table = ParseJson(Files::Get().Read("data/online_param_tbl.json"));
    for (const Value& row : table.AsList())
        if (row["ID"].AsText() == name_or_id) return row["Name"].AsText();
    return name_or_id;
}

}  // namespace

void AddRemoteValues(Host& host) {
    const auto values = std::make_shared<Value::Map>(host.services.Read("online").AsMap());
    for (const std::string platform : {"gp", "ios"}) {
        values->emplace("revenue_top_percent_24h_" + platform, RevenueThresholds(0.25));
        values->emplace("revenue_top_percent_48h_" + platform, RevenueThresholds(0.5));
    }
    // These offers come only if they're switched on here. Their strategies still say when.
    values->insert({{"energy_gift", "true"}, {"gold_gift", "true"}, {"gold_gift_chapters", "{4}"}});
    values->emplace("tutorial_after_failures", "true");
    if (host.options.delivery == "hot")
        values->emplace("hot_update", "false");  // the game uses resource packs, not its own bundles
    // Empty if there is no such value.
    const auto text = [values](const Call& call) {
        const auto found = values->find(call[0].AsText());
        return found == values->end() ? std::string() : Spelled({found->second});
    };
    const auto fetched = [](const Call& call) { call.AnswerRequest({{"result", true}}); };
    const auto not_fetched = [](const Call& call, int) { call.AnswerRequest({{"result", false}}); };

    host.gate.Add(
        "DatabaseManager",
        {{"InitRemoteConfig"},
         {"FetchRemoteConfig", [](const Call& call) { call.Answer("FetchRemoteConfigComplete", {true}); },
          [](const Call& call, int) { call.Answer("FetchRemoteConfigComplete", {false}); }},
         {"ExsitRemoteConfig", [text](const Call& call) { return !text(call).empty(); }},
         {"GetRemoteConfigString", text},
         {"GetRemoteConfigInt", [text](const Call& call) { return Value(text(call)).AsInt(); }},
         {"GetRemoteConfigBool", [text](const Call& call) { return Value(text(call)).AsBool(); }},
         {"GetRemoteConfigFloat", [text](const Call& call) { return Value(text(call)).AsFloat(); }}});
    host.gate.Add(kBridge + "sdk/firebase/AndroidBridgeFirebaseRemoteConfig",
                  {{"configValueForKey", text},
                   {"fetch", fetched, not_fetched},
                   {"fetchWithExpirationDuration", fetched, not_fetched},
                   {"fetchAndActivate", fetched, not_fetched},
                   {"activate", fetched}});
    host.gate.Add(kBridge + "sdk/ostrel/OstrelRemoteConfig",
                  {{"isActivated", true}, {"getConfigValue", text}, {"getOptConfigValue", text}});
    host.gate.Add(kCommon, {{"getOnlineParam", text}});
    host.gate.Add("AppActivity", {{"getABTestData", text}});

    host.AddLine("online", "online NAME VALUE | online ID VALUE | online NAME", 1, 2,
                 [&host, values](const Words& words) {
                     const std::string name = NameOf(words[0]), value = words.size() > 1 ? words[1] : "";
                     (*values)[name] = value;
                     host.services.Set("online", name, value);
                     return "";
                 });
}

}  // namespace host
