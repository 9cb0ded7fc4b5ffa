/*
 * Emits, moves and draws simple particles. Play starts a round with its burst; after that
 * OnLateFrame moves the living, emits what has fallen due, removes the expired and reports the end
 * once. Paint gathers what is left into one mesh. Particles are born with the age they would have
 * by the end of the frame, so a long frame gives an even stream and not a clump.
 */
#include "engine/motion/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/motion/SpriteQuad.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(ParticleSystem, "Engine.ParticleSystem") {
    type.base<Graphic>();
    type.member("Sprite", &ParticleSystem::Sprite);
    type.member("Lifetime", &ParticleSystem::Lifetime);
    type.member("Speed", &ParticleSystem::Speed);
    type.member("Size", &ParticleSystem::Size);
    type.member("Rotation", &ParticleSystem::Rotation);
    type.member("Direction", &ParticleSystem::Direction);
    type.member("Spread", &ParticleSystem::Spread);
    type.member("Area", &ParticleSystem::Area);
    type.member("Gravity", &ParticleSystem::Gravity);
    type.member("Spin", &ParticleSystem::Spin);
    type.member("SizeOverLife", &ParticleSystem::SizeOverLife);
    type.member("AlphaOverLife", &ParticleSystem::AlphaOverLife);
    type.member("EndColor", &ParticleSystem::EndColor);
    type.member("Duration", &ParticleSystem::Duration);
    type.member("IsLooping", &ParticleSystem::IsLooping);
    type.member("Rate", &ParticleSystem::Rate);
    type.member("Burst", &ParticleSystem::Burst);
    type.member("MaxParticles", &ParticleSystem::MaxParticles);
    type.member("TimeScale", &ParticleSystem::TimeScale);
    type.member("PlayOnEnable", &ParticleSystem::PlayOnEnable);
    type.member("DeactivateWhenDone", &ParticleSystem::DeactivateWhenDone);
}
DESCRIBE(ParticleRenderer, "Engine.ParticleRenderer") {
    type.base<ParticleSystem>();
    type.member("SortingLayer", &ParticleRenderer::SortingLayer);
    type.member("SortingOrder", &ParticleRenderer::SortingOrder);
}

std::vector<Ref<ParticleSystem>> ParticleSystem::Systems(bool withChildren) const {
    if (withChildren) return Owner().GetComponentsInChildren<ParticleSystem>();
    return {const_cast<ParticleSystem*>(this)};
}

// Particles still in flight stay; call Clear first for an empty start.
void ParticleSystem::Play(bool withChildren) {
    for (const Ref<ParticleSystem>& system : Systems(withChildren)) {
        system->_isPlaying = true;
        system->_isDone = false;
        system->_due = 0;
        system->_startFrame = Clock::Get().FrameCount;
        system->StartRound(0);
    }
}

// Ends the emission alone. Living particles finish their time, and OnDone can still follow.
void ParticleSystem::Stop(bool withChildren) {
    for (const Ref<ParticleSystem>& system : Systems(withChildren)) system->_isPlaying = false;
}

void ParticleSystem::Clear(bool withChildren) {
    for (const Ref<ParticleSystem>& system : Systems(withChildren)) system->_particles.clear();
}

bool ParticleSystem::IsAlive() const {
    const auto systems = Systems(true);
    return std::any_of(systems.begin(), systems.end(), [](const Ref<ParticleSystem>& system) {
        return system->_isPlaying || !system->_particles.empty();
    });
}

void ParticleSystem::OnEnable() {
    if (PlayOnEnable) Play(false);
}

void ParticleSystem::OnDisable() {
    Stop(false);
    Clear(false);
    // Keeps OnLateFrame from reporting an end, so a system that is switched off does not call
    // OnDone.
    _isDone = true;
}

static bool HasRoom(const ParticleSystem& system, size_t particles) {
    constexpr int fitInMesh = 16'000;
    // A negative MaxParticles counts as 0, which also keeps the cast from making it huge.
    return particles < static_cast<size_t>(std::clamp(system.MaxParticles, 0, fitInMesh));
}

void ParticleSystem::StartRound(float age) {
    _roundTime = 0;
    for (int i = 0; i < Burst && HasRoom(*this, _particles.size()); ++i) Emit(age);
}

void ParticleSystem::Move(Particle& particle, float seconds) const {
    particle.Age += seconds;
    // Exact for steady gravity, so the size of the steps does not matter: from rest with gravity
    // -10, one step of 2 seconds gives -20, as do two of 1 second (-5, then -15). It needs the old
    // velocity and so comes before that changes.
    particle.Position += particle.Velocity * seconds + Gravity * (seconds * seconds / 2);
    particle.Velocity += Gravity * seconds;
    particle.Rotation += particle.Spin * seconds;
}

/// One that should have come a while ago is on its way already.
void ParticleSystem::Emit(float age) {
    const auto pick = [this](Vector2 range) { return _random.Range(range.X, range.Y); };
    // Direction 90 with Spread 30 gives angles between 60 and 120 degrees, counted from the X
    // axis.
    const float angle = (Direction + pick({-Spread, Spread})) * std::numbers::pi_v<float> / 180;
    Particle particle;
    particle.Position = Area * Vector2{pick({-0.5f, 0.5f}), pick({-0.5f, 0.5f})};
    particle.Velocity = Vector2{std::cos(angle), std::sin(angle)} * pick(Speed);
    // Paint divides by the lifetime, so it must not be 0.
    particle.Lifetime = std::max(pick(Lifetime), 1e-3f);
    particle.Size = pick(Size);
    particle.Rotation = pick(Rotation);
    particle.Spin = pick(Spin);
    Move(particle, age);
    _particles.push_back(particle);
}

void ParticleSystem::OnLateFrame() {
    if (_isDone) return;
    const bool isNew = _startFrame == Clock::Get().FrameCount;
    constexpr float longestStep = 60;  // each round in it is played
    double left = isNew ? 0 : static_cast<double>(std::min(Clock::Get().FrameTime * TimeScale, longestStep));
    // Before the emission, since new particles have already been moved by their age.
    for (Particle& particle : _particles) Move(particle, static_cast<float>(left));

    // The lower limit keeps each pass of the loop moving forward: a step of 60 seconds holds at
    // most about 6000 rounds.
    const double round = std::max(static_cast<double>(Duration), 0.01);
    while (_isPlaying && left > 0) {
        const double step = std::min(left, round - _roundTime);
        left -= step;
        _roundTime += step;
        _due += step * static_cast<double>(Rate);
        // At Rate 10, a step of 0.25 makes 2.5 due. The first gets the age 1.5 / 10 = 0.15 and the
        // second 0.05, as they were due at 0.1 and 0.2. The half stays for the next step.
        for (; _due >= 1 && HasRoom(*this, _particles.size()); --_due)
            Emit(static_cast<float>(left + (_due - 1) / static_cast<double>(Rate)));
        // Drops whole particles that found no room, so they do not come in a rush once there is
        // some.
        _due = std::fmod(_due, 1);
        if (_roundTime < round) continue;
        _isPlaying = IsLooping;
        // What is left of the frame is the age of the new round's burst.
        if (IsLooping) StartRound(static_cast<float>(left));
    }
    // After the emission, so particles that were born and expired within one long step go too.
    std::erase_if(_particles, [](const Particle& particle) { return particle.Age >= particle.Lifetime; });

    // IsAlive also asks the systems below this one, so the end is reported when they are done as
    // well.
    if (_isPlaying || !_particles.empty() || IsAlive()) return;
    // Set before OnDone, so a Play called from there is not undone.
    _isDone = true;
    if (DeactivateWhenDone) Owner().SetActive(false);
    if (OnDone) OnDone();
}

void ParticleSystem::Paint(const Painter& painter) {
    if (!Sprite || Sprite->Size().X <= 0) return;
    _mesh.Clear();
    for (const Particle& particle : _particles) {
        const float share = particle.Age / particle.Lifetime;
        // Size is the width to draw: 32 with a sprite 64 wide gives a scale of 0.5, and the height
        // follows in proportion.
        const float scale = particle.Size * SizeOverLife.At(share) / Sprite->Size().X;
        const Engine::Color color = EndColor ? Lerp(Color, *EndColor, share) : Color;
        AddSprite(_mesh, *Sprite, Matrix::Placement(particle.Position, particle.Rotation, {scale, scale}),
                  color.WithAlpha(color.A * AlphaOverLife.At(share)));
    }
    if (!_mesh.IsEmpty()) painter.Draw(_mesh, Sprite->Texture, Material);
}

}  // namespace Engine
