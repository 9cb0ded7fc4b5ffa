#pragma once

#include <cstdint>

namespace Quenlor {

/// How a full-screen ad ended. Only Completed and Cancelled mean that one was shown. Analytics get the names.
enum class CloseReason : int32_t {
    Unknown,
    NotSupported,
    NotAvailable,
    Completed,
    Cancelled,
    Error_InvalidWindow,
    Error_VideoError,
    Error_VideoTimeout,
    Error_UnexpectedException,
    Error_ErrorResponse,
    Error_InvalidResponse,
    Error_InvalidCreativeFormat,
    Error_MetadataRequestError,
    Error_InvalidMetadata,
    Error_NoMetadataCreativeFound,
    Error_NoMetadataAppFound,
    Error_AppIconRequestError,
    Error_BackgroundAppIconError,
    Error_BackgroundStaticSpriteError,
    Error_BackgroundVideoError,
    DisabledByConfig
};

inline bool WasShown(CloseReason reason) {
    return reason == CloseReason::Completed || reason == CloseReason::Cancelled;
}

/// Those whose names begin with "Error_".
inline bool IsLoadingError(CloseReason reason) {
    return reason >= CloseReason::Error_InvalidWindow && reason <= CloseReason::Error_BackgroundVideoError;
}

}  // namespace Quenlor
