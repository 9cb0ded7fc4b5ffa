#pragma once

#include <string>
#include <string_view>

namespace Engine {

/// The public key in an X.509 certificate (in its binary form) as upper-case hexadecimal digits. Throws a
/// FormatException for anything else.
std::string PublicKeyText(std::string_view certificate);

}  // namespace Engine
