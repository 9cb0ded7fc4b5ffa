#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class SimpleBoosterButton;
struct Tarvelgame_DisableBooster;

/// The boosters between the phrase and the keyboard. The first level hides them.
class BottomUI : public BaseLevelComponent {
public:
    Engine::Ref<Engine::SceneObject> ButtonsRoot;
    std::vector<Engine::Ref<SimpleBoosterButton>> SimpleBoosterButtons;
    /// One for each button.
    std::vector<BoosterType> Boosters;

    void SetupBoosterButtons();

    void Init(LevelStarter& starter) override;

private:
    void OnDisableBooster(const Tarvelgame_DisableBooster& event);
};

}  // namespace Rerorod
