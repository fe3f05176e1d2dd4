/*
 * Fills a dialog with two links to web pages and an agree button. Agreeing stores the flag in the
 * shared controller, saves it, tells the platform, and then closes the dialog.
 */
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForAndroidOverseas.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/Menu/Home/PrivacyPolicyController.h"
#include "Implementary/Screen/Menu/Settings/WebPages.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MenuPrivacyPolicyForAndroidOverseas)

void MenuPrivacyPolicyForAndroidOverseas::EnterMenu() {
    // If the popup doesn't show, nothing below is wired up, and the consent stays as it was.
    if (!ShowPopup("EnterPrivacyPolicyMenu")) return;
    constexpr Color kLink{0, 150, 0, 255};
    Link(GetChild<Text>(panel(), "Text_tips_1"), kLink, WebPages::OpenTerms);
    Link(GetChild<Text>(panel(), "Text_tips_2"), kLink, WebPages::OpenPrivacy);
    OnClick(agree_, [this] {
        PrivacyPolicyController& consent = *PrivacyPolicyController::SharedController();
        consent.is_android_privacy_done_ = true;
        consent.Save();
        Platform().SetPolicyResult(true);
        ExitMenu();
    });
}
