#pragma once

#include <string>

namespace Rerorod {

/// Opens the game's page in its store. A build that is in no store has no link, and says so instead.
void OpenStorePage(const std::string& link);

}  // namespace Rerorod
