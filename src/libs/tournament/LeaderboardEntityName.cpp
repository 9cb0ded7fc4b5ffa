/*
 * Turns a format and a list of text ids into a display name, cut to a length, and finds the
 * player's row in a leaderboard.
 */
#include "libs/tournament/LeaderboardEntityName.h"

#include <algorithm>

#include "runtime/Describe.h"

namespace QL {

DESCRIBE(LeaderboardEntityName, "QL.TournamentBots.LeaderboardEntityName") {
    type.member("NameIdPart", &LeaderboardEntityName::NameIdPart);
    type.member("BaseFormat", &LeaderboardEntityName::BaseFormat);
    type.member("Gender", &LeaderboardEntityName::Gender);
}

namespace {

/// Names that people chose may hold braces: what is no format for the parts stays as it is.
std::string FillName(const std::string& format, const std::vector<std::string>& parts) {
    // Without parts the format is not parsed at all, so a player called "{0}" is shown exactly so.
    if (parts.empty()) return format;
    const std::vector<Runtime::FormatArgument> arguments(parts.begin(), parts.end());
    try {
        return Runtime::FormatList(format, arguments.data(), arguments.size());
    } catch (const Runtime::FormatException&) {
        return format;
    }
}

}  // namespace

std::string LeaderboardEntityName::GetFullName(const Translator& translateFunc, int32_t maxLength) const {
    std::vector<std::string> parts;
    for (const std::string& id : NameIdPart) parts.push_back(translateFunc(id));
    const std::string name = FillName(BaseFormat, parts);
    // A negative length would become a huge size_t and switch the limit off; as 0 it leaves just
    // the dots of a non-empty name.
    const auto limit = static_cast<size_t>(std::max(maxLength, 0));
    // The dots come on top of the limit: with 5, "Alexander" becomes "Alexa...", eight units long.
    return Runtime::Utf16Length(name) > limit ? Runtime::Utf16Substring(name, 0, limit) + "..." : name;
}

int32_t FindPlayerIndex(const std::vector<LeaderboardViewInfo>& leaderboard) {
    const auto player = std::ranges::find(leaderboard, true, &LeaderboardViewInfo::IsPlayer);
    return player == leaderboard.end() ? -1 : static_cast<int32_t>(player - leaderboard.begin());
}

}  // namespace QL
