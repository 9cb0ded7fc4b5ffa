#include "game/core/environment/VersionUtility.h"

#include "game/core/context/OrvantaContext.h"

namespace Rerorod {

bool VersionUtility::IsMore(const Version& current, const Version& other, bool byMajor, bool byMinor,
                            bool byRev, bool byQa) {
    return current && other &&
           current->ToUniqueVersion(byMajor, byMinor, byRev, byQa) >
               other->ToUniqueVersion(byMajor, byMinor, byRev, byQa);
}

bool VersionUtility::IsVersionFromPast(int32_t clientUniqueVer) {
    return IsLess(QL::VersionInfo::FromUniqueVersion(clientUniqueVer), OrvantaContext::Version());
}

bool VersionUtility::IsVersionFromFuture(int32_t clientUniqueVer) {
    return IsMore(QL::VersionInfo::FromUniqueVersion(clientUniqueVer), OrvantaContext::Version());
}

}  // namespace Rerorod
