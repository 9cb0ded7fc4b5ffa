#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

/// Lets a "+5" pop up where coins are earned, float upwards and fade. Any number of them can be in the air.
class CoinsTextAnimator : public Engine::Component {
public:
    /// Its object needs a canvas group.
    Engine::Ref<Engine::Text> CoinsAmountTemplate;
    int32_t InitialPoolSize = 0;
    Engine::Vector3 OrderCoinsTextOffset;
    float OrderCoinsTextFontSize = 0;
    float OrderCoinsTextFloatingUpDistance = 0;
    // Seconds
    float OrderCoinsTextAppearanceTime = 0;
    float OrderCoinsTextDisappearanceTime = 0;
    float OrderCoinsTextFloatingUpDuration = 0;
    Engine::Ease AppearanceEase;
    Engine::Ease FloatingUpEase;
    Engine::Ease DisappearanceEase;

    void Init();
    /// At a point of the world.
    void ShowCoinsText(int32_t amount, Engine::Vector3 startPos);

private:
    void Release(const Engine::Ref<Engine::Text>& text);

    std::vector<Engine::Ref<Engine::Text>> _idleTexts;
};

}  // namespace Rerorod
