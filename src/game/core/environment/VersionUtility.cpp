/*
 * Finds the program's own version and orders versions by a single number, built from the parts
 * that the flags select.
 */
#include "game/core/environment/VersionUtility.h"

#include "engine/device/Device.h"
#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"

namespace Rerorod {

QL::VersionInfo VersionUtility::ProgramVersion() {
    if (!Configs::IsIos()) return OrvantaContext::Version();
    // A version text that cannot be parsed gives a default VersionInfo, so callers get a value in
    // any case.
    return QL::VersionInfo::FromString(Engine::Device::Shared().AppVersion).value_or(QL::VersionInfo());
}

bool VersionUtility::IsMore(const Version& current, const Version& other, bool byMajor, bool byMinor,
                            bool byRev, bool byQa) {
    return current && other &&
           current->ToUniqueVersion(byMajor, byMinor, byRev, byQa) >
               other->ToUniqueVersion(byMajor, byMinor, byRev, byQa);
}

bool VersionUtility::IsVersionFromPast(int32_t clientUniqueVer) {
    return IsLess(QL::VersionInfo::FromUniqueVersion(clientUniqueVer), ProgramVersion());
}

bool VersionUtility::IsVersionFromFuture(int32_t clientUniqueVer) {
    return IsMore(QL::VersionInfo::FromUniqueVersion(clientUniqueVer), ProgramVersion());
}

}  // namespace Rerorod
