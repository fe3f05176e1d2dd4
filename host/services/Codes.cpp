// Gift codes, each good once for each player, and the rewards that the live team grants. The codes stand in
// the services' codes.json, which begins with one of each kind.
#include "engine/base/Clock.h"
#include "host/core/Host.h"

namespace host {

namespace {

// Numbers that go to the game in a failure answer; Use chooses between them.
constexpr int kNoSuchCode = 201, kUsed = 203;

// Writes the starting list when nothing is stored yet, so codes added later with the code line
// stay.
Value::Map Codes(Host& host) {
    if (host.services.Read("codes").IsNone())
        host.services.Write(
            "codes",
            {{"WELCOME", "REWARD_IDS:{70}"},
             {"PACK", "PURCHASE_IDS:{7}"},
             {"MONTH", R"(MONTH_CARD:[{"UserId":"666666","PayGoldMonthCardTime":"{now}"}])"},
             {"GIFT", R"(REDEEM_GIFT:[{"ID":1,"RewardIds":"{70}"}])"},
             {"LOST",
              R"(LOST_RECORD:[{"UID":"666666","Version":177,"LevelProgress":105,"CurCoin":500,"CurGem":20}])"},
             {"ENDLESS", R"(LOST_ENDLESS_RECORD:[{"LevelEndlessProgress":3}])"},
             {"SUPPORT",
              R"(CUSTOM_REWARDS:{"CurCoins":5000,"AddCoins":200,"AddGems":10,"LevelProgress":103})"}});
    return host.services.Read("codes").AsMap();
}

// The handler keeps the bare pointer, so the entry must outlive it, as a string literal does. With
// kUsed the answer is "refused with 203" and 203.
Method::Failure Fails(const char* entry) {
    return [entry](const Call& call, int code) {
        call.Answer(entry, {"refused with " + std::to_string(code), code});
    };
}

void Use(Host& host, const Call& call) {
    // Player 666666 and code GIFT give the key 666666:GIFT, so one player's use leaves the code
    // open to others.
    const std::string code = call[1].AsText(), use = call[0].AsText() + ":" + code;
    std::string content = Codes(host)[code].AsText();
    // In developer mode an unknown code succeeds with itself as the content and isn't recorded, so
    // it can be entered again.
    if (content.empty() && host.options.developer) return call.Answer("useCDKeySuccessCallBack", {code});
    if (content.empty() || host.services.Get("used-codes", use).AsBool())
        return Fails("useCDKeyFailedCallBack")(call, content.empty() ? kNoSuchCode : kUsed);
    host.services.Set("used-codes", use, true);
    // Fills in the first {now}, five characters long, in this copy. The stored code keeps the
    // placeholder, so the next player gets a time of their own.
    if (const size_t at = content.find("{now}"); at != content.npos)
        content.replace(at, 5, std::to_string(Clock::Get().Seconds()));
    call.Answer("useCDKeySuccessCallBack", {content});
}

// Tells whether the code is known and doesn't look at used-codes; a used one is turned down by
// Use.
void Find(Host& host, const Call& call) {
    if (!Codes(host).contains(call[0].AsText())) return Fails("queryCDKeyFailedCallBack")(call, kNoSuchCode);
    call.Answer("queryCDKeySuccessCallBack", {call[0], "A gift", "From the kitchen"});
}

void SendRewards(Host& host, const Call& call) {
    const Value all = host.services.Read("rewards"),
                redeemed = host.services.Read("redeemed-" + call[0].AsText());
    Value::List waiting;
    // The rewards are common to the players, and what a player has collected stands under a key
    // with the player's id, so collecting deletes nothing.
    for (const auto& [id, reward] : all.AsMap())
        if (redeemed[id].IsNone()) waiting.push_back(reward);
    call.Answer("queryOperationRewardsSuccessCallBack", {ToJson(waiting)});
}

void Redeem(Host& host, const Call& call) {
    const Value ids = ParseJson(call[1].AsText());
    for (const Value& id : ids.AsList()) host.services.Set("redeemed-" + call[0].AsText(), id.AsText(), true);
    call.Answer("redeemOperationRewardsSuccessCallBack", {call[1]});
}

// Grants every player `gems`, to be collected within a month.
void Grant(Host& host, int gems) {
    const int id = host.Count("rewards");
    const int64_t now = Clock::Get().Seconds();
    // The id is both key and field. The time runs from a minute ago to 2,592,000 seconds ahead, so
    // the grant is open at once.
    host.services.Set("rewards", std::to_string(id),
                      Value::Map{{"id", id},
                                 {"uid", "all"},
                                 {"title", "A gift from the team"},
                                 {"content", "Thank you for cooking with us!"},
                                 {"time", Value::List{now - 60, now + 30 * 24 * 3600}},
                                 {"gem", gems}});
}

}  // namespace

void AddCodes(Host& host) {
    // Captures the host by reference, so the host must outlive the methods added here.
    const auto with_host = [&host](auto operation) {
        return [=, &host](const Call& call) { operation(host, call); };
    };
    host.gate.Add(
        "GameCDKey",
        {{"QueryCdKey", with_host(Find), Fails("queryCDKeyFailedCallBack")},
         {"UseCdKey", with_host(Use), Fails("useCDKeyFailedCallBack")},
         {"QueryOperationRewards", with_host(SendRewards), Fails("queryOperationRewardsFailedCallBack")},
         {"RedeemOperationRewards", with_host(Redeem), Fails("redeemOperationRewardsFailedCallBack")}});
    host.AddLine("code", "code add CODE \"CONTENT\" | code announce CODE", 2, 3, [&host](const Words& words) {
        if (words[0] == "announce") return Host::Announce("GAME_CODE_ACTIVATED", words[1]), "";
        // Two words also pass the limits of this line, so an add without content is caught here.
        if (words[0] != "add" || words.size() != 3) return Host::kMiswritten;
        // Starts from Codes, not from an empty map: a stored list without the starting codes would
        // keep them from being added later.
        Value::Map codes = Codes(host);
        codes[words[1]] = words[2];
        host.services.Write("codes", codes);
        return "";
    });
    host.AddLine("grant", "grant GEMS", 1, 1, [&host](const Words& words) {
        Grant(host, Value(words[0]).AsInt());
        return "";
    });
}

}  // namespace host
