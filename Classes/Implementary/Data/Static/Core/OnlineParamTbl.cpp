/*
 * Finds online parameters by id or name and passes questions about their values to a strategy
 * object, which is built on the first question and kept until Clear().
 */
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(OnlineParamTbl)

void OnlineParamTbl::OnRowRead(OnlineParam& param) { by_name_[param.name()] = &param; }

// `by_name_` holds plain pointers to rows, so it has to be emptied along with them.
void OnlineParamTbl::Clear() {
    by_name_.clear();
    strategy_.reset();
    RowTable::Clear();
}

const OnlineParam* OnlineParamTbl::online_param_with_name(const std::string& name) const {
    const auto found = by_name_.find(name);
    return found == by_name_.end() ? nullptr : found->second;
}

std::string OnlineParamTbl::GetOnlineParamNameWithID(EOnlineParamId id) const {
    const OnlineParam* param = Find(id);
    return param ? GetOnlineParamNameWithString(param->name()) : std::string();
}

std::string OnlineParamTbl::GetOnlineParamNameWithString(const std::string& name) const {
    const UserInfo* user = UserInfo::SharedUserInfo();
    // Both flags must be set: then "shop" becomes "shop_dev", otherwise the name stays as it is.
    return user->is_dev_ && user->is_dev_online_params_ ? name + "_dev" : name;
}

bool OnlineParamTbl::CheckOnlineParam(EOnlineParamId id, EOnlineParamSubType kind) {
    return GetOnlineValueStrategy()->CheckOnlineParam(id, kind);
}

// The table owns the result. Don't keep the pointer across Clear(), which destroys it.
const FetchOnlineValueStrategy* OnlineParamTbl::GetOnlineValueStrategy() {
    if (!strategy_) {
        strategy_ = std::make_unique<FetchOnlineValueStrategy>();
        strategy_->Build();
    }
    return strategy_.get();
}
