// The player's picture and level, and the counters of coins and gems.
#pragma once

#include "Implementary/Data/Dynamic/Core/Wallet/WealthPackage.h"
#include "Implementary/Screen/Menu/Hud/HudPart.h"

class LoadingBar;

class HudCounters : public HudPart {
public:
    explicit HudCounters(HudParts& hud);

    void RefreshData();
    void Open();
    void SetTouchOn(bool on);
    void HideLevelTips() { SetShown(level_tips_, false); }

    void RefreshExp();
    void ShowExp(int level, float percent);
    void RefreshAvatar();
    void RefreshFriendsMark();

    // `wealth`: coins or gems.
    void Refresh(EWealthType wealth, bool show_loss);
    void ShowGain(EWealthType wealth, int count);
    void ShowCount(EWealthType wealth, int count);
    void ShowCoinsOf(int city, int count);

private:
    struct Counter {
        ImageView* icon = nullptr;
        Text* text = nullptr;
        Vec2 icon_home;
        int count_downs = 0;  // how many are running
        int shown = 0;        // the last balance shown: if the new one is lower, something was spent
    };
    Counter& Of(EWealthType wealth) { return wealth == kWealthCoin ? coins_ : gems_; }
    void OpenGemShop(bool with_offers);
    void AddDeveloperTaps();

    Counter coins_, gems_;
    Widget *gem_add_ = nullptr, *gem_back_ = nullptr, *level_touch_ = nullptr;
    ImageView *avatar_ = nullptr, *avatar_frame_ = nullptr;
    Node *friends_mark_ = nullptr, *level_tips_ = nullptr;
    Text* level_ = nullptr;
    LoadingBar* exp_ = nullptr;
};
