#pragma once

#include <cstdint>
#include <string>

#include "runtime/Exception.h"

namespace QL {

/// Tells why an event was given up. The exceptions are reported, never thrown; there are so many because
/// crash reports are grouped by class.
struct RemoteExceptionFactory {
    static Runtime::ExceptionPtr CreateServerExceptionFromError(int64_t responseCode,
                                                                const std::string& error,
                                                                const std::string& message);
    static Runtime::ExceptionPtr CreateConnectionExceptionFromError(const std::string& error,
                                                                    const std::string& message);
};

struct ClientErrorBadRequestException : Runtime::Exception {
    using Exception::Exception;
};
struct ClientErrorOtherException : Runtime::Exception {
    using Exception::Exception;
};
struct InternalServerErrorException : Runtime::Exception {
    using Exception::Exception;
};
struct ServerErrorBadGatewayException : Runtime::Exception {
    using Exception::Exception;
};
struct ServerErrorServerUnavailableException : Runtime::Exception {
    using Exception::Exception;
};
struct ServerErrorGatewayTimeoutException : Runtime::Exception {
    using Exception::Exception;
};
struct ServerErrorOtherException : Runtime::Exception {
    using Exception::Exception;
};
struct ConnectionErrorCannotResolveHostException : Runtime::Exception {
    using Exception::Exception;
};
struct ConnectionErrorCannotConnectException : Runtime::Exception {
    using Exception::Exception;
};
struct ConnectionErrorSslException : Runtime::Exception {
    using Exception::Exception;
};
struct ConnectionErrorTimeoutException : Runtime::Exception {
    using Exception::Exception;
};
struct ConnectionErrorNoDataException : Runtime::Exception {
    using Exception::Exception;
};
struct ConnectionErrorOtherException : Runtime::Exception {
    using Exception::Exception;
};
struct EventValidationFailedException : Runtime::Exception {
    using Exception::Exception;
};

}  // namespace QL
