#pragma once

#include <optional>
#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/Sorting.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class Canvas;
class ParticleSystem;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BoosterAnimationView;

/// A booster's icon with its particles, which can be lifted above all other widgets for a moment.
class BoosterComplexIconView : public Engine::Component {
public:
    Engine::Ref<Engine::Canvas> OverrideOrderCanvas;
    /// The particles' parent.
    Engine::Ref<Engine::SceneObject> UIParticleWrapper;
    Engine::Ref<BoosterAnimationView> AnimationView;

    void Init(bool isActive, BoosterType boosterType, const std::string& skin);
    void InitParticles();
    void ActivateEffect(float timescale);
    void ReturnToDefault();

    void OnFrame() override;

private:
    Engine::Ref<Engine::ParticleSystem> Particles() const;

    BoosterType _boosterType = BoosterType::None;
    std::optional<Engine::Sortable> _defaultSorting;  // while it is lifted
};

}  // namespace Rerorod
