#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/boosters/BaseBoosterButton.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// A booster that is used at once, in the middle of a level. Without any left, the button offers more.
class SimpleBoosterButton : public BaseBoosterButton {
public:
    Engine::Ref<Engine::SceneObject> LockedImage;
    Engine::Ref<Engine::SceneObject> EndlessRoot;

    void Setup(Rerorod::BoosterType type);
    void UpdateView() override;
    void TryUseBooster();
    /// The list may be null.
    static bool HasLimit(const std::vector<LevelLimitType>* limits, LevelLimitType target);

private:
    void OnButtonClick();
};

}  // namespace Rerorod
