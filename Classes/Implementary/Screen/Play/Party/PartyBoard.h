// The board on which a party's level ends, or is left: the layout part "party-outcome", in the party's
// colours. What stands on it depends on the kind of party: see the table in the source.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Screen/Play/Party/PartyStrip.h"

class Widget;

class PartyBoard {
public:
    void Bind(Widget* board);
    void ShowWon(const PartyPlay& play);
    void ShowLost(const PartyPlay& play, int hearts);     // `hearts`: as many as before the loss
    void ShowAtStake(const PartyPlay& play, int hearts);  // and says what leaving costs
    // A heart breaks, or the pin goes back to the previous gift. Returns how long that takes.
    float ShowLoss(const PartyPlay& play, int hearts, float before_heart);

private:
    using Picture = void (PartyBoard::*)(const PartyPlay& play);
    struct Look;
    static const Look& LookOf(const PartyPlay& play);

    void Begin(const PartyPlay& play, Picture picture);
    void ShowLevels(const PartyPlay& play);
    void ShowWay(const PartyPlay& play);
    void ShowGifts(const PartyPlay& play);
    void ShowTreats(const PartyPlay& play);
    void ShowCat(const PartyPlay& play);
    void ShowPlace(const PartyPlay& play);
    void ShowStake(const PartyPlay& play);
    void ShowHearts(const PartyPlay& play, int hearts, bool marks_last);

    // Owned by the layout.
    Widget* board_ = nullptr;
    Node* tip_ = nullptr;  // shows what is in a gift
    PartyStrip strip_;
};
