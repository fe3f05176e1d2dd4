// The standings of a ranking, which opens at the player's own line and keeps it in sight: while it is
// scrolled away, a copy lies at the list's edge. When the player has climbed since the last look, that is
// played back: the line counts up to its score and moves to its new place.
//
//     board_ = std::make_unique<RankingBoard>(panel());
//     board_->Show({.ranking = event()->GetRanking(), .event = event()});
//
// The panel holds "ScrollView_rank", the line "Image_rank_template", its copy "Image_rank_user", and
// "Node_info", the bubble that says what is in a box. What a line lacks is left out.
#pragma once

#include <functional>
#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "engine/base/Object.h"

class ActivityInfo;
class ImageView;
class Node;
class Ranking;
class ScrollView;
class Widget;

struct Standings {
    Ranking* ranking = nullptr;
    ActivityInfo* event = nullptr;
    int prizes = 1000;  // how many places win a prize
    // --- Only for leagues
    int crest = 0;  // picture of the players' league
    Callback on_crest = {};
    int up_to = 0, down_from = 0;           // the last place that rises, the first that falls; 0: none
    bool can_rise = true, can_fall = true;  // whether there's a higher or a lower league
};

class RankingBoard {
public:
    // `lock` keeps the player on the board while the line rises.
    RankingBoard(Node* panel, std::function<void(bool locked)> lock);

    // Computes the standings first. False: nobody takes part.
    bool Show(Standings standings);

    bool IsRising() const { return rise_ != Rise::None; }

private:
    enum class Rise { None, Before, Moving };

    void Fill(int standing, Widget* row, bool fades_in = false);
    void FillMarks(int place, Widget* row, bool fades_in);
    void KeepInSight(int standing, Widget* row, bool whole);
    void Climb(int from, int to);
    void CountScore(Widget* row, const Callback& go_on);
    void HideMarks(Node* row) const;
    void EndClimb();
    std::vector<Ref<Widget>> Rows() const;

    std::function<void(bool)> lock_;
    ScrollView* list_ = nullptr;
    ImageView *line_ = nullptr, *own_ = nullptr;
    Node* tip_ = nullptr;
    Standings standings_;
    int own_standing_ = -1;
    Rise rise_ = Rise::None;
};
