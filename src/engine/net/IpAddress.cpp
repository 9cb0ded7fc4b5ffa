#include "engine/net/IpAddress.h"

#include <arpa/inet.h>

namespace Engine {

bool IsIpAddress(const std::string& text) {
    in6_addr address;
    return text.find('\0') == text.npos && (inet_pton(AF_INET, text.c_str(), &address) == 1 ||
                                            inet_pton(AF_INET6, text.c_str(), &address) == 1);
}

}  // namespace Engine
