#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Text;
}

namespace Quenlor {

class LocalizationManager;

/// Says that an ad is on its way.
class AdLoader : public Engine::Component {
public:
    void Show(LocalizationManager& localizationManager);
    void Hide();

    Engine::Ref<Engine::Text> LoadingText;
};

}  // namespace Quenlor
