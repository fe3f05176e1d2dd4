/*
 * Shows a ranking in a recycled list and plays back the player's climb. Show updates the ranking,
 * chooses the row to open at and has the rows filled by Fill. After a climb, rise_ goes from
 * Before (earlier ranking, score counting up) to Moving (current ranking, marks hidden) and back
 * to None in EndClimb, which fills the rows again. Fill, FillMarks and KeepInSight depend on
 * rise_, so it has to change before rows are refilled. The lock is taken in Show and released in
 * EndClimb.
 */
#include "Implementary/Screen/Menu/Activity/RankingBoard.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/Menu/Activity/CountUp.h"
#include "Implementary/Screen/Menu/Activity/Portrait.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/RecycledLists.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr float kGap = 3, kStickOut = 6, kFadeSecs = 0.2f;
// Parts of a line that are hidden while the player's line moves: until it arrives, they would be wrong.
constexpr const char* kMarks[] = {"Image_top", "Image_rank_icon", "Image_state", "Image_gift", "Text_rank"};

// Sets full opacity as well, since HideMarks may have faded the mark out.
void Reveal(Node* mark, bool fades_in) {
    if (!mark) return;
    mark->Show();
    mark->SetOpacity(255);
    if (fades_in) Animations().FadeInNode(mark, true, kFadeSecs);
}

}  // namespace

RankingBoard::RankingBoard(Node* panel, std::function<void(bool)> lock) : lock_(std::move(lock)) {
    WidgetLookup::Bind(panel, {{"ScrollView_rank", list_},
                               {"Image_rank_template", line_},
                               {"Image_rank_user", own_},
                               {"Node_info", tip_}});
}

bool RankingBoard::Show(Standings standings) {
    standings_ = std::move(standings);
    rise_ = Rise::None;
    own_->Hide();
    tip_->Hide();
    Ranking& ranking = *standings_.ranking;
    ranking.CheckUserRanking();
    own_standing_ = ranking.GetRankingUserInfoIndex();
    int from = own_standing_;
    if (ranking.IsUserRankChange(true)) {
        ranking.RefreshPrevenientRankInfo();
        from = ranking.GetPrevenientRankingUserInfoIndex();
    }
    ranking.UpdateUserCurRankingDisplay();
    // Standings count from the top, so a smaller index is better: from 7 to 3 is a climb and gets
    // played. Otherwise the stored standing is refreshed at once; after a climb, EndClimb does it,
    // when the playback is over.
    if (from > own_standing_)
        rise_ = Rise::Before;
    else
        ranking.RefreshPrevenientUserRankInfo();

    // The list opens at `from`, so that a climb starts in sight. The indent centres the lines: a
    // list 600 wide with lines of 560 gives 20.
    RowList rows{.count = ranking.GetRankingInfosSize(),
                 .fill = [this](int standing, Widget* row) { Fill(standing, row); },
                 .gap = kGap,
                 .indent = (list_->Size().x - line_->Size().x) / 2,
                 .focus = from};
    // The bubble belongs to a box in a row and would be left hanging when that row scrolls away.
    rows.moved = [this] { tip_->Hide(); };
    rows.on_seen = [this](int standing, Widget* row, bool whole) { KeepInSight(standing, row, whole); };
    rows.tolerance = {0, kStickOut};
    // Locked before the list is built, as the climb starts only when the list reports that it's
    // ready.
    if (IsRising()) {
        lock_(true);
        rows.ready = [this, from] { Climb(from, own_standing_); };
    }
    // KeepInSight only shows, hides and places the copy, so its content has to be set here.
    Fill(own_standing_, own_);
    RecycledLists::InitScrollDynamicItemsList(list_, line_, rows);
    return rows.count > 0;
}

// --- The lines

void RankingBoard::Fill(int standing, Widget* row, bool fades_in) {
    // Until the score has counted up, lines come from the earlier ranking, afterwards from the
    // current one.
    const RankingInfo* line = standings_.ranking->GetChefRankingInfo(standing, rise_ == Rise::Before);
    if (!line || !row) return;
    ShowStanding(row, *line);
    // Rows are recycled, so the picture is set in both cases; otherwise the player's look could
    // stay on someone else's line.
    if (row != own_)
        ViewImages::RefreshImageResFromImg(dynamic_cast<ImageView*>(row), line->is_user ? own_ : line_);
    FillMarks(static_cast<int>(line->rank), row, fades_in);
    if (rise_ == Rise::Moving && line->is_user) row->Hide();  // a copy of the line moves instead
    // The copy passes -1 instead of a standing, which RankingView::Settle also uses for the
    // player's own prize.
    const int shown = row == own_ ? -1 : standing;
    // Set on each fill, because a recycled row may now stand for another place with another prize.
    if (Widget* box = row->ChildAs<Widget>("Image_gift"))
        ClickListeners::AddTouchListenerNormal(
            box, [this, shown, box] { TogglePrizeTip(tip_, box, standings_.event->GetCurRankReward(shown)); },
            false);
    if (Widget* crest = row->ChildAs<Widget>("Image_rank_icon"))
        ClickListeners::AddTouchListenerNormal(
            crest, [this] { Run(standings_.on_crest); }, false);
}

void RankingBoard::FillMarks(int place, Widget* row, bool fades_in) {
    constexpr int kFirstMedal = 20196, kUp = 20199, kStay = 20495, kDown = 20200;
    constexpr int kMedals = 3;
    // Hides everything first, so that marks of the row's former place don't remain; only those
    // that apply are shown again.
    for (const char* name : kMarks)
        if (Node* mark = row->Child(name)) mark->Hide();
    if (rise_ == Rise::Moving) return;
    const auto show = [&](const char* name, const StaticRes* picture) {
        ImageView* mark = row->ChildAs<ImageView>(name);
        if (!mark || !picture) return;
        ViewImages::RefreshImageRes(mark, picture);
        Reveal(mark, fades_in);
    };
    Reveal(row->Child("Text_rank"), fades_in);
    show("Image_rank_icon", FindRes(standings_.crest));
    // Places start at 1, and the medal pictures follow each other: place 1 takes 20196, place 3
    // takes 20198.
    if (place <= kMedals) show("Image_top", FindRes(kFirstMedal + place - 1));
    if (place <= standings_.prizes)
        show("Image_gift", RankingInfo::GetRankingGiftIcon(RankingInfo::GiftIconOf(place)));
    // Without down_from there are no zones to mark. With up_to 5 and down_from 16, places 1 to 5
    // rise, 6 to 15 stay and the rest fall.
    if (standings_.down_from == 0) return;
    // The highest league has no mark for a rise, and the lowest none for a fall.
    if (place <= standings_.up_to)
        show("Image_state", standings_.can_rise ? FindRes(kUp) : nullptr);
    else if (place < standings_.down_from)
        show("Image_state", FindRes(kStay));
    else
        show("Image_state", standings_.can_fall ? FindRes(kDown) : nullptr);
}

// --- The player's own line

void RankingBoard::KeepInSight(int standing, Widget* row, bool whole) {
    // During a climb the copy stays hidden, as the moving line shows the player's place.
    if (IsRising() || standing != own_standing_) return;
    // Either the row or its copy is visible, never both.
    row->SetVisible(whole);
    own_->SetVisible(!whole);
    if (whole) return;
    // The half of the list in which the row's middle lies decides the edge. With the list's bottom
    // at 100, a height of 600 and a copy 80 high, the copy goes to 100 + 40 - 6 = 134 or to 700 -
    // 40 + 6 = 666.
    const float middle = list_->FromWorld(row->AnchorToWorld()).y, half = own_->Size().y / 2;
    const float bottom = list_->Position().y - list_->Anchor().y * list_->Size().y;
    own_->SetY(middle < list_->Size().y / 2 ? bottom + half - kStickOut
                                            : bottom + list_->Size().y - half + kStickOut);
}

// --- The line's rise

void RankingBoard::Climb(int from, int to) {
    RowMove move{.from = from, .to = to, .delay = 0.5f};
    move.fill = [this](int standing, Widget* row) { Fill(standing, row); };
    // The line waits at its old place until CountScore calls go_on, so that call must not get
    // lost.
    move.animate = [this](Widget* row, const Callback& go_on) { CountScore(row, go_on); };
    ScrollMoves::MoveScrollItem(list_, line_, move, [this] { EndClimb(); });
}

void RankingBoard::CountScore(Widget* row, const Callback& go_on) {
    constexpr float kBefore = 0.5f;
    // Only the gain matters for the pace: from 1200 to 1500, the step is chosen for 300.
    const int before = static_cast<int>(standings_.ranking->GetPrevenientUserRankingInfos().score);
    const int now = static_cast<int>(standings_.ranking->GetRankingUserInfo()->score);
    Text* score = row->ChildAs<Text>("Text_score");
    Animations().DelayTimeFunc(row, kBefore, [=, this] {
        CountUp(score, now, CountUpStep(now - before), [=, this] {
            // Set before the move goes on, so that rows filled on the way use the current ranking
            // and get no marks. Rows already on screen need HideMarks for that.
            rise_ = Rise::Moving;
            for (const Ref<Widget>& each : Rows()) HideMarks(each);
            HideMarks(row);
            Run(go_on);
        });
    });
}

void RankingBoard::HideMarks(Node* row) const {
    for (const char* name : kMarks)
        if (Node* mark = row->Child(name); mark && mark->Visible())
            Animations().FadeOutNode(mark, kFadeSecs, {}, true, 0, true);
}

void RankingBoard::EndClimb() {
    // Has to come before the fills below, or they would leave the marks out and hide the player's
    // line again.
    rise_ = Rise::None;
    lock_(false);
    for (const Ref<Widget>& row : Rows()) {
        row->Show();  // MoveScrollItem leaves the row at the old place hidden if the new one is far
        Fill(row->Tag(), row, true);
    }
    // The copy was last filled from the earlier ranking.
    Fill(own_standing_, own_);
    // The climb has been seen, so the stored standing catches up and the next Show doesn't play it
    // again.
    standings_.ranking->RefreshPrevenientUserRankInfo();
}

// Returns Refs in a list of its own, so callers don't loop over the children while working on
// them.
std::vector<Ref<Widget>> RankingBoard::Rows() const {
    std::vector<Ref<Widget>> rows;
    for (const Ref<Node>& child : list_->Children())
        if (auto* row = dynamic_cast<Widget*>(child.get())) rows.emplace_back(row);
    return rows;
}
