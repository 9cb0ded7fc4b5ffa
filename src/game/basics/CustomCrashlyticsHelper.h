#pragma once

#include "runtime/Exception.h"
#include "services/Services.h"
#include "services/crash_reports/ICrashReports.h"

namespace Rerorod {

struct CustomCrashlyticsHelper {
    /// Ends the program as a fault would, to see that crashes are reported.
    static void ForceCrash() {
        Services::Get<Services::ICrashReports>().Crash(
            Runtime::ExceptionPtr::Make<Runtime::Exception>("This is a test crash: ignore it"));
    }
};

}  // namespace Rerorod
