// The buttons at the lower left of the home HUD, the drop-down menu, and their badges.
#pragma once

#include <vector>

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class HudButtons : public HudPart {
public:
    explicit HudButtons(HudParts& hud);

    void RefreshTexts();
    void RefreshData();
    void Open();
    void SetTouchOn(bool on);
    void RefreshUnlocked();  // shows and places the buttons that the player has

    // --- The drop-down menu
    void MenuBtnsIn();
    void MenuBtnsOut();
    void HideMenuPanel();
    void RefreshRealNamtBtn();
    void RefreshMenuBtns();

    // --- Badges
    static void RefreshMenuMark();
    static void RefreshEmailBtn();
    static void RefreshMessageMark();
    static void CheckShopMark();
    static void CheckChapterWorksMark();
    void RefreshDressBtn();

    Widget* shop() const { return shop_; }

private:
    void InitBigPartyUI();

    Widget *menu_ = nullptr, *panel_ = nullptr, *real_name_ = nullptr;
    Widget *shop_ = nullptr, *shop_panel_ = nullptr, *objective_ = nullptr, *dress_ = nullptr;
    Widget* poke_ball_ = nullptr;
};
