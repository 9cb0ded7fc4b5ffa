/*
 * Describes the saved country and its source by name; the enumerators stand in order of rank, best
 * first, as GeoInformationController compares them by value.
 */
#include "game/core/environment/GeoInformationControllerState.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(UserCountrySource, "Rerorod.Core.Controller.UserCountrySource", ManualOverride, FromStoreInfo,
              FromWebInfo, None)

DESCRIBE(GeoInformationControllerState, "Rerorod.Core.Controller.State.GeoInformationControllerState") {
    type.base<BaseState>();
    type.member("UserCountryCode", &GeoInformationControllerState::UserCountryCode);
    type.member("CountrySource", &GeoInformationControllerState::CountrySource);
}

}  // namespace Rerorod
