#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "ql/docs/TimeDelta.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

struct RewardItemInfo;

/// A booster as a reward: its picture, and how many there are or how long it lasts.
class CascadeEventBoosterPreset : public Engine::Component {
public:
    Engine::Ref<Engine::Image> BoosterIcon;
    Engine::Ref<Engine::Text> Text;
    Engine::Ref<Engine::SceneObject> TimerIconRoot;

    void Init(const RewardItemInfo& item, const Engine::Asset<Engine::Sprite>& sprite);
    void SetupIcon(const Engine::Asset<Engine::Sprite>& sprite);
    void SetupTimer(QL::TimeDelta duration);
    void SetupCounter(int32_t amount);
};

}  // namespace Rerorod
