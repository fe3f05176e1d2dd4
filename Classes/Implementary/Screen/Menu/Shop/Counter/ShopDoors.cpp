#include "Implementary/Screen/Menu/Shop/Counter/ShopDoors.h"

#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"

namespace ShopDoors {

bool PiggyBank(const Callback& closed) {
    NOT_BUILT("PiggyMenuView::EnterPiggyMenu(true, closed)");
    return false;
}

bool Messages(const Callback& closed) {
    NOT_BUILT("MessageMenuView::EnterMessages(false, closed)");
    return false;
}

void Fireworks(const Callback& done) {
    NOT_BUILT("FireworksView::PlayFireworks(done)");
    Run(done);
}

void PreviewReward(RewardInfo* reward, Vec2 world) {
    NOT_BUILT("RewardPreviewMenuView::EnterPreview(reward, world, 2)");
}

void RefreshWardrobeMoney() { NOT_BUILT("DressUpMenuView::RefreshMoney, if that view is open"); }
void RefreshMagicEventGems() { NOT_BUILT("MagicActivityMenuView::RefreshGem, if that view is open"); }

}  // namespace ShopDoors
