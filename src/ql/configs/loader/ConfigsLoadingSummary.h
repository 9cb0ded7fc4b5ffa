#pragma once

#include <optional>

#include "ql/configs/loader/ConfigsPackProcessTask.h"

namespace QL {

/// How far each pack got in an update of the configs, for those who look for the reason of a failure.
struct ConfigsLoadingSummary {
    struct Node {
        ConfigsPackProcessStatus Status;
        bool IsEmbedded;
    };

    /// None before an update has ended whose settings ask for it. Main thread only.
    static std::optional<ConfigsLoadingSummary> Latest;

    bool Success = false;
    Runtime::OrderedMap<std::string, Node> Statuses;  // by pack
};

inline std::optional<ConfigsLoadingSummary> ConfigsLoadingSummary::Latest;

}  // namespace QL
