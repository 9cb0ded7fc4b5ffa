#pragma once

#include <string_view>

namespace Engine {

/// To be asked before a link from a config or a server is opened: the device would run whatever it knows a
/// scheme for.
bool LeadsToWebOrStore(std::string_view url);

}  // namespace Engine
