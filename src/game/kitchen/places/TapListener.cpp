/*
 * Stops listening when the level ends: Init subscribes to LevelFinished, whose handler disables
 * the component. A direct call of Tap still fires OnTap.
 */
#include "game/kitchen/places/TapListener.h"

#include "game/events/LevelEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TapListener, "Rerorod.Kitchen.TapListener") {
    type.base<BaseLevelComponent>();
}

void TapListener::Init(LevelStarter&) {
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &TapListener::OnLevelFinished});
}

}  // namespace Rerorod
