/*
 * Shows a share of a sprite's picture, as a bar or as the sweep of a clock hand. Draw works out
 * the visible outline in shares of the picture, from 0 to 1 with y upwards, and sends it to the
 * painter as a fan of triangles. The sprite is a mere source: its picture, tint, flips, blend and
 * opacity are read here, while its own Draw isn't called.
 */
#include "engine/base/Angles.h"
#include "engine/render/Effects.h"

Progress::Progress(Ref<Sprite> sprite) {
    SetAnchor({0.5f, 0.5f});
    SetSprite(std::move(sprite));
}

void Progress::SetPercent(float percent) { percent_ = std::clamp(percent, 0.f, 100.f); }

void Progress::SetSprite(Ref<Sprite> sprite) {
    sprite_ = std::move(sprite);
    if (sprite_) SetSize(sprite_->Size());
}

// Draw takes its tint from the sprite, so the colour has to be handed on. A sprite set later keeps
// its own.
void Progress::SetColor(Color color) {
    Node::SetColor(color);
    if (sprite_) sprite_->SetColor(color);
}

void Progress::Draw(Painter& painter, const Transform& world, float opacity) {
    if (!sprite_ || !sprite_->GetPicture() || percent_ <= 0) return;

    // The shown area in shares of the picture, as a fan around its first corner.
    std::vector<Vec2> fan;
    const float share = percent_ / 100;
    if (kind_ == Kind::Bar) {
        // At 25 percent with a change rate of {1, 0} and a midpoint of {0, 0}, part is {0.25, 1}
        // and low {0, 0}: the left quarter. A midpoint of {1, 0} moves low to {0.75, 0}, so the
        // bar grows from the right.
        const Vec2 part = Vec2{1, 1} - change_rate_ * (1 - share);
        const Vec2 low = midpoint_ * (Vec2{1, 1} - part);
        fan = {low, {low.x + part.x, low.y}, low + part, {low.x, low.y + part.y}};
    } else {
        // The clock fills clockwise from the top; a reversed clock is its mirror image.
        const Vec2 middle{reversed_ ? 1 - midpoint_.x : midpoint_.x, midpoint_.y};
        fan = {middle, {middle.x, 1}};
        constexpr float kFull = 2 * kPi;
        const Vec2 corners[] = {{1, 1}, {1, 0}, {0, 0}, {0, 1}};
        for (const Vec2 corner : corners) {
            const Vec2 way = corner - middle;
            // With x before y the angle starts at the top and grows clockwise, the order in which
            // the corners are listed.
            float angle = std::atan2(way.x, way.y);
            if (angle < 0) angle += kFull;
            if (angle < share * kFull) fan.push_back(corner);
        }
        const Vec2 way{std::sin(share * kFull), std::cos(share * kFull)};
        // How far the hand reaches until it meets the border.
        const auto reach = [](float from, float step) {
            return step > 0 ? (1 - from) / step : step < 0 ? -from / step : std::numeric_limits<float>::max();
        };
        // At 25 percent around {0.5, 0.5} the hand points along {1, 0} and meets the border after
        // 0.5, at {1, 0.5}. The fan is then the middle, {0.5, 1}, {1, 1} and {1, 0.5}.
        fan.push_back(middle + way * std::min(reach(middle.x, way.x), reach(middle.y, way.y)));
        if (reversed_)
            for (Vec2& corner : fan) corner.x = 1 - corner.x;
    }

    std::vector<Vertex> vertices;
    std::vector<uint16_t> indices;
    const Color color = sprite_->Tint();
    for (const Vec2 p : fan) {
        // Texture rows count from the top and p.y from the bottom, so it is the unflipped case
        // that subtracts.
        const Vec2 uv{sprite_->FlipX() ? 1 - p.x : p.x, sprite_->FlipY() ? p.y : 1 - p.y};
        vertices.push_back({p * Size(), uv, color});
    }
    for (uint16_t i = 2; i < fan.size(); i++)
        indices.insert(indices.end(), {0, static_cast<uint16_t>(i - 1), i});
    painter.Triangles(sprite_->GetPicture(), vertices, indices, world,
                      opacity * static_cast<float>(sprite_->Opacity()) / 255, sprite_->GetBlend(),
                      Program() ? Program() : sprite_->Program());
}

void Progress::CopyFrom(const Node& from) {
    const auto& progress = static_cast<const Progress&>(from);
    // The copy gets a sprite of its own; with a shared one, SetColor on either node would tint
    // both.
    Ref<Node> sprite = progress.sprite_ ? progress.sprite_->Clone() : Ref<Node>();
    sprite_ = Ref<Sprite>(dynamic_cast<Sprite*>(sprite.get()));
    Node::CopyFrom(from);
    kind_ = progress.kind_;
    percent_ = progress.percent_;
    reversed_ = progress.reversed_;
    midpoint_ = progress.midpoint_;
    change_rate_ = progress.change_rate_;
}
