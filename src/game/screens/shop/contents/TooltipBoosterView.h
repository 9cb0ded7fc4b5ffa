#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "ql/docs/TimeDelta.h"

namespace Engine {
class Sprite;
}  // namespace Engine

namespace Rerorod {

class ImageWrapper;
class TextWrapper;

/// A small picture of a booster, with its number or the time for which it lasts.
class TooltipBoosterView : public Engine::Component {
public:
    Engine::Ref<TextWrapper> CounterText;
    Engine::Ref<ImageWrapper> Image;

    void Init(int32_t count, const Engine::Asset<Engine::Sprite>& sprite);
    void InitDuration(QL::TimeDelta duration, const Engine::Asset<Engine::Sprite>& sprite);
};

}  // namespace Rerorod
