#pragma once

#include <vector>

#include "ql/configs/serializer/ValueForm.h"

namespace Rerorod {

/// How the game's enumerations stand in config documents, for the reflection cache: those listed here are
/// read in any letter case, some are written in lower case, a few are never written. All others need no form:
/// they are read and written by their exact names.
std::vector<QL::ValueForm> EnumForms();

}  // namespace Rerorod
