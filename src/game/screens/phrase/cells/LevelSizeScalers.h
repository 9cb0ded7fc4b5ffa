#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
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

/// Makes room for that size. It listens to nothing: the field calls it before it lays out its lines.
class LevelItemSizeScaler : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> Rect;
    /// The width of a letter's cell has a factor of its own on top.
    bool IsLetter = false;

    void SetSize(float size);
    void OnCreate() override;

private:
    Engine::Vector2 _initialSize;
};

}  // namespace Rerorod
