#include "engine/net/Links.h"

#include <algorithm>

#include "runtime/Text.h"

namespace Engine {

bool LeadsToWebOrStore(std::string_view url) {
    constexpr std::string_view schemes[] = {"http://",      "https://", "market://",
                                            "itms-apps://", "amzn://",  "ms-windows-store://"};
    const std::string link = Runtime::ToLower(url);
    return std::ranges::any_of(schemes, [&](std::string_view scheme) { return link.starts_with(scheme); });
}

}  // namespace Engine
