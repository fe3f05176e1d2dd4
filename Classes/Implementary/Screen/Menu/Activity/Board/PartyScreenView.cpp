/*
 * Runs a stay on a party's board from arrival to departure. RefreshData takes the party, locks the
 * screen and lets Arrive follow once the transition is over. From there callbacks lead through
 * PlayBack, an optional tutorial, Settle and the map's pop-ups to Rest, which hands control to the
 * player. The flag `is_ready_` guards the taps: RefreshData and Leave clear it, and Rest sets it
 * as its last step.
 */
#include "Implementary/Screen/Menu/Activity/Board/PartyScreenView.h"

#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/Board/SingleSubsidiaryMenuView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/ViewAdapterUtils.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr const char* kLock = "PartyScreenView";
constexpr EAudioId kMusic = 4010;
// The parts of the home HUD that show here, in front of the board and the ranking. The party's title takes
// the place of the collecting event's bar.
constexpr int kHudBlocks = HudBlock::kAll & ~(HudBlock::kEnergy | HudBlock::kActivityEnergy |
                                              HudBlock::kMenu | HudBlock::kGifts | HudBlock::kLongCollect);
constexpr int kHudLayer = 15;

}  // namespace

void PartyScreenView::InitView(Node* root) {
    screen_ = Find<Widget>(root, name_);
    board_ = Find(screen_, "Panel_bg");
    // The listeners are bound once, before there is a party. They may use `party_` because
    // WhenReady drops taps until Rest has run for one.
    AddTouchListener(Find<Widget>(board_, "Panel_right/Image_close"), WhenReady([this] { Leave(); }));
    AddTouchListener(Find<Widget>(board_, "Panel_left/Image_help"), WhenReady([this] {
                         if (SingleSubsidiaryMenuView* view = Views().GetSingleSubsidiaryMenuView())
                             view->EnterHelp(*party_, 0);
                     }));
    auto* start = Find<Widget>(board_, "Button_start");
    AddClickListener(start, WhenReady([this, start] { Play(start); }));
}

Callback PartyScreenView::WhenReady(Callback run) {
    // The flag is read at the moment of the call, not when the callback is made, so one listener
    // serves the whole life of the view. It holds a bare `this` and mustn't outlive the view.
    return [this, run = std::move(run)] {
        if (is_ready_) Run(run);
    };
}

void PartyScreenView::AdjustUI() {
    constexpr float kWidest = 1.86f, kSmallest = 0.53f, kCutOut = 60;
    const float scale = ViewAdapterUtils::GetBestScale(editor_root(), kWidest, kSmallest);
    for (const char* name : {"Image_title", "Panel_left", "Panel_right"}) Find(board_, name)->SetScale(scale);
    Find(board_, "Panel_left")->SetX(HasCurLeftFringe() ? kCutOut : 0);
    Find(board_, "Panel_right")->SetX(board_->Size().x - (HasCurRightFringe() ? kCutOut : 0));
    // Centres the title, or moves it left, clear of the HUD's coins.
    constexpr float kBesideCoins = 740;  // from the right edge
    // At scale 1 a board 2000 wide puts the title at min(1000, 1260) = 1000, its centre. At 1334
    // wide it is min(667, 594) = 594, left of the centre.
    Find(board_, "Image_title")
        ->SetX(std::min(board_->Size().x / 2, board_->Size().x - kBesideCoins * scale));
}

// --- Arriving

void PartyScreenView::RefreshData() {
    constexpr float kAfterFade = 0.2f;
    is_ready_ = false;
    // Without a party the panel is hidden and nothing below runs, as all of it uses `party_`.
    party_ = ActivityFlow::IsOnPartyScreen() ? Events().GetProgressActivity(kind_) : nullptr;
    SetShown(screen_, party_ != nullptr);
    if (!party_) return;
    PlayerLists::GetSinglePlayerList()->SynRankStateInfo(party());
    User().SetAniActivityId(party_->GetActivityID());
    Events().HandleFeaturActivityMenuPop(kind_, party_->GetActivityID(), false, 0);
    SetText(Find<Text>(board_, "Image_title/Text_title"), party_->GetActivityName());
    auto* time = Find<Text>(board_, "Panel_left/Image_time/Text_time");
    // The text is set before the check for the end, so the last turn still updates it. The
    // returned value is either the wait until the next turn or the sign to stop.
    RunCountdown(time, [this, time] {
        SetText(time, party_->GetCurLeftTimeStr());
        return party_->IsRunningTimeOut() ? kCountdownOver : party_->GetActivityTimeUpdateDelta();
    });
    Sounds().PlayMusic(kMusic);
    // Draws the board as it was before the last level; PlayBack starts from this picture.
    Draw();
    // Arrive has to unlock with the same key. The lock covers the transition and 0.2 seconds more,
    // so that nothing is tapped before the playback begins.
    CurrentScreen()->LockUi(kLock);
    DelayTimeFunc(
        Screens().transition_secs() + kAfterFade, [this] { Arrive(); }, screen_);
}

void PartyScreenView::Arrive() {
    constexpr float kTutorDelay = 2;
    CurrentScreen()->UnlockUi(kLock);
    // The steps to come, wrapped because the tutorial or the pop-ups may end after the view is
    // gone. Settle may also leave for the map, and then the pop-ups and Rest don't follow.
    const Callback then = WhileAlive(
        this, [this] { Settle([this] { Runtime().HandleMapEnter(WhileAlive(this, [this] { Rest(); })); }); });
    PlayBack([=, this] {
        // Only the adventure asks for the tutorial. If it starts, its end runs `then`; otherwise
        // `then` runs here, so the chain goes on from just one of the two places.
        if (!party_->Is(ActivityType::kAdventureParty) ||
            !Tutors().CheckTutor(TutorId::kAdventureParty,
                                 {.on_end = then, .delay = kTutorDelay, .allow_outside = true}))
            then();
    });
}

// Shows the rewards that are due. When the party's time is over, the ranking with the first prize follows,
// and then the map.
void PartyScreenView::Settle(const Callback& done) {
    // From the ranking the player may go on to a level. Rest runs in case they stay here after all.
    if (ShowWhatPartyOwes(*party_, {WhileAlive(this, done), WhileAlive(this, [this] { Rest(); })})) return;
    if (!party_->IsRunningTimeOut()) return Run(done);
    // Reached only when nothing is owed any more, so the party isn't ended over an unpaid reward.
    EndPaidParty(*party_);
    Leave();
}

void PartyScreenView::Rest() {
    // A party that has stopped running gets neither the HUD nor a board that reacts to taps.
    if (!party_->IsRunning()) return;
    RuntimeManagers::SharedMenuPopManager()->ResetPopState();
    CurrentScreen()->ShowBtnsUI();
    Endless().ResetCurPlayLevelsEndless();
    ShowHud();
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) hud->UnlockUI();
    Draw();
    // Comes last, so that taps count only once the HUD and the board are up to date.
    is_ready_ = true;
}

void PartyScreenView::ShowHud() {
    FrameMenuView* hud = Views().GetExistFrameMenuView();
    if (!hud) return;
    if (const Node* place = WidgetLookup::GetChild<Node>(board_, "Node_energy", false)) {
        // kHudBlocks leaves the parties' energy out, so it is added here, where the layout has a
        // place for it.
        hud->parts().slides.SetOverride(kHudBlocks | HudBlock::kActivityEnergy, kHudLayer, place);
    } else {
        hud->MenuUIHideAction(HudBlock::kActivityEnergy);  // may still show what a lost level has cost
        hud->SetShowOverride(kHudBlocks, kHudLayer);
    }
    hud->IsFlyActionNode() ? hud->RegisHandleShowActionFrame() : hud->MenuUIShowAction(HudBlock::kAll);
}

// --- Going on

void PartyScreenView::Play(Node* button) {
    // No level starts after the time is up. Settle shows what is still owed or, if that is
    // nothing, ends the party and goes to the map.
    if (party_->IsRunningTimeOut()) return Settle({});
    StartPartyLevel({.party = party(), .level = PartyLevelToPlay(*party_), .button = button});
}

void PartyScreenView::Leave() {
    // Makes WhenReady ignore further taps while the map loads.
    is_ready_ = false;
    ActivityManager::ClearCurPlayParty();
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap);
}

bool OpenPartyScreen(const ActivityCall& call) {
    // Other reasons get false, and so does a call made on the party screen itself, which would
    // only load the same screen again.
    const bool leads_there = call.reason == ActivityReason::New || call.reason == ActivityReason::Entry ||
                             call.reason == ActivityReason::Help || call.reason == ActivityReason::Link;
    if (!leads_there || ActivityFlow::IsOnPartyScreen()) return false;
    ActivityFlow::GoToPartyScreen();
    // Runs as soon as the change of screen is requested; there is no menu here whose closing could
    // run it later.
    Run(call.then.finish);
    return true;
}
