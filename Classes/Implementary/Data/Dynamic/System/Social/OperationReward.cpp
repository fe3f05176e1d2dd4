/*
 * Turns one JSON entry into a reward and decides whether it is meant for an account. Read()
 * doesn't reject an entry as a whole: missing or malformed fields keep their defaults or count as
 * zero, and the caller then checks the time span and IsFor().
 */
#include "Implementary/Data/Dynamic/System/Social/OperationReward.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <cctype>

#include "Core/JSONUtil.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsText.h"

namespace {

int IntOf(const rapidjson::Value& json, const char* name) {
    const rapidjson::Value* value = JSONUtil::Find(json, name);
    // IsInt() is false for text, fractions and numbers beyond int, so these count as 0.
    return value && value->IsInt() ? value->GetInt() : 0;
}

bool IsPair(const rapidjson::Value& value) {
    // Allows 64 bits because the times need them; AmountsOf() checks for int itself.
    return value.IsArray() && value.Size() >= 2 && value[0].IsInt64() && value[1].IsInt64();
}

template <class Exists>
OperationReward::Amounts AmountsOf(const rapidjson::Value& json, const char* name, Exists exists) {
    OperationReward::Amounts amounts;
    const rapidjson::Value* list = JSONUtil::Find(json, name);
    if (!list || !list->IsArray()) return amounts;
    // Bad pairs are dropped one by one: of [[3, 5], [4, 0]] only (3, 5) is left, provided that
    // `exists` accepts 3.
    for (const rapidjson::Value& pair : list->GetArray())
        if (IsPair(pair) && pair[0].IsInt() && pair[1].IsInt() && pair[1].GetInt() > 0 &&
            exists(pair[0].GetInt()))
            amounts.emplace_back(pair[0].GetInt(), pair[1].GetInt());
    return amounts;
}

void TakeText(std::string& text, const std::string& given) {
    // all_of() is true for an empty text, hence the separate check below. An id in digits is taken
    // only if the game has that string; otherwise the default stays.
    const bool is_id = std::ranges::all_of(given, [](unsigned char sign) { return std::isdigit(sign); });
    if (!given.empty() && (!is_id || Texts().game_string(Utils::ToInt(given)))) text = given;
}

bool IsOfAccount(unsigned char sign) { return std::isalnum(sign) || sign == '-' || sign == '_'; }

}  // namespace

OperationReward OperationReward::Read(const rapidjson::Value& json) {
    OperationReward reward;
    reward.id = IntOf(json, "id");
    // Without a valid pair both times stay 0, so OperationRewardList::TakeRewards() finds the
    // reward long over.
    if (const rapidjson::Value* time = JSONUtil::Find(json, "time"); time && IsPair(*time)) {
        reward.start_time = (*time)[0].GetInt64();
        reward.end_time = (*time)[1].GetInt64();
    }
    reward.gems = std::max(IntOf(json, "gem"), 0);
    reward.coins = AmountsOf(json, "coins", [](int) { return true; });
    reward.props = AmountsOf(
        json, "props", [](int id) { return FunctionPropTbl::SharedFunctionPropTbl()->function_prop(id); });
    reward.rewards = AmountsOf(
        json, "rewards", [](int id) { return StaticRewardTbl::SharedStaticRewardTbl()->static_reward(id); });
    TakeText(reward.title, Utils::trim_all(JSONUtil::GetString(json, "title", "")));
    TakeText(reward.content, Utils::trim_end(JSONUtil::GetString(json, "content", "")));
    reward.target = JSONUtil::GetString(json, "uid", "");
    reward.custom = JSONUtil::GetString(json, "custom", "");
    return reward;
}

// The live team separates accounts as it likes, so any sign that accounts don't contain ends an entry.
bool OperationReward::IsFor(const std::string& account) const {
    if (target == "all") return true;
    // An empty account would match an empty target.
    if (account.empty()) return false;
    for (size_t at = target.find(account); at != target.npos; at = target.find(account, at + 1)) {
        const size_t end = at + account.size();
        // With account ab1 and target ab12,ab1 the match at 0 fails, as the 2 after it could
        // belong to an account; the one at 5 follows a comma and ends the text, so it counts.
        if ((at == 0 || !IsOfAccount(target[at - 1])) && (end == target.size() || !IsOfAccount(target[end])))
            return true;
    }
    return false;
}
