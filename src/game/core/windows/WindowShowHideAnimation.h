#pragma once

#include <optional>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/enums/SceneEnums.h"

namespace Rerorod {

/// How a window, or a part of one, comes and goes. Each sequence starts by itself; one that is made to jump
/// to its end leaves the object in its place and size.
class WindowShowHideAnimation : public Engine::Component {
public:
    StartAnimType StartAnim = StartAnimType::FromLeft;
    EndAnimType EndAnim = EndAnimType::ScaleDown;
    /// The one on the object when left out. Without any, only the fading animations fade.
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;

    /// Remembers the object's place, the first time.
    void Init();
    Engine::Sequence GetShowSequence();
    Engine::Sequence GetHideSequence();
    /// Seconds after which the window counts as shown, although it may still move.
    float GetShowCallbackTime() const;

private:
    void FadeIn(const Engine::Sequence& sequence, float from, float seconds);
    void SlideIn(const Engine::Sequence& sequence, Engine::Vector2 side);
    void BumpIn(const Engine::Sequence& sequence);
    void SlideOut(const Engine::Sequence& sequence, Engine::Vector2 side);

    std::optional<Engine::Vector2> _initPos;
};

}  // namespace Rerorod
