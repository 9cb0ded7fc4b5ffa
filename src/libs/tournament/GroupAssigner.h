#pragma once

#include <array>
#include <string>
#include <vector>

#include "runtime/DateTime.h"

namespace QL {

/// Chooses the strength of the next opponents: stronger after a place among the first three, weaker after
/// three bad places or a long absence.
struct GroupAssigner {
    struct Groups {
        static constexpr const char* First = "first";
        static constexpr const char* WelcomeBack = "welcome_back";
        static constexpr const char* Easy = "easy";
        static constexpr const char* Medium = "medium";
        static constexpr const char* Hard = "hard";
    };
    static constexpr std::array AllGroups{Groups::First, Groups::WelcomeBack, Groups::Easy, Groups::Medium,
                                          Groups::Hard};

    static std::string GetNextGroup(Runtime::DateTime lastPlayingTime, Runtime::DateTime currentTime,
                                    const std::vector<int32_t>& lastPlaces, const std::string& currentGroup,
                                    const std::string& previousGroup);
};

}  // namespace QL
