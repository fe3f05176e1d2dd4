/*
 * Hands the game's reports to the host, which passes them to the analytics and crash services. A
 * call names the host's receiver (kAnalytics, kCommon, kCloud or kCrashlytics) and its method, and
 * goes out at once; nothing is queued here. The switches aren't remembered on this side either, so
 * an event is sent whatever they were last set to. Only the player's data is filtered first, by
 * UserData. Two ids are asked for and kept in members, while the answers about the install come
 * later through callbacks left in a Slot.
 */
#include "Platform/Facade/Analytics.h"

#include "Core/Shortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"

using namespace host_facts;

namespace {

// Returns an empty value for what the services can't take.
Value UserData(const Value& value) {
    // Recursive, so lists and maps may be nested to any depth. Kinds without a case of their own
    // end in the default and come back as None, which tells the level above to leave them out.
    switch (value.GetKind()) {
        case Value::Kind::Int:
        case Value::Kind::Float:
        case Value::Kind::Double:
        case Value::Kind::Text:
            return value;
        case Value::Kind::List: {
            Value::List items;
            // Dropped items leave no gap, so later ones move up: [1, [], "a"] becomes [1, "a"].
            // Positions in the result therefore needn't match those in the source.
            for (const Value& item : value.AsList())
                if (Value kept = UserData(item); !kept.IsNone()) items.push_back(std::move(kept));
            // A list that came in empty turns into None, so that the list or map around it drops
            // it too.
            return value.AsList().empty() ? Value() : Value(std::move(items));
        }
        // A member that is dropped takes its key along: {"a": 1, "b": {}} becomes {"a": 1}.
        case Value::Kind::Map: {
            Value::Map members;
            for (const auto& [key, member] : value.AsMap())
                if (Value kept = UserData(member); !kept.IsNone()) members[key] = std::move(kept);
            return value.AsMap().empty() ? Value() : Value(std::move(members));
        }
        default:
            return {};
    }
}

}  // namespace

// The strings name the host's methods and follow no single pattern: some begin with a small
// letter, some with a capital, and some differ from the C++ name. Copy them exactly, and don't
// rename them along with the method here.
void Analytics::SetFBAnalyticActive(bool active) { Tell(kAnalytics, "setFBAnalyticActive", active); }
void Analytics::SetAdjustAnalyticActive(bool active) { Tell(kAnalytics, "setAdjustAnalyticActive", active); }
void Analytics::SetGAAnalyticActive(bool active) { Tell(kAnalytics, "setGAAnalyticActive", active); }
void Analytics::SetUmengAnalyticActive(bool active) { Tell(kAnalytics, "setUmengAnalyticActive", active); }
void Analytics::SetMerrowAnalyticActive(bool active) { Tell(kAnalytics, "setMerrowAnalyticActive", active); }
void Analytics::SetTrackIOAnalyticActive(bool active) {
    // In other channels neither true nor false reaches the host, so its own setting stays as it
    // was.
    if (Channel().IsChinaChannel()) Tell(kAnalytics, "setTrackingIOAnalyticActive", active);
}
void Analytics::SetOstrelBrisleAnalyticActive(bool active) {
    Tell(kAnalytics, "setOstrelBrisleAnalyticActive", active);
}
void Analytics::SetOstrelAliYunAnalyticActive(bool active) {
    Tell(kAnalytics, "SetOstrelAliYunAnalyticActive", active);
}

void Analytics::SetAnalyticDebug(bool debug) { Tell(kAnalytics, "setAnalysisDebug", debug); }
// The three flags about the game itself go to kCommon, unlike the analytics' own debug switch
// above.
void Analytics::SetGameIsDev(bool dev) { Tell(kCommon, "setGameIsDev", dev); }
void Analytics::SetIsGamePublicTestUser(bool tests) { Tell(kCommon, "SetIsGamePublicTestUser", tests); }
void Analytics::SetGameIsDebug(bool debug) { Tell(kCommon, "setGameIsDebug", debug); }
void Analytics::SetDimensions01(text value) { Tell(kAnalytics, "SetDimensions01", value); }
void Analytics::SetDimensions02(text value) { Tell(kAnalytics, "SetDimensions02", value); }
void Analytics::SetDimensions03(text value) { Tell(kAnalytics, "SetDimensions03", value); }
// The Ostrel user's facts go to kCloud, not to kAnalytics like the events.
void Analytics::SetOstrelUserID(text id) { Tell(kCloud, "SetOstrelUserID", id); }
void Analytics::SetOstrelUserUUID(text uuid) { Tell(kCloud, "SetOstrelUserUUID", uuid); }
void Analytics::SetOstrelUserTag(text tag) { Tell(kCloud, "SetOstrelUserTag", tag); }
void Analytics::SetOstrelUserCampaign(text campaign) { Tell(kCloud, "SetOstrelUserCampaign", campaign); }
void Analytics::SetOstrelUserFacebookID(text id) { Tell(kCloud, "SetOstrelUserFacebookID", id); }

void Analytics::AnalyticSetUserData(const Value::Map& data) {
    // If `data` is empty or unset members are all it holds, the call is still made; the filter
    // only decides what it carries.
    Tell(kAnalytics, "AnalyticSetUserData", UserData(data));
}

std::string Analytics::GetAdjustID() {
    // An empty answer isn't taken as final: the next call asks again. Once a text has arrived it
    // is kept for the life of this object, and the host isn't asked any more.
    if (adjust_id_.empty()) adjust_id_ = AskText(kAnalytics, "GetAdjustID");
    return adjust_id_;
}

std::string Analytics::GetGoogleGAID() {
    // "UNKNOWN" counts as no answer yet, just like an empty text, so both are asked for again. The
    // old value is also the fallback: if the host is silent, "UNKNOWN" stays "UNKNOWN" and the
    // next call tries once more. In other channels nothing fills the member, so the result is
    // empty.
    if (Channel().IsGooglePlayChannel() && (advertising_id_.empty() || advertising_id_ == "UNKNOWN"))
        advertising_id_ = AskOr(advertising_id_, kAnalytics, "GetGoogleGAID");
    return advertising_id_;
}

void Analytics::AnalyticSumEvent(text name, text brl_name, int value) {
    // The host's events say "Analysis" where the methods here say "Analytic". That holds for the
    // sum, parameter and level events, but not for the resource, coin and prop events further
    // down.
    Tell(kAnalytics, "AnalysisSumEvent", name, brl_name, value);
}
void Analytics::AnalyticParmsEvent(text name, text params, text brl_name, text brl_params) {
    Tell(kAnalytics, "AnalysisParmsEvent", name, params, brl_name, brl_params);
}
void Analytics::AnalyticSumParmsEvent(text name, text params, text brl_name, text brl_params, double sum) {
    Tell(kAnalytics, "AnalysisSumParmsEvent", name, params, brl_name, brl_params, sum);
}
void Analytics::AnalyticLevelStartEvent(text map, text chapter, text level, const Value& result) {
    Tell(kAnalytics, "AnalysisLevelStartEvent", map, chapter, level, result);
}
void Analytics::AnalyticLevelSuccessEvent(text map, text chapter, text level, const Value& result) {
    Tell(kAnalytics, "AnalysisLevelSuccessEvent", map, chapter, level, result);
}
void Analytics::AnalyticLevelFailedEvent(text map, text chapter, text level, const Value& result) {
    Tell(kAnalytics, "AnalysisLevelFailedEvent", map, chapter, level, result);
}
void Analytics::AnalyticResourceConsume(text resource, float amount, text attribute, text code) {
    Tell(kAnalytics, "AnalyticResourceConsume", resource, amount, attribute, code);
}
void Analytics::AnalyticResourceProduct(text resource, float amount, text attribute, text code) {
    Tell(kAnalytics, "AnalyticResourceProduct", resource, amount, attribute, code);
}
void Analytics::AnalyticUserLevel(int level) { Tell(kAnalytics, "AnalyticUserLevel", level); }
void Analytics::AnalyticCoinProduct(int amount, int source) {
    Tell(kAnalytics, "AnalyticCoinProduct", amount, source);
}
void Analytics::AnalyticPropReward(text prop, int count, double value, int source) {
    Tell(kAnalytics, "AnalyticPropReward", prop, count, value, source);
}
void Analytics::AnalyticPropBuy(text prop, int count, double price) {
    Tell(kAnalytics, "AnalyticPropBuy", prop, count, price);
}
void Analytics::AnalyticPropUse(text prop, int count, double value) {
    Tell(kAnalytics, "AnalyticPropUse", prop, count, value);
}
void Analytics::AnalyticBusinessEvent(text currency, int cents, text item_type, text item_id,
                                      text cart_type) {
    Tell(kAnalytics, "AnalyticBusinessEvent", currency, cents, item_type, item_id, cart_type);
}
void Analytics::AnalyticForAdjust(text token) { Tell(kAnalytics, "AnalyticEventForAdjust", token); }

void Analytics::SetCrashlyStringValue(text key, text value) {
    Tell(kAnalytics, "SetCrashlyStringValue", key, value);
}
void Analytics::SetCrashlyIntValue(text key, int value) {
    Tell(kAnalytics, "SetCrashlyIntValue", key, value);
}
// The user's id goes to kCrashlytics, while the keys and values above go through kAnalytics.
void Analytics::SetCrashlyUserID(text id) { Tell(kCrashlytics, "setCrashlyUserID", id); }
void Analytics::CrashTest() { Tell(kCommon, "CrashTest"); }
void Analytics::GetFirebaseToken() { Tell(kCommon, "GetFirebaseToken"); }

void Analytics::SetAdjustCampaignCallback(std::function<void(text)> answered) {
    // Only leaves the callback and asks for nothing, unlike the campaign below; the host reports
    // the tracker by itself.
    Slot::Once(Entry::Tracker, std::move(answered));
}
void Analytics::SetAdjustUserCampaignCallback(std::function<void(text, text, text)> answered) {
    // The callback has to be in place before the host is asked, or an answer given during the call
    // would find nobody waiting.
    Slot::Once(Entry::Campaign, std::move(answered));
    Tell(kAnalytics, "getUserCampaign");
}
