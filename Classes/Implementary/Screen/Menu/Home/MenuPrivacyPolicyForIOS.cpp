/*
 * Wires up a scrollable text with three links, a way to agree and two ways to refuse. The close
 * image quits at once, while the "no" button first asks through a message box. Agreeing starts the
 * title's waiting services and saves the consent.
 */
#include "Implementary/Screen/Menu/Home/MenuPrivacyPolicyForIOS.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Menu/Home/PrivacyPolicyController.h"
#include "Implementary/Screen/Menu/Settings/WebPages.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MenuPrivacyPolicyForIOS)

namespace {

void Quit() { CurrentScreen()->ExitGame(); }

// Only "yes" has a handler here, and it quits. The other button is captioned to read again and
// gets no action of its own.
void Decline() {
    enum : EStringId { kReadAgain = 30013, kQuit = 700127, kAskQuit = 700128 };
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN(kAskQuit, {.yes = Quit, .yes_caption = kQuit, .no_caption = kReadAgain});
}

}  // namespace

void MenuPrivacyPolicyForIOS::RefreshTexts() {
    // Only the caption depends on the language; the link under it opens the terms page either way.
    constexpr EStringId kUserAgreement = 700003, kTermsOfUse = 13061;
    const bool chinese = User().GetCurLangue() == Language::ELangueType_Chinese;
    SetTexts(panel(), {{"ScrollView_text/Text_tips_2", chinese ? kUserAgreement : kTermsOfUse}});
}

void MenuPrivacyPolicyForIOS::EnterMenu() {
    if (!ShowPopup("EnterPrivacyPolicyMenu")) return;
    constexpr Color kLink{190, 99, 60, 255};
    Node* text = GetChild<Node>(panel(), "ScrollView_text");
    Link(GetChild<Text>(text, "Text_tips_1"), kLink, WebPages::OpenPrivacy);
    Link(GetChild<Text>(text, "Text_tips_2"), kLink, WebPages::OpenTerms);
    Link(GetChild<Text>(text, "Text_tips_3"), kLink, WebPages::OpenKidsPrivacy);
    Widget* close = GetChild<Widget>(panel(), "Image_close");
    OnPress(close, Quit);
    OnClick(GetChild<Button>(panel(), "Button_no"), Decline);
    OnClick(agree_, [this] { Agree(); });
    PopIn({}, close);
}

// Closes the dialog before the services start. The title may not exist, and then only the consent
// is recorded.
void MenuPrivacyPolicyForIOS::Agree() {
    ExitMenu();
    if (HomepageView* title = Views().GetExistHomepageView()) title->StartConsentedServices();
    PrivacyPolicyController& consent = *PrivacyPolicyController::SharedController();
    consent.is_ios_privacy_done_ = true;
    consent.Save();
}
