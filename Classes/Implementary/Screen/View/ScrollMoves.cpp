/*
 * Scrolls a view so that a point of its content comes to the middle, and moves rows to new places
 * with an animation. The scrolling methods meet in one helper, which jumps within the call or
 * waits and then glides. A row's move first goes to the caller's `animate` and carries on only
 * when that calls `go_on`. A near move passes places and tags along the rows between; a far one
 * floats a clone in the view's parent and lands it after the list has scrolled below.
 */
#include "Implementary/Screen/View/ScrollMoves.h"

#include <cstdlib>
#include <vector>

#include "Core/Common.h"
#include "Core/Shortcuts.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ScrollView.h"

namespace {

// `point` runs only when the scroll begins, because the content may change until then.
void Scroll(ScrollView* view, std::function<Vec2()> point, bool animated, float delay, float secs,
            Callback done) {
    if (!animated) {
        view->LayOutNow();
        view->JumpTo(view->PercentFor(point()));
        return;
    }
    // `done` waits on a second delay that starts together with the scroll. With a delay of 0.1 and
    // 0.5 seconds of scrolling, it runs about 0.6 seconds after the call.
    Animations().DelayTimeFunc(view, delay, [=, point = std::move(point), done = std::move(done)] {
        view->StopScrolling();
        view->LayOutNow();
        view->ScrollTo(view->PercentFor(point()), secs);
        if (done) Animations().DelayTimeFunc(view, secs, done);
    });
}

Widget* RowOf(const ScrollView* view, int number) { return dynamic_cast<Widget*>(view->ChildByTag(number)); }

// --- The target is in view: each row between moves by one place, one after the other

void MoveNearby(ScrollView* view, Widget* row, int order, const RowMove& move, const Callback& done) {
    constexpr float kSecs = 0.6f, kStep = 0.1f;
    const int way = move.to > move.from ? 1 : -1;
    // Collects the moving row first, then those up to `to`, and skips numbers without a row.
    // Moving 2 to 5 gives rows 2, 3, 4, 5.
    std::vector<Widget*> rows{row};
    for (int number = move.from; number != move.to;)
        if (Widget* next = RowOf(view, number += way)) rows.push_back(next);

    const Vec2 goal = rows.back()->Position();
    Animations().ScaleToMoveAndBack(row, goal, move.delay, kSecs, 1.1f, [=] { row->SetOrder(order); });
    for (size_t i = 1; i < rows.size(); ++i) {
        // Each row takes the place and tag of the one before it: rows 3, 4, 5 become 2, 3, 4. The
        // last one to arrive starts the scroll, and `done` follows that.
        Callback then = [=, widget = rows[i], tag = rows[i - 1]->Tag(), last = i + 1 == rows.size()] {
            widget->SetTag(tag);
            if (last) ScrollMoves::ScrollToPos(view, goal, true, 0.1f, 0.5f, done);
        };
        Animations().MoveTo2(rows[i], rows[i - 1]->Position(), move.delay + kStep * static_cast<float>(i - 1),
                             kSecs, std::move(then));
    }
    // Must come after the loop, which reads the old tag. Set earlier, row 3 would get the tag 5
    // instead of 2.
    row->SetTag(move.to);
}

// --- The target is out of view: a copy of the row floats above the list, which scrolls below it

Vec2 PlaceAbove(const ScrollView* view, const Node* row) {
    // Goes through world coordinates, because the row lies in the container and the copy in the
    // view's parent. The result holds only until the container moves, so Land asks again.
    return view->Parent()->FromWorld(view->Container()->ToWorld(row->Position()));
}

// The distance from one row to the next, as the list has placed them.
float Pitch(const ScrollView* view, const Widget* row) {
    for (int next : {row->Tag() + 1, row->Tag() - 1})
        if (const Widget* other = RowOf(view, next)) return std::abs(other->Position().y - row->Position().y);
    // A lone row has no neighbour to measure against, so its height stands in, without spacing.
    return row->Size().y;
}

void Land(ScrollView* view, Widget* flying, int to, const Callback& done) {
    Widget* goal = RowOf(view, to);
    Callback landed = [=, goal = Weak<Widget>(goal)] {
        if (goal) goal->Show();
        const Callback then = done;  // a copy, since removing `flying` destroys `done`
        flying->Remove();
        Run(then);
    };
    // Without a row to land on, the copy goes at once and `done` still runs.
    if (!goal) return landed();
    Animations().ScaleToMove(flying, PlaceAbove(view, goal), 0, 0.2f, 1, std::move(landed));
}

void MoveFar(ScrollView* view, Widget* row, const RowMove& move, const Callback& done) {
    const Ref<Node> copy = row->Clone();
    auto* flying = static_cast<Widget*>(copy.get());
    flying->Show();
    flying->SetPosition(PlaceAbove(view, row));
    view->Parent()->AddChild(copy, view->Order());
    row->Hide();
    move.fill(move.from, flying);
    // Worked out from the distance between rows, since the row at `to` may not exist yet. Later
    // rows lie lower: from 2 to 12 with a pitch of 100, y 1500 becomes 500.
    const Vec2 goal = row->Position() - Vec2{0, Pitch(view, row) * static_cast<float>(move.to - move.from)};
    move.animate(flying, [=, list = Weak<ScrollView>(view), copy = Weak<Widget>(flying)] {
        if (!list || !copy) return;
        Animations().ScaleTo(copy.get(), 1.1f, move.delay, 0.2f);
        ScrollMoves::ScrollToPos(list.get(), goal, true, move.delay + 0.2f, 2);
        // No node is handed to this timer, so both weak references are checked again when it ends.
        ViewDelays::DelayTimeFunc(move.delay + 2, [=] {
            if (list && copy) Land(list.get(), copy.get(), move.to, done);
        });
    });
}

}  // namespace

void ScrollMoves::ScrollToItem(ScrollView* view, Node* item, bool animated, float delay, float secs,
                               Callback done) {
    if (!item) return;
    const auto point = [view, item = Weak<Node>(item)] {
        // The content point now in the view's middle: with a height of 400 and the container at y
        // -600, that is 200 + 600 = 800. If the item is gone by the time the scroll begins, this
        // keeps the view where it is.
        const Vec2 now = view->Size() / 2 - view->ContainerPosition();
        if (!item) return now;
        if (view->GetDirection() != ScrollView::Direction::Horizontal) return Vec2{now.x, item->Position().y};
        return view->Container()->FromWorld(item->ToWorld(item->Size() / 2));
    };
    Scroll(view, point, animated, delay, secs, std::move(done));
}

void ScrollMoves::ScrollToPos(ScrollView* view, Vec2 point, bool animated, float delay, float secs,
                              Callback done) {
    Scroll(
        view, [point] { return point; }, animated, delay, secs, std::move(done));
}

void ScrollMoves::ScrollToIndex(ListView* view, int index, bool animated, float delay, float secs,
                                Callback done) {
    ScrollToItem(view, view->Item(index), animated, delay, secs, std::move(done));
}

void ScrollMoves::MoveScrollItem(ScrollView* view, const Widget* row, RowMove move, Callback done) {
    if (!row || move.from == move.to) return;
    Widget* moving = RowOf(view, move.from);
    // Near means at most half of the rows in view. With a view of 600 and rows of 100, six fit, so
    // a move by 3 is near and one by 4 is far.
    const int in_view = static_cast<int>(view->Size().y / row->Size().y);
    const bool near = std::abs(move.to - move.from) <= in_view / 2;
    if (!moving || (near && !RowOf(view, move.to))) return Run(done);
    if (!near) return MoveFar(view, moving, move, done);
    const int order = moving->Order();
    moving->SetOrder(100);  // above the other rows
    move.animate(moving, [=, list = Weak<ScrollView>(view), row = Weak<Widget>(moving)] {
        if (list && row) MoveNearby(list.get(), row.get(), order, move, done);
    });
}
