/*
 * Fills in the callbacks through which the ad libraries reach their host. A callback that was left
 * out is replaced by a default first, and only then are the two line loggers wrapped with the
 * check that raises their level. Exceptions go to their callback without that check.
 */
#include "libs/ad_common/AdCommonSettings.h"

namespace Quenlor {

namespace {

using Engine::Console;
using QL::LogType;
using Runtime::FormatArgument;

void WriteToConsole(LogType type, std::string_view message) {
    Console::Write({type, std::string(message), {}});
}

void FormatToConsole(LogType type, std::string_view pattern, const FormatArgument* arguments, size_t count) {
    WriteToConsole(type, Runtime::FormatList(pattern, arguments, count));
}

// Errors keep their type; with the check on, a Log line becomes a Warning.
LogType Elevate(LogType type, bool isElevated) {
    return isElevated && type != LogType::Error ? LogType::Warning : type;
}

QL::LogCallback WrapWithElevatedCheck(QL::LogCallback log, std::function<bool()> isElevated) {
    if (!isElevated) return log;
    // The check is asked again for each line, so the host can switch it while the game runs.
    return [=](LogType type, std::string_view message) { log(Elevate(type, isElevated()), message); };
}

QL::LogFormatCallback WrapFormatWithElevatedCheck(QL::LogFormatCallback log,
                                                  std::function<bool()> isElevated) {
    if (!isElevated) return log;
    return {[=](LogType type, std::string_view pattern, const FormatArgument* arguments, size_t count) {
        // The text is formatted here and passed on as the argument of "{0}". Passed as a pattern,
        // braces that came in with an argument could be taken for placeholders.
        log(Elevate(type, isElevated()), "{0}", Runtime::FormatList(pattern, arguments, count));
    }};
}

}  // namespace

AdCommonSettings::AdCommonSettings(std::function<void(bool)> backgroundMuteCallback,
                                   QL::LogCallback logCallback, QL::LogFormatCallback logFormatCallback,
                                   QL::LogExceptionCallback logExceptionCallback,
                                   std::function<bool()> isElevatedLogLevelEnabled)
    : BackgroundMuteCallback(backgroundMuteCallback ? backgroundMuteCallback : [](bool) {}),
      LogCallback(
          WrapWithElevatedCheck(logCallback ? logCallback : WriteToConsole, isElevatedLogLevelEnabled)),
      LogFormatCallback(WrapFormatWithElevatedCheck(
          logFormatCallback ? logFormatCallback : QL::LogFormatCallback(FormatToConsole),
          isElevatedLogLevelEnabled)),
      LogExceptionCallback(logExceptionCallback ? logExceptionCallback : Console::Exception),
      InternetReachabilityCallback(NetworkReachabilityDetector::GetNetworkReachability) {}

}  // namespace Quenlor
