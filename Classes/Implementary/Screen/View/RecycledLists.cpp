/*
 * Gives the rows in view a widget and hands widgets of rows that left to rows that come. The
 * public functions describe their list as a Kind, and Build passes it to a Recycler, which sizes
 * the container, fills the first rows and then refills at each move of the container. Tags and
 * callbacks use the row's number, while `starts_` and `lengths` count from 0, so First() converts
 * between them.
 */
#include "Implementary/Screen/View/RecycledLists.h"

#include <algorithm>
#include <set>

#include "Implementary/Screen/View/ScrollMoves.h"
#include "engine/widgets/ScrollView.h"

namespace {

// Fills a list of any kind in RecycledLists while it scrolls. The scroll view's event handler owns it.
// Lengths are measured along the list, from its beginning.
class Recycler {
public:
    struct Kind {
        bool across = false, keeps = false;  // `keeps`: no widget is used for another row
        float lead = 0;                      // before the first row
        std::vector<float> lengths;
        RecycledLists::FillColumn fill;
    };

    Recycler(ScrollView* view, Widget* model, const RowList& list, Kind kind)
        : view_(view), model_(model), list_(list), kind_(std::move(kind)) {
        for (float length : kind_.lengths) {
            // With a lead and gap of 10 and three rows of 50, the starts are 10, 70 and 130 and
            // the whole length is 190. One gap thus remains after the last row.
            starts_.push_back(length_ + kind_.lead);
            length_ += length + list.gap;
        }
        length_ += kind_.lead;
    }

    void Build() {
        view_->SetContainerSize(kind_.across ? Vec2{length_, model_->Size().y}
                                             : Vec2{view_->Size().x, length_});
        // To reach a distant `focus`, the list opens one view before it and doesn't scroll through all rows.
        const int focus = list_.focus - First();
        // The focused row then begins just where the view ends: for a start of 1000 and a view of
        // 300, the list begins at 700. RowsInView still counts that row, so Open finds its widget
        // by tag.
        GoTo(focus >= 0 && focus < Count() ? starts_[focus] - Along(view_->Size()) : 0);
        Refill();
    }

    void Open() {
        // A focus of -1 means none, so a child that happens to have this tag mustn't count.
        if (Node* focus = view_->ChildByTag(list_.focus); focus && list_.focus >= First())
            ScrollMoves::ScrollToItem(view_, focus, true, 0, 0.2f, list_.ready);
        else
            Run(list_.ready);
    }

    void Moved() {
        Run(list_.moved);
        // `moved` may have emptied the view.
        if (!IsThere()) return;
        Refill();
        // Goes through a copy, since `on_seen` can move the list and so change `rows_`.
        for (const Weak<Widget>& row : std::vector(rows_))
            if (row) Report(row.get(), IsWhole(row->Tag() - First()));
    }

private:
    // False once the view was emptied, or filled in another way.
    bool IsThere() const {
        return std::ranges::any_of(rows_, [](const Weak<Widget>& row) { return row && row->Parent(); });
    }

    int First() const { return kind_.across ? 1 : 0; }
    int Count() const { return static_cast<int>(starts_.size()); }
    float Along(Vec2 way) const { return kind_.across ? way.x : way.y; }
    float End(int row) const { return starts_[row] + kind_.lengths[row]; }
    float Room() const { return std::max(0.f, Along(view_->ContainerSize() - view_->Size())); }

    // Where the view begins. Pulled beyond an end of the list, it counts as at that end.
    float Seen() const {
        // A vertical container stands lowest at its end. With 1000 in a view of 300, Room() is
        // 700: y = -700 is the beginning and y = 0 the end. Across, x runs from 0 to -700.
        const float place = Along(view_->ContainerPosition());
        return std::clamp(kind_.across ? -place : place + Room(), 0.f, Room());
    }
    void GoTo(float start) {
        start = std::clamp(start, 0.f, Room());
        const Vec2 place = view_->ContainerPosition();
        view_->SetContainerPosition(kind_.across ? Vec2{-start, place.y} : Vec2{place.x, start - Room()});
    }

    // Includes a row that begins just where the view ends.
    std::set<int> RowsInView() const {
        const float begin = Seen(), end = begin + Along(view_->Size());
        std::set<int> rows;
        // The starts ascend, so the loop can stop at the first row beyond the view.
        for (int row = 0; row < Count() && starts_[row] <= end + 0.5f; ++row)
            if (End(row) > begin) rows.insert(row + First());
        return rows;
    }

    bool IsWhole(int row) const {
        if (row < 0 || row >= Count()) return false;
        const float slack = Along(list_.tolerance), seen = Seen();
        return starts_[row] >= seen - slack && End(row) <= seen + Along(view_->Size()) + slack;
    }
    void Report(Widget* row, bool whole) const {
        if (list_.on_seen) list_.on_seen(row->Tag(), row, whole);
    }

    // Gives every row in view a widget.
    void Refill() {
        std::set<int> missing = RowsInView();
        std::vector<Ref<Widget>> free;
        std::erase_if(rows_, [](const Weak<Widget>& row) { return !row; });
        // Strikes out the rows that have a widget already, which leaves those still to fill. A
        // widget whose row isn't in view becomes free, unless the list keeps its widgets.
        for (const Weak<Widget>& row : rows_)
            if (!missing.erase(row->Tag()) && !kind_.keeps) free.emplace_back(row.get());
        for (int number : missing) {
            if (free.empty()) {
                Fill(number, AddRow(), '0');
                continue;
            }
            const Ref<Widget> row = free.back();
            free.pop_back();
            // Comes before the tag changes, so that `on_seen` hears the number of the row that
            // left. It may empty the view, hence the check after it.
            Report(row, false);
            if (!IsThere()) return;
            // The tag is still the old number. If row 2 becomes row 7, the widget comes from the
            // start: 'R'.
            Fill(number, row, row->Tag() < number ? 'R' : 'L');
        }
    }

    Widget* AddRow() {
        const Ref<Node> copy = model_->Clone();
        view_->AddChild(copy);
        // The view owns the copy; `rows_` only watches it.
        return rows_.emplace_back(static_cast<Widget*>(copy.get())).get();
    }

    void Fill(int number, Widget* widget, char reused) {
        // The model that it was copied from is hidden.
        widget->Show();
        // Runs before the widget is placed and tagged, so `fill` must go by `number`, not by the
        // tag.
        kind_.fill(number, widget, reused);
        const float start = starts_[number - First()], length = kind_.lengths[number - First()];
        const Vec2 size = model_->Size(), anchor = model_->Anchor();
        // Down a list, y counts from the container's bottom: in a height of 1000, a row of 50 that
        // starts at 10 with its anchor in the middle stands at 1000 - 10 - 25 = 965.
        if (kind_.across)
            widget->SetPosition(Vec2{start, 0} + anchor * size);
        else
            widget->SetPosition(list_.indent + anchor.x * size.x,
                                view_->ContainerSize().y - start - (1 - anchor.y) * length);
        widget->SetTag(number);
    }

    ScrollView* view_;
    Ref<Widget> model_;
    RowList list_;
    Kind kind_;
    std::vector<float> starts_;
    float length_ = 0;
    std::vector<Weak<Widget>> rows_;
};

void Build(ScrollView* view, Widget* model, const RowList& list, Recycler::Kind kind) {
    // Drops the handler of an earlier list, and with it that list's Recycler, before its rows go.
    view->on_event = {};
    view->Clear();
    model->Hide();
    const auto rows = std::make_shared<Recycler>(view, model, list, std::move(kind));
    // The handler follows only now, so that placing the container doesn't call Moved on a
    // half-built list. Open comes last, because its scrolling needs the handler to fill rows.
    rows->Build();
    view->on_event = [rows](ScrollView*, ScrollView::Event event) {
        if (event == ScrollView::Event::ContainerMoved) rows->Moved();
    };
    rows->Open();
}

RecycledLists::FillColumn AsColumn(const RowList& list) {
    return [fill = list.fill](int number, Widget* row, char) { fill(number, row); };
}

std::vector<float> Same(const RowList& list, float length) {
    // A negative count gives an empty list.
    return std::vector<float>(std::max(0, list.count), length);
}

}  // namespace

void RecycledLists::InitScrollDynamicItemsList(ScrollView* view, Widget* row, const RowList& list) {
    Build(view, row, list, {.lead = list.gap, .lengths = Same(list, row->Size().y), .fill = AsColumn(list)});
}

void RecycledLists::InitScrollDynamicHeightItemsList(ScrollView* view, Widget* row, const RowList& list,
                                                     const std::vector<int>& heights) {
    // Rows without a height are left out: a count of 5 with 3 heights shows 3 rows.
    const auto end = heights.begin() + std::clamp<long>(list.count, 0, std::ssize(heights));
    Build(view, row, list, {.lengths = {heights.begin(), end}, .fill = AsColumn(list)});
}

void RecycledLists::InitScrollDynamicItemsHorizontalList(ScrollView* view, Widget* column,
                                                         const RowList& list, const FillColumn& fill) {
    Build(view, column, list, {.across = true, .lengths = Same(list, column->Size().x), .fill = fill});
}

void RecycledLists::InitScrollItemsHorizontalList(ScrollView* view, Widget* column, const RowList& list) {
    Build(view, column, list,
          {.across = true, .keeps = true, .lengths = Same(list, column->Size().x), .fill = AsColumn(list)});
}
