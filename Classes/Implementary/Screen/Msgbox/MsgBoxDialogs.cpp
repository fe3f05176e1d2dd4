// The dialog with title and icon, the box of tips, and the note that closes by itself.
#include "Core/Names/PictureIds.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kDialogPx = 38;
constexpr Color kPurple{139, 53, 142, 255};
constexpr float kNoteFade = 0.2f, kNoteHold = 0.6f;

}  // namespace

void MsgBoxView::EnterDialogWithOkCancel(EStringId title, const MsgText& text, const MsgDialog& dialog) {
    ShowPopup({}, {}, kDialog);
    SetText(dialog_.info, text.words, {.px = kDialogPx});
    SetText(dialog_.title, title);
    Dress(dialog_.light, dialog.light);
    Dress(dialog_.icon, dialog.icon);
    Dress(dialog_.ribbon, dialog.title);
    Dress(dialog_.background, dialog.background);
    Dress(dialog_.decoration, dialog.decoration);
    Dress(dialog_.close, dialog.close_image);
    DressText(dialog_.info, dialog.decoration);
    if (Text* words = dialog_.title) {
        const Color own = OwnColors(words).outline;
        // Sets a colour in both cases, since the same label serves every dialog and would keep the
        // purple of an earlier one.
        words->SetOutline(dialog.title == PictureId::kPurpleTitle ? kPurple : own, words->OutlineWidth());
    }

    // Copies `closes`, because `dialog` is only a reference and the click comes after this method
    // has returned. Without `closes` a button runs its callback and the dialog stays open.
    const auto leave = [this, closes = dialog.closes](const Callback& run) -> Callback {
        return [=, this] { closes ? ExitDialog(run) : Run(run); };
    };
    OnClick(dialog_.ok, leave(dialog.ok));
    // Cancel closes the dialog even if `closes` is false.
    OnClick(dialog_.cancel, [this, run = dialog.cancel] { ExitDialog(run); });
    OnPress(dialog_.close, leave(dialog.close));
    // A dialog that stays open gets an empty callback here, so a tap beside it runs neither `ok`
    // nor `close`.
    OnMaskTap(dialog.closes ? leave(dialog.mask_is_ok ? dialog.ok : dialog.close) : Callback(), kDialog);
    PopIn({dialog_.ok, dialog_.cancel}, dialog_.close);
}

void MsgBoxView::EnterTips(EStringId title, EStringId text, Callback done) {
    ShowPopup({}, {}, kTips);
    const Callback leave = [this, done = std::move(done)] { ExitTips(done); };
    OnClick(tips_.ok, leave);
    OnMaskTap(leave, kTips);
    SetText(tips_.title, title);
    FillList(tips_.list, tips_.content, GameStringTbl::SharedGameStringTbl()->str(text));
}

// Makes the text as long as it needs to be: the list scrolls.
void MsgBoxView::FillList(ListView* list, Text* text, const std::string& words) {
    if (!list || !text) return;
    list->SetBar(false);
    // Fixes the width and leaves the height open, so that SetText can wrap the words and the
    // text's size tells how tall they are.
    text->SetArea({list->Size().x, 0});
    SetText(text, words, {.fit = false, .line_feeds = true});
    // In a list 400 high, a text of 120 gets the full 400, while one of 900 keeps its height and
    // scrolls.
    if (text->Size().y < list->Size().y)
        text->SetArea(list->Size());  // a short text is aligned as in the layout
    // Lays out at once, so that the jump to the start works with the new height and not with that
    // of the previous text.
    list->LayOutNow();
    list->JumpTo({0, 0});
}

void MsgBoxView::ShowTextMsgBox(EStringId text) {
    if (MsgBoxView* box = ViewManager::SharedSceneBuilder()->GetMsgBoxView()) box->EnterTextMsg(text);
}

void MsgBoxView::EnterTextMsg(EStringId text) {
    if (!note_.mask || !note_.background) return;
    note_.mask->Show();
    note_.background->StopAllActions();  // the last note's actions would hide this note too early
    note_.background->SetOpacity(0);
    // The note takes 0.2 + 0.6 + 0.2 = 1 s. ExitTextMsg then has only the mask to hide, as the
    // background has faded to 0.
    note_.background->Run(Sequence(
        {FadeTo(255, kNoteFade), Wait(kNoteHold), FadeTo(0, kNoteFade), Call([this] { ExitTextMsg(); })}));
    SetText(note_.content, text);
}

void MsgBoxView::ExitTextMsg() {
    if (note_.mask) note_.mask->Hide();
}
