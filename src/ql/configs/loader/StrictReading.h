#pragma once

#include <string>

#include "ql/configs/loader/IConfig.h"

namespace QL {

class ReflectionCache;

// Once a config is in use, the game goes on whatever is wrong with it. So a document from outside is held to
// more before it takes the place of a good one.

/// Loads the config, and throws whatever the game would pass over.
void LoadStrictly(IConfig& config, const Engine::XmlNode& root);
/// Why the document is of no use as a config of that class; empty when it is.
std::string FindFault(const ConfigClass& type, const ReflectionCache& classes, const Engine::XmlNode& root);

}  // namespace QL
