/*
 * Dresses and fills the board that party menus share. DressPartyBoard takes pictures and the
 * title's colour from the activity's static row; FillPartyHelp calls it first, picks one of three
 * ways to show the objectives, and ends with the list of rewards. PartyGrid only measures the
 * layout's template and scroll view and returns a description of the grid for its caller. Nothing
 * is kept between calls: what was shown lives in the board's nodes.
 */
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

void FitPartyBoard(Node* board, float width) {
    // The scale never exceeds 1: with a width of 1136 a window of 1420 leaves the board as it is,
    // and one of 852 shrinks it to 0.75.
    board->SetScale(std::min(1.f, Stage::Get().VisibleSize().x / width));
}

void DressPartyBoard(Node* board, const ActivityInfo& party) {
    constexpr float kBetweenBlinks = 0.6f;
    constexpr Color kBrown{92, 46, 26, 255};  // as in the layout
    constexpr std::pair<const char*, EActivityResIndex> kPictures[] = {
        {"Image_title", 0}, {"Image_board", 1}, {"Image_close", 2}, {"Image_stuff1", 7}, {"Image_stuff2", 8}};
    for (const auto& [name, picture] : kPictures)
        ViewImages::RefreshImageResId(WidgetLookup::GetChild<ImageView>(board, name, false),
                                      party.static_activity()->get_activity_ui_res(picture));
    Animations().FadeInOut(Find(board, "Image_stuff2"), -1, true, kBetweenBlinks);
    const StaticActivity& row = *party.static_activity();
    // Set in any case: the board may still wear another party's colour.
    if (Text* title = WidgetLookup::GetChild<Text>(board, "Image_title/Text_title", false))
        title->SetOutline(row.font_outline_color().empty() ? kBrown : row.font_outline_color_4b(),
                          title->OutlineWidth());
}

CellGrid PartyGrid(Node* board, int count, int columns) {
    constexpr int kLeast = 9, kPerStep = 3;
    constexpr Vec2 kSpacing{18, 12}, kShelf{0, -70};
    Node* levels = Find(board, "Node_levels");
    auto* cell = Find<Widget>(levels, "Panel_template");
    // There is one gap fewer than there are columns, hence the spacing taken off at the end. Four
    // cells of 150 use 4 * 168 - 18 = 654; in a view 700 wide that leaves a margin of 23 on each
    // side, which centres the columns.
    const float room = Find(levels, "ScrollView_levels")->Size().x,
                used = static_cast<float>(columns) * (cell->Size().x + kSpacing.x) - kSpacing.x;
    return {.cell = cell,
            .count = count,
            .least = kLeast,
            .columns = columns,
            .margin = static_cast<int>((room - used) / 2),
            .spacing = kSpacing,
            .per_step = kPerStep,
            .backdrop = Find<Widget>(levels, "Image_board_template"),
            .backdrop_offset = kShelf};
}

void FillPartyHelp(Node* board, const ActivityInfo& party, const ChapterInfo* chapter) {
    constexpr int kDishes = 5, kGifts = 3;
    DressPartyBoard(board, party);
    const int objectives = party.GetObjectiveSize();
    // One objective with a chapter shows the dishes, two or three objectives show the bar with
    // gifts, and all other cases fall to the third node, among them a single objective without a
    // chapter.
    const bool has_dishes = objectives == 1 && chapter, has_bar = objectives > 1 && objectives <= kGifts;
    SetShown(board, {"Node_party5"}, has_dishes);
    SetShown(board, {"Node_party9"}, has_bar);
    SetShown(board, {"Node_party40"}, !has_dishes && !has_bar);
    ViewTexts::SetText(Find<Text>(board, "Text_info"), party.GetObjectiveTips());
    if (has_dishes) {
        // Levels before `next` are eaten and the one at `next` is served: with 2, the first two
        // are eaten, the third is served and the rest are covered. If it is negative, no level is
        // current and all stay covered.
        const int next = chapter->GetPartyChapterCurLevelIndex(&party);
        for (int index = 0; index < kDishes; ++index) {
            Node* cell = Find(board, "Node_party5/Image_level" + std::to_string(index + 1));
            const LevelInfo* level = chapter->GetLevel(index);
            cell->SetVisible(level != nullptr);
            if (!level) continue;
            const bool is_eaten = next >= 0 && index < next;
            ShowPartyDish(cell, party, *level,
                          is_eaten        ? PartyDish::Eaten
                          : index == next ? PartyDish::Served
                                          : PartyDish::Covered,
                          index == next);
        }
        ShowPartyBox(Find(board, "Node_party5/Image_gift"), party, 0);
    }
    if (has_bar) {
        Find<LoadingBar>(board, "Node_party9/Image_progress/LoadingBar_progress")
            ->SetPercent(party.GetProgressPercent());
        const Node* bar = Find(board, "Node_party9/Image_progress");
        for (int place = 0; place < kGifts; ++place) {
            auto* box = Find<ImageView>(board, "Node_party9/Image_gift" + std::to_string(place + 1));
            // Places are filled from the right. With two objectives they give gifts -1, 0 and 1,
            // so the first box is hidden and the last one holds the final gift.
            const int gift = place - kGifts + objectives;  // the last place is the last gift's
            SetShown(box, gift >= 0);
            if (gift < 0) continue;
            // Gifts are spread evenly by their index, not by the progress they need. The offset of
            // 0.5 counts from the bar's middle: with two objectives the first gift has a share of
            // 0.5 and stands at the middle, the second has 1 and stands at the right end.
            const float share = static_cast<float>(gift + 1) / static_cast<float>(objectives);
            box->SetX(bar->Position().x + bar->Size().x * (share - 0.5f));
            ShowPartyBox(box, party, gift);
        }
    }
    // Adds up the rewards of all objectives and side paths whether they were taken or not, so the
    // help shows what the party pays in total and not what is left.
    Goods all(Goods::OfLastCity);
    for (int gift = 0; gift < objectives; ++gift) all.AddReward(party.GetRewardInfo(gift));
    for (const ChapterInfo* path : party.GetBranchPartySubChapters()) all.AddReward(path->GetRewardInfo());
    ShowRewardCells(Find(board, "Node_rewards"), all);
}
