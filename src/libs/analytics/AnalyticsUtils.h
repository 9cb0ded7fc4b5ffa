#pragma once

#include <string>

#include "engine/device/Device.h"
#include "engine/net/HttpRequest.h"

namespace QL {

struct AnalyticsUtils {
    /// "en"
    static std::string GetCurrentLocaleCode() { return Engine::Device::Shared().Locale.substr(0, 2); }
    static Engine::HttpRequest CreatePostRequest(std::string url) {
        return {.Url = std::move(url), .Method = Engine::HttpMethod::Post};
    }
};

}  // namespace QL
