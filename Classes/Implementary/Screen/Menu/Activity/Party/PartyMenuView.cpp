/*
 * Runs a visit to a party as a loop: the levels are filled, a win is shown, due rewards are
 * served, and the levels are filled again until nothing is due. Enter chooses the first panel;
 * BeginLevels, AfterServing and GoOn then pass control along, with timers between them. The
 * subclasses fill the cells and animate the win, and must come back through AfterServing and GoOn,
 * or the list stays locked. `is_ready_` guards the player's input throughout, and
 * `began_with_levels_` decides where help and rewards lead afterwards.
 */
#include "Implementary/Screen/Menu/Activity/Party/PartyMenuView.h"

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Map/Shared/LevelRules.h"
#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardTips.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/render/Particles.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kPanelOfHelp = 0, kPanelOfLevels = 2;  // the panels' numbers in reports
constexpr float kUntilPanelStands = 0.5f;

}  // namespace

// --- Opening

void PartyMenuView::BindMenu(Node* root, Popup info, EventPanel names, ShareScene scene) {
    names.play = "";
    names.time_out = EventPanel::Stays;
    BindPanel(root, std::move(info), std::move(names));
    BindReward(root, scene);
    Node* row = Find(board(), "Node_levels");
    levels_ = Find<ScrollView>(row, "ScrollView_levels");
    tip_ = Find(row, "Node_reward");
    card_ = Find(board(), "Node_detail");
    // The booster row lies inside the card, so the card has to be found first.
    boosters_ = BoosterRow(Find(card_, "Image_prop"));
    // The tip hangs beside the list and not in its moving container, so it would point at the
    // wrong cell once the list moves.
    levels_->on_event = [this](ScrollView*, ScrollView::Event event) {
        if (event == ScrollView::Event::ContainerMoved) tip_->Hide();
    };
}

Node* PartyMenuView::board(Id id) const { return Find(panel(id), "Node_board"); }

bool PartyMenuView::Enter(const ActivityCall& call) {
    if (!call.activity) return false;
    if (call.reason == ActivityReason::Close) {
        if (KeepsLevels() || !IsPopupShown(kInfo)) return false;
        // The callback is added before the panel is hidden, so that it is in place when the
        // closing runs it.
        Append(call.then.next, kInfo);  // `next` may open the menu again
        HidePopup({}, kInfo);
        return true;
    }
    if (event()) return false;  // the menu is open already, and leads to the same levels and rewards
    // Set only by BeginLevels. A visit that starts with the help or a reward keeps it false until
    // the player gets to the levels.
    began_with_levels_ = false;
    switch (call.reason) {
        case ActivityReason::Entry:
        case ActivityReason::Info:
        case ActivityReason::Link:
            if (!OpenPanel("EnterInfo", call, kInfo)) return false;
            BeginLevels();
            return true;
        case ActivityReason::New:
        case ActivityReason::Help:
            if (!OpenPanel("EnterHelp", call, kHelp)) return false;
            event()->TriggerDayPop();
            ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                      true, kPanelOfHelp);
            ShowHow();
            return true;
        case ActivityReason::Reward:
            // The reward is checked before the panel opens, so a call with nothing due leaves no
            // empty panel behind.
            if (!call.activity->CanGetReward() || !OpenPanel("EnterReward", call, kReward)) return false;
            ServeDueReward();
            return true;
        default:
            return false;
    }
}

void PartyMenuView::BeginLevels() {
    began_with_levels_ = true;
    OnPress(Find<Widget>(board(), "Image_help"), [this] { OpenHelp(); });
    ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(), false,
                                              kPanelOfLevels);
    ShowLevels();
}

void PartyMenuView::ShowLevels() {
    // Until GoOn sets this again, presses on dishes are ignored and the start button stays hidden,
    // so the win can't be interrupted.
    is_ready_ = false;
    level_ = nullptr;
    tip_->Hide();
    HideAll(card_, {"Button_start"});
    ShowInfo();
}

void PartyMenuView::ReturnToLevels() {
    // The event may have ended while another panel was open; then the levels don't come back.
    if (event() && ShowNext("EnterInfo", kInfo)) BeginLevels();
}

void PartyMenuView::TurnFromLevels(Callback open) {
    // ShowCard has marked the party as being played, which must not last while the levels are
    // closed. Coming back fills the cells again, and selecting a level sets the mark anew.
    Boosters().KeepForLevel();
    ActivityManager::ClearCurPlayParty();
    TurnTo(std::move(open), kInfo);
}

bool PartyMenuView::OpenHelp() {
    if (KeepsLevels()) {
        if (!ShowHelp(kHelp)) return false;
        event()->TriggerDayPop();
        ShowHow();
        return true;
    }
    // The help replaces the levels here, so it opens only after their panel has closed. The result
    // is true before that has happened.
    TurnFromLevels([this] {
        if (!ShowNext("EnterHelp", kHelp)) return;
        event()->TriggerDayPop();
        ShowHow();
    });
    return true;
}

// The help's button leads to the levels, also when the help was opened from there.
void PartyMenuView::OnPlay(Id id) {
    TurnTo([this] { ReturnToLevels(); }, id);
}

void PartyMenuView::OnClose(Id id) {
    // Closing the help leads back to the levels if the player has already seen them. If the visit
    // began with the help, closing it ends the visit.
    if (id == kHelp && began_with_levels_) return OnPlay(id);
    PartyRewardView::OnClose(id);
}

// --- The levels

void PartyMenuView::After(float secs, Callback run) const {
    // Every timed step of the levels goes through here, so none of them touches the panel's nodes
    // after it has closed.
    Animations().DelayTimeFunc(panel(kInfo), secs, WhileOpen(std::move(run), kInfo));
}

Node* PartyMenuView::AfterServing() {
    // The player can't scroll away from the cell that is about to be animated; GoOn enables the
    // list again.
    levels_->SetEnabled(false);
    // A waiting win comes before the selected level, as the burst has to be in sight.
    LevelInfo* shown = won_ ? won_ : level_;
    Widget* cell = shown ? CellOf(*shown) : nullptr;
    After(kUntilPanelStands, [this] { won_ ? ShowWin() : GoOn(); });
    return cell;
}

void PartyMenuView::ShowWin() {
    constexpr EAudioId kBurst = 109;
    constexpr float kBurstSecs = 0.5f;
    // Taking the win out of `won_` shows it once, even if AfterServing runs again before the list
    // is refilled from the party's data.
    LevelInfo& won = *std::exchange(won_, nullptr);
    // Comes before AfterWin, so that the refilled cells read the level's state after this change.
    won.TriggerNewGrade();
    auto* burst = Find<Particles>(board(), "Node_levels/Particle_pass");
    // Without a cell only the burst is left out. AfterWin still runs below, because it leads to
    // GoOn.
    if (const Node* cell = CellOf(won)) {
        burst->SetPosition(MiddleOf(cell, burst->Parent()));
        burst->Show();
        burst->Restart();
        Sounds().PlayEffect(kBurst);
    }
    // `won` refers to the level itself and not to a local of this function, so capturing it by
    // reference holds beyond this call.
    After(kBurstSecs, [this, burst, &won] {
        burst->StopEmission();
        AfterWin(won);
    });
}

void PartyMenuView::GoOn() {
    // If something is due, the list stays locked. The end of the rewards fills the levels again,
    // which leads back here.
    if (PayWhatIsDue()) return;
    is_ready_ = true;
    levels_->SetEnabled(true);
    ShowStart();
}

void PartyMenuView::ShowCard(LevelInfo& level) {
    constexpr Color kCalm{253, 107, 36};
    constexpr int kOnlyGrade = 1;
    level_ = &level;
    // The choice is stored at once and not just at the start, so the boosters and rules below are
    // refreshed for the selected level.
    SelectPartyLevel(*event(), level);
    card_->Show();
    const int next = level.next_progress();
    const bool is_hard = level.IsLevelNeedRevive(next);
    // The title and the dish are optional: not every party's card has them.
    if (Text* title = GetChild<Text>(card_, "Text_title", false)) SetText(title, level.GetLevelTitle());
    if (auto* dish = GetChild<ImageView>(card_, "Image_dish", false))
        RefreshImageRes(dish, level.GetChapterInfo()->GetChapterElementRes());
    Node* rules = Find(card_, "Image_info");
    ShowLevelRules(rules, level, kOnlyGrade);
    SetShown(rules, {"Image_hard_bg"}, is_hard);
    Text* goal = Find<Text>(rules, "Text_words");
    SetText(goal, level.GetObjectiveTitleStr(kOnlyGrade));
    goal->SetTextColor(is_hard ? kWhite : kCalm);
    boosters_.Refresh(true);
    ShowStart();
}

void PartyMenuView::Select(LevelInfo& level, bool scroll) {
    // Only the previous cell loses its mark, so `level_` must still hold the old level here;
    // ShowCard replaces it.
    if (level_) SetShown(CellOf(*level_), {"Image_select"}, false);
    Widget* cell = CellOf(level);
    SetShown(cell, {"Image_select"}, true);
    if (scroll) ScrollToItem(levels_, cell, true);
    ShowCard(level);
}

void PartyMenuView::ShowStart() {
    Button* start = Find<Button>(card_, "Button_start");
    // The level is often selected before GoOn has run, and both ShowCard and GoOn call this, so
    // the button appears with whichever comes last.
    start->SetVisible(is_ready_ && level_);
    if (!start->Visible()) return;
    OnClick(start, [this, start] { StartLevel(start); });
    PopIn({start});
}

void PartyMenuView::StartLevel(Button* start) {
    // The party may have run out of time while the menu stood open.
    if (IsTimeOver(kInfo)) return EndInTime();
    // The view may be gone when the player returns from the energy offer, hence the weak pointer.
    const auto back = [view = Weak<PartyMenuView>(this)] {
        if (view) view->ReturnToLevels();
    };
    StartPartyLevel(
        {.party = event(),
         .level = level_,
         .button = start,
         .detour = {.leave = [this](Callback gone) { TurnFromLevels(std::move(gone)); }, .back = back},
         .going = WhileOpen([this] { Run(call().then.finish); }, kInfo),
         .came_back = WhileOpen([this] { boosters_.Refresh(false); }, kInfo)});
}

void PartyMenuView::ShowHearts() const {
    constexpr int kHearts = 3;
    constexpr float kFirst = 0.4f, kBetween = 0.3f, kGrowth = 0.3f;
    ActivityInfo& party = *event();
    Node* box = Find(board(), "Image_heart_add");
    box->SetVisible(party.Is(ActivityType::kHeartParty));
    if (!box->Visible()) return;
    const int left = party.GetLovePrograss();
    // An empty count is refilled and saved right away, while `left` stays 0, so that the hearts
    // below are seen growing back.
    if (left == 0) {
        party.ResetLovePrograss();
        Events().SaveActivities();
    }
    for (int heart = 0; heart < kHearts; ++heart) {
        Node* full = Find(box, "CheckBox_level" + std::to_string(heart + 1) + "/img_selected");
        full->StopAllActions();
        full->SetScale(1);
        // With 2 left, the first two hearts are full and the third is empty. With 0 all are hidden
        // first and then grow after 0.4, 0.7 and 1.0 seconds.
        full->SetVisible(heart < left);
        if (left == 0)
            After(kFirst + kBetween * static_cast<float>(heart), [full] {
                full->Show({0, 0}, 255);
                Animations().ScaleTo(full, 1, 0, kGrowth);
            });
    }
}

void PartyMenuView::EndInTime() {
    // If a reward is due, its end closes the visit, since ServeDueReward finds the party over.
    if (!PayWhatIsDue()) OnClose(kInfo);
}

void PartyMenuView::PointAtGift(const Node* box, int gift, int side, Vec2 offset) {
    PointAtPrize(box, event()->GetRewardInfo(gift), side, offset);
}

void PartyMenuView::PointAtPrize(const Node* box, const RewardInfo* prize, int side, Vec2 offset) {
    if (!OpenTip::Toggle(tip_, box)) return;
    const Vec2 middle = MiddleOf(box, tip_->Parent());
    // The tip gets a place on either side of the box: for a middle of (200, 300) and the default
    // offset, (200, 250) below and (200, 350) above.
    RefreshRewardTips(Goods(prize, Goods::OfLastCity),
                      {.tips = tip_,
                       .bubble = tip_->ChildAs<ImageView>("Image_info"),
                       .item = tip_->ChildAs<ImageView>("Image_template"),
                       .below = middle - offset},
                      middle + offset, side);
}

// --- Rewards

bool PartyMenuView::PayWhatIsDue() {
    if (!event() || !event()->CanGetReward()) return false;
    if (KeepsLevels())
        ServeDueReward();
    else
        TurnFromLevels([this] { ServeDueReward(); });
    // True also while the levels are still closing, so callers must stop and leave the rest to the
    // reward.
    return true;
}

// Several rewards may be due: they are shown one after the other.
void PartyMenuView::ServeDueReward() {
    // When a second reward follows, the panel is already open and is used again.
    if (!IsPopupShown(kReward)) {
        const bool shown = KeepsLevels() && began_with_levels_ ? ShowPopup("EnterReward", {}, kReward)
                                                               : ShowNext("EnterReward", kReward);
        if (!shown) return;
    }
    Serve(kReward, DueReward(*event()), [this] {
        if (!event()) return;
        // Asked anew after each reward: with two due, the first pass ends here and the second one
        // goes on below.
        if (event()->CanGetReward()) return ServeDueReward();
        // A visit that was opened just for the reward ends with it, even if the party is still
        // running.
        const bool goes_on = began_with_levels_ && event()->IsRunning() && !event()->IsTimeOut();
        if (goes_on) AfterReward();
        // Levels that stayed underneath are refilled in place; those that were closed have to be
        // opened again through ReturnToLevels.
        if (KeepsLevels() && began_with_levels_) return goes_on ? BeginLevels() : OnClose(kInfo);
        goes_on ? ReturnToLevels() : EndVisit();
    });
}
