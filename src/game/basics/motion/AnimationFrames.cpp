/*
 * Describes both kinds of animation step to the runtime through one shared template, as they
 * differ only in the type of EndValue.
 */
#include "game/basics/motion/AnimationFrames.h"

#include "runtime/Describe.h"

namespace Rerorod {

template <class T>
static void DescribeFrames(Runtime::TypeBuilder<T>& type) {
    type.member("StartFrame", &T::StartFrame);
    type.member("EndFrame", &T::EndFrame);
    type.member("EndValue", &T::EndValue);
    // A property, because the rate is private and SetFps must see each new value: it keeps out
    // zero, by which the delays would be divided.
    type.property("Fps", &T::Fps, &T::SetFps);
}

DESCRIBE(FloatAnimationFrames, "Rerorod.Common.FloatAnimationFrames") {
    DescribeFrames(type);
}
DESCRIBE(Vector3AnimationFrames, "Rerorod.Common.Vector3AnimationFrames") {
    DescribeFrames(type);
}

}  // namespace Rerorod
