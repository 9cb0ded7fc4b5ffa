#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

struct ComboStepView;

/// Each step of a combo sounds higher than the last, up to the fifth.
class ComboSounds : public Engine::Component {
public:
    static constexpr const char* SoundNameFormat = "Combo_{0}";
    static constexpr int32_t SoundsCount = 5;

    void OnStart() override;

private:
    void OnStep(const ComboStepView& event);
};

}  // namespace Rerorod
