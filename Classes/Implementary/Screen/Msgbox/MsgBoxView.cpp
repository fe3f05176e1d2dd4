// The view itself, and messages with one or two buttons.
#include "Implementary/Screen/Msgbox/MsgBoxView.h"

#include <algorithm>

#include "Core/Names/PictureIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/TextField.h"

REGISTER_VIEW(MsgBoxView)

namespace {

constexpr EStringId kOk = 30000, kYes = 30002, kNo = 30003;
constexpr int kNpcThumbUp = 20097, kToChina = 161;  // kToChina: added to a picture's id in China's stores
constexpr int kDarkDecoration = 20144;
constexpr int kContentPx = 38;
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

// `box` comes by value, so the change stays in the copy that is returned. The keys are names of
// widgets in the panel. `Panel_bg` gives two, the first of which is hidden while the player must
// choose between yes and no.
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
    // BindPopup gets no id, so the place in this list is the id: it must keep the order of the
    // enum `Id`, from `kUpdate` to `kMsg`. A box put in elsewhere would make panel(id) return the
    // wrong board.
    for (const Popup& box :
         {Box("Panel_update"), Box("Panel_google_tips", "Image_sign"),
          ShownOnce(Box("Panel_level_taskkiller")),
          ShownOnce(WithBackKey(Box("Panel_redeem_code"), {"Image_close"})), Box("Panel_tips"),
          WithBackKey(Box("Panel_dialog"), {"Image_close", "Button_cancel"}), Box("Panel_bg2"),
          WithBackKey(Box("Panel_bg"), {"Image_close", "Button_no"})})
        BindPopup(root, box);
    BindMessage(kMsg, msg_);
    BindMessage(kMsg2, msg2_);
    // These three exist for `kMsg` alone. In `msg2_` the decoration and the close button's back
    // stay null, which Dress and ShowClose put up with.
    Bind(panel(kMsg),
         {{"Image_add", msg_.decoration}, {"Image_close_bg", msg_.close_back}, {"Image_npc", cook_}});
    // Gives null if the panel is no ImageView; Dress then leaves the background alone.
    dialog_.background = dynamic_cast<ImageView*>(panel(kDialog));
    Bind(panel(kDialog), {{"Image_light", dialog_.light},
                          {"Image_add", dialog_.decoration},
                          {"Image_icon", dialog_.icon},
                          {"Image_title", dialog_.ribbon},
                          {"Image_title/Text_title", dialog_.title},
                          {"Text_info", dialog_.info},
                          {"Image_close", dialog_.close},
                          {"Button_ok", dialog_.ok},
                          {"Button_cancel", dialog_.cancel}});
    Bind(panel(kTips), {{"Image_title/Text_title", tips_.title},
                        {"ListView_content", tips_.list},
                        {"ListView_content/Text_content_tips", tips_.content},
                        {"Button_ok", tips_.ok}});
    Bind(root, {{"Panel_text", note_.mask},
                {"Panel_text/Image_bg", note_.background},
                {"Panel_text/Image_bg/Text_content", note_.content}});
    Bind(panel(kUpdate), {{"Image_info/Node_npc", update_.npc_place},
                          {"Image_info/Panel_version_update/Text_version_tips", update_.version_tips},
                          {"Image_info/Panel_version_update/Text_version", update_.version},
                          {"Image_info/Panel_version_update/ListView_content", update_.list},
                          {"Image_info/Panel_version_update/ListView_content/Text_content", update_.content},
                          {"Image_info/Button_go", update_.go},
                          {"Image_info/Button_close", update_.close}});
    // Searched from the mask, not from the panel, because these three lie outside the board
    // `Image_sign`. ExitGoogleTips has to hide them itself for the same reason.
    Bind(mask(kGoogleTips),
         {{"Image_loading", google_.loading}, {"Button_yes", google_.yes}, {"Button_no", google_.no}});
    Bind(panel(kTaskkiller), {{"Button_ok", taskkiller_ok_}});
    Bind(panel(kCode),
         {{"TextField_code", code_.field}, {"Button_Ok", code_.ok}, {"Image_close", code_.close}});
    if (note_.mask) note_.mask->Hide();
    // With nullptr for the skeleton, the result is kept in `update_.npc`, and
    // RefreshUpdatePanelShow hands that one back in whenever the panel opens.
    update_.npc = RefreshNpcAni(update_.npc_place, nullptr, kNpcAnimation);
}

void MsgBoxView::BindMessage(Id id, Message& box) {
    box.background = dynamic_cast<ImageView*>(panel(id));
    Bind(panel(id), {{"Text_content", box.content},
                     {"Image_close", box.close},
                     {"Button_ok", box.ok},
                     {"Button_yes", box.yes},
                     {"Button_no", box.no},
                     {"Button_free", box.free}});
}

// The part that all messages share: shows the panel, leaves just `buttons` visible, and sets words
// and pictures. It attaches no handlers; SayOk and Ask do that afterwards, and must replace those
// of the message before, since the widgets are the same.
void MsgBoxView::Say(Id id, const MsgText& text, bool line_feeds, std::initializer_list<Button*> buttons,
                     const MsgSkin& skin) {
    ShowPopup({}, {}, id);
    const Message& box = id == kMsg ? msg_ : msg2_;
    for (Button* button : {box.ok, box.yes, box.no, box.free}) {
        if (!button) continue;
        // A message may come while the one before is still being animated, and actions left on the
        // shared buttons would run on into the new one.
        button->StopAllActions();
        // Hides as well as shows: a question passes yes and no, so OK and a "free" button left
        // from an earlier message disappear.
        button->SetVisible(Utils::ExistVectorElement(buttons, button));
    }
    // A service may refuse without a word.
    const std::string words = text.words.empty() ? Texts().str(TextId::kDidNotWork) : text.words;
    SetText(box.content, words, {.line_feeds = line_feeds, .px = kContentPx});
    Dress(box.background, skin.background);
    Dress(box.decoration, skin.decoration);
    Dress(box.close, skin.close);
    DressText(box.content, skin.decoration);
}

// Runs the `close` of the message that is replaced: the map's chain of pop-ups may wait for it.
void MsgBoxView::TakeThePlace(Id id, Callback close) {
    // Must be called before Say, for afterwards IsPopupShown would be true for the new message
    // itself. If A shows with close `a` and B comes with `b`, the entry changes from `a` to `b`,
    // and `a` is due. An empty `close` is stored too, so that an old one can't run later.
    const Callback before = std::exchange(unanswered_[id], std::move(close));
    // Waits for the next tick, when the new message is fully set up. Run here, a callback that
    // opens a message of its own would have it overwritten at once by the one being built.
    if (before && IsPopupShown(id)) DelayNextTickFunc(before);
}

void MsgBoxView::Leave(Id id, Callback then) {
    // The message is answered now, so its close must not run any more. The entry goes before
    // `then` runs, because `then` may open the next message with the same id.
    unanswered_.erase(id);
    HidePopup(std::move(then), id);
}

void MsgBoxView::SayOk(Id id, const MsgText& text, const MsgOk& msg) {
    const Message& box = id == kMsg ? msg_ : msg2_;
    // A box that stays open stores no close, so replacing it runs nothing.
    TakeThePlace(id, msg.closes ? msg.close : Callback());
    Say(id, text, true, {box.ok}, msg.skin);
    // Makes the handler for each way out. With `closes` it hides the box and hands `run` to
    // HidePopup; without, it runs `run` at once and the box stays, even on its close button.
    // `closes` is copied because `msg` is a reference that may be gone when the player presses.
    const auto leave = [this, id, closes = msg.closes](const Callback& run) -> Callback {
        return [=, this] { closes ? Leave(id, run) : Run(run); };
    };
    OnClick(box.ok, leave(msg.ok));
    OnPress(box.close, leave(msg.close));
    // The empty callback is passed on purpose when the box stays: skipping the call would leave
    // the handler of an earlier message on the mask.
    OnMaskTap(msg.closes ? leave(msg.mask_is_ok ? msg.ok : msg.close) : Callback(), id);
    SetText(box.ok, "Text_words", msg.caption ? msg.caption : kOk);
    // Hides the close button of `kMsg2` if no press closes the box.
    const bool has_close = id == kMsg || msg.closes;
    ShowClose(box, has_close);
    PopIn({box.ok}, has_close ? box.close : nullptr);
}

void MsgBoxView::EnterMsgWithOk(const MsgText& text, const MsgOk& msg) {
    SayOk(kMsg, text, msg);
    ShowCook(msg.npc);
}

void MsgBoxView::EnterMsgWithOk2(const MsgText& text, const MsgOk& msg) { SayOk(kMsg2, text, msg); }

// The base of all questions with two answers. The callers EnterMsgWithFree and
// EnterMsgWithContinue change its buttons afterwards, so their steps must come after this call.
void MsgBoxView::Ask(const MsgText& text, const MsgYesNo& msg, bool must_choose, const MsgSkin& skin) {
    // Being replaced by another message counts as "no" where the player must choose, since closing
    // is no answer there; otherwise it counts as close.
    TakeThePlace(kMsg, must_choose ? msg.no : msg.close);
    Say(kMsg, text, must_choose, {msg_.yes, msg_.no}, skin);
    const auto leave = [this](const Callback& run) -> Callback { return [=, this] { ExitMsg(run); }; };
    OnClick(msg_.yes, leave(msg.yes));
    OnClick(msg_.no, leave(msg.no));
    OnPress(msg_.close, leave(msg.close));
    // `must_choose` wins over `mask_closes`: with both true, a tap beside the box does nothing.
    OnMaskTap(msg.mask_closes && !must_choose ? leave(msg.close) : Callback(), kMsg);
    ShowClose(msg_, !must_choose);
    PopIn({msg_.yes, msg_.no}, must_choose ? nullptr : msg_.close);
    ShowCook(must_choose ? MsgNpc::None : msg.npc);
    SetText(msg_.yes, "Text_words", msg.yes_caption ? msg.yes_caption : kYes);
    SetText(msg_.no, "Text_words", msg.no_caption ? msg.no_caption : kNo);
    // Both skins are set for each question, since the buttons still wear those of the last one,
    // such as the blue of EnterMsgWithContinue.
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
        // Ask has just shown this button and passed it to PopIn. Its actions are ended before it
        // is hidden, so that none of them goes on working on it.
        msg_.no->StopAllActions();
        msg_.no->Hide();
    }
    if (msg_.free) msg_.free->Show();
    // Ask has dressed "yes" already, so "free" gets the opposite look: with `yes_obvious` true it
    // is the less obvious one.
    msg.yes_obvious ? RefreshBtnLessObviousSkin(msg_.free) : RefreshBtnMoreObviousSkin(msg_.free);
    OnClick(msg_.free, [this, free = msg.no] { ExitMsg(free); });
    PopIn({msg_.free});
}

void MsgBoxView::EnterMsgWithContinue(const MsgText& text, const MsgYesNo& msg, const MsgSkin& skin) {
    Ask(text, msg, false, skin);
    // Has to follow Ask, which gives the "no" button an obvious or less obvious skin that this one
    // replaces.
    RefreshBtnBlueSkin(msg_.no);
}

void MsgBoxView::ShowClose(const Message& box, bool shown) {
    if (box.close) box.close->SetVisible(shown);
    if (box.close_back) box.close_back->SetVisible(shown);
}

void MsgBoxView::ShowCook(MsgNpc npc) {
    if (cook_) cook_->SetVisible(npc != MsgNpc::None);
    // ThumbUp gives picture 20097, with 20097 + 161 = 20258 as its counterpart for China's stores.
    // For None a number is worked out too, but the next line doesn't use it.
    const int picture = npc == MsgNpc::Waves ? PictureId::kWavingCook : kNpcThumbUp;
    if (npc != MsgNpc::None) RefreshNpcImg(cook_, picture, picture + kToChina);
}

void MsgBoxView::Dress(ImageView* image, int picture) {
    if (!image) return;
    // try_emplace stores the file at the first call and ignores later ones, so `own` remains the
    // layout's picture after many skins. That holds as long as nobody changes the image before its
    // first Dress. The file is loaded again only if the image shows another one.
    const std::string& own = own_pictures_.try_emplace(image, image->File()).first->second;
    if (picture != 0)
        RefreshImageResId(image, picture);
    else if (image->File() != own)
        RefreshImageResFromFile(image, own);
}

const MsgBoxView::Colors& MsgBoxView::OwnColors(Text* text) {
    // Keeps the colors found at the first call, in the same way as Dress keeps pictures. A call
    // after the color was changed would store the changed one for good.
    return own_colors_.try_emplace(text, Colors{text->TextColor(), text->OutlineColor()}).first->second;
}

void MsgBoxView::DressText(Text* text, int decoration) {
    if (!text) return;
    const Color own = OwnColors(text).text;  // must be read before the color changes
    text->SetTextColor(decoration == kDarkDecoration ? kWhite : own);
}

void MsgBoxView::EnableBtns(bool enabled) {
    // Works on these widgets whether their box shows or not. Some boxes lack some of them, hence
    // the check for null.
    for (Widget* button :
         std::initializer_list<Widget*>{msg_.ok, msg_.yes, msg_.no, msg_.close, google_.yes, google_.no,
                                        dialog_.ok, dialog_.cancel, dialog_.close, update_.go, update_.close})
        if (button) button->SetEnabled(enabled);
}
