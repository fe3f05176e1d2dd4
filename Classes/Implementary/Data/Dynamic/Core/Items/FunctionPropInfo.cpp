/*
 * Carries a prop from unlocking through stock and use to rewards. The number owned isn't kept here
 * but in the stack of the prop's shop item, so changes go through ShopItems(), and TellCount
 * announces them where listeners need to know. RewardProp adds to the stack, then passes energy
 * and keep props to UseProp and badges to RewardBadges, which splits them between the event and
 * coins. The overloads that take a source or place call the plain one first and report only if it
 * succeeded.
 */
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Settings.h"

namespace {

// Multiplies first and drops the fraction last: at 2.5 coins, 3 badges give 7.
int CoinsForBadges(int badges) {
    return static_cast<int>(
        static_cast<float>(badges) *
        ConstantTbl::SharedConstantTbl()->constant_value_float(ConstantId::kCoinsPerBadge));
}

}  // namespace

// A level limit of 0 means that no level has to unlock the prop, so it starts unlocked.
FunctionPropInfo::FunctionPropInfo(const FunctionProp* row)
    : row_(row), is_unlocked_(row->level_id_limit() == 0) {}

ShopItemInfo* FunctionPropInfo::GetShopItemInfo() const {
    return ShopItems().shopitem_info(row_->shop_item_id());
}

// Never locks a prop again: one with a level limit keeps its flag. The default number is added to
// the stack and doesn't replace what is there.
void FunctionPropInfo::Reset(bool with_stock) {
    if (row_->level_id_limit() == 0) is_unlocked_ = true;
    if (with_stock) AddProp(row_->default_num());
}

// keep_left_ isn't stored, because CheckCurLeftAttachKeepTime works it out from the start and the
// length.
void FunctionPropInfo::Fields(RecordFields& fields) {
    fields.Flag(is_unlocked_).Text(keep_start_).Long(keep_seconds_);
}

bool FunctionPropInfo::IsEnergyProp() const { return row_->is_energy_type(); }
bool FunctionPropInfo::IsAttachKeepProp() const { return row_->is_attach_keep_type(); }
bool FunctionPropInfo::IsElementBadge() const { return row_->is_element_badge_type(); }
bool FunctionPropInfo::IsElementRoleChip() const { return row_->is_element_role_chip_type(); }
bool FunctionPropInfo::IsElementClothChip() const { return row_->is_element_cloth_chip_type(); }
bool FunctionPropInfo::IsElementSezi() const { return row_->is_element_sezi_type(); }

// --- Unlocking

LevelInfo* FunctionPropInfo::GetOpenLevel() const {
    return PlayerLists::GetLevelList()->level(row_->level_id_limit());
}

// Boosters that are chosen before a level are active from the level that unlocks them, the others only after
// that level was passed.
bool FunctionPropInfo::CheckActive() const {
    if (row_->level_id_limit() == 0 || UserInfo::SharedUserInfo()->IsAllMapsOpenTest()) return true;
    const LevelInfo* level = GetOpenLevel();
    // If the unlocking level can't be found, the prop stays inactive.
    return level && (row_->is_attach_type() ? level->IsLevelUnlock() : level->IsLevelOncePass());
}

// Saves the flag right away. A second call returns false, as CanUnlock requires a locked prop.
bool FunctionPropInfo::Unlock() {
    if (!CanUnlock()) return false;
    is_unlocked_ = true;
    PlayerLists::GetFunctionPropList()->SavePropsInfo();
    return true;
}

bool FunctionPropInfo::IsPassTutor() const {
    constexpr struct {
        int prop;
        ETutorId tutor;
    } kTutors[] = {{3, 25}, {4, 23}, {5, 21}, {13, 36}, {14, 38}};
    // Prop 3, for example, asks for tutor 25. Props that aren't in the table count as not passed.
    for (const auto& [prop, tutor] : kTutors)
        if (prop == row_->id()) return UserInfo::SharedUserInfo()->IsPassTutor(tutor);
    return false;
}

bool FunctionPropInfo::CheckFree() const {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    const LevelInfo* level = chapter ? chapter->GetLevelForID(Runtime().enter_level_id_) : nullptr;
    // Compares pointers: the level being entered must be the very one that unlocks the prop, with
    // its progress still at the minimum.
    return level && level->IsLevelProgressMin() && level == GetOpenLevel();
}

// --- The stock

void FunctionPropInfo::TellCount() const {
    int id = row_->id();
    // The address is that of a local variable, so listeners must copy the id and not keep the
    // pointer.
    ZREventDispatcher::DispatchEvent("PROP_COUNT_CHANGE", &id);
}

int FunctionPropInfo::GetProp() const {
    const ShopItemInfo* item = GetShopItemInfo();
    return item ? item->stack() : 0;
}

bool FunctionPropInfo::AddProp(int num) {
    if (!ShopItems().AddStackOnly(row_->shop_item_id(), num)) return false;
    TellCount();
    return true;
}
bool FunctionPropInfo::AddProp(int source, int num) {
    if (!AddProp(num)) return false;
    // The -1 is the context of something not paid for; RewardProp takes 0 and above as a product
    // id.
    CollectPropGotFeature(source, num, 0, -1);
    return true;
}

bool FunctionPropInfo::ConsumeProp(int num) {
    if (!ShopItems().ConsumeStack(row_->shop_item_id(), num)) return false;
    TellCount();
    return true;
}

void FunctionPropInfo::ClearProp() { ShopItems().ResetStack(row_->shop_item_id()); }

// The stack is set first. The reward of 0 props that follows adds nothing, but its `force` sends
// the count event and has energy used, whatever AddStackOnly returns for 0.
void FunctionPropInfo::RecoverProp(int num) {
    ShopItems().RecoverStack(row_->shop_item_id(), num);
    int none = 0;
    RewardProp(none, true, 0, -1, RewardSource::kSystem.coin, false);
}

bool FunctionPropInfo::UseProp() {
    // Comes before the stock check, so a free prop works with an empty stock and takes nothing
    // from it.
    if (CheckFree()) return true;
    const int stock = GetProp();
    if (stock <= 0) return false;
    // Lives until the method returns, so that taking the props and their effect fall into one
    // batch.
    const Settings::Batch together;
    // These kinds use up the whole stock and return early, so they don't count as boosters used in
    // the chapter or its work.
    if (IsEnergyProp() || IsAttachKeepProp()) {
        ShopItems().ConsumeStack(row_->shop_item_id(), stock);
        // buy_num is in minutes: 3 props of 30 minutes give 3 * 30 * 60 = 5400 seconds.
        const int seconds = stock * row_->buy_num() * 60;
        if (IsEnergyProp())
            Player().AddNoLimitEnergy(seconds);
        else if (FunctionPropTbl::Is5MinAttachKeepProp(row_->id()))
            PlayerLists::GetFunctionPropList()->AddAttachKeepTimeTogether(row_->id(), seconds);
        else
            AddAttachKeepTime(seconds);
        return true;
    }
    if (!ConsumeProp(1)) return false;

    const int id = row_->id();
    ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (chapter && !row_->is_attach_timer_type()) {
        // Props 1, 2 and 7 go to the chapter's count of revive props, the others to its general
        // count. Timer boosters go to neither.
        if (id == 1 || id == 2 || id == 7)
            chapter->AddRevivePropConsume(1);
        else
            chapter->AddPropConsume(1);
    }
    PlayerLists::GetLevelList()->RecordUsedPropId(this);
    ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kBoosterUsed, id, 1, true);
    return true;
}

// --- Getting them

bool FunctionPropInfo::BuyProp(int num) {
    constexpr int kForGems = 2;
    const ShopItemInfo* item = GetShopItemInfo();
    // A missing shop item, or one that isn't unlocked with gems, ends the purchase before anything
    // is paid.
    return item && item->static_shop_item()->unlock_type() == kForGems &&
           ShopItems().UnlockForGem(row_->shop_item_id(), num, false);
}
bool FunctionPropInfo::BuyProp(int place, int num) {
    if (!BuyProp(num)) return false;
    CollectPropBuyFeature(place, true);
    CollectPropGotFeature(0, num, 0, -1);
    return true;
}

// The result tells whether the stack grew, not whether the reward had an effect: badges go to
// RewardBadges in either case.
bool FunctionPropInfo::RewardProp(int& count, bool force, int context1, int context2, int coin_source,
                                  bool report) {
    const Settings::Batch together;
    const bool is_paid = context2 >= 0;  // for a payment, `context2` is the product's id
    const bool grew = ShopItems().AddStackOnly(row_->shop_item_id(), count, is_paid);
    if (grew || force) {
        TellCount();
        if (IsEnergyProp()) UseProp();
    }
    // Runs even if the stack didn't grow; with an empty stock UseProp changes nothing.
    if (IsAttachKeepProp()) UseProp();
    if (IsElementBadge()) RewardBadges(count, context1, context2, coin_source, report);
    return grew;
}
bool FunctionPropInfo::RewardProp(int source, int& count, int context1, int context2, int coin_source) {
    if (!RewardProp(count, false, context1, context2, coin_source, true)) return false;
    // For badges, `count` is by now what the event took, so badges that became coins aren't
    // reported as props.
    CollectPropGotFeature(source, count, context1, context2);
    return true;
}

// While no event collects badges, `count` is in coins already: see GetNumAsGiven.
void FunctionPropInfo::RewardBadges(int& count, int context1, int context2, int coin_source,
                                    bool report) const {
    // `report` decides only about the report; the coins are given either way.
    const auto give_coins = [&](int coins) {
        Wallet().EconomyForceProduce({.coins = coins}, true);
        if (report) EconomyList::CollectCoinProductFeature(coin_source, coins, context1, context2);
    };
    ActivityList& events = Events();
    ActivityInfo* event = events.GetProgressChefRoadActivity(-1);
    if (!event || !Runtime().CanShowChefRoadBadge()) {
        // No conversion here, as it would multiply by the coin rate a second time. The 0 tells the
        // caller that no event took any badges.
        give_coins(count);
        count = 0;
        return;
    }
    constexpr int kBadges = 6, kCollected = 1;
    // Stays at 0 if the progress is already past the last objective.
    const int room = std::max(event->GetLastObjective() - event->progress(), 0);
    // With an objective of 100, a progress of 95 and 8 badges, the room is 5: 3 badges become
    // coins and `count` drops to 5. Events of other kinds get the full count.
    if (count > room && event->IsChefRoadActivity()) {
        give_coins(CoinsForBadges(count - room));
        count = room;
    }
    events.AddActivityProgress(event->GetActivityType(), kBadges, count);
    // Comes after AddActivityProgress, so the progress passed on is read once the badges have been
    // added.
    GameLevel::DoHandleFeaturActivityCollect(event->GetActivityID(), kCollected, count, event->progress());
}

int FunctionPropInfo::GetNumAsGiven(int prop_id, int count) {
    if (!FunctionPropTbl::IsBadgeProp(prop_id) || Runtime().CanShowChefRoadBadge()) return count;
    // Unlike CoinsForBadges, this cuts the rate to a whole number first: at 2.5 coins, 3 badges
    // give 6.
    return count * static_cast<int>(
                       ConstantTbl::SharedConstantTbl()->constant_value_float(ConstantId::kCoinsPerBadge));
}
