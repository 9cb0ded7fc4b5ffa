#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/device/SystemLanguage.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
}

namespace Rerorod {

struct SettingsLanguageChanged;

/// Shows a picture with words on it in the player's language.
class LocaleBasedSprite : public Engine::Component {
public:
    struct Pair {
        Engine::SystemLanguage Language = Engine::SystemLanguage::English;
        Engine::Asset<Engine::Sprite> Sprite;
    };

    /// The first one serves for languages that have none.
    std::vector<Pair> Sprites;
    Engine::Ref<Engine::Image> Image;

    void OnStart() override;

private:
    void OnLanguageChanged(const SettingsLanguageChanged& event);
    void Show(Engine::SystemLanguage language);
};

}  // namespace Rerorod
