#include "ql/bundles/BundleExceptions.h"

#include "engine/net/HttpCall.h"
#include "ql/cdn/WebResponse.h"
#include "ql/docs/FileUtils.h"
#include "runtime/Format.h"

namespace QL {

using Runtime::Format;

static std::string RequestDetails(const Engine::HttpCall* call) {
    using enum Engine::HttpResult;
    if (!call) return "null";
    return Format(
        "isDone: {0}, isNetworkError: {1}, isHttpError: {2}, responseCode: {3}, error: '{4}', url: '{5}'",
        call->IsDone(), call->Result() == ConnectionError, call->Result() == ProtocolError, call->Status(),
        call->Error(), call->Request().Url);
}

std::string CheckDiskSpaceResult::ToString() const {
    return Format("IsEnough: {0}, Needed: {1}, Available: {2}, Threshold: {3}", IsEnough(),
                  FileUtils::FormatSize(NeededBytes, 2), FileUtils::FormatSize(AvailableBytes, 2),
                  FileUtils::FormatSize(ThresholdBytes, 2));
}

AssetNotFoundException::AssetNotFoundException(std::string_view bundleName, std::string_view assetName)
    : WrapperException(Format("Asset '{0}' not found in asset bundle '{1}'.", assetName, bundleName)) {}

AssetsNotFoundException::AssetsNotFoundException(std::string_view bundleName, std::string_view typeName)
    : WrapperException(
          Format("Assets of type '{0}' not found in asset bundle '{1}'.", typeName, bundleName)) {}

BundleHashInvalidException::BundleHashInvalidException(std::string_view bundleName, std::string_view hash)
    : WrapperException(Format("Bundle hash invalid: '{0}', {1}.", bundleName, hash)) {}

BundleIncorrectException::BundleIncorrectException(std::string_view bundleName)
    : WrapperException(Format("Bundle incorrect: '{0}'.", bundleName)) {}

BundleNotFoundException::BundleNotFoundException(std::string_view bundleName)
    : WrapperException(Format("Bundle not found: '{0}'.", bundleName)) {}

BundleRequestException::BundleRequestException(std::string_view baseUrl, std::string_view relativeUrl,
                                               std::string_view bundleName, const Engine::HttpCall* request)
    : WrapperException(Format("All requests to '{0}' (last base url: '{1}') for bundle '{2}' failed ({3})",
                              relativeUrl, baseUrl, bundleName, RequestDetails(request))) {}

BundlesInfoNotFoundException::BundlesInfoNotFoundException(std::string_view url)
    : WrapperException(Format("Downloading bundles not found: '{0}'.", url)) {}

BundlesInfoSaveException::BundlesInfoSaveException(Runtime::ExceptionPtr inner)
    : WrapperException("Save bundles xml error", std::move(inner)) {}

BundlesInfoXmlException::BundlesInfoXmlException(const WebResponse& response)
    : WrapperException(Format("Downloading bundles xml error ('{0}'): {1}.", response.Url(), response)) {}

BundleSizeNotFoundException::BundleSizeNotFoundException(std::string_view bundleName)
    : WrapperException(Format("Bundle size not found: '{0}'.", bundleName)) {}

BundleTagSizeNotFoundException::BundleTagSizeNotFoundException(std::string_view tag)
    : WrapperException(Format("Tag size not found or incorrect: '{0}'.", tag)) {}

BundleUnknownStreamingAssetsException::BundleUnknownStreamingAssetsException(std::string_view bundleName)
    : WrapperException(Format("Bundle '{0}' unknown streaming assets error.", bundleName)) {}

CheckDiskSpaceException::CheckDiskSpaceException(CheckDiskSpaceResult result)
    : WrapperException("Not enough disk space: " + result.ToString()), Result(result) {}

DownloadAlreadyStartedException::DownloadAlreadyStartedException()
    : WrapperException("Download already started!") {}

}  // namespace QL
