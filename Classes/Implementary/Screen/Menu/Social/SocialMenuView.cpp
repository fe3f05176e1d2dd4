/*
 * Shows friends in a popup with two pages, one to ask for energy or collect it and one to send it.
 * RefreshFacebook fills either page and the marks on both tabs. A press on a row sends a request
 * through the friends manager with a callback made by Await, which blocks the screen, reports the
 * result and then refreshes the current page. Energy itself is added only in Collect, once the
 * gift request has been deleted.
 */
#include "Implementary/Screen/Menu/Social/SocialMenuView.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriend.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Tutor/TutorView.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Files.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(SocialMenuView)

using namespace MenuTools;

namespace {

enum : EStringId { kEnergySent = 59, kRequestSent = 60, kAskAgainIn = 62, kEnergyIsFull = 63 };

FacebookFriendsManager& Network() { return *RuntimeManagers::SharedFacebookManager(); }

void ShowMsgBoxView(const std::string& failure) {
    // Known failure strings become translated texts. A string that matches none of them is shown
    // as it came.
    for (const auto& [words, text] :
         {std::pair{"Cannot grant permission", 64}, {"Cancelled", 65}, {"Network error", 9}})
        if (failure == words) return Say(text);
    Say(failure);
}

struct FriendRow {
    // Shows the friend `one`; null: shows the invitation of new friends.
    FriendRow(Widget* row, const FacebookFriend* one) {
        constexpr int kNoPhoto = 20117;
        ImageView* photo = nullptr;
        Node* nobody = nullptr;
        ViewLogic::Bind(row, {{"Image_bg/Image_icon", photo},
                              {"Image_bg/Image_add", nobody},
                              {"Image_bg/Text_name", name},
                              {"Image_bg/Image_energy", energy},
                              {"Image_bg/Text_add_one", plus_one},
                              {"Image_bg/Button_get", button}});
        // The photo and the energy icon belong to a friend, the add icon to the invitation, so one
        // template serves both. Rows are refilled, hence each part is set both ways.
        SetShown({photo, energy}, one != nullptr);
        SetShown(nobody, !one);
        SetShown(plus_one, false);
        // The invitation has no friend to read from. Its caller sets the name.
        if (!one) return;
        ViewLogic::SetText(name, one->name());
        const std::string file = FacebookFriend::GetPicturePath(one->id());
        // The picture may not be on the device yet, so a stock image stands in until a later
        // refresh finds the file.
        if (!file.empty() && Files::Get().FileExists(file))
            ViewLogic::RefreshImageResFromFile(photo, file);
        else
            ViewLogic::RefreshImageResId(photo, kNoPhoto);
    }

    void Offer(EStringId caption, int skin, Callback run) const {
        ViewLogic::RefreshBtnAllSkins(button, skin);
        ViewLogic::SetText(button, "Text_get", caption);
        ViewLogic::AddClickListener(button, std::move(run));
    }

    Text *name = nullptr, *plus_one = nullptr;
    ImageView* energy = nullptr;
    Button* button = nullptr;
};

}  // namespace

void SocialMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_facebook",
                     .back_keys = {"Image_back"},
                     .closable = false,
                     .gives_up = false,
                     .closes_others = true});
    Bind(panel(), {{"Image_title_askfor_energy", tabs_[kAskPage]},
                   {"Image_title_send_energy", tabs_[kSendPage]},
                   {"Node_bg", area_},
                   {"Node_bg/ScrollView_AskForFriends", list_},
                   {"Node_bg/Button_send_all", ask_all_}});
}

bool SocialMenuView::EnterView(EFacebookViewMenuType page, bool by_player, Callback on_close) {
    // If the popup does not open, nothing else is touched, so the flags for the report keep their
    // earlier values.
    if (!ShowPopup("EnterView", std::move(on_close))) return false;
    by_player_ = by_player;
    answered_ = false;
    for (EFacebookViewMenuType tab : {kAskPage, kSendPage})
        OnPress(tabs_[tab], [this, tab] { RefreshFacebook(tab); });
    // The list of friends is fetched at the click, not now, because each request sent can change
    // who may still be asked.
    OnClick(ask_all_, [this] { Ask(Friends().GetCanSendInviteFriends()); });
    Widget* back = GetChild<Widget>(panel(), "Image_back");
    OnPress(back, [this] { ExitFacebook(); });
    PopIn({}, back);
    RefreshFacebook(page);
    return true;
}

void SocialMenuView::ExitFacebook() {
    // Both flags go into the report inverted: 0 for opened by the player, and 0 for having acted.
    HidePopup();
    Growth().Report(FeatureId::kSocialMenu, {{ParamId::kOpenedBy, !by_player_},
                                             {ParamId::kEnergy, Player().GetUIEnergyNum()},
                                             {ParamId::kSocialAction, !answered_}});
}

void SocialMenuView::RefreshFacebook(EFacebookViewMenuType page) {
    page_ = page;
    FacebookFriendList::Friends listed;
    if (page == kAskPage) {
        Friends().GetSortFriends(listed);
        // The null entry becomes the invitation at the top. The ask page therefore has at least
        // one row, and the tip for an empty list can appear only on the send page.
        listed.insert(listed.begin(), nullptr);
    } else {
        listed = Friends().GetSendEnergyRequestFriends();
    }
    // The fill callback holds its own copy of this list, so it does not depend on the local one,
    // which ends with this method.
    const std::vector<Ref<FacebookFriend>> rows(listed.begin(), listed.end());
    const auto fill = [this, rows, page](int number, Widget* row) {
        page == kAskPage ? RefreshFacebookFriend(rows[number], row) : RefreshSendFriend(rows[number], row);
    };
    InitScrollDynamicItemsList(list_, GetChild<Widget>(area_, "Panel_get_energy_template"),
                               {.count = static_cast<int>(rows.size()), .fill = fill});
    SetShown(GetChild<Node>(area_, "Text_tips"), rows.empty());
    SetShown(ask_all_, page == kAskPage && Friends().CheckSendRequestToFriend());

    // Both tabs get their marks whichever page is open, since an action on one page can change
    // what waits on the other.
    for (EFacebookViewMenuType tab : {kAskPage, kSendPage}) {
        SetShown(GetChild<Node>(tabs_[tab], "Image_select"), tab == page);
        SetShown(GetChild<Node>(tabs_[tab], "Image_mark"), tab == kAskPage
                                                               ? Friends().IsReceivedFacebookRequest()
                                                               : Friends().IsNeedSendFacebookRequest());
    }
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->CheckFaceboookReceivedEnergyMark();
}

void SocialMenuView::RefreshFacebookFriend(const Ref<FacebookFriend>& one, Widget* widget) {
    enum : EStringId { kInvite = 50, kInvitation = 51, kCollect = 52, kAsk = 53 };
    enum { kEnergyGift = 31011, kEnergy = 20141 };
    const FriendRow row(widget, one.get());
    // Has to come first: the code below reads from the friend.
    if (!one) {
        SetText(row.name, kInvitation);
        return row.Offer(kInvite, PictureId::kGreenButton,
                         [this] { Network().InviteFriends(Await([] { Say(kRequestSent); })); });
    }
    RefreshImageResId(row.energy, one->isReceivedEnergy() ? kEnergyGift : kEnergy);
    SetShown(row.plus_one, one->isReceivedEnergy());
    // A gift that has arrived goes before asking: the row offers to collect it, and only a later
    // refresh offers to ask again.
    if (one->isReceivedEnergy())
        return row.Offer(kCollect, PictureId::kBlueButton,
                         [this, one, from = row.energy] { Collect(one, from); });
    // The grey button still reacts and tells how long to wait. The press checks CanSendRequest
    // again, so a row drawn grey sends the request once the wait is over.
    row.Offer(kAsk, one->CanSendRequest() ? PictureId::kGreenButton : PictureId::kGreyButton, [this, one] {
        one->CanSendRequest() ? Ask({one->id()}) : Say({kAskAgainIn, one->GetWaitTime()});
    });
}

void SocialMenuView::RefreshSendFriend(const Ref<FacebookFriend>& one, Widget* widget) {
    constexpr EStringId kSend = 58;
    // Keeps only the id, which is all the request needs. The false given to Await leaves answered_
    // as it is, so sending energy does not count as an action in the report.
    FriendRow(widget, one.get()).Offer(kSend, PictureId::kGreenButton, [this, id = one->id()] {
        Network().SendEnergyToFacebookFriends(id, FacebookRequest::kSendsEnergy,
                                              FacebookRequest::kSendsEnergy,
                                              Await([] { Say(kEnergySent); }, false));
    });
}

// Call it only as an argument of the request itself. It starts the waiting at once, and only the
// returned callback ends it. As arguments are evaluated before the call, this order holds even if
// the reply comes immediately.
SocialMenuView::Answer SocialMenuView::Await(Callback succeeded, bool counts) {
    SetWaiting(true);
    return [view = Weak(this), succeeded, counts](bool success, const std::string& text) {
        SetWaiting(false);
        // The result is handled before the view is checked, so a gift is still credited and a
        // failure still told after the popup has gone.
        success ? Run(succeeded) : ShowMsgBoxView(text);
        if (!view) return;
        // A failed attempt counts too. Once set, the flag stays set until EnterView clears it.
        view->answered_ |= counts;
        // Waits a tick: a refusal may arrive inside a row's handler, and RefreshFacebook replaces the rows.
        DelayNextTickFunc([view] { view->RefreshFacebook(view->page_); }, view->editor_root());
    };
}

void SocialMenuView::Ask(const std::vector<std::string>& friends) {
    Network().SendRequestToFacebookFriends(friends, "Ask your friends for energy!",
                                           FacebookRequest::kAsksForEnergy, Await([] { Say(kRequestSent); }));
}

void SocialMenuView::Collect(const Ref<FacebookFriend>& sender, Node* from) {
    // Checked before anything is deleted, so a player with full energy can collect the gift
    // another time.
    if (Player().IsFullEnergy()) return Say(kEnergyIsFull);
    // The row's icon is held weakly, because a refresh may replace the rows before the reply. The
    // flight then gets a null source.
    const auto add_energy = [sender, from = Weak(from)] {
        const ::Settings::Batch together;
        // The gift is struck off and saved before the energy is added, so that one gift cannot be
        // collected twice.
        sender->DeleteReceivedEnergyAppRequests();
        Friends().SaveFacebookFriend();
        if (!Player().RecoverEnergy(1)) return;
        if (TutorView* overlay = Views().GetTutorView()) overlay->RefreshEnergyGetAni(1, {}, from.get());
    };
    Network().DeleteFacebookAppRequest(sender->GiftIdsToDelete(), Await(add_energy));
}

bool OpenFriends(Callback closed) {
    SocialMenuView* view = Views().GetSocialMenuView();
    // Opened from other screens, so it is reported as not opened by the player. The result is
    // false if there is no view or it does not open.
    return view && view->EnterView(SocialMenuView::kAskPage, false, std::move(closed));
}
