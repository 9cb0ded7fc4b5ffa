#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "runtime/OrderedMap.h"

namespace QL {

/// Knows the log tags of the library and of the application by number, for outputs and debug menus.
class LogTagUtility {
public:
    /// The application's tags are a described enumeration in the shape of LogTag, or null.
    explicit LogTagUtility(const std::type_info* applicationTags);

    bool Contains(int32_t tag) const { return _names.Contains(tag); }
    /// Empty for a number that is no tag.
    std::string GetName(int32_t tag) const { return _names.Get(tag); }

    /// In the order of the display names: where two tags share a name, their source follows it.
    const std::vector<int32_t>& IntKeys() const { return _keys; }
    const std::vector<std::string>& Names() const { return _displayNames; }

private:
    Runtime::OrderedMap<int32_t, std::string> _names;
    std::vector<int32_t> _keys;
    std::vector<std::string> _displayNames;
};

}  // namespace QL
