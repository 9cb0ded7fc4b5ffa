#pragma once

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"

namespace Engine {
class SceneObject;
class ScrollView;
}  // namespace Engine

namespace Rerorod {

/// Brings something as near to the middle of a scroll view as the content's edges allow. Positions are the
/// view's normalised ones; points are measured from the content's lower left corner.
struct ScrollViewFocusFunctions {
    static Engine::Vector2 CalculateFocusedScrollPosition(const Engine::ScrollView& view,
                                                          Engine::Vector2 focusPoint);
    static Engine::Vector2 CalculateFocusedScrollPosition(const Engine::ScrollView& view,
                                                          const Engine::SceneObject& item);

    static void FocusAtPoint(Engine::ScrollView& view, Engine::Vector2 point);
    static void FocusOnItem(Engine::ScrollView& view, const Engine::SceneObject& item);
    static Engine::Tween LerpToScrollPositionTween(Engine::ScrollView& view, Engine::Vector2 target,
                                                   float duration);
    static Engine::Tween FocusOnItemTween(Engine::ScrollView& view, const Engine::SceneObject& item,
                                          float duration);
};

}  // namespace Rerorod
