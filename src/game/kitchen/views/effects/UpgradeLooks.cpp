/*
 * Fits pictures, positions and active objects of a kitchen to upgrade levels. The sprite types
 * share their logic in a template, while the other two do their work in Init below. Nothing here
 * listens for a later change of level.
 */
#include "game/kitchen/views/effects/UpgradeLooks.h"

#include <algorithm>

#include "game/kitchen/views/UpgradeLevels.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(UpgradeSpritePresenter, "Rerorod.Kitchen.Views.UpgradeSpritePresenter") {
    type.base<BaseLevelComponent>();
    type.member("Upgrade", &UpgradeSpritePresenter::Upgrade);
    type.member("LevelSprites", &UpgradeSpritePresenter::LevelSprites);
}

DESCRIBE(SpriteByUpgradeSelector, "Rerorod.Kitchen.Views.SpriteByUpgradeSelector") {
    type.base<Engine::Component>();
    type.member("Upgrade", &SpriteByUpgradeSelector::Upgrade);
    type.member("LevelSprites", &SpriteByUpgradeSelector::LevelSprites);
}

DESCRIBE(ObjectOffsetByLevel::ObjectData, "Rerorod.Kitchen.Views.ObjectOffsetByLevel.ObjectData") {
    type.member("UpgradeLevel", &ObjectOffsetByLevel::ObjectData::UpgradeLevel);
    type.member("ObjectOffset", &ObjectOffsetByLevel::ObjectData::ObjectOffset);
}

DESCRIBE(ObjectOffsetByLevel, "Rerorod.Kitchen.Views.ObjectOffsetByLevel") {
    type.base<BaseLevelComponent>();
    type.member("UpgradeModel", &ObjectOffsetByLevel::UpgradeModel);
    type.member("OffsetRules", &ObjectOffsetByLevel::OffsetRules);
    type.member("ObjectRect", &ObjectOffsetByLevel::ObjectRect);
}

DESCRIBE(UpgradeDependentSceneObjectActivator, "Rerorod.Kitchen.Views.UpgradeDependentSceneObjectActivator") {
    type.base<BaseLevelComponent>();
    type.member("Upgrade", &UpgradeDependentSceneObjectActivator::Upgrade);
    type.member("Objects", &UpgradeDependentSceneObjectActivator::Objects);
}

void ObjectOffsetByLevel::Init(LevelStarter&) {
    // Only an exact level counts: with rules for levels 1 and 3, level 2 leaves the object where
    // it is.
    const auto rule =
        std::ranges::find(OffsetRules, RequiredUpgradeLevel(UpgradeModel), &ObjectData::UpgradeLevel);
    Engine::Vector2 position = ObjectRect->Transform.GetLocalPosition();
    // Added to the position the object already has, so a second Init would shift it twice.
    if (rule != OffsetRules.end()) position += rule->ObjectOffset;
    ObjectRect->Transform.SetLocalPosition(position);
}

void UpgradeDependentSceneObjectActivator::Init(LevelStarter&) {
    const int32_t level = CurrentUpgradeLevel(Upgrade.Name);
    // With nothing chosen, the loop below switches the whole list off.
    const auto chosen = level < 0 ? nullptr : AtLevel(Objects, level);
    // Compared by object and not by index, so one that is listed for several levels is not
    // switched off again by its other entries.
    for (const auto& object : Objects) object->SetActive(object == chosen);
}

}  // namespace Rerorod
