// Asks for consent to the terms in a short dialog, at the first start outside China.
#pragma once

#include "Implementary/Screen/Menu/Home/ConsentView.h"

class MenuPrivacyPolicyForAndroidOverseas final : public ConsentView {
public:
    using ConsentView::ConsentView;

    void EnterMenu();
};
