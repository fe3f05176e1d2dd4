/*
 * Drives one node in three ways: as an armature through AnimationTools, as a skeleton through
 * Figures(), or with the layout timeline held in timeline_. The kind isn't stored: armature() and
 * spine_ani() cast the current node on each call and give null when it is something else. Armature
 * plays pass through StartAni, which connects frame events before playing, while starting or
 * posing the timeline first ends its earlier run. An Init function has to set the node before any
 * of these can work.
 */
#include "Implementary/GameObject/GameAniObject.h"

#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Data/Static/Assets/SpineFormationTbl.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/EffectNodes.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/layout/Layout.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/ImageView.h"

namespace {

AnimationTools& Armatures() { return *AnimationTools::SharedAnimationTools(); }

const SpineFormation* FindFormation(int id) {
    const SpineFormation* row = SpineFormationTbl::SharedSpineFormationTbl()->static_formation(id);
    if (!row) LogFault("no formation %d of a skeleton", id);
    return row;
}

Rect At(Vec2 corner, Vec2 size) { return {corner.x, corner.y, size.x, size.y}; }

}  // namespace

// The node must be in place before PlayAni looks for it. This is GameAniObject's own PlayAni, even
// when the object is of a derived class that declares another.
void GameAniObject::InitAniObj(Armature* armature, int ani_id, bool record) {
    InitObj(armature, record);
    PlayAni(ani_id);
}

void GameAniObject::InitSpineObj(Skeleton* skeleton, bool record) { InitObj(skeleton, record); }

void GameAniObject::InitEditorAni(Node* node, const std::string& file, bool record) {
    InitObj(node, record);
    timeline_ = BuildTimeline(file);
}

// Without a row for `ani_id` nothing happens, not even InitObj, so the object keeps the node it
// had.
void GameAniObject::InitEditorAni(Node* node, int ani_id, bool record) {
    if (const Ani* row = AniTbl::SharedAniTbl()->ani(ani_id))
        InitEditorAni(node, row->ani_file_path(), record);
}

Armature* GameAniObject::armature() const { return dynamic_cast<Armature*>(node()); }
Skeleton* GameAniObject::spine_ani() const { return dynamic_cast<Skeleton*>(node()); }

// --- Armatures

bool GameAniObject::StartAni(const std::function<bool(Armature*)>& play) {
    Armature* figure = armature();
    if (!figure) return false;
    // Connected before playing, so that events raised during the start aren't lost. The weak
    // pointer matters because the armature can outlive this object.
    figure->on_frame = [self = Weak<GameAniObject>(this)](const std::string& bone, const std::string& name,
                                                          int frame, int shown_frame) {
        if (self) self->AnimationFrameEventListener(bone, name, frame, shown_frame);
    };
    if (play(figure)) return true;
    // A failed start leaves the armature with no frame listener, not even the one from an earlier
    // play.
    figure->on_frame = nullptr;
    return false;
}

bool GameAniObject::PlayAni(const AniRef& movement, OnMovement on_movement) {
    SetVisible(true);
    return StartAni([&](Armature* figure) {
        // Drops the callback of the previous movement, so that it can't receive events of this
        // one.
        figure->on_movement = nullptr;
        return Armatures().PlayAnimation(figure, movement, on_movement);
    });
}

// Starts `second` and then lets `first` replace it. If `second` fails, `first` isn't tried; if
// only `first` fails, `second` goes on playing but the result is false. `on_movement` goes to
// `first` alone.
bool GameAniObject::PlayAni(int first, int second, OnMovement on_movement) {
    return PlayAni(second) && PlayAni(first, std::move(on_movement));
}

// The first event other than Start hides the object, whatever its kind. The result tells only that
// there is an armature, not that the animation was found.
bool GameAniObject::PlayAniOnce(int id) {
    PlayAni(id, [self = Weak<GameAniObject>(this)](Armature::Event event) {
        if (self && event != Armature::Event::Start) self->SetVisible(false);
    });
    return armature() != nullptr;
}

bool GameAniObject::PlayReverseAni(int id, int wrap) {
    return StartAni([=](Armature* figure) {
        const int shown = figure->Frame();
        // With 30 frames and frame 10 shown, `wrap` 0 gives 30 - 10 - 1 + 10 = 29, the last frame;
        // -1 gives 19; 4 adds 10 % 4 = 2 to that and gives 21.
        const int beyond = wrap == 0 ? shown : wrap == -1 ? 0 : shown % wrap;
        return Armatures().GoToPlayAnimation(figure, id,
                                             Armatures().GetAnimationFrames(figure, id) - shown - 1 + beyond);
    });
}

bool GameAniObject::PlayAniPauseToStart(int id) {
    SetVisible(true);
    return StartAni([=](Armature* figure) { return Armatures().GoToPauseAnimation(figure, id, 0); });
}

bool GameAniObject::PlayGoToAniLastFrame(int id) {
    SetVisible(true);
    return StartAni([=](Armature* figure) { return Armatures().GoToLastFramePlayAnimation(figure, id); });
}

bool GameAniObject::IsPlayAni() const { return Armatures().IsAnimationPlay(armature()); }
bool GameAniObject::IsPlayAni(int id) const { return Armatures().IsAnimationPlay(armature(), id); }
bool GameAniObject::IsPauseAni() const { return Armatures().IsAnimationPause(armature()); }
bool GameAniObject::IsPauseAni(int id) const { return Armatures().IsCurrentAnimationPause(armature(), id); }
bool GameAniObject::IsCurrentAni(int id) const { return Armatures().IsCurrentAnimation(armature(), id); }

void GameAniObject::PauseAni() {
    Armatures().PauseAnimation(armature());
    Figures().PauseAnimation(spine_ani());
}

// A paused armature is resumed and gives true. Otherwise the result tells whether there is a
// skeleton, so an armature that wasn't paused gives false.
bool GameAniObject::ResumeAni() {
    if (IsPauseAni()) {
        Armatures().ResumeAnimation(armature());
        return true;
    }
    Figures().ResumeAnimation(spine_ani());
    return spine_ani() != nullptr;
}

void GameAniObject::StopAni() {
    if (Armature* figure = armature()) {
        Armatures().StopAnimation(figure);
        figure->on_frame = nullptr;
    }
    StopSpine();
}

// --- Bones

Node* GameAniObject::BoneDisplay(const std::string& bone) const {
    const Armature* figure = armature();
    if (figure && !figure->HasBone(bone))
        LogFault("%s: no bone \"%s\"", figure->Name().c_str(), bone.c_str());
    return figure ? figure->Display(bone) : nullptr;
}

void GameAniObject::SetAniBoneVisible(const std::string& bone, bool visible) {
    if (Node* display = BoneDisplay(bone)) display->SetVisible(visible);
}

void GameAniObject::RefreshAniRes(const std::string& bone, int display) {
    if (Armature* figure = armature(); figure && figure->HasBone(bone)) figure->ShowDisplay(bone, display);
}

void GameAniObject::ChangeAniRes(const std::string& bone, int res_id, bool by_name) {
    ChangeAniRes(bone, FindRes(res_id), by_name);
}

void GameAniObject::ChangeAniRes(const std::string& bone, const StaticRes* res, bool by_name) {
    if (res) ChangeAniRes(bone, res->file(), by_name);
}

void GameAniObject::ChangeAniRes(const std::string& bone, const std::string& file, bool by_name) {
    if (Armature* figure = armature()) EffectNodes::ChangeAniRes(figure, bone, file, by_name);
}

// Changes opacity as well as visibility. SetAniBoneVisible calls only SetVisible, so bringing the
// picture back takes the opacity too.
void GameAniObject::RemoveAniRes(const std::string& bone) {
    Node* display = BoneDisplay(bone);
    if (!display) return;
    display->Hide();
    display->SetOpacity(0);
}

// Gives null also when the bone shows something other than a Sprite; the area functions below then
// return a default Rect.
Sprite* GameAniObject::GetBone(const std::string& bone) const {
    return dynamic_cast<Sprite*>(BoneDisplay(bone));
}

Rect GameAniObject::GetBoneArea(const std::string& bone) const {
    const Sprite* sprite = GetBone(bone);
    return sprite ? At({}, sprite->Size()) : Rect{};
}

Rect GameAniObject::GetBoneAreaInWorld(const std::string& bone) const {
    const Sprite* sprite = GetBone(bone);
    return sprite ? At(sprite->ToWorld(Vec2{}), sprite->Size()) : Rect{};
}

// --- Skeletons

bool GameAniObject::PlaySpine(const AniRef& ani, const SpineEvents& events, bool loop, bool reset) {
    return Figures().PlayAnimation(spine_ani(), ani, events, loop, reset);
}

bool GameAniObject::PlaySpine(const AniRef& first, const AniRef& second, float delay,
                              const SpineEvents& events) {
    return Figures().PlayAnimation(spine_ani(), first, second, delay, events);
}

bool GameAniObject::PlayMixSpine(const AniRef& first, const AniRef& second, bool mix, float delay,
                                 bool loop_second, const SpineEvents& events) {
    return Figures().PlayMixAnimation(spine_ani(), first, second, mix, delay, loop_second, events);
}

// The final false is what sets this apart from PlayMixSpine, which leaves that argument at its
// default.
bool GameAniObject::PlayMix2Spine(const AniRef& first, const AniRef& second, bool mix, float delay,
                                  bool loop_second, const SpineEvents& events) {
    return Figures().PlayMixAnimation(spine_ani(), first, second, mix, delay, loop_second, events, false);
}

bool GameAniObject::PlayMix3Spine(const AniRef& first, const AniRef& second, const AniRef& third,
                                  const SpineTools::Chain3& chain, const SpineEvents& events) {
    return Figures().PlayMix3Animation(spine_ani(), first, second, third, chain, events);
}

bool GameAniObject::PlayMix3Spine(const AniRef& first, const AniRef& second, const AniRef& third,
                                  const SpineTools::Chain3& chain, const SpineTools::After3& after) {
    return Figures().PlayMix3Animation(spine_ani(), first, second, third, chain, after);
}

bool GameAniObject::PlayMixBackSpine(const AniRef& first, const AniRef& second, bool mix, bool mix_back,
                                     float delay, const SpineEvents& events) {
    return Figures().PlayMixBackAnimation(spine_ani(), first, second, mix, mix_back, delay, events);
}

void GameAniObject::StopSpine() { Figures().StopAnimation(spine_ani()); }

void GameAniObject::RefreshSpineSlotAttachment(const std::string& slot, const std::string& attachment) {
    Figures().UpdateSlotSkin(spine_ani(), slot, attachment);
}

// A 0 stands for no formation or no picture and returns before the lookups, so it isn't logged as
// missing. Both rows must exist, or the slot stays as it is.
void GameAniObject::RefreshSpineSkin(Skeleton* skeleton, int formation, int res_id) {
    if (formation == 0 || res_id == 0) return;
    const SpineFormation* row = FindFormation(formation);
    const StaticRes* res = FindRes(res_id);
    if (row && res)
        Figures().ReplaceSlotAttachmentSkin(skeleton, row->slot(), row->attachment(), res->file());
}

void GameAniObject::ReleaseSpineSkin(int formation) {
    if (const SpineFormation* row = formation == 0 ? nullptr : FindFormation(formation))
        Figures().ReleaseSlotAttachmentSkin(spine_ani(), row->slot(), row->attachment());
}

// --- The timeline

void GameAniObject::PlayEditorAction(bool loop, Callback on_last, OnFrameEvent on_event) {
    PlayEditorAction(std::string(), loop, std::move(on_last), std::move(on_event));
}

void GameAniObject::PlayEditorAction(const std::string& range, bool loop, Callback on_last,
                                     OnFrameEvent on_event) {
    if (!timeline_ || !node()) return;
    // This clears both callbacks, so the new ones can only be set after it. It also takes the
    // timeline off the node before RunOn puts it on again.
    StopEditorAction();
    timeline_->RunOn(node());
    if (range.empty())
        timeline_->PlayFrom(0, loop);
    else
        timeline_->Play(range, loop);
    timeline_->OnLastFrame(std::move(on_last));
    timeline_->OnEvent(std::move(on_event));
}

void GameAniObject::PlayEditorAction(int ani_id, bool loop, Callback on_last, OnFrameEvent on_event) {
    const Ani* row = AniTbl::SharedAniTbl()->ani(ani_id);
    // Rows of another type are ignored. The name "null" in the table stands for the whole
    // timeline: it becomes an empty range, which plays from frame 0.
    if (!row || row->type() != Ani::kTimeline) return;
    PlayEditorAction(row->ani_name() == "null" ? std::string() : row->ani_name(), loop, std::move(on_last),
                     std::move(on_event));
}

void GameAniObject::GoToEditorAction(int frame) {
    if (!timeline_ || !node()) return;
    StopEditorAction();
    timeline_->Bind(node());
    timeline_->PoseAt(frame);
}

// If the range exists and starts at frame 40, the node is posed at 40 and `frame` is ignored.
void GameAniObject::GoToEditorAction(const std::string& range, int frame) {
    if (timeline_) GoToEditorAction(timeline_->HasRange(range) ? timeline_->FirstFrame(range) : frame);
}

// The callbacks go too, so a stopped run can't report its last frame later, and whatever they
// captured is released.
void GameAniObject::StopEditorAction() {
    if (!timeline_) return;
    timeline_->StopPlaying();
    timeline_->OnLastFrame({});
    timeline_->OnEvent({});
    if (node()) node()->StopAction(timeline_);
}

// --- As a level object

void GameAniObject::StopAll() {
    GameObject::StopAll();
    Armatures().StopAnimation(armature());
    StopSpine();
    StopEditorAction();
}

void GameAniObject::Clear() {
    GameObject::Clear();
    timeline_ = nullptr;
}

// If `other` is null or not a GameAniObject, nothing is copied, not even the part that belongs to
// GameObject.
void GameAniObject::CopyFrom(const Object* other) {
    if (dynamic_cast<const GameAniObject*>(other)) GameObject::CopyFrom(other);
}

// For an armature of 50 by 80 at scale 2 this is a box of 100 by 160 with its corner at 0, 0.
// Other kinds of node use GameObject's area.
Rect GameAniObject::GetObjArea() const {
    return armature() ? At({}, node()->Size() * node()->Scale()) : GameObject::GetObjArea();
}

Rect GameAniObject::GetObjAreaInWorld() const {
    return armature() ? At(GetWorldPos(), node()->Size() * node()->Scale()) : GameObject::GetObjAreaInWorld();
}
