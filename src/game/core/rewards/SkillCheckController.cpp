#include "game/core/rewards/SkillCheckController.h"

namespace Rerorod {

SkillCheckController::SkillCheckController(GameState& owner, OrvantaContext&) : StateController(owner) {}
SkillCheckController::~SkillCheckController() = default;

}  // namespace Rerorod
