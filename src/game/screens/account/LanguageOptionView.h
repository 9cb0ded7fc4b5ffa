#pragma once

#include <functional>

#include "engine/device/SystemLanguage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/GameComponent.h"

namespace Rerorod {

/// A button that stands for a language. What its template leaves out it finds on its own object.
class LanguageOptionView : public GameComponent {
public:
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Engine::Image> BackgroundImage;
    Engine::Ref<Engine::Text> LanguageText;
    Engine::SystemLanguage Language = Engine::SystemLanguage::English;

    void Init(std::function<void(Engine::SystemLanguage)> onClickAction);
    void DeInit() { Button->RemoveAllListeners(); }
    void UpdateView(const Engine::Asset<Engine::Sprite>& sprite, const Engine::Material& textMaterial);

    void Validate() override;
};

}  // namespace Rerorod
