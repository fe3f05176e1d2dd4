/*
 * Runs two pop-ups in one view: a question with three answers, and a plain note that its button or
 * cross closes. An answer first redirects the question's close callback with LeadTo and then hides
 * the pop-up, so the caller's callback travels along the chosen way. A yes hands it to the rating
 * prompt, a no runs it and then opens the help desk, and the cross just runs it.
 */
#include "Implementary/Screen/Menu/Player/Prompts/FeedbackTipsMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Player/Prompts/RateMenuView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(FeedbackTipsMenuView)

void FeedbackTipsMenuView::InitView(Node* root) {
    // The order of these two calls matches the enum in the header, kContact before kLove, as no id
    // is passed.
    constexpr int kHost = 20283, kHostInChina = 20284;
    BindPopup(root, {.mask = "Panel_contact_help", .counts = false});
    BindPopup(root, {.mask = "Panel_love_feedback", .counts = false});
    RefreshNpcImg(Find<ImageView>(panel(kLove), "Image_icon1"), kHost, kHostInChina);
}

bool FeedbackTipsMenuView::EnterLoveFeedbackMenu(Callback close) {
    // These values are reported as they stand: 0 for no, 1 for yes, 2 for the cross. Reordering
    // them would change the meaning of the reports.
    enum { kDislikes, kLikes, kClosed };
    if (!ShowPopup("EnterLoveFeedbackMenu", close, kLove)) return false;
    // Builds the handler for one answer. Any answer but a yes also puts the rating prompt off.
    // LeadTo must come before the exit, which runs whatever callback is set by then.
    const auto answer = [this](int choice, Callback way_on) -> Callback {
        return [=, this] {
            if (choice != kLikes) RateMenuView::PutOff();
            LeadTo(way_on, kLove);
            ExitLoveFeedbackMenu();
            Growth().Report(FeatureId::kLoveFeedback, {{ParamId::kFeedbackChoice, choice}});
        };
    };
    Button *yes = nullptr, *no = nullptr;
    Widget* cross = nullptr;
    Bind(panel(kLove), {{"Button_cool", yes}, {"Button_dislike", no}, {"Image_close", cross}});
    // If the rating prompt is missing or refuses to open, nobody else would run `close`, and the
    // caller would wait forever.
    OnClick(yes, answer(kLikes, [close] {
                RateMenuView* rating = Views().GetRateMenuView();
                if (!rating || !rating->EnterRateMenu(close)) Run(close);
            }));
    OnClick(no, answer(kDislikes, [close] {
                Run(close);
                RateMenuView::OpenHelpDesk();
            }));
    OnPress(cross, answer(kClosed, close));
    PopIn({yes, no}, cross);
    return true;
}

bool FeedbackTipsMenuView::EnterConcactMenu(Callback close) {
    if (!ShowPopup("EnterConcactMenu", std::move(close), kContact)) return false;
    Button* ok = Find<Button>(panel(kContact), "Button_ok");
    Widget* cross = Find<Widget>(panel(kContact), "Image_close");
    OnClick(ok, [this] { ExitConcactMenu(); });
    OnPress(cross, [this] { ExitConcactMenu(); });
    PopIn({ok}, cross);
    return true;
}

bool OpenFeedback(Callback closed) {
    FeedbackTipsMenuView* view = Views().GetFeedbackTipsMenuView();
    return view && view->EnterLoveFeedbackMenu(std::move(closed));
}
