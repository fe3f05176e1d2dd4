/*
 * Keeps the coin balance and tells one listener about additions. UpdateUserCoin sets the balance
 * together with its listener, and AddCoin then changes that balance and reports the new total.
 */
#include "Implementary/Data/Dynamic/Core/EconomyList.h"

#include "Implementary/Builder/Built.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Log.h"

REGISTER_BUILT(EconomyList)

void EconomyList::Reset() { NOT_BUILT("the wallet"); }

void EconomyList::SaveRecordUserEconomy(bool at_once) { NOT_BUILT("the list's records"); }

// A difference either way from int record 7 counts, not only a gain.
bool EconomyList::CheckUserGemNeedDiscover(int gems) const {
    return gems != GameRecordManager::SharedGameRecordManager()->GetIntRecord(7);
}

EconomyInfo* EconomyList::GetEconomyInfo(int id) const {
    NOT_BUILT("prices");
    return nullptr;
}

int EconomyList::GetUserCoinDefault() {
    return ChannelInterface::SharedChannelInterface()->IsChinaChannel() ? 200 : 100;
}

// The listener gets the total, not the change: 100 coins and AddCoin(50) report 150.
void EconomyList::AddCoin(int coins) {
    coin_ += coins;
    if (on_coin_change_) on_coin_change_(coin_);
}

// The new listener isn't called for this first balance, and the one before it hears nothing more.
void EconomyList::UpdateUserCoin(int coins, std::function<void(int)> on_change) {
    coin_ = coins;
    on_coin_change_ = std::move(on_change);
}
