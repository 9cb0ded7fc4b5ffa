#include "game/screens/level/win/WinWindowStretchAndReturnEffect.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(ScaleFactoryType, "Rerorod.Windows.Kitchen.WinWindow.ScaleFactoryType", X, Y, XY)

DESCRIBE(WinWindowStretchAndReturnEffect,
         "Rerorod.Windows.Kitchen.WinWindow.WinWindowStretchAndReturnEffect") {
    type.member("ScaleFactoryType", &WinWindowStretchAndReturnEffect::ScaleFactoryType);
    type.member("FromStretchFactor", &WinWindowStretchAndReturnEffect::FromStretchFactor);
    type.member("TargetScaleFactor", &WinWindowStretchAndReturnEffect::TargetScaleFactor);
    type.member("MinimumScaleFactor", &WinWindowStretchAndReturnEffect::MinimumScaleFactor);
    type.member("StepDuration", &WinWindowStretchAndReturnEffect::StepDuration);
    type.member("StartEase", &WinWindowStretchAndReturnEffect::StartEase);
}

Engine::Sequence WinWindowStretchAndReturnEffect::GetStretchAnimation(Engine::SceneObject& object,
                                                                      Engine::Vector3 initialScale) const {
    return TweenHelper::CreateSequence(&object)
        .Append(ScaleTo(object, GetScale(FromStretchFactor), 0))
        .Append(ScaleTo(object, GetScale(TargetScaleFactor), StepDuration).SetEase(StartEase))
        .Append(ScaleTo(object, GetScale(MinimumScaleFactor), StepDuration))
        .Append(ScaleTo(object, GetScale(1.05f), StepDuration))
        .Append(ScaleTo(object, initialScale, StepDuration).SetEase(StartEase));
}

Engine::Vector3 WinWindowStretchAndReturnEffect::GetScale(float scaleFactor) const {
    using enum Rerorod::ScaleFactoryType;
    return {ScaleFactoryType == Y ? 1 : scaleFactor, ScaleFactoryType == X ? 1 : scaleFactor, 1};
}

}  // namespace Rerorod
