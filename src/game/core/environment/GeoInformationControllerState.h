#pragma once

#include <optional>
#include <string>

#include "game/core/state/BaseState.h"

namespace Rerorod {

/// Where the player's country is known from: a lower source is a better one.
enum class UserCountrySource : int32_t { ManualOverride, FromStoreInfo, FromWebInfo, None };

struct GeoInformationControllerState : BaseState {
    std::optional<std::string> UserCountryCode;
    UserCountrySource CountrySource = UserCountrySource::None;
};

}  // namespace Rerorod
