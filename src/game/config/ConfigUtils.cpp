/*
 * Stops an empty text with an exception that names the member it belongs to.
 */
#include "game/config/ConfigUtils.h"

#include "runtime/Exception.h"

namespace Rerorod {

const std::string& RequireText(const std::string& text, const char* member) {
    if (text.empty()) throw Runtime::ArgumentNullException(member);
    return text;
}

}  // namespace Rerorod
