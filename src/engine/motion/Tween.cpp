/*
 * Implements the handle through which callers set up, steer and watch a motion. NewTween and
 * NewSequence make the motion and hand it to Motions, which gives back the handle. Settings and
 * controls go through Set, which does nothing once the motion has ended, so chains of calls need
 * no checks. Steps for a sequence all pass through AddStep, with times in whole microseconds.
 */
#include "engine/motion/Tween.h"

#include <limits>

#include "engine/motion/Motions.h"
#include "engine/motion/SequenceMotion.h"
#include "engine/motion/TweenMotion.h"

namespace Engine {

static double Seconds(int64_t micros) {
    // Endless is a marker and not a time, so it must be caught before the division.
    return micros == Motion::Endless ? std::numeric_limits<double>::infinity()
                                     : static_cast<double>(micros) / 1e6;
}

Tween NewTween(const Ref<Object>& target, double seconds, std::function<TweenStep()> begin) {
    auto motion = std::make_shared<TweenMotion>(Motion::Micros(seconds), std::move(begin));
    motion->Target = target;
    return Motions::Get().Add(std::move(motion));
}

Sequence NewSequence(const Ref<Object>& target) {
    auto motion = std::make_shared<SequenceMotion>();
    motion->Target = target;
    return Motions::Get().Add(std::move(motion));
}

template <class Change>
const Tween& Tween::Set(const Change& change) const {
    // Also covers an empty handle, and a target that has been destroyed; the change is then
    // dropped and the chain goes on.
    if (IsActive()) change(*_motion);
    return *this;
}

const Tween& Tween::SetEase(const Ease& ease) const {
    return Set([&](Motion& m) { m.Ease = ease; });
}
const Tween& Tween::SetDelay(double seconds) const {
    return Set([&](Motion& m) { m.Delay = Motion::Micros(seconds); });
}
const Tween& Tween::SetLoops(int count, Loop kind) const {
    return Set([&](Motion& m) {
        m.Loops = count;
        m.LoopKind = kind;
    });
}
const Tween& Tween::SetTimeScale(float scale) const {
    return Set([&](Motion& m) { m.TimeScale = scale; });
}
const Tween& Tween::IgnoreTimeScale(bool ignore) const {
    return Set([&](Motion& m) { m.InRealTime = ignore; });
}
const Tween& Tween::SetReversed() const {
    // The cast to a reference throws std::bad_cast for an active sequence.
    return Set([&](Motion& m) { dynamic_cast<TweenMotion&>(m).IsReversed = true; });
}
const Tween& Tween::SetAutoKill(bool autoKill) const {
    return Set([&](Motion& m) { m.KillsItself = autoKill; });
}
const Tween& Tween::SetId(std::string id) const {
    return Set([&](Motion& m) { m.Id = std::move(id); });
}

const Tween& Tween::OnStart(std::function<void()> handler) const {
    return Set([&](Motion& m) { m.OnStart = std::move(handler); });
}
const Tween& Tween::OnUpdate(std::function<void()> handler) const {
    return Set([&](Motion& m) { m.OnUpdate = std::move(handler); });
}
const Tween& Tween::OnComplete(std::function<void()> handler) const {
    return Set([&](Motion& m) { m.OnComplete = std::move(handler); });
}
const Tween& Tween::OnKill(std::function<void()> handler) const {
    return Set([&](Motion& m) { m.OnKill = std::move(handler); });
}

/// Null once the sequence has ended.
SequenceMotion* Tween::Steps() const {
    // Asked first, so an ended or empty handle gives null whatever it once was; only an active
    // motion that is no sequence throws.
    if (!IsActive()) return nullptr;
    if (auto* sequence = dynamic_cast<SequenceMotion*>(_motion.get())) return sequence;
    throw Runtime::InvalidOperationException("Only a sequence takes steps");
}

const Tween& Tween::AddStep(int64_t start, const Tween& step) const {
    // A step that has already ended is passed over without a word.
    SequenceMotion* sequence = Steps();
    if (!sequence)
        step.Kill();  // or it would play by itself
    else if (step.IsActive())
        sequence->Add(start, step._motion);
    return *this;
}

const Tween& Tween::Append(const Tween& step) const {
    const SequenceMotion* sequence = Steps();
    // The 0 is never used as a start: without a sequence, AddStep kills the step.
    return AddStep(sequence ? sequence->RoundLength() : 0, step);
}
const Tween& Tween::Join(const Tween& step) const {
    const SequenceMotion* sequence = Steps();
    return AddStep(sequence ? sequence->LastStart() : 0, step);
}
const Tween& Tween::Insert(double time, const Tween& step) const {
    return AddStep(Motion::Micros(time), step);
}

const Tween& Tween::AppendInterval(double seconds) const {
    if (SequenceMotion* sequence = Steps()) sequence->AppendInterval(Motion::Micros(seconds));
    return *this;
}

static Tween CallbackStep(std::function<void()> action) {
    // A tween of no length whose completion handler is the action. It has no begin function, so
    // TweenMotion has to accept an empty one.
    return NewTween(nullptr, 0, nullptr).OnComplete(std::move(action));
}
const Tween& Tween::AppendCallback(std::function<void()> action) const {
    return Append(CallbackStep(std::move(action)));
}
const Tween& Tween::JoinCallback(std::function<void()> action) const {
    return Join(CallbackStep(std::move(action)));
}
const Tween& Tween::InsertCallback(double time, std::function<void()> action) const {
    return Insert(time, CallbackStep(std::move(action)));
}

bool Tween::IsActive() const {
    // The target is asked as well, so the handle is inactive from the moment the object is
    // destroyed, even if the motion is still marked active.
    return _motion && _motion->IsActive && !_motion->Target.IsDestroyed();
}
bool Tween::IsPlaying() const {
    return IsActive() && !_motion->IsPaused && !_motion->IsComplete;
}
bool Tween::IsComplete() const {
    return IsActive() && _motion->IsComplete;
}
double Tween::Duration(bool withLoops) const {
    if (!IsActive()) return 0;
    const int64_t length = _motion->Length();
    // Length includes the delay, which is taken off: a delay of 1 second and three rounds of 2
    // give 7 - 1 = 6. Endless must be passed on untouched, or Seconds would no longer recognise
    // it.
    return Seconds(!withLoops                  ? _motion->RoundLength()
                   : length == Motion::Endless ? length
                                               : length - _motion->Delay);
}
std::string Tween::Id() const {
    // Asks only for the motion, not whether it is active, so the id can still be read after the
    // end.
    return _motion ? _motion->Id : std::string();
}

void Tween::Play() const {
    Set([](Motion& m) {
        // The clock is started only when the motion was paused; Play on a running one changes
        // nothing.
        if (std::exchange(m.IsPaused, false)) m.StartClock();
    });
}
void Tween::Pause() const {
    Set([](Motion& m) { m.IsPaused = true; });
}
void Tween::Rewind() const {
    Set([](Motion& m) {
        m.Rewind();
        m.IsPaused = true;
    });
}
void Tween::Restart() const {
    // Rewind leaves the motion paused, and that is what makes Play start the clock again, so the
    // order matters.
    Rewind();
    Play();
}
void Tween::Complete(bool withCallbacks) const {
    Set([&](Motion& m) { m.Complete(withCallbacks); });
}
void Tween::Kill() const {
    Set([](Motion& m) { m.End(Motion::Ending::Reported); });
}

Promise<bool> Tween::Completion(const CancellationToken& token) const {
    // Nothing is left to wait for, so the promise is settled at once; only an already cancelled
    // token makes it false.
    if (!IsActive() || IsComplete()) return Promise<bool>::Resolved(!token.IsCancelled());
    return Motions::Get().WaitFor(*this, token);
}

}  // namespace Engine
