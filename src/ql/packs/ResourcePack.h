#pragma once

#include <memory>
#include <string>

#include "runtime/OrderedMap.h"

namespace Engine {
class Sprite;
}

namespace QL {

/// The pictures of one sale or event.
class ResourcePack {
public:
    std::string ResourcePackId;
    /// By name: "icon", "background".
    Runtime::OrderedMap<std::string, std::shared_ptr<Engine::Sprite>> Resources;
};

}  // namespace QL
