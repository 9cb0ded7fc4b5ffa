#pragma once

#include <string>

#include "ql/configs/serializer/ReflectionCache.h"

namespace QL {

/// The XSD schema of a config class's documents, so that a misspelt name or an unreadable value in a config
/// is found before a player meets it. It accepts what the reader understands: attributes that are empty,
/// elements in any order. Throws an InvalidOperationException when the type is no config class.
std::string MakeSchema(const ReflectionCache& cache, const Runtime::TypeInfo& type);

}  // namespace QL
