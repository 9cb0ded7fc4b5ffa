/*
 * Works out which normalised scroll position puts a point or an object of the content in the
 * middle of the view, then either sets it at once or returns a tween towards it. An object is
 * first turned into a point of the content, so one calculation serves both. Nothing is kept
 * between calls.
 */
#include "game/screens/phrase/ScrollViewFocusFunctions.h"

#include <algorithm>

#include "engine/motion/Ease.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/widgets/ScrollView.h"

namespace Rerorod {

Engine::Vector2 ScrollViewFocusFunctions::CalculateFocusedScrollPosition(const Engine::ScrollView& view,
                                                                         Engine::Vector2 focusPoint) {
    const Engine::Vector2 scale = view.Content->Transform.LocalScale;
    const Engine::Vector2 visible = view.Content->Parent()->Transform.GetSize();
    // The length that scrolling can travel. With content 1000 wide at scale 1 and 400 visible, 600
    // is hidden; a focus at 500 wants the left edge at 300, which gives 0.5, and a focus at 100
    // wants -100, which is clamped to 0.
    const Engine::Vector2 hidden = view.Content->Transform.GetSize() * scale - visible;
    const Engine::Vector2 wanted = focusPoint * scale - visible / 2;
    Engine::Vector2 position = view.GetNormalizedPosition();
    // An axis that does not scroll, or whose content fits, keeps its present position; the test
    // also keeps the division away from zero.
    if (view.Horizontal && hidden.X > 0) position.X = std::clamp(wanted.X / hidden.X, 0.0f, 1.0f);
    if (view.Vertical && hidden.Y > 0) position.Y = std::clamp(wanted.Y / hidden.Y, 0.0f, 1.0f);
    return position;
}

Engine::Vector2 ScrollViewFocusFunctions::CalculateFocusedScrollPosition(const Engine::ScrollView& view,
                                                                         const Engine::SceneObject& item) {
    const Engine::Transform& content = view.Content->Transform;
    const Engine::Vector2 center = content.ToLocal(item.Transform.WorldRect().Center());
    // Moves the origin to the lower left corner. The point stays unscaled here, because the other
    // overload applies the content's scale.
    return CalculateFocusedScrollPosition(view, center - content.GetRect().Min());
}

void ScrollViewFocusFunctions::FocusAtPoint(Engine::ScrollView& view, Engine::Vector2 point) {
    view.SetNormalizedPosition(CalculateFocusedScrollPosition(view, point));
}

void ScrollViewFocusFunctions::FocusOnItem(Engine::ScrollView& view, const Engine::SceneObject& item) {
    view.SetNormalizedPosition(CalculateFocusedScrollPosition(view, item));
}

Engine::Tween ScrollViewFocusFunctions::LerpToScrollPositionTween(Engine::ScrollView& view,
                                                                  Engine::Vector2 target, float duration) {
    return Engine::TweenTo(view, &Engine::ScrollView::GetNormalizedPosition,
                           &Engine::ScrollView::SetNormalizedPosition, target, duration)
        .SetEase(Engine::Ease::InOutSine);
}

Engine::Tween ScrollViewFocusFunctions::FocusOnItemTween(Engine::ScrollView& view,
                                                         const Engine::SceneObject& item, float duration) {
    // The target is worked out once, now; the tween does not follow an item that moves later.
    return LerpToScrollPositionTween(view, CalculateFocusedScrollPosition(view, item), duration);
}

}  // namespace Rerorod
