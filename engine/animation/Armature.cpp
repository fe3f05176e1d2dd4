#include "engine/animation/Armature.h"

#include "engine/base/Log.h"

struct Armature::State {
    std::string movement;
};

bool Armature::Register(const std::string& data_file) {
    NOT_BUILT("armatures");
    return false;
}
void Armature::Unregister(const std::string& data_file) {}
Ref<Armature> Armature::Create(const std::string& name) { return {}; }
Armature::Armature(Ref<SkeletonData> data) : state_(std::make_unique<State>()) {}
Armature::~Armature() = default;
bool Armature::Play(const std::string& movement, int loop) { return false; }
void Armature::SetSpeed(float speed) {}
void Armature::Stop() {}
void Armature::PausePlaying() {}
void Armature::ResumePlaying() {}
void Armature::GoTo(int frame, bool play) {}
int Armature::Frame() const { return 0; }
int Armature::Frames(const std::string& movement) const { return 0; }
const std::string& Armature::Movement() const { return state_->movement; }
bool Armature::HasMovement(const std::string& movement) const { return false; }
std::vector<std::string> Armature::Movements() const { return {}; }
bool Armature::HasBone(const std::string& bone) const { return false; }
Node* Armature::Display(const std::string& bone) const { return nullptr; }
Armature::DisplayKind Armature::KindOf(const std::string& bone) const { return DisplayKind::Other; }
void Armature::ShowDisplay(const std::string& bone, int index) {}
void Armature::ShowDisplay(const std::string& bone, const std::string& name) {}
void Armature::SetDisplay(const std::string& bone, Ref<Node> display, int index) {}
Vec2 Armature::BonePlace(const std::string& bone) const { return {}; }
void Armature::OnEnter() { Node::OnEnter(); }
void Armature::OnExit() { Node::OnExit(); }
void Armature::Visit(Painter& painter, const Transform& parent, float opacity) {
    Node::Visit(painter, parent, opacity);
}
