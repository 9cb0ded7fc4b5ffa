#include "services/crash_reports/CrashReportsStandIn.h"

#include "runtime/Describe.h"

namespace Services {

DESCRIBE_ENUM(DependencyStatus, "Services.DependencyStatus", Available, UnavailableDisabled, UnavailableOther)

std::shared_ptr<ICrashReports> ICrashReports::MakeStandIn() {
    return std::make_shared<CrashReportsStandIn>();
}

void CrashReportsStandIn::CheckDependencies(std::function<void(DependencyStatus)> done) {
    Record("CheckDependencies");
    Answer(std::bind(done, Fails() ? DependencyStatus::UnavailableOther : DependencyStatus::Available));
}

void CrashReportsStandIn::LogEvent(const std::string& name, const std::vector<EventParameter>& parameters) {
    std::string call = "LogEvent " + name;
    for (const auto& [key, value] : parameters)
        call += " " + key + "=" + std::visit([](const auto& held) { return Runtime::ToText(held); }, value);
    Record(std::move(call));
}

}  // namespace Services
