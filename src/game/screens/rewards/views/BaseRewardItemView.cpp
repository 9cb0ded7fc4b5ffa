#include "game/screens/rewards/views/BaseRewardItemView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseRewardItemView, "Rerorod.Common.UI.BaseRewardItemView") {
    type.base<GameComponent>();
}

Engine::Ref<Engine::Canvas> BaseRewardItemView::Canvas() const {
    return Owner().GetComponent<Engine::Canvas>();
}

}  // namespace Rerorod
