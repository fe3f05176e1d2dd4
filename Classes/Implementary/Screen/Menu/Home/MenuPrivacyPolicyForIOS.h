// Asks for consent to the terms in a long dialog, where minors' rules apply on iOS. A player who refuses can
// only quit.
#pragma once

#include "Implementary/Screen/Menu/Home/ConsentView.h"

class MenuPrivacyPolicyForIOS final : public ConsentView {
public:
    using ConsentView::ConsentView;

    void RefreshTexts() override;
    void EnterMenu();

private:
    void Agree();
};
