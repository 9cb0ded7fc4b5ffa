#pragma once

#include <string>
#include <vector>

#include "ql/configs/serializer/ReflectionCache.h"

namespace QL {

/// The XSD schema of a config class's documents, so that a misspelt name or an unreadable value in a config
/// is found before a player meets it. It accepts what the reader understands: attributes that are empty,
/// elements in any order. Throws an InvalidOperationException when the type is no config class.
std::string MakeSchema(const ReflectionCache& cache, const Runtime::TypeInfo& type);

/// What keeps a document from outside from being used: its known values break the class's schema, or it lacks
/// one of the class's RequiredParts. It may be meant for later clients too, so attributes and elements that
/// the class does not know are no faults.
std::vector<std::string> FindConfigFaults(const ReflectionCache& cache, const Runtime::TypeInfo& type,
                                          const Engine::XmlNode& root);

}  // namespace QL
