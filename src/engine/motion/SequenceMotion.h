#pragma once

#include <vector>

#include "engine/motion/Motion.h"

namespace Engine {

/// Motions that begin at set times, moved along by one playhead. When a frame is long, the playhead stops at
/// every beginning and end on its way, so that each callback finds the others as they are at its time. Going
/// back, it runs no callbacks.
class SequenceMotion final : public Motion {
public:
    SequenceMotion() { Ease = Engine::Ease::Linear; }

    int64_t RoundLength() const override { return _length; }
    /// Where the step that was added last begins.
    int64_t LastStart() const { return _lastStart; }
    void Add(int64_t start, std::shared_ptr<Motion> motion);
    void AppendInterval(int64_t length);

    void End(Ending ending) override;
    void Clear() override;
    void BeginRound() override;

private:
    struct Step {
        int64_t Start = 0;
        std::shared_ptr<Engine::Motion> Motion;
    };

    void Show(int64_t round, int64_t time, bool withCallbacks) override;
    void ShowBeginning() override;
    int64_t Playhead(int64_t round, int64_t time) const;
    void MovePlayhead(int64_t time, bool withCallbacks);
    void RewindSteps();
    void BeginSteps();

    std::vector<Step> _steps;     // by start, then as they were added
    std::vector<int64_t> _stops;  // beginnings and ends, in order
    int64_t _length = 0;
    int64_t _lastStart = 0;
    int64_t _round = 0;
    int64_t _playhead = -1;
};

}  // namespace Engine
