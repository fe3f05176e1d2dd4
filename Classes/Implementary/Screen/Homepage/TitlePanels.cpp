/*
 * Wires the widgets around the start button once, in the constructor, and then shows or hides them
 * as the title comes and goes. Enter leaves support hidden until RefreshSupport has read the
 * setting for it. The constructor also picks the announcement and keeps its text ids in news_,
 * from which RefreshTexts fills the board. A repair, whether chosen by a tap or requested
 * beforehand, clears the downloads and ends in a message whose answers quit the game. Listeners
 * hold `this`, so the object has to live as long as the layout can be touched.
 */
#include "Implementary/Screen/Homepage/TitlePanels.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Player/StaticAnnouncementTbl.h"
#include "Shared/Tools/UtilsTime.h"

#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Homepage/TitleMessages.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthInterface.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/widgets/Text.h"

namespace {

using V = ViewLogic;
using ClearStage = ZRHotUpdaterController::ClearStage;

enum : EStringId { kIcpLink = 30619, kRepaired = 30659, kShareLink = 120098 };
constexpr EAudioId kPanelSound = 4;
constexpr float kSupportStartSecs = 4;
constexpr int kPortTaps = 4;

// The address is looked up at the tap and not here, but the id is fixed when the listener is
// added.
void Link(Widget* text, EStringId address) {
    V::AddTouchListener(text, [address] { Platform().OpenUrl(Texts().str(address)); });
}

// Deletes only downloads, never the player's records. The game has to be restarted afterwards.
void Repair() {
    ZRHotUpdaterController::SharedController()->ClearRecords();
    // The last stage has to be reported before the game ends, and both wait until ExitAD calls
    // back.
    const auto quit = [] {
        Platform().ExitAD([] {
            ZRHotUpdaterController::CollectClearProgress(ClearStage::Quitting);
            Runtime().ExitGame();
        });
    };
    ZRHotUpdaterController::CollectClearProgress(ClearStage::Cleared);
    // OK and close both quit, so no answer leads back into a game whose downloads are gone.
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk2(kRepaired, {.ok = quit, .close = quit, .closes = false});
}

void AskForRepair() {
    const auto repair = [] {
        ZRHotUpdaterController::CollectClearProgress(ClearStage::Confirmed);
        Repair();
    };
    // A tap beside the box doesn't count as a yes.
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithOk2(TextId::kAskRepair, {.ok = repair, .mask_is_ok = false});
}

}  // namespace

TitlePanels::TitlePanels(Node* root) : root_(root) {
    V::Bind(root, {{"Image_aihelp_icon", support_},
                   {"Image_fix_clean", repair_},
                   {"Image_age_appropriate_tips", age_badge_},
                   {"Panel_suitable_age", age_mask_},
                   {"Panel_suitable_age/Image_bg", age_panel_},
                   {"Panel_suitable_age/Image_bg/Image_close", age_close_},
                   {"Panel_announcement", announcement_}});
    SetShown({support_, repair_, age_mask_}, false);
    V::AddTouchListener(support_, [this] { OpenSupport(); });
    V::AddTouchListener(repair_, AskForRepair);
    V::AddTouchListener(age_badge_, [this] { EnterSuitableAgeMenu(); });
    V::AddTouchListener(age_close_, [this] { ExitSuitableAgeMenu(); });
    V::AddTouchListenerNormal(age_mask_, [this] { ExitSuitableAgeMenu(); });
    Link(V::GetChild<Widget>(root, "Text_icp"), kIcpLink);
    BindAnnouncement();
    BindPortCheck();
}

void TitlePanels::Enter() {
    SetShown(support_, false);
    SetShown(age_badge_, RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction() &&
                             !Channel().IsWin32GooglePlayChannel());
    const ZRHotUpdaterController& bundles = *ZRHotUpdaterController::SharedController();
    SetShown(repair_, bundles.IsEnabled());
    // A repair requested earlier runs without the question that AskForRepair puts.
    if (bundles.IsEnabled() && bundles.is_clear_requested_) V::DelayTimeFunc(0.1f, Repair);
}

void TitlePanels::Leave() { SetShown({support_, repair_}, false); }

void TitlePanels::RefreshTexts() {
    Node* info = V::GetChild<Node>(announcement_, "Image_bg/Image_info");
    V::SetTexts(info, {{"Text_title", news_.title}, {"ListView_content/Text_content_tips", news_.content}});
    SetShown(V::GetChild<Node>(info, "Text_content"), false);
    constexpr int kTraditionalChinese = 19;
    // For both kinds of Chinese the chat ids become 0 in the loop below, which hides their lines.
    const bool has_chat = User().GetCurLangue() != Language::ELangueType_Chinese &&
                          User().GetCurLangue() != kTraditionalChinese;
    // Id 0 stands for no text and hides the line. The defaults of news_ have no share ids, so
    // without a matching row both share lines are hidden.
    for (const auto& [name, id] : {std::pair{"Text_fb_title", news_.community},
                                   {"Text_fb_link", news_.community_link},
                                   {"Text_dc_title", has_chat ? news_.chat : 0},
                                   {"Text_dc_link", has_chat ? news_.chat_link : 0},
                                   {"Text_share_title", news_.share},
                                   {"Text_share_link", news_.share_link}}) {
        SetShown(V::GetChild<Node>(info, name), id != 0);
        if (id != 0) V::SetText(info, name, id);
    }
}

// --- The suitable age

void TitlePanels::EnterSuitableAgeMenu() {
    if (!V::MenuIn(age_mask_, age_panel_, {}, {.sound = kPanelSound})) return;
    Platform().SetCrashlyStringValue("EnterView", "HomepageView EnterSuitableAgeMenu");
    Animations().UICloseBtnEaseIn(age_close_, -1, true, true);
}

void TitlePanels::ExitSuitableAgeMenu() { V::MenuOut(age_mask_, age_panel_, {}, {.sound = kPanelSound}); }

// False leaves the key to the caller. Otherwise the close button is pressed, so that the panel
// goes the same way as by a tap, through the listener set in the constructor.
bool TitlePanels::OnBackKeyPressed() {
    if (!IsShown(age_mask_)) return false;
    if (age_close_) age_close_->Press();
    return true;
}

// --- Support

void TitlePanels::RefreshSupport() {
    // Reads the setting first, as the next line depends on it.
    User().ReadEnableAihelp();
    SetShown(support_, User().is_enable_aihelp_ && !Channel().IsWin32GooglePlayChannel());
}

void TitlePanels::OpenSupport() {
    if (User().is_dev_)
        TitleMessages::Say("Clean Device ID?\nNeed Reinstall App.", {.ok = [] {
                               AuthInterface::SharedInstance()->CleanDID();
                               CurrentScreen()->ExitGame();
                           }});
    TitleMessages::ShowWaiting();
    // Has to be read before AihelpInit, which may change the flag. If support hasn't started yet,
    // the page opens after 4 seconds; otherwise the wait is 0.
    const float wait = Runtime().aihelp_inited_ ? 0 : kSupportStartSecs;
    Runtime().AihelpInit(true);
    const auto open = [] {
        TitleMessages::HideWaiting();
        Runtime().EnterAiHelpView();
        Growth().Report(FeatureId::kSupport, {{ParamId::kSupportFrom, 0}});
    };
    V::DelayTimeFunc(wait, open, root_);
}

// --- Windows

void TitlePanels::BindAnnouncement() {
    SetShown(announcement_, User().IsWin10Channel());
    for (const auto& [id, row] :
         StaticAnnouncementTbl::SharedStaticAnnouncementTbl()->static_announcement_tbl()) {
        // The first open row that passes the check of date and duration wins. If none does, news_
        // keeps the ids it was declared with.
        if (!row->is_open() || Utils::IsExceedData(row->date().c_str(), row->duration()) != 0) continue;
        // The order is that of the fields in Announcement: both names come before both links.
        news_ = {row->title_id(),   row->content_id(), row->fb_name_id(),    row->dc_name_id(),
                 row->fb_link_id(), row->dc_link_id(), row->share_name_id(), row->share_link_id()};
        break;
    }

    Node* board = V::GetChild<Node>(announcement_, "Image_bg");
    V::AddClickListener(V::GetChild<Widget>(board, "Button_ok"), [this] { SetShown(announcement_, false); });
    // The links copy their ids now, so the loop above has to settle news_ first.
    Link(V::GetChild<Widget>(board, "Image_info/Text_fb_link"), news_.community_link);
    Link(V::GetChild<Widget>(board, "Image_info/Text_dc_link"), news_.chat_link);
    Link(V::GetChild<Widget>(board, "Image_info/Text_share_link"),
         kShareLink);  // on purpose not the address shown
}

void TitlePanels::BindPortCheck() {
    Node* open = V::GetChild<Node>(root_, "Text_isOpen");
    SetShown(open, false);
    for (const int corner : {0, 1}) {
        Widget* area = V::GetChild<Widget>(root_, "Image_" + std::to_string(corner + 1));
        SetShown(area, Channel().IsWin32GooglePlayChannel());
        V::AddTouchListener(area, [=, this] {
            ++port_taps_[corner];
            // The smaller count decides: 6 and 3 taps give 3, which hides the text, while 6 and 4
            // give 4 and show it. The counts never go down, so it then stays.
            SetShown(open, std::min(port_taps_[0], port_taps_[1]) >= kPortTaps);
        });
    }
}
