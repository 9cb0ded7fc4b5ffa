#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Image.h"

namespace Rerorod {

/// Shows a kitchen's wall and table, and grows to the height of a canvas that is taller than they are.
class BackgroundSetter : public Engine::Component {
public:
    Engine::Ref<Engine::Image> BackRenderer;
    Engine::Ref<Engine::Image> TableRenderer;
    Engine::Asset<Engine::Sprite> BackSprite;
    Engine::Asset<Engine::Sprite> TableSprite;

    void SetSprites();
    static void SetSprite(Engine::Image& image, const Engine::Asset<Engine::Sprite>& sprite) {
        image.Sprite = sprite;
    }
    void RemoveSprites();

    void OnCreate() override;

private:
    Engine::Task<> FillVertically();
};

}  // namespace Rerorod
