/*
 * Registers the names of the close reasons with the runtime's descriptions.
 */
#include "libs/ad_common/CloseReason.h"

#include "runtime/Describe.h"

namespace Quenlor {

// Repeats the header's enumerators in their order; a new reason belongs in both lists.
// IsLoadingError compares by that order, so errors must stay together.
DESCRIBE_ENUM(CloseReason, "Quenlor.AdCommon.CloseReason", Unknown, NotSupported, NotAvailable, Completed,
              Cancelled, Error_InvalidWindow, Error_VideoError, Error_VideoTimeout, Error_UnexpectedException,
              Error_ErrorResponse, Error_InvalidResponse, Error_InvalidCreativeFormat,
              Error_MetadataRequestError, Error_InvalidMetadata, Error_NoMetadataCreativeFound,
              Error_NoMetadataAppFound, Error_AppIconRequestError, Error_BackgroundAppIconError,
              Error_BackgroundStaticSpriteError, Error_BackgroundVideoError, DisabledByConfig)

}  // namespace Quenlor
