// The slots of a figure: what each shows, where it is, and how it appears and disappears.
#include <algorithm>

#include "Implementary/Screen/SpineTools.h"
#include "Shared/Tools/SpineAction.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"

namespace {

// For callers that expect the slot to exist: a missing one is logged. GetSlot makes the same
// search silently.
BoneSlot* SlotOf(const Skeleton* figure, const std::string& slot) {
    BoneSlot* found = figure ? figure->FindSlot(slot) : nullptr;
    if (!found) LogFault("%s: no slot \"%s\"", figure ? "a figure" : "no figure", slot.c_str());
    return found;
}

// Runs the steps on the figure, then `done`.
void RunSteps(Skeleton* figure, Actions steps, Callback done) {
    // `done` is the last step of the same sequence, so if the figure's actions are stopped midway,
    // it doesn't run.
    steps.push_back(Call([done = std::move(done)] { Run(done); }));
    figure->Run(Sequence(std::move(steps)));
}

// Before a slot changes: stops the figure's other actions, and shows it.
BoneSlot* Begin(Skeleton* figure, BoneSlot* slot) {
    // A slot that was found also proves that the figure isn't null, because SlotOf finds nothing
    // without one.
    if (!slot) return nullptr;
    // This takes in the wait that restarts a cycle of two animations, and any slot steps still
    // running together with their `done`.
    figure->StopAllActions();
    figure->Show();
    return slot;
}

// Counts the edges that a ray from the point to the right crosses; an odd number means inside. In
// the square (0,0), (4,0), (4,4), (0,4), the point (1,2) has only the edge at x = 4 to its right,
// so it's inside. For an empty polygon `before` wraps around, but the loop doesn't run and the
// result is false.
bool IsInside(const std::vector<Vec2>& polygon, Vec2 point) {
    bool inside = false;
    for (size_t i = 0, before = polygon.size() - 1; i < polygon.size(); before = i++) {
        const Vec2 a = polygon[before], b = polygon[i];
        // The first test passes only if the edge's ends lie on different sides of the point's
        // height, so the division is never by zero. Treating equal heights the same way at both
        // ends keeps a shared corner from counting twice.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            inside = !inside;
    }
    return inside;
}

}  // namespace

BoneSlot* SpineTools::GetSlot(const Skeleton* figure, const std::string& slot) const {
    return figure ? figure->FindSlot(slot) : nullptr;
}
Bone* SpineTools::GetBone(const Skeleton* figure, const std::string& bone) const {
    return figure ? figure->FindBone(bone) : nullptr;
}

bool SpineTools::UpdateSlotSkin(Skeleton* figure, const std::string& slot, const std::string& attachment) {
    return figure && figure->SetAttachment(slot, attachment);
}
bool SpineTools::CopySlotSkin(Skeleton* to, const Skeleton* from, const std::string& slot) {
    const BoneSlot* shown = SlotOf(from, slot);
    // Only the attachment's name is handed over, so `to` needs a slot and an attachment of the
    // same names.
    return shown && UpdateSlotSkin(to, slot, shown->attachment);
}
bool SpineTools::SetSlotDefaultSkin(Skeleton* figure, const std::string& slot) {
    if (!figure || !figure->Data()) return false;
    const auto attachments = figure->Data()->Attachments(slot);
    // The default is the first attachment listed for the slot, not the one in the setup pose. With
    // an empty list the slot stays as it is.
    return !attachments.empty() && UpdateSlotSkin(figure, slot, attachments.front());
}
bool SpineTools::IsDisplaySkin(const Skeleton* figure, const std::string& slot) const {
    // Goes by the attachment's name alone: a slot faded to alpha 0 still counts as displayed.
    return !GetDisplaySkinName(figure, slot).empty();
}
std::string SpineTools::GetDisplaySkinName(const Skeleton* figure, const std::string& slot) const {
    const BoneSlot* shown = SlotOf(figure, slot);
    return shown ? shown->attachment : "";
}

void SpineTools::ReplaceSlotSkin(Skeleton* figure, const std::string& file, const std::string& slot) {
    ReplaceSlotAttachmentSkin(figure, slot, {}, file);
}
void SpineTools::ReplaceSlotAttachmentSkin(Skeleton* figure, const std::string& slot,
                                           const std::string& attachment, const std::string& file) {
    if (figure) figure->SetSlotPicture(slot, Pictures::Get().Load(file), attachment);
}
void SpineTools::ReleaseSlotAttachmentSkin(Skeleton* figure, const std::string& slot,
                                           const std::string& attachment) {
    // A null picture ends the replacement. `attachment` must be the name it was made under, which
    // is empty after ReplaceSlotSkin.
    if (figure) figure->SetSlotPicture(slot, nullptr, attachment);
}

void SpineTools::UpdateSlotAlpha(Skeleton* figure, const std::string& slot, float alpha) {
    if (BoneSlot* changed = SlotOf(figure, slot)) changed->a = alpha;
}
void SpineTools::UpdateSlotScale(Skeleton* figure, const std::string& slot, Vec2 scale) {
    // The scale belongs to the bone, so other slots on that bone and the bones below it change
    // size too. The same goes for the scaling actions below.
    if (BoneSlot* changed = SlotOf(figure, slot)) changed->bone->scale = scale;
}

void SpineTools::SetSlotPos(BoneSlot* slot, Vec2 place) {
    if (slot) slot->bone->place = place;
}
Vec2 SpineTools::GetSlotPos(const BoneSlot* slot) { return slot ? slot->bone->place : Vec2{}; }
void SpineTools::SetSlotRotate(BoneSlot* slot, float angle) {
    if (slot) slot->bone->rotation = angle;
}
float SpineTools::GetSlotRotate(const BoneSlot* slot) { return slot ? slot->bone->rotation : 0; }

// --- Coming and going

void SpineTools::SlotAppearAction(Skeleton* figure, const std::string& name, Callback done, float delay,
                                  bool keep_scale) {
    BoneSlot* slot = Begin(figure, SlotOf(figure, name));
    if (!slot) return;
    // Must be read before the next line sets the scale to zero.
    const Vec2 rest = keep_scale ? slot->bone->scale : Vec2{1, 1};
    // Done now and not as a step, so that nothing shows during the delay.
    slot->bone->scale = {};
    // Factors apply to the full size: with a `rest` of (0.5, 0.5), the first step goes to (0.15,
    // 0.7).
    const auto step = [&](float secs, float x, float y, Ease ease) {
        return Eased(SlotScaleTo::Create(slot, secs, rest.x * x, rest.y * y), ease);
    };
    // A wobble of 0.56 seconds after the delay: first narrow and tall, then wide and flat, then
    // ever closer to the full size.
    RunSteps(figure,
             {Wait(delay), step(0.056f, 0.3f, 1.4f, ElasticIn()), step(0.056f, 0.7f, 1.2f, RateIn(1.2f)),
              step(0.112f, 1.2f, 0.7f, RateOut(1.2f)), step(0.084f, 0.9f, 1.1f, RateIn(1)),
              step(0.084f, 1.1f, 0.9f, RateOut(1)), step(0.168f, 1, 1, ElasticOut())},
             std::move(done));
}

void SpineTools::SlotDisappearAction(Skeleton* figure, const std::string& name, Callback done, float delay,
                                     bool keep_scale) {
    // Doesn't go through Begin, so actions already running on the figure carry on.
    BoneSlot* slot = SlotOf(figure, name);
    if (!slot) return;
    figure->Show();
    const Vec2 rest = keep_scale ? slot->bone->scale : Vec2{1, 1};
    const auto step = [&](float x, float y) {
        return SlotScaleTo::Create(slot, 0.1f, rest.x * x, rest.y * y);
    };
    // The scale is restored in the same step that hides the figure, so the slot doesn't flash up,
    // yet has its full size when the figure is next shown.
    const auto hide = [figure, slot, rest] {
        slot->bone->scale = rest;
        figure->Hide();
    };
    // Four steps of 0.1 seconds: the slot squashes, stretches, narrows and is gone 0.4 seconds
    // after the delay.
    RunSteps(figure,
             {Wait(delay), step(1.3f, 0.7f), step(0.8f, 1.2f), step(0.3f, 1.1f), step(0, 0), Call(hide),
              done ? Wait(0.1f) : nullptr},
             std::move(done));
}

void SpineTools::SlotFadeIn(Skeleton* figure, const std::string& name, float secs, Callback done) {
    BoneSlot* slot = Begin(figure, SlotOf(figure, name));
    if (!slot) return;
    // Only alpha changes here. After SlotScaleOut the bone's scale is still 0, and fading in would
    // show nothing.
    slot->a = 0;
    // The leading :: names the action class; without it, the name would mean this method.
    RunSteps(figure, {::SlotFadeIn::Create(slot, secs)}, std::move(done));
}
// Unlike SlotDisappearAction, leaves the figure shown, with the slot transparent.
void SpineTools::SlotFadeOut(Skeleton* figure, const std::string& name, float secs, Callback done) {
    if (BoneSlot* slot = Begin(figure, SlotOf(figure, name)))
        RunSteps(figure, {::SlotFadeOut::Create(slot, secs)}, std::move(done));
}
void SpineTools::SlotScaleIn(Skeleton* figure, const std::string& name, float secs, Callback done) {
    BoneSlot* slot = Begin(figure, SlotOf(figure, name));
    if (!slot) return;
    // Brings back a slot that an earlier fade has left transparent.
    slot->a = 1;
    slot->bone->scale = {};
    // Ends at scale 1 whatever the bone had before; there's no `keep_scale` here.
    RunSteps(figure, {SlotScaleTo::Create(slot, secs, 1, 1)}, std::move(done));
}
void SpineTools::SlotScaleOut(Skeleton* figure, const std::string& name, float secs, Callback done) {
    if (BoneSlot* slot = Begin(figure, SlotOf(figure, name)))
        RunSteps(figure, {SlotScaleTo::Create(slot, secs, 0, 0)}, std::move(done));
}
void SpineTools::SlotFadeScaleIn(Skeleton* figure, const std::string& name, float secs, Callback done) {
    BoneSlot* slot = Begin(figure, SlotOf(figure, name));
    if (!slot) return;
    slot->a = 0;
    slot->bone->scale = {};
    // Both run side by side for the same time, so `done` comes once, after `secs` and not twice
    // that.
    RunSteps(figure, {Together({::SlotFadeIn::Create(slot, secs), SlotScaleTo::Create(slot, secs, 1, 1)})},
             std::move(done));
}
void SpineTools::SlotFadeScaleOut(Skeleton* figure, const std::string& name, float secs, Callback done) {
    if (BoneSlot* slot = Begin(figure, SlotOf(figure, name)))
        RunSteps(figure,
                 {Together({::SlotFadeOut::Create(slot, secs), SlotScaleTo::Create(slot, secs, 0, 0)})},
                 std::move(done));
}

// --- Places on the screen

Vec2 SpineTools::GetSlotWorldPos(const Skeleton* figure, const std::string& name) const {
    const BoneSlot* slot = SlotOf(figure, name);
    // This is the origin of the slot's bone, not the middle of its picture. A missing slot gives
    // (0, 0), which can't be told from a real place there.
    return slot ? figure->ToWorld(slot->bone->world) : Vec2{};
}

bool SpineTools::IsPosInBoundingBox(const Skeleton* figure, const std::string& name, Vec2 point) const {
    // Moves the point into the figure's space, so the outline can be tested as it is. Without an
    // outline of that name the answer is false.
    return figure && IsInside(figure->Polygon(name), figure->FromWorld(point));
}

Rect SpineTools::GetBoundingBox(const Skeleton* figure, const std::string& name) const {
    if (!figure) return {};
    std::vector<Vec2> corners = figure->Polygon(name);
    if (corners.empty()) {
        const Rect box = figure->PictureBounds();
        // These corners don't run around the box in order, which is fine for finding extremes but
        // wouldn't do for IsInside.
        corners = {{box.x, box.y}, {box.Right(), box.y}, {box.x, box.Top()}, {box.Right(), box.Top()}};
    }
    // There is at least one corner by now. Starting from it, and not from zero, keeps the origin
    // out of the result.
    Vec2 low = figure->ToWorld(corners.front()), high = low;
    for (const Vec2 corner : corners) {
        // Each corner is converted before comparing, because the figure may be turned: a 2 by 2
        // box at 45 degrees needs a rectangle about 2.83 wide.
        const Vec2 place = figure->ToWorld(corner);
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
