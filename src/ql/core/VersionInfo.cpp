/*
 * Converts versions between dotted text, four numbers and one unique integer whose decimal digits
 * hold the parts side by side.
 */
#include "ql/core/VersionInfo.h"

#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace QL {

namespace {

// The digits stay apart only while minor is below 100 and revision and QA revision are below 1000.
// A major of 22 or more no longer fits into the 32 bits.
constexpr int32_t MajorMul = 100'000'000;
constexpr int32_t MinorMul = 1'000'000;
constexpr int32_t RevMul = 1'000;

}  // namespace

VersionInfo::VersionInfo(int32_t major, int32_t minor, int32_t revision, int32_t qaRevision)
    : Major(major), Minor(minor), Revision(revision), QARevision(qaRevision) {}

std::optional<VersionInfo> VersionInfo::FromString(std::string_view value) {
    const std::vector<std::string> parts = Runtime::Split(value, ".");
    if (parts.size() < 3) return {};
    const auto major = Runtime::ParseStrictInt32(parts[0]);
    const auto minor = Runtime::ParseStrictInt32(parts[1]);
    const auto revision = Runtime::ParseStrictInt32(parts[2]);
    // Zero is a valid part; only a part that did not parse ends the attempt here.
    if (!major || !minor || !revision) return {};
    return VersionInfo(*major, *minor, *revision,
                       parts.size() == 4 ? Runtime::ParseStrictInt32(parts[3]).value_or(0) : 0);
}

VersionInfo VersionInfo::FromUniqueVersion(int32_t version) {
    // Each remainder cuts off the higher parts: 102003004 gives 1, then 2003004 / 1000000 = 2,
    // then 3004 / 1000 = 3, and 4 is left.
    return {version / MajorMul, version % MajorMul / MinorMul, version % MinorMul / RevMul, version % RevMul};
}

std::string VersionInfo::ClientVerString() const {
    return Runtime::Format("{0}.{1}", ClientShortVerString(), QARevision);
}

std::string VersionInfo::ClientShortVerString() const {
    return Runtime::Format("{0}.{1}.{2}", Major, Minor, Revision);
}

int32_t VersionInfo::ToUniqueVersion(bool withMajor, bool withMinor, bool withRevision, bool withQa) const {
    return withMajor * Major * MajorMul + withMinor * Minor * MinorMul + withRevision * Revision * RevMul +
           withQa * QARevision;
}

}  // namespace QL
