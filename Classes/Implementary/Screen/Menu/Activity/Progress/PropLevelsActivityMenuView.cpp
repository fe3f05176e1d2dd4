// Explains the boosters that are lent for levels won in a row, and shows what a level has changed.
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Serves two separate panels from one registered callback: calls for a won or lost level go to
// EnterResult, Close is refused, and other reasons go to EnterHelp. The help fills its boxes with
// the icons of the event's boosters. The result compares the progress before and after the level,
// fades in, plays one matching effect, fades out and then runs the caller's next step.
class PropLevelsActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_help"});
        Bind(root, {{"Panel_result", result_}});
    }
    // The result panel is bound apart from the help panel, so it is hidden here by hand.
    void RefreshData() override {
        EventView::RefreshData();
        if (result_) result_->Hide();
    }
    // Swallows the back key while the result shows.
    bool OnBackKeyPressed() override {
        return EventView::OnBackKeyPressed() || (result_ && result_->Visible());
    }

    bool EnterHelp(const ActivityCall& call) {
        if (!OpenPanel("EnterHelp", call)) return false;
        event()->TriggerDayPop();
        SetText(Find<Text>(panel(), "Image_note/Text_info"), event()->GetObjectiveTips());
        // The three boxes repeat the same boosters. A box may have fewer icons than there are
        // boosters; a missing one is skipped.
        for (const char* box : {"Image_info1", "Image_info2", "Image_info3"})
            for (int prop = 0; prop < event()->GetPropLevelsActivityPropSize(ActivityType::kPropLevels);
                 ++prop)
                if (auto* icon = GetChild<ImageView>(Find(panel(), box),
                                                     "Image_prop" + std::to_string(prop + 1), false))
                    if (const auto* info =
                            event()->GetPropLevelsActivityProp(prop, ActivityType::kPropLevels))
                        RefreshImageRes(icon, info->GetPropRes());
        return true;
    }

    // Shows that one more booster is lent, or that all are gone.
    bool EnterResult(const ActivityCall& call) {
        constexpr float kFadeSecs = 0.2f;
        // Effects 45 to 47 show the first to third booster, 48 to 50 the loss of one to three.
        constexpr int kFirstWon = 45, kFirstLost = 47, kLostSound = 133;
        // OpenPanel isn't called on this path, so the event is taken from the call and not from
        // event().
        if (!result_ || !call.activity) return false;
        const int before = call.activity->GetPropLevelsActivityPropsPreProgress(),
                  now = call.activity->progress();
        // Stays 0 unless progress rose by one to at most 3, or fell to 0 from 1, 2 or 3. Going
        // from 1 to 2 gives 45 + 1 = 46; losing two gives 47 + 2 = 49.
        int effect = 0;
        if (now == 0 && before >= 1 && before <= 3) effect = kFirstLost + before;
        if (now >= 1 && now <= 3 && before == now - 1) effect = kFirstWon + before;
        // The shared way out, whether or not an effect plays: `next` runs after the fade, once the
        // panel is hidden.
        const auto leave = [this, next = call.then.next] {
            Animations().FadeOutNode(result_, kFadeSecs, [this, next] {
                result_->Hide();
                Run(next);
            });
        };
        result_->Show();
        const auto play = [=, this] {
            if (effect == 0) return leave();
            // A loss plays 133; the first, second and third booster play 134, 135 and 136.
            Sounds().PlayEffect(now == 0 ? kLostSound : kLostSound + now);
            // If the effect can't be played, its end callback can't be relied on, so `leave` is
            // called directly. Otherwise the panel would stay up and `next` would not run.
            if (!PlayEffectNode(result_, effect, result_->Size() / 2, 1, 1, leave)) leave();
        };
        Animations().FadeInNode(result_, true, kFadeSecs, play);
        return true;
    }

private:
    Widget* result_ = nullptr;  // owned by the layout
};

REGISTER_VIEW(PropLevelsActivityMenuView)
REGISTER_ACTIVITY_MENU(PropLevelsActivityMenuView, 100, [](const ActivityCall& call) {
    PropLevelsActivityMenuView* view = Views().GetPropLevelsActivityMenuView();
    if (!view || call.reason == ActivityReason::Close) return false;
    const bool has_changed = call.reason == ActivityReason::Won || call.reason == ActivityReason::Lost;
    return has_changed ? view->EnterResult(call) : view->EnterHelp(call);
})
