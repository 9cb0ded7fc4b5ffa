/*
 * Finds out why the game's version changed, once, while the event is built, so listeners read a
 * finished reason.
 */
#include "game/events/SceneEvents.h"

#include <algorithm>

#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE_ENUM(VersionChangeReason, "Rerorod.Events.VersionChangeReason", Unknown, NewVersion, NewRelease,
              NewHotfix, NewBuild, FirstSession, Downgrade)

/// The first part of the last version that differs decides; a missing or unreadable one counts as 0.
static VersionChangeReason Compare(const std::string& lastVersion, const std::string& currentVersion) {
    if (lastVersion.empty()) return VersionChangeReason::FirstSession;
    const std::vector<std::string> last = Runtime::Split(lastVersion, ".");
    const std::vector<std::string> current = Runtime::Split(currentVersion, ".");
    const auto part = [](const std::vector<std::string>& parts, size_t i) {
        return i < parts.size() ? Runtime::ParseStrictInteger(parts[i]).value_or(0) : 0;
    };
    // Four is the number of reasons that stand for a part; a fifth part would be cast to
    // FirstSession.
    const size_t partCount = std::min<size_t>(last.size(), 4);
    for (size_t i = 0; i < partCount; ++i) {
        if (part(current, i) < part(last, i)) return VersionChangeReason::Downgrade;
        // The index is the reason: from 1.4.2 to 1.5.0 the parts first differ at index 1, which is
        // NewRelease.
        if (part(current, i) > part(last, i)) return static_cast<VersionChangeReason>(i);
    }
    return VersionChangeReason::Unknown;
}

// Compare reads the members, as the parameters are already moved from; this needs ChangeReason
// declared after both strings.
GameVersionChanged::GameVersionChanged(std::string lastVersion, std::string currentVersion)
    : LastVersion(std::move(lastVersion)),
      CurrentVersion(std::move(currentVersion)),
      ChangeReason(Compare(LastVersion, CurrentVersion)) {}

}  // namespace Rerorod
