#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForAndroidOverseas.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/Menu/Home/PrivacyPolicyController.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MenuPrivacyPolicyForAndroidOverseas)

void MenuPrivacyPolicyForAndroidOverseas::RefreshTexts() {
    SetTexts(panel(), {{"Image_frame_title/Text_title", 700058},
                       {"Text_tips", 700135},
                       {"Text_tips_1", 13061},
                       {"Text_tips_2", 13012},
                       {"Button_ok/Text_words", 700006}});
}

void MenuPrivacyPolicyForAndroidOverseas::EnterMenu() {
    if (!ShowPopup("EnterPrivacyPolicyMenu")) return;
    constexpr Color kLink{0, 150, 0, 255};
    Link(GetChild<Text>(panel(), "Text_tips_1"), kLink, "/privacy/terms.html");
    Link(GetChild<Text>(panel(), "Text_tips_2"), kLink, "/privacy/privacy.html");
    OnClick(agree_, [this] {
        PrivacyPolicyController& consent = *PrivacyPolicyController::SharedController();
        consent.is_android_privacy_done_ = true;
        consent.Save();
        Platform().SetPolicyResult(true);
        ExitMenu();
    });
}
