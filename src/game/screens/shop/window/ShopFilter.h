/*
 * Declares a selectable button that carries the catalogue section it stands for. The callback
 * receives the filter itself, so one handler can serve several filters and read Section to tell
 * them apart.
 */
#pragma once

#include <functional>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"

namespace Engine {
class Sprite;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;
class ImageWrapper;
class ShopAppearAnimHolder;

/// A button that chooses how much of the catalogue is shown.
class ShopFilter : public Engine::Component {
public:
    enum class SectionType : int32_t { OnlyBest, All };

    Engine::Asset<Engine::Sprite> OnSprite;
    Engine::Asset<Engine::Sprite> OffSprite;
    Engine::Ref<Rerorod::ButtonWrapper> ButtonWrapper;
    Engine::Ref<Rerorod::ImageWrapper> ImageWrapper;
    Engine::Ref<ShopAppearAnimHolder> AnimHolder;
    SectionType Section = SectionType::OnlyBest;

    void Init(std::function<void(ShopFilter& filter)> onSelected);
    void Select();
    // Does not call the callback, so a handler may unselect other filters without being entered
    // again.
    void Unselect();
    void DeInit();

    void Validate() override;

private:
    void UpdateView();

    std::function<void(ShopFilter& filter)> _onSelected;
    // True from Select until Unselect or DeInit.
    bool _isSelected = false;
};

}  // namespace Rerorod
