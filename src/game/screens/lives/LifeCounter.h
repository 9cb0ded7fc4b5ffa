#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

/// The lives among the rewards of an offer or an event: their number, or how long they are endless. It hides
/// when there are none.
class LifeCounter : public Engine::Component {
public:
    Engine::Ref<Engine::Text> LivesCounter;
    /// May be missing.
    Engine::Ref<Engine::SceneObject> LivesCounterRoot;
    Engine::Ref<Engine::SceneObject> EndlessLivesCounterRoot;
    Engine::Ref<Engine::Text> EndlessLivesTimeText;
    bool AddXToCounter = false;

    void Init(const std::vector<RewardItemInfo>& rewards);
};

}  // namespace Rerorod
