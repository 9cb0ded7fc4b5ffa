#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/LevelEnums.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class LevelTypeIconView;
struct LevelTypeProgress;

/// Shows what is left of one limit of a kitchen level: its time or its visitors. Time that runs short looks
/// urgent.
class LevelTypeUI : public Engine::Component {
public:
    /// Take the icon's place while time is short.
    std::vector<Engine::Ref<Engine::SceneObject>> CloseToEnd;
    Engine::Ref<Engine::Text> Text;
    Engine::Ref<Rerorod::LevelTypeIconView> LevelTypeIconView;
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Vector2 DefaultSize;
    Engine::Vector2 TimeTypeSize;

    void Init(LevelType type);
    void Deinit();

private:
    void OnProgress(const LevelTypeProgress& progress);

    LevelType _type = LevelType::Unknown;
};

}  // namespace Rerorod
