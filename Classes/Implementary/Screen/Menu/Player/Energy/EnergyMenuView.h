// Every way back to energy: gems, a video, a share, and at times an offer beside the panel. A second panel
// does the same for the energy of parties, without clock and offer, until the party is over.
#pragma once

#include "Implementary/Screen/Menu/Player/Energy/RewardShare.h"
#include "Implementary/Screen/Menu/Shop/GiftTriggerFeatureBase.h"
#include "Implementary/Screen/PopupView.h"

class ImageView;

class EnergyMenuView final : public PopupView, private GiftTriggerFeatureBase {
public:
    using PopupView::PopupView;

    // One callback runs when the panel has gone. Returns false if the panel shows already or the party is
    // over; no callback runs then.
    bool EnterEnergyRecover(Callback refilled = {}, Callback closed = {});
    bool EnterActivityEnergyRecover(Callback refilled = {}, Callback closed = {});
    void ExitEnergyRecover(Callback gone = {}) { HidePopup(std::move(gone), kEnergy); }
    void ExitActivityEnergyRecover(Callback gone = {}) { HidePopup(std::move(gone), kActivity); }
    void RefreshEnergyMessage();

    void InitView(Node* root) override;

private:
    enum : Id { kEnergy, kActivity };
    enum Choice { kBought, kWatched, kClosed };  // the growth engine's values

    struct Controls {
        Callback refilled;
        RewardShare share;
        bool offers_video = false;
        // Owned by the layout.
        Node* board = nullptr;
        Button *recover = nullptr, *free = nullptr, *sure = nullptr;
        Text* note = nullptr;
        ImageView *close = nullptr, *sharing = nullptr;
    };

    bool EnterPanel(Id id, const char* operation, Callback refilled, Callback closed);
    void ShowRefills(Id id, bool shown);
    void SetBusy(Id id, bool busy);
    Callback WhenRefilled(Id id);
    // Show the energy and the ways to refill it, and return the seconds until that may change.
    float ShowState(Id id);
    float ShowEnergy();
    float ShowActivityEnergy();

    void Buy(Id id);
    void Watch(Id id);
    void Share(Id id);
    void Decline(Id id);
    static void ReportChoice(Choice choice);

    void RefreshGift();
    void BuyGift();

    Controls panels_[2];
    Button* buy_ = nullptr;
    ImageView* message_ = nullptr;
    Node* gift_ = nullptr;
};
