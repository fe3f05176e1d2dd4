// Looks up the rewards in the chef road's steps, and picks random ones for its boxes.
#include <algorithm>
#include <set>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ChefRoadList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Random.h"

namespace {

// Rewards with the same contents are one candidate for a box.
using Contents = std::multiset<std::pair<int, int>>;
// Pairs of prop id and number in a multiset, so their order in the row doesn't matter. Gems join
// them under a key of their own. Coins are left out, since GetBoxRewards drops rewards with coins
// before it compares contents.
Contents ContentsOf(const RewardInfo& reward) {
    constexpr int kGemsKey = -1;
    const StaticReward& row = *reward.static_reward();
    Contents contents;
    if (reward.GetRewardGem() > 0) contents.emplace(kGemsKey, reward.GetRewardGem());
    // Ids and numbers are paired by index, so lists of different lengths add nothing.
    if (row.reward_prop_ids().size() != row.reward_prop_nums().size()) return contents;
    for (int index = 0; index < row.reward_props_size(); ++index)
        contents.emplace(row.reward_prop_id(index), row.reward_prop_num(index));
    return contents;
}

}  // namespace

RewardInfo* ChefRoadList::getRewardInfo(int index) const {
    return FindReward(EntryOr0(steps_, index).reward_id);
}

// The first prop stands for the whole reward, even if there are more.
FunctionPropInfo* ChefRoadList::getPropInfo(int index) const {
    const RewardInfo* reward = getRewardInfo(index);
    return reward ? reward->GetRewardProp(0, false) : nullptr;
}

// The order of the tests decides for mixed rewards: 200 coins with 5 gems are kCoins. GradeOf
// relies on kNothing for a missing reward.
ChefRoadList::ERewardKind ChefRoadList::getRewordType(int index) const {
    const RewardInfo* reward = getRewardInfo(index);
    if (!reward) return kNothing;
    const StaticReward& row = *reward->static_reward();
    if (row.is_Reward_Type_Role()) return kRole;
    if (row.is_Reward_Type_Cloth()) return kCloth;
    if (row.is_Reward_Type_Head()) return kHead;
    if (row.is_Reward_Type_Head_Frame()) return kHeadFrame;
    if (reward->GetRewardCoin() > 0) return kCoins;
    if (reward->GetRewardGem() > 0) return kGems;
    return row.reward_props_size() > 0 ? kProps : kNothing;
}

int ChefRoadList::getRewordNums(int index) const {
    return GetRewwardNumByRewardId(EntryOr0(steps_, index).reward_id);
}

// A reward with an object counts as one item, whatever else it holds. Otherwise coins come before
// gems, as in getRewordType, so 200 coins with 5 gems give 200.
int ChefRoadList::GetRewwardNumByRewardId(int reward_id) {
    const RewardInfo* reward = FindReward(reward_id);
    if (!reward) return 0;
    if (reward->static_reward()->object_id() > 0) return 1;
    if (reward->GetRewardCoin() > 0) return reward->GetRewardCoin();
    return reward->GetRewardGem() > 0 ? reward->GetRewardGem() : reward->GetRewardPropNum(0, false);
}

const StaticRes* ChefRoadList::getRewordIcon(int index) const {
    const RewardInfo* reward = getRewardInfo(index);
    if (!reward) return nullptr;
    // Which table the object id belongs to depends on the kind, so frames and heads are looked up
    // separately. Roles and clothes have no branch of their own and go on to the coin, prop and
    // gem icons.
    const int object = reward->static_reward()->object_id();
    if (getRewordType(index) == kHeadFrame) {
        const auto* frame = StaticHeadFrameTbl::SharedStaticHeadFrameTbl()->static_head_frame(object);
        return frame ? FindRes(frame->icon_id()) : nullptr;
    }
    if (getRewordType(index) == kHead) {
        const HeadInfo* head = Heads().head_infos(object);
        return head ? head->GetIconRes() : nullptr;
    }
    if (reward->GetRewardCoin() > 0) {
        const MapInfo* city = PlayerLists::GetMapList()->GetLastMap();
        return city ? city->GetMapIcon() : nullptr;
    }
    if (const FunctionPropInfo* prop = getPropInfo(index)) return prop->GetPropRes();
    return reward->GetRewardGem() > 0 ? RewardInfo::GetGemIcon() : nullptr;
}

// The steps are in order of their tracks, so an item on the free track at grade 8 is found before
// the same item on a paid track at grade 3. The kind must be tested first: as long as `kinds`
// doesn't include kNothing, a match proves that the reward isn't null.
int ChefRoadList::GradeOf(std::initializer_list<ERewardKind> kinds, int object_id) const {
    for (const ChefRoadInfo& step : steps_)
        if (Utils::ExistVectorElement(kinds, getRewordType(step.index)) &&
            getRewardInfo(step.index)->static_reward()->object_id() == object_id)
            return step.grade;
    return -1;
}

// Three props of 20 minutes give "60"; a total of 0 gives an empty text.
std::string ChefRoadList::GetAttachKeepTimeStr(const FunctionPropInfo* prop, int count) {
    const int minutes = prop ? count * prop->GetAttachKeepMinutes() : 0;
    return minutes ? std::to_string(minutes) : "";
}

std::string ChefRoadList::GetEnergyTimeStr(const FunctionPropInfo* prop, int count) {
    return prop ? prop->GetEnergyTimeNumStr(count) : "";
}

std::vector<int> ChefRoadList::GetBoxRewards(const ActivityInfo* pass, int track) {
    if (!HasBoxes(pass) || track > ChefRoadInfo::kSecondPaid) return {};
    IntLists tracks;
    Constants().constant_value_vector(ConstantId::kChefRoadBoxRewards, tracks);
    std::vector<int> ids;
    // Holds the empty contents from the start, so that a reward with neither gems nor props is
    // dropped like a duplicate. Of equal rewards the first one stays, and repeating it in the
    // constant doesn't raise its chance in SelectBoxReward.
    std::set<Contents> seen{Contents()};
    for (int id : EntryOr0(tracks, track)) {
        const RewardInfo* reward = FindReward(id);
        if (reward && reward->GetRewardCoin() <= 0 && seen.insert(ContentsOf(*reward)).second)
            ids.push_back(id);
    }
    return ids;
}

// The empty list is caught first, because the draw would otherwise get an upper end of -1.
int ChefRoadList::SelectBoxReward(const ActivityInfo* pass, int track) {
    const std::vector<int> ids = GetBoxRewards(pass, track);
    return ids.empty() ? -1 : ids[Random::Get().Int(0, static_cast<int>(ids.size()) - 1)];
}
