// Base of the menus of timed events. It keeps the event and the call's continuations through all panels of
// one visit, runs their clocks, and leads from the play button to a level, so that a menu contains only what
// its panels show:
//
//     REGISTER_EVENT_MENU(TreasureChestActivityMenuView, 144, EnterInfo)
//     void TreasureChestActivityMenuView::InitView(Node* root) { BindPanel(root, {.mask = "Panel_info"}); }
//     bool TreasureChestActivityMenuView::EnterInfo(const ActivityCall& call) {
//         if (!OpenPanel("EnterInfo", call)) return false;
//         ShowChests();
//         return true;
//     }
//
// A visit begins with OpenPanel and goes on through TurnTo. It ends when its last panel has gone, whoever
// closes that, and then runs exactly one of the call's continuations: `finish` when the player went on to a
// level or another screen, else `next`. A help over the panel isn't part of the visit.
#pragma once

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/Menu/Activity/EventButton.h"
#include "Implementary/Screen/PopupView.h"

class RewardInfo;
struct GrowthParamIndexPackage;
struct Payout;

// What an event's panel adds to its pop-up. Widgets are named by their paths from the panel; one that the
// layout lacks is left out.
struct EventPanel {
    std::string title = "Image_title/Text_title";  // the event's name
    std::string time = "Image_time/Text_time";     // the event's time left
    std::string play = "Button_start";             // closes, and leads to a level
    std::string close = "Image_close";

    // What the panel does when its time is over. AsksForRewards closes it, and offers due rewards before the
    // player goes on.
    enum TimeOut { AsksForRewards, Closes, Stays } time_out = AsksForRewards;
};

class EventView : public PopupView {
public:
    using PopupView::PopupView;
    ~EventView() override;

    void RefreshData() override;
    void AdjustUI() override;
    void RefreshDataOnScreenSizeChanged(Vec2) override { AdjustUI(); }
    void HideBtnsUI() override;

    // The event that the first panel shows now, or null.
    ActivityInfo* ShownEvent() const { return IsPopupShown() ? event() : nullptr; }
    // Whether the menu shows a branch party's side paths in place of its main path.
    virtual bool ShowsSidePaths() const { return false; }

    // The event's button, which other screens may borrow; see EventButton. Null if the layout has none.
    Node* BorrowActivityBtn(Node* host);
    void ReturnActivityBtn();

protected:
    Id BindPanel(Node* root, Popup popup, EventPanel panel = {});

    // True: the panel is open, and its title, clock and buttons work. False: refused; no continuation runs.
    bool OpenPanel(const char* operation, const ActivityCall& call, Id id = 0);
    // Closes a panel of the visit, and opens the next one when it has gone. `open` calls ShowNext; when that
    // is refused, the visit ends.
    void TurnTo(Callback open, Id from = 0);
    bool ShowNext(const char* operation, Id id);

    // A help over the panel. It names the event, and a tap anywhere closes it; `notice` says so.
    Id BindHelp(Node* root, std::string mask = "Panel_describe", std::string panel = "Panel_bg",
                const std::string& notice = "Text_info_4");
    bool ShowHelp(Id id);
    void OnTapAnywhere(const Callback& run, Id id);  // beside the panel or on it

    // --- The ways out
    enum class Way { Next, Finish, Level };
    void Leave(Way way, Id id = 0);
    void LeaveFor(Callback destination, Id id = 0);  // runs `finish`, and then `destination`

    // Call it after TurnTo: pays the prize and runs `mark` in one write, also if there is no prize. Then the
    // visit goes on with `then`, or ends.
    void PayPrize(const RewardInfo* prize, const GrowthParamIndexPackage& sources, Callback mark,
                  Callback then = {});
    void PayPrize(Payout payout, Callback then = {});
    // True: rewards are due, and are offered after this visit.
    bool OffersRewards();

    // The event of this visit; null outside of one. It lives at least as long as the visit, unless the menu
    // ends it.
    ActivityInfo* event() const { return event_.get(); }
    const ActivityCall& call() const { return call_; }

    // --- What menus override
    virtual void OnPlay(Id id) { Leave(Way::Level, id); }
    virtual void OnClose(Id id) { Leave(Way::Next, id); }
    // Whether the event's time is over for this panel; it stays open while this is false, and while the
    // player is in the middle of something: another window, an animation, a purchase.
    virtual bool IsTimeOver(Id id) const;
    bool IsBusy(Id id) const;
    virtual void OnTimeOver(Id id);
    virtual std::string TimeLeft(Id id) const;
    virtual float SecondsToNextTime(Id id) const;  // until TimeLeft() changes

    void RunClock(Id id);                // restarts the clock after its time was changed
    void EndVisit(Way way = Way::Next);  // call it in TurnTo's `open` if no panel follows

private:
    void Fill(Id id);
    Callback AfterPrize(Callback then);

    std::unique_ptr<EventButton> button_;
    std::vector<EventPanel> panels_;  // by pop-up id; plain pop-ups have an empty one
    ActivityCall call_;               // of the visit
    HeldEvent event_;
    bool is_visited_ = false;
};

// Registers the view and its function `Enter`, with which a visit begins.
#define REGISTER_EVENT_MENU(Class, menu, Enter)                        \
    REGISTER_VIEW(Class)                                               \
    REGISTER_ACTIVITY_MENU(Class, menu, [](const ActivityCall& call) { \
        Class* view = Views().Get##Class();                            \
        return view && view->Enter(call);                              \
    })
