/*
 * Describes the units of file size to the runtime by name, in the header's order.
 */
#include "game/basics/text/FileSizeFormatter.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(FileSizeFormatter::Kinds, "Rerorod.Common.FileSizeFormatter.Kinds", Bytes, Kilobytes, Megabytes,
              Gigabytes, Terabytes)

}  // namespace Rerorod
