#pragma once

#include <string>

#include "libs/ad_common/AdCommonSettings.h"

namespace Quenlor::Ostrel {

/// An id or an address of the player as a log may show it: enough to tell two apart, too little to find one.
std::string Shortened(std::string_view personal);
/// For logs: queries say who the player is.
std::string WithoutQuery(std::string_view url);

struct LogUtility {
    /// In numbered chunks of whole lines, as device logs cut long entries off. A line that is too long by
    /// itself ends the output.
    static void LogWithoutTruncation(const AdCommonSettings& common, QL::LogType type,
                                     std::string_view header, std::string_view text);
};

}  // namespace Quenlor::Ostrel
