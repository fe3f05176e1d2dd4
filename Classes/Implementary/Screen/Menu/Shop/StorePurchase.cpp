#include "Implementary/Screen/Menu/Shop/StorePurchase.h"

#include <memory>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/GameScreen.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"

namespace {

// True while a purchase is under way. Its callbacks own the flag, so it expires with them at the latest.
std::weak_ptr<bool> under_way;

bool MinorMayNotPay(const PurchaseInfo& purchase) {
    return RuntimeManagers::SharedAntiAddictionManager()->CheckAntiAddictionInfoBeforePurchase(
        purchase.GetPurchasePrice());
}

bool IsBillingDown() { return Channel().IsChinaChannel() && !Platform().CheckBillEnvironment(); }
bool MustLogIn() { return Channel().IsChinaChannel() && Accounts().CheckChannelLogin(); }

}  // namespace

bool StorePurchase::Start(StorePurchase sale) {
    if (const auto other = under_way.lock(); other && *other) return false;
    if (!sale.purchase || MinorMayNotPay(*sale.purchase)) return false;
    // A store that is down is asked all the same: it tells the player why, and may never answer.
    const bool is_down = IsBillingDown();
    if (!is_down && MustLogIn()) return false;
    const bool locks = !is_down && !Channel().IsHXChannel();
    if (locks) Run(sale.lock);

    const auto is_open = std::make_shared<bool>(locks);
    under_way = is_open;
    const auto closing = [is_open](Callback then) {
        return [is_open, then = std::move(then)] {
            *is_open = false;
            Run(then);
        };
    };
    if (is_down && !sale.fails_with_store) sale.failed = {};
    // `shown` and `failed` run only on the screen that sold the goods: they use a view of that screen.
    const auto on_screen = [screen = Weak<GameScreen>(CurrentScreen())](Callback then) -> Callback {
        return [screen, then = std::move(then)] {
            if (screen.get() == CurrentScreen()) Run(then);
        };
    };
    Economy().PurchaseForShopItem({.purchase = sale.purchase,
                                   .offer = sale.offer,
                                   .from = sale.from,
                                   .paid = closing(sale.paid),
                                   .shown = on_screen(sale.shown),
                                   .failed = closing(on_screen(sale.failed)),
                                   .coins = sale.coins,
                                   .flies = sale.flies});
    return true;
}
