#pragma once

#include "game/common_ui/pool/Pool.h"

namespace Engine {
class ParticleSystem;
}  // namespace Engine

namespace Rerorod {

class FlyingToOrderPlace;
class LevelStarter;

class FlyingPlacePoolItem : public PoolItemBase<FlyingPlacePoolItem> {
public:
    Engine::Ref<FlyingToOrderPlace> FlyingPlace;
    /// May be missing.
    Engine::Ref<Engine::ParticleSystem> Particles;
};

/// The trays on which served dishes fly to their orders: copies of the one below its object.
class FlyingOrdersPool : public Pool<FlyingPlacePoolItem> {
public:
    void Init(LevelStarter& starter);
    Engine::Ref<FlyingPlacePoolItem> GetItem(const Engine::Ref<Engine::SceneObject>& parent);

private:
    void InitPoolItem(FlyingPlacePoolItem& item) override;

    Engine::Ref<LevelStarter> _starter;
};

}  // namespace Rerorod
