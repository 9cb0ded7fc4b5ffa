#include "engine/motion/TweenMotion.h"

#include "engine/objects/Console.h"

namespace Engine {

void TweenMotion::Begin() {
    if (_begin && !Guard([this] { _step = _begin(); })) End(Ending::Silent);
}

void TweenMotion::Show(int64_t round, int64_t time, bool /*withCallbacks*/) {
    if (!_step) return;
    const float share = ShareAt(round, time);
    // What fails once would fail in every frame.
    if (!Guard([&] { _step(IsReversed ? 1 - share : share); })) End(Ending::Silent);
}

void TweenMotion::Clear() {
    Motion::Clear();
    _begin = nullptr;
    _step = nullptr;
}

}  // namespace Engine
