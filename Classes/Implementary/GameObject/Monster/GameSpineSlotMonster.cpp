/*
 * Lets attachments appear in one slot of a skeleton and replaces the frame events of a hit
 * animation by timers. OnHitMoment calls Appear, which reports the start at once and the sign and
 * end later, so GameMonster counts hits as usual. The slot's name must be read from event 600
 * before anything is shown, which InitMonster sees to.
 */
#include "Implementary/GameObject/Monster/GameSpineSlotMonster.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "engine/animation/Skeleton.h"

void GameSpineSlotMonster::InitMonster(int type, Node* node, bool record) {
    GameMonster::InitMonster(type, node, record);
    RefreshSlot();
}

void GameSpineSlotMonster::RefreshSlot() {
    if (ExistFsmEvent(600)) slot_ = Texts().str(Parm(600, 1));
}

Rect GameSpineSlotMonster::GetObjAreaInWorld() const {
    // Without a skeleton, row, rectangle or slot the area is taken from the node; otherwise it is
    // measured from the slot and so follows it.
    if (!spine_ani() || !row() || row()->trigger_rect() == Rect{} || !Figures().GetSlot(spine_ani(), slot_))
        return GameMonster::GetObjAreaInWorld();
    const Rect& area = row()->trigger_rect();
    const Vec2 corner = area.Origin() * initial_scale() + Figures().GetSlotWorldPos(spine_ani(), slot_),
               size = area.Size() * initial_scale();
    return {corner.x, corner.y, size.x, size.y};
}

// --- Hits

bool GameSpineSlotMonster::OnHitMoment() {
    if (!GameMonster::OnHitMoment()) return false;
    // With event 602 the number is the one last given to RefreshAniResForEvent. It is -1 before
    // that, which Appear ignores.
    Appear(IsAttachmentSelect() ? resource_index() : 0);
    return true;
}

// Stops only the animation: the attachment goes on appearing.
void GameSpineSlotMonster::OnCollisionStop() {
    if (spine_ani()) spine_ani()->SetTimeScale(0);
}

void GameSpineSlotMonster::OnHitAtEndFrame() {
    // Undoes the stop that OnCollisionStop makes at the sign report when more hits are needed: the
    // figure then stands still from 0.4 to 0.8 seconds. It has to move again before the base goes
    // to idle or done.
    if (spine_ani()) spine_ani()->SetTimeScale(1);
    GameMonster::OnHitAtEndFrame();
}

// --- Attachments

void GameSpineSlotMonster::Appear(int number) {
    constexpr float kSignSecs = 0.4f, kSecs = 0.8f;
    enum Entrance { kFades = 1, kGrows, kFadesAndGrows, kPopsIn };
    const IntList ids = GetAttachmentIds();
    Skeleton* figure = spine_ani();
    // Returns before any report, so a wrong number starts no hit. Three attachments allow 0 to 2.
    if (!figure || number < 0 || number >= static_cast<int>(ids.size())) return;
    // The attachment has to be in the slot before an entrance can work on it.
    Figures().UpdateSlotSkin(figure, slot_, Texts().str(EntryOr0(ids, number)));
    OnHitEvent(kHitStart);
    RunLater(kSignSecs, [this] { OnHitEvent(kHitSign); });
    RunLater(kSecs, [this] { OnHitEvent(kHitEnd); });
    // With any other value the attachment is simply there, without an entrance.
    switch (Parm(600, 2)) {
        case kFades:
            Figures().SlotFadeIn(figure, slot_, kSecs);
            break;
        case kGrows:
            Figures().SlotScaleIn(figure, slot_, kSecs);
            break;
        case kFadesAndGrows:
            Figures().SlotFadeScaleIn(figure, slot_, kSecs);
            break;
        case kPopsIn:
            Figures().SlotAppearAction(figure, slot_, {}, 0, true);
            break;
    }
    PlaySound(kTriggerSound);
}

void GameSpineSlotMonster::Disappear() {
    if (spine_ani()) Figures().UpdateSlotSkin(spine_ani(), slot_, "");
}

bool GameSpineSlotMonster::IsAppear() const {
    return spine_ani() && Figures().IsDisplaySkin(spine_ani(), slot_);
}

bool GameSpineSlotMonster::IsAppear(int number) const {
    // Compares names, so an attachment listed twice is found under both numbers.
    const IntList ids = GetAttachmentIds();
    return spine_ani() && number >= 0 && number < static_cast<int>(ids.size()) &&
           Figures().GetDisplaySkinName(spine_ani(), slot_) == Texts().str(EntryOr0(ids, number));
}

void GameSpineSlotMonster::ReplaceSkin(int res) {
    if (const StaticRes* picture = FindRes(res)) ReplaceSkin(picture->file());
}

void GameSpineSlotMonster::ReplaceSkin(const std::string& file) {
    if (!spine_ani()) return;
    // Puts the default attachment back first, since that is the one `file` replaces.
    Figures().SetSlotDefaultSkin(spine_ani(), slot_);
    Figures().ReplaceSlotSkin(spine_ani(), file, slot_);
    PlaySound(kTriggerSound);
}
