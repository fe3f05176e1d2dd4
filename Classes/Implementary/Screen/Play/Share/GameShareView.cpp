// Opens the share menus, and saves what they show as picture files.
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Share/NodePicture.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(GameShareView)

namespace {

// From left to right.
constexpr struct {
    ESharedHandleType target;
    const char* name;
} kButtons[] = {{kShareToSheet, "Image_send"},
                {kShareToFacebook, "Image_fbshare"},
                {kShareToWeibo, "Image_share_to_weibo"},
                {kShareToWeixinChat, "Image_share_to_weixin"},
                {kShareToWeixinMoments, "Image_share_to_weixin_friends"}};

// Tells whether a button makes sense on this device and for this user. Both Weixin targets fall
// under the default and share one switch.
bool IsOffered(ESharedHandleType target) {
    switch (target) {
        case kShareToFacebook:
            return User().CanShowFacebookShare();
        case kShareToWeibo:
            return User().is_enable_share_to_weibo_;
        case kShareToSheet:
            // The system's share sheet is always offered on iOS; elsewhere it is left out below
            // Android N and on Windows 10.
            return Platform().IsIOS() || (!Platform().IsBelowAndroidN() && !Platform().IsWin10());
        default:
            return User().is_enable_share_to_wechat_;
    }
}

// Returns the id of the picture with the streak badge's words. The next id is the badge's ornament.
int BadgeOf(int language) {
    constexpr int kEnglish = 20466;
    // Pairs of a language and its picture. The ids go up in twos because each badge is followed by
    // its ornament; languages 1 and 19 share 20462, and a language that isn't listed gets the
    // English one.
    constexpr std::pair<int, int> kOthers[] = {{1, 20462}, {19, 20462}, {4, 20464}, {2, 20468}, {3, 20470},
                                               {9, 20472}, {8, 20474},  {7, 20476}, {21, 20478}};
    const auto* own = std::ranges::find(kOthers, language, &std::pair<int, int>::first);
    return own == std::end(kOthers) ? kEnglish : own->second;
}

}  // namespace

void GameShareView::InitView(Node* root) {
    constexpr EAudioId kQuiet = 3;
    constexpr int kStreakCard = 20281, kStreakCardInChina = 20282, kStoreCode = 133020;
    // The four menus differ only in their nodes and sounds. A quiet one uses the same sound for
    // coming in and going out.
    const auto bind = [&](const char* mask, const char* panel, bool quiet) {
        Popup popup{.mask = mask,
                    .panel = panel,
                    .counts = false,
                    .closable = false,
                    .gives_up = false,
                    .releases = true};
        if (quiet) popup.sound_in = popup.sound_out = kQuiet;
        BindPopup(root, std::move(popup));
    };
    // BindPopup is given no id here, so the order of these calls has to match the values of Id by
    // which panel() and ShowPopup address the menus.
    bind("Panel_cn_share", "Image_bg", false);
    bind("Panel_screenshot_share", "Panel_bg", true);
    bind("Panel_photo_shared", "Panel_bg", true);
    bind("Panel_Streak", "Image_bg", false);
    // The China menu isn't among them, so its logo isn't set here.
    for (const Id menu : {kScreenshot, kPhoto, kStreak})
        RefreshImageResFromFile(Find<ImageView>(panel(menu), "Image_logo_icon"), User().GetCurLangueLogo(),
                                true);
    RefreshNpcImg(dynamic_cast<ImageView*>(panel(kStreak)), kStreakCard, kStreakCardInChina);
    RefreshImageResId(Find<ImageView>(panel(kScreenshot), "Image_code_icon"), kStoreCode);
}

// --- Opening

bool GameShareView::Enter(Id menu, const char* operation, ShareRequest request, Callback on_close,
                          bool pays) {
    // The visit is shared by the button handlers and both ways of closing. Clearing its view marks
    // it as over, which an answer that arrives later can recognise.
    const auto visit = std::make_shared<Visit>(Visit{menu, std::move(request), pays, this});
    const auto closed = [visit, on_close] {
        visit->view = {};
        Run(on_close);
    };
    // On false the buttons keep their earlier state, and the public Enter methods pass the false
    // on without filling the panel.
    if (!ShowPopup(operation, closed, menu)) return false;
    for (const auto& each : kButtons) {
        const ESharedHandleType target = each.target;
        Widget* button = ButtonFor(menu, target);
        // Bound anew at each opening, because the handler has to carry this visit's request and
        // not the previous one.
        OnPress(button, [=, this] { Share(visit, target); });
        // The China menu leaves out the share sheet even where it is offered. IsCardShareOffered
        // follows the same rule, so the two must change together.
        SetShown(button, IsOffered(target) && (menu != kChina || target != kShareToSheet));
        if (IsShown(button)) Animations().UIBtnEaseIn(button);
    }
    // Needs the visibility set above, since only visible children are given a place.
    RefreshBtnPos(menu);
    // The close button works during a share too, because the network may never answer.
    Widget* close = Find<Widget>(panel(menu), "Image_close");
    OnPress(close, [=, this] {
        // Closing by this button is reported as a declined share. The visit ends before the popup
        // goes out, not only when it has closed.
        CollectFeatureStreakShare(kShareDeclined, visit->request.scene, visit->request.by_player);
        visit->view = {};
        HidePopup({}, menu);
    });
    PopIn({}, close);
    return true;
}

bool GameShareView::EnterShareMenu(ShareRequest request, Callback on_close) {
    if (!Enter(kStreak, "EnterShareMenu", std::move(request), std::move(on_close))) return false;
    RefreshStreakShareMenu();
    return true;
}

void GameShareView::RefreshStreakShareMenu() {
    const int badge = BadgeOf(User().GetCurLangue());
    RefreshImageResId(Find<ImageView>(panel(kStreak), "Image_streak_icon"), badge, true);
    // Relies on the ornament directly following its badge, so 20466 is paired with 20467.
    RefreshImageResId(Find<ImageView>(panel(kStreak), "Image_streak_icon_2"), badge + 1, true);
    SetText(Find<Text>(panel(kStreak), "Text_tips"),
            std::to_string(PlayerLists::GetLevelList()->mainline_win_streak));
}

// True if at least one button besides the share sheet would appear. EnterCNShareMenu asks this
// first, because the menu would otherwise open without any way to share.
bool GameShareView::IsCardShareOffered() {
    return std::ranges::any_of(kButtons, [](const auto& button) {
        return button.target != kShareToSheet && IsOffered(button.target);
    });
}

bool GameShareView::EnterCNShareMenu(int picture, ShareRequest request, Callback on_close) {
    if (!IsCardShareOffered()) return false;
    constexpr int kCardsThatPay[] = {133007, 133008, 160038, 160039};
    // The picture alone decides whether a share pays. Enter stores the answer in the visit, and
    // "Node_fly" is shown to match.
    const bool pays = std::ranges::count(kCardsThatPay, picture) > 0;
    // Looked up before Enter, because the request is moved away there. It may be null, in which
    // case the text stays empty.
    const SocialSharedItemInfo* item =
        SocialShares().GetSocialSharedItemWithType(request.kind, request.value);
    if (!Enter(kChina, "EnterCNShareMenu", std::move(request), std::move(on_close), pays)) return false;
    RefreshImageResId(dynamic_cast<ImageView*>(panel(kChina)), picture);
    SetText(Find<Text>(panel(kChina), "Text_info"), item ? item->GetTitle() : "");
    SetShown(Find(panel(kChina), "Node_fly"), pays);
    return true;
}

bool GameShareView::EnterCNShareMenuOnce(int picture, ShareRequest request,
                                         std::function<void(bool shared)> closed) {
    // On the heap, because two callbacks use the flag after this function has returned: one sets
    // it, the other reports it.
    const auto was_shared = std::make_shared<bool>(false);
    // Replaces any `on_result` the caller has put into the request. The view is held weakly, as an
    // answer may come when it no longer exists.
    request.on_result = [view = Weak<GameShareView>(this), was_shared](bool shared) {
        // Only the first success closes the menu; a second one finds the flag already set. A
        // failed share leaves the menu open for another try.
        if (shared && !std::exchange(*was_shared, true) && view) view->ExitCNShareMenu();
    };
    // `closed` hears true only if a share succeeded before the menu closed, and false if the
    // player just left.
    return EnterCNShareMenu(picture, std::move(request),
                            [was_shared, closed = std::move(closed)] { closed(*was_shared); });
}

bool GameShareView::EnterPhotoShareMenu(const StaticRes* photo, const std::string& title,
                                        ShareRequest request, Callback on_close) {
    constexpr EStringId kMyPhoto = 30287;
    request.kind = kSharePhoto;
    // The words go both to the request and to the label. The local copy is needed because the
    // request is moved into Enter before the label is set.
    const std::string words = request.words = title.empty() ? Texts().str(kMyPhoto) : title;
    if (!Enter(kPhoto, "EnterPhotoShareMenu", std::move(request), std::move(on_close))) return false;
    RefreshImageRes(Find<ImageView>(panel(kPhoto), "Image_content"), photo);
    SetText(Find<Text>(panel(kPhoto), "Text_info"), words);
    return true;
}

bool GameShareView::EnterScreenshotShareMenu(const std::string& file, ShareRequest request,
                                             Callback on_close) {
    if (!Enter(kScreenshot, "EnterScreenshotShareMenu", std::move(request), std::move(on_close)))
        return false;
    Widget* frame = panel(kScreenshot);
    ImageView* shot = Find<ImageView>(frame, "Image_content");
    // The menu is already open at this point, so a layout without the picture still counts as
    // success.
    if (!shot) return true;
    // Gives the frame the window's shape; a very wide one is shrunk, to fit when the window gets narrow.
    constexpr float kWidest = 1580.f / 720;
    const float aspect = frame_size().x / frame_size().y;
    // The border between frame and picture, which keeps its width while the inside takes the new
    // shape.
    const Vec2 rim = frame->Size() - shot->Size();
    // For a picture of height h, an aspect of 1.78 gives a width of 1.78 h at full height. An
    // aspect of 2.4 is scaled by 2.19 / 2.4, about 0.91, so the width stops at 2.19 h and the
    // height shrinks instead.
    frame->SetSize(rim + Vec2{aspect, 1} * (shot->Size().y * std::min(1.f, kWidest / aspect)));
    RefreshImageResFromFile(shot, file);
    return true;
}

// --- Buttons

Widget* GameShareView::ButtonFor(Id menu, ESharedHandleType target) const {
    for (const auto& button : kButtons)
        if (button.target == target)
            return GetChild<Widget>(panel(menu), std::string("Panel_share_btn/") + button.name);
    // Null stands for a target without an entry; a menu whose layout lacks the button may give
    // null as well, so callers like EnableSharing check.
    return nullptr;
}

// Centres the caption and the visible buttons in the row.
void GameShareView::RefreshBtnPos(Id menu) {
    const Node* row = Find(panel(menu), "Panel_share_btn");
    if (!row) return;
    std::vector<Node*> shown;
    for (const Ref<Node>& child : row->Children())
        if (child->Visible()) shown.push_back(child.get());
    // The pitch counts hidden children too, so the spacing doesn't depend on how many are visible.
    // In a row 600 wide with 6 children it is 100; three visible ones start from (600 - 400) / 2 =
    // 100 and stand at 200, 300 and 400.
    const float pitch = row->Size().x / static_cast<float>(row->Children().size());
    float x = (row->Size().x - pitch * static_cast<float>(shown.size() + 1)) / 2;
    // `x` is advanced before it is used, which is why the start above allows for one pitch more
    // than there are nodes.
    for (Node* node : shown) node->SetX(x += pitch);
}

void GameShareView::EnableSharing(Id menu, bool on) {
    for (const auto& each : kButtons)
        if (Widget* button = ButtonFor(menu, each.target)) button->SetEnabled(on);
}

// Makes sure that buttons switched off before the game went to the background don't stay dead in
// an open menu.
void GameShareView::ViewResume() {
    for (Id menu = 0; menu < kMenus; ++menu)
        if (IsPopupShown(menu)) EnableSharing(menu, true);
}

// --- Pictures

void GameShareView::SavePicture(Id menu, OnSaved done) {
    // An empty path tells the receiver that there is no picture, just as after a failed write.
    if (!panel(menu)) return done("");
    // The changes for the picture are made on a copy, so the player doesn't see buttons vanish or
    // the logo appear in the open menu.
    const Ref<Node> copy = panel(menu)->Clone();
    HideAll(copy.get(), {"Panel_share_btn", "Image_close"});
    ShowAll(copy.get(), {"Image_logo_icon"});
    // The code is decided only for a screenshot, and it is visible just on these three channels.
    if (menu == kScreenshot)
        SetShown(
            copy.get(), {"Image_code_icon"},
            Channel().IsToutiaoChannel() || Channel().IsToutiaoReyunChannel() || Channel().IsTaptapChannel());
    // The streak and the photo have files of their own; the other menus share the screenshot's.
    const std::string path = menu == kStreak  ? PlayerInfo::GetStreakPhotoPath()
                             : menu == kPhoto ? PlayerInfo::GetSharePhotoPath()
                                              : PlayerInfo::GetScreenshotSharePhotoPath();
    SaveNodePicture(copy, path, [path, done = std::move(done)](bool written) { done(written ? path : ""); });
}

// --- Declared in Doors.h

bool ShareStreak(int wins, bool by_player, Callback closed) {
    // Without a view the result is false and `closed` is never called, so the caller has to go on
    // by itself.
    GameShareView* view = Views().GetGameShareView();
    return view &&
           view->EnterShareMenu({kShareStreak, wins, ShareScene::Streak, by_player}, std::move(closed));
}

bool ShareScreenshot(const std::string& path) {
    GameShareView* view = Views().GetGameShareView();
    return view && view->EnterScreenshotShareMenu(path, {.scene = ShareScene::Picture, .by_player = true});
}

bool ShareCard(EShareCard card, const Callback& done) {
    // Both arrays are indexed by `won`: 0 for a lost level, 1 for a won one. All four pictures are
    // also in the list of paying cards in EnterCNShareMenu, so a new picture here must be added
    // there to pay too.
    constexpr int kCards[] = {160038, 160039}, kCardsWithCode[] = {133007, 133008};
    const bool won = card == kCloseCallCard;
    GameShareView* view = Views().GetGameShareView();
    return view && view->EnterCNShareMenu((Channel().IsTaptapChannel() ? kCardsWithCode : kCards)[won],
                                          {.kind = won ? kShareWonLevel : kShareLostLevel,
                                           .scene = won ? ShareScene::WonLevel : ShareScene::LostLevel},
                                          done);
}

// Opens no menu: the request goes straight to Weibo, and the outcome is left to `on_result`.
bool ShareForCoins(const std::function<void(bool shared)>& done) {
    return GameShareView::ShareDirectly(
        kShareToWeibo, {.kind = kShareForReward, .scene = ShareScene::DoubleCoins, .on_result = done});
}
