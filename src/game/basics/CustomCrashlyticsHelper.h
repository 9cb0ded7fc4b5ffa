#pragma once

#include "runtime/Exception.h"

namespace Rerorod {

struct CustomCrashlyticsHelper {
    /// Ends the program as a fault would, to see that crashes are reported.
    [[noreturn]] static void ForceCrash() noexcept {
        std::rethrow_exception(
            std::make_exception_ptr(Runtime::Exception("This is a test crash: ignore it")));
    }
};

}  // namespace Rerorod
