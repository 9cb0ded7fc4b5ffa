/*
 * Registers the A/B test state's own fields by name, on top of what BaseState describes. A field
 * added to the struct needs its own line here.
 */
#include "game/core/abtests/AbTestControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(AbTestControllerState, "Rerorod.Core.Controller.State.AbTestControllerState") {
    type.base<BaseState>();
    type.member("AfCampaignTestConfigVariant", &AbTestControllerState::AfCampaignTestConfigVariant);
    type.member("ActiveTests", &AbTestControllerState::ActiveTests);
    type.member("Groups", &AbTestControllerState::Groups);
    type.member("IsDocumentFixed", &AbTestControllerState::IsDocumentFixed);
}

}  // namespace Rerorod
