/*
 * Opens the lists of faces and phrases over the guild's board and turns a press on an entry into a
 * chat message. Both lists end in Send, which closes its list only once the answer is good. Typed
 * words take a separate path through SendChatText, which has no list to close. Bind must run
 * first, since it finds the bar and its field.
 */
#include "Implementary/Screen/Menu/GameGuild/GuildPhrases.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/Screen/Menu/GameGuild/GuildErrors.h"
#include "Implementary/Screen/Menu/GameGuild/GuildView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/input/Keys.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextField.h"

void GuildPhrases::Bind(Node* root) {
    input_ = Find<Node>(root, "Layout_chat_input_template");
    field_ = Find<TextField>(input_, "Image_bg/TextField_text");
}

void GuildPhrases::EnterFaces() {
    view_.Act();
    if (!view_.ShowPopup("EnterFaceSelectListMenu", {}, GuildView::kFaces)) return;
    view_.OnMaskTap([this] { view_.HidePopup({}, GuildView::kFaces); }, GuildView::kFaces);
    // Faces count from 1 up to and including kFaces, as the names of their pictures do, while
    // phrases count from 0.
    for (int face = 1; face <= GuildWords::kFaces; ++face)
        view_.OnPress(Find<Widget>(view_.board(GuildView::kFaces), "Image_face_" + std::to_string(face)),
                      [this, face] { Send(GuildWords::Face(face), GuildView::kFaces); });
}

void GuildPhrases::EnterPhrases() {
    constexpr int kColumns = 3;
    constexpr float kAcross = 280, kDown = 102;
    view_.Act();
    if (!view_.ShowPopup("EnterChatSelectListMenu", {}, GuildView::kPhrases)) return;
    view_.OnMaskTap([this] { view_.HidePopup({}, GuildView::kPhrases); }, GuildView::kPhrases);
    Node* board = view_.board(GuildView::kPhrases);
    Node* place = Find<Node>(board, "Node_phrases");
    Widget* model = Find<Widget>(board, "Image_phrase");
    if (!place || !model) return;
    // The place keeps its children between openings, so without this each opening would add a
    // second set of copies.
    place->RemoveAllChildren();
    for (int phrase = 0; phrase < GuildWords::kPhrases; ++phrase) {
        const Ref<Node> copy = model->Clone();
        place->AddChild(copy);
        copy->Show();
        // Fills rows of three from the top left. Phrase 4 is in column 1 of row 1, so it stands at
        // 280, -102.
        copy->SetPosition(phrase % kColumns * kAcross, -kDown * (phrase / kColumns));
        // The player reads the Shown form, but a press sends the phrase as GuildWords::Phrase
        // gives it.
        ViewLogic::SetText(Find<Text>(copy.get(), "Text_chat"),
                           GuildWords::Shown(GuildWords::Phrase(phrase)));
        view_.OnPress(static_cast<Widget*>(copy.get()),
                      [this, phrase] { Send(GuildWords::Phrase(phrase), GuildView::kPhrases); });
    }
}

// Adds nothing to the list: what was sent comes back through the chat.
void GuildPhrases::Send(const std::string& content, int panel) {
    // After a failure the list stays open, so the player can press again.
    const GuildView::Answer<> answered = [this, panel](bool ok, const std::string& message) {
        ok ? view_.HidePopup({}, panel) : GuildErrors::SayAfterLook(message);
    };
    Guilds().SendChatTextMessage(content, view_.Await(answered));
}

// --- Typed words

void GuildPhrases::EnterChatInput() {
    SetShown(input_, true);
    Button* send = Find<Button>(input_, "Image_bg/Image_send");
    view_.OnClick(send, [this] { SendChatText(); });
}

void GuildPhrases::SendChatText() {
    constexpr EStringId kNothing = 600071;
    if (!field_ || field_->String().empty()) return ::Say(kNothing);
    const GuildView::Answer<> answered = [](bool ok, const std::string& message) {
        if (!ok) GuildErrors::SayAfterLook(message);
    };
    // Hands the words over before the next line empties the field. The answer comes later and only
    // matters if it is an error.
    Guilds().SendChatTextMessage(field_->String(), view_.Await(answered));
    field_->SetString("");
    SetShown(input_, false);
}
