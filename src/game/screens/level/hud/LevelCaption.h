#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

/// Says which level is played and what its phrase is about. It stays as it is when the level is won.
class LevelCaption : public BaseLevelComponent {
public:
    Engine::Ref<Engine::Text> Title;
    /// Crosswords have none.
    Engine::Ref<LocaleTextDynamic> Theme;

    void Init(LevelStarter& starter) override;
};

}  // namespace Rerorod
