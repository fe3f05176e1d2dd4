/*
 * Takes what the keyboard sends into the field's text and keeps a blinking bar behind its last
 * letter. Insert cuts the chunk at the return key, checks its length and lets Typed star out
 * forbidden words. Insert and DeleteBackward both change the text first, then move the cursor,
 * then tell the owner. They hold a Ref to the field meanwhile, so it outlives a callback that lets
 * go of it.
 */
#include "Shared/Tools/CursorTextField.h"

#include "Implementary/Data/Static/System/SensitiveStringTbl.h"
#include "engine/render/Effects.h"
#include "engine/scene/Action.h"

namespace {

// The field's text once `chunk` has been typed behind `typed`. If that makes a forbidden word, a star
// replaces the word's part in `chunk`.
std::string Typed(const std::string& typed, const std::string& chunk) {
    const SensitiveStringTbl& words = *SensitiveStringTbl::SharedSensitiveStringTbl();
    std::string text = typed + chunk;
    if (!words.IsSensitiveTextWord(chunk, typed)) return text;
    // Looks for the shortest forbidden ending, but goes back no further than the start of `chunk`,
    // as earlier text stays. If "cd" is forbidden, "ab" and "xcd" give "abx*". If the word began
    // in `typed`, the star replaces the whole chunk.
    size_t word = text.size();
    while (word > typed.size() && !words.IsSensitiveTextWord(text.substr(word), {})) --word;
    text.resize(word);
    return text + "*";
}

// Takes a copy, because the callback may replace the field's callbacks.
void Tell(Callback callback) { Run(callback); }

}  // namespace

Ref<CursorTextField> CursorTextField::CreateWithFontInfo(const std::string& placeholder,
                                                         const std::string& font, float px) {
    auto field = Make<CursorTextField>();
    field->SetFont(font);
    field->SetPx(px);
    field->SetPlaceholder(placeholder, field->TextColor());
    return field;
}

CursorTextField::CursorTextField() {
    SetTouchOn(false);
    SetCursor(false);
    initCursorSprite();
}

void CursorTextField::initCursorSprite() {
    const auto cursor = Make<Shapes>();
    // 70 high and centred on its origin, which is why PlaceCursor puts it at half the field's
    // height.
    cursor->Polygon({{-1, -35}, {1, -35}, {1, 35}, {-1, 35}}, {217, 123, 36, 255});
    cursor->Hide();
    cursor->Run(RepeatForever(Sequence({FadeOut(0.25f), FadeIn(0.25f)})));
    AddChild(cursor);
    blinking_ = cursor;
}

void CursorTextField::addIMECallback(Callback attach, Callback detach, Callback insert, Callback remove,
                                     Callback enter) {
    attach_ = std::move(attach);
    detach_ = std::move(detach);
    insert_ = std::move(insert);
    remove_ = std::move(remove);
    enter_ = std::move(enter);
}

int CursorTextField::GetShowStringWidth() const {
    // An empty text counts as 0 wide without asking NaturalSize, so the cursor then stands at 1.
    return 1 + (String().empty() ? 0 : static_cast<int>(NaturalSize().x));
}

void CursorTextField::PlaceCursor() {
    blinking_->SetPosition(static_cast<float>(GetShowStringWidth()), Size().y / 2);
}

void CursorTextField::Clear() {
    SetString({});
    PlaceCursor();
}

void CursorTextField::Insert(std::string_view chunk) {
    const Ref<CursorTextField> alive(this);
    // A text may arrive together with the return key.
    const size_t line_end = chunk.find('\n');
    const std::string_view words = chunk.substr(0, line_end);
    // A chunk that doesn't fit is dropped whole: with 250 bytes of 256 used, 10 more change
    // nothing and `insert_` isn't called. A return key in it still counts.
    if (!words.empty() && String().size() + words.size() <= text_limit_) {
        SetString(Typed(String(), std::string(words)));
        PlaceCursor();
        Tell(insert_);
    }
    if (line_end == chunk.npos) return;
    DetachKeyboard();
    Tell(enter_);
}

void CursorTextField::DeleteBackward() {
    const Ref<CursorTextField> alive(this);
    if (String().empty()) return;
    TextField::DeleteBackward();
    PlaceCursor();
    Tell(remove_);
}

void CursorTextField::Attached() {
    PlaceCursor();
    blinking_->Show();
    Tell(attach_);
}

void CursorTextField::Detached() {
    blinking_->Hide();
    Tell(detach_);
}
