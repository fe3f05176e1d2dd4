/*
 * Lists the mails, marks them as seen and deletes the read ones after a question. RefreshInfo
 * copies the list from MailManager into mails_ and rebuilds the rows, which find their mail by
 * index in that copy. RefreshItems only refills the rows that exist, for changes that leave the
 * list itself alone. Marks are changed in MailManager first and then drawn, both on the rows and
 * on the red points here and in the HUD.
 */
#include "Implementary/Screen/Menu/Social/EmailMenuView.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Social/MailInfo.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(EmailMenuView)

namespace {

MailManager& Box() { return *MailManager::SharedMailManager(); }

// The numbers that reports use for mail kinds. Both local kinds share 3, and an unknown kind gives
// -1, just like a report without a mail.
int KindCode(const MailInfo& mail) {
    switch (mail.kind) {
        case EMailType_OperationReward:
            return 0;
        case EMailType_OperationText:
            return 1;
        case EMailType_Purchase:
            return 2;
        case EMailType_LocalReward:
        case EMailType_LocalText:
            return 3;
        case EMailType_Operation:
            return 4;
        default:
            return -1;
    }
}

void RefreshItemTime(Text* text, const Ref<MailInfo>& mail) {
    constexpr EStringId kLeft = 30640;
    // Rows are filled again and again, so a countdown from an earlier filling has to stop first,
    // even if the text is then hidden.
    StopCountdown(text);
    // Mails of kind Operation and those with a reward still to collect show no time left. Once the
    // reward is collected, the next filling of the row brings the time up.
    SetShown(text, mail->kind != EMailType_Operation && !mail->HasUncollectedReward());
    if (!IsShown(text)) return;
    // Returns the wait until the next update, 60, until the mail has expired. The captured
    // reference keeps the mail alive even if the list drops it.
    RunCountdown(text, [text, mail] {
        ViewTexts::SetText(text, Texts().str(kLeft) + mail->GetCurLeftTimeStr());
        return mail->IsExpired() ? kCountdownOver : 60;
    });
}

}  // namespace

// Defined here along with the destructor, where MailInfo is a complete type; the header only
// declares it, though mails_ refers to it.
EmailMenuView::EmailMenuView(EViewId id) : PopupView(id) {}
EmailMenuView::~EmailMenuView() = default;

void EmailMenuView::InitView(Node* root) {
    // The order has to match kList, kDetail and kDeleteTips, since the panels are asked for by
    // those ids.
    for (const char* mask : {"Panel_Info", "Panel_Detail", "Panel_Delete_Tips"})
        BindPopup(root, {.mask = mask, .gives_up = false});
    Bind(panel(kList), {{"Panel_email", holder_}, {"Panel_email/ScrollView_email", list_}});
    Bind(panel(kDetail), {{"Image_get", collect_}});
}

void EmailMenuView::RefreshTexts() {
    constexpr EStringId kLifeHint = 30632;
    SetText(GetChild<Text>(holder_, "Text_email_tips"),
            Texts().sign_str(kLifeHint, ConstantValue(ConstantId::kMailLifeDays)));
}

bool EmailMenuView::EnterInfo(Callback on_close) {
    if (!ShowPopup("EnterInfo", std::move(on_close), kList)) return false;
    // Expired mails are dealt with before the list is copied, and the report comes after the copy,
    // because it counts mails_.
    Box().CheckAllLifeOut();
    RefreshInfo();
    Growth().Report(FeatureId::kMailList, {{ParamId::kMailCount, static_cast<int>(mails_.size())}});

    OnPress(GetChild<Widget>(panel(kList), "Image_close"), [this] { ExitInfo(); });
    OnPress(GetChild<Widget>(holder_, "Image_email_delete"), [this] { EnterDeleteTips(); });
    OnPress(GetChild<Widget>(holder_, "Image_email_read_all"), [this] {
        // The list is rebuilt only if something changed, but the press is reported either way.
        if (Box().ReadAllMailInfos()) RefreshInfo();
        CollectMailHandleData(kReadAll, kList);
    });
    return true;
}

void EmailMenuView::ExitInfo() {
    constexpr size_t kSeenWithoutScrolling = 4;
    // The rows at the top count as seen even if their marks weren't cleared while the list was
    // open. With 9 mails the first 4 are browsed, with 2 both. This comes before RefreshNewMarks,
    // so that the red points take it into account.
    for (size_t i = 0; i < std::min(mails_.size(), kSeenWithoutScrolling); ++i) Box().Browse(*mails_[i]);
    RefreshNewMarks();
    CollectMailHandleData(kClose, kList);
    HidePopup({}, kList);
}

void EmailMenuView::ViewResume() {
    // Runs even if the list is hidden; only the rebuilding depends on it being open.
    Box().CheckAllLifeOut();
    if (IsPopupShown(kList)) RefreshInfo();
}

void EmailMenuView::RefreshInfo() {
    // Has to come before the rows are made, since `fill` and `on_seen` look up their index in
    // mails_.
    mails_ = Box().GetMailInfos();
    SetText(GetChild<Text>(holder_, "Text_email_total_num"),
            std::to_string(Box().GetMailNum()) + "/" + std::to_string(ConstantValue(ConstantId::kMailLimit)));
    // A row loses its red point only once the whole of it has been in view; a row that just peeks
    // in stays new.
    InitScrollDynamicItemsList(list_, GetChild<Widget>(holder_, "Image_email_template"),
                               {.count = static_cast<int>(mails_.size()),
                                .fill = [this](int index, Widget* item) { RefreshEmailItem(item, index); },
                                .gap = 6,
                                .on_seen =
                                    [this](int index, Widget* item, bool whole) {
                                        if (whole) RefreshItemInner(item, index);
                                    }});
    // An empty box swaps the holder, with the list and its buttons, for the hint that there is no
    // mail.
    SetShown(holder_, !mails_.empty());
    SetShown(GetChild<Node>(panel(kList), "Image_email_null_tips"), mails_.empty());
    RefreshNewMarks();
}

void EmailMenuView::RefreshEmailItem(Widget* item, int index) {
    enum { kUnread = 20633, kWasRead = 20634, kSealed = 20588, kOpened = 20635 };
    constexpr EStringId kOpenIt = 30628;
    // Also protects RefreshItems, which passes whatever tag a child has.
    if (index < 0 || index >= std::ssize(mails_)) return;
    const Ref<MailInfo> mail = mails_[index];
    const bool pays = mail->HasUncollectedReward();
    item->SetName(std::to_string(index));
    RefreshImageResId(dynamic_cast<ImageView*>(item), mail->is_read ? kWasRead : kUnread);
    RefreshImageResId(GetChild<ImageView>(item, "Image_icon"), mail->is_read ? kOpened : kSealed);
    SetText(GetChild<Text>(item, "Text_name"), mail->GetMailTitleStr());
    SetShown(GetChild<Node>(item, "Image_red_point"), mail->is_new);
    SetShown(GetChild<Node>(item, "Image_gift"), pays);
    RefreshItemTime(GetChild<Text>(item, "Text_time"), mail);

    ImageView* button = GetChild<ImageView>(item, "Image_get");
    // Only the look differs: the green button doesn't collect anything by itself, but opens the
    // mail just as the blue one does.
    RefreshImageResId(button, pays ? PictureId::kGreenButton : PictureId::kBlueButton);
    SetText(button, "Text_words", pays ? TextId::kCollectMail : kOpenIt);
    // Captures the mail and not its index, so the button keeps to its mail even after mails_ is
    // replaced.
    AddTouchListener(button, [this, mail] { EnterDetail(mail); });
}

// Refills the rows in place, without building the list anew. This relies on each row's tag being
// its index in mails_.
void EmailMenuView::RefreshItems() {
    if (!list_) return;
    for (const Ref<Node>& item : list_->Children())
        if (auto* row = dynamic_cast<Widget*>(item.get())) RefreshEmailItem(row, row->Tag());
    RefreshNewMarks();
}

void EmailMenuView::RefreshItemInner(Widget* item, int index) {
    // A mail that isn't new any more is skipped, so scrolling back and forth browses it once.
    if (index < 0 || index >= std::ssize(mails_) || !mails_[index]->is_new) return;
    SetShown(GetChild<Node>(item, "Image_red_point"), false);
    Box().Browse(*mails_[index]);
    RefreshNewMarks();
}

void EmailMenuView::RefreshNewMarks() {
    SetShown(GetChild<Node>(panel(kList), "Image_btn_email/Image_email_red_point"), Box().HasMailBrowse());
    // Updates the HUD's mail button only if that view exists already, rather than creating it for
    // this.
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->RefreshEmailBtn();
}

void EmailMenuView::EnterDeleteTips() {
    if (!ShowPopup("EnterDeleteTips", {}, kDeleteTips)) return;
    const auto control = [this](const char* name) { return GetChild<Widget>(panel(kDeleteTips), name); };
    for (const char* name : {"Image_close", "Image_cancel"})
        OnPress(control(name), [this] { HidePopup({}, kDeleteTips); });
    // Nothing is deleted before this press. The rebuild must follow the deletion, as mails_ would
    // otherwise go on listing the deleted mails.
    OnPress(control("Image_sure"), [this] {
        Box().DeleteAllReadMainInfos();
        RefreshInfo();
        HidePopup({}, kDeleteTips);
        CollectMailHandleData(kDeleteRead, kList);
    });
}

// Sends the enum values as they are, so the order of EAction and of the panel ids is part of the
// report: closing the list sends 4 and 0. Without a mail, both its kind and its id go out as -1.
void EmailMenuView::CollectMailHandleData(EAction action, Id place, const MailInfo* mail) {
    Growth().Report(FeatureId::kMailHandled, {{ParamId::kMailAction, action},
                                              {ParamId::kMailResult, place},
                                              {ParamId::kMailKind, mail ? KindCode(*mail) : -1},
                                              {ParamId::kMail, mail ? mail->id() : -1}});
}

void EmailMenuView::CollectMailDetailData(const MailInfo& mail) {
    Growth().Report(FeatureId::kMailDetail,
                    {{ParamId::kMailKind, KindCode(mail)}, {ParamId::kMail, mail.id()}});
}

bool OpenMail(Callback closed) {
    EmailMenuView* view = Views().GetEmailMenuView();
    // False if there is no view or the list is open already.
    return view && view->EnterInfo(std::move(closed));
}
