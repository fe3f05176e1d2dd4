/*
 * Creates armatures and particles from table rows or file names, plays them, and starts or stops
 * timelines of views. Calls by id look up a row first, and a missing row is logged and gives null.
 * The new nodes belong to their parent, so the raw pointers handed out are good only while they
 * stay there. The object itself keeps no record of what it added: later calls find particles by
 * name and take armatures as arguments.
 */
#include "Implementary/Screen/AnimationTools.h"

#include "Core/Common.h"
#include "Core/Singleton.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/Data/Static/Assets/ParticleTbl.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Log.h"
#include "engine/layout/Timeline.h"
#include "engine/render/Particles.h"
#include "engine/widgets/ImageView.h"

namespace {

constexpr int kPlaysOnce = 947;  // this movement never loops, whatever `loop` or its file says

// Passes the row through unchanged, so that callers can look up and report in one expression.
template <class Row>
const Row* Known(const Row* row, const char* kind, int id) {
    if (!row) LogFault("%s %d: the table has no such row", kind, id);
    return row;
}
const Ani* AniRow(int id) { return Known(AniTbl::SharedAniTbl()->ani(id), "animation", id); }
const Particle* ParticleRow(int id) {
    return Known(ParticleTbl::SharedParticalTbl()->particle(id), "particle effect", id);
}

}  // namespace

AnimationTools* AnimationTools::SharedAnimationTools() { return Singleton<AnimationTools>::Get(); }
void AnimationTools::PurgeAnimationTools() { Singleton<AnimationTools>::Purge(); }

// --- New armatures

Armature* AnimationTools::AddAnimation(const std::string& file, const std::string& armature, Node* parent,
                                       int tag, Vec2 place) {
    if (!parent) {
        LogFault("%s: no node for the armature", file.c_str());
        return nullptr;
    }
    // Must come before Create, which gets the armature's name but not the file it's in.
    Armature::Register(file);
    const Ref<Armature> made = Armature::Create(armature);
    if (!made) {
        LogFault("%s: no armature \"%s\"", file.c_str(), armature.c_str());
        PlatformInterface::SharedPlatformInterface()->SetCrashlyStringValue(
            "AddAnimationError", "path:" + file + "-file:" + armature);
        return nullptr;
    }
    made->SetTag(tag);
    // A place of (0, 0) counts as not given. In a parent of 200 x 100 with its anchor at (0.5,
    // 0.5) the armature then goes to (100, 50).
    made->SetPosition(place == Vec2{} ? parent->Size() * parent->Anchor() : place);
    made->Hide();
    parent->AddChild(made, parent->Order());
    return made;
}

// The animation's id also becomes the tag of the new armature.
Armature* AnimationTools::AddAnimation(int id, Node* parent, Vec2 place) {
    const Ani* row = AniRow(id);
    return row ? AddAnimation(row->ani_file_path(), row->ani_file_name(), parent, id, place) : nullptr;
}

Armature* AnimationTools::AddAnimationAndPlay(int id, Node* parent, Vec2 place) {
    Armature* armature = AddAnimation(id, parent, place);
    // An armature exists only if the row was found, so the second lookup can't give null here.
    if (armature) PlayAnimation(armature, AniRow(id)->ani_name());
    return armature;
}

Armature* AnimationTools::AddAnimationAndPlay(const std::string& file, const std::string& name,
                                              const std::string& movement, Node* parent, int tag,
                                              Vec2 place) {
    Armature* armature = AddAnimation(file, name, parent, tag, place);
    if (armature) PlayAnimation(armature, movement);
    return armature;
}

Armature* AnimationTools::PlayAndRemoveAnimation(int id, Node* parent, Vec2 place, int tag, int order,
                                                 Callback done, float speed) {
    Armature* armature = AddAnimation(id, parent, place);
    if (!armature) return nullptr;
    // Replaces the tag that AddAnimation set, which was the animation's id.
    armature->SetTag(tag);
    armature->SetOrder(order);
    // Other events of the movement are ignored. The armature is removed before `done` runs, so
    // `done` must not count on it still being under its parent.
    const auto leave = [armature, done = std::move(done)](Armature::Event event) {
        if (event != Armature::Event::Complete) return;
        armature->Remove();
        Run(done);
    };
    // Runs `done` and removes the armature also when it lacks the movement.
    if (!PlayAnimation(armature, AniRow(id)->ani_name(), leave, speed))
        Common::SharedActionCollection()->DelayTimeFunc(armature, 0,
                                                        [leave] { leave(Armature::Event::Complete); });
    // This pointer is good only until the removal above, so callers mustn't keep it beyond `done`.
    return armature;
}

// --- Playing

bool AnimationTools::PlayAnimation(Armature* armature, const AniRef& movement, OnMovement on_movement,
                                   float speed, int loop) {
    if (!armature || !movement.known) return false;
    armature->Show();
    // The armature is already visible at this point, but without the movement it isn't stopped:
    // whatever it was playing goes on.
    if (!armature->HasMovement(movement.name)) return false;
    armature->Stop();
    // Without a new handler the armature's earlier one isn't replaced here, so pass one if the old
    // one shouldn't hear of this movement.
    if (on_movement)
        armature->on_movement = [run = std::move(on_movement)](Armature*, Armature::Event event,
                                                               const std::string&) { run(event); };
    armature->SetSpeed(speed);
    // For the movement that plays once, a `loop` of -1 or 1 alike is passed on as 0.
    return armature->Play(movement.name, movement.id == kPlaysOnce ? 0 : loop);
}

// Calls Play directly rather than through PlayAnimation, so speed and handler aren't set here. It
// stops the armature before trying the movement; if that is missing, the armature is left visible
// and stopped.
bool AnimationTools::GoToPlayAnimation(Armature* armature, int id, int frame) {
    const AniRef movement = id;
    if (!armature || !movement.known) return false;
    armature->Show();
    armature->Stop();
    if (!armature->Play(movement.name)) return false;
    // Has to follow Play, which selects the movement that the frame number refers to.
    armature->GoTo(frame, true);
    return true;
}
// Frames count from 0, so a movement of 30 frames goes to frame 29. A null armature gives -1, but
// GoToPlayAnimation returns before using it.
bool AnimationTools::GoToLastFramePlayAnimation(Armature* armature, int id) {
    return GoToPlayAnimation(armature, id, GetAnimationFrames(armature, id) - 1);
}
// Starts the movement first because only that puts the armature on the wanted frame, then pauses
// it there. If the movement can't be played, nothing is paused.
bool AnimationTools::GoToPauseAnimation(Armature* armature, int id, int frame) {
    const bool found = GoToPlayAnimation(armature, id, frame);
    if (found) armature->PausePlaying();
    return found;
}

void AnimationTools::PauseAnimation(Armature* armature) {
    if (!armature) return;
    armature->Show();
    armature->PausePlaying();
}
void AnimationTools::ResumeAnimation(Armature* armature) {
    if (!armature) return;
    armature->Show();
    armature->ResumePlaying();
}
void AnimationTools::StopAnimation(Armature* armature) {
    if (armature) armature->Stop();
}

// Makes the armature visible as a side effect, so this isn't a mere query.
int AnimationTools::GetAnimationCurrentIndex(Armature* armature) {
    if (!armature) return 0;
    armature->Show();
    return armature->Frame();
}
int AnimationTools::GetAnimationFrames(const Armature* armature, int id) const {
    return armature ? armature->Frames(AniRef(id).name) : 0;
}
// Counts frames at normal speed; a speed given to PlayAnimation isn't taken into account. The cast
// keeps the fraction of a second.
float AnimationTools::GetAnimationDuration(const Armature* armature, int id) const {
    return static_cast<float>(GetAnimationFrames(armature, id)) / kFramesASecond;
}
bool AnimationTools::IsCurrentAnimation(const Armature* armature, int id) const {
    const AniRef movement = id;
    return armature && movement.known && armature->Movement() == movement.name;
}
// Being paused isn't enough: false as well when the armature is paused in another movement.
bool AnimationTools::IsCurrentAnimationPause(const Armature* armature, int id) const {
    return IsCurrentAnimation(armature, id) && armature->Paused();
}
bool AnimationTools::IsAnimationPlay(const Armature* armature, int id) const {
    return IsCurrentAnimation(armature, id) && armature->Playing();
}
bool AnimationTools::IsAnimationPlay(const Armature* armature) const {
    return armature && armature->Playing();
}
bool AnimationTools::IsAnimationPause(const Armature* armature) const {
    return armature && armature->Paused();
}

// A null armature or sprite is ignored silently, while an unknown bone is logged. The sprite takes
// the place of display 0, and the bone is then switched to that display in case it showed another.
void AnimationTools::ChangeBoneSkin(Armature* armature, const std::string& bone, Ref<Sprite> sprite) {
    if (!armature || !sprite) return;
    if (!armature->HasBone(bone)) return LogFault("an armature lacks the bone \"%s\"", bone.c_str());
    armature->SetDisplay(bone, std::move(sprite), 0);
    armature->ShowDisplay(bone, 0);
}
// Makes a new sprite from the picture that the image shows, so the image view itself keeps its
// place in the layout.
void AnimationTools::ChangeBoneSkin(Armature* armature, const std::string& bone, const ImageView* image) {
    if (image) ChangeBoneSkin(armature, bone, Make<Sprite>(Ref<Picture>(image->Inner()->GetPicture())));
}

// --- Particles

Particles* AnimationTools::AddParticle(int id, Node* parent, Vec2 place, bool remove_old) {
    // A null parent is tested first and ends the call silently; only an unknown id is logged.
    const Particle* row = parent ? ParticleRow(id) : nullptr;
    if (!row) return nullptr;
    // Goes before AddChild because old and new effect share a name, and removal by that name could
    // otherwise hit the new one.
    if (remove_old) RemoveParticle(id, parent);
    auto particles = Make<Particles>(row->res_file_path());
    particles->SetPosition(place == Vec2{} ? parent->Size() / 2 : place);
    // The row's name is the key by which GetParticle and RemoveParticle find the effect again.
    parent->AddChild(particles, 0, row->name());
    return particles;
}
Particles* AnimationTools::GetParticle(int id, Node* parent) const {
    const Particle* row = parent ? ParticleRow(id) : nullptr;
    return row ? parent->ChildAs<Particles>(row->name()) : nullptr;
}
void AnimationTools::RemoveParticle(int id, Node* parent) {
    const Particle* row = parent ? ParticleRow(id) : nullptr;
    if (Node* old = row ? parent->Child(row->name()) : nullptr) old->Remove();
}

// --- Timelines

Timeline* AnimationTools::GetUIAnimation(EViewId id, const std::string& range) const {
    // Each step may give null: the view, its timeline, or the range in it. StopUIAnimation and
    // PlayUIAnimation rely on this check before they use the layout without testing it again.
    const View* view = ViewManager::SharedViewManager()->GetLayout(id, false);
    Timeline* timeline = view ? view->action() : nullptr;
    return timeline && timeline->HasRange(range) ? timeline : nullptr;
}
// The range only decides whether anything happens; the stop itself isn't told which range is
// meant.
void AnimationTools::StopUIAnimation(EViewId id, const std::string& range) {
    if (GetUIAnimation(id, range))
        ViewManager::SharedViewManager()->GetLayout(id, false)->logic()->StopEditorAction();
}
// Plays the range without a loop. If the view or the range is missing, `done` never runs, so
// nothing essential should wait for it.
void AnimationTools::PlayUIAnimation(EViewId id, const std::string& range, Callback done) {
    if (GetUIAnimation(id, range))
        ViewManager::SharedViewManager()->GetLayout(id, false)->logic()->PlayEditorAction(range, false,
                                                                                          std::move(done));
}
