/*
 * Pays a party's due rewards one after another, then shows its ranking and settles it. Enter picks
 * between the reward panel and the ranking; ServeNext pays one reward and hands GoOn on as what
 * follows, and GoOn looks at the party again to serve another, turn to the ranking or end the
 * visit. A ranking whose time is over leaves through OnClose to Settle, which pays the first place
 * and ends the party. The help and the basket popup stand apart from this path. The free functions
 * at the end let other screens start a visit or end a party that owes nothing.
 */
#include "Implementary/Screen/Menu/Activity/Board/SingleSubsidiaryMenuView.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Board/PartyShare.h"
#include "Implementary/Screen/Menu/Activity/HelpPages.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

using namespace ActivityKinds;

// Panel_process_describe is filled through Image_slot1 to Image_slot8; icons past the eighth
// aren't drawn.
constexpr size_t kBasketCells = 8;

// The dice board takes its final reward from the constant table, other parties from their own
// data. Payment, prize tip and texts should all ask here, so that they name the same reward.
const RewardInfo* FinalReward(const ActivityInfo& party) {
    return party.Is(kDiceParty) ? FindReward(ConstantValue(ConstantId::kDiceBoardFinalReward))
                                : party.GetFinalRewardInfo();
}

// The dice board has one reward of its own, for all its levels.
bool IsDiceRewardDue(const ActivityInfo& party) {
    return party.Is(kDiceParty) && party.IsAlive() && !party.IsAnyRewardGot() &&
           party.IsCanGetSingleFinalReward();
}
// Enter, GoOn and EndPaidParty share this test. If they differed, a party could be ended while its
// menu still had something to pay.
bool IsRewardDue(const ActivityInfo& party) { return party.CanGetReward() || IsDiceRewardDue(party); }

// Whether the player has passed someone since the ranking was last shown.
bool HasClimbed(const ActivityInfo& party) {
    // A player with rewards still to take is left alone, and the ranking isn't posted for him at
    // all.
    if (!party.IsCanShowSubsidiaryRank() || !party.IsGotAllReward()) return false;
    SinglePlayerList& ranking = *PlayerLists::GetSinglePlayerList();
    // The infos are posted before the comparison, so that it looks at the latest standings.
    ranking.PostActivityRankingInfos();
    return ranking.IsUserRankChange(false);
}

// Fills the same PartyServing that DueReward gives for other parties, so ServeNext can treat both
// alike.
PartyServing DiceReward(ActivityInfo& party) {
    // `pay` runs after this function has returned, so it holds the party by Ref and not through
    // the parameter.
    const Ref<ActivityInfo> board(&party);
    return {.goods = Goods(FinalReward(party), Goods::OfLastCity),
            .words = party.GetCurRewardTips(),
            .is_last = true,
            .pay = [board](Callback paid) {
                Economy().PayReward({.goods = Goods(FinalReward(*board), Goods::OfLastCity),
                                     .sources = RewardSource::kDiceParty,
                                     .context = board->GetActivityID(),
                                     .way = Payout::AtOnce,
                                     .exit_delay = 2,
                                     .mark =
                                         [board] {
                                             // Marking is handed to the payment instead of being
                                             // done beside it, so the reward counts as taken where
                                             // it is paid.
                                             board->SetSingleRewardTimes();
                                             board->HandleFeatureActivtyProgress();
                                         },
                                     .done = std::move(paid)});
                return true;
            }};
}

// The steps that a help page explains. `pictures` are indexes into the party's own pictures.
struct Rules {
    KindSet kinds;
    EStringId texts[3];
    EActivityResIndex pictures[3];
};
// ShowSteps takes the first row that fits, so a special kind must stand before a wider one. The
// kPhotoResetParty row differs from the kPhotoParties row in its third text alone.
constexpr Rules kHowToPlay[] = {{kAdventureParty, {30418, 30469, 326007}, {55, 56, 57}},
                                {kDiceParty, {60026, 60027, 60028}, {55, 56, 57}},
                                {kPhotoResetParty, {140005, 140006, 326008}, {17, 20, 18}},
                                {kPhotoParties, {140005, 140006, 140007}, {17, 20, 18}}};
constexpr Rules kHowToRank[] = {{kAdventureParty, {80030, 80031, 326004}, {8, 9, 10}},
                                {kSingleRanks, {80030, 80031, 326004}, {38, 39, 44}}};

// Fills one help page from the first row whose kinds fit the party. If none fits, the page stays
// as it was.
void ShowSteps(Node* page, const ActivityInfo& party, std::span<const Rules> all) {
    for (const Rules& rules : all) {
        if (!party.Is(rules.kinds)) continue;
        for (int step = 0; step < 3; ++step) {
            // Steps count from 0 and nodes from 1: step 0 fills Text_info_1 and Image_icon1, which
            // has no underscore before its number.
            const std::string number = std::to_string(step + 1);
            ViewTexts::SetText(page, "Text_info_" + number, rules.texts[step]);
            ViewImages::RefreshImageResId(Find<ImageView>(page, "Image_icon" + number),
                                          party.static_activity()->get_activity_ui_res(rules.pictures[step]));
        }
        return;
    }
}

}  // namespace

// The bind calls take no id; their order is that of the enum: kStandings 0, kReward 1, kBasket 2,
// kRules 3. Change both together.
void SingleSubsidiaryMenuView::InitView(Node* root) {
    BindPanel(root, {.mask = "Panel_rank", .gives_up = false});
    BindReward(root, ShareScene::Picture);
    BindPopup(root, {.mask = "Panel_process_describe", .gives_up = false});
    BindHelp(root, "Panel_rank_describe");
    // Needs the bound kStandings panel, so it can't move above BindPanel. The callback lets the
    // board lock that panel and free it again.
    board_ = std::make_unique<RankingBoard>(
        panel(kStandings), [this](bool locked) { locked ? Lock(kStandings) : Unlock(kStandings); });
    Bind(panel(kRules), {{"PageView_describe", pages_}});
    // Pages count from 0. EnterHelp later asks Pages() whether the third dot has a page to stand
    // for.
    if (!Channel().IsOppoChannel()) pages_->RemovePage(2);  // only that store wants the third page
}

// --- What the party owes

bool SingleSubsidiaryMenuView::Enter(const ActivityCall& call) {
    ActivityInfo* party = call.activity;
    if (!party) return false;
    // With ActivityReason::Reward this is false, so such a call fails when nothing is due.
    // ShowWhatPartyOwes relies on that to try the ranking next.
    const bool is_asked = call.reason == ActivityReason::Entry || call.reason == ActivityReason::Rank;
    // Rewards go first even when the ranking was asked for; GoOn comes to the ranking after them.
    if (IsRewardDue(*party) && (is_asked || call.reason == ActivityReason::Reward)) {
        if (!OpenPanel("EnterReward", call, kReward)) return false;
        ServeNext();
        return true;
    }
    if (!is_asked || !party->IsCanShowSubsidiaryRank() || !OpenPanel("EnterInfoRank", call, kStandings))
        return false;
    if (!party->IsRunningTimeOut()) ShowStandings();  // otherwise OnTimeOver has shown them
    return true;
}

void SingleSubsidiaryMenuView::ServeNext() {
    PartyServing serving = event()->Is(kDiceParty) ? DiceReward(*event()) : DueReward(*event());
    constexpr EStringId kNowClimb = 326006;
    // With the last reward taken but the ranking still running, the words send the player on to
    // climb. The dice reward always counts as last.
    if (serving.is_last && event()->IsCanShowSubsidiaryRank() && !event()->IsRunningTimeOut())
        serving.words = Texts().str(kNowClimb);
    // Must stay before Serve, which gets `serving` moved into it.
    OfferShare(*event(), serving);
    Serve(kReward, std::move(serving), [this] { GoOn(); });
}

void SingleSubsidiaryMenuView::GoOn() {
    // The Ref keeps the party alive through EndActivity below, and is empty if the event is
    // already gone.
    const Ref<ActivityInfo> party(event());
    // The payment just made may have ended the party, so this is checked before anything else is
    // asked of it.
    if (!party || !party->IsRunning()) return EndVisit();
    if (IsRewardDue(*party)) {
        if (ShowNext("EnterReward", kReward)) ServeNext();
        return;
    }
    const bool is_over = party->IsRunningTimeOut();
    // A running party whose final reward is still open gets no ranking here: the visit ends and
    // the player goes on playing.
    if (party->IsCanShowSubsidiaryRank() && (is_over || party->IsGotFinalReward())) {
        if (ShowNext("EnterInfoRank", kStandings) && !is_over) ShowStandings();
        return;
    }
    // Time is over and there is no ranking to settle, so nothing else would end the party.
    if (is_over) party->EndActivity();
    EndVisit();
}

// --- The ranking

void SingleSubsidiaryMenuView::ShowStandings() {
    // Draws the ranking in one of two states. Read once, so that the whole panel agrees even if
    // the time runs out meanwhile.
    const bool is_final = event()->IsRunningTimeOut();
    SinglePlayerList& ranking = *PlayerLists::GetSinglePlayerList();
    if (is_final)
        event()->HandleRankTimeOut(true);
    else
        ranking.SynRankStateInfo(event());
    SetShown(panel(kStandings), {"Button_start", "Image_describe", "Image_time"}, !is_final);
    // Page 1 is the second one, which explains the ranking.
    OnPress(Find<Widget>(panel(kStandings), "Image_describe"), [this] { EnterHelp(*event(), 1); });

    Node* progress = Find(panel(kStandings), "Image_progress");
    SetText(Find<Text>(progress, "Text_progress"), event()->GetCurProgressStr());
    Find<LoadingBar>(progress, "LoadingBar_progress")->SetPercent(event()->GetProgressRealPercent());
    auto* gift = Find<Widget>(progress, "Image_icon");
    gift->SetVisible(!event()->IsGotFinalReward());
    // The reward is looked up at the press, not when the panel is drawn.
    OnPress(gift,
            [=, this] { TogglePrizeTip(Find(panel(kStandings), "Node_info"), gift, FinalReward(*event())); });

    const RewardInfo* first_prize = event()->GetCurRankReward(0);
    Node* portrait = Find(panel(kStandings), "Image_reward_bg");
    portrait->SetVisible(first_prize && first_prize->static_reward()->is_Reward_Type_Head());
    // Visible() is true here only if first_prize isn't null, so this test also guards the two uses
    // below.
    if (portrait->Visible())
        Heads().RefreshHeadRes(Find<ImageView>(portrait, "Image_reward_icon"),
                               first_prize->static_reward()->object_id());

    constexpr int kPrizes = 1;
    // If the board has nothing to show, a final ranking still has to be settled, so it takes the
    // way of a closed panel; a running one is simply left.
    if (board_->Show({.ranking = &ranking, .event = event(), .prizes = kPrizes})) return;
    is_final ? OnClose(kStandings) : Leave(Way::Next, kStandings);
}

void SingleSubsidiaryMenuView::OnTimeOver(Id id) {
    if (id == kStandings && event()->IsRunningTimeOut()) return ShowStandings();
    EventView::OnTimeOver(id);
}

void SingleSubsidiaryMenuView::OnPlay(Id id) {
    // The start runs once the view has been left, so it holds the party itself and doesn't use
    // `this`.
    const Ref<ActivityInfo> party(event());
    LeaveFor([party] { StartPartyLevel({.party = party.get(), .level = PartyLevelToPlay(*party)}); }, id);
}

void SingleSubsidiaryMenuView::OnClose(Id id) {
    // Only a ranking whose time is over needs settling; every other close is the base class's.
    if (id != kStandings || !event()->IsRunningTimeOut()) return PartyRewardView::OnClose(id);
    if (event()->IsRankActive()) event()->HandleRankTimeOut(true);  // closed before the clock noticed the end
    TurnTo([this] { Settle(); }, id);
}

// Reports the result, pays the first place and ends the party. The order matters: the ranking is
// read before EndActivity.
void SingleSubsidiaryMenuView::Settle() {
    const Ref<ActivityInfo> party(event());
    Ranking& ranking = *party->GetRanking();
    ranking.HandleFeaturSingleActivityRank(party->GetActivityID());
    const auto leave = [this] {
        // Asked before EndVisit, which may change the answer. After EndVisit nothing here touches
        // the view any more.
        const bool on_party_screen = ActivityFlow::IsOnPartyScreen();
        EndVisit(on_party_screen ? Way::Finish : Way::Next);
        if (!on_party_screen) return;
        ActivityManager::ClearCurPlayParty();
        Screens().LoadingAndGoToScreen(EGameScreenID_GameMap);
    };
    // Places count from 0, so reward 0 is the first place's. Other players pass null, yet the same
    // call still carries the party's end and the way out.
    PayPrize(
        ranking.IsUserTop() ? party->GetCurRankReward(0) : nullptr, RewardSource::kPartyRanking,
        [party] { party->EndActivity(); }, leave);
}

// --- How it is played, and what is in the balloon

bool SingleSubsidiaryMenuView::EnterHelp(const ActivityInfo& party, int page) {
    // Works on the given party and not on event(), because the help can open over a view with a
    // party of its own.
    if (!ShowHelp(kRules)) return false;
    // Takes the name along instead of the party, since on_turn keeps this function after EnterHelp
    // has returned.
    const auto show_title = [this, name = party.GetActivityName()] {
        constexpr EStringId kGoodToKnow = 326002;
        SetText(Find<Text>(panel(kRules), "Image_title/Text_title"),
                pages_->CurrentPage() == 2 ? Texts().str(kGoodToKnow) : name);
    };
    ShowSteps(pages_->Page(0), party, kHowToPlay);
    ShowSteps(pages_->Page(1), party, kHowToRank);
    // Without a ranking there is only the first page.
    const bool is_ranked = party.IsCanShowSubsidiaryRank();
    SetShown(panel(kRules), {"Image_left", "Image_right", "Image_dot_1", "Image_dot_2"}, is_ranked);
    SetShown(panel(kRules), {"Image_dot_3"}, is_ranked && pages_->Pages() > 2);
    pages_->SetEnabled(is_ranked);
    HelpPages::Show(panel(kRules), pages_, page, [this] { HidePopup({}, kRules); });
    // Wraps the handler that on_turn holds after HelpPages::Show: the dots are updated first, then
    // the title.
    pages_->on_turn = [=, dots = pages_->on_turn](PageView* pages) { dots(pages), show_title(); };
    // Sets the title for the page the help opens on; later turns set it through on_turn.
    show_title();
    return true;
}

// Splits a reward in three: gems and energy get a total each, the rest goes into the slots.
bool SingleSubsidiaryMenuView::EnterProcessDescribe(const RewardInfo* reward) {
    if (!reward || !ShowPopup("EnterProcessDescribe", {}, kBasket)) return false;
    Goods goods(reward, Goods::OfLastCity);
    int energy = 0;
    std::erase_if(goods.props, [&](const auto& prop) {
        const FunctionPropInfo* info = FindProp(prop.first);
        const bool is_energy = info && info->IsEnergyProp();
        // Energy is summed in minutes: two props of 15 and one of 60 give 2 * 15 + 60 = 90. Those
        // props leave the list, so they don't fill slots too. Props that FindProp doesn't know
        // stay.
        if (is_energy) energy += info->GetEnergyMinutes() * prop.second;
        return is_energy;
    });
    // Zeroed before IconsOf, or the gems would show both as an icon and on their plate.
    const int gems = std::exchange(goods.gems, 0);
    const RewardIcons icons = IconsOf(goods);
    for (size_t cell = 0; cell < kBasketCells; ++cell) {
        // With three icons, Image_slot1 to Image_slot3 are filled and the other five hidden.
        Node* slot = Find(panel(kBasket), "Image_slot" + std::to_string(cell + 1));
        SetShown(slot, cell < icons.size());
        if (cell < icons.size()) FillRewardCell(Find(slot, "Image_icon"), icons[cell]);
    }
    const auto total = [&](const char* name, int amount, const std::string& unit) {
        Node* plate = Find(panel(kBasket), name);
        SetShown(plate, amount > 0);
        SetText(Find<Text>(plate, "Text_num"), std::to_string(amount) + unit);
    };
    total("Panel_gems", gems, "");
    total("Panel_energy", energy, Texts().str(TextId::kMinutesSign));
    OnPress(Find<Widget>(panel(kBasket), "Image_close"), [this] { HidePopup({}, kBasket); });
    return true;
}

bool ShowWhatPartyOwes(ActivityInfo& party, const Continuations& then) {
    const auto open = [&](ActivityReason reason) {
        return ActivityMenus::Open(
            {.reason = reason, .activity = &party, .then = then, .menu = ActivityMenu::kSubsidiary});
    };
    // The ranking is tried only if no reward menu opened. HasClimbed, which posts the ranking, is
    // asked last and not at all once the time is over.
    return open(ActivityReason::Reward) ||
           ((party.IsRunningTimeOut() || HasClimbed(party)) && open(ActivityReason::Rank));
}

void EndPaidParty(ActivityInfo& party) {
    // Doesn't look at the clock: the caller must know that the party's time is over.
    if (!IsRewardDue(party) && !party.IsCanShowSubsidiaryRank()) party.EndActivity();
}

REGISTER_EVENT_MENU(SingleSubsidiaryMenuView, ActivityMenu::kSubsidiary, Enter)
