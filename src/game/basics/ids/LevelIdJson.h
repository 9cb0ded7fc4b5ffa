#pragma once

#include <vector>

#include "ql/json/JsonConverter.h"

namespace Rerorod {

/// How saves hold a level id, {"level":"Words,3,Prestige"}, and a kitchen id: as its plain name. As the key
/// of a map a level id is its text alone.
std::vector<QL::JsonConverter> LevelIdConverters();

}  // namespace Rerorod
