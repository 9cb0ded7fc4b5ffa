/*
 * Fills a config object from its document's root node through ConfigParser, whose result it
 * returns.
 */
#include "game/config/BaseConfig.h"

#include "engine/xml/XmlDocument.h"
#include "game/config/ConfigParser.h"

namespace Rerorod {

bool BaseConfig::Load(const Engine::XmlNode& root) {
    return ConfigParser().ParseConfig(*this, root);
}

}  // namespace Rerorod
