// Base of views that consist of pop-ups: handles their masks, panels and buttons, so that a view contains
// only what is its own.
//
//     class PrizeView final : public PopupView {
//     public:
//         using PopupView::PopupView;
//         void InitView(Node* root) override { BindPopup(root, {.mask = "Panel_prize"}); }
//         bool EnterPrize(Callback on_close) {
//             if (!ShowPopup("EnterPrize", on_close)) return false;
//             auto* take = Find<Button>(panel(), "Button_take");
//             auto* close = Find<Widget>(panel(), "Image_close");
//             OnClick(take, [this] { HidePopup(); });
//             OnPress(close, [this] { HidePopup(); });
//             PopIn({take}, close);
//             return true;
//         }
//     };
//     REGISTER_VIEW(PrizeView)
#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <string>
#include <vector>

#include "Implementary/Screen/ViewLogic.h"

class Button;
class Text;
class Widget;

// One pop-up of a layout. The defaults suit most pop-ups.
struct Popup {
    std::string mask, panel = "Image_bg";  // child of the root; child of the mask
    enum OnBack { Press, Swallow, Ignore } on_back = Press;
    std::vector<std::string> back_keys{"Image_close"};  // paths from the panel; taps the first that shows
    bool counts = true;                                 // IsCurUIShow counts it
    bool closable = true;                               // hidden by CloseAllUI
    bool gives_up = true;                               // stays away while another pop-up shows
    bool closes_others = false, hides_buttons = false, shows_buttons = true;
    bool replaces = false;  // true: ShowPopup changes it while it's shown; false: refuses
    bool releases = false;  // closing it releases the layout, too
    int sound_in = 4, sound_out = 5;
    float fade = 0, hold = 0;        // above 0: opens and closes behind a picture that covers the screen
    int hud_blocks = kAllHudBlocks;  // parts of the HUD that slide away for it
};

class PopupView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;
    using Id = int;  // most views have one pop-up, number 0

    // Hides all pop-ups at once, without running their callbacks.
    void RefreshData() override;
    bool IsCurUIShow() override;
    bool CloseAllUI() override;
    bool OnBackKeyPressed() override;
    bool CanRelease() override { return !IsAnyPopupShown(); }
    bool IsAnyPopupShown() const;
    void Close() override;

protected:
    Id BindPopup(Node* root, Popup popup);
    Widget* mask(Id id = 0) const { return popups_[id].mask; }
    Widget* panel(Id id = 0) const { return popups_[id].panel; }
    bool IsPopupShown(Id id = 0) const;  // false once it begins to close
    // Whether another pop-up, of this view or of a view above it, still covers pop-up `id`.
    bool IsCovered(Id id = 0) const;

    // False: the pop-up doesn't open; the caller's Enter function returns false, too. A crash report names
    // `operation`. With `gives_up` false it opens over other pop-ups this time.
    bool ShowPopup(const std::string& operation, Callback on_close = {}, Id id = 0, bool gives_up = true);
    // Closes the pop-up, then runs `then` and on_close, once for each opening.
    void HidePopup(Callback then = {}, Id id = 0);

    // --- For pop-ups with several outcomes, or with answers that may arrive after they have closed
    void LeadTo(Callback instead, Id id = 0);  // takes the place of on_close
    void Append(Callback then, Id id = 0);     // runs after on_close
    // The returned callback does nothing once the pop-up has begun to close, or its view is gone.
    Callback WhileOpen(Callback run, Id id = 0) const;
    void DropAnswers(Id id = 0);  // disables all callbacks that WhileOpen has returned so far

    // Takes all touches and the back key from the player, until Unlock or the end of the pop-up.
    void Lock(Id id = 0);
    void Unlock(Id id = 0);

    // A handler, with the callbacks that it holds, is removed when the pop-up around its widget closes. For a
    // widget outside any pop-up, the one opened last counts.
    void OnClick(Button* button, Callback run, EAudioId sound = kButtonSound);
    void OnPress(Widget* image, Callback run, EAudioId sound = kButtonSound);
    // Runs at touch-down, without feedback: for masks, and boards that close wherever they are touched.
    void OnTap(Widget* area, Callback run);
    void OnMaskTap(Callback run, Id id = 0) { OnTap(popups_[id].mask, std::move(run)); }
    // Lets the close button appear at once, and the buttons one after the other.
    void PopIn(std::initializer_list<Widget*> buttons, Widget* close = nullptr);
    // `refresh` writes the text and returns the seconds until its next call; below 0 ends the countdown.
    void Countdown(Text* text, std::function<float()> refresh, Id id = 0);

private:
    struct Opening {
        Callback on_close;
        int answers = 0;  // how often DropAnswers was called
        bool ended = false;
    };
    struct Bound {
        Popup popup;
        Widget *mask = nullptr, *panel = nullptr;  // owned by the layout
        std::vector<Weak<Widget>> live = {};       // widgets with handlers of this opening
        std::shared_ptr<Opening> opening = {};
        bool open = false;  // false once it begins to close
        bool locks = false;
    };
    void Listen(Widget* widget, Callback run, EAudioId sound, bool is_button);
    Bound& Around(const Widget* widget);  // the pop-up around `widget`, else the one opened last
    void Hold(Widget* widget);
    static bool Shows(const Bound& bound);  // also while it closes
    void End(Bound& bound);

    std::vector<Bound> popups_;
    Id opened_last_ = 0;
};
