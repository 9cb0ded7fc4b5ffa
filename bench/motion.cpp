#include <benchmark/benchmark.h>

#include "Limits.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/World.h"

using namespace Engine;

namespace {

/// A frame in which a thousand things move, half of them in sequences of ten steps.
void FrameOf1000Tweens(benchmark::State& state) {
    World world;
    for (int i = 0; i < 500; ++i) {
        const Ref<SceneObject> object = SceneObject::Create("object");
        MoveTo(*object, {100, 100}, 1, Space::Local).SetLoops(-1, Loop::BackAndForth);
        const Sequence sequence = NewSequence(object).SetLoops(-1);
        for (int step = 0; step < 10; ++step)
            sequence.Append(ScaleTo(*object, static_cast<float>(step), 0.2)).AppendCallback([] {});
    }
    for (auto _ : state) world.Step();
}
BENCHMARK(FrameOf1000Tweens);
const Limit frame("FrameOf1000Tweens", 0.5);

}  // namespace
