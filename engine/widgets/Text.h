// Text in any script. With an area set, the widget's box is the area and lines wrap in it; without one the
// box follows the text. Measures are right at once after a change.
#pragma once

#include <optional>
#include <string>

#include "engine/widgets/TextPicture.h"
#include "engine/widgets/Widget.h"

class Text : public Widget {
public:
    enum class Align { Left, Center, Right, Top = Left, Bottom = Right };

    Text();
    Text(std::string text, const std::string& font, float px);

    const std::string& String() const { return text_; }
    void SetString(std::string text);  // a text that is cut inside a character is drawn up to it
    const std::string& Font() const { return font_; }
    void SetFont(const std::string& file_or_system_name);
    float Px() const { return px_; }
    void SetPx(float px);
    // Makes the text smaller than SetPx() did, to fit into its box, until the string, font or area changes.
    void ShrinkTo(float px);
    float DesignedPx() const { return designed_px_; }
    Color TextColor() const { return text_color_; }
    void SetTextColor(Color color);             // apart from the node's colour, which multiplies everything
    void SetOutline(Color color, float width);  // width 0: none
    float OutlineWidth() const { return outline_width_; }
    Color OutlineColor() const { return outline_color_; }
    void SetShadow(Color color, Vec2 offset);
    void SetUnderline(float width);  // 0: none
    void SetAlign(Align across, Align down);
    // On: two to five lines are made about equally long. Off for texts that grow, whose words would move.
    void SetEven(bool even);
    Align AlignAcross() const { return across_; }
    Align AlignDown() const { return down_; }
    Vec2 Area() const { return area_; }
    void SetArea(Vec2 area);  // 0: free on that axis

    Vec2 NaturalSize() const;  // without wrapping
    int Lines() const;         // as wrapped in the box
    float LineHeight() const;

    void SetSize(Vec2 size) override;  // sets the area
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Text>(); }
    void CopyFrom(const Node& from) override;
    virtual TextStyle Style() const;  // the text that the box shows, and its looks
    void Changed();
    void Refill();  // for another string, font or area: goes back to the designed size

    const TextMeasure& Measure() const;

private:
    void ChoosePicture(float scale);

    std::string text_, font_ = "fonts/font_ui.ttf";
    float px_ = 30, designed_px_ = 30, outline_width_ = 0, underline_ = 0;
    Color text_color_, outline_color_, shadow_color_{0, 0, 0, 0};
    Vec2 shadow_offset_, area_;
    Align across_ = Align::Left, down_ = Align::Top;
    bool even_ = true;
    mutable std::optional<TextMeasure> measure_;  // made when asked for
    Ref<TextPicture> drawn_;                      // made when shown
    float last_scale_ = 0;                        // pixels for a unit in the last frame
};
