#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "runtime/Format.h"

namespace QL {

/// A list for the log, under a heading that counts its items: "Loaded (2):", then each item on a line.
struct CollectionFormat {
    static std::string Write(std::string_view heading, const std::vector<std::string>& items,
                             std::string_view separator = "\n") {
        return Runtime::Format("{0} ({1}):\n{2}", heading, items.size(), Runtime::Join(separator, items));
    }
};

}  // namespace QL
