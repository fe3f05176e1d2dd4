// Offers coins, gems or a gift for a video; in stores of China a share then brings more coins.
#pragma once

#include <string>

#include "Implementary/Screen/Menu/Player/Energy/RewardShare.h"
#include "Implementary/Screen/PopupView.h"

class ImageView;

class AdRewardMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    // One callback runs when the menu has closed: `tried` if the player tapped the video button, even without
    // success, or else `closed`. Returns false if another pop-up shows; no callback runs then.
    bool EnterFreeCoinsMenu(const Callback& gone);
    bool EnterFreeGemMenu(Callback tried, Callback closed);
    bool EnterOtherFreeGemsMenu(const Callback& gone);
    bool EnterFreeGiftMenu(Callback tried, Callback closed);
    void ExitAdRewardMenu(Callback gone = {});
    bool CanEnterFreeCoinView() const;  // false for 3 seconds after the coins' menu has closed

    void InitView(Node* root) override;

private:
    struct Offer;
    static const Offer kCoins, kGems, kOtherGems, kGift;

    bool EnterOffer(const Offer& offer, Callback tried, Callback closed);
    void AnimateIcon(bool rocks);
    void SetBusy(bool busy);
    void Watch();
    void OnPaid();
    void Share();
    void Decline();
    void Leave(int tracking_prompt = 0);

    const Offer* offer_ = nullptr;
    Callback tried_;
    RewardShare share_;
    std::string coins_closed_;  // when the coins' menu last closed, as a date text; empty: never
    // Owned by the layout.
    ImageView *icon_ = nullptr, *close_ = nullptr;
    Button *ok_ = nullptr, *sharing_ = nullptr;
};
