/*
 * Fetches pictures into memory and videos into files. Both ways go through Load, which sets the
 * time limits, and FindError, which sorts and logs failures. Durations are recorded before the
 * answer is judged, so failed downloads are timed too.
 */
#include "libs/ad_network/remote/StaticRequestManager.h"

#include <utility>

#include "engine/graphics/PictureFiles.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "libs/ad_network/remote/Exchange.h"

namespace Quenlor::Ostrel {

std::shared_ptr<Engine::Sprite> SpriteUtils::CreateSpriteFromTexture(TexturePtr texture) {
    if (!texture) return nullptr;
    const auto sprite = std::make_shared<Engine::Sprite>("Ad", std::move(texture));
    sprite->Pivot = {0, 0};
    return sprite;
}

Engine::Task<TexturePtr> StaticRequestManager::LoadImage(TaggedFileRequest request) {
    const auto stopwatch = RequestTimer::StartNew();
    const auto sent = Load(request.RemoteUrl);
    const HttpAnswer answer = co_await sent;
    request.RequestTimer.Record(request.OperationName, stopwatch);
    if (FindError(answer, "OnLoadImageFinished")) co_return nullptr;
    try {
        // Bytes that arrived well may still not be a usable picture. An exception here is reported
        // and ends in null, like a failed download.
        co_return Engine::Texture::Decode(Engine::PictureFiles::RequireBitmap(answer->Body()));
    } catch (...) {
        _context.ReportCaught();
    }
    co_return nullptr;
}

Engine::Task<std::optional<ErrorDto>> StaticRequestManager::LoadFile(std::string fileUrl,
                                                                     std::string filePath,
                                                                     RequestTimer timer) {
    const auto stopwatch = RequestTimer::StartNew();
    const auto sent = Load(std::move(fileUrl), std::move(filePath));
    const HttpAnswer answer = co_await sent;
    // The name is fixed, unlike in LoadImage, where the caller chooses it.
    timer.Record("video_request_time", stopwatch);
    co_return FindError(answer, "OnLoadFileFinished");
}

Engine::Task<HttpAnswer> StaticRequestManager::Load(std::string url, std::string filePath) const {
    Engine::HttpRequest request = ForegroundRequest(_context.Settings, std::move(url));
    request.FilePath = std::move(filePath);
    // Takes the limit out of the request, leaving 0 there, and hands it to the Helper separately.
    // A setting of 30 gives a request with 0 and a limit of 30 beside it; a setting of 0 or less
    // gives RequestTimeLimit instead. Left in the request, the limit would apply to the download
    // as a whole and could cut off a large video that is still arriving.
    const int timeout = std::exchange(request.TimeoutSeconds, 0);
    return _context.Helper.Load(std::move(request),
                                timeout > 0 ? timeout : AdNetworkHelper::RequestTimeLimit);
}

// Empty means success. Otherwise the name tells the kind of failure, and the details hold the
// status for a protocol error, such as "404", or the error text for the remaining kind. A
// connection error has no details and is only a warning.
std::optional<ErrorDto> StaticRequestManager::FindError(const HttpAnswer& answer,
                                                        const char* operation) const {
    if (IsSuccess(answer)) return {};
    const std::string what =
        Runtime::Format("StaticRequestManager.{0}: url = '{1}'", operation, answer->Request().Url);
    if (IsConnectionError(answer)) {
        _context.Log.Warning("{0}, connection error", what);
        return ErrorDto{"ConnectionError"};
    }
    if (IsProtocolError(answer)) {
        _context.Log.Error("{0}, protocol error ({1})", what, answer->Status());
        return ErrorDto{"ProtocolError", std::to_string(answer->Status())};
    }
    _context.Log.Error("{0}, {1}", what, answer->Error());
    return ErrorDto{"DataProcessingError", answer->Error()};
}

}  // namespace Quenlor::Ostrel
