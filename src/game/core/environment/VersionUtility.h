#pragma once

#include <optional>

#include "ql/core/VersionInfo.h"

namespace Rerorod {

/// Compares versions by some of their numbers. Clients that differ only in the last two read each other's
/// saves, so those count only on demand. A version that could not be read is neither more nor less than any.
struct VersionUtility {
    using Version = std::optional<QL::VersionInfo>;

    static bool IsMore(const Version& current, const Version& other, bool byMajor = true, bool byMinor = true,
                       bool byRev = false, bool byQa = false);
    static bool IsLess(const Version& current, const Version& other) { return IsMore(other, current); }

    /// By which saves and downloaded configs are judged. To servers an Apple phone claims another.
    static QL::VersionInfo ProgramVersion();
    // Against that
    static bool IsVersionFromPast(int32_t clientUniqueVer);
    static bool IsVersionFromFuture(int32_t clientUniqueVer);
};

}  // namespace Rerorod
