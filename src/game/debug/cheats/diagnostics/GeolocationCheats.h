#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Sets the player's country; an empty field has it found out again.
class GeolocationCheats final : public CheatsGroup {
public:
    GeolocationCheats();

private:
    static bool ChangeCountry(const std::string& code);
};

}  // namespace Rerorod
