#pragma once

#include <string>
#include <vector>

namespace QL {

/// The servers from which the game downloads its files. They all offer the same: a later one is asked when
/// those before it fail.
struct CdnSettings {
    /// "https://cdn.example.com/game", without a "/" at the end.
    std::vector<std::string> BaseCdns;
};

}  // namespace QL
