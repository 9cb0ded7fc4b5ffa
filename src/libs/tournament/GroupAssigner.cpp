/*
 * Picks the next group by checks whose order decides, since the first match wins: no group yet,
 * then a long absence, then the two entry groups, and only at the end the player's places.
 */
#include "libs/tournament/GroupAssigner.h"

#include <algorithm>

namespace QL {

std::string GroupAssigner::GetNextGroup(Runtime::DateTime lastPlayingTime, Runtime::DateTime currentTime,
                                        const std::vector<int32_t>& lastPlaces,
                                        const std::string& currentGroup, const std::string& previousGroup) {
    if (currentGroup.empty()) return Groups::First;
    // Exactly ten days is not yet an absence. Standing before the place checks, this also
    // overrides a recent win.
    if ((currentTime - lastPlayingTime).TotalDays() > 10) return Groups::WelcomeBack;
    if (currentGroup == Groups::First) return Groups::Easy;
    if (currentGroup == Groups::WelcomeBack)
        return previousGroup == Groups::Hard ? Groups::Medium : Groups::Easy;

    const bool wasOnPodium = !lastPlaces.empty() && lastPlaces.back() >= 1 && lastPlaces.back() <= 3;
    // The size test comes first because end() - 3 needs three elements. Places 11, 14, 30 count as
    // losing; 11, 10, 30 do not.
    const bool keepsLosing = lastPlaces.size() >= 3 && std::all_of(lastPlaces.end() - 3, lastPlaces.end(),
                                                                   [](int32_t place) { return place > 10; });
    if (currentGroup == Groups::Easy && wasOnPodium) return Groups::Medium;
    if (currentGroup == Groups::Medium && wasOnPodium) return Groups::Hard;
    if (currentGroup == Groups::Hard && keepsLosing) return Groups::Medium;
    return currentGroup;
}

}  // namespace QL
