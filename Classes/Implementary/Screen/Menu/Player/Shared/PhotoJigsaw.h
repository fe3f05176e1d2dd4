// A party's photo as a jigsaw. Chips that were won since the last look light up one after the other, column
// by column, and are then stored as shown; the photo's small picture is drawn anew with them.
//
// The canvas is as large as the photo, and holds the bursts "Particle_effect_chip" and
// "Particle_effect_photo".
#pragma once

class ChapterInfo;
class JigsawNode;
class Node;
class Particles;

class PhotoJigsaw {
public:
    PhotoJigsaw() = default;
    explicit PhotoJigsaw(Node* canvas);

    // `first_chip`: seconds until the first new chip lights up. A new photo first shows its colours, which
    // fade. Returns the seconds until all new chips are lit; 0: the photo can't be shown as a jigsaw.
    float Show(ChapterInfo& photo, bool is_new, float first_chip);
    void Colour(float secs);  // gives the whole photo its colours back
    void Drop();

    static constexpr float kBetweenChips = 0.5f;  // seconds

private:
    bool Build(const ChapterInfo& photo);
    void Light(ChapterInfo& photo, int column, int row, float delay);

    // Owned by the layout.
    Node* canvas_ = nullptr;
    JigsawNode* jigsaw_ = nullptr;  // its tag is its chapter's id
    Particles *chip_burst_ = nullptr, *photo_sparks_ = nullptr;
    int columns_ = 0, rows_ = 0;
};
