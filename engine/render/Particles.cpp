/*
 * Moves and draws a fountain of small pictures by the rules of a loaded recipe. OnEnter() hooks
 * Tick() to the frame; Tick() ages and moves the living particles, drops the dead, works out how
 * many are due and has Emit() add them. Draw() reads the same list without changing it. Emission
 * ends with the recipe's duration or StopEmission(), while particles already born live on until
 * their age reaches their life.
 */
#include "engine/render/Particles.h"

#include "engine/base/Angles.h"
#include "engine/render/ParticleRecipe.h"

struct Particles::State {
    struct Particle {
        Vec2 born;  // where the fountain stood, in the design's space
        Vec2 place, speed;
        float age = 0, life = 1, size = 0, end_size = 0, turn = 0, spin = 0;
    };

    std::shared_ptr<const ParticleRecipe> recipe;
    Ref<Picture> picture;
    std::vector<Particle> alive;
    float time = 0, due = 0;  // seconds since emission began; particles due, but not yet born
    bool emitting = true, free = true, removes_itself = false;
};

Particles::Particles(const std::string& file) : state_(std::make_unique<State>()) { SetFile(file); }
Particles::~Particles() = default;

void Particles::SetFile(const std::string& file) {
    file_ = file;
    if (file.empty()) return;
    state_->recipe = ParticleRecipe::Load(file);
    // The recipe's choice replaces an earlier SetFree(), so SetFree() belongs after SetFile().
    state_->free = state_->recipe->free;
    state_->picture = state_->recipe->picture.empty() ? Pictures::Get().Missing()
                                                      : Pictures::Get().Load(state_->recipe->picture);
}

void Particles::Restart() {
    state_->alive.clear();
    state_->time = state_->due = 0;
    state_->emitting = true;
}

void Particles::StopEmission() { state_->emitting = false; }
bool Particles::Emitting() const { return state_->emitting; }
int Particles::Alive() const { return static_cast<int>(state_->alive.size()); }
void Particles::SetFree(bool free) { state_->free = free; }
void Particles::SetRemovesItself(bool removes) { state_->removes_itself = removes; }

void Particles::OnEnter() {
    Node::OnEnter();
    EveryFrame("particles", [this](float dt) { Tick(dt); });
}

void Particles::Tick(float dt) {
    State& state = *state_;
    if (!state.recipe) return;
    const ParticleRecipe& recipe = *state.recipe;
    for (auto& particle : state.alive) {
        particle.age += dt;
        particle.speed += recipe.gravity * dt;
        particle.place += particle.speed * dt;
        particle.turn += particle.spin * dt;
    }
    // Goes before emission, so that the dead make room for new ones in this frame and Draw() finds
    // no age beyond its life.
    std::erase_if(state.alive, [](const auto& particle) { return particle.age >= particle.life; });

    if (state.emitting) {
        // Long fountains keep `count` particles alive; those shorter than a particle's life emit `count`.
        const float secs =
            recipe.duration < 0 ? recipe.life.base : std::min(recipe.duration, recipe.life.base);
        // Fractions carry over between frames: a count of 30, a life of 2 s and a dt of 0.02 s add
        // 0.3 a frame, so the first particle comes in the fourth. A duration of 0 makes the whole
        // count due at once, and emission ends in the same frame.
        state.due = secs > 0 ? state.due + recipe.count * dt / secs : recipe.count;
        state.time += dt;
        if (recipe.duration >= 0 && state.time >= recipe.duration) state.emitting = false;
        // With a tiny life, more would be due than can be counted.
        state.due = std::min<float>(state.due, recipe.count);
        // What is due is paid off even while the fountain is full, so no backlog bursts out later.
        for (; state.due >= 1; state.due--)
            if (state.alive.size() < static_cast<size_t>(recipe.count)) Emit();
    }
    if (!state.emitting && state.alive.empty() && state.removes_itself) {
        // Remove() may drop the last other reference to this node; this one keeps it whole until
        // the block ends.
        const Ref<Node> alive_until_here(this);
        Remove();
    }
}

void Particles::Emit() {
    const ParticleRecipe& recipe = *state_->recipe;
    State::Particle particle;
    // Noted for relative particles too, so that SetFree() can switch while they fly.
    particle.born = ToWorld(Vec2{});
    particle.place = recipe.area * Vec2{ParticleRecipe::Chance(), ParticleRecipe::Chance()};
    const float angle = recipe.angle.Draw() * kRadians;
    particle.speed = Vec2{std::cos(angle), std::sin(angle)} * recipe.speed.Draw();
    // Draw() divides by the life, so a draw near or below 0 mustn't get through.
    particle.life = std::max(0.05f, recipe.life.Draw());
    particle.size = std::max(0.f, recipe.size.Draw());
    particle.end_size = std::max(0.f, recipe.end_size.Draw());
    particle.turn = recipe.turn.Draw();
    particle.spin = recipe.spin.Draw();
    state_->alive.push_back(particle);
}

void Particles::Draw(Painter& painter, const Transform& world, float opacity) {
    const State& state = *state_;
    if (!state.picture) return;
    const ParticleRecipe& recipe = *state.recipe;
    // Height for each unit of width: a 20 x 40 picture gives 2, so a particle of size 10 is 10
    // wide and 20 high.
    const float shape = state.picture->Size().y / std::max(1.f, state.picture->Size().x);
    for (const auto& particle : state.alive) {
        const float t = particle.age / particle.life;
        const float size = particle.size + (particle.end_size - particle.size) * t;
        const float angle = particle.turn * kRadians;
        const float c = std::cos(angle), s = std::sin(angle);
        Transform place = world;
        // Just the origin is swapped; rotation and scale still come from the node as it is now.
        if (state.free) place.tx = particle.born.x, place.ty = particle.born.y;
        place = place * Transform{c, -s, s, c, particle.place.x, particle.place.y};
        painter.Quad(state.picture.get(), {-size / 2, -size * shape / 2, size, size * shape}, place,
                     recipe.ColorAt(t), opacity, recipe.blend, Program());
    }
}

void Particles::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& particles = static_cast<const Particles&>(from);
    // SetFile() takes `free` from the recipe, so the source's own setting must follow it. Living
    // particles and the clock aren't copied.
    SetFile(particles.file_);
    state_->free = particles.state_->free;
    state_->removes_itself = particles.state_->removes_itself;
}
