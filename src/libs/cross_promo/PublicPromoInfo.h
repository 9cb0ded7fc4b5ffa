#pragma once

#include <memory>
#include <optional>
#include <string>

#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"

namespace Engine {
class Sprite;
}

namespace QL {

struct CrossPromoResources {
    std::string PromoId;
    /// By name: "window", "button".
    Runtime::OrderedMap<std::string, std::shared_ptr<Engine::Sprite>> Resources;
};

/// A promo as the host's screens need it. The empty record stands for none.
struct PublicPromoInfo {
    bool IsPromoValid = false;
    std::string PromoId;
    std::string PromoProject;
    std::string RewardJson;
    Runtime::DateTime EndDate;  // of the current promo
    /// Nothing when its pictures cannot be loaded.
    std::optional<CrossPromoResources> Resources;

    /// Null when it has no such picture.
    std::shared_ptr<Engine::Sprite> GetSprite(const std::string& name) const {
        return Resources ? Resources->Resources.Get(name) : nullptr;
    }
};

}  // namespace QL
