#include "libs/analytics/upload/RemoteExceptionFactory.h"

#include "runtime/Text.h"

namespace QL {

using Runtime::ExceptionPtr;

/// Of the class Other when the error's text tells nothing.
template <class Other>
static ExceptionPtr FromErrorText(const std::string& error, const std::string& message) {
    const auto says = [&](std::string_view words) { return Runtime::ContainsIgnoreCase(error, words); };
    if (says("Cannot resolve")) return ExceptionPtr::Make<ConnectionErrorCannotResolveHostException>(message);
    if (says("Cannot connect")) return ExceptionPtr::Make<ConnectionErrorCannotConnectException>(message);
    if (says("SSL")) return ExceptionPtr::Make<ConnectionErrorSslException>(message);
    if (says("timeout")) return ExceptionPtr::Make<ConnectionErrorTimeoutException>(message);
    if (says("Received no data")) return ExceptionPtr::Make<ConnectionErrorNoDataException>(message);
    return ExceptionPtr::Make<Other>(message);
}

ExceptionPtr RemoteExceptionFactory::CreateServerExceptionFromError(int64_t responseCode,
                                                                    const std::string& error,
                                                                    const std::string& message) {
    if (responseCode == 400) return ExceptionPtr::Make<ClientErrorBadRequestException>(message);
    if (responseCode / 100 == 4) return ExceptionPtr::Make<ClientErrorOtherException>(message);
    if (responseCode == 500) return ExceptionPtr::Make<InternalServerErrorException>(message);
    if (responseCode == 502) return ExceptionPtr::Make<ServerErrorBadGatewayException>(message);
    if (responseCode == 503) return ExceptionPtr::Make<ServerErrorServerUnavailableException>(message);
    if (responseCode == 504) return ExceptionPtr::Make<ServerErrorGatewayTimeoutException>(message);
    return FromErrorText<ServerErrorOtherException>(error, message);
}

ExceptionPtr RemoteExceptionFactory::CreateConnectionExceptionFromError(const std::string& error,
                                                                        const std::string& message) {
    return FromErrorText<ConnectionErrorOtherException>(error, message);
}

}  // namespace QL
