// The settings' panels for choosing the language, claiming goods by e-mail or code, and deleting the account.
#include "Core/Names/RecordIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"
#include "Implementary/Screen/ScreenIds.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/TextField.h"

using namespace MenuTools;

// --- Language. An item's tag is its language.

void SettingMenuView::EnterLangueMenu() {
    // ShowPanel returns false if the panel didn't open; nothing below is set up then.
    if (!ShowPanel("EnterLangueMenu", kLangue, true)) return;
    Widget* list = Find("Panel_langues", kLangue);
    if (!list) return;
    int offered = 0;
    // The layout holds the items, and those whose language isn't offered are only hidden.
    // Visible() is read right after it is set, so `offered` counts just the items that stay in
    // view.
    for (const Ref<Node>& item : list->Children()) {
        item->SetVisible(User().IsLangueJoin(item->Tag()));
        offered += item->Visible();
        OnPress(dynamic_cast<Widget*>(item.get()), [this, langue = item->Tag()] { SelectLangue(langue); });
    }
    constexpr int kColumns = 3;
    constexpr float kAroundList = 252, kRowHeight = 92;
    // Rounds up to whole rows: 7 languages give (7 + 2) / 3 = 3 rows and a panel 252 + 92 * 3 =
    // 528 high. With none offered, one row is still kept, so the height never falls below 344.
    const int rows = std::max(1, (offered + kColumns - 1) / kColumns);
    panel(kLangue)->SetSize({panel(kLangue)->Size().x, kAroundList + kRowHeight * rows});
    Arrange(list, kColumns, rows);
    RefreshLangueMenu();
}

// Moves the mark by setting it in every item, on for the current language and off for the rest, so
// no one needs to remember which item had it before.
void SettingMenuView::RefreshLangueMenu() {
    if (const Widget* list = Find("Panel_langues", kLangue))
        for (const Ref<Node>& item : list->Children())
            SetShown({item->Child("Image_select"), item->Child("Image_flag")},
                     item->Tag() == User().GetCurLangue());
}

// Does nothing for the language in use or if ChangeLangue refuses. The mark moves only after the
// change, because RefreshLangueMenu reads the language back from User.
void SettingMenuView::SelectLangue(int langue) {
    if (langue == User().GetCurLangue() || !User().ChangeLangue(langue)) return;
    RefreshLangueMenu();
    SettingActions::Reload(EGameScreenID_GameMap);
}

// --- An address or a code

void SettingMenuView::EnterOrderMenu() {
    constexpr float kUntilAtRest = 0.5f;
    constexpr Color kHint{190, 160, 128, 255};
    if (!ShowPanel("EnterOrderMenu", kOrder, true)) return;
    if (email_) {
        email_->SetEnabled(true);
        email_->SetPlaceholder("xxxx", kHint);
        // Empties the field at each opening, so that nothing typed earlier is sent by mistake.
        email_->SetString("");
    }
    OnPress(Find("Button_find", kOrder), [this] {
        const std::string typed = TypedWithoutSpaces(email_);
        // An '@' anywhere makes the text an address, so "a@b" goes to CheckOrderHandle. Anything
        // else, even an empty text, is handled as a code.
        if (typed.find('@') != std::string::npos) return CheckOrderHandle(typed);
        if (MsgBoxView* box = Views().GetMsgBoxView()) box->CheckCDKeyHandle(typed, {});
    });
    // Half a second passes before the question about the clipboard. The player may close the panel
    // in that time, which is why OfferClipboard checks that it still shows.
    DelayTimeFunc(
        kUntilAtRest, [this] { OfferClipboard(); }, editor_root());
}

void SettingMenuView::OfferClipboard() {
    // The clipboard's text arrives through a callback, so the view and the field are held weakly,
    // and the question is dropped if the view is gone or the panel has closed.
    Platform().GetStringFromClipboard([view = Weak(this), field = Weak(email_)](const std::string& copied) {
        if (copied.empty() || !view || !view->IsPopupShown(kOrder)) return;
        // Runs later still, when the player says yes, so the field is checked again. The text is
        // captured by value because `copied` is only a reference to the caller's string.
        const auto paste = [field, copied] {
            if (field) field->SetString(copied);
        };
        if (MsgBoxView* box = Views().GetMsgBoxView())
            box->EnterMsgWithYNForJustChoose(TextId::kAskPaste, {.yes = paste});
    });
}

// Locks or unlocks the field, the cross and the search button together, so that none of them can
// be used while a search runs.
void SettingMenuView::EnableOrderMenu(bool enabled) {
    for (const char* name : {"TextField_email", "Image_close", "Button_find"})
        if (Widget* control = Find(name, kOrder)) control->SetEnabled(enabled);
}

// Searches in a fixed order and stops at the first hit: a lost order, a lost record, then a gift.
// When one of the two Economy calls returns true, this method leaves without unlocking the form
// and relies on `delivered` to do it.
void SettingMenuView::CheckOrderHandle(const std::string& email) {
    constexpr int kLatestStartVersion = 177;
    constexpr EStringId kNothingFound = 30156;
    User().SaveUserEmail(email);
    // Caps the version at 177: a lost record of version 200 gives 177, one of version 150 gives
    // 150. Without a lost record the player's own number stays, and it is that number which is
    // saved below.
    if (const LostRecord* lost = LostRecordTbl::SharedLostRecordTbl()->lost_record_by_email(email))
        User().start_version_number_ = std::min(lost->version(), kLatestStartVersion);
    Records().SetIntRecord(RecordId::kStartVersion, User().start_version_number_);

    // Disables the form before the search: CheckLostOrder may run `delivered` before it returns.
    EnableOrderMenu(false);
    // Holds the view weakly, since the delivery may end after the settings have closed.
    const Callback delivered = [view = Weak(this)] {
        if (view) view->EnableOrderMenu(true);
    };
    if (Economy().CheckLostOrder(delivered)) return;
    // The records are written before they are uploaded, and the game then goes back to the
    // homepage. The form stays locked on this path because the player is leaving it.
    if (User().CheckLostRecord(true, false)) {
        Records().WriteAllRecordCache();
        Records().UploadAllRecord();
        return Accounts().BackToHomepage();
    }
    if (Economy().CheckRedeemGift(delivered)) return;
    // Nothing was found, so no callback will unlock the form; it has to happen here, before the
    // message.
    EnableOrderMenu(true);
    Say(kNothingFound, {.npc = MsgNpc::Waves});
}

// --- Deletion

void SettingMenuView::EnterDeleteAccountMenu() {
    constexpr EStringId kWarning = 700137;
    if (!ShowPanel("EnterDeleteAccountMenu", kDelete, true)) return;
    // Comes after the check above, so an opening that failed isn't counted.
    SettingActions::CollectDeleteAccountHandle(SettingActions::kDeletionOpened);
    // The warning quotes the same constant that ConfirmDeletion compares with, so the word shown
    // and the word expected can't drift apart.
    SetText(GetChild<Text>(panel(kDelete), "Text_delete_account_tips"),
            Texts().sign_str(kWarning, kConfirmationWord), {.line_feeds = true});
    // Spares developers the typing; other players must enter the word themselves.
    if (word_ && User().is_dev_) word_->SetString(kConfirmationWord);
    OnPress(Find("Button_OK", kDelete), [this] { ConfirmDeletion(); });
}

// Deletes only after two checks. A test user is refused first, whatever was typed; then the typed
// text must equal the confirmation word exactly, including upper and lower case.
void SettingMenuView::ConfirmDeletion() {
    const auto refuse = [](const char* what) {
        Say({TextId::kFailedBecause, Texts().sign_str(TextId::kTypeIt, what)});
    };
    if (Accounts().IsForceTestUser()) return refuse("Don't Delete Test User Account!!");
    if (TypedWithoutSpaces(word_) != kConfirmationWord) return refuse(kConfirmationWord);
    SettingActions::DeleteArchive();
}
