// The gifts of all living events.
#include <algorithm>

#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"

using namespace ActivityKinds;

namespace {

// Collects the gifts that open events have to offer. The event queries pick events through All,
// and GiftsOf has each event append its gifts to one vector, which it may then sort. Looking up a
// single gift type starts from the priority order instead. The pop functions pass straight through
// to the strategy engine and keep nothing here.
constexpr KindSet kSellingBeforeLevels{kLevels,    kPropStreaks,  kPlainGoods,    kCommonRanks,
                                       kChefRoads, kCookingSkill, kWinningStreak, kPerfectColoring};

bool Sells(const ActivityInfo& event) { return event.IsOpen() && event.HasGift(); }

std::vector<GiftInfo*> GiftsOf(const ActivityList::Activities& events, bool bind, bool sort,
                               bool no_chef_road, bool not_shown) {
    std::vector<GiftInfo*> gifts;
    for (ActivityInfo* event : events) event->GetGifts(gifts, bind, no_chef_road, not_shown);
    const auto order = [](const GiftInfo* gift) {
        return std::pair(gift->static_gift()->gift_type(), gift->id());
    };
    // The order is descending by type, then by id: (3, 10), (5, 2), (3, 12) becomes (5, 2), (3,
    // 12), (3, 10). Unsorted gifts stay grouped by event.
    if (sort) std::ranges::sort(gifts, std::greater(), order);
    return gifts;
}

}  // namespace

ActivityList::Activities ActivityList::GetAliveGiftActivities() const { return All(kAny, Sells); }

ActivityList::Activities ActivityList::GetAliveLevelsGiftActivities() const {
    return All(kSellingBeforeLevels, Sells);
}

std::vector<GiftInfo*> ActivityList::GetAliveActivityGifts(bool bind, bool sort, bool no_chef_road,
                                                           bool not_shown) const {
    return GiftsOf(GetAliveGiftActivities(), bind, sort, no_chef_road, not_shown);
}

std::vector<GiftInfo*> ActivityList::GetAliveLevelsActivityGifts(bool bind, bool sort) const {
    return GiftsOf(GetAliveLevelsGiftActivities(), bind, sort, true, false);
}

// Goes by priority rather than id, so a big party with a fitting gift is found before an ordinary
// event with a lower id.
ActivityInfo* ActivityList::GetRunningGiftActivity(int gift_type) const {
    for (ActivityInfo* event : GetPriorityActivities())
        if (event->IsOpen() && event->HasGift(gift_type)) return event;
    return nullptr;
}

// Searches only the first event found. The result is null if no open event has the type, or if
// GetGifts, called with these flags, does not hand out such a gift.
GiftInfo* ActivityList::GiftOfType(int gift_type) const {
    ActivityInfo* event = GetRunningGiftActivity(gift_type);
    if (!event) return nullptr;
    for (GiftInfo* gift : GiftsOf({event}, false, false, true, false))
        if (gift->static_gift()->is(gift_type)) return gift;
    return nullptr;
}

GiftInfo* ActivityList::GetDoubleGemGift() const { return GiftOfType(StaticGift::kOnceDoubleGem); }
GiftInfo* ActivityList::GetContinueDoubleGemGift() const {
    return GiftOfType(StaticGift::kContinueDoubleGem);
}

bool ActivityList::CheckGiftNormalPop() {
    return Strategies().CanHandleStrategyTag(StrategyId::kEventGiftPop, true, false);
}
void ActivityList::HandleGiftNormalPop() { Strategies().HandleStrategyTag(StrategyId::kEventGiftPop, {}); }

bool ActivityList::CheckGiftRevivePop() {
    return Strategies().CanHandleStrategyTag(StrategyId::kReviveGiftPop, true, false);
}
void ActivityList::HandleGiftRevivePop() { Strategies().HandleStrategyTag(StrategyId::kReviveGiftPop, {}); }
