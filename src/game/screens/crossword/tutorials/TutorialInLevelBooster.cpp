#include "game/screens/crossword/tutorials/TutorialInLevelBooster.h"

#include "engine/objects/World.h"
#include "game/screens/boosters/SimpleBoosterButton.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialInLevelBooster, "Rerorod.CrosswordLevel.Tutorials.TutorialInLevelBooster") {
    type.base<ButtonTutorial>();
}

void TutorialInLevelBooster::Begin() {
    PointAt(Engine::World::Get().FindComponent<SimpleBoosterButton>(), 1.5f);
}

}  // namespace Rerorod
