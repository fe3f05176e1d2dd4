// The box in which the player types or pastes a gift code, and the code's redemption.
#include <memory>

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Services/GameCodeController.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/TextField.h"

namespace {

constexpr float kPlace = 340, kPlaceAboveKeyboard = 450;
constexpr float kPatience = 30;  // seconds that the code service has to answer
constexpr EStringId kTypeYourCode = 13040;
constexpr EStringId kNotValid = 13039, kUsed = 13050, kRunOut = 13051, kUsedThisKind = 13052,
                    kNotHere = 13053, kTooManyTries = 13055;
// The setting with the team's code for low test prices; without it there is no such code.
const char kTestPriceCode[] = "test_price_code";

// 0: show the service's own message.
EStringId FaultText(const std::string& message, int error) {
    if (message == "all codes are invalid" || message == "the query result is empty" ||
        message == "[use cd key failed] cd key format error" || error == 201)
        return kNotValid;
    if (error == 6000) return kTooManyTries;
    if (error == 6001) return kRunOut;
    if (error == 6002) return kUsedThisKind;
    if (error == 203 || error == 6003 || message == "cdkey activated") return kUsed;
    if (error == 6004) return kNotHere;
    return 0;
}

}  // namespace

void MsgBoxView::EnterCodeMenu(const std::string& code, const std::string& second, const std::string& third,
                               Callback close) {
    if (!ShowPopup("EnterCodeMenu", {}, kCode)) return;
    TextField* field = code_.field;
    if (!field) return;
    const auto place = [box = panel(kCode)](float y) { box->SetPosition({box->Position().x, y}); };
    place(kPlace);
    const bool is_given = !code.empty() && !second.empty() && !third.empty();
    field->SetString(is_given ? code : "");
    field->SetTouchOn(!is_given);
    field->on_event = [place](TextField*, TextField::Event event) {
        if (event == TextField::Event::FocusGained) place(kPlaceAboveKeyboard);
        if (event == TextField::Event::FocusLost) place(kPlace);
    };

    OnClick(code_.ok, [this, field, close] {
        ExitCodeMenu();
        std::string typed = field->String();
        std::erase(typed, ' ');
        const std::string test_price = Settings::Get().GetText(kTestPriceCode);
        if (!test_price.empty() && typed == test_price) {
            UserInfo::SharedUserInfo()->is_test_price_ = true;
            EnterMsgWithOk("OK");
        } else {
            CheckCDKeyHandle(typed, close);
        }
    });
    OnPress(code_.close, [this, close] { ExitCodeMenu(close); });
    PopIn({}, code_.close);
    RefreshCodeMenu();
}

void MsgBoxView::RefreshCodeMenu() {
    Common::SharedPlatform()->GetStringFromClipboard(
        [view = Weak<MsgBoxView>(this)](const std::string& text) {
            if (!view || !view->IsPopupShown(kCode) || text.empty()) return;
            const auto paste = [view, text] {
                if (view && view->code_.field) view->code_.field->SetString(text);
            };
            view->EnterMsgWithYNForJustChoose(TextId::kAskPaste, {.yes = paste});
        });
}

void MsgBoxView::CheckCDKeyHandle(const std::string& code, const Callback& done) {
    if (code.empty()) {
        ExitCodeMenu();
        EnterMsgWithOk(kTypeYourCode);
        Run(done);
        return;
    }
    // Another screen may show when the answer arrives, so the callbacks look up the waiting sign and the
    // message box.
    const auto is_waiting = std::make_shared<bool>(true);
    const auto end_waiting = [is_waiting] {
        if (std::exchange(*is_waiting, false) && current_scene_world()) current_scene_world()->HideWaiting();
        if (MsgBoxView* box = Views().GetExistMsgBoxView()) box->ExitCodeMenu();
    };
    const auto report = [code](const std::string& outcome) {
        GameCodeController::SharedController()->CollectHandleResult(code, outcome);
    };
    if (GameScreen* screen = current_scene_world()) screen->ShowWaiting(0, false);
    DelayTimeFunc(kPatience, [=] {
        if (!*is_waiting) return;
        end_waiting();
        ::Say(TextId::kNoConnection);
        report("Manual: no answer");
    });

    // A success after the time-out still counts, since the code is used up. The player may be in a level, so
    // `content` waits for the map.
    const auto success = [=](const std::string& content) {
        if (!*is_waiting) {
            GameCodeController::SharedController()->AddContent(content);
            return report("Manual: success");
        }
        end_waiting();
        Logger::Dev(LogTag::kMsgBoxView, "CheckCDKeyHandle accepted");
        if (MsgBoxView* box = Views().GetMsgBoxView()) box->HandleCDKeyContent(content, done, {}, true);
        report("Manual: success");
    };
    const auto failure = [=](const std::string& message, int error) {
        if (!*is_waiting) return;  // the time-out has told the player already
        end_waiting();
        Logger::Dev(LogTag::kMsgBoxView, "CheckCDKeyHandle refused with %d",
                    error);  // not the message: it may contain the player's code
        const EStringId text = FaultText(message, error);
        ::Say(Refusal(text ? MsgText(text).words : message));
        report("error_code = " + std::to_string(error) + ";msg = \"" + message + "\"");
    };
    Common::SharedPlatform()->UseCdKey(AuthManager::SharedAuthManager()->GetOstrelUserID(), code, success,
                                       failure);
}
