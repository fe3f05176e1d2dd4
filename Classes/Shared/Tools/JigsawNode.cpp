/*
 * Cuts a photo and a sheet of outlines into matching grids and shows each pair as a chip of its
 * own. Axis does the arithmetic for one direction, JigsawCut joins two of them into rectangles,
 * and Create or Clip walks the grid row by row to fill chips_, whose order At relies on. The
 * colour effects go through WithOutline, so they skip chips that were clipped by a stencil and
 * hold no outline. Each effect puts a new program state on the chip by way of Put, in place of the
 * one before.
 */
#include "Shared/Tools/JigsawNode.h"

#include <array>
#include <utility>

#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/render/Effects.h"
#include "engine/render/Program.h"
#include "engine/render/Sprite.h"

namespace {

constexpr float kGreyAlpha = 0.6f;
constexpr Vec2 kSavedSize{1580, 720};

// One axis of the cut: the first and the last chip have a neighbour on one side only.
struct Axis {
    float photo, sheet;
    int count;

    float cell() const { return photo / static_cast<float>(count); }
    // The sheet is longer than the photo by one overlap for each of the count - 1 seams, so count
    // must be at least 2. With photo 900, sheet 1000 and count 3, cell() is 300 and overlap() is
    // 50.
    float overlap() const { return (sheet - photo) / static_cast<float>(count - 1); }
    bool edge(int i) const { return i == 1 || i == count; }
    // An end chip reaches half an overlap into its one neighbour, an inner chip half into both. In
    // the example above that gives 325, 350 and 325, which add up to the sheet's 1000.
    float length(int i) const { return cell() + overlap() * (edge(i) ? 0.5f : 1); }
    // Chips after the first begin half an overlap before their cell: at 275 and 575 in the
    // example, and 575 + 325 ends exactly at the photo's 900.
    float in_photo(int i) const { return i == 1 ? 0 : cell() * static_cast<float>(i - 1) - overlap() / 2; }
    // In the sheet nothing overlaps, so a chip begins where the one before it ends: 0, 325 and 675
    // in the example.
    float in_sheet(int i) const {
        return i == 1 ? 0 : length(1) + (cell() + overlap()) * static_cast<float>(i - 2);
    }
};

Axis Across(const JigsawCut& cut) { return {cut.photo.x, cut.sheet.x, cut.columns}; }
Axis Down(const JigsawCut& cut) { return {cut.photo.y, cut.sheet.y, cut.rows}; }

// Puts a shader on `sprite`. Its effect runs for `secs` from now, or stays if that's 0.
Ref<ProgramState> Put(Node* sprite, const char* file, Ref<Picture> outline, const std::string& span,
                      float secs) {
    const Ref<ProgramState> state =
        ProgramState::FromFiles("shaders/Jigsaw.vsh", std::string("shaders/") + file + ".fsh");
    // Both times stay 0 for a lasting effect, and no clock is started for it below.
    const double start = secs > 0 ? ShaderCollection::Clock() : 0, end = secs > 0 ? start + secs : 0;
    state->Set("u_texture1", std::move(outline));
    state->Set(span + "_StartTime", static_cast<float>(start));
    state->Set(span + "_EndTime", static_cast<float>(end));
    // The program has to be on the sprite before its clock ticks: StartShaderTime gives up once
    // the sprite carries another state.
    sprite->SetProgram(state);
    if (secs > 0)
        ShaderCollection::SharedShaderCollection()->StartShaderTime(sprite, state,
                                                                    std::string("shader_") + file, end);
    // The caller may still set uniforms on the returned state, as the sprite holds this same
    // object.
    return state;
}

}  // namespace

// Rows count from the top while y grows upwards, so the distance from the top edge and the chip's
// height are both taken off the photo's height. Row 1 of a photo 900 high, with a length of 325,
// gets y = 575.
Rect JigsawCut::InPhoto(int column, int row) const {
    const Axis x = Across(*this), y = Down(*this);
    return {x.in_photo(column), photo.y - y.in_photo(row) - y.length(row), x.length(column), y.length(row)};
}

// The rectangle is as large as the one from InPhoto, so an outline and its part of the photo cover
// each other.
Rect JigsawCut::InSheet(int column, int row) const {
    const Axis x = Across(*this), y = Down(*this);
    return {x.in_sheet(column), sheet.y - y.in_sheet(row) - y.length(row), x.length(column), y.length(row)};
}

// This is the middle of the part with its overlaps, not of the bare cell: a first column 325 wide
// has its centre at 162.5, not at 150.
Vec2 JigsawCut::Centre(int column, int row) const {
    const Rect part = InPhoto(column, row);
    return {part.x + part.w / 2, part.y + part.h / 2};
}

Ref<JigsawNode> JigsawNode::Create(const std::string& photo_file, const std::string& outline_file,
                                   int columns, int rows) {
    const Ref<Picture> photo = Pictures::Get().Load(photo_file),
                       outlines = Pictures::Get().Load(outline_file);
    // Two of each are needed because Axis::overlap divides by count - 1.
    if (!photo || !outlines || columns < 2 || rows < 2) return {};
    const JigsawCut cut{photo->Size(), outlines->Size(), columns, rows};
    auto jigsaw = Make<JigsawNode>();
    jigsaw->columns_ = columns;
    jigsaw->rows_ = rows;
    // Rows outside, columns inside: At computes its index from this order.
    for (int row = 1; row <= rows; ++row) {
        for (int column = 1; column <= columns; ++column) {
            auto chip = Make<Sprite>(photo->Part(cut.InPhoto(column, row)));
            chip->SetPosition(cut.Centre(column, row));
            jigsaw->AddChild(chip);
            jigsaw->chips_.push_back({chip, outlines->Part(cut.InSheet(column, row))});
        }
    }
    // The whole pictures aren't needed: the chips get textures of their own when they are first drawn.
    Pictures::Get().Drop(photo_file);
    Pictures::Get().Drop(outline_file);
    return jigsaw;
}

bool JigsawNode::Clip(const std::string& photo_file, const std::string& outline_file,
                      const std::string& texture_file, int columns, int rows) {
    Pictures& pictures = Pictures::Get();
    const Ref<Picture> photo = pictures.Load(photo_file), outlines = pictures.Load(outline_file),
                       texture = pictures.Load(texture_file);
    // Nothing has been changed up to here, so a failed call leaves the node as it was.
    if (!photo || !outlines || !texture || columns < 2 || rows < 2) return false;
    const JigsawCut cut{photo->Size(), outlines->Size(), columns, rows};
    columns_ = columns;
    rows_ = rows;
    for (int row = 1; row <= rows; ++row) {
        for (int column = 1; column <= columns; ++column) {
            const Vec2 place = cut.Centre(column, row);
            auto outline = Make<Sprite>(outlines->Part(cut.InSheet(column, row)));
            outline->SetPosition(place);
            auto part = Make<Sprite>(photo->Part(cut.InPhoto(column, row)));
            part->SetPosition(place);
            // The shader gets the texture here, not the outline; the shape comes from the stencil
            // of the ClipNode.
            SetShader(part, texture, false, 1);
            auto clip = Make<ClipNode>(outline);
            clip->SetThreshold(0.48f);
            clip->AddChild(part);
            AddChild(clip);
            // The empty outline makes WithOutline refuse this chip. That matters because its node
            // is a ClipNode, which CloneJigsawChip must not cast to a Sprite.
            chips_.push_back({clip, {}});
        }
    }
    return true;
}

Ref<JigsawNode> JigsawNode::CreateClipped(const std::string& photo, const std::string& outlines,
                                          const std::string& texture, int columns, int rows,
                                          bool show_sketch) {
    auto jigsaw = Make<JigsawNode>();
    if (!jigsaw->Clip(photo, outlines, texture, columns, rows)) return {};
    if (show_sketch) {
        jigsaw->sketch_ = Make<Sprite>(photo);
        SetShader(jigsaw->sketch_, Pictures::Get().Load(texture), true, 1);
        // With its corner as anchor the photo starts at the node's origin, from which the chips'
        // centres are measured too. The order -1 puts it beneath them.
        jigsaw->sketch_->SetAnchor({});
        jigsaw->AddChild(jigsaw->sketch_, -1);
    }
    return jigsaw;
}

Ref<JigsawNode> JigsawNode::CreateClipped(const std::string& photo, const std::string& outlines,
                                          const std::string& sketch, const std::string& texture, int columns,
                                          int rows) {
    const Ref<JigsawNode> jigsaw = CreateClipped(photo, outlines, texture, columns, rows, false);
    if (!jigsaw) return {};
    jigsaw->sketch_ = Make<Sprite>(sketch);
    jigsaw->sketch_->SetAnchor({});
    jigsaw->AddChild(jigsaw->sketch_, -1);
    return jigsaw;
}

void JigsawNode::SetShader(Node* sprite, Ref<Picture> outline, bool grey, float grey_alpha, float value,
                           float secs) {
    const Ref<ProgramState> state = Put(sprite, "Jigsaw", std::move(outline), "u_Brightness", secs);
    // The shader takes 0 as grey and 1 as coloured.
    state->Set("u_isGrey", grey ? 0 : 1);
    state->Set("u_Grey_Alpha", grey_alpha);
    state->Set("u_Brightness_Value", value);
}

const JigsawNode::Chip* JigsawNode::At(int column, int row) const {
    // ClearJigsaw empties chips_ but keeps columns_ and rows_, so the range check alone wouldn't
    // do.
    if (column < 1 || column > columns_ || row < 1 || row > rows_ || chips_.empty()) return nullptr;
    // With 4 columns, column 3 of row 2 has the index (2 - 1) * 4 + 3 - 1 = 6.
    return &chips_[static_cast<size_t>((row - 1) * columns_ + column - 1)];
}

const JigsawNode::Chip* JigsawNode::WithOutline(int column, int row) const {
    const Chip* chip = At(column, row);
    return chip && chip->outline ? chip : nullptr;
}

Node* JigsawNode::GetJigsawChip(int column, int row) const {
    const Chip* chip = At(column, row);
    return chip ? chip->node.get() : nullptr;
}

Picture* JigsawNode::GetJigsawChipStencil(int column, int row) const {
    const Chip* chip = At(column, row);
    return chip ? chip->outline.get() : nullptr;
}

void JigsawNode::SetJigsawChipGrey(int column, int row, bool grey) {
    if (const Chip* chip = WithOutline(column, row)) SetShader(chip->node, chip->outline, grey, kGreyAlpha);
}

void JigsawNode::SetJigsawChipSprite(int column, int row) {
    if (const Chip* chip = WithOutline(column, row))
        ShaderCollection::SharedShaderCollection()->SetSpriteShader(chip->node);
}

// The copy has no parent yet. It takes over the picture, outline and position of the chip, but not
// its scale or a running effect.
Ref<Sprite> JigsawNode::CloneJigsawChip(int column, int row, bool grey, float grey_alpha) const {
    const Chip* chip = WithOutline(column, row);
    if (!chip) return {};
    // The cast holds because chips with an outline come from Create, which makes them as Sprites.
    auto copy = Make<Sprite>(Ref<Picture>(static_cast<Sprite*>(chip->node.get())->GetPicture()));
    copy->SetPosition(chip->node->Position());
    SetShader(copy, chip->outline, grey, grey_alpha);
    return copy;
}

// Without a delay, `run` has finished before this returns.
void JigsawNode::After(float delay, std::function<void()> run) {
    if (delay > 0)
        ActionCollection::SharedActionCollection()->DelayTimeFunc(this, delay, std::move(run));
    else
        run();
}

void JigsawNode::EffectJigsawChipBright(int column, int row, float value, float secs, bool grey,
                                        float delay) {
    // The lambda keeps its own copy of the chip, since a pointer into chips_ would dangle if
    // ClearJigsaw ran during the delay. The `secs` count from the end of the delay, when Put reads
    // the clock.
    if (const Chip* chip = WithOutline(column, row))
        After(delay,
              [=, chip = *chip] { SetShader(chip.node, chip.outline, grey, kGreyAlpha, value, secs); });
}

void JigsawNode::EffectJigsawChipGrey(int column, int row, float grey_alpha, float secs, float delay) {
    if (const Chip* chip = WithOutline(column, row))
        After(delay, [=, chip = *chip] {
            // Put writes u_Grey_StartTime and u_Grey_EndTime; the strength is added to the same
            // state afterwards.
            Put(chip.node, "JigsawTintGrey", chip.outline, "u_Grey", secs)->Set("u_Grey_Alpha", grey_alpha);
        });
}

void JigsawNode::EffectJigsawChipNormal(int column, int row, float secs, float delay) {
    if (const Chip* chip = WithOutline(column, row))
        After(delay,
              [=, chip = *chip] { Put(chip.node, "JigsawTintNormal", chip.outline, "u_Brightness", secs); });
}

void JigsawNode::EffectJigsawChipBrightDiffuse(int column, int row, float value, float secs, const Test& grey,
                                               const Visit& reached) {
    constexpr float kRingDelay = 0.045f;
    using Ring = std::vector<std::pair<int, int>>;  // steps to the right and down
    // The chip itself, its eight neighbours, then the four chips two steps away in a straight
    // line.
    const std::array<Ring, 3> rings{{{{0, 0}},
                                     {{-1, -1}, {-1, 0}, {-1, 1}, {0, -1}, {0, 1}, {1, -1}, {1, 0}, {1, 1}},
                                     {{-2, 0}, {2, 0}, {0, -2}, {0, 2}}}};
    for (size_t ring = 0; ring < rings.size(); ++ring) {
        const auto distance = static_cast<float>(ring);
        const float delay = kRingDelay * distance;
        for (const auto& [right, down] : rings[ring]) {
            const int x = column + right, y = row + down;
            if (!At(x, y)) continue;
            // With value 0.9 the rings get 0.9, 0.6 and 0.3. A later ring lasts shorter by its
            // delay, so all end together as long as `secs` exceeds 0.09. `grey` is asked now, not
            // when the ring starts.
            EffectJigsawChipBright(x, y, value * (3 - distance) / 3, secs - delay, grey && grey(x, y), delay);
            // This also runs for clipped chips, which At finds although the flash skips them.
            if (reached)
                ActionCollection::SharedActionCollection()->DelayTimeFunc(this, delay,
                                                                          [=] { reached(x, y); });
        }
    }
}

void JigsawNode::SaveJigsawTexture(const std::string& file, float scale, const Test& grey,
                                   std::function<void()> done) {
    auto canvas = Make<RenderTarget>(kSavedSize * scale);
    canvas->Clear();
    canvas->Begin();
    for (int column = 1; column <= columns_; ++column) {
        for (int row = 1; row <= rows_; ++row) {
            // Clones are drawn, so the chips on screen keep their look and place. Chips without an
            // outline yield no clone and are left out.
            const Ref<Sprite> chip = CloneJigsawChip(column, row, grey && grey(column, row), 0.9f);
            if (!chip) continue;
            chip->SetScale(scale);
            // Size and place shrink alike: at scale 0.5 the canvas is 790 by 360, and a chip at
            // (800, 400) is drawn at (400, 200).
            chip->SetPosition(chip->Position() * scale);
            canvas->Draw(chip.get());
        }
    }
    canvas->End();
    canvas->Save(file, [done = std::move(done)](bool written, const std::string&) {
        if (written && done) done();
    });
}

// The nodes leave the scene before the list lets go of them. The sketch stays.
void JigsawNode::ClearJigsaw() {
    for (const Chip& chip : chips_) chip.node->Remove();
    chips_.clear();
}

void JigsawNode::ClearSketch() {
    if (sketch_) sketch_->Remove();
    sketch_ = nullptr;
}

void JigsawNode::Clear() {
    ClearJigsaw();
    ClearSketch();
}
