#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace QL {

/// The version of the client, of its configs or of a saved file: 1.2.3 with a fourth number for builds that
/// only testers see. Versions are ordered by one unique number, 102003004 for 1.2.3.4.
class VersionInfo {
public:
    VersionInfo() = default;
    VersionInfo(int32_t major, int32_t minor, int32_t revision, int32_t qaRevision);

    /// Three or four numbers between dots; a fourth part that is no number counts as 0. Nothing for any
    /// other text.
    static std::optional<VersionInfo> FromString(std::string_view value);
    static VersionInfo FromUniqueVersion(int32_t version);

    /// "1.2.3.4"
    std::string ClientVerString() const;
    /// "1.2.3"
    std::string ClientShortVerString() const;
    std::string ToString() const { return ClientVerString(); }

    int32_t ClientUniqueVer() const { return ToUniqueVersion(true, true, true, true); }
    /// The unique number of some of the parts only.
    int32_t ToUniqueVersion(bool withMajor, bool withMinor, bool withRevision, bool withQa) const;

    bool operator==(const VersionInfo&) const = default;
    std::weak_ordering operator<=>(const VersionInfo& other) const {
        return ClientUniqueVer() <=> other.ClientUniqueVer();
    }

    int32_t Major = 0;
    int32_t Minor = 0;
    int32_t Revision = 0;
    int32_t QARevision = 0;
};

}  // namespace QL
