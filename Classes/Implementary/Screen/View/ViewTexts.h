// Fills text widgets, with words from code or from the table of texts. A text too large for its box is set
// smaller, down to 10 px; the next text starts again from the layout's size, or from the last size that code
// gave. Without a widget nothing happens.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "Core/Ids.h"
#include "engine/base/Math.h"

class Node;
class NumberText;
class Text;

struct TextSetting {
    bool fit = true;
    bool line_feeds = false;  // each "/" begins a new line
    int px = 0;               // 0: as it is
    bool fit_next_frame = false;
    bool ui_font = false;  // instead of the layout's
};

// A text by the names that lead to it, "Button_ok/Text_words".
struct NamedText {
    std::string_view path;
    EStringId id;
    bool fit = true, line_feeds = false;
};

// How an image grows around the text in it.
struct BubbleSetting {
    Vec2 scale{1, 1};             // of the text's box
    Vec2 place{0.5f, 0.48f};      // of the text, as a share of the image
    bool keep_image_size = true;  // never smaller than the picture itself
    Vec2 max, min;                // 0: no limit; `min` wins over `max`
};

class ViewTexts {
public:
    static void SetText(Text* text, const std::string& words, const TextSetting& setting = {});
    static void SetText(Text*, const char*, bool) = delete;  // pass {.fit = ...}

    // Shows text number `id`. Some texts are fitted even without `fit`. `online` prefers online texts.
    static void SetText(Text* text, EStringId id, bool fit = true, bool line_feeds = false,
                        bool online = false);
    // Fills the text below `parent` that `path` leads to.
    static void SetText(Node* parent, std::string_view path, EStringId id, bool fit = true,
                        bool line_feeds = false);
    // SetTexts(panel, {{"Text_title", 30343}, {"Button_ok/Text_words", 30012}});
    static void SetTexts(Node* parent, std::initializer_list<NamedText> texts);

    static bool AmendTextFontSize(Text* text);  // whether the text was larger than its box

    // Bubbles: the text's parent is an image with borders that don't stretch. Empty `words` keep the text.
    static void SetTextWith9SpirteParent(Text* text, const std::string& words = {},
                                         const BubbleSetting& bubble = {});
    static void SetTextAtlasWith9SpirteParent(NumberText* text, const std::string& digits, Vec2 scale,
                                              Vec2 place);

    // --- As if typed: a word a frame, or a character in languages without blanks. Stopping the text's
    // actions also stops the typing.
    static void ProgressText(Text* text, EStringId id);
    static void ProgressText(Text* text, const std::string& words);
    static void ProgressTextDelta(Text* text, const std::string& words, size_t bytes_shown);
    static void ProgressTextDeltaForBlank(Text* text, const std::string& words, int words_shown);
    static int GetStringBlankPos(const std::string& words, int n);  // where word n begins; -1: there is none

    static std::string GetEditNodeUserData(Node* node);  // a text that the layout gives the widget
};
