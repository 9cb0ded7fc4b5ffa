#pragma once

#include "engine/objects/Console.h"

namespace QL {

/// The level of a log line: Error, Assert, Warning, Log or Exception.
using LogType = Engine::ConsoleLevel;

}  // namespace QL
