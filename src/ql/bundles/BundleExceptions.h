#pragma once

#include "ql/bundles/DiskSpaceResolver.h"
#include "ql/core/Exceptions.h"

namespace Engine {
class HttpCall;
}

/// Why a bundle, or something in it, could not be had.
namespace QL {

class WebResponse;

struct AssetNotFoundException : WrapperException {
    AssetNotFoundException(std::string_view bundleName, std::string_view assetName);
};
struct AssetsNotFoundException : WrapperException {
    AssetsNotFoundException(std::string_view bundleName, std::string_view typeName);
};
struct BundleHashInvalidException : WrapperException {
    BundleHashInvalidException(std::string_view bundleName, std::string_view hash);
};
struct BundleIncorrectException : WrapperException {
    explicit BundleIncorrectException(std::string_view bundleName);
};
struct BundleNotFoundException : WrapperException {
    explicit BundleNotFoundException(std::string_view bundleName);
};
/// Every attempt failed; it tells of the last.
struct BundleRequestException : WrapperException {
    BundleRequestException(std::string_view baseUrl, std::string_view relativeUrl,
                           std::string_view bundleName, const Engine::HttpCall* request);
};
struct BundlesInfoNotFoundException : WrapperException {
    explicit BundlesInfoNotFoundException(std::string_view url);
};
struct BundlesInfoSaveException : WrapperException {
    explicit BundlesInfoSaveException(Runtime::ExceptionPtr inner);
};
struct BundlesInfoXmlException : WrapperException {
    explicit BundlesInfoXmlException(const WebResponse& response);
};
struct BundleSizeNotFoundException : WrapperException {
    explicit BundleSizeNotFoundException(std::string_view bundleName);
};
struct BundleTagSizeNotFoundException : WrapperException {
    explicit BundleTagSizeNotFoundException(std::string_view tag);
};
/// One that should ship with the program.
struct BundleUnknownStreamingAssetsException : WrapperException {
    explicit BundleUnknownStreamingAssetsException(std::string_view bundleName);
};
struct CheckDiskSpaceException : WrapperException {
    explicit CheckDiskSpaceException(CheckDiskSpaceResult result);
    CheckDiskSpaceResult Result;
};
struct DownloadAlreadyStartedException : WrapperException {
    DownloadAlreadyStartedException();
};

}  // namespace QL
