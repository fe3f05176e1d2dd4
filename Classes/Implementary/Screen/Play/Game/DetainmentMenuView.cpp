/*
 * Asks players who want to leave a level whether they accept what they lose: energy, event
 * progress, a party's progress or collected goods. The activity system picks the question by its
 * reason, and each question goes through Ask, which shows the panel and hands the two
 * continuations to `question_`. A question about progress may turn into a second one about goods
 * on the same panel before the player can leave. Just one question can be open at a time, and each
 * entry returns false if it wasn't asked.
 */
#include "Implementary/Screen/Play/Game/DetainmentMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/Play/Party/WayToGift.h"
#include "Implementary/Screen/Play/Result/CollectingEvents.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Armature.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

REGISTER_VIEW(DetainmentMenuView)

REGISTER_ACTIVITY_MENU(DetainmentMenuView, ActivityMenu::kDetainment, [](const ActivityCall& call) {
    DetainmentMenuView* view = Views().GetDetainmentMenuView();
    if (!view) return false;
    const Continuations& then = call.then;
    switch (call.reason) {
        // In every case `then.next` is passed as `stay` and `then.finish` as `leave`. The result
        // tells whether a question was really asked.
        case ActivityReason::QuitLosesProgress:
            return view->EnterProgressLost(call.activities, then.next, then.finish);
        case ActivityReason::QuitLosesGoods:
            return view->EnterCollectionLost(then.next, then.finish);
        case ActivityReason::QuitLosesParty:
            return view->EnterPartyFailed(then.next, then.finish);
        default:
            return view->EnterEnergyLost(then.next, then.finish);
    }
})

namespace {

using namespace ActivityType;

constexpr EStringId kLosesGoods = 30661, kLosesProgress = 30662;

void GiveUpLevels() { EventRules::Of(kLevels).GiveUp(); }

void ShowWayOfTruck(Node* track, const ActivityInfo& party) {
    // The stretch runs from the objective before the current stage to that of the stage itself,
    // with the truck at the party's progress. The index is held at 0 or above, so a negative one
    // counts as the first stage.
    const StaticActivity& row = *party.static_activity();
    const int stage = std::max(row.objective_pre_index(party.progress()), 0);
    ShowWayToGift(track,
                  {.from = row.objective(stage - 1), .to = row.objective(stage), .at = party.progress()});
}

}  // namespace

void DetainmentMenuView::InitView(Node* root) {
    // The order gives the ids, as in `panel(kLoss)` below, so it must agree with `Id`. On both
    // panels the back key presses the button to continue, not the one to leave.
    for (const char* name : {"Panel_energy_lost", "Panel_game_lost"})
        BindPopup(root, {.mask = name, .back_keys = {"Button_continue"}, .counts = false, .gives_up = false});
    Bind(panel(kLoss), {{"bg_inner_frame", list_frame_},
                        {"bg_inner_frame/PageView_scrollview", pages_},
                        {"bg_inner_frame_copy", party_frame_},
                        {"Text_info", message_}});
}

void DetainmentMenuView::RefreshData() {
    PopupView::RefreshData();
    // A question left from before would make Ask refuse every new one, since it checks IsAsked
    // first.
    question_.Drop();
}

void DetainmentMenuView::Withdraw(Id id) {
    question_.Drop();
    HidePopup({}, id);
}

bool DetainmentMenuView::Ask(Id id, const std::string& operation, Callback stay, Callback leave,
                             Callback give_up, bool asks_twice) {
    // The order matters: while a question is open, ShowPopup isn't even tried, so the open panel
    // remains untouched. On false the new callbacks are dropped, and callers must not fill the
    // panel.
    if (question_.IsAsked() || !ShowPopup(operation, {}, id)) return false;
    CurrentScreen()->UnlockUi("DetainmentMenuView::" + operation);
    // Remembers that a second question is due, which needs both the caller's wish and goods that
    // would be lost.
    goods_unasked_ = asks_twice && !GoodsAtStake().empty();
    const auto on_leave = [this, give_up = std::move(give_up)] {
        // With goods at stake, the first press on leaving clears the flag and turns to the goods,
        // and nothing is given up yet. The second press finds false and goes on. Without goods the
        // first press already does.
        if (std::exchange(goods_unasked_, false)) return TurnToGoods();
        // The loss is booked before `question_` leaves, so that whatever follows finds it done.
        Run(give_up);
        question_.Leave();
    };
    question_.Ask(
        panel(id), [this, id](Callback then) { HidePopup(std::move(then), id); },
        {std::move(stay), std::move(leave)}, on_leave);
    return true;
}

bool DetainmentMenuView::EnterEnergyLost(Callback stay, Callback leave) {
    constexpr int kOpens = 900, kAtStake = 901, kPartyEnergyLost = 20088, kPartyClose = 20618;
    // A caller with its own `leave` gets the level events given up first. Without one,
    // EnergyLostBack is the way out and nothing is given up here.
    const Callback give_up = leave ? GiveUpLevels : Callback();
    if (!Ask(kEnergy, "EnterEnergyLost", std::move(stay), leave ? leave : EnergyLostBack, give_up))
        return false;

    Widget* board = panel(kEnergy);
    auto* close = Find<ImageView>(board, "Image_close");
    const bool of_party = ActivityManager::IsCurPlayActivityEnergyParty();
    SetShown(board, {"Image_activity_bg"}, of_party);
    if (of_party) RefreshImageResId(close, kPartyClose);
    Animations().UICloseBtnEaseIn(close);

    // Leaving a hard level costs no energy, only what was earned in it so far.
    const bool costs = of_party || Runtime().CanConsumeEnergy();
    SetShown(board, {"Image_coins"}, !costs);
    auto* energy = Find<Armature>(board, "ani_energy");
    energy->SetVisible(costs);
    // True although no energy is shown: the question has been asked, and only the animation is
    // left out.
    if (!costs) return true;
    AnimationTools& tools = *AnimationTools::SharedAnimationTools();
    tools.PlayAnimation(energy, of_party ? kPartyEnergyLost : kOpens);
    // The opening animation 900 gives way to 901 after a quarter of a second. A party has a single
    // animation and needs no change.
    if (!of_party)
        DelayTimeFunc(
            0.25f, [&tools, energy] { tools.PlayAnimation(energy, kAtStake); }, energy);
    return true;
}

// The way out of EnterEnergyLost when the caller gave none: spends the energy of this play, then
// leaves, naming the level that was entered.
void DetainmentMenuView::EnergyLostBack() {
    LevelFlow::SpendPlayEnergy();
    LevelFlow::LeaveFor(EScreenAppointStateType_PausedQuit, Runtime().enter_level_id_);
}

bool DetainmentMenuView::CheckHeartProgress() {
    const ActivityInfo* party = ActivityManager::GetCurPlayParty(kHeartParty);
    // Null unless a party of this type is being played, which gives false.
    return party && party->CheckHasLoveChangance();
}

bool DetainmentMenuView::EnterCollectionLost(Callback stay, Callback leave) {
    // Goods are checked first, so the panel doesn't open for an empty list. Ask gets no second
    // question here, as this one is about the goods already.
    if (GoodsAtStake().empty() || !Ask(kLoss, "EnterCollectionLost", std::move(stay), std::move(leave)))
        return false;
    FillGoods();
    ShowList(kGoodsPage);
    SetText(message_, kLosesGoods);
    return true;
}

bool DetainmentMenuView::EnterProgressLost(const std::vector<ActivityInfo*>& events, Callback stay,
                                           Callback leave) {
    constexpr int kMostNames = 3;
    if (events.empty() ||
        !Ask(kLoss, "EnterProgressLost", std::move(stay), std::move(leave), LevelFlow::GiveUpStreaks, true))
        return false;
    std::vector<Item> items;
    std::string names;
    int named = 0;
    for (const ActivityInfo* event : events) {
        items.push_back({event->static_activity()->icon_id(), event->Standing().Text()});
        // Events without a name are skipped before `named` is counted. Of five events with the
        // second nameless, the text names the first, third and fourth, while the list shows the
        // icons of all five.
        if (event->static_activity()->activity_string_id() != 0 && ++named <= kMostNames)
            names += (names.empty() ? "" : ", ") + event->GetActivityName();
    }
    FillPage(kProgressPage, items);
    ShowList(kProgressPage);
    TellLossOf(names);
    return true;
}

bool DetainmentMenuView::EnterPartyFailed(Callback stay, Callback leave) {
    // The callback below holds a Ref, which keeps the party alive while the question is open, not
    // just the bare pointer.
    ActivityInfo* party = ActivityManager::GetCurPlayParty();
    // The loss counts even if the party ends during the question: the party's menu shows it.
    if (!party || !Ask(
                      kLoss, "EnterPartyFailed", std::move(stay), std::move(leave),
                      [party = Ref(party)] { party->GiveUpProgress(); }, true))
        return false;
    list_frame_->Hide();
    // Scale and opacity are given in full because TurnToGoods shrinks this frame to 0; a plain
    // Show would bring it back too small to see.
    party_frame_->Show({1, 1}, 255);
    TellLossOf(party->GetActivityName());

    auto* picture = Find<ImageView>(party_frame_, "Image_icon");
    Node* track = Find(party_frame_, "Image_dining_car_failed_icon");
    track->SetVisible(party->Is(kDiningCarParty));
    picture->SetVisible(!track->Visible());
    // Either the track or the picture shows: the dining car party draws its way to the next
    // objective, the others take a picture from their event rules.
    if (track->Visible())
        ShowWayOfTruck(track, *party);
    else
        RefreshImageResId(picture, EventRules::Of(party->GetActivityType()).StakePicture(*party), true);
    return true;
}

void DetainmentMenuView::TellLossOf(const std::string& names) {
    SetText(message_, Texts().sign_str(kLosesProgress, names));
}

void DetainmentMenuView::ShowList(EPage page) {
    party_frame_->Hide();
    list_frame_->Show();
    // Jumps without scrolling, as the frame has just come up. TurnToGoods scrolls instead when the
    // list is already in view.
    pages_->JumpToPage(page);
}

void DetainmentMenuView::TurnToGoods() {
    FillGoods();
    // After a question about progress the list is in view and just scrolls on to the goods. After
    // one about a party, the two frames have to change places.
    if (list_frame_->Visible()) {
        pages_->ScrollToPage(kGoodsPage, 0.6f);
    } else {
        party_frame_->Run(ScaleTo(0, 0.2f));
        list_frame_->SetScale(0);
        // The list waits 0.2 seconds, until the party frame has shrunk, and grows in its place.
        // ShowList hides the old frame in between and shows the new one while its scale is still
        // 0.
        list_frame_->Run(Sequence({Wait(0.2f), Call([this] { ShowList(kGoodsPage); }), ScaleTo(1, 0.2f)}));
    }
    // The words change at scale 0, where nobody sees it. AskAgain comes last, after 0.4 seconds,
    // so the second question is put when its text stands in full.
    message_->Run(Sequence({ScaleTo(0, 0.2f), Call([this] { SetText(message_, kLosesGoods); }),
                            ScaleTo(1, 0.2f), Call([this] { question_.AskAgain(); })}));
}

void DetainmentMenuView::FillGoods() {
    std::vector<Item> items;
    for (const auto& [icon, count] : GoodsAtStake()) items.push_back({icon, std::to_string(count)});
    FillPage(kGoodsPage, items);
}

// Up to three items stand in the middle; more can be scrolled.
void DetainmentMenuView::FillPage(EPage page, const std::vector<Item>& items) {
    const Node* pattern = Find(list_frame_, "Panel_template");
    // Relies on the layout: the first child of each page must be the scroll view, for the cast
    // doesn't check it.
    auto* strip = static_cast<ScrollView*>(pages_->Page(page)->Children().front().get());
    const float width = pattern->Size().x * static_cast<float>(items.size());
    strip->RemoveAllChildren();
    strip->SetContainerSize({width, pattern->Size().y});
    strip->SetTouchOn(width > strip->Size().x);
    // In a strip 300 wide with items of 100, two items leave 100 free and stand at 50 and 150.
    // Four need 400, so the start is held at 0 and touches are on for scrolling. In the loop,
    // exchange hands out the current x and moves it on by one item.
    float x = std::max(0.f, (strip->Size().x - width) / 2);
    for (const Item& item : items) {
        const Ref<Node> copy = pattern->Clone();
        copy->Show();
        copy->SetPosition(std::exchange(x, x + pattern->Size().x), 0);
        strip->AddChild(copy, 0, "Panel_item");
        RefreshImageResId(Find<ImageView>(copy, "Image_icon"), item.icon);
        SetText(Find<Text>(copy, "Text_num"), item.text);
    }
}
