// What the home HUD offers beside gifts: the piggy bank, free gems, the month card, the mystic shop, the city
// tea and the end of ads in the right list; the bubble over the shop; and an offer when the shop has closed.
#pragma once

#include <cstdint>
#include <map>
#include <optional>

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class GiftInfo;

class HudOffers : public HudPart {
public:
    explicit HudOffers(HudParts& hud);

    static bool IsFixedEntry(int tag);

    // --- Each adds, fills or removes its entry
    void RefreshPiggyGem(GiftInfo& gift);
    void ShowPiggyGems(int gems);  // the count to show while gems fly in
    void RefreshFreeGem();
    void RefreshMonthCard();
    void RefreshMysticShop();
    void RefreshCityTea();
    void RefreshDotPopAdGift();

    // --- The shop
    void RefreshShopGift();
    void HandleGameGiftPop();
    Callback AfterShop();

private:
    // Moves an entry of the layout into the list, or back to the root, where it's hidden. Returns null if it
    // isn't listed now.
    Widget* List(int tag, bool listed);
    void WatchForGems();
    void HideBubbleLater();

    std::map<int, Ref<Widget>> entries_;  // by tag
    Widget *piggy_template_ = nullptr, *bubble_ = nullptr;
    Node *shop_light_ = nullptr, *shop_mark_ = nullptr;
    std::optional<int64_t> last_pop_;  // seconds since 1970
};
