#pragma once

#include "ql/configs/serializer/CustomXmlParser.h"

namespace Rerorod {

/// What the program knows about its config classes; made when first asked for.
const std::shared_ptr<const QL::ReflectionCache>& ConfigClasses();
/// Reads the game's config documents.
const QL::CustomXmlParser& ConfigParser();

}  // namespace Rerorod
