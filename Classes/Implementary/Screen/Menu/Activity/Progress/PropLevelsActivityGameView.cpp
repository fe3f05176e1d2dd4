// Shows in a level the boosters that a streak of wins has lent, and a mark when a loss would take them.
#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Opens, closes and empties a small panel over a running level; the callback registered at the end
// picks the method from the call's reason. Close goes to Exit, Lost to HandleLevelFailedInfo and
// other reasons to Enter. Enter prepares the panel, starts its countdown and draws the boosters
// through ShowProps. HandleLevelFailedInfo builds on Enter, then repeats ShowProps with falling
// counts and finishes with Exit. The view keeps no pointer to the event but looks it up through
// Event() when needed.
class PropLevelsActivityGameView final : public ViewLogic {
public:
    using ViewLogic::ViewLogic;

    void InitView(Node* root) override {
        Bind(root, {{"Node_info", panel_}, {"Node_info/Image_info", board_}});
        // The position from the layout is kept because Enter puts the board back there before it
        // animates.
        if (board_) place_ = board_->Position();
    }
    void RefreshData() override { SetShown(panel_, false); }

    // `warns`: marks that a loss would take the boosters. Returns false if none is lent: then nothing shows.
    bool Enter(bool warns) {
        constexpr float kAppearsAfter = 0.3f;
        const ActivityInfo* event = Event();
        // These checks come before anything on the screen is touched, so a false result leaves the
        // panel as it was.
        if (!event || !board_ || event->GetPropLevelsActivityCurPropSize(ActivityType::kPropLevels) == 0)
            return false;
        editor_root()->SetOrder(kOverLeaveQuestion);
        panel_->Show();
        board_->SetPosition(place_);
        Animations().NodeAppear(
            board_,
            [this] {
                Animations().NodeFlutter(board_, place_, {20, 30});
            },
            true, kAppearsAfter);
        ShowProps(event->GetPropLevelsActivityCurPropSize(ActivityType::kPropLevels));
        Node* mark = Find(board_, "Image_drop");
        // Set both ways, because the same panel can be entered with a warning and later without
        // one.
        SetShown(mark, warns);
        if (warns)
            Animations().UIRewardBtnEaseIn(mark, 0.5f, false, [mark] { Animations().UIBtnIdle(mark); });
        Node* clock = Find(board_, "Image_time");
        Text* time = Find<Text>(clock, "Text_time");
        clock->Show();
        // The event is looked up again on each tick, since it can end while the panel is open. The
        // clock is then hidden and the countdown stops.
        RunCountdown(time, [clock, time] {
            const ActivityInfo* event = Event();
            if (!event || event->IsRunningTimeOut()) return clock->Hide(), kCountdownOver;
            SetText(time, event->GetCurLeftTimeStr());
            return event->GetActivityTimeUpdateDelta();
        });
        return true;
    }

    // False: the panel isn't open, and `gone` never runs.
    bool Exit(const Callback& gone) {
        if (!IsShown(panel_)) return false;
        StopCountdown(Find(board_, "Image_time/Text_time"));
        // The panel is hidden before `gone` runs, so whatever follows starts without it.
        Animations().NodeDisAppear(board_, {}, true, [this, gone] {
            panel_->Hide();
            Run(gone);
        });
        return true;
    }

    // Ends the streak: hides the boosters one by one, and the panel with the last.
    bool HandleLevelFailedInfo(const Callback& done) {
        constexpr float kStepSecs = 0.5f;
        ActivityInfo* event = Event();
        // Copied before the event handles the loss, so the steps below don't depend on what the
        // event reports afterwards.
        const int lent = event ? event->GetPropLevelsActivityCurPropSize(ActivityType::kPropLevels) : 0;
        // Enter has to run before the loss is handled, because it refuses to open once the event
        // reports no boosters.
        if (lent == 0 || !Enter(true)) return false;
        event->HandlePropLevelsActivityLevelFailed();
        // With lent = 3, ShowProps gets 3 at once, 2 after 0.5 s, 1 after 1 s and 0 after 1.5 s,
        // which is also when Exit is due.
        for (int left = lent; left >= 0; --left)
            DelayTimeFunc(
                kStepSecs * static_cast<float>(lent - left), [=, this] { ShowProps(left); }, board_);
        DelayTimeFunc(
            kStepSecs * static_cast<float>(lent), [=, this] { Exit(done); }, board_);
        return true;
    }

private:
    // Null when no such event is running, so callers have to check.
    static ActivityInfo* Event() { return Events().GetRunningPropLevelsActivity(); }

    // The frame is 76 wide for one booster, 142 for two and 208 for three. A count of 0 is treated
    // like 1, which keeps the width from falling below 76. The mark moves to the same x as the
    // frame's width.
    void ShowProps(int count) {
        constexpr float kFirstWidth = 76, kStep = 66;
        const ActivityInfo* event = Event();
        const float width = kFirstWidth + kStep * static_cast<float>(std::max(count - 1, 0));
        if (Node* frame = Find(board_, "Image_board")) frame->SetSize({width, frame->Size().y});
        if (Node* mark = Find(board_, "Image_drop")) mark->SetX(width);
        // Visibility depends on `count` alone, so the slots still empty correctly if the event has
        // gone; only the icons need it.
        for (int prop = 0; prop < 3; ++prop) {
            Node* slot = Find(board_, "Image_prop" + std::to_string(prop + 1));
            SetShown(slot, prop < count);
            const auto* info =
                event ? event->GetPropLevelsActivityProp(prop, ActivityType::kPropLevels) : nullptr;
            if (info && prop < count)
                RefreshImageRes(Find<ImageView>(slot, "Image_icon"), info->GetPropRes());
        }
    }

    Node *panel_ = nullptr, *board_ = nullptr;  // owned by the layout
    Vec2 place_;
};

REGISTER_VIEW(PropLevelsActivityGameView)
REGISTER_ACTIVITY_MENU(PropLevelsActivityGameView, ActivityMenu::kPropLevelsInLevel,
                       [](const ActivityCall& call) {
                           // Without an open view, Close returns false and `next` isn't run from
                           // here.
                           if (call.reason == ActivityReason::Close) {
                               PropLevelsActivityGameView* open =
                                   Views().GetExistPropLevelsActivityGameView();
                               return open && open->Exit(call.then.next);
                           }
                           PropLevelsActivityGameView* view = Views().GetPropLevelsActivityGameView();
                           if (!view) return false;
                           return call.reason == ActivityReason::Lost
                                      ? view->HandleLevelFailedInfo(call.then.next)
                                      : view->Enter(call.warns);
                       })
