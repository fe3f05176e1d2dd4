// The view itself, and messages with one or two buttons.
#include "Implementary/Screen/Msgbox/MsgBoxView.h"

#include <algorithm>

#include "Implementary/Builder/ViewRegistry.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MsgBoxView)

namespace {

constexpr EStringId kOk = 30000, kCancel = 30001, kYes = 30002, kNo = 30003, kFree = 30096;
constexpr EStringId kNotice = 30636, kNews = 30373;
constexpr int kNpcWaves = 20096, kNpcThumbUp = 20097, kToChina = 161;  // the stores in China have their own
constexpr int kDarkDecoration = 20144;
constexpr int kPx = 38;
constexpr int kNpcAnimation = 24;

// Boxes neither wait for other pop-ups nor keep them away.
Popup Box(const char* mask, const char* panel = "Image_bg") {
    return {.mask = mask,
            .panel = panel,
            .on_back = Popup::Ignore,
            .counts = false,
            .closable = false,
            .gives_up = false,
            .shows_buttons = false,
            .replaces = true,
            .sound_out = 4};
}

Popup WithBackKey(Popup box, std::vector<std::string> keys) {
    box.on_back = Popup::Press;
    box.back_keys = std::move(keys);
    return box;
}

Popup ShownOnce(Popup box) {
    box.replaces = false;
    return box;
}

}  // namespace

void MsgBoxView::InitView(Node* root) {
    for (const Popup& box :
         {Box("Panel_update"), Box("Panel_google_tips", "Image_sign"),
          ShownOnce(Box("Panel_level_taskkiller")),
          ShownOnce(WithBackKey(Box("Panel_redeem_code"), {"Image_close"})), Box("Panel_tips"),
          WithBackKey(Box("Panel_dialog"), {"Image_close", "Button_cancel"}), Box("Panel_bg2"),
          WithBackKey(Box("Panel_bg"), {"Image_close", "Button_no"})})
        BindPopup(root, box);
    if (Panel* note = GetChild<Panel>(root, "Panel_text")) note->Hide();

    msg_ = FindMessage(kMsg);
    msg2_ = FindMessage(kMsg2);
    npc_ = RefreshNpcAni(GetChild2<Node>(panel(kUpdate), "Image_info", "Node_npc"), nullptr, kNpcAnimation);
}

MsgBoxView::Message MsgBoxView::FindMessage(Id id) const {
    Node* box = panel(id);
    return {.content = GetChild<Text>(box, "Text_content"),
            .ok = GetChild<Button>(box, "Button_ok"),
            .yes = GetChild<Button>(box, "Button_yes"),
            .no = GetChild<Button>(box, "Button_no"),
            .free = GetChild<Button>(box, "Button_free"),
            .background = dynamic_cast<ImageView*>(box),
            .decoration = GetChild<ImageView>(box, "Image_add", id == kMsg),
            .close = GetChild<ImageView>(box, "Image_close"),
            .close_back = GetChild<ImageView>(box, "Image_close_bg", id == kMsg)};
}

void MsgBoxView::RefreshTexts() {
    SetText(msg_.free, "Text_words", kFree);
    SetText(panel(kDialog), "Button_ok", "Text_words", kOk);
    SetText(panel(kDialog), "Button_cancel", "Text_words", kCancel);
    SetText(panel(kMsg2), "Text_title", kNotice);
    SetText(panel(kTips), "ListView_content", "Text_content_tips", kNews);
}

void MsgBoxView::Say(Id id, const MsgText& text, bool line_feeds, std::initializer_list<Button*> buttons,
                     const MsgSkin& skin) {
    ShowPopup({}, {}, id);
    const Message& box = id == kMsg ? msg_ : msg2_;
    for (Button* button : {box.ok, box.yes, box.no, box.free}) {
        if (!button) continue;
        button->StopAllActions();
        button->SetVisible(std::find(buttons.begin(), buttons.end(), button) != buttons.end());
    }
    SetText(box.content, text.words, {.line_feeds = line_feeds, .px = kPx});
    Dress(box.background, skin.background);
    Dress(box.decoration, skin.decoration);
    Dress(box.close, skin.close);
    DressText(box.content, skin.decoration);
}

void MsgBoxView::SayOk(Id id, const MsgText& text, const MsgOk& msg) {
    const Message& box = id == kMsg ? msg_ : msg2_;
    Say(id, text, true, {box.ok}, msg.skin);
    const auto leave = [this, id, closes = msg.closes](const Callback& run) -> Callback {
        return [=, this] { closes ? HidePopup(run, id) : Run(run); };
    };
    OnClick(box.ok, leave(msg.ok));
    OnPress(box.close, leave(msg.close));
    OnMaskTap(msg.closes ? leave(msg.mask_is_ok ? msg.ok : msg.close) : Callback(), id);
    SetText(box.ok, "Text_words", msg.caption ? msg.caption : kOk);
    // Nothing closes a second box that stays: it has no close button.
    const bool has_close = id == kMsg || msg.closes;
    ShowClose(box, has_close);
    PopIn({box.ok}, has_close ? box.close : nullptr);
}

void MsgBoxView::EnterMsgWithOk(const MsgText& text, const MsgOk& msg) {
    SayOk(kMsg, text, msg);
    ShowNpc(msg.npc);
}

void MsgBoxView::EnterMsgWithOk2(const MsgText& text, const MsgOk& msg) { SayOk(kMsg2, text, msg); }

void MsgBoxView::Ask(const MsgText& text, const MsgYesNo& msg, bool must_choose, const MsgSkin& skin) {
    Say(kMsg, text, must_choose, {msg_.yes, msg_.no}, skin);
    const auto leave = [this](const Callback& run) -> Callback { return [=, this] { ExitMsg(run); }; };
    OnClick(msg_.yes, leave(msg.yes));
    OnClick(msg_.no, leave(msg.no));
    OnPress(msg_.close, leave(msg.close));
    OnMaskTap(msg.mask_closes && !must_choose ? leave(msg.close) : Callback(), kMsg);
    ShowClose(msg_, !must_choose);
    PopIn({msg_.yes, msg_.no}, must_choose ? nullptr : msg_.close);
    ShowNpc(must_choose ? MsgNpc::None : msg.npc);
    SetText(msg_.yes, "Text_words", msg.yes_caption ? msg.yes_caption : kYes);
    SetText(msg_.no, "Text_words", msg.no_caption ? msg.no_caption : kNo);
    RefreshBtnMoreObviousSkin(msg.yes_obvious ? msg_.yes : msg_.no);
    RefreshBtnLessObviousSkin(msg.yes_obvious ? msg_.no : msg_.yes);
}

void MsgBoxView::EnterMsgWithYN(const MsgText& text, const MsgYesNo& msg) { Ask(text, msg, false); }
void MsgBoxView::EnterMsgWithYNForJustChoose(const MsgText& text, const MsgYesNo& msg) {
    Ask(text, msg, true);
}

void MsgBoxView::EnterMsgWithFree(const MsgText& text, const MsgYesNo& msg) {
    Ask(text, msg, false);
    if (msg_.no) {
        msg_.no->StopAllActions();
        msg_.no->Hide();
    }
    if (msg_.free) msg_.free->Show();
    msg.yes_obvious ? RefreshBtnLessObviousSkin(msg_.free) : RefreshBtnMoreObviousSkin(msg_.free);
    OnClick(msg_.free, [this, free = msg.no] { ExitMsg(free); });
    PopIn({msg_.free});
}

void MsgBoxView::EnterMsgWithContinue(const MsgText& text, const MsgYesNo& msg, const MsgSkin& skin) {
    Ask(text, msg, false, skin);
    RefreshBtnBlueSkin(msg_.no);
}

void MsgBoxView::ShowClose(const Message& box, bool shown) {
    if (box.close) box.close->SetVisible(shown);
    if (box.close_back) box.close_back->SetVisible(shown);
}

void MsgBoxView::ShowNpc(MsgNpc npc) {
    ImageView* image = GetChild<ImageView>(panel(kMsg), "Image_npc");
    if (!image) return;
    image->SetVisible(npc != MsgNpc::None);
    const int picture = npc == MsgNpc::Waves ? kNpcWaves : kNpcThumbUp;
    if (npc != MsgNpc::None) RefreshNpcImg(image, picture, picture + kToChina);
}

void MsgBoxView::Dress(ImageView* image, int picture) {
    if (!image) return;
    const std::string& own = own_pictures_.try_emplace(image, image->File()).first->second;
    if (picture != 0)
        RefreshImageResId(image, picture);
    else if (image->File() != own)
        RefreshImageResFromFile(image, own);
}

const MsgBoxView::Colors& MsgBoxView::OwnColors(Text* text) {
    return own_colors_.try_emplace(text, Colors{text->TextColor(), text->OutlineColor()}).first->second;
}

void MsgBoxView::DressText(Text* text, int decoration) {
    if (text) text->SetTextColor(decoration == kDarkDecoration ? kWhite : OwnColors(text).text);
}
