// A monster that lives in one slot of a skeleton. A hit lets an attachment appear there; kHitStart,
// kHitSign and kHitEnd follow at fixed times, not from an animation. Events of its table row, with their
// parameters:
//
//   600 text id of the slot's name, entrance (1 fades, 2 grows, 3 both, 4 pops in)
//   601 text ids of the attachments' names
//   602 shows the chosen attachment, not the first
//   604 an assigned role wakes it
#pragma once

#include "Implementary/GameObject/Monster/GameMonster.h"

class GameSpineSlotMonster final : public GameMonster {
public:
    static Ref<GameSpineSlotMonster> Create() { return Make<GameSpineSlotMonster>(); }

    void InitMonster(int type, Node* node, bool record = true) override;
    void RefreshSlot();
    Rect GetObjAreaInWorld() const override;
    bool OnCollision(GamePositiveObject* positive) override { return OnHit(positive); }
    void OnCollisionStop() override;  // the figure stands still until the hit is over
    bool IsMonsterStateComplete(const GameProp*) const override { return IsAppear(); }

    // --- Attachments, numbered from 0
    void Appear(int number);
    void Disappear();
    bool IsAppear() const;
    bool IsAppear(int number) const;
    IntList GetAttachmentIds() const { return row() ? row()->GetEventsParmsFromStart(601, 1) : IntList(); }
    bool IsAttachmentSelect() const { return ExistFsmEvent(602); }
    bool HandleActiveByAssignedRole() const { return ExistFsmEvent(604); }
    void ReplaceSkin(const std::string& file);  // shows `file` in place of the default attachment
    void ReplaceSkin(int res);

protected:
    bool OnActionMoment() override { return GameMonster::OnActionMoment(), false; }
    bool OnHitMoment() override;
    bool OnDoneMoment() override { return false; }  // the attachment stays visible
    void OnHitAtEndFrame() override;

private:
    std::string slot_;
};
