#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/motion/Curve.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Sorting.h"
#include "runtime/Random.h"

namespace Engine {

/// Many short-lived sprites that fly from its object and move with it: sparks, confetti, steam. It plays for
/// its duration, or until it is stopped, and then lets the living ones fade. An effect of several systems has
/// them below one object, whose own system speaks for all.
class ParticleSystem : public Graphic {
public:
    ParticleSystem() { RaycastTarget = false; }

    // How a particle begins. Pairs are the ends of a range.
    Asset<Engine::Sprite> Sprite;
    Vector2 Lifetime{1, 1};
    Vector2 Speed{100, 100};
    Vector2 Size{20, 20};  // widths
    Vector2 Rotation;      // degrees
    /// Where it flies, in degrees from the right, and how far it may stray from there to both sides.
    float Direction = 90;
    float Spread = 25;
    /// It begins anywhere in a rectangle of this size about the object.
    Vector2 Area;

    // How it goes on
    Vector2 Gravity;
    Vector2 Spin;  // degrees a second, a range
    /// Factors over the share of its life that has passed.
    Curve SizeOverLife = Curve::Constant(1);
    Curve AlphaOverLife = Curve::Lines({{0, 1}, {1, 0}});
    /// What the graphic's colour turns into.
    std::optional<Engine::Color> EndColor;

    // How many there are
    float Duration = 1;
    bool IsLooping = false;
    float Rate = 10;  // a second
    int Burst = 0;    // at the start of each round
    int MaxParticles = 500;

    float TimeScale = 1;
    bool PlayOnEnable = true;
    /// Deactivates the object when the last particle is gone, so that a pool can take it back.
    bool DeactivateWhenDone = false;
    std::function<void()> OnDone;

    /// Begins anew; the living ones fly on.
    void Play(bool withChildren = true);
    /// No new ones come.
    void Stop(bool withChildren = true);
    /// Takes the living ones away.
    void Clear(bool withChildren = true);
    bool IsPlaying() const { return _isPlaying; }
    /// Something plays or flies, here or below.
    bool IsAlive() const;
    size_t Count() const { return _particles.size(); }

    void OnEnable() override;
    /// Nothing flies on when it is enabled again.
    void OnDisable() override;
    void OnLateFrame() override;
    void Paint(const Painter& painter) override;

private:
    struct Particle {
        Vector2 Position;
        Vector2 Velocity;
        float Age = 0;
        float Lifetime = 1;
        float Size = 1;
        float Rotation = 0;
        float Spin = 0;
    };

    void StartRound(float age);
    void Emit(float age);
    void Move(Particle& particle, float seconds) const;
    std::vector<Ref<ParticleSystem>> Systems(bool withChildren) const;

    std::vector<Particle> _particles;
    Runtime::Random _random{Runtime::Random::Shared().NextBits()};
    bool _isPlaying = false;
    bool _isDone = true;
    double _roundTime = 0;
    double _due = 0;  // particles of the rate, with their fraction
    int64_t _startFrame = -1;
    Mesh _mesh;
};

/// The same in the world, with a place of its own in the order of drawing.
class ParticleRenderer : public ParticleSystem, public Sortable {};

}  // namespace Engine
