/*
 * Lays several grids out along the direction of scrolling and fills them one after another. First
 * each group gets its stretch of the content and the container its full size. Then each group with
 * cells becomes a run of steps, and the seconds returned by RunSteps tell the next group when to
 * start. The last group in the list also enables the cells and sets off `done`. On request, a
 * handler reports the group nearest to the middle whenever the container moves.
 */
#include <algorithm>
#include <cmath>

#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/StagedSteps.h"
#include "Implementary/Screen/View/ViewDelays.h"

namespace {

constexpr float kSecsForGroup = 55 / 60.f;

// Where a group lies, from the beginning of the content. Empty ones take no room.
struct Stretch {
    float start = 0, length = 0;
};

// Three lines of 80 with a spacing of 10 take 240 + 4 * 10 = 280. Spacing's y counts in both
// directions, as it separates lines, be they rows or columns.
float Length(const CellGrid& group, bool across) {
    const auto lines = static_cast<float>(Lines(group));
    const Vec2 cell = group.cell->Size();
    return lines * (across ? cell.x : cell.y) + (lines + 1) * group.spacing.y;
}

Vec2 FirstCell(const CellGrid& group, const Stretch& stretch, Vec2 content, bool across) {
    const Vec2 half = group.cell->Size() / 2;
    const auto margin = static_cast<float>(group.margin);
    if (across) return {stretch.start + half.x + group.spacing.y, content.y - margin - half.y};
    // `start` counts down from the top, but y grows upwards. With a content height of 1000, a
    // start of 300, a cell height of 100 and a spacing of 10, the middle is at 640.
    return {half.x + margin, content.y - stretch.start - half.y - group.spacing.y};
}

// The group whose middle is nearest to the view's; -1 without groups, or if pulled beyond an end.
int Nearest(const ScrollView* view, const std::vector<Stretch>& stretches, bool across) {
    const Vec2 place = view->ContainerPosition(), room = view->ContainerSize() - view->Size();
    // How far the view has scrolled from the beginning. In a vertical view with 600 of room, the
    // container is at y -600 at the top, which gives 0, and at y -450, which gives 150.
    const float seen = across ? -place.x : place.y + room.y;
    if (seen < 0 || seen > (across ? room.x : room.y)) return -1;
    const float middle = seen + (across ? view->Size().x : view->Size().y) / 2;
    int nearest = -1;
    float least = 0;
    for (int group = 0; group < std::ssize(stretches); ++group) {
        const auto& [start, length] = stretches[static_cast<size_t>(group)];
        const float away = std::abs(start + length / 2 - middle);
        // Skips empty groups, and on a tie keeps the earlier one.
        if (length == 0 || (nearest >= 0 && away >= least)) continue;
        nearest = group;
        least = away;
    }
    return nearest;
}

}  // namespace

void StagedFills::InitScrollGroupItemsForSubstep(ScrollView* view, const std::vector<CellGrid>& groups,
                                                 const GroupFill& fill) {
    view->Clear();
    const bool across = view->GetDirection() != ScrollView::Direction::Vertical;

    std::vector<Stretch> stretches;
    // With a lead of 20, a gap of 10 and lengths of 100, 0 and 50, the groups start at 30, 140 and
    // 140, and the content ends at 200.
    float end = fill.lead + fill.gap;
    for (const CellGrid& group : groups) {
        const float length = group.count > 0 ? Length(group, across) : 0;
        stretches.push_back({end, length});
        if (length > 0) end += length + fill.gap;
    }
    view->SetContainerSize(across ? Vec2{end, view->Size().y} : Vec2{view->Size().x, end});
    // Groups that don't fill a horizontal view stand in its middle.
    if (const float rest = view->Size().x - end; across && rest > 0)
        for (Stretch& stretch : stretches) stretch.start += rest / 2;

    // The short delay keeps `done` from running inside the step that calls for it.
    const Callback finish = [=] {
        ViewDelays::DelayTimeFunc(
            0.01f, [done = fill.done] { Run(done); }, view);
    };
    float secs = 0;
    for (int g = 0; g < std::ssize(groups); ++g) {
        const CellGrid& group = groups[static_cast<size_t>(g)];
        const bool last = g + 1 == std::ssize(groups);
        // An empty last group still gets its one step, because that step enables the cells and
        // finishes the fill.
        if (group.count <= 0 && !last) continue;
        Steps steps{.count = std::max(0, group.count), .per_step = group.per_step, .interval = fill.interval};
        steps.start = secs;
        const Vec2 first = FirstCell(group, stretches[static_cast<size_t>(g)], view->ContainerSize(), across);
        steps.make = [=](int index) {
            const Ref<Widget> cell = CopyCell(group.cell);
            const Vec2 place = first + WayToCell(group, index, cell->Size(), across);
            cell->SetPosition(place);
            if (index % group.columns == 0 && group.backdrop) {
                const Vec2 middle = view->Size() / 2;
                AddBackdrop(view, group, index, across ? Vec2{place.x, middle.y} : Vec2{middle.x, place.y});
            }
            fill.fill(g, index, cell);
            AddCell(view, cell);
        };
        if (group.count > 0 && fill.on_group) steps.on_first = [=] { fill.on_group(g); };
        steps.on_last = [=] {
            Node* item = group.count > 0 && fill.locate ? fill.locate(g) : nullptr;
            ScrollMoves::ScrollToItem(view, item, fill.animated, 0, kSecsForGroup,
                                      last ? finish : Callback());
            // ScrollToItem calls `finish` only after an animated scroll to an item, so the other
            // cases call it here.
            if (last && (!item || !fill.animated)) finish();
            if (last) EnableCells(view);
        };
        secs = RunSteps(view, std::move(steps));
    }
    if (groups.empty()) finish();

    // The handler takes its own copy of `stretches`, so it must be set after they have been
    // shifted to the middle.
    if (fill.on_nearest)
        view->on_event = [=, on_nearest = fill.on_nearest](ScrollView*, ScrollView::Event event) {
            if (event != ScrollView::Event::ContainerMoved) return;
            if (const int group = Nearest(view, stretches, across); group >= 0) on_nearest(group);
        };
}
