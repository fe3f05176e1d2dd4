/*
 * Puts words on text widgets and then makes them fit, either by shrinking the text or, for
 * bubbles, by sizing the image around it. The words always go on first, because lines and sizes
 * are measured from them. Typing is a chain of delayed calls: each shows a longer beginning of the
 * same words and schedules the next step on the text itself. Each step goes through SetText and is
 * fitted like any other text.
 */
#include "Implementary/Screen/View/ViewTexts.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/base/Log.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kSmallestPx = 10;
constexpr float kTypingStep = 0.0002f;  // seconds, so short that each frame shows a step

void SetNamed(Text* text, EStringId id, bool fit, bool line_feeds) {
    if (!text) return;
    text->SetString(line_feeds ? Texts().str_line_feed(id) : Texts().str(id));
    // The table can ask for fitting by itself, so `fit` = false doesn't rule it out.
    if (fit || Texts().is_str_fit(id)) ViewTexts::AmendTextFontSize(text);
}

// Gives the layout code a way to fill texts by number. The constant exists only so that this call
// is made while statics are initialised; the comma operator supplies its value.
const bool says_layouts =
    (SayLayoutsBy([](Text& text, int number) { ViewTexts::SetText(&text, number); }), true);

// Null, after a log entry, if the parent isn't an image. The text has its new words by then, only
// the sizing is left out.
ImageView* BubbleOf(Node* text, const char* operation) {
    auto* image = dynamic_cast<ImageView*>(text->Parent());
    if (!image) LogFault("%s: \"%s\" does not stand on an image", operation, text->Name().c_str());
    return image;
}

}  // namespace

void ViewTexts::SetText(Text* text, const std::string& words, const TextSetting& setting) {
    if (!text) return;
    const auto px = static_cast<float>(setting.px);
    // Compared with the designed size, not the present one, which fitting may have made smaller.
    if (px > 0 && px != text->DesignedPx()) text->SetPx(px);
    if (setting.ui_font) text->SetFont("fonts/font_ui.ttf");
    std::string shown = words;
    // Replaces every slash, so words such as "3/5" would be split over two lines; set `line_feeds`
    // only for texts written with that in mind.
    if (setting.line_feeds) std::ranges::replace(shown, '/', '\n');
    text->SetString(std::move(shown));
    if (!setting.fit) return;
    // The delayed call is an action of the text and goes away with it, so the captured pointer
    // isn't used after the text is gone.
    if (setting.fit_next_frame)
        ViewDelays::DelayTimeFunc(
            0, [text] { AmendTextFontSize(text); }, text);
    else
        AmendTextFontSize(text);
}

void ViewTexts::SetText(Text* text, EStringId id, bool fit, bool line_feeds, bool online) {
    if (!text) return;
    // The table has already made the line feeds, so the setting doesn't ask for them again.
    SetText(text, line_feeds ? Texts().str_line_feed(id, online) : Texts().str(id, online),
            {.fit = fit || Texts().is_str_fit(id)});
}

void ViewTexts::SetText(Node* parent, std::string_view path, EStringId id, bool fit, bool line_feeds) {
    SetNamed(WidgetLookup::GetChild<Text>(parent, path), id, fit, line_feeds);
}

void ViewTexts::SetTexts(Node* parent, std::initializer_list<NamedText> texts) {
    for (const auto& [path, id, fit, line_feeds] : texts) SetText(parent, path, id, fit, line_feeds);
}

bool ViewTexts::AmendTextFontSize(Text* text) {
    if (!text) return false;
    if (text->Px() < text->DesignedPx()) return true;  // fitted before, and unchanged since
    const Vec2 box = text->Size(), natural = text->NaturalSize();
    if (box.x >= natural.x && box.y >= natural.y) return false;
    // Only the height counts: what is too wide wraps.
    const auto too_tall = [&] { return static_cast<float>(text->Lines()) * text->LineHeight() > box.y; };
    // Goes down one pixel at a time and measures again after each step, since smaller letters may
    // also need fewer lines. In a box 50 high, two lines of 28 make 56 and are too tall; once they
    // are 25 each, they fit and the loop ends. At 10 px it ends even if the text is still too
    // tall. The result is true in either case, because it tells that the text was too large, not
    // that it fits now.
    for (int px = static_cast<int>(text->Px()); px > kSmallestPx && too_tall();)
        text->ShrinkTo(static_cast<float>(--px));
    return true;
}

void ViewTexts::SetTextWith9SpirteParent(Text* text, const std::string& words, const BubbleSetting& bubble) {
    if (!text) return;
    if (!words.empty()) text->SetString(words);
    ImageView* image = BubbleOf(text, "SetTextWith9SpirteParent");
    if (!image) return;
    const Sprite::Slice& slice = image->GetSlice();
    if (slice.Empty()) return LogFault("%s: a bubble without borders can't grow", image->Name().c_str());

    // The side borders are added to the width only. A text of 100 x 30 at scale 1 with borders of
    // 20 and 20 needs 140 x 30. If the picture is 60 x 50 and its size is kept, that becomes 140 x
    // 50, and a `max` width of 120 makes it 120 x 50. The default place then puts the text at (60,
    // 24). The limits come last, so `max` can also make the image smaller than its picture.
    Vec2 size = text->Size() * text->Scale() * bubble.scale + Vec2{slice.left + slice.right, 0};
    const Vec2 picture = image->PictureSize();
    if (bubble.keep_image_size) size = {std::max(size.x, picture.x), std::max(size.y, picture.y)};
    const auto limit = [](float length, float max, float min) {
        if (max > 0) length = std::min(length, max);
        return min > 0 ? std::max(length, min) : length;
    };
    size = {limit(size.x, bubble.max.x, bubble.min.x), limit(size.y, bubble.max.y, bubble.min.y)};
    image->SetSize(size);
    text->SetPosition(size * bubble.place);
}

void ViewTexts::SetTextAtlasWith9SpirteParent(NumberText* text, const std::string& digits, Vec2 scale,
                                              Vec2 place) {
    if (!text) return;
    if (!digits.empty()) text->SetString(digits);
    ImageView* image = BubbleOf(text, "SetTextAtlasWith9SpirteParent");
    if (!image) return;
    // Unlike the other bubble, this one has no borders and no limits: the image gets the size of
    // the digits times `scale`.
    const Vec2 size = text->Size() * text->Scale() * scale;
    image->SetSize(size);
    text->SetPosition(size * place);
}

void ViewTexts::ProgressText(Text* text, EStringId id) { ProgressText(text, Texts().str(id)); }

void ViewTexts::ProgressText(Text* text, const std::string& words) {
    if (!text) return;
    // Ends a typing that still runs; otherwise two chains would write their words in turn. Other
    // actions of the text end as well.
    text->StopAllActions();
    text->SetEven(false);  // words stay where they were typed
    if (UserInfo::SharedUserInfo()->IsCurLangueWithBlock())
        ProgressTextDeltaForBlank(text, words, 0);
    else
        ProgressTextDelta(text, words, 0);
}

// Shows three more bytes a step and then moves on to the end of a character, so that UTF-8 is
// never cut in the middle: bytes of the form 10xxxxxx continue a character. With two Latin letters
// and one character of 3 bytes, `end` starts at 3, inside that character, and moves to 5. Latin
// letters appear three at a time. Empty words clear the text and end the chain.
void ViewTexts::ProgressTextDelta(Text* text, const std::string& words, size_t bytes_shown) {
    if (!text) return;
    size_t end = bytes_shown + 3;  // most characters of languages without blanks have 3 bytes
    while (end < words.size() && (words[end] & 0xc0) == 0x80) ++end;
    SetText(text, words.substr(0, end));
    if (end >= words.size()) return;
    ViewDelays::DelayTimeFunc(
        kTypingStep, [=] { ProgressTextDelta(text, words, end); }, text);
}

void ViewTexts::ProgressTextDeltaForBlank(Text* text, const std::string& words, int words_shown) {
    if (!text) return;
    const int end = GetStringBlankPos(words, words_shown);
    // After the last blank there is no place left to cut, so the whole text is set and no further
    // step is scheduled.
    if (end < 0 || end >= static_cast<int>(words.size())) return SetText(text, words);
    SetText(text, words.substr(0, static_cast<size_t>(end)));
    ViewDelays::DelayTimeFunc(
        kTypingStep, [=] { ProgressTextDeltaForBlank(text, words, words_shown + 1); }, text);
}

int ViewTexts::GetStringBlankPos(const std::string& words, int n) {
    return Utils::GetStringSignIndexPos(words, n, " ");
}

// Also returns an empty string for null and for nodes that aren't widgets.
std::string ViewTexts::GetEditNodeUserData(Node* node) {
    const auto* widget = dynamic_cast<Widget*>(node);
    return widget ? widget->CustomText() : "";
}
