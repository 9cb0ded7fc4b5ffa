#pragma once

namespace Rerorod {

/// What the game claims to be on Apple's phones, whatever the program's own version is. Servers know it by
/// this, so the CDN needs folders of that name. Saves carry the program's own: other devices read them.
constexpr const char* IosClientVersion = "0.5.2.2";

}  // namespace Rerorod
