#include "engine/render/Particles.h"

struct Particles::State {
    bool emitting = true, free = true, removes_itself = false;
};

Particles::Particles(const std::string& file) : file_(file), state_(std::make_unique<State>()) {}
Particles::~Particles() = default;
void Particles::Restart() { state_->emitting = true; }
void Particles::StopEmission() { state_->emitting = false; }
bool Particles::Emitting() const { return state_->emitting; }
int Particles::Alive() const { return 0; }
void Particles::SetFree(bool free) { state_->free = free; }
void Particles::SetRemovesItself(bool removes) { state_->removes_itself = removes; }
void Particles::OnEnter() { Node::OnEnter(); }
void Particles::Draw(Painter& painter, const Transform& world, float opacity) {}
void Particles::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    if (auto* particles = dynamic_cast<const Particles*>(&from)) {
        file_ = particles->file_;
        *state_ = *particles->state_;
    }
}
