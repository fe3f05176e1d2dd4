/*
 * Opens an event's ranking and settles it at the end. ShowStandings updates the ranking and hands
 * it to the board, which locks the panel during a climb. Once time has run out, closing the panel
 * turns to the result instead of the usual close, and Settle pays the prize and ends the round.
 */
#include "Implementary/Screen/Menu/Activity/RankingView.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/View/Shown.h"

void RankingView::InitView(Node* root) {
    BindPanel(root, {.mask = "Panel_info_rank"});
    board_ = std::make_unique<RankingBoard>(
        panel(kStandings), [this](bool locked) { locked ? Lock(kStandings) : Unlock(kStandings); });
}

bool RankingView::EnterInfoRank(const ActivityCall& call) {
    if (!OpenPanel("EnterInfoRank", call, kStandings)) return false;
    event()->TriggerDayPop();
    OnPress(Find<Widget>(panel(kStandings), "Image_describe"), [this] { EnterHelp(); });
    if (!event()->IsTimeOut()) ShowStandings();  // otherwise OnTimeOver has shown them
    return true;
}

void RankingView::ViewResume() {
    // Showing the board anew during a climb would reset its state halfway through the playback.
    if (IsPopupShown(kStandings) && !event()->IsTimeOut() && !board_->IsRising()) ShowStandings();
}

void RankingView::ShowStandings() {
    const bool is_final = event()->IsRunningTimeOut();
    auto& ranking = static_cast<RankPlayerList&>(*event()->GetRanking());
    SetShown(panel(kStandings), {"Button_start", "Image_describe", "Image_time"}, !is_final);
    if (is_final)
        event()->HandleRankTimeOut(true);
    else
        ranking.SynRankStateInfo(event());
    Standings standings{.ranking = &ranking, .event = event()};
    // Comes before Show, which takes a copy of the standings.
    Mark(standings);
    const bool has_lines = board_->Show(standings);
    if (ranking.IsUserInRanking()) event()->HandleFeatureActivtyProgress();
    if (has_lines) return;
    // A final ranking without lines leaves nothing to settle, so the round ends here.
    if (is_final) event()->EndLife(true);
    Leave(Way::Next, kStandings);
}

void RankingView::OnTimeOver(Id id) {
    if (id == kStandings && event()->IsAlive()) return ShowStandings();
    EventView::OnTimeOver(id);
}

void RankingView::OnClose(Id id) {
    if (id != kStandings || !event()->IsRunningTimeOut()) return EventView::OnClose(id);
    if (event()->IsRankActive()) event()->HandleRankTimeOut(true);  // closed before the clock noticed the end
    TurnTo([this] { ShowResult(); }, id);
}

void RankingView::Settle() {
    // The callback below runs later, so it holds the round itself rather than asking event()
    // again.
    const Ref<ActivityInfo> round(event());
    round->GetRanking()->HandleFeaturSingleActivityRank(round->GetActivityID());
    // Without a prize, null is passed, and the clean-up still hangs on the same callback. EndLife
    // comes last there, after the steps that still need the round's data.
    PayPrize(round->CanGetRankReward() ? round->GetCurRankReward(-1) : nullptr, prize_sources_, [round] {
        round->UpdateChefRankData();
        Events().SynRankChefData(round->GetActivityType(), round);
        round->GetRanking()->ClearLocalPrevenientRankInfo();
        round->EndLife(true);
    });
}
