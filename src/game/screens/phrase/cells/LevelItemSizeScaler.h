#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Makes room for the letter size that the player has chosen. It listens to nothing: the field calls it
/// before it lays out its lines.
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
