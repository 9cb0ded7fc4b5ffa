#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

struct BoosterAmountChanged;

/// How many of a booster the player has, or a sign that there are none.
class BoosterCounterView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> HasBoosterRoot;
    Engine::Ref<Engine::SceneObject> NoBoosterRoot;
    Engine::Ref<Engine::Text> BoosterCount;

    void Init(BoosterType type);
    void UpdateView();
    void Deinit();

private:
    void OnAmountChanged(const BoosterAmountChanged& event);

    BoosterType _boosterType = BoosterType::None;
};

}  // namespace Rerorod
