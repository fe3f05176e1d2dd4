// A window on a larger container. Children, lookups and new children are the container's.
//
// The container's position is 0 at the left and the bottom end, view less content at the right and the top.
// 0 % is left and top.
#pragma once

#include "engine/widgets/Panel.h"

class ScrollView : public Panel {
public:
    enum class Direction { None, Horizontal, Vertical, Both };
    enum class Event { Scrolling = 4, ContainerMoved = 9 };

    ScrollView();

    Direction GetDirection() const { return direction_; }
    void SetDirection(Direction direction) { direction_ = direction; }
    Vec2 ContainerSize() const;
    void SetContainerSize(Vec2 size);  // never below the view
    Widget* Container() const { return container_.get(); }
    Vec2 ContainerPosition() const;
    void SetContainerPosition(Vec2 place);  // raises ContainerMoved, by code as well
    void SetInertia(bool on) { inertia_ = on; }
    void SetBounce(bool on) { bounce_ = on; }
    bool Bounces() const { return bounce_; }
    void SetBar(bool shown, Color color = {150, 100, 67, 255}, int opacity = 160);

    void JumpTo(Vec2 percent);
    // Slows down towards the end when asked to.
    void ScrollTo(Vec2 percent, float secs, bool decelerate = true);
    void StopScrolling();
    virtual void LayOutNow() {}
    bool Scrolling() const;
    std::function<void(ScrollView*, Event)> on_event;

    const std::vector<Ref<Node>>& Children() const override;
    Node* Child(std::string_view name) const override;
    Node* ChildByTag(int tag) const override;
    void AddChild(Ref<Node> child, int order = 0, std::string name = {}) override;
    void RemoveChild(Node* child, bool clean_up = true) override;
    void RemoveAllChildren() override;

    void OnTouch(const Touch& touch, TouchPhase phase) override;
    void OnForwarded(Widget* from, const Touch& touch, TouchPhase phase) override;
    void OnEnter() override;
    void OnExit() override;
    void Visit(Painter& painter, const Transform& parent, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<ScrollView>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;

private:
    void Tick(float dt);
    void Drag(Vec2 way);
    Vec2 Held(Vec2 place) const;  // within the ends

    Ref<Widget> container_;
    Direction direction_ = Direction::Vertical;
    bool inertia_ = true, bounce_ = false, bar_ = true, dragging_ = false;
    Color bar_color_{150, 100, 67, 160};
    Vec2 speed_, from_, to_;
    float run_ = 0, run_secs_ = 0;
    bool decelerate_ = true;
};

// Widgets in a row or a column.
class ListView : public ScrollView {
public:
    ListView();

    int Items() const;
    Widget* Item(int index) const;          // none outside
    int IndexOf(const Widget* item) const;  // -1 when it is none
    void Push(Ref<Widget> item);
    void Insert(Ref<Widget> item, int index);
    void RemoveItem(int index);
    void RemoveItems();
    float Margin() const { return margin_; }
    void SetMargin(float margin);  // may be negative
    void LayOutNow() override;     // else before the next frame is drawn
    void Visit(Painter& painter, const Transform& parent, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<ListView>(); }
    void CopyFrom(const Node& from) override;

private:
    float margin_ = 0;
    bool stale_ = false;
};

// Pages of the view's own size, one at a time.
class PageView : public ScrollView {
public:
    PageView();

    int Pages() const;
    Widget* Page(int index) const;
    int CurrentPage() const { return current_; }
    void AddPage(Ref<Widget> page);
    void InsertPage(Ref<Widget> page, int index);
    void RemovePage(int index);
    void RemovePages();
    void ScrollToPage(int index, float secs = 0.3f);  // an index outside changes nothing
    void JumpToPage(int index);
    std::function<void(PageView*)> on_turn;

protected:
    Ref<Node> NewLikeThis() const override { return Make<PageView>(); }
    void CopyFrom(const Node& from) override;

private:
    int current_ = 0;
};
