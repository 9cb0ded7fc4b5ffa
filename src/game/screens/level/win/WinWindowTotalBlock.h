#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/screens/level/win/WinWindowBaseBlock.h"
#include "game/screens/level/win/WinWindowStretchAndReturnEffect.h"

namespace Rerorod {

/// All that the level has paid, and what the wheel has made of it.
class WinWindowTotalBlock : public WinWindowBaseBlock {
public:
    static constexpr const char* TotalMultiplierTextTemplate = "x{0}";

    Engine::Ref<Engine::SceneObject> TotalBlockContentRectTransform;
    Engine::Ref<Engine::CanvasGroup> TotalMultiplierCanvasGroup;
    Engine::Ref<Engine::Text> TotalMultiplierText;
    WinWindowStretchAndReturnEffect StretchAndReturnEffect;

    Engine::Sequence GetMainAnimationSequence();
    Engine::Sequence GetTotalMultiplierSequence(float multiplier);
    void Hide() override;
};

}  // namespace Rerorod
