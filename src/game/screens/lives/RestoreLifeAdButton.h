#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class ButtonWrapper;
class LocaleTextDynamic;

/// Offers one life for a video, while there is one to offer.
class RestoreLifeAdButton : public Engine::Component {
public:
    static constexpr const char* AdTextId = "Windows.EnergyWindow.AdText";

    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<LocaleTextDynamic> AdButtonText;

    /// The action follows a video that was watched to its end.
    void Init(std::function<void()> action);
    void Deinit();

private:
    void OnClick();

    std::function<void()> _action;
};

}  // namespace Rerorod
