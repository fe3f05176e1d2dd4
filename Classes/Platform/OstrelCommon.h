// The publisher's own consent form.
#pragma once

#include "Platform/AndroidCallStaticMethod.h"

// Asks the host about consent through static calls and keeps no state of its own. The EU question
// is answered with an int, and exactly 1 counts as yes, so 0 or any other number reads as no.
class OstrelCommon {
public:
    static bool IsEu() { return AndroidCallStaticMethod::callIntWithVoid(kClass, "isEu") == 1; }
    static bool IsPopUMP() { return AndroidCallStaticMethod::callBoolWithVoid(kClass, "isPopUMP"); }
    static void ShowUmpFrom() { AndroidCallStaticMethod::callVoidWithVoid(kClass, "showUmpFrom"); }
    static int GetConsentStatus() {
        return AndroidCallStaticMethod::callIntWithVoid(kClass, "getConsentStatus");
    }

private:
    static constexpr char kClass[] = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelCommon";
};
