/*
 * Stands in for the crash reporter by turning its calls into lines of text for Record. Each line
 * begins with the method's name, which tells the calls apart. Dependency checks, crashes and
 * events do more than that and are defined in the source file.
 */
#pragma once

#include "services/StandIn.h"
#include "services/crash_reports/ICrashReports.h"

namespace Services {

class CrashReportsStandIn : public ICrashReports, public StandIn {
public:
    using Interface = ICrashReports;

    /// For tests: a crash is only recorded.
    bool SurvivesCrashes = false;

    void EnableVerboseLog() override { Record("EnableVerboseLog"); }
    void CheckDependencies(std::function<void(DependencyStatus)> done) override;

    void SetUserId(const std::string& id) override { Record("SetUserId " + id); }
    void SetCustomKey(const std::string& key, const std::string& value) override {
        Record("SetCustomKey " + key + "=" + value);
    }
    void Log(const std::string& line) override { Record("Log " + line); }
    // Only the name of the type goes on record, whereas Crash records the message.
    void RecordException(const Runtime::ExceptionPtr& exception) override {
        Record("RecordException " + exception->TypeName());
    }

    void Crash(const Runtime::ExceptionPtr& exception) override;
    void LogEvent(const std::string& name, const std::vector<EventParameter>& parameters) override;
};

}  // namespace Services
