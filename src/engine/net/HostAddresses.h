#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"

namespace Engine {

using AddressList = std::vector<std::string>;

/// Knows the addresses behind a host's name. The system may take its time over one, so it is asked on a
/// thread of its own.
struct NameService {
    /// The running game's.
    static NameService& Get();

    /// Fails when the name is not known. A test puts its own in its place.
    std::function<Promise<AddressList>(const std::string& hostName)> Resolve;

    NameService();
};

/// Those of the device itself, which has that name. Apple's systems tell them by the network's interfaces;
/// the others, and those when they have none, by the name service. A browser tells nothing.
Task<std::optional<AddressList>> FindOwnAddresses(std::string hostName);

}  // namespace Engine
