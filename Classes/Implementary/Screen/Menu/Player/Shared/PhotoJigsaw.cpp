/*
 * Shows a chapter's photo as a jigsaw and plays the lighting of newly won chips. Show gets the
 * jigsaw from Build, sets each chip's look and gives each new chip a start time; Light plays one
 * chip, and Settle finishes after the last. The delayed steps are tied to the jigsaw node, so
 * stopping its actions in Build cancels what an earlier showing left waiting.
 */
#include "Implementary/Screen/Menu/Player/Shared/PhotoJigsaw.h"

#include <utility>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/JigsawNode.h"
#include "engine/render/Particles.h"

namespace {

// Columns and rows count from 1, chips from 0, row by row. In a photo 4 chips wide, column 2 of
// row 3 is chip 1 + 4 * 2 = 9.
int IndexOf(const ChapterInfo& photo, int column, int row) {
    return column - 1 + static_cast<int>(photo.static_chapter()->photo_size().x) * (row - 1);
}

void Emit(Particles* particles, EAudioId sound) {
    Sounds().PlayEffect(sound);
    particles->Show();
    particles->Restart();
}

// Completes the unlocking for the whole photo and then saves its small picture, so that the
// picture takes in the new chips.
void Settle(ChapterInfo& photo, JigsawNode& jigsaw) {
    constexpr float kIconScale = 172.f / 720;
    photo.UnlockPhotoChipsComplete(true);
    jigsaw.SaveJigsawTexture(photo.GetChapterPhotoDynamicIconPath(), kIconScale, [&](int column, int row) {
        return photo.IsPhotoChipLock(IndexOf(photo, column, row));
    });
}

}  // namespace

PhotoJigsaw::PhotoJigsaw(Node* canvas) : canvas_(canvas) {
    WidgetLookup::Bind(canvas,
                       {{"Particle_effect_chip", chip_burst_}, {"Particle_effect_photo", photo_sparks_}});
}

bool PhotoJigsaw::Build(const ChapterInfo& photo) {
    if (jigsaw_ && jigsaw_->Tag() == photo.id()) {
        jigsaw_->StopAllActions();  // effects of the last showing may still run
        return true;
    }
    // The old jigsaw goes before the checks below, so a failed build can't leave another chapter's
    // photo on show.
    Drop();
    const StaticRes *picture = photo.GetChapterPhotoRes(), *outlines = photo.GetChapterPhotoStencil();
    if (!picture || !outlines) return false;
    const Vec2 grid = photo.static_chapter()->photo_size();
    columns_ = static_cast<int>(grid.x);
    rows_ = static_cast<int>(grid.y);
    const Ref<JigsawNode> jigsaw = JigsawNode::Create(picture->file(), outlines->file(), columns_, rows_);
    if (!jigsaw) return false;
    jigsaw->SetTag(photo.id());
    // From here the canvas keeps the jigsaw alive; `jigsaw_` is a plain pointer.
    canvas_->AddChild(jigsaw);
    jigsaw_ = jigsaw.get();
    return true;
}

void PhotoJigsaw::Drop() {
    // The pointer is cleared before the node is removed, since removal may destroy it.
    if (jigsaw_) std::exchange(jigsaw_, nullptr)->Remove();
}

float PhotoJigsaw::Show(ChapterInfo& photo, bool is_new, float first_chip) {
    constexpr EAudioId kFirstSight = 139;
    constexpr float kSparkSecs = 3.5f, kInColourSecs = 2, kGreyingSecs = 3, kGreyness = 0.6f;
    SetShown({photo_sparks_, chip_burst_}, false);
    if (!Build(photo)) {
        photo.UnlockPhotoChipsComplete(false);  // or its new chips would stay new for ever
        return 0;
    }
    if (is_new) {
        Emit(photo_sparks_, kFirstSight);
        Animations().DelayTimeFunc(jigsaw_, kSparkSecs, [sparks = photo_sparks_] { sparks->Hide(); });
    }
    const bool has_news = photo.HasNewUnlockChip();
    // With `first_chip` 1 and three new chips, they light at 1, 1.5 and 2 seconds. Settle then
    // runs at 2.5, which is also the value returned.
    float secs = first_chip;
    for (int column = 1; column <= columns_; ++column)
        for (int row = 1; row <= rows_; ++row) {
            const int chip = IndexOf(photo, column, row);
            // A new photo starts with all its chips in colour and greys them over time. A known
            // one gets its greys at once, for the chips not yet unlocked.
            if (is_new) {
                jigsaw_->SetJigsawChipSprite(column, row);
                jigsaw_->EffectJigsawChipGrey(column, row, kGreyness, kGreyingSecs, kInColourSecs);
            } else {
                jigsaw_->SetJigsawChipGrey(column, row, !photo.IsPhotoChipUnlock(chip));
            }
            if (!photo.IsPhotoChipNewUnlock(chip)) continue;
            Light(photo, column, row, secs);
            secs += kBetweenChips;
        }
    if (has_news)
        Animations().DelayTimeFunc(
            jigsaw_, secs, [jigsaw = jigsaw_, kept = Ref<ChapterInfo>(&photo)] { Settle(*kept, *jigsaw); });
    return secs;
}

void PhotoJigsaw::Light(ChapterInfo& photo, int column, int row, float delay) {
    constexpr float kBrightness = 0.6f, kWaveSecs = 1.5f;
    constexpr EAudioId kChipLights = 140;
    // Captures the nodes and a Ref to the chapter but not this object, so the step doesn't depend
    // on the PhotoJigsaw still being there.
    const auto light = [=, jigsaw = jigsaw_, burst = chip_burst_, kept = Ref<ChapterInfo>(&photo)] {
        // Each chip is marked in its own turn, so a showing that is cut short leaves the later
        // ones unmarked.
        kept->UnlockPhotoChipComplete(IndexOf(*kept, column, row), false);
        jigsaw->EffectJigsawChipBrightDiffuse(column, row, kBrightness, kWaveSecs, [&](int x, int y) {
            return !kept->IsPhotoChipUnlock(IndexOf(*kept, x, y));
        });
        // All chips share one burst, so it is moved and restarted for each.
        burst->SetPosition(jigsaw->GetJigsawChip(column, row)->Position());
        Emit(burst, kChipLights);
    };
    Animations().DelayTimeFunc(jigsaw_, delay, light);
}

// Does nothing if no jigsaw has been built.
void PhotoJigsaw::Colour(float secs) {
    for (int column = 1; jigsaw_ && column <= columns_; ++column)
        for (int row = 1; row <= rows_; ++row) jigsaw_->EffectJigsawChipNormal(column, row, secs, 0);
}
