#pragma once

#include <vector>

#include "engine/ui/SpriteRenderer.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/views/ViewBases.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

/// Furniture of a kitchen that looks the way an upgrade's level says. The level is read once.

/// Chooses the picture of the sprite renderer on its object.
template <class Base>
class UpgradeSprite : public Base {
public:
    UpgradeModel Upgrade;
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

    int32_t CurLevel() const { return _currLevel; }
    void SetCurLevel(int32_t level) {
        _currLevel = level;
        if (!LevelSprites.empty())
            this->Owner().template GetComponent<Engine::SpriteRenderer>()->Sprite =
                AtLevel(LevelSprites, level);
    }
    /// To the next picture, and from the last to the first.
    void ChangeUpgrade() { SetCurLevel(_currLevel + 1 < std::ssize(LevelSprites) ? _currLevel + 1 : 0); }
    void Reset() { SetCurLevel(0); }

protected:
    void ShowCurrentLevel() { SetCurLevel(CurrentUpgradeLevel(Upgrade.Name, -1)); }

private:
    int32_t _currLevel = 0;
};

class UpgradeSpritePresenter : public UpgradeSprite<BaseLevelComponent> {
public:
    void Init(LevelStarter&) override { ShowCurrentLevel(); }
};

/// For objects that appear after the level has begun.
class SpriteByUpgradeSelector : public UpgradeSprite<Engine::Component> {
public:
    void OnStart() override { ShowCurrentLevel(); }
};

/// Shifts an object, at the levels that have a rule.
class ObjectOffsetByLevel : public BaseLevelComponent {
public:
    struct ObjectData {
        int32_t UpgradeLevel = 0;
        Engine::Vector2 ObjectOffset;
    };

    Rerorod::UpgradeModel UpgradeModel;
    std::vector<ObjectData> OffsetRules;
    Engine::Ref<Engine::SceneObject> ObjectRect;

    void Init(LevelStarter&) override;
};

/// Leaves one of its objects active.
class UpgradeDependentSceneObjectActivator : public BaseLevelComponent {
public:
    UpgradeModel Upgrade;
    std::vector<Engine::Ref<Engine::SceneObject>> Objects;

    void Init(LevelStarter&) override;
};

}  // namespace Rerorod
