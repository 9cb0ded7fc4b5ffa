#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

/// The words in a bubble that explains a booster.
class BubbleBoosterDescriptionInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Text> BoosterTitle;
    Engine::Ref<Engine::Text> BoosterDescription;

    void Init(BoosterType type);
};

}  // namespace Rerorod
