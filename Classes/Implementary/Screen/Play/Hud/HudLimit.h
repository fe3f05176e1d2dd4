// The seconds or guests that are left, and the warning when they run short.
#pragma once

class ImageView;
class Node;
class Text;

class HudLimit {
public:
    void StartLevelLimitTips();  // blinks; a second call changes nothing
    void EndLevelLimitTips();
    ImageView* limit_icon() const { return icon_; }

protected:
    void BindLimit(Node* strip);
    void ResetLimit();
    void ShowLimit();  // cheap enough for every frame

private:
    void Warn(bool is_short, bool pulse);

    Node* node_ = nullptr;
    ImageView* icon_ = nullptr;
    Text *text_ = nullptr, *hard_text_ = nullptr;
    bool is_short_ = false, blinks_ = false;
};
