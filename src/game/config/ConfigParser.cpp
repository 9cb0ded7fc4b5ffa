/*
 * Makes the class cache and, from it, the one parser that callers share, both on first use.
 */
#include "game/config/ConfigParser.h"

#include "game/config/EnumForms.h"

namespace Rerorod {

const std::shared_ptr<const QL::ReflectionCache>& ConfigClasses() {
    static const auto classes = std::make_shared<const QL::ReflectionCache>(EnumForms());
    return classes;
}

const QL::CustomXmlParser& ConfigParser() {
    static const QL::CustomXmlParser parser(ConfigClasses());
    return parser;
}

}  // namespace Rerorod
