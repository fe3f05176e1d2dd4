// A photo cut into chips, each with its own outline. A chip can flash, and turn grey or coloured.
//
// Chips are counted from 1, row 1 at the top. Calls outside the grid do nothing.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Node.h"

class Picture;
class Sprite;

// How a photo and the sheet with its outlines are cut. Neighbouring chips overlap in the photo, but lie side
// by side in the sheet, which is larger by the overlaps.
struct JigsawCut {
    Vec2 photo, sheet;
    int columns = 2, rows = 2;  // at least 2 of each

    Rect InPhoto(int column, int row) const;  // from the lower left, like all places here
    Rect InSheet(int column, int row) const;
    Vec2 Centre(int column, int row) const;
};

class JigsawNode : public Node {
public:
    using Test = std::function<bool(int column, int row)>;
    using Visit = std::function<void(int column, int row)>;

    // Null if a picture can't be loaded.
    static Ref<JigsawNode> Create(const std::string& photo, const std::string& outlines, int columns,
                                  int rows);
    // Cuts the photo by using the outlines as stencils. These chips take no effects. Beneath them lies the
    // picture `sketch`, or with `show_sketch` the photo in grey.
    static Ref<JigsawNode> CreateClipped(const std::string& photo, const std::string& outlines,
                                         const std::string& texture, int columns, int rows, bool show_sketch);
    static Ref<JigsawNode> CreateClipped(const std::string& photo, const std::string& outlines,
                                         const std::string& sketch, const std::string& texture, int columns,
                                         int rows);

    Node* GetJigsawChip(int column, int row) const;
    Picture* GetJigsawChipStencil(int column, int row) const;
    void SetJigsawChipGrey(int column, int row, bool grey);
    void SetJigsawChipSprite(int column, int row);  // as a plain rectangle, in its colours
    Ref<Sprite> CloneJigsawChip(int column, int row, bool grey, float grey_alpha) const;

    void EffectJigsawChipBright(int column, int row, float value, float secs, bool grey, float delay);
    void EffectJigsawChipGrey(int column, int row, float grey_alpha, float secs, float delay);
    void EffectJigsawChipNormal(int column, int row, float secs, float delay);
    // A flash that spreads from a chip over its neighbours. `grey` says which chips stay grey.
    void EffectJigsawChipBrightDiffuse(int column, int row, float value, float secs, const Test& grey,
                                       const Visit& reached = {});

    // Saves all chips as one picture of the design's size times `scale`. `done` runs only if that succeeded.
    void SaveJigsawTexture(const std::string& file, float scale, const Test& grey,
                           std::function<void()> done = {});

    void ClearJigsaw();
    void ClearSketch();
    void Clear();

private:
    struct Chip {
        Ref<Node> node;
        Ref<Picture> outline;  // null after CreateClipped
    };
    static void SetShader(Node* sprite, Ref<Picture> outline, bool grey, float grey_alpha, float value = 0,
                          float secs = 0);
    const Chip* At(int column, int row) const;
    const Chip* WithOutline(int column, int row) const;
    bool Clip(const std::string& photo, const std::string& outlines, const std::string& texture, int columns,
              int rows);
    void After(float delay, std::function<void()> run);

    int columns_ = 0, rows_ = 0;
    std::vector<Chip> chips_;  // row by row
    Ref<Sprite> sketch_;
};
