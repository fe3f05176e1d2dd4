/*
 * Scrolls children by moving an inner container that holds them. A touch goes through Hold, Drag
 * and LetGo, while code calls JumpTo or ScrollTo. motion_ says what is moving the container, and
 * Tick measures the speed of drags and carries timed runs and glides forward. The y axis points
 * up: with a view 100 high and content 300 high, the container's y runs from -200, where the top
 * shows, to 0, where the bottom shows.
 */
#include "engine/widgets/ScrollView.h"

namespace {

constexpr float kDragStart = 24;      // units a finger moves before the view takes over a widget's touch
constexpr float kFriction = 3;        // after 1/3 of a second, a glide has 1/e of its speed left
constexpr float kStandstill = 15;     // units a second; slower glides end
constexpr float kPullBeyond = 0.4f;   // share of the finger's way that a bouncing view follows beyond its end
constexpr float kReturnSecs = 0.25f;  // for the way back from beyond an end
constexpr float kBarScale = 0.6f;     // scale of the scroll bar's pictures
constexpr const char* kTickKey = "scroll";

}  // namespace

ScrollView::ScrollView() : container_(Make<Widget>()) {
    SetTouchOn(true);
    SetClips(true);
    container_->SetAnchor({});
    // Calls Node's version, because the view's own AddChild would put the container into itself.
    Node::AddChild(container_);
}

Vec2 ScrollView::ContainerSize() const { return container_->Size(); }

void ScrollView::SetContainerSize(Vec2 size) {
    const Vec2 old = container_->Size();
    size = {std::max(size.x, Size().x), std::max(size.y, Size().y)};
    if (size == old) return;
    // At the top, y is the view's height less the content's. So in a view 100 high, growth from
    // 300 to 400 has to lower y by 100, from -200 to -300.
    container_->SetSize(size);
    // The content at the top stays at the top.
    const Vec2 place = WithinEnds(container_->Position() + Vec2{0, old.y - size.y});
    if (place != container_->Position()) SetContainerPosition(place);
}

Vec2 ScrollView::ContainerPosition() const { return container_->Position(); }

void ScrollView::SetContainerPosition(Vec2 place) {
    // A listener may let go of the last reference to the view, so one is held here; on_event is
    // copied, so it can be replaced while it runs. The place isn't clamped, because a bouncing
    // view goes beyond its ends.
    const Ref<ScrollView> alive(this);
    container_->SetPosition(place);
    OnMoved();
    if (const auto moved = on_event) moved(this, Event::ContainerMoved);
}

Vec2 ScrollView::WithinEnds(Vec2 place) const {
    const Vec2 least = Size() - container_->Size();
    // The lower bound is kept from rising above 0, as clamp needs its bounds in order even when
    // the content is smaller than the view.
    return {std::clamp(place.x, std::min(least.x, 0.f), 0.f),
            std::clamp(place.y, std::min(least.y, 0.f), 0.f)};
}

void ScrollView::SetBar(bool shown, Color color, int opacity) {
    bar_ = shown;
    bar_color_ = color;
    bar_color_.a = static_cast<uint8_t>(std::clamp(opacity, 0, 255));
}

const std::vector<Ref<Node>>& ScrollView::Children() const { return container_->Children(); }
Node* ScrollView::Child(std::string_view name) const { return container_->Child(name); }
Node* ScrollView::ChildByTag(int tag) const { return container_->ChildByTag(tag); }
void ScrollView::AddChild(Ref<Node> child, int order, std::string name) {
    container_->AddChild(std::move(child), order, std::move(name));
}
void ScrollView::RemoveChild(Node* child, bool clean_up) { container_->RemoveChild(child, clean_up); }
void ScrollView::RemoveAllChildren() { container_->RemoveAllChildren(); }

void ScrollView::OnSizeChanged(Vec2 old_size) {
    if (!container_) return;
    // Content that filled the view exactly still does.
    const Vec2 old = container_->Size();
    Vec2 size{old.x == old_size.x ? Size().x : old.x, old.y == old_size.y ? Size().y : old.y};
    // But children that a narrower view would cut off can still be scrolled to.
    if (GetDirection() == Direction::Horizontal)
        for (const Ref<Node>& child : Children())
            size.x = std::max(size.x, std::min(old.x, child->Box().Right()));
    SetContainerSize(size);
    // SetContainerSize returns early if the content's size is unchanged, yet the ends have moved
    // with the view, so the place is checked here too.
    if (const Vec2 place = WithinEnds(container_->Position()); place != container_->Position())
        SetContainerPosition(place);
}

// --- By code

Vec2 ScrollView::Place(Vec2 percent) const {
    const Vec2 room = Size() - container_->Size();  // 0 or less
    const Vec2 now = container_->Position();
    const auto share = [](float value) { return std::clamp(value, 0.f, 100.f) / 100; };
    // Percent counts from the left and the top: with room.y at -200, 0 gives a y of -200, 25 gives
    // -150 and 100 gives 0. An upright view keeps its x and a horizontal one its y.
    return {direction_ == Direction::Vertical ? now.x : room.x * share(percent.x),
            direction_ == Direction::Horizontal ? now.y : room.y * (1 - share(percent.y))};
}

Vec2 ScrollView::PercentFor(Vec2 point) const {
    // Finds the percent that brings the point to the middle of the view. With a view 100 high,
    // content 300 high and a point at y 200, before.y is 150 and room.y is 200, so 50 of 200 gives
    // 25 percent.
    const Vec2 room = container_->Size() - Size(), before = point - Size() / 2;
    const auto percent = [](float way, float whole) {
        return whole > 0 ? std::clamp(way / whole, 0.f, 1.f) * 100 : 0;
    };
    return {percent(before.x, room.x), percent(room.y - before.y, room.y)};
}

void ScrollView::JumpTo(Vec2 percent) {
    // Pending layout comes first, since Place depends on the container's size.
    BeforeScroll();
    StopScrolling();
    SetContainerPosition(Place(percent));
}

void ScrollView::ScrollTo(Vec2 percent, float secs, bool decelerate) {
    // Also keeps run_secs_ above 0, as Tick divides by it.
    if (secs <= 0) return JumpTo(percent);
    BeforeScroll();
    from_ = container_->Position();
    to_ = Place(percent);
    run_ = 0;
    run_secs_ = secs;
    decelerate_ = decelerate;
    motion_ = Motion::Timed;
    KeepTicking();
}

void ScrollView::StopScrolling() {
    motion_ = Motion::None;
    // Leftover speed would otherwise carry over into the next glide.
    speed_ = since_tick_ = {};
    Cancel(kTickKey);
}

void ScrollView::Clear() {
    StopScrolling();
    StopAllActions();
    RemoveAllChildren();
    Pictures::Get().DropUnused();
}

// --- By the player

Vec2 ScrollView::AlongScroll(Vec2 way) const {
    if (direction_ == Direction::None) return {};
    return {Across() ? way.x : 0, Down() ? way.y : 0};
}

bool ScrollView::CanMove(Vec2 way) const {
    const Vec2 room = container_->Size() - Size();
    return (way.x != 0 && (room.x > 0 || bounce_)) || (way.y != 0 && (room.y > 0 || bounce_));
}

void ScrollView::OnTouch(const Touch& touch, TouchPhase phase) {
    const Ref<ScrollView> alive(this);
    if (phase == TouchPhase::Began) Hold(touch);
    if (phase == TouchPhase::Moved) Drag(touch);
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) LetGo(touch);
    // The handler hears of touches that began on the view itself, not of those taken from a widget in it.
    if (phase == TouchPhase::Began) own_touch_ = true;
    if (own_touch_) Panel::OnTouch(touch, phase);
}

void ScrollView::OnForwarded(Widget* from, const Touch& touch, TouchPhase phase) {
    if (!Enabled() || !TouchOn()) return;
    if (phase == TouchPhase::Began) {
        if (motion_ != Motion::Dragged) own_touch_ = false;
        Hold(touch);
    }
    if (phase == TouchPhase::Moved) Drag(touch);
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) LetGo(touch);
}

void ScrollView::Hold(const Touch& touch) {
    // While a drag runs, other fingers are ignored; before that, the latest finger to come down
    // takes over.
    if (direction_ == Direction::None || motion_ == Motion::Dragged) return;
    BeforeScroll();
    StopScrolling();
    finger_ = touch.id;
    motion_ = Motion::Held;
}

void ScrollView::Drag(const Touch& touch) {
    if (touch.id != finger_) return;
    if (motion_ == Motion::Held) {
        // In an upright view a move of (40, 30) is taken: 30 is over 24, and twice 30 is over the
        // whole 50. A move of (60, 25) is left alone, since 50 is under 65.
        const Vec2 way = AlongScroll(touch.now - touch.start), whole = touch.now - touch.start;
        // Takes only drags along its own direction: an upright list leaves sideways drags to the page view
        // around it.
        if (way.Length() < kDragStart || way.Length() * 2 < whole.Length() || !CanMove(way)) return;
        motion_ = Motion::Dragged;
        KeepTicking();
        Touches::Get().TakeOver(touch.id, this);
    }
    if (motion_ != Motion::Dragged) return;
    // Measured in the view's own space, so that the content keeps up with the finger when the view
    // is scaled: at scale 2, a move of 10 is 5 here.
    const Transform to_own = ToWorld().Inverse();
    Vec2 way = AlongScroll(to_own * touch.now - to_own * touch.previous);
    // Added before the pull beyond an end is weakened, because Tick works out the finger's own
    // speed from it.
    since_tick_ += way;
    const Vec2 now = container_->Position(), beyond = now - WithinEnds(now);
    if (bounce_) way = {way.x * (beyond.x != 0 ? kPullBeyond : 1), way.y * (beyond.y != 0 ? kPullBeyond : 1)};
    Scroll(bounce_ ? now + way : WithinEnds(now + way));
}

void ScrollView::LetGo(const Touch& touch) {
    if (touch.id != finger_) return;
    if (motion_ == Motion::Held) {
        motion_ = Motion::None;
        // The finger had stopped a view that was returning from beyond an end: now the view goes on.
        if (container_->Position() != WithinEnds(container_->Position())) Glide();
    }
    if (motion_ == Motion::Dragged) OnLetGo(AlongScroll(touch.now - touch.start));
}

void ScrollView::Glide() {
    // Without inertia it still glides, at speed 0, because Tick uses this motion to bring a view
    // back from beyond an end.
    if (!inertia_) speed_ = {};
    motion_ = Motion::Gliding;
    KeepTicking();
}

void ScrollView::Scroll(Vec2 place) {
    // Without a move there are no events. Otherwise listeners get ContainerMoved and then
    // Scrolling, which JumpTo doesn't send.
    if (place == container_->Position()) return;
    const Ref<ScrollView> alive(this);
    SetContainerPosition(place);
    if (const auto moved = on_event) moved(this, Event::Scrolling);
}

// Starts the timer, which a view at rest doesn't have.
void ScrollView::KeepTicking() {
    EveryFrame(kTickKey, [this](float dt) { Tick(dt); });
}

void ScrollView::Tick(float dt) {
    if (dt <= 0) return;
    const Ref<ScrollView> alive(this);
    const Vec2 now = container_->Position();
    if (motion_ == Motion::Dragged) {
        // Mixes the latest speed with the older one: from rest, 10 units in 0.02 seconds are 500 a
        // second and give 300. If the finger then stops before it lifts, the next ticks bring this
        // down to 120 and 48.
        speed_ = speed_ * 0.4f + since_tick_ * (0.6f / dt);
        since_tick_ = {};
    } else if (motion_ == Motion::Timed) {
        run_ = std::min(run_ + dt, run_secs_);
        const float left = 1 - run_ / run_secs_;
        // Halfway through its time, a decelerating run has covered 0.875 of the way, an even one
        // 0.5.
        const float share = decelerate_ ? 1 - left * left * left : 1 - left;
        const bool ended = run_ >= run_secs_;
        // Stops before the last move, so that a new scroll started by a listener isn't cancelled
        // here.
        if (ended) StopScrolling();
        Scroll(ended ? to_ : from_ + (to_ - from_) * share);
    } else if (motion_ == Motion::Gliding) {
        const Vec2 beyond = now - WithinEnds(now);
        if (beyond != Vec2{}) {
            from_ = now;
            to_ = WithinEnds(now);
            run_ = 0;
            run_secs_ = kReturnSecs;
            decelerate_ = true;
            motion_ = Motion::Timed;
            return;
        }
        speed_ = speed_ * std::exp(-kFriction * dt);
        const Vec2 next = now + speed_ * dt, held = WithinEnds(next);
        // Without bounce, a glide is first held at the end, and the next tick stops it because
        // held equals now.
        if (speed_.Length() < kStandstill || (next != held && !bounce_ && held == now))
            return StopScrolling();
        Scroll(bounce_ ? next : held);
    } else {
        Cancel(kTickKey);
    }
}

// --- Looks

void ScrollView::Visit(Painter& painter, const Transform& parent, float opacity) {
    if (!Visible()) return;
    Panel::Visit(painter, parent, opacity);
    // Drawn after Panel::Visit has popped the clip, so the bars lie over the content. The view's
    // own opacity has to be multiplied in by hand here.
    if (bar_) DrawBars(painter, parent * ToParent(), opacity * static_cast<float>(Opacity()) / 255);
}

void ScrollView::DrawBars(Painter& painter, const Transform& world, float opacity) {
    // The place is taken within the ends, so the thumb stays in its groove while the view is
    // pulled beyond them.
    const Vec2 view = Size(), content = container_->Size(), place = WithinEnds(container_->Position());
    const PictureLook look{bar_color_, opacity * static_cast<float>(bar_color_.a) / 255};
    // Draws an upright bar in the space `own`; `share` is how far the thumb is from the upper end.
    const auto draw = [&](const Transform& own, float length, float whole, float share) {
        if (!bar_groove_) bar_groove_ = Pictures::Get().Load("ui/scroll-groove.png");
        if (!bar_thumb_) bar_thumb_ = Pictures::Get().Load("ui/scroll-thumb.png");
        if (!bar_groove_ || !bar_thumb_) return;
        // The space is scaled by kBarScale below, so lengths are divided by it first. A view of
        // 300 with content of 600 gives a length of 500 and a thumb of 250, half the groove,
        // unless twice the thumb's width is more.
        length /= kBarScale;
        const float width = bar_thumb_->Size().x,
                    thumb = std::max(2 * width, length * length / (whole / kBarScale));
        const Transform turned = world * own * Transform{.a = kBarScale, .d = kBarScale};
        DrawPicture(painter, bar_groove_, {-width, 0, width, length}, {}, turned, look);
        DrawPicture(painter, bar_thumb_, {-width, (length - thumb) * (1 - share), width, thumb}, {}, turned,
                    look);
    };
    if (direction_ == Direction::None) return;
    if (Down() && content.y > view.y)
        draw({.tx = view.x}, view.y, content.y, 1 - place.y / (view.y - content.y));
    // Turned by a quarter, the bar lies along the lower edge with its upper end at the right, so
    // share is 1 when the content's left end shows.
    if (Across() && content.x > view.x)
        draw({.a = 0, .b = -1, .c = 1, .d = 0}, view.x, content.x, 1 - place.x / (view.x - content.x));
}

void ScrollView::CopyFrom(const Node& from) {
    Panel::CopyFrom(from);
    const auto& view = static_cast<const ScrollView&>(from);
    direction_ = view.direction_;
    inertia_ = view.inertia_;
    bounce_ = view.bounce_;
    bar_ = view.bar_;
    bar_color_ = view.bar_color_;
    // Set on the container directly, so no listener is called. The source's motion isn't copied
    // here, just its place.
    container_->SetSize(view.container_->Size());
    container_->SetPosition(view.container_->Position());
}
