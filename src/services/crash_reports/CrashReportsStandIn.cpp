/*
 * Writes the calls down through Record and sends no report; a crash, unless SurvivesCrashes is
 * set, really ends the program.
 */
#include "services/crash_reports/CrashReportsStandIn.h"

#include <cstdlib>

#include "engine/objects/Console.h"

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

void CrashReportsStandIn::Crash(const Runtime::ExceptionPtr& exception) {
    Record("Crash " + exception->Message());
    // The call is on record by now, so a test that survives can check it. Otherwise the exception
    // must reach the console before the abort, which runs no destructors.
    if (SurvivesCrashes) return;
    Engine::Console::Exception(exception);
    std::abort();
}

void CrashReportsStandIn::LogEvent(const std::string& name, const std::vector<EventParameter>& parameters) {
    std::string call = "LogEvent " + name;
    // A parameter "level" that holds the integer 3 adds " level=3" to the line.
    for (const auto& [key, value] : parameters)
        call += " " + key + "=" + std::visit([](const auto& held) { return Runtime::ToText(held); }, value);
    Record(std::move(call));
}

}  // namespace Services
