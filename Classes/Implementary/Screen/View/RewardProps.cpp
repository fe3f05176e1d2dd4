/*
 * Pairs the props of a reward with their counts, from either two parallel lists or Goods, and
 * splits energy off for views that show it apart.
 */
#include "Implementary/Screen/View/RewardProps.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/base/Log.h"

std::vector<RewardProp> RewardProps(const std::vector<int>& ids, const std::vector<int>& nums) {
    // The loop stops at the end of the shorter list: three ids with two counts give two props at
    // most.
    if (ids.size() != nums.size()) LogFault("reward: %zu props, %zu counts", ids.size(), nums.size());
    std::vector<RewardProp> props;
    for (size_t i = 0; i < std::min(ids.size(), nums.size()); ++i)
        if (FunctionPropInfo* prop = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(ids[i]))
            props.push_back({prop, FunctionPropInfo::GetNumAsGiven(ids[i], nums[i])});
    return props;
}

// Counts are taken as they are, without GetNumAsGiven.
std::vector<RewardProp> RewardProps(const Goods& goods) {
    std::vector<RewardProp> props;
    for (const auto& [id, count] : goods.props)
        props.push_back({PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id), count});
    return props;
}

RewardProp TakeEnergy(std::vector<RewardProp>& props) {
    const auto is_energy = [](const RewardProp& each) { return each.prop->IsEnergyProp(); };
    const auto first = std::ranges::find_if(props, is_energy);
    // Copied before the erasing, which makes `first` invalid. The other props keep their order.
    const RewardProp energy = first == props.end() ? RewardProp{} : *first;
    std::erase_if(props, is_energy);
    return energy;
}
