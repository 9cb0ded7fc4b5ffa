#pragma once

#include <string>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "runtime/Delegate.h"

namespace Engine {
class Button;
class CanvasGroup;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class HoleScreenView;
class LocaleTextDynamic;

/// A small lesson inside a level. It is a template that is copied into the scene, dims all but what it speaks
/// of, waits for the player and destroys itself. The device remembers under its name that it was shown.
class LevelTutorial : public Engine::Component {
public:
    /// A panel of a tutorial, which fades in and is gone at once.
    struct TutorialStep {
        Engine::Ref<Engine::CanvasGroup> CanvasGroup;
        /// Of panels whose words the tutorial chooses.
        Engine::Ref<LocaleTextDynamic> Text;

        void Show() const;
        void Hide() const;
    };

    static constexpr float FadeDuration = 0.3f;  // seconds

    Engine::Ref<HoleScreenView> HoleScreen;
    Engine::Ref<Engine::CanvasGroup> HoleScreenCanvasGroup;
    /// Covers the screen while the tutorial waits for a tap anywhere.
    Engine::Ref<Engine::Button> TapTarget;

    virtual std::string Name() const = 0;

    // Of the template
    bool WasShown() const;
    void ResetShown() const;
    /// Counts as shown from here on, and gives the copy that runs below the manager.
    Engine::Ref<LevelTutorial> Start(const Engine::Component& manager) const;

    void LogShowStep(int32_t index) const;
    void ShowHoleScreen();
    /// Taps reach the level again at once.
    void HideHoleScreen();

    void OnStart() override;

protected:
    /// At the end of the tutorial's first frame, when the level stands and is laid out.
    virtual void Begin() = 0;
    void AddHole(const Engine::Ref<Engine::SceneObject>& target, Engine::Vector2 scale,
                 Engine::Vector2 offset = {});
    /// How much larger than the lesson itself the target is drawn.
    float ZoomOf(const Engine::SceneObject& target) const;
    void OnNextTap(Runtime::Action action);

private:
    Engine::Task<> Run();
    void OnTap();

    Runtime::Action _onTap;
    Engine::Tween _fade;
};

}  // namespace Rerorod
