#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/PurchaseEnums.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

struct HeaderResources {
    HeaderType Type = HeaderType::Unknown;
    Engine::Asset<Engine::Sprite> Sprite;
    std::string FontMaterial;
};

/// A coloured strip for the top of a card. It hides for a colour that it does not have.
class PurchaseItemHeader : public Engine::Component {
public:
    Engine::Ref<Engine::Image> HeaderBack;
    Engine::Ref<Engine::Text> HeaderText;
    std::vector<Rerorod::HeaderResources> HeaderResources;

    void SetupHeader(HeaderType type);
    void TurnOff();
};

}  // namespace Rerorod
