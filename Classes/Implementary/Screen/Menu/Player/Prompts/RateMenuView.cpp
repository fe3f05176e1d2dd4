/*
 * Runs the pop-up that asks for a rating. EnterRateMenu wires three ways out, and each one first
 * updates the rating state in UserInfo or shares, then goes through Answer, which hides the pop-up
 * and reports the choice. PutOff and OpenHelpDesk use no state of the view, so they also work
 * while this pop-up is closed.
 */
#include "Implementary/Screen/Menu/Player/Prompts/RateMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(RateMenuView)

namespace {

constexpr int kHostAsks = 64;
// These numbers are what Answer reports as kRateChoice, so the order matters: kAskedForHelp is 0
// and kRatedInApp is 3.
enum { kAskedForHelp, kWentToStore, kClosed, kRatedInApp };

// Outside the Amazon channel this comes down to RateGoto. On Amazon the first condition that holds
// picks the one mark to set, and if none holds nothing is recorded.
void GoToStore() {
    UserInfo& user = User();
    if (!Channel().IsAmazonChannel() || user.CanPopRate())
        user.RateGoto();
    else if (user.CanPopRateAfter48HourFristPurchase())
        user.RateGotoAfter48HourFristPurchase();
    else if (user.CanPopRateAfter50DollarPurchase())
        user.RateGotoAfter50DollarPurchase();
}

}  // namespace

void RateMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_rate"});
    Bind(panel(), {{"Button_score", rate_}, {"Button_later", help_}, {"Image_close", close_}});
    host_ = RefreshNpcAni(Find(panel(), "Node_npc"), nullptr, kHostAsks);
    RefreshImageResFromFile(Find<ImageView>(panel(), "Image_logo"), User().GetCurLangueLogo());
}

bool RateMenuView::EnterRateMenu(Callback close) {
    if (!ShowPopup("EnterRateMenu", std::move(close))) return false;
    OnClick(rate_, [this] {
        GoToStore();
        Answer(User().CanPopIosSystemReview() ? kRatedInApp : kWentToStore);
    });
    // On purpose: asking for help also puts the rating off.
    OnClick(help_, [this] {
        // On the Win10 channel, unless it is also Amazon, sharing takes the place of PutOff. The
        // help desk opens in both cases.
        User().IsWin10Channel() && !Channel().IsAmazonChannel() ? Platform().ShareToFacebook() : PutOff();
        OpenHelpDesk();
        Answer(kAskedForHelp);
    });
    OnPress(close_, [this] {
        PutOff();
        Answer(kClosed);
    });
    RefreshNpcAni(nullptr, host_, kHostAsks);
    PopIn({rate_, help_}, close_);
    return true;
}

void RateMenuView::Answer(int choice) {
    HidePopup();
    Growth().Report(FeatureId::kRate, {{ParamId::kRateChoice, choice}});
}

void RateMenuView::PutOff() {
    // On Amazon, RateClose is recorded only while CanPopRate holds.
    if (!Channel().IsAmazonChannel() || User().CanPopRate()) User().RateClose();
}

void RateMenuView::OpenHelpDesk() {
    Runtime().AihelpInit(false);
    Runtime().EnterAiHelpView();
}

bool OpenRating(Callback closed) {
    RateMenuView* view = Views().GetRateMenuView();
    return view && view->EnterRateMenu(std::move(closed));
}
