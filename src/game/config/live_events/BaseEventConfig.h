#pragma once

#include <vector>

#include "game/config/BaseConfig.h"
#include "runtime/Describe.h"

namespace Rerorod {

/// The base of a config that lists events of one kind, for players from some level on.
template <class T>
struct BaseEventConfig : BaseConfig {
    /// A template has no description of its own, so that of each derived class calls this.
    template <class Config>
    static void DescribeMembers(Runtime::TypeBuilder<Config>& type) {
        type.member("MinimumLevel", &BaseEventConfig::MinimumLevel).config("min_level");
        type.member("Events", &BaseEventConfig::Events).config("event", {.parent = "events"});
    }

    int32_t MinimumLevel = 0;
    std::vector<T> Events;
};

}  // namespace Rerorod
