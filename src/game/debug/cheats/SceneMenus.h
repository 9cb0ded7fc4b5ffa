#pragma once

#include "game/debug/cheats/CheatsGroup.h"
#include "game/debug/colliders/CollidersVisualizer.h"

/// Which cheats each scene has, and in which order.
namespace Rerorod {

/// Every scene's menu begins with the switch that ends all ads at once, as watched.
class SceneCheatsGroup : public CheatsGroup {
protected:
    SceneCheatsGroup();
};

/// On the main screen.
class AllMetaCheatsGroup final : public SceneCheatsGroup {
public:
    AllMetaCheatsGroup();
    void Deinit() override;

private:
    CollidersVisualizer _collidersVisualizer;
};

/// In a phrase level.
class AllKitchenCheatsGroup final : public SceneCheatsGroup {
public:
    AllKitchenCheatsGroup();

private:
    static void WinLevel();
    static void LoseLevel();
};

class CrosswordsCheatsGroup final : public SceneCheatsGroup {
public:
    CrosswordsCheatsGroup();
};

}  // namespace Rerorod
