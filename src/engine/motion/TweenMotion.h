#pragma once

#include "engine/motion/Motion.h"

namespace Engine {

/// One value on its way. Without a value it only takes its time, as intervals and callbacks of sequences do.
class TweenMotion final : public Motion {
public:
    TweenMotion(int64_t length, std::function<TweenStep()> begin)
        : _length(length), _begin(std::move(begin)) {}

    bool IsReversed = false;

    int64_t RoundLength() const override { return _length; }
    void Clear() override;

private:
    void Begin() override;
    void Show(int64_t round, int64_t time, bool withCallbacks) override;
    void ShowBeginning() override { Show(0, 0, false); }

    int64_t _length;
    std::function<TweenStep()> _begin;
    TweenStep _step;
};

}  // namespace Engine
