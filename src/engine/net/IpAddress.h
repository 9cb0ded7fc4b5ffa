#pragma once

#include <string>

namespace Engine {

/// Of IPv4 or IPv6, with nothing around it.
bool IsIpAddress(const std::string& text);

}  // namespace Engine
