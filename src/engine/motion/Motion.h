#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Object.h"

namespace Engine {

/// What the handles stand for: something with a length that can be moved to any moment of it. Time is counted
/// in whole microseconds, so that steps that follow each other meet exactly. Callbacks may do anything with
/// the motion that calls them: restart it, complete it, kill it.
class Motion {
public:
    static constexpr int64_t Endless = INT64_MAX;
    static int64_t Micros(double seconds);

    virtual ~Motion() = default;

    Engine::Ease Ease;
    int64_t Delay = 0;
    int Loops = 1;
    Loop LoopKind = Loop::Restart;
    float TimeScale = 1;
    bool InRealTime = false;
    bool KillsItself = true;
    Ref<Object> Target;
    std::string Id;
    std::function<void()> OnStart;
    std::function<void()> OnUpdate;
    std::function<void()> OnComplete;
    std::function<void()> OnKill;

    bool IsActive = true;
    bool IsPaused = false;
    bool IsNested = false;    // a sequence moves it
    bool IsComplete = false;  // until it begins anew
    int64_t Time = -1;        // -1 before its beginning

    /// Of one round, without the delay.
    virtual int64_t RoundLength() const = 0;
    /// With delay and loops.
    int64_t Length() const;

    /// Goes on by itself, which is not for nested ones.
    void Advance(double seconds);
    void MoveTo(int64_t time, bool withCallbacks);
    void Complete(bool withCallbacks);
    void Rewind();
    enum class Ending { Reported, Silent };
    virtual void End(Ending ending);
    /// Lets go of all that its functions hold. Not while one of them runs.
    virtual void Clear();
    /// The callbacks run again.
    virtual void BeginRound() { IsComplete = false; }

    /// The clock stands still inside a frame: what starts in one has not moved at its end.
    void StartClock();
    bool StartedInFrame(int64_t frame) const { return _startFrame == frame; }

protected:
    virtual void Begin() {}
    /// To a moment of a round.
    virtual void Show(int64_t round, int64_t time, bool withCallbacks) = 0;
    virtual void ShowBeginning() = 0;
    bool GoesBack(int64_t round) const { return LoopKind == Loop::BackAndForth && round % 2 == 1; }
    /// The share of the way that is done at a moment of a round.
    float ShareAt(int64_t round, int64_t time) const;

    /// Changes whenever somebody moves the motion: whoever called a function asks whether it did.
    int Turn() const { return IsActive ? _turn : -1; }

private:
    bool _isStarted = false;
    int _turn = 0;
    double _played = 0;  // seconds, not yet rounded
    int64_t _startFrame = -1;
};

}  // namespace Engine
