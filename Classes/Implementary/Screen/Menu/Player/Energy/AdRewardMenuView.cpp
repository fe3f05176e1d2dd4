/*
 * Offers a reward for watching a video, with one menu serving coins, gems and a gift. An Offer row
 * holds what differs, and EnterOffer keeps a pointer to it that the later steps read. Watch plays
 * the video and pays, then OnPaid either leaves or turns the menu into an offer to share for more.
 * Decline and Leave are the two ways out: one ends the offer unused, the other runs the caller's
 * `tried` callback after the closing. Callbacks that touch the menu are wrapped in WhileOpen.
 */
#include "Implementary/Screen/Menu/Player/Energy/AdRewardMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(AdRewardMenuView)

struct AdRewardMenuView::Offer {
    const char* operation;
    EStringId title;
    int icon;  // 0: the city's icon
    EIncentiveAdPosType position;
    // False means that `done` won't be called from here, so the caller must run it itself; Watch
    // and Share both do.
    bool (*pay)(Callback done, Node* from);
    bool (*is_video_offered)() = nullptr;  // true: declining it is reported
    void (*declined)() = nullptr;
    RewardShare::Place share = RewardShare::kNowhere;
};

namespace {

constexpr int kAfterVideo = 1, kWithoutVideo = 2;  // when the permission to track is asked for

}  // namespace

const AdRewardMenuView::Offer AdRewardMenuView::kCoins{
    .operation = "EnterFreeCoinsMenu",
    .title = 30102,
    .icon = 0,
    .position = 0,
    .pay = [](Callback done, Node* from) { return Economy().GetFreeCoins(std::move(done), from); },
    .is_video_offered = [] { return User().CheckFreeCoinVideo(false); },
    .declined = [] { User().HandleFreeCoinVideo(); },
    .share = RewardShare::kCoins};

const AdRewardMenuView::Offer AdRewardMenuView::kGems{
    .operation = "EnterFreeGemMenu",
    .title = 30194,
    .icon = 20001,
    .position = 1,
    .pay = [](Callback done, Node*) { return Economy().GetFreeGems(std::move(done)); }};

const AdRewardMenuView::Offer AdRewardMenuView::kOtherGems{
    .operation = "EnterOtherFreeGemsMenu",
    .title = 30194,
    .icon = 20001,
    .position = 15,
    .pay =
        [](Callback done, Node*) {
            // The video is counted before the gems are paid.
            User().HandleCNGemsVideo();
            return Economy().GetFreeGems(std::move(done));
        },
    .is_video_offered = [] { return User().CheckCNGemsVideo(false); }};

const AdRewardMenuView::Offer AdRewardMenuView::kGift{
    .operation = "EnterFreeGiftMenu",
    .title = 30169,
    .icon = 20105,
    .position = 7,
    .pay =
        [](Callback done, Node*) {
            PlayerLists::GetLevelList()->GetAdGiftReward();
            return Economy().GetFreeGift(std::move(done));
        },
    .is_video_offered = [] { return User().CheckFreeGiftVideo(false); },
    .declined = [] { PlayerLists::GetLevelList()->DiscardAdGiftReward(); },
    .share = RewardShare::kGift};

void AdRewardMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_ad_reward", .closable = false});
    Bind(panel(),
         {{"Image_icon", icon_}, {"Image_close", close_}, {"Button_ok", ok_}, {"Button_share", sharing_}});
}

// One callback serves both ways out, so the caller isn't told whether the player tried the video
// or declined.
bool AdRewardMenuView::EnterFreeCoinsMenu(const Callback& gone) { return EnterOffer(kCoins, gone, gone); }
bool AdRewardMenuView::EnterOtherFreeGemsMenu(const Callback& gone) {
    return EnterOffer(kOtherGems, gone, gone);
}

bool AdRewardMenuView::EnterFreeGiftMenu(Callback tried, Callback closed) {
    return EnterOffer(kGift, std::move(tried), std::move(closed));
}

bool AdRewardMenuView::EnterFreeGemMenu(Callback tried, Callback closed) {
    constexpr float kLateClose = 2.2f;
    if (!EnterOffer(kGems, std::move(tried), std::move(closed))) return false;
    // Comes after EnterOffer, so a refused opening leaves the close button of the menu that is
    // showing alone. The button enters 2.2 late if the player's state allows the delay; otherwise
    // -1 is passed.
    Animations().UICloseBtnEaseIn(close_, User().CanVideoCloseBtnDelay() ? kLateClose : -1);
    return true;
}

bool AdRewardMenuView::EnterOffer(const Offer& offer, Callback tried, Callback closed) {
    // Nothing is stored before the popup has agreed to open. A refused call therefore can't swap
    // the offer under a video that is already running.
    if (!ShowPopup(offer.operation, std::move(closed))) return false;
    offer_ = &offer;
    tried_ = std::move(tried);
    share_ = RewardShare(offer.share);
    OnPress(close_, [this] { Decline(); });
    OnClick(ok_, [this] { Watch(); });
    OnClick(sharing_, [this] { Share(); });
    // An earlier opening may have ended with the share button in place of this one, so both are
    // set back.
    SetShown(ok_, true);
    SetShown(sharing_, false);
    PopIn({ok_});
    Animations().UIBtnIdle(Find(ok_, "Image_icon"));
    Animations().NodeRotate(Find(panel(), "Image_light"), 12);

    SetText(Find<Text>(panel(), "Image_title/Text_title"), offer.title);
    RefreshImageResId(icon_, offer.icon);
    // Offers with icon 0 take the picture of the city on show; without a city the icon stays as
    // the line above left it.
    if (const MapInfo* city = CityShown(); city && offer.icon == 0)
        RefreshImageRes(icon_, city->GetMapIcon());
    if (icon_) icon_->SetRotation(0);
    // The idle movement waits for the entrance to end. The gift rocks, and the other offers pulse.
    Animations().UIRewardBtnEaseIn(icon_, 0.2f, true, [this] { AnimateIcon(offer_ == &kGift); });
    return true;
}

void AdRewardMenuView::AnimateIcon(bool rocks) {
    // A rocking icon can be stopped at a tilt, so it is set upright before the next movement
    // starts.
    if (icon_) icon_->SetRotation(0);
    if (rocks)
        Animations().RockNode(icon_, 4, true, 0.1f);
    else
        Animations().PulseNode(icon_, 1.05f, 1, 1.2f, true, 0.5f);
}

void AdRewardMenuView::SetBusy(bool busy) {
    for (Widget* button : std::initializer_list<Widget*>{close_, ok_, sharing_})
        if (button) button->SetEnabled(!busy);
}

void AdRewardMenuView::Watch() {
    // Blocks further presses until the video has an outcome, so one press can't start two videos.
    SetBusy(true);
    MapGuides::ShowClick(ok_, {});
    if (User().IsVideoAdEnable(true, true) && !User().IsVideoAdEnable(true, false))
        return Leave(kWithoutVideo);  // no video comes without the permission to track
    // The payment holds the offer and a weak icon instead of the menu, so a reward earned is paid
    // even if the menu has closed meanwhile. Only the step after it, OnPaid, depends on the open
    // menu. The offers are static, so the pointer stays valid.
    const auto rewarded = [offer = offer_, from = Weak<Node>(icon_), paid = WhileOpen([this] { OnPaid(); })] {
        if (!offer->pay(paid, from.get())) paid();
    };
    WatchVideo(offer_->position, rewarded, WhileOpen([this] { Leave(); }));
}

void AdRewardMenuView::OnPaid() {
    // Without a share to offer the menu is done. Otherwise the share button takes the place of the
    // video button, and the buttons that Watch disabled work again.
    if (!share_.IsOffered()) return Leave(kAfterVideo);
    SetShown(ok_, false);
    SetShown(sharing_, true);
    SetBusy(false);
    AnimateIcon(false);
}

// The social network may never answer, so only the share button stays disabled.
void AdRewardMenuView::Share() {
    sharing_->SetEnabled(false);
    MapGuides::ShowClick(sharing_, {});
    // On purpose: the gift's share pays coins, too.
    const auto shared = [from = Weak<Node>(icon_), paid = WhileOpen([this] { Leave(); })] {
        if (!kCoins.pay(paid, from.get())) paid();
    };
    // If the share comes to nothing, the button is enabled again for another try.
    share_.Start(shared, WhileOpen([this] { sharing_->SetEnabled(true); }));
}

void AdRewardMenuView::Decline() {
    // The report is made before `declined` runs, so it rests on the state in which the player saw
    // the offer.
    if (offer_->is_video_offered && offer_->is_video_offered()) ReportVideoPassedOver(offer_->position);
    share_.ReportIfFailed();
    if (offer_->declined) offer_->declined();
    ExitAdRewardMenu();
}

void AdRewardMenuView::Leave(int tracking_prompt) {
    // The next step is set before the popup is hidden, and it holds its own copy of `tried_`,
    // which the next opening overwrites. With a prompt other than 0 the permission check comes
    // first and gets the callback to pass on.
    LeadTo([tracking_prompt, tried = tried_] {
        if (tracking_prompt == 0) return Run(tried);
        User().CheckShowAttMenuView(tracking_prompt, tried);
    });
    ExitAdRewardMenu();
}

void AdRewardMenuView::ExitAdRewardMenu(Callback gone) {
    // Only the coins offer notes when it closed; CanEnterFreeCoinView reads this.
    if (offer_ == &kCoins) coins_closed_ = Utils::getSystemTimeFormatForDay(0);
    HidePopup(std::move(gone));
}

bool AdRewardMenuView::CanEnterFreeCoinView() const {
    constexpr int kPauseSecs = 3;
    // An empty time means that the coins offer hasn't closed yet, so nothing holds it back. After
    // a closing at 10:00:00, the present time is compared with 10:00:03.
    return coins_closed_.empty() ||
           Utils::compareTwoSystemTime(Utils::getSystemTimeFormatForDay(0),
                                       Utils::getSystemTimeFormatForDayAddSec(coins_closed_, kPauseSecs));
}

// --- Doors

bool OpenFreeCoins(bool only_if_it_can, Callback closed) {
    AdRewardMenuView* view = Views().GetAdRewardMenuView();
    // The pause after a closing counts only if the caller asks for it; otherwise the menu is tried
    // at once.
    return view && (!only_if_it_can || view->CanEnterFreeCoinView()) && view->EnterFreeCoinsMenu(closed);
}

bool OpenFreeGift(const Callback& closed) {
    AdRewardMenuView* view = Views().GetAdRewardMenuView();
    return view && view->EnterFreeGiftMenu(closed, closed);
}
