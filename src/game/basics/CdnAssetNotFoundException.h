#pragma once

#include "ql/core/Exceptions.h"

namespace Rerorod {

/// The CDN does not have a file that the game asked for.
struct CdnAssetNotFoundException : QL::WrapperException {
    explicit CdnAssetNotFoundException(const std::string& assetUrl, Runtime::ExceptionPtr inner = {})
        : WrapperException("CdnAssets: Could not get asset from path " + assetUrl, std::move(inner)) {}
};

}  // namespace Rerorod
