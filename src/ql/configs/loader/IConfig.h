#pragma once

#include <concepts>
#include <memory>
#include <string>

#include "runtime/Exception.h"

namespace Engine {
class XmlNode;
}

namespace QL {

/// The base of all classes that hold a whole config document. A new object holds the defaults; Load fills it
/// from the document's element "root". As freshly downloaded configs are read beside the running game, Load
/// must not touch anything but its object. Once handed out, a config never changes.
class IConfig {
public:
    virtual ~IConfig() = default;
    /// False when the element does not fit the class.
    virtual bool Load(const Engine::XmlNode& root) = 0;
};

/// What the loader needs to know of a config class: the name that its files bear, and how one is made.
struct ConfigClass {
    template <std::derived_from<IConfig> T>
    static const ConfigClass& Of() {
        static const ConfigClass info{Runtime::ShortTypeName<T>(),
                                      []() -> std::shared_ptr<IConfig> { return std::make_shared<T>(); }};
        return info;
    }

    std::string Name;
    std::shared_ptr<IConfig> (*Create)();
};

}  // namespace QL
