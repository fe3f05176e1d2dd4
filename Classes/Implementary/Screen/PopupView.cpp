/*
 * Runs the pop-ups of a view, each a panel inside a mask that BindPopup registers under an index.
 * ShowPopup gives every showing its own Opening, a shared record that holds the close callback;
 * HidePopup marks it ended, plays the exit and then runs the callbacks. Listeners and late answers
 * check that record, so they do nothing once their showing is over. Widgets that take touches are
 * kept in the pop-up's `live` list, which HidePopup silences and End resets for the next showing.
 */
#include "Implementary/Screen/PopupView.h"

#include <algorithm>

#include "Core/Common.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/PressLock.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

namespace {

Widget* WidgetAt(Node* node, std::string_view path) {
    // For "a/b" this steps to child "a" and leaves "b" for the lookup below. A missing child makes
    // `node` null and ends the walk.
    for (size_t end; node && (end = path.find('/')) != path.npos; path.remove_prefix(end + 1))
        node = node->Child(path.substr(0, end));
    return WidgetLookup::GetChild<Widget>(node, path, false);
}

}  // namespace

// Ids follow the order of the calls, starting at 0, so a view must bind its pop-ups in the order
// of its enum. Adding one may move the others in memory, so no reference to a Bound may be kept
// across a call.
PopupView::Id PopupView::BindPopup(Node* root, Popup popup) {
    Bound bound{.popup = std::move(popup)};
    bound.mask = GetChild<Widget>(root, bound.popup.mask);
    bound.panel = GetChild<Widget>(bound.mask, bound.popup.panel);
    if (bound.mask) bound.mask->Hide();
    popups_.push_back(std::move(bound));
    return static_cast<Id>(popups_.size()) - 1;
}

bool PopupView::Shows(const Bound& bound) { return bound.mask && bound.mask->Visible(); }

// A pop-up that is shown without ShowPopup, like the board of a win, has no `opening`.
bool PopupView::IsPopupShown(Id id) const {
    const Bound& bound = popups_[id];
    // While the exit plays, the mask is still visible but `open` is already false, so the pop-up
    // no longer counts as shown.
    return Shows(bound) && (bound.open || !bound.opening);
}

bool PopupView::IsCovered(Id id) const {
    const auto covers = [&](const Bound& other) { return &other != &popups_[id] && Shows(other); };
    return std::ranges::any_of(popups_, covers) ||
           (CurrentScreen() && CurrentScreen()->IsCurUIShow(this->id()));
}

bool PopupView::ShowPopup(const std::string& operation, Callback on_close, Id id, bool gives_up) {
    Bound& bound = popups_[id];
    const Popup& popup = bound.popup;
    const MenuEntry entry{.sound = popup.sound_in,
                          .gives_up = popup.gives_up && gives_up,
                          .closes_others = popup.closes_others,
                          .hides_buttons = popup.hides_buttons,
                          .hud_blocks = popup.hud_blocks};
    const bool shown = popup.fade > 0
                           ? MenuFadeIn(bound.mask, bound.panel, {popup.fade, popup.hold}, {}, entry)
                           : MenuIn(bound.mask, bound.panel, {}, entry);
    // A refused menu leaves the current showing untouched and drops the new `on_close` without
    // running it. With `replaces`, a pop-up already on screen takes the new opening all the same.
    if (!shown && !(popup.replaces && Shows(bound))) return false;
    End(bound);  // the opening that this one replaces
    if (!operation.empty())
        Common::SharedPlatform()->SetCrashlyStringValue("EnterView",
                                                        SceneBuilder::ViewName(this->id()) + " " + operation);
    // Listen captures this record, so buttons have to be set up after ShowPopup. End has just
    // removed the handlers of the earlier showing.
    bound.opening = std::make_shared<Opening>(Opening{.on_close = std::move(on_close)});
    bound.open = true;
    opened_last_ = id;
    return true;
}

void PopupView::HidePopup(Callback then, Id id) {
    Bound& bound = popups_[id];
    const Popup& popup = bound.popup;
    bound.open = false;
    if (bound.opening) bound.opening->ended = true;
    // The list isn't emptied here, because End needs it to make the same widgets touchable again.
    for (const Weak<Widget>& widget : bound.live) {
        if (!widget) continue;
        if (widget == bound.panel || widget == bound.mask)
            widget->SetTouchHandler({});  // still takes a second tap, so that nothing below gets it
        else
            widget->SetTouchOn(false);
    }
    // Holds this opening, since the callbacks may open the pop-up again.
    const auto gone = [this, id, then = std::move(then), opening = bound.opening] {
        // Must come before the callbacks: if one of them opens the pop-up again, a later End would
        // wipe out the new opening.
        End(popups_[id]);
        const bool releases = popups_[id].popup.releases;
        Run(then);
        // Emptied as it runs, so a second HidePopup during the exit can't run `on_close` twice.
        if (opening) Run(std::exchange(opening->on_close, {}));
        if (releases) CheckSelfLayoutRelease();
    };
    const MenuExit exit{.sound = popup.sound_out, .shows_buttons = popup.shows_buttons};
    if (popup.fade > 0)
        MenuFadeOut(bound.mask, bound.panel, {popup.fade, popup.hold}, gone, exit);
    else
        MenuOut(bound.mask, bound.panel, gone, exit);
}

void PopupView::LeadTo(Callback instead, Id id) {
    // Also works while the exit plays, since the opening stays in place until End.
    if (popups_[id].opening) popups_[id].opening->on_close = std::move(instead);
}

void PopupView::Append(Callback then, Id id) {
    const std::shared_ptr<Opening>& opening = popups_[id].opening;
    // Takes a copy of the old callback first, because LeadTo overwrites it. Without an opening,
    // `then` is dropped.
    if (opening) LeadTo([first = opening->on_close, then = std::move(then)] { Run(first), Run(then); }, id);
}

Callback PopupView::WhileOpen(Callback run, Id id) const {
    const std::shared_ptr<Opening>& opening = popups_[id].opening;
    // Remembers the count of `answers` at this moment. A callback wrapped at 0 is ignored once
    // DropAnswers has raised the count to 1, though the pop-up is still open; one wrapped after
    // that runs. Without an opening it never runs.
    return [weak = std::weak_ptr(opening), answers = opening ? opening->answers : 0, run = std::move(run)] {
        const std::shared_ptr<Opening> opening = weak.lock();
        if (opening && !opening->ended && opening->answers == answers) Run(run);
    };
}

void PopupView::DropAnswers(Id id) {
    if (popups_[id].opening) ++popups_[id].opening->answers;
}

void PopupView::Lock(Id id) {
    popups_[id].locks = true;
    if (CurrentScreen()) CurrentScreen()->LockUi(SceneBuilder::ViewName(this->id()));
}

void PopupView::Unlock(Id id) {
    // The flag lets End call this for a pop-up that holds no lock, without undoing one taken by
    // another pop-up of the view.
    if (std::exchange(popups_[id].locks, false) && CurrentScreen())
        CurrentScreen()->UnlockUi(SceneBuilder::ViewName(this->id()));
}

void PopupView::End(Bound& bound) {
    // Works out the index from the address, so `bound` must be an element of `popups_`, not a
    // copy.
    Unlock(static_cast<Id>(&bound - popups_.data()));
    bound.open = false;
    if (bound.opening) bound.opening->ended = true;
    bound.opening.reset();
    for (const Weak<Widget>& held : std::exchange(bound.live, {})) {
        Widget* widget = held.get();
        if (!widget) continue;
        widget->SetTouchHandler({});
        widget->SetTouchOn(true);
        PressLock::Release(widget);  // a finger may still lie on it
    }
}

// Hides at once, without the exit animation, and doesn't run `on_close` itself.
void PopupView::RefreshData() {
    for (Bound& bound : popups_) {
        if (bound.mask) bound.mask->Hide();
        End(bound);
    }
}

void PopupView::Close() { RefreshData(); }

bool PopupView::IsCurUIShow() {
    return std::ranges::any_of(popups_,
                               [](const Bound& bound) { return bound.popup.counts && Shows(bound); });
}

bool PopupView::CloseAllUI() {
    bool closed = false;
    for (Id id = 0; id < static_cast<Id>(popups_.size()); ++id) {
        if (!popups_[id].popup.closable || !Shows(popups_[id])) continue;
        HidePopup({}, id);
        closed = true;
    }
    return closed;
}

bool PopupView::IsAnyPopupShown() const {
    return std::ranges::any_of(popups_, [](const Bound& bound) { return bound.open || Shows(bound); });
}

bool PopupView::OnBackKeyPressed() {
    // Goes backwards, so a pop-up bound later gets the key first. The first visible one that
    // doesn't ignore the key uses it up, even if it is closing or has no visible button to press.
    for (auto bound = popups_.rbegin(); bound != popups_.rend(); ++bound) {
        if (!Shows(*bound) || bound->popup.on_back == Popup::Ignore) continue;
        if (bound->open && bound->popup.on_back == Popup::Press)
            for (const std::string& name : bound->popup.back_keys)
                if (Widget* key = WidgetAt(bound->panel, name); key && key->Visible()) {
                    key->Press();
                    break;
                }
        return true;
    }
    return false;
}

PopupView::Bound& PopupView::Around(const Widget* widget) {
    for (const Node* node = widget; node; node = node->Parent())
        for (Bound& bound : popups_)
            if (bound.mask == node || bound.panel == node) return bound;
    // A widget outside every mask and panel is counted to the pop-up opened last.
    return popups_[opened_last_];
}

void PopupView::Hold(Widget* widget) {
    std::vector<Weak<Widget>>& live = Around(widget).live;
    // Setting up the same widget again must not list it twice; entries whose widget is gone are
    // cleared out too.
    std::erase_if(live, [&](const Weak<Widget>& held) { return !held || held == widget; });
    live.push_back(widget);
}

void PopupView::Listen(Widget* widget, Callback run, EAudioId sound, bool is_button) {
    if (!widget) return;
    // An animation cut off halfway would leave the widget at a wrong size, so its scale is reset
    // as well.
    widget->StopAllActions();
    widget->SetScale(widget->LayoutScale());
    widget->SetEnabled(true);
    widget->SetTouchOn(true);
    // A second finger may let go of the widget while the pop-up closes.
    Callback click = [opening = Around(widget).opening, run = std::move(run)] {
        if (!opening || !opening->ended) Run(run);
    };
    if (is_button)
        AddClickListener(widget, std::move(click), sound);
    else
        AddTouchListener(widget, std::move(click), true, sound);
    Hold(widget);
}

void PopupView::OnClick(Button* button, Callback run, EAudioId sound) {
    Listen(button, std::move(run), sound, true);
}
void PopupView::OnPress(Widget* image, Callback run, EAudioId sound) {
    Listen(image, std::move(run), sound, false);
}

void PopupView::OnTap(Widget* area, Callback run) {
    if (!area) return;
    area->SetEnabled(true);
    area->SetTouchOn(true);
    // Without `run` the area keeps the handler it has and just takes touches.
    if (run) AddTouchListenerNormal(area, std::move(run));
    Hold(area);
}

void PopupView::PopIn(std::initializer_list<Widget*> buttons, Widget* close) {
    constexpr float kBetween = 0.1f;
    float delay = -1;
    for (Widget* button : buttons)
        if (button && button->Visible())
            delay = kBetween + Common::SharedActionCollection()->UIBtnEaseIn(button, delay);
    if (close) Common::SharedActionCollection()->UICloseBtnEaseIn(close);
}

void PopupView::Countdown(Text* text, std::function<float()> refresh, Id id) {
    // Stops calling `refresh` as soon as HidePopup clears `open`, without waiting for the exit. It
    // captures `this`, so the countdown must not outlive the view.
    RunCountdown(text, [this, refresh = std::move(refresh), id] {
        return popups_[id].open ? refresh() : kCountdownOver;
    });
}
