// A flower that grows with levels won in a row, and lends more boosters each time. Leaving a level makes it
// wilt.
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// One view with three panels: the flower itself, the question on leaving a level, and the help.
// The first two are drawn by the same ShowFlower, which takes the panel's id. EnterQuit only shows
// what leaving would cost; the loss is recorded when the player presses the quit button.
class FlowerMasterActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        // No id is passed to BindPanel, so the calls have to keep the order of the Id enum: main,
        // quit, help.
        BindPanel(root, {.mask = "Panel_main"}, {.title = ""});
        BindPanel(root, {.mask = "Panel_quit"}, {.title = "", .close = "Button_start"});
        BindPanel(root, {.mask = "Panel_help", .gives_up = false}, {.title = "", .close = "Text_notice"});
        for (const Id id : {kMain, kQuit})
            for (int stage = 1; stage <= kStages; ++stage)
                SetText(Find<Text>(panel(id), "Node_info" + std::to_string(stage) + "/Text_time"),
                        "30" + Texts().str(TextId::kSecondsSign));
    }

    bool EnterMain(const ActivityCall& call) {
        if (!OpenPanel("EnterMain", call, kMain)) return false;
        ShowFlower(kMain);
        OnPress(Find<Widget>(panel(kMain), "Image_help"), [this] {
            // This path opens the help as a popup over the main panel, so the taps are bound here,
            // once it has opened.
            if (ShowPopup("EnterHelp", {}, kHelp)) CloseHelpAtTaps();
        });
        return true;
    }

    bool EnterHelp(const ActivityCall& call) {
        if (!OpenPanel("EnterHelp", call, kHelp)) return false;
        CloseHelpAtTaps();
        return true;
    }

    // The call's `next` runs if the player stays in the level, `finish` if they leave it.
    bool EnterQuit(const ActivityCall& call) {
        if (!OpenPanel("EnterQuit", call, kQuit)) return false;
        // Has to come before Wilt, which drains the bar from the percentage set here.
        ShowFlower(kQuit);
        auto* quit = Find<Button>(panel(kQuit), "Button_quit");
        OnClick(quit, [this] {
            // The failure is recorded before Leave hands control to the caller's `finish`. Staying
            // in the level never gets here, although the bar was seen to drain.
            event()->HandleFlowerMasterActivityLevelFailed();
            Leave(Way::Finish, kQuit);
        });
        ShowPlayEnergy(quit);
        PopIn({quit});
        Wilt();
        return true;
    }

    // False: the main panel isn't shown.
    bool ExitMain(const Callback& done) {
        // On false, `done` hasn't been passed on, so the caller has to carry on by itself.
        if (!IsPopupShown(kMain)) return false;
        HidePopup(done, kMain);
        return true;
    }

private:
    enum : Id { kMain, kQuit, kHelp };
    // Pictures 134018 to 134021 belong to stages 0 to 3, and the wilted one comes right after
    // them.
    static constexpr int kStages = 3, kFirstFlower = 134018, kWilted = 134022;

    void CloseHelpAtTaps() {
        // The mask, the panel and the text share one handler, so a tap on any of them closes only
        // the help.
        const auto close = [this] { HidePopup({}, kHelp); };
        OnMaskTap(close, kHelp);
        OnTap(panel(kHelp), close);
        OnPress(Find<Widget>(panel(kHelp), "Text_notice"), close);
    }

    void OnPlay(Id id) override { id == kQuit ? Leave(Way::Next, id) : EventView::OnPlay(id); }
    // Only the main panel gives way when time runs out. The question on leaving stays, because the
    // level waits for one of its two answers.
    bool IsTimeOver(Id id) const override { return id == kMain && EventView::IsTimeOver(id); }

    void ShowFlower(Id id) {
        const int stage = event()->GetCurProgressRunningIndex();
        // Later stages keep the last picture: stage 0 gives 134018, while stages 3 and 5 both give
        // 134021.
        RefreshImageResId(Find<ImageView>(panel(id), "Image_flower_icon"),
                          kFirstFlower + std::min(stage, kStages));
        // Progress 2 of 8 gives 25 percent; the lower limit of 1 keeps a total of 0 from dividing
        // by zero.
        if (auto* bar = Find<LoadingBar>(panel(id), "Image_process/LoadingBar_badge"))
            bar->SetPercent(100.f * event()->progress() / std::max(event()->GetTotalProgress(), 1));
        for (int bed = 1; bed <= kStages; ++bed) {
            Node* node = Find(panel(id), "Node_info" + std::to_string(bed));
            // Bed 1 holds one booster, bed 2 two and bed 3 three. Boosters count from 0 but their
            // nodes from 1, so `prop` 0 is drawn in Image_prop1.
            for (int prop = 0; prop < bed; ++prop) {
                constexpr int kFlower = 134027, kLitFlower = 134028;
                auto* flower = Find<ImageView>(node, "Image_prop" + std::to_string(prop + 1));
                // The current bed is lit on the main panel only; on the quit panel the same bed is
                // crossed out instead. At stage 0 no bed matches, since beds count from 1.
                RefreshImageResId(flower, bed == stage && id == kMain ? kLitFlower : kFlower);
                if (const auto* info = event()->GetPropLevelsActivityProp(prop, ActivityType::kFlowerMaster))
                    RefreshImageRes(Find<ImageView>(flower, "Image_icon"), info->GetPropRes());
            }
            if (id == kQuit) SetShown(Find(node, "Image_x"), bed == stage);
        }
    }

    // Drains the bar of the progress that leaving would cost, and then shows the flower wilted.
    void Wilt() {
        constexpr float kDrainSecs = 1, kPulse = 0.3f, kPulseSecs = 0.15f;
        auto* bar = Find<LoadingBar>(panel(kQuit), "Image_process/LoadingBar_badge");
        auto* flower = Find<ImageView>(panel(kQuit), "Image_flower_icon");
        if (!bar || !flower) return;
        // Stretches the flower wide, tall and wide again, returning to normal size each time. Six
        // steps of 0.15 seconds take 0.9, so the wilted picture appears about 1.9 seconds after
        // the drain began.
        const auto droop = [flower] {
            Actions pulses;
            for (const Vec2 scale : {Vec2{1 + kPulse, 1}, Vec2{1, 1 + kPulse}, Vec2{1 + kPulse, 1}})
                pulses.insert(pulses.end(), {ScaleTo(scale, kPulseSecs), ScaleTo(1, kPulseSecs)});
            pulses.push_back(Call([flower] { RefreshImageResId(flower, kWilted); }));
            flower->Run(Sequence(pulses));
        };
        // Bound to the quit panel, because `droop` uses its flower and mustn't run once the player
        // has answered.
        RunFromToLoadingBarTimer(bar, bar->Percent(), 0, kDrainSecs, WhileOpen(droop, kQuit));
    }
};

REGISTER_VIEW(FlowerMasterActivityMenuView)
REGISTER_ACTIVITY_MENU(FlowerMasterActivityMenuView, 237, [](const ActivityCall& call) {
    // Handled before the view is fetched for opening, since closing concerns only a view that
    // already exists. The result tells whether the main panel was there to close.
    if (call.reason == ActivityReason::Close) {
        FlowerMasterActivityMenuView* open = Views().GetExistFlowerMasterActivityMenuView();
        return open && open->ExitMain(call.then.next);
    }
    FlowerMasterActivityMenuView* view = Views().GetFlowerMasterActivityMenuView();
    if (!view) return false;
    switch (call.reason) {
        // A new event introduces itself with the help alone; reasons not listed here open the main
        // panel.
        case ActivityReason::New:
        case ActivityReason::Help:
            return view->EnterHelp(call);
        case ActivityReason::Quit:
            return view->EnterQuit(call);
        default:
            return view->EnterMain(call);
    }
})
