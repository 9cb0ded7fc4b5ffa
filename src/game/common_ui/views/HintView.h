#pragma once

#include <cstdint>
#include <functional>
#include <optional>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Rerorod {

/// A tooltip that pops up with a bounce, and goes with the next touch.
class HintView : public Engine::Component {
public:
    /// Stays until it is told to go.
    bool NoAutoHide = false;
    /// Goes when the finger leaves the screen, not when it comes.
    bool HideOnPointerUp = false;
    std::function<void()> OnHidden;

    /// Hides it, the first time.
    void Init();
    void Show();
    void Hide(bool force = false);
    void HideWithoutAnimation();
    void HideAnimated();
    bool IsShown() const { return _isShown; }

    void OnCreate() override { Init(); }
    void OnLateFrame() override;

private:
    Engine::Sequence _seq;
    std::optional<Engine::Vector3> _initScale;
    bool _isShown = false;
    int64_t _shownInFrame = -1;
};

}  // namespace Rerorod
