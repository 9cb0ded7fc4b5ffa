#pragma once

#include <cmath>
#include <functional>
#include <memory>
#include <string>
#include <type_traits>

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Promise.h"

namespace Engine {

class Motion;
class Object;
class SequenceMotion;

enum class Loop : int32_t { Restart, BackAndForth };

/// The handle of a running change: of one value on its way to another, or of a sequence of such changes. It
/// starts by itself with the next update of motions, and ends when it has arrived. Handles may be copied and
/// kept for ever: once the motion has ended, nothing happens to it any more and IsActive gives false. When
/// the target object is destroyed, the motion ends without a word. An update comes once a frame, after the
/// waiting tasks.
///
///     MoveTo(*_panel, {0, 200}, 0.3).SetEase(Ease::OutBack).OnComplete([this] { Open(); });
class Tween {
public:
    Tween() = default;

    // How it runs. Set it before the first update.
    /// The ease of a sequence bends the course of the whole; unless set, that is even.
    const Tween& SetEase(const Ease& ease) const;
    const Tween& SetDelay(double seconds) const;
    /// A negative count is endless, but counts as one round inside a sequence.
    const Tween& SetLoops(int count, Loop kind = Loop::Restart) const;
    /// May change at any time; 0 stands still.
    const Tween& SetTimeScale(float scale) const;
    /// Goes by real time, whatever the game's time scale.
    const Tween& IgnoreTimeScale(bool ignore = true) const;
    /// Of a single value: begins at the given end and arrives at what there was when it started.
    const Tween& SetReversed() const;
    /// One that is not killed when it completes can be restarted.
    const Tween& SetAutoKill(bool autoKill) const;
    const Tween& SetId(std::string id) const;

    // What it reports. A second handler of a kind takes the place of the first.
    const Tween& OnStart(std::function<void()> handler) const;
    const Tween& OnUpdate(std::function<void()> handler) const;
    const Tween& OnComplete(std::function<void()> handler) const;
    const Tween& OnKill(std::function<void()> handler) const;

    // Sequences only. One that has ended takes no steps, and ends what it is given.
    /// After all that is there.
    const Tween& Append(const Tween& step) const;
    /// Together with the step that was added last. A tween's own delay moves its start, also for those who
    /// join it; a sequence's delay is a pause at its beginning.
    const Tween& Join(const Tween& step) const;
    const Tween& Insert(double time, const Tween& step) const;
    const Tween& AppendInterval(double seconds) const;
    const Tween& AppendCallback(std::function<void()> action) const;
    const Tween& JoinCallback(std::function<void()> action) const;
    const Tween& InsertCallback(double time, std::function<void()> action) const;

    // What it is doing
    /// Not killed yet. Safe to ask for ever.
    bool IsActive() const;
    /// Active, neither paused nor complete.
    bool IsPlaying() const;
    /// Arrived, and not killed.
    bool IsComplete() const;
    /// Seconds, without the delay; infinite for endless loops.
    double Duration(bool withLoops = true) const;
    std::string Id() const;

    // Control
    void Play() const;
    void Pause() const;
    /// Back to the beginning, where it waits.
    void Rewind() const;
    void Restart() const;
    /// Jumps to the end state. Without callbacks, neither those inside a sequence nor the completion handlers
    /// run. Endless loops have no end: they go on.
    void Complete(bool withCallbacks = true) const;
    /// Ends where it stands.
    void Kill() const;

    /// Settles with true when the motion is complete or has ended in another way. A cancelled token ends it,
    /// and gives false.
    Promise<bool> Completion(const CancellationToken& token = {}) const;

    bool operator==(const Tween& other) const = default;

private:
    friend class Motions;
    explicit Tween(std::shared_ptr<Motion> motion) : _motion(std::move(motion)) {}
    template <class Change>
    const Tween& Set(const Change& change) const;
    SequenceMotion* Steps() const;
    const Tween& AddStep(int64_t start, const Tween& step) const;

    std::shared_ptr<Motion> _motion;
};

/// Reads well where a sequence is meant.
using Sequence = Tween;

/// Empty; without steps it completes in the next update.
Sequence NewSequence(const Ref<Object>& target = nullptr);

/// What all tweens are made of: `begin` is called when the tween starts, looks at how things stand, and gives
/// the function that sets them for a share of the way.
using TweenStep = std::function<void(float share)>;
Tween NewTween(const Ref<Object>& target, double seconds, std::function<TweenStep()> begin);

template <class T>
T Between(const T& from, const T& to, float share) {
    return Lerp(from, to, share);
}
/// Whole numbers go to the nearest.
inline int Between(int from, int to, float share) {
    return static_cast<int>(
        std::nearbyint(from + (static_cast<double>(to) - from) * static_cast<double>(share)));
}

/// Any value that can be read and written; `T` is that of the end value.
///
///     TweenTo(this, [this] { return _volume; }, [this](float v) { SetVolume(v); }, 0.5f, 0.3);
template <class T>
Tween TweenTo(const Ref<Object>& target, std::function<std::type_identity_t<T>()> get,
              std::function<void(std::type_identity_t<T>)> set, T end, double seconds) {
    return NewTween(target, seconds, [get = std::move(get), set = std::move(set), end]() -> TweenStep {
        return [from = get(), end, set](float share) { set(Between(from, end, share)); };
    });
}

/// A public field of an object.
///
///     TweenTo(*_group, &CanvasGroup::Alpha, 0, 0.3);
template <class Owner, class Class, class T>
    requires(!std::is_function_v<T>)
Tween TweenTo(Owner& owner, T Class::* field, std::type_identity_t<T> end, double seconds) {
    return TweenTo<T>(
        &owner, [&owner, field] { return owner.*field; }, [&owner, field](T value) { owner.*field = value; },
        end, seconds);
}

/// A property of an object.
///
///     TweenTo(*_slider, &Slider::GetValue, &Slider::SetValue, 1, 0.3);
template <class Owner, class Class, class T, class SetterClass, class Argument>
Tween TweenTo(Owner& owner, T (Class::*get)() const, void (SetterClass::*set)(Argument),
              std::type_identity_t<std::remove_cvref_t<T>> end, double seconds) {
    using Value = std::remove_cvref_t<T>;
    return TweenTo<Value>(
        &owner, [&owner, get] { return (owner.*get)(); }, [&owner, set](Value value) { (owner.*set)(value); },
        end, seconds);
}

}  // namespace Engine
