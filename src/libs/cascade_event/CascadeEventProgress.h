#pragma once

#include <cstdint>

namespace QL {

/// A position in an event: the stage, from 0, and the items collected in it.
struct CascadeEventProgress {
    int32_t Stage = 0;
    int32_t ItemsCount = 0;

    bool operator==(const CascadeEventProgress&) const = default;
};

/// Why an event ended. An event that ended by victory is called completed; with any other reason it counts as
/// running for as long as its host keeps it.
enum class CascadeEventFinishReason : int32_t { None, Config, Time, Victory, Cheat, Resources };

}  // namespace QL
