#pragma once

#include "runtime/Exception.h"

/// The library throws none of these: it hands them to its host's exception callback.
namespace QL {

struct CascadeEventNotActiveException : Runtime::Exception {
    using Exception::Exception;
};
struct CascadeEventInfoNotFoundException : Runtime::Exception {
    using Exception::Exception;
};
struct CascadeEventNullConfigException : Runtime::Exception {
    using Exception::Exception;
};
struct CascadeEventAlreadyActiveException : Runtime::Exception {
    using Exception::Exception;
};
struct CascadeEventAlreadyCompletedException : Runtime::Exception {
    using Exception::Exception;
};
struct CascadeEventAlreadyConcludedException : Runtime::Exception {
    using Exception::Exception;
};
struct CascadeEventStateLoadException : Runtime::Exception {
    using Exception::Exception;
};

}  // namespace QL
