/*
 * Keeps the list of motions and drives it once per motion phase. Update moves them, then answers
 * those who wait, then drops what has ended or now belongs to a sequence. Ending a motion just
 * marks it; it leaves the list in RemoveEnded, so callbacks can kill and add motions while the
 * list is being walked.
 */
#include "engine/motion/Motions.h"

#include <algorithm>

#include "engine/motion/Motion.h"
#include "engine/objects/World.h"

namespace Engine {

static Motions* current = nullptr;

// Relies on OnCreate, run while the component is added, to set current.
Motions& Motions::Get() {
    if (!current) {
        SceneObject& root = World::Get().PersistentScene().Root();
        SceneObject::Create("Motions", &root)->AddComponent<Motions>();
    }
    return *current;
}

void Motions::OnCreate() {
    current = this;
    const Clock& clock = Clock::Get();
    // Taken now, so the first update does not count the time before this component existed.
    _gameTime = clock.GameTime;
    _realTime = clock.RealTime;
    World::Get().OnPhase(FramePhase::Motion, {this, &Motions::Update});
}

void Motions::OnDestroy() {
    World::Get().RemoveFromPhase(FramePhase::Motion, {this, &Motions::Update});
    for (const auto& motion : _motions) motion->End(Motion::Ending::Silent);
    // Runs while current is still set: functions let go here may call Get, which must not make a
    // second component.
    RemoveEnded();
    _waiters.clear();
    current = nullptr;
}

Motions::~Motions() {
    // Covers an end without OnDestroy, and leaves a newer instance alone.
    if (current == this) current = nullptr;
}

Tween Motions::Add(std::shared_ptr<Motion> motion) {
    motion->StartClock();
    _motions.push_back(motion);
    return Tween(std::move(motion));
}

void Motions::Update() {
    const Clock& clock = Clock::Get();
    const double gameSeconds = clock.GameTime - std::exchange(_gameTime, clock.GameTime);
    const double realSeconds = clock.RealTime - std::exchange(_realTime, clock.RealTime);
    const size_t count = _motions.size();  // those that callbacks make begin with the next frame
    for (size_t i = 0; i < count; ++i) {
        // A copy and an index, since a callback may add motions and so move the list's storage.
        const std::shared_ptr<Motion> motion = _motions[i];
        if (motion->IsNested) continue;
        const bool isNew = motion->StartedInFrame(clock.FrameCount);
        // A new motion is still advanced, by 0, so one without a delay starts and shows its
        // beginning in its first frame.
        motion->Advance(isNew ? 0 : motion->InRealTime ? realSeconds : gameSeconds);
    }
    SettleWaiters();
    RemoveEnded();
}

void Motions::RemoveEnded() {
    std::vector<std::shared_ptr<Motion>> ended;
    std::erase_if(_motions, [&](const std::shared_ptr<Motion>& motion) {
        // Silent, because an OnKill here could change the list in the middle of the erasing.
        if (!motion->IsNested && motion->Target.IsDestroyed()) motion->End(Motion::Ending::Silent);
        if (!motion->IsActive) ended.push_back(motion);
        return !motion->IsActive || motion->IsNested;
    });
    // What their functions held may end now, and start or stop other motions.
    for (const auto& motion : ended) motion->Clear();
}

// Nothing is resolved here, so even a tween that has already ended is answered at the next
// settling: true, or false if the token was cancelled.
Promise<bool> Motions::WaitFor(const Tween& tween, const CancellationToken& token) {
    return _waiters.emplace_back(Waiter{tween, token, {}}).Result;
}

void Motions::SettleWaiters() {
    // Who goes on may wait for another tween.
    std::vector<Waiter> waiters = std::move(_waiters);
    _waiters.clear();
    for (Waiter& waiter : waiters) {
        // Asked once, before the kill, so that a cancelled wait is told apart from a tween that
        // simply ended.
        const bool isCancelled = waiter.Token.IsCancelled();
        if (isCancelled) waiter.Awaited.Kill();
        if (!waiter.Awaited.IsActive() || waiter.Awaited.IsComplete())
            waiter.Result.Resolve(!isCancelled);
        else
            _waiters.push_back(std::move(waiter));
    }
}

void Motions::Kill(const Object& target) {
    // The size is read anew on each pass: a motion that an OnKill adds for the same target is
    // ended too.
    for (size_t i = 0; i < _motions.size(); ++i) {
        if (_motions[i]->Target.Get() == &target) _motions[i]->End(Motion::Ending::Reported);
    }
}

void Motions::KillAll() {
    for (size_t i = 0; i < _motions.size(); ++i) _motions[i]->End(Motion::Ending::Reported);
}

size_t Motions::Count() const {
    return static_cast<size_t>(std::count_if(_motions.begin(), _motions.end(), [](const auto& motion) {
        return motion->IsActive && !motion->IsNested;
    }));
}

}  // namespace Engine
