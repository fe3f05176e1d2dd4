// The cooking contest: a day against four others, which begins when the player likes. The first place has a
// prize. Until the contest is settled no other can begin.
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Portrait.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Moves from the introduction to the ranking and stays there until the contest is settled.
// CookingRivals() holds the contest's state and clock, event() the prize and the activity itself.
class CookingSkillActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    bool Enter(const ActivityCall& call) {
        const bool asks = call.reason == ActivityReason::Entry || call.reason == ActivityReason::Info;
        if (!asks && call.reason != ActivityReason::New) return false;
        // A contest already begun opens at its ranking, but only when the player asks.
        // ActivityReason::New leads to the introduction in any case.
        const Id id = asks && CookingRivals().rank_opened() ? kRanking : kIntroduction;
        if (!OpenPanel(id == kRanking ? "EnterCookingSkill" : "EnterInfo", call, id)) return false;
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  false);
        if (id == kRanking) ShowRanking();
        return true;
    }

    void InitView(Node* root) override {
        // This local hides the method panel(), hence the this-> below. Both panels use the same
        // node names.
        const EventPanel panel{.title = "Node_title/Image_title/Text_title",
                               .time = "Node_corner/Image_time/Text_time",
                               .close = "Node_corner/Image_close"};
        // The order of the three bind calls gives the ids: kIntroduction 0, kRanking 1, kHelp 2.
        BindPanel(root, {.mask = "Panel_info"}, panel);
        BindPanel(root, {.mask = "Panel_info_rank"}, panel);
        BindHelp(root);
        tip_ = Find(this->panel(kRanking), "Node_info");
    }

    void ViewResume() override {
        // Fresh standings after a pause. Once the contest is over, the final ranking stays as
        // OnTimeOver drew it.
        if (IsPopupShown(kRanking) && !CookingRivals().IsOverRanking()) ShowRanking();
    }

private:
    enum : Id { kIntroduction, kRanking, kHelp };
    static constexpr EStringId kPlay = 60000, kOver = 30500;

    // Place 0 is the first. An empty list gives null and counts as not won.
    static bool HasWon() {
        const RankingInfo* first = CookingRivals().GetRankingInfo(0);
        return first && first->is_user;
    }

    // --- The way from the introduction to the ranking, and out of it

    void OnPlay(Id id) override {
        // One button, three meanings: play on while the contest runs, take the prize once it is
        // over, and begin from the introduction.
        if (id == kRanking && !CookingRivals().IsOverRanking()) return EventView::OnPlay(id);
        if (id == kRanking) {  // the winner asks for the prize
            event()->HandleFeatureActivtyRank(-1, CookingRivals().user_cur_ranking(), -1);
            // The contest is over here, so OnClose goes on to Settle.
            return OnClose(id);
        }
        // Begins the contest before the panels change, so that ShowRanking finds it open.
        CookingRivals().OpenRankingSkill();
        TurnTo(
            [this] {
                if (!ShowNext("EnterCookingSkill", kRanking)) return;
                ShowRanking();
                // The rules lie over the ranking the first time; later the describe button opens
                // them.
                ShowHelp(kHelp);
            },
            id);
    }

    void OnClose(Id id) override {
        // Closing an ended contest settles it, whether or not the player won. A running one is
        // just closed.
        if (id == kRanking && CookingRivals().IsOverRanking()) return TurnTo([this] { Settle(); }, id);
        EventView::OnClose(id);
    }

    // Reports the result, then pays. Losers pass a null prize, but the same call carries the
    // function that ends the activity.
    void Settle() {
        CookingRivals().HandleFeaturSingleActivityRank(event()->GetActivityID());
        const RewardInfo* prize = HasWon() ? event()->GetCurRankReward(0) : nullptr;
        // The function may run later, so it takes its own Ref and the result as it stands now,
        // instead of asking the list again.
        PayPrize(prize, RewardSource::kCookingSkill, [event = Ref(event()), has_won = HasWon()] {
            if (has_won) event->SetSingleRewardTimes();
            CookingRivals().SetIsShowOverRank(true);
            event->EndActivity();
        });
    }

    // --- The contest's own clock, once it has begun

    bool IsTimeOver(Id id) const override {
        // These overrides split the time by panel: the ranking follows the contest's day, the
        // introduction the activity's own time.
        return id == kRanking ? CookingRivals().IsOverRanking() : EventView::IsTimeOver(id);
    }
    std::string TimeLeft(Id id) const override {
        return id == kRanking ? CookingRivals().GetCurLeftTimeStr() : EventView::TimeLeft(id);
    }
    float SecondsToNextTime(Id id) const override {
        return id == kRanking ? CookingRivals().GetActivityTimeUpdateDelta()
                              : EventView::SecondsToNextTime(id);
    }
    void OnTimeOver(Id id) override {
        if (id != kRanking) return EventView::OnTimeOver(id);
        // The clock's text is replaced first, then the end is handled, and the redraw at last
        // turns the button into the winner's.
        SetTexts(panel(id), {{"Node_corner/Image_time/Text_time", kOver}});
        event()->HandleRankTimeOut(true);
        ShowRanking();
    }

    // --- The five players

    void ShowRanking() {
        constexpr int kPlaces = 5;
        // Brings the player's place up to date before the lines are read.
        CookingRivals().CheckUserRanking();
        for (int place = 0; place < kPlaces; ++place) {
            const RankingInfo* line = CookingRivals().GetRankingInfo(place);
            // Places count from 0 and rows from 1. A place without a player hides its row.
            auto* row = Find<ImageView>(panel(kRanking), "Image_rank_" + std::to_string(place + 1));
            row->SetVisible(line != nullptr);
            if (line) ShowPlace(row, *line);
        }
        auto* prize = Find<Widget>(panel(kRanking), "Image_rank_1/Image_gift");
        AddTouchListenerNormal(
            prize, [=, this] { TogglePrizeTip(tip_, prize, event()->GetCurRankReward(0)); }, false);
        OnPress(Find<Widget>(panel(kRanking), "Image_describe"), [this] { ShowHelp(kHelp); });
        const bool is_over = CookingRivals().IsOverRanking();
        SetTexts(panel(kRanking), {{"Button_start/Text_words", is_over ? TextId::kCollectGift : kPlay}});
        // After the end only the winner has a button, to collect the gift. Before it, the button
        // shows as long as there are levels left to play.
        SetShown(Find(panel(kRanking), "Button_start"), is_over ? HasWon() : event()->HasLevelsAhead());
        tip_->Hide();
    }

    void ShowPlace(ImageView* row, const RankingInfo& line) {
        constexpr int kStove = 134023, kOwnStove = 20549;
        // The first row keeps its own picture; from rank 2 on, the player's row gets a different
        // one from the others.
        if (line.rank > 1) RefreshImageResId(row, line.is_user ? kOwnStove : kStove);
        ShowStanding(row, line);
        if (line.rank == 1) Find<Text>(row, "Text_name")->SetTextColor({92, 46, 26, 255});  // dark on white
    }

    Node* tip_ = nullptr;
};

REGISTER_EVENT_MENU(CookingSkillActivityMenuView, 246, Enter)
