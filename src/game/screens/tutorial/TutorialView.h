#pragma once

#include <vector>

#include "engine/input/PointerHandlers.h"
#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/Graphic.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"

namespace Engine {
class CanvasGroup;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class HoleScreenView;
struct TutorialHoleScreenState;
class BaseCustomTutorialView;
class TutorialBubbleView;
class TutorialCircleView;
class TutorialClickRect;
class TutorialCursorView;

/// The overlay on which every step of a scripted tutorial is drawn: the screen goes dark but for a hole over
/// each target, a hand points there, and a bubble says why. Taps reach the game only through the holes; all
/// others go to the tutorial.
class TutorialView : public Engine::Component,
                     public ITutorialView,
                     public Engine::IPointerClick,
                     public Engine::HitFilter {
public:
    Engine::Ref<HoleScreenView> HoleScreen;
    Engine::Ref<TutorialBubbleView> Bubble;
    // These serve the first hole, copies of them the others.
    Engine::Ref<TutorialCursorView> Cursor;
    Engine::Ref<TutorialCircleView> Circle;
    Engine::Ref<TutorialClickRect> ClickRect;
    Engine::Ref<ButtonWrapper> SkipButton;
    Engine::Ref<Engine::CanvasGroup> SkipButtonCanvasGroup;

    /// The one that the TutorialsController has loaded; empty before that.
    static Engine::Ref<TutorialView> Current();

    /// The handler's present step.
    void Show(BaseTutorialHandler& handler, const std::vector<Engine::Ref<Engine::SceneObject>>& targets);
    void Hide() override;
    bool IsActive() const;
    void ShowSkipButton();
    void HideSkipButton();

    void OnPointerClick(const Engine::PointerEvent&) override;
    bool Accepts(Engine::Vector2 pixel) const override;

private:
    void ClearStep();
    void AddHole(const Engine::Ref<Engine::SceneObject>& target, const TutorialHoleScreenState& layout);
    void FollowHole(size_t index, Engine::Vector2 way);
    void OnSkip();

    std::weak_ptr<BaseTutorialHandler> _handler;
    /// For each hole: its circle, hand and click rectangle.
    std::vector<std::vector<Engine::Ref<Engine::SceneObject>>> _onHoles;
    Engine::Ref<BaseCustomTutorialView> _customView;
    Engine::Tween _skipFade;
};

}  // namespace Rerorod
