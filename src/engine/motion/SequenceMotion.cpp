#include "engine/motion/SequenceMotion.h"

#include <algorithm>
#include <cmath>

namespace Engine {

void SequenceMotion::Add(int64_t start, std::shared_ptr<Motion> motion) {
    if (motion.get() == this || motion->IsNested)
        throw Runtime::InvalidOperationException("A motion can be a step of one sequence only");
    motion->IsNested = true;
    motion->Loops = std::max(motion->Loops, 1);
    // Whoever joins a delayed tween begins with it; a delayed sequence begins with a pause of its own.
    if (!dynamic_cast<SequenceMotion*>(motion.get())) start += std::exchange(motion->Delay, 0);

    const int64_t end = start + motion->Length();
    for (const int64_t stop : {start, end})
        _stops.insert(std::lower_bound(_stops.begin(), _stops.end(), stop), stop);
    const auto place = std::upper_bound(_steps.begin(), _steps.end(), start,
                                        [](int64_t start, const Step& step) { return start < step.Start; });
    _steps.insert(place, {start, std::move(motion)});
    _lastStart = start;
    _length = std::max(_length, end);
}

void SequenceMotion::AppendInterval(int64_t length) {
    _lastStart = _length;
    _length += length;
}

/// An ease bends the course of the whole, but cannot lead out of it.
int64_t SequenceMotion::Playhead(int64_t round, int64_t time) const {
    const double share = std::clamp(static_cast<double>(ShareAt(round, time)), 0.0, 1.0);
    return std::llround(share * static_cast<double>(_length));
}

void SequenceMotion::Show(int64_t round, int64_t time, bool withCallbacks) {
    const int turn = Turn();
    // Without callbacks nobody misses the rounds in between.
    // Of very many rounds in one frame only the last are played. They go in pairs, to keep their direction.
    constexpr int64_t mostRounds = 1000;
    if (round - _round > mostRounds) _round += (round - _round - mostRounds) / 2 * 2;
    while (withCallbacks && _round < round) {
        MovePlayhead(Playhead(_round, _length), true);
        if (Turn() != turn) return;
        ++_round;
        if (LoopKind == Loop::Restart)
            RewindSteps();
        else if (!GoesBack(_round))
            BeginSteps();
    }
    _round = round;
    MovePlayhead(Playhead(round, time), withCallbacks);
}

void SequenceMotion::MovePlayhead(int64_t time, bool withCallbacks) {
    if (time < _playhead) {
        _playhead = time;
        for (size_t i = _steps.size(); i-- > 0;) {
            Motion& motion = *_steps[i].Motion;
            const int64_t past = std::clamp<int64_t>(time - _steps[i].Start, 0, motion.Length());
            if (motion.Time > past) motion.MoveTo(past, false);
        }
        return;
    }

    const int turn = Turn();
    do {
        const auto stop = std::upper_bound(_stops.begin(), _stops.end(), _playhead);
        _playhead = stop == _stops.end() ? time : std::min(*stop, time);
        for (size_t i = 0; i < _steps.size() && _steps[i].Start <= _playhead; ++i) {
            const std::shared_ptr<Motion> motion = _steps[i].Motion;  // a callback may add steps
            const int64_t past = std::min(_playhead - _steps[i].Start, motion->Length());
            if (motion->Time < past || !motion->IsComplete) motion->MoveTo(past, withCallbacks);
            if (Turn() != turn) return;
        }
    } while (_playhead < time);
}

/// In reverse order, so that what several steps changed becomes what it was before the first.
void SequenceMotion::RewindSteps() {
    for (size_t i = _steps.size(); i-- > 0;) _steps[i].Motion->Rewind();
    _playhead = -1;
}

void SequenceMotion::BeginSteps() {
    for (const Step& step : _steps) step.Motion->BeginRound();
    _playhead = -1;
}

void SequenceMotion::ShowBeginning() {
    RewindSteps();
    _round = 0;
}

void SequenceMotion::BeginRound() {
    Motion::BeginRound();
    BeginSteps();
    _round = 0;
}

void SequenceMotion::End(Ending ending) {
    if (!IsActive) return;
    Motion::End(ending);
    for (const Step& step : _steps) step.Motion->End(ending);
}

void SequenceMotion::Clear() {
    Motion::Clear();
    for (const Step& step : _steps) step.Motion->Clear();
}

}  // namespace Engine
