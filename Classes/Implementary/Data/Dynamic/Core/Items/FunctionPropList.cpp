/*
 * Keeps one runtime prop for each row of the static prop table, all in `props_`, and mirrors their
 * state in a single saved string. Initialize builds the props, fills an empty record with starting
 * values, reads the record back and then unlocks what is due. Reading and writing match rows to
 * props by position alone, so both depend on the order of `props_`. The remaining methods search
 * or sum over the same map, and the counts take in unlocked props only.
 */
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(FunctionPropList)

// A new player gets some of each prop. An empty record tells that these props are still to be given. The
// count of logins can't: it is stored earlier, and the game may be killed before the props are.
void FunctionPropList::Initialize() {
    Clear();
    for (const auto& [id, row] : FunctionPropTbl::SharedFunctionPropTbl()->function_props())
        props_.Put(id, Make<FunctionPropInfo>(row.get()));
    // Lives until the function returns, so the saves made below, also the one inside
    // ReadPropsInfo, fall into the same batch.
    const Settings::Batch together;
    if (Records().GetStringRecord(RecordId::kFunctionProps).empty()) {
        for (const auto& [id, prop] : props_) prop->Reset(User().game_login_days_ > 0);
        // Saving at once makes the record non-empty, so the next start doesn't give the props
        // again.
        SavePropsInfo();
    }
    ReadPropsInfo();
    CheckFunctionPropsLockInfo();
}

void FunctionPropList::Reset() {
    // Unlike Initialize, this doesn't call SavePropsInfo.
    for (const auto& [id, prop] : props_) prop->Reset(User().IsGame1stLogin());
}

void FunctionPropList::Tick(float dt) {
    for (const auto& [id, prop] : props_) prop->Tick(dt);
}

// --- The record: a row for each prop, in the order of `props_`

void FunctionPropList::ReadPropsInfo() {
    auto at = props_.begin();
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kFunctionProps), [&](RecordFields& row) {
        // Each stored row goes to the next prop. Surplus rows are ignored, and props without a row
        // keep the state they had. A prop put in before others would shift the rows of all that
        // follow it.
        if (at != props_.end()) (at++)->second->Fields(row);
    });
    CheckCurLeftAttachKeepTime();
}

void FunctionPropList::SavePropsInfo() {
    // After Clear there are no props, and saving then would replace the player's record with an
    // empty one.
    if (props_.empty()) return;
    Records().SetStringRecord(RecordId::kFunctionProps,
                              RecordFields::WriteRows(props_, [](RecordFields& row, const auto& prop) {
                                  // The same Fields call reads and writes a row, which keeps both
                                  // directions in the same layout.
                                  prop.second->Fields(row);
                              }));
}

// --- Props

FunctionPropInfo* FunctionPropList::function_prop_info(int index) const {
    // `index` is a position in `props_`, not a prop id.
    if (index >= 0 && index < function_prop_size()) return (props_.begin() + index)->second;
    LogFault("function_prop_info: asked for prop %d of %d", index, function_prop_size());
    return nullptr;
}

FunctionPropInfo* FunctionPropList::GetEnergyProp(const std::vector<int>& ids) const {
    // Ids without a prop are passed over.
    for (const int id : ids)
        if (FunctionPropInfo* prop = props_.Find(id); prop && prop->IsEnergyProp()) return prop;
    return nullptr;
}
FunctionPropInfo* FunctionPropList::GetPropExceptEnergy(const std::vector<int>& ids, int index) const {
    for (const int id : ids)
        if (FunctionPropInfo* prop = props_.Find(id); prop && !prop->IsEnergyProp() && index-- == 0)
            return prop;
    return nullptr;
}

bool FunctionPropList::CheckFunctionPropsLockInfo() {
    bool any = false;
    // `|=` still calls Unlock when `any` is already true; `||` would stop at the first unlocked
    // prop.
    for (const auto& [id, prop] : props_) any |= prop->Unlock();
    return any;
}

void FunctionPropList::CheckCurLeftAttachKeepTime() {
    bool any = false;
    for (const auto& [id, prop] : props_) any |= prop->CheckCurLeftAttachKeepTime();
    // One save covers all the props that changed.
    if (any) SavePropsInfo();
}

void FunctionPropList::AddAttachKeepTimeTogether(int id, int seconds) {
    // The booster with the longer period has an id lower by 14: id 28 would lead to prop 14. If
    // there is no such prop, nothing is added.
    constexpr int kToLongOne = 14;
    if (!FunctionPropTbl::Is5MinAttachKeepProp(id)) return;
    if (FunctionPropInfo* prop = props_.Find(id - kToLongOne)) prop->AddAttachKeepTime(seconds);
}

// --- Unlocked props

std::vector<int> FunctionPropList::GetUnlockPropsTipsIds() const {
    std::vector<int> ids;
    for (const auto& [id, prop] : props_)
        if (prop->is_unlocked() && prop->function_prop()->tips_id() != 0)
            ids.push_back(prop->function_prop()->tips_id());
    return ids;
}
std::vector<int> FunctionPropList::GetPropsAudioRes() const {
    std::vector<int> ids;
    for (const auto& [id, prop] : props_)
        if (prop->is_unlocked() && prop->function_prop()->audio_id() != 0)
            ids.push_back(prop->function_prop()->audio_id());
    return ids;
}

template <class Check>
int FunctionPropList::CountLeft(Check check) const {
    int left = 0;
    for (const auto& [id, prop] : props_)
        if (prop->is_unlocked() && check(*prop->function_prop())) left += prop->GetProp();
    return left;
}
int FunctionPropList::GetMainPropsLeftNum() const {
    return CountLeft([](const FunctionProp& prop) { return prop.is_main_type(); });
}
int FunctionPropList::GetRevivePropsLeftNum() const {
    return CountLeft([](const FunctionProp& prop) { return prop.is_revive_type(); });
}
int FunctionPropList::GetPropsLeftNum(int index) const {
    // Prop ids start at 1 and `index` at 0. A count below 0 is given as 0.
    return std::max(CountLeft([index](const FunctionProp& prop) { return prop.id() == index + 1; }), 0);
}

void FunctionPropList::GetPropNumLeftArrayValueMap(Value::List& out) const {
    out.clear();
    // `id - 1` cancels the + 1 in GetPropsLeftNum: for id 13 with 4 left the entry is "13_4". A
    // locked prop gives "13_0".
    for (const int id : {1, 2, 3, 4, 5, 6, 7, 8, 13, 14, 28, 29, 30})
        out.emplace_back(std::to_string(id) + "_" + std::to_string(GetPropsLeftNum(id - 1)));
}
