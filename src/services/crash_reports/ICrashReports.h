#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "runtime/Exception.h"

namespace Services {

enum class DependencyStatus : int32_t { Available, UnavailableDisabled, UnavailableOther };

struct EventParameter {
    std::string Name;
    std::variant<std::string, double, int64_t> Value;
};

/// Collects crashes and faults, with the log's last lines and some keys, and counts a few events. It needs
/// parts of the system that not every device has; push messages need the same.
class ICrashReports {
public:
    static std::shared_ptr<ICrashReports> MakeStandIn();
    virtual ~ICrashReports() = default;

    virtual void EnableVerboseLog() = 0;
    /// Answers on any thread.
    virtual void CheckDependencies(std::function<void(DependencyStatus)> done) = 0;

    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void Log(const std::string& line) = 0;
    /// One that the game has survived.
    virtual void RecordException(const Runtime::ExceptionPtr& exception) = 0;

    /// Ends the program with a report, as an exception would that nobody catches.
    virtual void Crash(const Runtime::ExceptionPtr& exception) = 0;
    virtual void LogEvent(const std::string& name, const std::vector<EventParameter>& parameters) = 0;
};

}  // namespace Services
