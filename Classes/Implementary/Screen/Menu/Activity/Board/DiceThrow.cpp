/*
 * Trades one die for a move on the dice board and pays out what the cell holds. TakeBoard resets
 * the cells and marks the gift cells; Throw then works on that same shared board, which keeps the
 * piece's position between throws.
 */
#include "Implementary/Screen/Menu/Activity/Board/DiceThrow.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "engine/base/Settings.h"

bool DiceThrow::IsGift(int cell) { return cell == 7 || cell == 17 || cell == 26; }

void DiceThrow::TakeBoard(const ActivityInfo& party) {
    constexpr int kGift = 1;
    DiceBoard().ResetZillionaireInfo(&party);
    // On cells other than gifts `info` is null, so they keep what the reset gave them.
    for (int cell = 0; cell < SinglePhotoZillionaireList::kCells; ++cell)
        if (SinglePhotoZillionaireInfo* info = IsGift(cell) ? DiceBoard().GetZillionaireInfo(cell) : nullptr)
            info->SetRewardType(kGift);
}

int DiceThrow::Throw(const ActivityInfo& party) {
    FunctionPropInfo* dice = FindProp(BoosterId::kDice);
    if (!dice || dice->GetProp() < 1) return 0;
    // Lives until the function returns, so it spans both the taken die and the paid reward.
    const Settings::Batch together;
    dice->ConsumeProp(1);
    const int steps = DiceBoard().GetSeZiValue();
    // The position is read after the dice value is drawn, so the lookup finds the cell of this
    // throw.
    const SinglePhotoZillionaireInfo* cell = DiceBoard().GetZillionaireInfo(DiceBoard().position());
    Economy().PayReward({.goods = Goods(cell ? cell->getRewardInfo() : nullptr, Goods::OfLastCity),
                         .sources = RewardSource::kDiceParty,
                         .context = party.GetActivityID(),
                         .way = Payout::Silent});
    SinglePhotoZillionaireList::HandleFeaturActivityDiceConsume(steps, cell ? cell->reward_id() : 0);
    return steps;
}
