// Prices and yields, gems in place of missing coins, and free gems.
#include <algorithm>
#include <cstdint>

#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/base/Log.h"

namespace {

// How many of the ascending limits `most` are below `held`.
int Bracket(int held, std::initializer_list<int> most) {
    // lower_bound stops at the first limit that is not below `held`, so a balance equal to a limit
    // stays in the lower bracket: with the coin limits, 500 gives 0, 501 gives 1, and 10001 gives
    // 4.
    return static_cast<int>(std::ranges::lower_bound(most, held) - most.begin());
}

// `entry` picks from the shown city's list of economy ids: 0 for the least gems of a gift, 1 for
// the most. With no city shown, or an id that the price table lacks, the gift is 0.
int GiftGems(const EconomyList& wallet, int entry) {
    const MapInfo* shown = PlayerLists::GetMapList()->GetCurMap();
    const EconomyInfo* yield =
        shown ? wallet.GetEconomyInfo(EntryOr0(shown->static_map()->economy_range_ids(), entry)) : nullptr;
    return yield ? yield->GetProduce(kWealthGem) : 0;
}

}  // namespace

void EconomyList::Initialize() {
    // A second call changes nothing until Clear resets the flag, so the rows are read anew only
    // after a Clear.
    if (is_initialized_) return;
    prices_.Clear();
    ReadRecordUserEconomy();
    for (const auto& [id, row] : StaticEconomyTbl::SharedStaticEconomyTbl()->static_economy_tbl())
        prices_.Put(id, Make<EconomyInfo>(row.get()));
    // This rate is kept until the next Clear. GetCoinLessGemCost doesn't use it: it reads the
    // constant itself and lets the selected chapter replace it, so the two rates can differ.
    coins_per_gem_ = static_cast<float>(Constants().constant_value(ConstantId::kCoinsPerGem));
    is_initialized_ = true;
    Logger::Dev("EconomyList", "----cpp-----EconomyList::Initialize");
}

void EconomyList::Clear() {
    prices_.Clear();
    // Resetting is_read_ makes the balances be read from the save again before their next use;
    // until then held_ still has the old amounts.
    is_initialized_ = is_read_ = false;
    on_coin_change_ = nullptr;
}

EconomyInfo* EconomyList::GetEconomyInfoForIndex(int index) const {
    // `index` is a position in the table's own order, not an economy id.
    if (index >= 0 && index < static_cast<int>(prices_.size()))
        return (prices_.begin() + index)->second.get();
    LogFault("GetEconomyInfoForIndex: asked for entry %d of %zu", index, prices_.size());
    return nullptr;
}

WealthPackage EconomyList::GetEconomyConsumePackage(EGameEconomyId id) const {
    WealthPackage cost;
    if (const EconomyInfo* price = GetEconomyInfo(id))
        for (EWealthType wealth : {kWealthCoin, kWealthGem, kWealthCrystal})
            cost[wealth] = price->GetConsume(wealth);
    return cost;
}

WealthPackage EconomyList::GetEconomyProducePackage(EGameEconomyId id) const {
    WealthPackage yield;
    if (const EconomyInfo* price = GetEconomyInfo(id)) price->GetProduceWealth(yield);
    return yield;
}

int EconomyList::GetCurUserCoinTrack() { return Bracket(coin(), {500, 1000, 5000, 10000}); }
int EconomyList::GetCurUserGemTrack() { return Bracket(gem(), {20, 50, 100, 200, 500, 2000}); }

int EconomyList::GetCoinLessGemCost(int cost) {
    // 64 bits keep the difference from overflowing when the cost is huge.
    const int64_t missing = int64_t{cost} - coin();
    if (missing <= 0) return 0;
    int rate = Constants().constant_value(ConstantId::kCoinsPerGem);
    const ChapterInfo* chapter = RuntimeInfo::SharedRuntimeInfo()->GetSelectChapterInfo();
    // A chapter with a positive rate of its own replaces the general one, so the same shortage can
    // cost a different number of gems in another chapter.
    if (chapter && chapter->static_chapter()->gem_value() > 0) rate = chapter->static_chapter()->gem_value();
    // Without a usable rate any shortage costs one gem, which also keeps the division below from
    // dividing by zero.
    if (rate <= 0) return 1;
    // Rounds up, so that the gems cover the whole shortage: at a rate of 100, 250 missing coins
    // cost (250 + 99) / 100 = 3 gems, and 200 cost 2.
    return Utils::ToAmount((missing + rate - 1) / rate);
}

// Each row of kFreeGems: least and most gems held, least and most gems given. The last row has no upper end.
int EconomyList::FreeGems(size_t column) {
    IntLists rows;
    Constants().constant_value_vector(ConstantId::kFreeGems, rows);
    const int held = gem();
    for (const IntList& row : rows) {
        // The upper limit is exclusive: with rows from 0 to 20 and from 20 to 50, a player with 20
        // gems gets the second row. The last row takes everyone above its least.
        const bool below = &row == &rows.back() || held < EntryOr0(row, 1);
        if (held < EntryOr0(row, 0) || !below) continue;
        // The subscriber's factor applies to both columns, so it scales the whole range that is
        // shown.
        const bool subscribes = Purchases().haveVaildSubPurchase();
        return EntryOr0(row, static_cast<int>(column)) *
               (subscribes ? Constants().constant_value(ConstantId::kSubscriberGemFactor) : 1);
    }
    // Reached when there are no rows, or when the player holds fewer gems than each row asks for.
    return 0;
}

int EconomyList::GetFreeGemsRewardMin() { return FreeGems(2); }
int EconomyList::GetFreeGemsRewardMax() { return FreeGems(3); }
std::string EconomyList::GetFreeGemsRewardStr() {
    return std::to_string(GetFreeGemsRewardMin()) + "~" + std::to_string(GetFreeGemsRewardMax());
}
int EconomyList::GetFreeGiftGemsRewardMin() const { return GiftGems(*this, 0); }
int EconomyList::GetFreeGiftGemsRewardMax() const { return GiftGems(*this, 1); }
