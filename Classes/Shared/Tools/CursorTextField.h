// A line of chat that the player types, with a cursor that blinks behind the last letter. It opens by
// AttachKeyboard only, not by a tap, and tells its owner when something is typed.
#pragma once

#include "Core/Callback.h"
#include "engine/widgets/TextField.h"

class CursorTextField final : public TextField {
public:
    static Ref<CursorTextField> CreateWithFontInfo(const std::string& placeholder, const std::string& font,
                                                   float px);
    CursorTextField();

    void SetTextLimitNum(int bytes) { text_limit_ = bytes; }
    // Called when the keyboard opens and closes, and after each change. The callbacks may point to the
    // field's owner, which outlives the field.
    void addIMECallback(Callback attach, Callback detach, Callback insert, Callback remove, Callback enter);
    int GetShowStringWidth() const;  // with the cursor
    void Clear();

    void Insert(std::string_view chunk) override;
    void DeleteBackward() override;
    void Attached() override;
    void Detached() override;

private:
    void initCursorSprite();
    void PlaceCursor();

    Callback attach_, detach_, insert_, remove_, enter_;
    size_t text_limit_ = 256;   // bytes
    Node* blinking_ = nullptr;  // the cursor, a child
};
