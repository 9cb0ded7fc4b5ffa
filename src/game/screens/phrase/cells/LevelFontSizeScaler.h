#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

/// Keeps a text of the phrase at the letter size that the player has chosen.
class LevelFontSizeScaler : public Engine::Component {
public:
    Engine::Ref<Engine::Text> Text;
    /// Numbers have a factor of their own on top.
    bool IsNumber = false;

    void UpdateFontSize();
    void OnCreate() override;

private:
    float _initialFontSize = 0;
};

}  // namespace Rerorod
