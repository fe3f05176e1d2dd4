// A view of pop-ups: knows their masks, panels and keys, so that the view itself keeps only what is its own.
//
//     void PrizeView::InitView(Node* root) {
//         BindPopup(root, {.mask = "Panel_prize"});
//         Bind(panel(), {{"Button_take", take_}, {"Image_close", close_}});
//     }
//     bool PrizeView::EnterPrize(Callback on_close) {
//         if (!ShowPopup("EnterPrize", on_close)) return false;
//         OnClick(take_, [this] { HidePopup(); });
//         OnPress(close_, [this] { HidePopup(); });
//         PopIn({take_}, close_);
//         return true;
//     }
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

// One pop-up of a layout. The defaults are what most have.
struct Popup {
    std::string mask, panel = "Image_bg";  // child of the root; child of the mask
    enum OnBack { Press, Swallow, Ignore } on_back = Press;
    std::vector<std::string> back_keys{"Image_close"};  // paths from the panel; the first that shows
    bool counts = true;                                 // answers IsCurUIShow
    bool closable = true;                               // hidden by CloseAllUI
    bool gives_up = true;                               // stays away while another pop-up shows
    bool closes_others = false, hides_buttons = false, shows_buttons = true;
    bool replaces = false;  // asked for while it shows, it changes; others refuse
    bool releases = false;  // the layout goes with it
    int sound_in = 4, sound_out = 5;
    float fade = 0, hold = 0;        // above 0: behind a cover
    int hud_blocks = kAllHudBlocks;  // that slide away for it
};

class PopupView : public ViewLogic {
public:
    using ViewLogic::ViewLogic;
    using Id = int;  // most views have one pop-up, number 0

    // Hides what shows, at once, without its callbacks.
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
    bool IsPopupShown(Id id = 0) const;  // until it begins to go
    // Whether any other pop-up of this view or of one above it still covers that one.
    bool IsCovered(Id id = 0) const;

    // False: refused; the Enter operation answers false too. A crash report names the operation. Without
    // `gives_up` it opens over other pop-ups this time.
    bool ShowPopup(const std::string& operation, Callback on_close = {}, Id id = 0, bool gives_up = true);
    // Runs `then` and on_close when it has gone; once for each opening.
    void HidePopup(Callback then = {}, Id id = 0);

    // --- An opening with several outcomes, or one that waits for answers which may come after it has gone
    void LeadTo(Callback instead, Id id = 0);  // takes the place of on_close
    void Append(Callback then, Id id = 0);     // runs after on_close
    // Does nothing once this opening has begun to go, or its view has gone.
    Callback WhileOpen(Callback run, Id id = 0) const;
    void DropAnswers(Id id = 0);  // of all WhileOpen so far

    // Takes all touches and the back key from the player, until Unlock or the end of the pop-up.
    void Lock(Id id = 0);
    void Unlock(Id id = 0);

    // Handlers end with the pop-up that their widget stands in (else with the one opened last), and so do the
    // callbacks that they hold.
    void OnClick(Button* button, Callback run, EAudioId sound = kButtonSound);
    void OnPress(Widget* image, Callback run, EAudioId sound = kButtonSound);
    // At touch-down, without feedback: masks, and boards that close wherever they are touched.
    void OnTap(Widget* area, Callback run);
    void OnMaskTap(Callback run, Id id = 0) { OnTap(popups_[id].mask, std::move(run)); }
    // One after the other, the close button last.
    void PopIn(std::initializer_list<Widget*> buttons, Widget* close = nullptr);
    // `refresh` writes the text and answers the seconds to its next call, below 0 to end.
    void Countdown(Text* text, std::function<float()> refresh, Id id = 0);

private:
    struct Opening {
        Callback on_close;
        int answers = 0;  // counts the times that they were dropped
        bool ended = false;
    };
    struct Bound {
        Popup popup;
        Widget *mask = nullptr, *panel = nullptr;  // owned by the layout
        std::vector<Weak<Widget>> live = {};       // with handlers of this opening
        std::shared_ptr<Opening> opening = {};
        bool open = false;  // until it begins to go
        bool locks = false;
    };
    void Listen(Widget* widget, Callback run, EAudioId sound, bool is_button);
    Bound& Around(const Widget* widget);  // the pop-up that it stands in
    void Hold(Widget* widget);
    static bool Shows(const Bound& bound);  // also while it goes
    void End(Bound& bound);

    std::vector<Bound> popups_;
    Id opened_last_ = 0;
};
