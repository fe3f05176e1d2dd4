// The dialog with title and icon, the box of tips, and the note that goes by itself.
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr EStringId kGotIt = 30004;
constexpr int kPx = 38;
constexpr int kPurpleTitle = 20142;
constexpr Color kPurple{139, 53, 142, 255};
constexpr float kNoteFade = 0.2f, kNoteHold = 0.6f;

}  // namespace

void MsgBoxView::EnterDialogWithOkCancel(EStringId title, const MsgText& text, const MsgDialog& dialog) {
    ShowPopup({}, {}, kDialog);
    Widget* box = panel(kDialog);
    auto* info = GetChild<Text>(box, "Text_info");
    auto* ribbon = GetChild<ImageView>(box, "Image_title");
    auto* close = GetChild<ImageView>(box, "Image_close");
    SetText(info, text.words, {.px = kPx});
    SetText(ribbon, "Text_title", title);

    Dress(GetChild<ImageView>(box, "Image_light"), dialog.light);
    Dress(GetChild<ImageView>(box, "Image_icon"), dialog.icon);
    Dress(ribbon, dialog.title);
    Dress(dynamic_cast<ImageView*>(box), dialog.background);
    Dress(GetChild<ImageView>(box, "Image_add"), dialog.decoration);
    Dress(close, dialog.close_image);
    DressText(info, dialog.decoration);
    if (Text* words = GetChild<Text>(ribbon, "Text_title"))
        words->SetOutline(dialog.title == kPurpleTitle ? kPurple : OwnColors(words).outline,
                          words->OutlineWidth());

    const auto leave = [this, closes = dialog.closes](const Callback& run) -> Callback {
        return [=, this] { closes ? ExitDialog(run) : Run(run); };
    };
    auto *ok = GetChild<Button>(box, "Button_ok"), *cancel = GetChild<Button>(box, "Button_cancel");
    OnClick(ok, leave(dialog.ok));
    OnClick(cancel, [this, run = dialog.cancel] { ExitDialog(run); });
    OnPress(close, leave(dialog.close));
    OnMaskTap(dialog.closes ? leave(dialog.mask_is_ok ? dialog.ok : dialog.close) : Callback(), kDialog);
    PopIn({ok, cancel}, close);
}

void MsgBoxView::EnterTips(EStringId title, EStringId text, Callback done) {
    ShowPopup({}, {}, kTips);
    Widget* box = panel(kTips);
    auto* ok = GetChild<Button>(box, "Button_ok");
    const Callback leave = [this, done = std::move(done)] { ExitTips(done); };
    OnClick(ok, leave);
    OnMaskTap(leave, kTips);
    SetText(box, "Image_title", "Text_title", title);
    SetText(ok, "Text_words", kGotIt);
    auto* list = GetChild<ListView>(box, "ListView_content");
    FillList(list, GetChild<Text>(list, "Text_content_tips"),
             GameStringTbl::SharedGameStringTbl()->str(text));
}

// As long as it needs to be: the list scrolls.
void MsgBoxView::FillList(ListView* list, Text* text, const std::string& words) {
    if (!list || !text) return;
    list->SetBar(false);
    text->SetArea({list->Size().x, 0});
    SetText(text, words, {.fit = false, .line_feeds = true});
    list->LayOutNow();
    list->JumpTo({0, 0});
}

void MsgBoxView::ShowTextMsgBox(EStringId text) {
    if (MsgBoxView* box = ViewManager::SharedSceneBuilder()->GetMsgBoxView()) box->EnterTextMsg(text);
}

void MsgBoxView::EnterTextMsg(EStringId text) {
    auto* mask = GetChild<Widget>(editor_root(), "Panel_text");
    auto* note = GetChild<ImageView>(mask, "Image_bg");
    if (!note) return;
    mask->Show();
    note->StopAllActions();  // of the note before: it would hide this one too early
    note->SetOpacity(0);
    note->Run(Sequence(
        {FadeTo(255, kNoteFade), Wait(kNoteHold), FadeTo(0, kNoteFade), Call([mask] { mask->Hide(); })}));
    SetText(note, "Text_content", text);
}

void MsgBoxView::ExitTextMsg() {
    if (auto* mask = GetChild<Widget>(editor_root(), "Panel_text")) mask->Hide();
}
