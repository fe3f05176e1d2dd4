/*
 * Takes the reports of coins, gems and special rewards gained or spent. The methods only pass
 * "reports of money" to NOT_BUILT and leave the balance alone, so callers have to change the
 * wallet themselves.
 */
#include "Implementary/Data/Dynamic/Core/EconomyList.h"
#include "engine/base/Log.h"

void EconomyList::CollectCoinProductFeature(int source, int coins, int context1, int context2) {
    NOT_BUILT("reports of money");
}
void EconomyList::CollectCoinConsumeFeature(int source, int coins, int) { NOT_BUILT("reports of money"); }
void EconomyList::CollectGemProductFeature(int source, int gems, int context1, int context2) {
    NOT_BUILT("reports of money");
}
void EconomyList::CollectGemConsumeFeature(int source, int gems, int) { NOT_BUILT("reports of money"); }
void EconomyList::CollectSpecialRewardFeature(int kind, int item, int count, int source, int value) {
    NOT_BUILT("reports of money");
}
