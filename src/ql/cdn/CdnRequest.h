#pragma once

#include "engine/tasks/Promise.h"
#include "ql/cdn/CdnSettings.h"
#include "ql/cdn/WebRequestSettings.h"
#include "ql/cdn/WebResponse.h"
#include "ql/core/Exceptions.h"

namespace QL {

struct ImageValidateException : WrapperException {
    ImageValidateException(const std::vector<std::string>& imagePaths, Runtime::ExceptionPtr inner);
};

/// Downloads files from the CDN by their path there. The servers are asked one after the other until one
/// answers with success.
class CdnRequest {
public:
    explicit CdnRequest(CdnSettings settings) : _settings(std::move(settings)) {}

    /// Resolves with the first good response, else with the last failed one, which is logged; but that an
    /// optional file is missing is no fault. Rejects only when there is no server to ask. An override takes
    /// the place of the settings' servers.
    Engine::Promise<WebResponse> Get(const std::string& relativeUrl, bool isOptional = false,
                                     const WebRequestSettings& request = {},
                                     const std::vector<std::string>& cdnOverride = {}) const;

    const CdnSettings& Settings() const { return _settings; }

private:
    const CdnSettings _settings;
};

}  // namespace QL
