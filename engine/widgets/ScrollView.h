// A window on a larger container. Children are added to the container, and looked up in it.
//
// The container's position is 0 while the view shows the left and the lower end, and the view's size less the
// container's at the right and the upper end. In percent, 0 is left and top.
#pragma once

#include "engine/widgets/Panel.h"

class ScrollView : public Panel {
public:
    enum class Direction { None, Horizontal, Vertical, Both };
    enum class Event { Scrolling = 4, ContainerMoved = 9 };

    ScrollView();

    Direction GetDirection() const { return direction_; }
    virtual void SetDirection(Direction direction) { direction_ = direction; }
    Vec2 ContainerSize() const;
    void SetContainerSize(Vec2 size);  // at least the view's own size
    Widget* Container() const { return container_.get(); }
    Vec2 ContainerPosition() const;
    void SetContainerPosition(Vec2 place);  // raises ContainerMoved, as scrolling does
    Vec2 WithinEnds(Vec2 place) const;      // the nearest place that shows nothing beyond the content
    void SetInertia(bool on) { inertia_ = on; }
    void SetBounce(bool on) { bounce_ = on; }
    bool Bounces() const { return bounce_; }
    void SetBar(bool shown, Color color = kWhite, int opacity = 255);  // `color` tints the bar

    // Returns where to scroll so that the container's `point` comes as near to the view's middle as the ends
    // allow.
    Vec2 PercentFor(Vec2 point) const;
    void JumpTo(Vec2 percent);
    // `decelerate`: slows down towards the end.
    void ScrollTo(Vec2 percent, float secs, bool decelerate = true);
    void StopScrolling();
    // Removes all children, frees the pictures that nothing else shows, and ends the view's actions.
    void Clear();
    virtual void LayOutNow() {}
    bool Scrolling() const { return motion_ != Motion::None && motion_ != Motion::Held; }
    std::function<void(ScrollView*, Event)> on_event;

    const std::vector<Ref<Node>>& Children() const override;
    Node* Child(std::string_view name) const override;
    Node* ChildByTag(int tag) const override;
    void AddChild(Ref<Node> child, int order = kOwnOrder, std::string name = {}) override;
    void RemoveChild(Node* child, bool clean_up = true) override;
    void RemoveAllChildren() override;

    void OnTouch(const Touch& touch, TouchPhase phase) override;
    void OnForwarded(Widget* from, const Touch& touch, TouchPhase phase) override;
    void Visit(Painter& painter, const Transform& parent, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<ScrollView>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;
    virtual void OnMoved() {}                    // the container has moved
    virtual void BeforeScroll() {}               // lays out what would otherwise wait for the next frame
    virtual void OnLetGo(Vec2 way) { Glide(); }  // the finger that dragged by `way` was lifted
    Vec2 Place(Vec2 percent) const;              // the container's position when scrolled to `percent`
    void Glide();                                // moves on by inertia, or back from beyond an end
    bool Across() const { return direction_ != Direction::Vertical; }  // scrolls from left to right
    bool Down() const { return direction_ != Direction::Horizontal; }

private:
    Vec2 AlongScroll(Vec2 way) const;
    bool CanMove(Vec2 way) const;
    void Hold(const Touch& touch);
    void Drag(const Touch& touch);
    void LetGo(const Touch& touch);
    void Scroll(Vec2 place);  // moves the container, and raises Event::Scrolling, too
    void KeepTicking();
    void Tick(float dt);
    void DrawBars(Painter& painter, const Transform& world, float opacity);

    Ref<Widget> container_;
    Direction direction_ = Direction::Vertical;
    bool inertia_ = true, bounce_ = false, bar_ = true;
    Color bar_color_;
    Ref<Picture> bar_groove_, bar_thumb_;  // loaded when first drawn

    enum class Motion { None, Held, Dragged, Gliding, Timed } motion_ = Motion::None;
    int finger_ = 0;
    bool own_touch_ = false;  // the touch began on the view itself, not on a widget in it
    Vec2 since_tick_;         // way of the finger since the last frame
    Vec2 speed_;              // units a second
    Vec2 from_, to_;          // of a timed scroll
    float run_ = 0, run_secs_ = 0;
    bool decelerate_ = true;
};

// Widgets in a row or a column, in the order of adding. Other children keep their own place.
class ListView : public ScrollView {
public:
    int Items() const;
    Widget* Item(int index) const;          // null if there is no such index
    int IndexOf(const Widget* item) const;  // -1 if it isn't in the list
    void Push(Ref<Widget> item) { Insert(std::move(item), Items()); }
    void Insert(Ref<Widget> item, int index);
    void RemoveItem(int index);
    void RemoveItems() { RemoveAllChildren(); }
    float Margin() const { return margin_; }
    void SetMargin(float margin);  // may be negative
    void LayOutNow() override;     // places the items now, not only before the next frame
    Ref<Node> Clone() const override;
    void AddChild(Ref<Node> child, int order = kOwnOrder, std::string name = {}) override;
    void Visit(Painter& painter, const Transform& parent, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<ListView>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;
    void BeforeScroll() override;

private:
    const std::vector<Weak<Widget>>& Current() const;

    mutable std::vector<Weak<Widget>> items_;  // may hold some that left the container: Current() drops them
    mutable bool stale_ = false;
    float margin_ = 0;
};

// Shows one page at a time; each page is as large as the view.
class PageView : public ListView {
public:
    PageView();

    int Pages() const { return Items(); }
    Widget* Page(int index) const { return Item(index); }
    int CurrentPage() const;
    void AddPage(Ref<Widget> page) { Push(std::move(page)); }
    void RemovePage(int index) { RemoveItem(index); }
    void RemovePages() { RemoveItems(); }
    void ScrollToPage(int index, float secs = 0.3f);  // an invalid index changes nothing
    void JumpToPage(int index);
    std::function<void(PageView*)> on_turn;

    void LayOutNow() override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<PageView>(); }
    void CopyFrom(const Node& from) override;
    void OnLetGo(Vec2 way) override;

private:
    bool Turn(int index);
    Vec2 PercentOf(int page) const;

    int current_ = 0;
};
